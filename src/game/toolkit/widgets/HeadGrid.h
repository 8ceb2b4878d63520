#pragma once
#include "engine/base/Payload.h"
#include "engine/controls/List.h"

namespace game
{
class ViewSignal;
}
namespace game::heroes
{
class HeroVO;
}
namespace game::player
{
class PlayerSkinDataVO;
}

namespace game::widgets
{

// Heroes or skins to choose from, five in a row. A touch dispatches TYPE_CHANGE_TEAM_CELL, with the HeadCell, on `owner`.
class HeadGrid : public engine::List
{
public:
    explicit HeadGrid(ViewSignal& owner);

    void showHeros(const std::vector<heroes::HeroVO*>& heroes, const std::vector<int>& exceptCards);
    void showPlayerSkins(const std::vector<player::PlayerSkinDataVO*>& skins, int exceptSkin);
    void setSize(float width, float height) override; // the heads spread over the width

private:
    void refresh();

    std::vector<engine::KeptPayload> _offered;
};

}
