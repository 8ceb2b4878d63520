#pragma once
#include "game/mirror/state/BagVO.h"
#include "game/mirror/state/NPCVO.h"

namespace game::player
{

// One of the player's professions, as a fighter.
class ProfessionVO : public NPCVO
{
public:
    double charId = 0, luckyCard = 0, volcanoChip = 0;
    std::string openId, userId;
    int hostId = 0, profession = 0, skinId = 0;

    void parse(const engine::Record& record) override; // announced even if nothing has changed

protected:
    void keys(Keys& k) override;
};

// What a profession wears: a cell for each slot, whether it holds an item or not.
class ProfessionEquipmentVO : public VOBase
{
public:
    ProfessionEquipmentVO();

    std::array<BagVO, 12> vecEquip; // slot 1 first

    BagVO* getEquipItemByPos(int pos); // null outside 1 to 12
    void parse(const engine::Record& equips) override;
    std::shared_ptr<ItemVO> changeItem(int pos, std::shared_ptr<ItemVO> item); // gives what was worn
    void clearForLogout();
};

}
