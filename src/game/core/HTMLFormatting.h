#pragma once
#include <string>

namespace game::battle
{
struct FightChipVO;
}
namespace game::tables
{
struct TBLVIPDetailVO;
}

namespace game
{

class ItemVO;

// Small pieces of HTML whose class names a rule of the style sheet (StyleSheetMgr). Markup in the texts stays markup: what other
// players wrote goes through escape() first.
struct HTMLFormatting {
    static std::string spanNode(const std::string& text, const std::string& style)
    {
        return "<span class='" + style + "'>" + text + "</span>";
    }
    static std::string pNode(const std::string& text, const std::string& style) { return "<p class='" + style + "'>" + text + "</p>"; }
    static std::string listValue(const std::string& text, const std::string& style) { return spanNode(text, style); }
    static std::string escape(const std::string& text); // markup shows as it is written

    static std::string time(); // "[09:05:07] "

    // Lines of the battle log, each with its time.
    static std::string battleStart(const std::string& attacker, const std::string& target);
    static std::string battleEnd(const std::string& name);
    static std::string battleEndInfo(const std::string& name);
    static std::string battleFindingMonster();
    static std::string battleNewRound(int number);
    static std::string battleProcess(const std::string& attacker, const std::string& target, const battle::FightChipVO& hit);
    static std::string battleRewardItem(const ItemVO& item);
    static std::string battleRewardCoin(double count, int vipLevel, const tables::TBLVIPDetailVO* vip);
    static std::string battleRewardExp(double count, int vipLevel, const tables::TBLVIPDetailVO* vip);
};

}
