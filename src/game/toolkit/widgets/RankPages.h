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

// Leads a pager through a rank list: ten places a page, ten pages at most.
struct RankPages {
    static constexpr int ROWS = 10;

    static void fit(ui::Flip& pager, int places);
    static int firstPlace(const ui::Flip& pager); // of the page that it shows
    // To the page of the own place, or as near as there is. What is to be said about it is raised as TYPE_CONDITION_NOT_MET.
    static void turnTo(ui::Flip& pager, int place, ViewSignal& owner);
};

}
