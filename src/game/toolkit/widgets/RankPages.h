#pragma once

namespace game
{
class ViewSignal;
}
namespace game::ui
{
class Flip;
}

namespace game::widgets
{

// Leads a pager through a rank list: ten ranks a page, ten pages at most.
struct RankPages {
    static constexpr int ROWS = 10;

    static void fit(ui::Flip& pager, int places);
    static int firstPlace(const ui::Flip& pager); // the first rank on the page shown
    // Goes to the page of the rank `place`. A rank beyond the last page, or 0 (not ranked), leads to the last page. Messages for the player
    // are dispatched as TYPE_CONDITION_NOT_MET.
    static void turnTo(ui::Flip& pager, int place, ViewSignal& owner);
};

}
