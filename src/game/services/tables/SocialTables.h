/*
 * Each table here has a COLUMNS list, a row struct on top of it and a model that gives the file
 * name and the key fields. RowReader matches columns to fields by name and skips a file column
 * without a field, leaving a debug message. TBLDialogueListVO alone has further fields, which it
 * derives from its cells.
 */
#pragma once
#include "game/services/tables/Table.h"

// Invitations, talk, investments and sharing. No screen reads these tables yet.
namespace game::tables
{

// beginTime and endTime are texts here, while the times in FriendsDetailColumns are whole numbers.
COLUMNS(FriendsListColumns, int id, isOpen; Ints<1, 20> boxId; Text activeName, region, beginTime, endTime, activeRules;);
struct TBLFriendsListVO : Row<FriendsListColumns> {
};
struct StcFriendsListModel : Table<TBLFriendsListVO, &TBLFriendsListVO::id> {
    StcFriendsListModel() : Table("FriendsList.json") {}
    std::span<const TBLFriendsListVO> getAllItems() { return rows(); }
};

// tplName is a number in this table but a text in GiftColumns; a cell with words in it would be
// logged as a bad number.
COLUMNS(FriendsDetailColumns, int id, statBeginTime, statEndTime, activityType, clearTimespan, targetVal, tplName, isAchivement;
        Ints<1, 4> param; Ints<1, 6> itemId, itemNum; Text showProgress;);
struct TBLFriendsDetailVO : Row<FriendsDetailColumns> {
};
struct StcFriendsDetailModel : Table<TBLFriendsDetailVO, &TBLFriendsDetailVO::id> {
    StcFriendsDetailModel() : Table("FriendsDetail.json") {}
};

// Who says what on a map. stringIndex lists the ids of the lines, as in "3-5,9".
COLUMNS(DialogueListColumns, int id, mapId, interval, showType, chatBubble; Text stringIndex;);
struct TBLDialogueListVO : Row<DialogueListColumns> {
    std::vector<std::string> arrTalkIndex; // the ids of the lines
    // Stays false if stringIndex is empty or "0"; arrTalkIndex is then empty too.
    bool showBubble = false;
    // Appends to arrTalkIndex without clearing it, so it must run once per row, after the cells
    // are read.
    void derive() override;
};
// Keyed by id together with mapId, not by id alone.
struct StcDialogueListModel : Table<TBLDialogueListVO, &TBLDialogueListVO::id, &TBLDialogueListVO::mapId> {
    StcDialogueListModel() : Table("talkList.json") {}
};

COLUMNS(DialogueWordColumns, int id, interval; Text detail;);
struct TBLDialogueWordVO : Row<DialogueWordColumns> {
};
struct StcDialogueWordModel : Table<TBLDialogueWordVO, &TBLDialogueWordVO::id> {
    StcDialogueWordModel() : Table("talkword.json") {}
};

COLUMNS(ShareDetailColumns, int id; Text title, playerFillContent, systemFillContent;);
struct TBLShareDetailVO : Row<ShareDetailColumns> {
};
struct StcShareDetailModel : Table<TBLShareDetailVO, &TBLShareDetailVO::id> {
    StcShareDetailModel() : Table("Sharedetail.json") {}
};

COLUMNS(InvestmentColumns, int id, sortId, costGold, loopNum; Ints<1, 15> itemId, itemNum; Text investName, picName;);
struct TBLInvestmentVO : Row<InvestmentColumns> {
};
struct StcInvestmentModel : Table<TBLInvestmentVO, &TBLInvestmentVO::id> {
    StcInvestmentModel() : Table("Investment.json") {}
    std::span<const TBLInvestmentVO> getAllVO() { return rows(); }
};

// Which screens exclude each other. The file is empty so far.
COLUMNS(UIMutexColumns, Text index;);
struct TBLUIMutexVO : Row<UIMutexColumns> {
};
// Has no key field, unlike the other tables here.
struct StcUIMutexModel : Table<TBLUIMutexVO> {
    StcUIMutexModel() : Table("UiMutex.json") {}
};

}
