/*
 * Turns server messages and battle events into HTML lines and sorts them into three channels. Each
 * line goes through add, which stores it before announcing it, so a listener that reads the
 * channel finds it there. Battle wording comes from BattleLines, which is given names already
 * escaped.
 */
#include "game/features/chat/ChatModel.h"

#include "game/features/chat/ChatSignal.h"
#include "game/features/chat/NoticeModel.h"
#include "game/mirror/battle/BattleLines.h"
#include "game/mirror/battle/FarmVO.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/state/ItemVO.h"
#include "game/mirror/state/NPCVO.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/services/core/ShowNewSignal.h"
#include "game/services/tables/PlayerTables.h"

namespace game::chat
{

using H = HTMLFormatting;

ChatModel::Channel ChatModel::getShowIndex() const
{
    // System wins over world if both have had a line. Battle is the fallback, even when nothing
    // has arrived at all.
    return _channels[SYS_CHAT].received ? SYS_CHAT : _channels[WORLD_CHAT].received ? WORLD_CHAT : BATTLE_CHAT;
}

void ChatModel::add(Channel channel, std::string line)
{
    // Indexed by Channel, so the order must match that enum.
    static constexpr int CODES[] = {ChatSignal::TYPE_UPDATE_SYSTEM, ChatSignal::TYPE_UPDATE_CHAT, ChatSignal::TYPE_UPDATE_BATTLE};
    auto& [lines, received] = _channels[channel];
    // At 65 lines the oldest makes room, so the channel never grows past CAPACITY.
    if (lines.size() == CAPACITY) lines.pop_front();
    received = true;
    lines.push_back(std::move(line));
    if (channel != BATTLE_CHAT) _dots->dispatch(ShowNewSignal::TYPE_NEW_CHAT);
    // Reads the stored line, because `line` has been moved from.
    _signal->dispatch(CODES[channel], lines.back());
}

void ChatModel::setChatInfo(const engine::Record& message)
{
    // A type that is missing or not a number becomes -1 and is dropped in the default case; 0
    // would pass it off as normal chat.
    const int kind = message["chatType"].isNumber() ? message["chatType"].integer() : -1;
    const std::string content = message["content"].text(), time = H::spanNode(H::time(), "f14_#ffffff_ld3");
    switch (kind) {
    case ChatType::CHAT_TYPE_NORMAL:
        return add(WORLD_CHAT, time + H::spanNode(H::escape(message["fromPlayerName"].text()) + ":", "f14_#e5cc80_ld3") +
                                   H::spanNode(H::escape(content), "f14_#ffffff_ld3"));
    // Notices and achievements go to the notice model and then, like CHAT_TYPE_BOOM, on to the
    // system channel below.
    case ChatType::CHAT_TYPE_SYSYTEM_NOTICE: _notices->setSystemNotice(content); break;
    case ChatType::CHAT_TYPE_ACHIEVEMENT: _notices->setAchievement(content); break;
    case ChatType::CHAT_TYPE_BOOM: break;
    default: return;
    }
    add(SYS_CHAT, time + H::spanNode(content, "f14_#e5cc80_ld3"));
}

void ChatModel::initBattle(const battle::FarmVO& a, const battle::FarmVO& b)
{
    add(BATTLE_CHAT, battle::BattleLines::battleStart(H::escape(a.eName()), H::escape(b.eName())));
}

void ChatModel::outputFight(const battle::FightChipVO& hit, const battle::FarmVO& source, const battle::FarmVO& target)
{
    if (hit.skill) add(BATTLE_CHAT, battle::BattleLines::battleProcess(H::escape(source.eName()), H::escape(target.eName()), hit));
}

void ChatModel::outputNewRound(int round)
{
    // Rounds count from 0 but are shown from 1.
    add(BATTLE_CHAT, battle::BattleLines::battleNewRound(round + 1));
}

void ChatModel::outputFindingMonster()
{
    add(BATTLE_CHAT, battle::BattleLines::battleFindingMonster());
}

void ChatModel::outputEnd(const NPCVO& beaten)
{
    add(BATTLE_CHAT, battle::BattleLines::battleEndInfo(H::escape(beaten.name)));
}

void ChatModel::outputReward(const battle::RewardVO& reward)
{
    const int vip = _player->vip->vip();
    const auto row = _levels->getVipDetail(vip);
    std::string lines = battle::BattleLines::battleRewardCoin(double(reward.coin), vip, row) +
                        battle::BattleLines::battleRewardExp(double(reward.exp), vip, row);
    for (const auto& item : reward.itemList) lines += battle::BattleLines::battleRewardItem(*item);
    // The whole reward is one entry: coins, experience and five items take one of the 65 places
    // and raise one signal.
    add(BATTLE_CHAT, std::move(lines));
}

}
