/*
 * Reads a mail record into fields and a list of attached items, where the mail's diamonds and
 * silver become items too and can be shown like the rest. Each parse() builds the list anew and
 * reports the change at the end, when the list is complete. itemCount() leaves the money out
 * again.
 */
#include "game/mail/MailVO.h"

#include <set>

namespace game::mail
{

using engine::Record;

static constexpr int DIAMONDS = 101, SILVER = 102;

void MailVO::keys(Keys& k)
{
    k("mailId", mailId)("mailType", mailType)("title", title)("content", content)("senderName", senderName)("senderPlayerId",
                                                                                                            senderPlayerId);
    k("recieverName", recieverName)("recieverPlayerId", recieverPlayerId)("mailTime", mailTime)("isRead", isRead)("isGetted", isGetted);
    k("isDeleted", isDeleted)("coin", coin)("gold", gold)("exp", exp)("luckyCard", luckyCard)("volcanoChip", volcanoChip);
    k("vipMoney", vipMoney)("rechargeCountList", rechargeCountList)("entityId", entityId)("entityType", entityType)("level", level)("name",
                                                                                                                                    name);
}

void MailVO::parse(const Record& record)
{
    // Comes first because the loop below takes the amounts from the fields gold and coin, not from
    // the record's entries.
    VOBase::parse(record);
    arrItem.clear();
    const auto cell = [](const Record& item) {
        auto made = std::make_unique<BagVO>();
        made->parse(item);
        return made;
    };
    const auto addMoney = [&](int typeId, const char* called, int count) {
        // Shaped like an item from the server, so that cell() can parse it in the same way.
        const Record item =
            Record::map({{"type", 43}, {"entityType", 40}, {"quality", 1}, {"typeId", typeId}, {"name", called}, {"itemCount", count}});
        // An amount of zero gives no item. Inserting at the front keeps money ahead of the
        // attachments wherever its key stands: items, gold, coin ends as silver, diamonds, items.
        if (count > 0) arrItem.insert(arrItem.begin(), cell(item));
    };
    for (const auto& [key, value] : record.entries()) { // of the two kinds of money the later one stands first
        if (key == "gold") addMoney(DIAMONDS, "钻石", gold);
        if (key == "coin") addMoney(SILVER, "银币", coin);
        if (key == "items")
            for (const Record& item : value.items()) arrItem.push_back(cell(item));
    }
    changed(VOSignal::TYPE_DATA_CHANGED);
}

int MailVO::itemCount() const
{
    // Counts kinds, not stacks: the types 101, 7, 7 and 9 give 2.
    std::set<int> types;
    for (const auto& item : arrItem) types.insert(item->typeId());
    types.erase(DIAMONDS);
    types.erase(SILVER);
    return int(types.size());
}

}
