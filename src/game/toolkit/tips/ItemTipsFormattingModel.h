#pragma once
#include "engine/base/Injector.h"

namespace game
{
class BagVO;
}
namespace game::player
{
class PlayerVO;
}
namespace game::tables
{
class StcConstDefineModel;
struct StcItemPlayerValueModel;
}

namespace game::tips
{

// Writes what the tip of an item says.
class ItemTipsFormattingModel
{
public:
    // Fills the cell's `tips`. For the player's equipment it also sets `compareItem`, the piece worn in the same slot, and fills that
    // cell's `tips`.
    void updateItemTips(BagVO* cell);

private:
    void updatePlayer(BagVO& cell);
    void updateHero(BagVO& cell);
    void updateConsume(BagVO& cell);
    void updateRune(BagVO& cell);

    engine::Inject<player::PlayerVO> _player;
    engine::Inject<tables::StcItemPlayerValueModel> _ranges;
    engine::Inject<tables::StcConstDefineModel> _constants;
};

}
