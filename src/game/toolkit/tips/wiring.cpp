/*
 * Registers the model that writes the item texts and pairs each tip with its mediator: the four
 * item tips share ItemTipsMediator, while SkillTips takes the general ui::TipsMediator.
 */
#include "engine/wiring/Wiring.h"

#include "game/toolkit/tips/ItemTips.h"
#include "game/toolkit/tips/ItemTipsFormattingModel.h"
#include "game/toolkit/tips/SkillTips.h"

namespace game::tips
{

void wire(engine::Wiring& w)
{
    w.model<ItemTipsFormattingModel>();

    w.mediator<ItemTipsPlayer, ItemTipsMediator>();
    w.mediator<ItemTipsHero, ItemTipsMediator>();
    w.mediator<ItemTipsConsume, ItemTipsMediator>();
    w.mediator<ItemTipsRune, ItemTipsMediator>();
    w.mediator<SkillTips, ui::TipsMediator<SkillTips>>();
}

}
