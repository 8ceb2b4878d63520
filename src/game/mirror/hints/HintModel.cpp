/*
 * Ties records to checks and flags to dots, with this model as the listener, so that its
 * subscriptions can be ended together.
 */
#include "game/mirror/hints/HintModel.h"

#include "game/mirror/state/VOBase.h"
#include "game/services/core/ShowNewSignal.h"

namespace game::hints
{

void HintModel::light(const Flag& flag, int dot)
{
    flag.follow(this, [this, dot](bool lit) { _dots->dispatch(dot, lit); });
}

void HintModel::on(VOBase& record, std::function<void()> check)
{
    record.signal.add(this, [check = std::move(check)](int, const engine::Payload&) { check(); });
}

void HintModel::on(VOBase& record, int code, std::function<void()> check)
{
    record.signal.add(this, [code, check = std::move(check)](int told, const engine::Payload&) {
        if (told == code) check();
    });
}

void HintModel::reset(std::initializer_list<Flag*> flags)
{
    // Subscriptions end first, so that no check can turn a flag on again while they are being
    // cleared.
    endCallbacks();
    for (Flag* flag : flags) *flag = false;
}

}
