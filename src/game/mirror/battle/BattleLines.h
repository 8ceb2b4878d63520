/*
 * Declares stateless builders that turn single battle events into finished log strings, leaving it
 * to the caller to show or store them.
 */
#pragma once
#include <string>

namespace game
{
class ItemVO;
}
namespace game::tables
{
struct TBLVIPDetailVO;
}

namespace game::battle
{

struct FightChipVO;

// Lines of the battle log as HTML, each with its time.
struct BattleLines {
    static std::string battleStart(const std::string& attacker, const std::string& target);
    static std::string battleEndInfo(const std::string& name);
    static std::string battleFindingMonster();
    static std::string battleNewRound(int number);
    // The hit's skill may be null, which means a plain attack.
    static std::string battleProcess(const std::string& attacker, const std::string& target, const FightChipVO& hit);
    static std::string battleRewardItem(const ItemVO& item);
    // A null vip leaves out the bonus note; the count is printed as given, with no bonus added to
    // it.
    static std::string battleRewardCoin(double count, int vipLevel, const tables::TBLVIPDetailVO* vip);
    static std::string battleRewardExp(double count, int vipLevel, const tables::TBLVIPDetailVO* vip);
};

}
