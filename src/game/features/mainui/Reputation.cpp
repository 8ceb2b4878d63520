#include "game/features/mainui/Reputation.h"

#include "engine/base/Log.h"
#include "game/features/mainui/MainUILayer.h"
#include "game/services/tables/GrowUpTables.h"
#include "game/services/tables/PlayerTables.h"
#include "game/toolkit/ui/EffectMovieClip.h"

namespace game::mainui
{

using namespace engine;

Reputation::Reputation(MainUILayer& screen)
    : _screen(screen),
      _emblem(screen.place<ui::EffectMovieClip>("reputation.pic")),
      _rows{{3, ui::StarLevel(screen.get("reputation.starBlank1"))},
            {5, ui::StarLevel(screen.get("reputation.starBlank2"))},
            {10, ui::StarLevel(screen.get("reputation.starBlank3"))}}
{
    for (auto& [stars, row] : _rows) row.showSelf(false);
    showDot(false);
    screen.get("reputation")->setVisible(false);
    screen.pressWhole("reputation", [this] {
        showDot(false);
        _screen.signal.dispatch(MainUISignal::TYPE_SHOW_REPUTATION);
    });
}

void Reputation::showReputation(const tables::TBLReputationAssistVO& level)
{
    _screen.get("reputation")->setVisible(true);
    _screen.picture("reputation.name", text("panels/reputation/name", level.level));
    _emblem->setMovieClip(text("reputation", level.level), true, 4);
    if (!_rows.contains(level.maxStar)) return;
    for (auto& [stars, row] : _rows) row.showSelf(stars == level.maxStar);
    _rows.at(level.maxStar).setCurrStar(level.currentStar);
}

void Reputation::updateProgress(const tables::TBLGrowUpBaseVO& step, int honor)
{
    _screen.write("reputation.progress", text("声望：", honor, "/", step.param1));
}

void Reputation::showDot(bool show)
{
    _screen.get("reputation.dot")->setVisible(show);
}

}
