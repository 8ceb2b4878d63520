/*
 * Turns the signals of the trial list into panels to open or close, arena commands and steps of
 * the tutorial. The index that a pressed cell sends as payload goes to open(), which picks the
 * panel or the arena for it.
 */
#include "game/features/trials/HallOfTrialMediator.h"

#include "game/features/arena/ArenaCmdSignal.h"
#include "game/services/core/Core.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::trials
{

using namespace engine;
using arena::ArenaCmdSignal;
using guide::GuideCmdSignal;
using ui::UILayerSignal;

void HallOfTrialMediator::onView(int code, const Payload& payload)
{
    switch (code) {
    // The index is used once and set back to 0, so that a later opening does not scroll again. A
    // value of 3 moves the strip on by three cells.
    case ViewSignal::TYPE_ADDED_TO_STAGE: view->showByIndex(std::exchange(Core::showIndex, 0)); break;
    case ViewSignal::TYPE_START_SHOW: _guide->doSignal(GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT); break;
    case ViewSignal::TYPE_BTN_START: open(payload.integer()); break;
    case ViewSignal::TYPE_BTN_CLOSE:
        _panels->close(UILayerSignal::TYPE_SHOW_CHALLENGE);
        // The tutorial moves on only after the close request.
        _guide->doSignal(GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT);
        break;
    }
}

void HallOfTrialMediator::open(int cell)
{
    // The cases must match the order in which HallOfTrialView numbers its cells. An index without
    // a case does nothing.
    switch (cell) {
    case HallOfTrialView::TEMPLE: return _panels->open(UILayerSignal::TYPE_SHOW_TEMPLE_FAITH);
    case HallOfTrialView::DREAM: return _panels->open(UILayerSignal::TYPE_SHOW_EMERALD_DREAM_INDEX);
    case HallOfTrialView::TOWER: return _panels->open(UILayerSignal::TYPE_SHOW_SAVIOR_TOWER);
    case HallOfTrialView::PERSONAL: return _panels->open(UILayerSignal::TYPE_SHOW_PERSONAL_CHALLENGES);
    case HallOfTrialView::ARENA_1V1: return _arenas->doSignal(ArenaCmdSignal::TYPE_SHOW_ARENA_1V1);
    case HallOfTrialView::ARENA_5V5: return _arenas->doSignal(ArenaCmdSignal::TYPE_SHOW_ARENA_5V5);
    case HallOfTrialView::ARENA_15V15: return _arenas->doSignal(ArenaCmdSignal::TYPE_SHOW_ARENA_15V15);
    }
}

}
