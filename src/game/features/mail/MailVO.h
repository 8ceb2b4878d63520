#pragma once
#include "game/mirror/state/BagVO.h"

namespace game::mail
{

// One mail, with what is attached to it. Most other fields are only stored.
class MailVO : public VOBase
{
public:
    double mailId = 0;
    std::string title, content, senderName, recieverName, name;
    double senderPlayerId = 0, recieverPlayerId = 0, mailTime = 0;
    int mailType = 0, isRead = 0, isDeleted = 0;
    int isGetted = 0; // 0: the attachments can still be claimed
    int coin = 0, gold = 0, exp = 0, luckyCard = 0, volcanoChip = 0, vipMoney = 0;
    int entityId = 0, entityType = 0, level = 0;
    engine::Record rechargeCountList;

    std::vector<std::unique_ptr<BagVO>> arrItem; // the attachments: money first
    int itemCount() const;                       // the free cells of the bag that the attachments may need

    void parse(const engine::Record& record) override; // announces TYPE_DATA_CHANGED

protected:
    void keys(Keys& k) override;
};

}
