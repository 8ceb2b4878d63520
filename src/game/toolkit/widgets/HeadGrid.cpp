/*
 * Offers heroes or skins as heads in a tiled list. The list's items are mere indices into
 * _offered, where the row function looks up the subject and picks the matching way to draw it.
 * Both show functions refill _offered and then call refresh(), which keeps indices and subjects in
 * step.
 */
#include "game/toolkit/widgets/HeadGrid.h"

#include "game/mirror/heroes/HeroVO.h"
#include "game/mirror/player/PlayerSkins.h"
#include "game/services/resources/UIConfigModel.h"
#include "game/toolkit/cells/HeadCell.h"

namespace game::widgets
{

using namespace engine;
using cells::HeadCell;

HeadGrid::HeadGrid(ViewSignal& owner)
{
    setSelectable(false);
    setRows<HeadCell>(
        [this](HeadCell& cell, const Record& place, bool) {
            // An index past the end yields an empty payload instead of a read outside the vector.
            const Payload subject = size_t(place.integer()) < _offered.size() ? _offered[size_t(place.integer())].get() : Payload();
            if (subject.is<player::PlayerSkinDataVO>())
                cell.setPlayerSkin(*subject.as<player::PlayerSkinDataVO>());
            else
                cell.setHero(subject.as<heroes::HeroVO>());
        },
        [&owner] { return std::make_unique<HeadCell>(owner); });
}

void HeadGrid::setSize(float width, float height)
{
    constexpr size_t IN_A_ROW = 5;
    const auto head = float(resources::UIConfigModel::getByName("teamComponent")["width"].number());
    // With heads of 100 and a width of 600, 100 points are spare: the rim is min(12, 16) = 12 and
    // the gap (100 - 24) / 4 = 19. At a width of 530 rim and gap are both 5. If the heads do not
    // fit, both are 0.
    const float spare = std::max(0.f, width - IN_A_ROW * head), rim = std::min(12.f, std::floor(spare / (IN_A_ROW + 1)));
    const float gap = std::floor((spare - 2 * rim) / (IN_A_ROW - 1));
    setLayout({.kind = Layout::TILED_ROWS, .gap = gap, .padding = {rim, rim, rim, rim}, .rowGap = 16, .perLine = IN_A_ROW});
    List::setSize(width, height);
}

void HeadGrid::showHeros(const std::vector<heroes::HeroVO*>& heroes, const std::vector<int>& exceptCards)
{
    _offered.clear();
    // Heroes are excluded by card id, so every hero with a listed card is left out.
    for (heroes::HeroVO* hero : heroes)
        if (std::ranges::find(exceptCards, hero->heroCardId()) == exceptCards.end()) _offered.emplace_back(hero);
    refresh();
}

void HeadGrid::showPlayerSkins(const std::vector<player::PlayerSkinDataVO*>& skins, int exceptSkin)
{
    _offered.clear();
    // A skin without skinInfo() is left out too, as it has no id to compare.
    for (player::PlayerSkinDataVO* skin : skins)
        if (skin->skinInfo() && skin->skinInfo()->skinid != exceptSkin) _offered.emplace_back(skin);
    refresh();
}

void HeadGrid::refresh()
{
    std::vector<Record> places;
    for (size_t i = 0; i < _offered.size(); ++i) places.emplace_back(i);
    setItems(std::move(places));
}

}
