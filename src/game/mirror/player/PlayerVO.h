#pragma once
#include "engine/base/Injector.h"
#include "game/mirror/player/PlayerSkins.h"
#include "game/mirror/player/ProfessionVO.h"
#include "game/mirror/state/EmpiricalValueVO.h"

namespace game::heroes
{
class HerosModel;
class HerosSignal;
class HeroVO;
}
namespace game
{
class SettingVO;
}

namespace game::player
{

class DailyExchangeListVO;
class DailyUseListVO;
class InstInfoListVO;
class SysBuffListVO;

// The player who is signed in. PlayerModel fills it from what the server sends.
class PlayerVO : public VOBase
{
public:
    PlayerVO();
    ~PlayerVO() override;
    void initialize();
    static PlayerVO& inst(); // throws if the player has not been built yet

    EmpiricalValueVO expValue;
    engine::Inject<MoneyVO> money;
    engine::Inject<PlayerVipVO> vip;
    engine::Inject<PlayerCountsVO> counts;
    engine::Inject<LogonVO> logon;
    engine::Inject<PunishVO> punish;
    engine::Inject<RechargeVO> recharge;
    engine::Inject<SettingVO> setting;
    engine::Inject<UnionVO> unionVO;
    engine::Inject<InstInfoListVO> instInfoLst;
    engine::Inject<DailyUseListVO> dailyUseLst;
    engine::Inject<DailyExchangeListVO> dailyExchangeLst;
    engine::Inject<SysBuffListVO> sysBuff;
    engine::Inject<PlayerSkillLevelVO> skillLevel;
    engine::Inject<heroes::HerosModel> heros;
    PlayerSkinListVO skinList;

    Field<double> bagCount{this, VOSignal::TYPE_BAG_COUNT, NAN}, skillPoint{this, VOSignal::TYPE_SKILL_POINT, NAN}; // not known at first
    Field<int64_t> power{this, VOSignal::TYPE_POWER};                                                               // of the whole team
    std::vector<int> headList;                                  // the head icons unlocked
    Field<int> headIcon{this, VOSignal::TYPE_PLAYER_HEAD_ICON}; // 0: none chosen
    Field<int> honor{this, VOSignal::TYPE_PLAYER_HONOR};
    Field<double> copyrightOnlineTime{this, VOSignal::TYPE_PLAYER_COPYRIGHT_ITEM_CHANGE};
    Field<int> prof11SkinId{this, VOSignal::TYPE_PLAYER_PROFESSION_SKIN_11}, prof12SkinId{this, VOSignal::TYPE_PLAYER_PROFESSION_SKIN_12},
        prof13SkinId{this, VOSignal::TYPE_PLAYER_PROFESSION_SKIN_13}; // the skins in use

    const std::string& name() const { return _name(); }
    void setName(const std::string& name); // "" is ignored
    int mapId() const { return _mapId; }
    void setMapId(int map); // 0 is ignored; announced a second later
    BagVO* strengthenEquip() const { return _strengthenEquip.get(); }
    void setStrengthenEquip(BagVO* cell); // chosen for polishing and refining

    // The professions that the server has told of, and the one in use.
    ProfessionVO* profession(int number) const; // null where it is not known
    ProfessionVO* useProf() const { return _useProf.get(); }
    void setUseProf(ProfessionVO* profession);        // announced; the payload is the profession
    ProfessionVO& addOneProfession(int number);       // replaces the profession's record by an empty one
    void forgetProfessions();                         // and what they wear
    bool isOpen(int profession) const;                // PROFESSION_11 always, the others from MAX_LEVEL on
    ProfessionEquipmentVO* equipment(int profession); // null for other numbers than those of the professions
    BagVO* worn(int pos);                             // the slot of the profession in use; null while there is no such profession

    void parse(const engine::Record& player) override; // reads an update
    void parseInitData(const engine::Record& player);  // reads the first data after a login or reconnect, and changes of it
    void parseEquipment(const engine::Record& player, int profession);

    int64_t calcPower() const; // of the profession in use and the farm team
    int64_t calcPlayerPower(int profession) const;
    int64_t calcPlayerAttack(int profession) const;
    int64_t calcPlayerDefense(int profession) const;
    int getSkinIDByProfession(int profession) const; // the skin in use; for an unknown profession that of PROFESSION_11

    void clearForLogout();

protected:
    void keys(Keys& k) override;
    void changed(int code) override;

private:
    void onLevel(int code, const engine::Payload&);
    void commonKeys(Keys& k);
    void skinKeys(Keys& k);

    Field<std::string> _name{this, VOSignal::TYPE_NAME};
    int _mapId = -1;
    engine::TimerId _mapChange = 0;
    engine::Weak<BagVO> _strengthenEquip;
    std::map<int, std::unique_ptr<ProfessionVO>> _professions;
    engine::Weak<ProfessionVO> _useProf;
    std::array<ProfessionEquipmentVO, 3> _equipment;
    engine::Inject<heroes::HerosSignal> _herosSignal;
};

}
