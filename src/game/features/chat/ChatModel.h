#pragma once
#include "engine/base/Injector.h"

#include <deque>

namespace engine
{
class Record;
}
namespace game
{
class NPCVO;
class ShowNewSignal;
}
namespace game::battle
{
struct FightChipVO;
class FarmVO;
class RewardVO;
}
namespace game::player
{
class PlayerVO;
}
namespace game::tables
{
class StcVIPDetailModel;
}

namespace game::chat
{

class ChatSignal;
class NoticeModel;

struct ChatType {
    enum Kind : int { CHAT_TYPE_NORMAL, CHAT_TYPE_SYSYTEM_NOTICE, CHAT_TYPE_ACHIEVEMENT, CHAT_TYPE_BOOM };
};

// The latest lines of the three channels, as HTML. What other players wrote is escaped, so that markup in it shows as text.
class ChatModel : public engine::Listener
{
public:
    enum Channel { SYS_CHAT, WORLD_CHAT, BATTLE_CHAT, CHANNELS };
    static constexpr size_t CAPACITY = 65;
    using Lines = std::deque<std::string>; // the oldest first

    const Lines& lines(Channel channel) const { return _channels[channel].lines; }
    Channel getShowIndex() const; // the channel on which the panel opens

    void setChatInfo(const engine::Record& message); // a chat message from the server

    // Lines about the battles of the idle farm. Plain attacks get none.
    void initBattle(const battle::FarmVO& a, const battle::FarmVO& b);
    void outputFight(const battle::FightChipVO& hit, const battle::FarmVO& source, const battle::FarmVO& target);
    void outputNewRound(int round); // from 0
    void outputFindingMonster();
    void outputEnd(const NPCVO& beaten);
    void outputReward(const battle::RewardVO& reward);

    void clearForLogout() { _channels[BATTLE_CHAT].lines.clear(); } // only this channel names the account's heroes and gains

private:
    void add(Channel channel, std::string line);

    struct {
        Lines lines;
        bool received = false; // a line has arrived, even if it has been cleared since
    } _channels[CHANNELS];

    engine::Inject<ChatSignal> _signal;
    engine::Inject<NoticeModel> _notices;
    engine::Inject<ShowNewSignal> _dots;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<tables::StcVIPDetailModel> _levels;
};

}
