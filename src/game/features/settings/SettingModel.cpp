/*
 * Handles the server's answers to redeemed codes. Both entry points first ask refused(), which
 * reports a failure on SettingSignal, and go on only when the reply is OK. A gift code then shows
 * its items at once, while a pen code leads the player to the mail.
 */
#include "game/features/settings/SettingModel.h"

#include "game/features/settings/SettingSignal.h"
#include "game/services/core/AlertMsg.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/services/network/GatewayTables.h"
#include "game/services/tables/RewardTables.h"
#include "game/services/tables/STCDataGet.h"
#include "game/toolkit/ui/FlyWordModel.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::settings
{

using engine::Record;
using network::GatewayType;

bool SettingModel::refused(const Record& reply)
{
    // Only ROUTE_RETURN_FAIL is announced, with its subCode. Any other code that is not OK also
    // stops the caller, but without a message.
    if (reply["code"].integer() == GatewayType::ROUTE_RETURN_FAIL) _signal->dispatch(SettingSignal::TYPE_GET_CODE_FAILED, reply["subCode"]);
    return reply["code"].integer() != GatewayType::ROUTE_RETURN_OK;
}

void SettingModel::giftCDKeyReturn(const Record& reply)
{
    if (refused(reply)) return;
    const auto gift = _gifts->getItem(reply["giftId"].integer());
    if (!gift) return;
    _items->addTBLGiftItem(*gift);
    Record gained = Record::list();
    // An item without a table row has no name to show, so it is left out of the message.
    for (const auto& item : gift->vecItemVO)
        if (item.row) gained.add(Record::map({{"name", item.row->getName()}, {"itemCount", item.count}}));
    _flyWords->flyGetItem(gained);
}

void SettingModel::penCodeReturn(const Record& reply)
{
    if (refused(reply)) return;
    const auto paragraph = [](const char* text) { return HTMLFormatting::pNode(text, "f16_#5a2e13_ld6_fwb_tac_ls1"); };
    AlertMsg::show(paragraph("激活码成功激活,奖励已发到邮箱!") + paragraph("前往邮箱收取邮件?"),
                   {this, [this](bool) { _panels->open(ui::UILayerSignal::TYPE_SHOW_MAIL); }});
}

}
