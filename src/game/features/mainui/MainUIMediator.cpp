/*
 * Stands between the main screen and the rest of the game. Taps arrive as codes on the screen's
 * signal, and onTap() looks up in a table which panel to open. In the other direction, signals of
 * other features reach onNew(), onButton() and onReputation(), which pass them to the part of the
 * screen concerned. The session's signal clears what belongs to one player and shows the next
 * one's data. initialize() adds the listeners before it sends its two requests, so that answers
 * given at once are not missed.
 */
#include "game/features/mainui/MainUIMediator.h"

#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/state/ReputationSignal.h"
#include "game/services/core/Core.h"
#include "game/services/core/ShowButtonSignal.h"
#include "game/services/core/ShowNewSignal.h"
#include "game/services/network/ServerTimeModel.h"
#include "game/services/network/SessionSignal.h"
#include "game/toolkit/guide/GuideArrowModel.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "game/toolkit/guide/GuideRewardModel.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::mainui
{

using namespace engine;
using guide::GuideCmdSignal;
using M = MainUISignal;
using S = ui::UILayerSignal;

// What a tap opens.
struct PanelOf {
    M::Code tap;
    S::Code panel;
    bool endsStep = false; // the tap ends a step of the tutorial: its arrow is hidden
    int showIndex = -1;    // where the panel starts, for Core::showIndex; -1: not set
};
// The first row with the tapped code counts, so a code should stand here once. Two codes may open
// the same panel: TYPE_BTN_CHALLENGE starts it at 0, TYPE_BTN_ARENA at 5. TYPE_BTN_ACTIVITY_SHOW
// has no row because it opens nothing.
static constexpr PanelOf PANELS[] = {
    {M::TYPE_BTN_PLAYER, S::TYPE_SHOW_PLAYER, true},
    {M::TYPE_BTN_PLAYER_HEAD, S::TYPE_SHOW_PLAYER_HEAD},
    {M::TYPE_BTN_VIP, S::TYPE_SHOW_VIP},
    {M::TYPE_BTN_HERO, S::TYPE_SHOW_HEROS, true},
    {M::TYPE_BTN_BAG, S::TYPE_SHOW_BAG, true},
    {M::TYPE_BTN_SYNTHESIS, S::TYPE_SHOW_COMPOSE, false, 0},
    {M::TYPE_BTN_HOLY_EQUIPMENT, S::TYPE_SHOW_ARTIFACT},
    {M::TYPE_BTN_SHOP, S::TYPE_SHOW_SHOP, false, 0},
    {M::TYPE_BTN_RANKING, S::TYPE_SHOW_RANKING_LIST},
    {M::TYPE_BTN_MAIL, S::TYPE_SHOW_MAIL},
    {M::TYPE_BTN_SETTING, S::TYPE_SHOW_SETTING},
    {M::TYPE_BTN_FARM, S::TYPE_SHOW_FARM, true},
    {M::TYPE_BTN_CHALLENGE, S::TYPE_SHOW_CHALLENGE, false, 0},
    {M::TYPE_BTN_TEMPLE, S::TYPE_SHOW_TEMPLE_FAITH},
    {M::TYPE_BTN_DREAM, S::TYPE_SHOW_EMERALD_DREAM_INDEX},
    {M::TYPE_BTN_TOWER, S::TYPE_SHOW_SAVIOR_TOWER},
    {M::TYPE_BTN_ARENA, S::TYPE_SHOW_CHALLENGE, false, 5}, // scrolled to the arenas
    {M::TYPE_BTN_PERSONAL, S::TYPE_SHOW_PERSONAL_CHALLENGES},
    {M::TYPE_BTN_FIRST_RECHARGE, S::TYPE_SHOW_FIRST_RECHARGE},
    {M::TYPE_BTN_OPEN_SERVER, S::TYPE_SHOW_OPEN_SERVER},
    {M::TYPE_BTN_WONDERFUL, S::TYPE_SHOW_WONDERFUL},
    {M::TYPE_BTN_TREASURE, S::TYPE_SHOW_TREASURE},
    {M::TYPE_BTN_SUNMARK, S::TYPE_SHOW_SUNMARK},
    {M::TYPE_BTN_LUCK_TURNTABLE, S::TYPE_SHOW_LUCK_TURNTABLE},
    {M::TYPE_BTN_DEEP_SEA_TREASURE, S::TYPE_SHOW_DEEP_SEA_TREASURE},
    {M::TYPE_BTN_LATTICE_BIG_ADVENTURE, S::TYPE_SHOW_LATTICE_BIG_ADVENTURE},
    {M::TYPE_BTN_BUY_COIN, S::TYPE_SHOW_BUY_COIN},
    {M::TYPE_BTN_BUY_ZUAN_SHI, S::TYPE_SHOW_RECHARGE},
    {M::TYPE_BTN_CHAT, S::TYPE_SHOW_CHAT},
    {M::TYPE_SHOW_REPUTATION, S::TYPE_SHOW_REPUTATION},
    {M::TYPE_SHOW_GUIDE, S::TYPE_SHOW_GUIDE_REWARD},
};

// The button that a code of ShowNewSignal or ShowButtonSignal is about.
struct ButtonOf {
    // The code is a plain int because the rows take it from two different enums.
    int code;
    std::string_view path;
};
// A code may have several rows: new mail puts a dot on both btnSys09 and entry1. The dots for VIP
// rewards and reputation are not on these buttons, so onNew() handles them itself.
static constexpr ButtonOf DOTS[] = {
    {ShowNewSignal::TYPE_NEW_CHAT, "btnChat"},
    {ShowNewSignal::TYPE_NEW_OPEN_SERVER, "activityInfo.btnActivity2"},
    {ShowNewSignal::TYPE_NEW_WONDERFUL, "activityInfo.btnActivity3"},
    {ShowNewSignal::TYPE_NEW_SUNMARK, "activityInfo.btnActivity5"},
    {ShowNewSignal::TYPE_NEW_FIRST_RECHARGE, "activityInfo.btnActivity1"},
    {ShowNewSignal::TYPE_NEW_MAIL, "btnSys09"},
    {ShowNewSignal::TYPE_NEW_MAIL, "entry1"},
    {ShowNewSignal::TYPE_NEW_HEROS, "btnSys02"},
    {ShowNewSignal::TYPE_NEW_EMERALD_DREAM, "entry3"},
    {ShowNewSignal::TYPE_NEW_SHEN_ZHUANG, "btnSys06"},
    {ShowNewSignal::TYPE_NEW_SAVIOR_TOWER, "entry4"},
    {ShowNewSignal::TYPE_NEW_PLAYER, "btnSys01"},
    {ShowNewSignal::TYPE_NEW_TEMPLE_FAITH, "entry2"},
    {ShowNewSignal::TYPE_NEW_BAG_FULL, "btnSys03"},
    {ShowNewSignal::TYPE_NEW_LUCKY_TURNTABLE, "rechargeInfo.btnActivity1"},
    {ShowNewSignal::TYPE_NEW_DEEP_SEA_TREASURE, "rechargeInfo.btnActivity2"},
    {ShowNewSignal::TYPE_NEW_LATTICE_BAG_ADVENTURE, "rechargeInfo.btnActivity3"},
};
static constexpr ButtonOf ACTIVITIES[] = {
    {ShowButtonSignal::TYPE_SHOW_FIRST_RECHARGE, "activityInfo.btnActivity1"},
    {ShowButtonSignal::TYPE_SHOW_OPEN_SERVER, "activityInfo.btnActivity2"},
    {ShowButtonSignal::TYPE_SHOW_WONDERFUL, "activityInfo.btnActivity3"},
    {ShowButtonSignal::TYPE_SHOW_SUNMARK, "activityInfo.btnActivity5"},
};

void MainUIMediator::initialize()
{
    view->signal.add(this, &MainUIMediator::onTap);
    showNewSignal->add(this, &MainUIMediator::onNew);
    showButtonSignal->add(this, &MainUIMediator::onButton);
    reputationSignal->add(this, &MainUIMediator::onReputation);
    // Kept as a function because it runs once now and again whenever the server's hour changes.
    const auto light = [this] { view->showDay(SkyBoxMediator::lookAt(serverTimeModel->date())); };
    light();
    serverTimeSignal->add(this, [light](int code, const Payload&) {
        if (code == network::ServerTimeSignal::TYPE_TIME_HOUR) light();
    });
    const auto showPlayer = [this] {
        view->playerInfo().setData(playerVO);
        view->moneyInfo().setData(playerVO);
    };
    showPlayer();
    sessionSignal->add(this, [this, showPlayer](int code, const Payload&) {
        // The dots and the reputation would otherwise stay on the screen for whoever enters next.
        // The reputation comes back with the next rows that onReputation() passes to
        // showReputation().
        if (code == network::SessionSignal::TYPE_LOGOUT) {
            clearDots();
            view->reputation().hide();
        }
        if (code == network::SessionSignal::TYPE_QUERY_STARTED) showPlayer(); // or the amounts would start from another player's
    });
    uiLayerSignal->add(this, [this](int code, const Payload&) {
        if (code == S::TYPE_SHOW_GUIDE_REWARD) view->funBtn().unfoldSystemBar(); // the tutorial's lessons begin at its buttons
    });
    // This request also reaches onReputation() above, which ignores it because it carries no rows.
    reputationSignal->dispatch(ReputationSignal::TYPE_REQUEST_SHOW);
    sunmarkSignal->dispatch(SunmarkSignal::TYPE_REQUEST_SHOW);
}

// A code without a row in PANELS does nothing.
void MainUIMediator::onTap(int code, const Payload&)
{
    // The tutorial goes on only when the column has finished unfolding, since the code is raised
    // at the end of that movement.
    if (code == M::TYPE_BTN_ACTIVITY_SHOW) return guideCmdSignal->doSignal(GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT);
    if (code == M::TYPE_SHOW_GUIDE && guideArrowModel->awaitsWelcome()) return; // the welcome panel comes first, and leads to the reward
    const auto row = std::ranges::find(PANELS, code, [](const PanelOf& r) { return int(r.tap); });
    if (row == std::end(PANELS)) return;
    // Set before the panel opens, so that the panel can already read it. Rows with -1 leave the
    // former value in place.
    if (row->showIndex >= 0) Core::showIndex = row->showIndex;
    uiLayerSignal->open(row->panel);
    if (row->endsStep) guideCmdSignal->doSignal(GuideCmdSignal::TYPE_GUIDE_ARROW_HIDE);
}

// Sets or clears the dots that belong to a code.
void MainUIMediator::onNew(int code, const Payload& payload)
{
    // A signal without a payload means that there is something new; only an explicit false takes
    // the dot away.
    const bool shows = payload.isNothing() || payload.truth();
    if (code == ShowNewSignal::TYPE_NEW_VIP_REWARD) return view->playerInfo().showDot(shows);
    if (code == ShowNewSignal::TYPE_NEW_REPUTATION) return view->reputation().showDot(shows);
    // The loop does not stop at the first match, as one code may concern two buttons.
    for (const ButtonOf& dot : DOTS)
        if (dot.code == code) view->funBtn().button(dot.path).showDot(shows);
}

// Goes through onNew() with false, just as if each feature had taken its dot back. The mail's code
// comes up twice, which only clears the same two dots again.
void MainUIMediator::clearDots()
{
    for (const ButtonOf& dot : DOTS) onNew(dot.code, false);
    onNew(ShowNewSignal::TYPE_NEW_VIP_REWARD, false);
    onNew(ShowNewSignal::TYPE_NEW_REPUTATION, false);
}

void MainUIMediator::onButton(int code, const Payload& shows)
{
    if (code == ShowButtonSignal::TYPE_SHOW_GUIDE) {
        view->guide().showSelf(shows.truth());
        // The head is set after a hiding too; if no reward is showing, the null leaves the picture
        // alone.
        return view->guide().showHeroHead(guideRewardModel->showing);
    }
    for (const ButtonOf& activity : ACTIVITIES)
        if (activity.code == code) view->funBtn().showButtonActivity1(activity.path, shows.truth());
}

// Takes the level and step from the payload but the honour from the player, so the number is the
// current one.
void MainUIMediator::onReputation(int code, const Payload& payload)
{
    if (!payload.is<ReputationRows>()) return;
    const auto& rows = *payload.as<ReputationRows>();
    // A change of honour alone moves only the progress. With other codes the badge is drawn too,
    // so their rows must carry a level.
    if (code != ReputationSignal::TYPE_HORNOR_CHANGE) view->reputation().showReputation(*rows.level);
    view->reputation().updateProgress(rows.step, playerVO->honor());
}

}
