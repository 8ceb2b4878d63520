#pragma once
#include "game/mirror/hints/HintModel.h"

#include <map>

namespace game
{
class BagCells;
}
namespace game::bag
{
class BagModel;
}
namespace game::growth
{
class PlaceStrengthenModel;
}
namespace game::player
{
class PlayerSkinModel;
class PlayerVO;
}
namespace game::tables
{
class StcConstDefineModel;
}

namespace game::hints
{

// What can be done now with one skin.
struct SkinFlags {
    Flag star, quality, awaken;
    AnyFlag any{&star, &quality, &awaken};
};

// What can be done now for the player's own character.
class GuidePlayerModel : public HintModel
{
public:
    Flag playerUpgrade, playerSkill, playerPlaceStrengthen;
    Flag player11Equipment, player12Equipment, player13Equipment; // the bag holds something better
    Flag player11Skin, player12Skin, player13Skin;
    AnyFlag playerEquipment{&player11Equipment, &player12Equipment, &player13Equipment};
    AnyFlag playerSkin{&player11Skin, &player12Skin, &player13Skin};
    AnyFlag mainUIBtnNewDot{&playerUpgrade, &playerSkill, &playerEquipment, &playerPlaceStrengthen, &playerSkin};

    // An unknown profession gets the flag of profession 11.
    Flag& equipmentOf(int profession)
    {
        return profession == 12 ? player12Equipment : profession == 13 ? player13Equipment : player11Equipment;
    }
    Flag& skinsOf(int profession) { return profession == 12 ? player12Skin : profession == 13 ? player13Skin : player11Skin; }
    const SkinFlags& skin(int skinId) { return _skins[skinId]; } // the flags last as long as the program

    void init();
    void clearForLogout();

private:
    void checkUpgrade();
    void checkSkill();
    void checkPlaces();
    void watchSkins(int profession);

    std::map<int, SkinFlags> _skins;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<player::PlayerSkinModel> _skinModel;
    engine::Inject<growth::PlaceStrengthenModel> _places;
    engine::Inject<bag::BagModel> _bag;
    engine::Inject<BagCells> _cells;
    engine::Inject<tables::StcConstDefineModel> _constants;
};

}
