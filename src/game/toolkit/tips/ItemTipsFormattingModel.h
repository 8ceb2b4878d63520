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
    // Into the cell's `tips`. Equipment of the player's also gets its `compareItem`, with texts of its own.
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
