/*
 * Reads a mail from a record and gathers its money and items in one list of attachments. parse()
 * fills the plain fields, rebuilds arrItem and then announces the change; itemCount() works out
 * from that list how much room a claim needs.
 */
#include "game/features/mail/MailVO.h"

#include <set>

namespace game::mail
{

using engine::Record;

void MailVO::keys(Keys& k)
{
    k("mailId", mailId)("mailType", mailType)("title", title)("content", content)("mailTime", mailTime)("name", name);
    k("senderName", senderName)("senderPlayerId", senderPlayerId)("recieverName", recieverName)("recieverPlayerId", recieverPlayerId);
    k("isRead", isRead)("isGetted", isGetted)("isDeleted", isDeleted)("coin", coin)("gold", gold)("exp", exp)("luckyCard", luckyCard);
    k("volcanoChip", volcanoChip)("vipMoney", vipMoney)("rechargeCountList", rechargeCountList);
    k("entityId", entityId)("entityType", entityType)("level", level);
}

void MailVO::parse(const Record& record)
{
    // Has to come first, as the calls of addMoney() below read gold and coin from the fields and
    // not from the record.
    VOBase::parse(record);
    // Without this, a second parse of the same mail would double its attachments. A record without
    // money or items leaves the list empty.
    arrItem.clear();
    const auto cell = [](const Record& item) {
        auto made = std::make_unique<BagVO>();
        made->parse(item);
        return made;
    };
    const auto addMoney = [&](int typeId, const char* called, int count) {
        const Record item = Record::map({{"type", ItemType::ITEM_TYPE_CONSUME},
                                         {"entityType", EntityVO::ITEM},
                                         {"quality", 1},
                                         {"typeId", typeId},
                                         {"name", called},
                                         {"itemCount", count}});
        if (count > 0) arrItem.insert(arrItem.begin(), cell(item));
    };
    for (const auto& [key, value] : record.entries()) { // diamonds and silver go to the front, so the later key of the two ends up first
        if (key == "gold") addMoney(ItemType::DIAMONDS, "钻石", gold);
        if (key == "coin") addMoney(ItemType::SLIVER_COIN, "银币", coin);
        if (key == "items")
            for (const Record& item : value.items())
                if (auto made = cell(item); made->exist()) arrItem.push_back(std::move(made)); // an item of an unknown kind is left out
    }
    // Comes last because a listening cell reads arrItem when it redraws.
    changed(VOSignal::TYPE_DATA_CHANGED);
}

int MailVO::itemCount() const
{
    // Counts different kinds, not entries, and leaves out money. Diamonds, silver and items of the
    // types 7, 7 and 9 make five entries but give 2.
    std::set<int> types;
    for (const auto& item : arrItem) types.insert(item->typeId());
    types.erase(ItemType::DIAMONDS);
    types.erase(ItemType::SLIVER_COIN);
    return int(types.size());
}

}
