/*
 * Ties the buttons of one table to the codes they raise, and lets two groups of them fold away and
 * back. The constructor must fill the button map before it gathers the groups, and gather the
 * groups before it places the column, as each step uses what the one before has made. A fold
 * passes through turn(), which swaps the two toggles and takes the group's moving flag, and then
 * fold(), whose last button gives the flag back. Core::showActivity tells whether the activity
 * column is unfolded; showButtonActivity1() reads it to size a button that changes meanwhile.
 */
#include "game/features/mainui/FunctionsInfo.h"

#include "game/features/mainui/MainUILayer.h"
#include "game/services/core/Core.h"

namespace game::mainui
{

using namespace engine;
using ui::FunctionButton;

// One button and the code its tap raises. Several rows may share a code, as the three ways to the
// mail do.
struct TapRow {
    std::string_view path;
    MainUISignal::Code code;
    std::vector<std::string_view> seen = {}; // the buttons whose dots a tap clears
};
// A path in `seen` needs a row of its own too, since button() finds it with at(), which throws for
// an unknown path. The table is static because the tap callbacks keep references to its rows.
static const std::vector<TapRow> TAPS = {
    {"btnSys01", MainUISignal::TYPE_BTN_PLAYER},
    {"btnSys02", MainUISignal::TYPE_BTN_HERO},
    {"btnSys03", MainUISignal::TYPE_BTN_BAG},
    {"btnSys05", MainUISignal::TYPE_BTN_SYNTHESIS},
    {"btnSys06", MainUISignal::TYPE_BTN_HOLY_EQUIPMENT},
    {"btnSys07", MainUISignal::TYPE_BTN_SHOP},
    {"btnSys08", MainUISignal::TYPE_BTN_RANKING},
    {"btnSys09", MainUISignal::TYPE_BTN_MAIL, {"btnSys09", "entry1"}},
    {"btnSys10", MainUISignal::TYPE_BTN_SETTING},
    {"btnBuilding1", MainUISignal::TYPE_BTN_MAIL, {"btnSys09", "entry1"}},
    {"btnBuilding2", MainUISignal::TYPE_BTN_TEMPLE},
    {"btnBuilding3", MainUISignal::TYPE_BTN_DREAM, {"entry3"}},
    {"btnBuilding4", MainUISignal::TYPE_BTN_TOWER},
    {"btnBuilding5", MainUISignal::TYPE_BTN_ARENA},
    {"btnBuilding6", MainUISignal::TYPE_BTN_PERSONAL},
    {"entry1", MainUISignal::TYPE_BTN_MAIL, {"btnSys09", "entry1"}},
    {"entry2", MainUISignal::TYPE_BTN_TEMPLE},
    {"entry3", MainUISignal::TYPE_BTN_DREAM, {"entry3"}},
    {"entry4", MainUISignal::TYPE_BTN_TOWER},
    {"entry5", MainUISignal::TYPE_BTN_ARENA},
    {"entry6", MainUISignal::TYPE_BTN_PERSONAL},
    {"activityInfo.btnActivity1", MainUISignal::TYPE_BTN_FIRST_RECHARGE, {"activityInfo.btnActivity1"}},
    {"activityInfo.btnActivity2", MainUISignal::TYPE_BTN_OPEN_SERVER, {"activityInfo.btnActivity2"}},
    {"activityInfo.btnActivity3", MainUISignal::TYPE_BTN_WONDERFUL, {"activityInfo.btnActivity3"}},
    {"activityInfo.btnActivity4", MainUISignal::TYPE_BTN_TREASURE},
    {"activityInfo.btnActivity5", MainUISignal::TYPE_BTN_SUNMARK},
    {"rechargeInfo.btnActivity1", MainUISignal::TYPE_BTN_LUCK_TURNTABLE},
    {"rechargeInfo.btnActivity2", MainUISignal::TYPE_BTN_DEEP_SEA_TREASURE},
    {"rechargeInfo.btnActivity3", MainUISignal::TYPE_BTN_LATTICE_BIG_ADVENTURE},
    {"btnChat", MainUISignal::TYPE_BTN_CHAT, {"btnChat"}},
};

FunctionsInfo::FunctionsInfo(MainUILayer& screen) : _screen(screen)
{
    for (const TapRow& row : TAPS) {
        auto* button = screen.get<Button>(row.path);
        _buttons.emplace(row.path, button);
        button->triggered.add(&screen, [this, &row](Button&) {
            for (const std::string_view path : row.seen) this->button(path).showDot(false);
            _screen.signal.dispatch(row.code);
        });
    }
    _system = group({"btnSys01", "btnSys02", "btnSys03", "btnSys05", "btnSys06", "btnSys07", "btnSys08", "btnSys09", "btnSys10"});
    _activities = group({"activityInfo.btnActivity1", "activityInfo.btnActivity2", "activityInfo.btnActivity3", "activityInfo.btnActivity4",
                         "activityInfo.btnActivity5"});
    _lotteries = group({"rechargeInfo.btnActivity1", "rechargeInfo.btnActivity2", "rechargeInfo.btnActivity3"});
    // Index 3, btnActivity4, is left out, so it is not hidden here.
    for (const size_t later : {0, 1, 2, 4}) _activities[later]->show(false); // until their features show them with ShowButtonSignal
    placeActivities();

    // Both groups start unfolded, so the two buttons that unfold them are hidden.
    screen.get<Button>("btnSysOut")->setVisible(false);
    screen.get<Button>("btnActiveOut")->setVisible(false);
    const auto toggle = [&](const char* name, void (FunctionsInfo::*fold)(bool), bool away) {
        screen.get<Button>(name)->triggered.add(&screen, [this, fold, away](Button&) { (this->*fold)(away); });
    };
    toggle("btnSysOut", &FunctionsInfo::foldSystemBar, false);
    toggle("btnSysIn", &FunctionsInfo::foldSystemBar, true);
    toggle("btnActiveOut", &FunctionsInfo::foldActivities, false);
    toggle("btnActiveIn", &FunctionsInfo::foldActivities, true);
}

// Moves the pivots of the buttons to their centres, about which they grow and shrink.
FunctionsInfo::Buttons FunctionsInfo::group(std::initializer_list<std::string_view> paths)
{
    Buttons all;
    for (const std::string_view path : paths) {
        Button& b = *button(path).btn();
        const Point middle{b.width() / 2, b.height() / 2};
        b.setPivot(middle.x, middle.y);
        // Moved by as much as the pivot, the button stays where the layout put it: one 80 wide at
        // x 10 gets pivot 40 and x 50, and its left edge is still at 10.
        b.move(b.x() + middle.x, b.y() + middle.y);
        all.push_back(&button(path));
    }
    return all;
}

// Swaps the two toggle buttons. While the group still moves it does nothing and returns false.
bool FunctionsInfo::turn(const char* toUnfold, const char* toFold, bool away, bool& moving)
{
    if (moving) return false;
    moving = true;
    _screen.get<Button>(toUnfold)->setVisible(away);
    _screen.get<Button>(toFold)->setVisible(!away);
    return true;
}

void FunctionsInfo::foldSystemBar(bool away)
{
    // The nine buttons start 0.04 s apart when they fold, so the last starts at 0.32 s and ends at
    // 0.72 s. Unfolding at 0.1 s apart takes 1.2 s.
    if (turn("btnSysOut", "btnSysIn", away, _systemMoves)) fold(_system, away, away ? 0.04 : 0.1, [this] { _systemMoves = false; });
}

void FunctionsInfo::unfoldSystemBar()
{
    // This button shows from the start of a fold until the next unfolding, so while it is hidden
    // there is nothing to unfold.
    if (!_screen.get("btnSysOut")->visible()) return;
    for (FunctionButton* b : _system) stopTweens(*b->btn());
    _systemMoves = false; // or turn() would refuse while the bar still folds
    foldSystemBar(false);
}

void FunctionsInfo::foldActivities(bool away)
{
    if (!turn("btnActiveOut", "btnActiveIn", away, _activitiesMove)) return;
    // Set when the movement starts, not when it ends, so that showButtonActivity1() already sizes
    // a button for the state the column is going to.
    Core::showActivity = !away;
    Buttons shown;
    std::ranges::copy_if(_activities, std::back_inserter(shown), &FunctionButton::shown);
    const double gap = away ? 0.08 : 0.2;
    fold(shown, away, gap);
    // The lotteries give the flag back because they are always three: `shown` may be empty, and
    // fold() never calls `done` for an empty group.
    fold(_lotteries, away, gap, [this, away] {
        _activitiesMove = false;
        if (!away) _screen.signal.dispatch(MainUISignal::TYPE_BTN_ACTIVITY_SHOW);
    });
}

// Starts one button after another, `gap` seconds apart.
void FunctionsInfo::fold(const Buttons& buttons, bool away, double gap, std::function<void()> done)
{
    const double end = away ? 0 : 1;
    for (size_t i = 0; i < buttons.size(); ++i) {
        FunctionButton* b = buttons[i];
        Button* face = b->btn();
        Tween& t = tween(*face, 0.4, Ease::CUBIC_OUT).to(SCALE_X, end).to(SCALE_Y, end).to(ALPHA, end).delay(gap * double(i));
        // Looked up at each step, as the button may be shown or hidden by its feature meanwhile.
        // At alpha 0 it is made invisible, and the first step of unfolding brings it back.
        t.updated(face, [b, face] { face->setVisible(b->shown() && face->alpha() > 0); });
        if (i + 1 == buttons.size()) t.done(face, std::move(done));
    }
}

// A call that changes nothing leaves the button's size and tweens alone; the column is placed anew
// either way.
void FunctionsInfo::showButtonActivity1(std::string_view path, bool shown)
{
    FunctionButton& b = button(path);
    if (b.shown() != shown) {
        // A fold still running would otherwise go on changing the scale and alpha set below.
        stopTweens(*b.btn());
        b.show(shown);
        const float size = Core::showActivity ? 1 : 0; // 0: unfolding the column will show the button
        b.btn()->setScale(size);
        b.btn()->setAlpha(size);
        b.btn()->setVisible(shown && Core::showActivity);
    }
    placeActivities();
}

// Stacks the shown buttons from the top of the column and leaves no room for hidden ones. The
// pivot is what gets placed, so its own offset is added: two buttons 60 high have their pivots 30
// and 94 below the top.
void FunctionsInfo::placeActivities()
{
    static constexpr float GAP = 4;
    float y = 0;
    for (const FunctionButton* b : _activities) {
        if (!b->shown()) continue;
        const Rect column = _screen.get("activityInfo")->areaIn(*b->btn()->parent());
        b->btn()->move(column.x + column.width / 2, column.y + y + b->btn()->pivotY());
        y += b->btn()->height() + GAP;
    }
}

}
