#pragma once
#include "engine/base/Injector.h"
#include "game/mirror/player/GrowUpModel.h"
#include "game/mirror/player/PlayerRecords.h"
#include "game/mirror/state/BagVO.h"
#include "game/mirror/state/NPCVO.h"

namespace game
{
class BagCells;
}
namespace game::tables
{
struct TBLPlayerSkinNameVO;
struct TBLPlayerSkinStarVO;
}

// The skins of the professions.
namespace game::player
{

// A skin as the server tells of it. Each level up to 7 is a star, each further one an awakening.
class SkinInfoVO : public VOBase
{
public:
    static constexpr int STARS = 7;

    int skinid = 0; // its profession, then two digits
    Field<int> star{this, VOSignal::TYPE_SKIN_STAR, -1}, awaken{this, VOSignal::TYPE_SKIN_AWAKEN, -1};
    Field<int> quality{this, VOSignal::TYPE_SKIN_QUALITY, -1}; // the level of the skin's GrowUpVO

    int level() const { return _level; }
    void setLevel(int level);

protected:
    void keys(Keys& k) override;

private:
    int _level = 0;
};

// The skins that the server has sent, by profession, in the order in which they came. One of level 0 is not the player's yet.
class PlayerSkinListVO : public VOBase
{
public:
    using Skins = std::vector<std::shared_ptr<SkinInfoVO>>;
    const Skins& skinList(int profession) const; // empty for other numbers than those of the professions
    void parse(const engine::Record& body) override;
    void skinChanged(const engine::Record& body);
    void clearForLogout();

private:
    std::shared_ptr<SkinInfoVO> find(int skinId) const;

    std::array<Skins, 3> _skins;
    bool _awaitsFirstList = true; // since the login
};

// One skin of a profession, with its rows, skills, sums of attributes and what the next steps cost. A boss's skin is only shown: it has no
// more than `skinInfo()` and `skinName`.
class PlayerSkinDataVO : public VOBase
{
public:
    PlayerSkinDataVO();

    int profession = 0;
    tables::Found<tables::TBLPlayerSkinNameVO> skinName;
    tables::Found<tables::TBLPlayerSkinStarVO> skinTBL, tblSkinStarPropNext;
    SkillVO skillA, skillQ, skillW, skillE, skillR;
    std::array<SkillVO*, 5> skills() { return {&skillA, &skillQ, &skillW, &skillE, &skillR}; }
    PropertyAllVO starProperty, starPropertyNext;       // now, and after the next star
    PropertyAllVO qualityProperty, qualityPropertyNext; // now, and after the next quality
    bool starMax = false, qualityMax = false;

    SkinInfoVO* skinInfo() const { return _skinInfo.get(); }
    void setSkinInfo(std::shared_ptr<SkinInfoVO> skin);
    GrowUpVO* growUpVO() const { return _growUpVO; }
    void setGrowUpVO(GrowUpVO* line) { _growUpVO = line; }
    BagVO* starItem() const { return _starItem; }
    BagVO* qualityItem() const { return _qualityItem; }
    void setStarItem(BagVO* cell);
    void setQualityItem(BagVO* cell);

    void initSkill(); // the skill levels are the player's, the same for all professions
    void updateStarProp();
    void updateQualityProp();
    bool canStar(int vipLevel) const;
    bool canAwaken() const;
    bool canQuality() const;

private:
    void onSkillLevel(int code, const engine::Payload&);
    void onLine(int code);
    void sum(PropertyAllVO& now, PropertyAllVO& next, bool nextStar) const;

    std::shared_ptr<SkinInfoVO> _skinInfo;
    Child<SkinInfoVO> _followedInfo{this};
    Child<GrowUpVO> _growUpVO{this, &PlayerSkinDataVO::onLine};
    Child<BagVO> _starItem{this, VOSignal::TYPE_STAR_ITEM_CHANGE}, _qualityItem{this, VOSignal::TYPE_QUALITY_ITEM_CHANGE};
    engine::Inject<PlayerSkillLevelVO> _skillLevel;
};

// The skins of one profession, in the order in which they are shown, and the one in use.
class PlayerSkinVO : public VOBase
{
public:
    std::vector<std::unique_ptr<PlayerSkinDataVO>> skinList;

    int currUsing() const { return _currUsing; }
    void setCurrUsing(int skinId);
    PlayerSkinDataVO* useSkin() const { return _useSkin; }
    PlayerSkinDataVO* find(int skinId) const;
    void clear(); // silently

private:
    int _currUsing = 0;
    PlayerSkinDataVO* _useSkin = nullptr;
};

}
