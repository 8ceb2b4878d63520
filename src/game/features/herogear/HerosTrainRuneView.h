#pragma once
#include "game/features/herogear/GearTab.h"

#include <array>

namespace game
{
class BagVO;
}
namespace game::cells
{
class ItemGrid;
}
namespace game::recipes
{
class ComposeVO;
}

namespace game::herogear
{

// A hero's eight rune slots and what they give. A touch on a slot raises TYPE_RUNE_SHOW_INFO or TYPE_RUNE_SHOW_EQUIP with its number.
class HerosTrainRuneView : public GearTab
{
public:
    void showDetail(int pos, BagVO* worn);
    void showReplace(int pos, const std::vector<BagVO*>& cells);
    void showCompsoe(std::vector<recipes::ComposeVO*> recipes); // opens the popup, or fills the open one anew
    bool replaceShow() const;
    bool composeShow() const;

protected:
    void addToStage() override;
    void showHero(heroes::HeroVO& hero) override;
    void heroChanged(heroes::HeroVO& hero, int code) override;

private:
    void showSlot(const heroes::HeroVO& hero, int pos);

    std::array<cells::ItemGrid*, 8> _slots{};
};

}
