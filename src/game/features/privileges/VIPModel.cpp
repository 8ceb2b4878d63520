/*
 * Looks up what a VIP level offers and carries out the claim or the purchase. Both check what the
 * player needs, then ask in an alert whose callback acts. A purchase goes on to a server request,
 * and a good reply makes the items fly.
 */
#include "game/features/privileges/VIPModel.h"

#include "engine/base/Text.h"
#include "game/features/privileges/claimGift.h"
#include "game/mirror/bag/BagModel.h"
#include "game/mirror/campaigns/ActivitesModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/core/AlertMsg.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/services/network/GatewayTables.h"

namespace game::privileges
{

using namespace engine;
using tables::StcGiftModel;

static constexpr int PACKAGES = 300; // plus a VIP level: the id of its package

gifts::GiftVO* VIPModel::welfare(int level) const
{
    gifts::GiftVO& gift = _gifts->getGiftVOByID(StcGiftModel::giftVIP(level));
    // The lookup gives a reference, so a gift without a table row is what stands for none.
    return gift.tbl ? &gift : nullptr;
}

campaigns::ActivityDetailVO* VIPModel::package(int level) const
{
    // A level without a VIP gift counts as having no package either.
    if (StcGiftModel::giftVIP(level).empty()) return nullptr;
    // Level 3 gives the id 303.
    campaigns::ActivityDetailVO& box = _activities->getDetailVOByID(PACKAGES + level);
    return box.tbl ? &box : nullptr;
}

void VIPModel::claimWelfare(int level)
{
    const gifts::GiftVO* gift = welfare(level);
    // Room is checked before the question, so the player isn't asked to confirm what the bag can't
    // hold.
    if (!gift || !_bag->hasRoomReserved(gift->getItemNum())) return;
    const char* style = "f18_#19e119_ld6_fwb_tac_ls1";
    AlertMsg::show(HTMLFormatting::pNode("请注意：VIP每日福利只能领取一次！！！", style) +
                       HTMLFormatting::pNode("领取当前vip等级每日福利，将无法领取其他vip等级每日福利", style),
                   {this, [gift](bool) { claimGift(*gift); }});
}

void VIPModel::buyPackage(int level)
{
    const campaigns::ActivityDetailVO* box = package(level);
    if (!box) return;
    const int price = box->tbl->param[1], needed = box->tbl->param[3];
    // Diamonds come first: a player who lacks both them and the level hears only of the diamonds.
    if (_player->money->diamonds() < price) return _flyWords->toast(text("钻石不足", price));
    if (_player->vip->vip() < needed) return _flyWords->toast(text("达到VIP", needed, "的玩家才可购买"));
    // Captures the id and the level, not box, which may be destroyed while the question is open.
    const auto confirmed = [this, id = box->id, level](bool) {
        _requests->send(network::GatewayReqSignal::TYPE_VIP_BUY_SUPER_PACKAGE, {id},
                        {this, [this, level](const Record& reply) { getSuperPackageReturn(reply, level); }});
    };
    AlertMsg::show(HTMLFormatting::pNode(text("确定花费", price, "钻石购买吗?"), "f16_#19e119_ld6_fwb_tac_ls1"), {this, confirmed});
}

void VIPModel::getSuperPackageReturn(const Record& reply, int level)
{
    if (reply["code"].integer() == network::GatewayType::ROUTE_RETURN_OK) _gains->flyGetItem(package(level)->reward.gains());
}

}
