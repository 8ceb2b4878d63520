/*
 * Builds the battle log's text from names, hits and rewards. Each public method puts together a
 * body and passes it to logLine(), which adds the time and the base style; the two reward methods
 * for coins and experience go through reward() first, which appends the notes on reduced income
 * and VIP bonus. No state is kept between calls.
 */
#include "game/mirror/battle/BattleLines.h"

#include "engine/base/Text.h"
#include "game/mirror/battle/FightChipVO.h"
#include "game/mirror/state/ItemVO.h"
#include "game/services/core/Core.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/services/core/StringFormatting.h"
#include "game/services/tables/PlayerTables.h"
#include "game/services/tables/TipTables.h"

namespace game::battle
{

using engine::text;
using H = HTMLFormatting;

static const char *LINE = "f14_#ffffff_ld2", *RED = "f14_#ff0000", *GREEN = "f14_#1eff00";

static std::string logLine(const std::string& body)
{
    return H::pNode(H::time() + body, LINE);
}

std::string BattleLines::battleStart(const std::string& attacker, const std::string& target)
{
    return logLine(attacker + " 遭遇了 " + target + "！");
}

std::string BattleLines::battleEndInfo(const std::string& name)
{
    return logLine(name + " 被击败了.");
}

std::string BattleLines::battleFindingMonster()
{
    return logLine("正在寻怪中...");
}

std::string BattleLines::battleNewRound(int number)
{
    return logLine(text("开始第", number, "回合"));
}

// A hit without a skill is worded as a plain attack and counts as DAMAGE. A skill type outside the
// three gives only the opening words, without amount or notes.
std::string BattleLines::battleProcess(const std::string& attacker, const std::string& target, const FightChipVO& hit)
{
    enum { DAMAGE = 1, HEALING, STATUS };
    const int type = hit.skill ? hit.skill->skillType : int(DAMAGE);
    std::string line = hit.skill ? text(attacker, " 对 ", target, "使用Lv.", hit.skillLevel, std::string(hit.skill->skillName), ",")
                                 : text(attacker, " 攻击 ", target, ",");
    // Written only after a critical or block note: a critical, blocked DAMAGE hit of 120 ends in
    // "120伤害(暴击).(格挡).", a STATUS one has commas there.
    const char* end = type == STATUS ? "," : ".";
    // Healing prints the stored number as it is, while the other branch turns the sign round, so a
    // stored -120 reads 120.
    if (type == HEALING)
        line += "回复" + H::spanNode(text(hit.damage), GREEN) + "生命";
    else if (type == DAMAGE || type == STATUS)
        line += "造成" + H::spanNode(text(0 - hit.damage), RED) + "伤害";
    else
        return logLine(line);
    if (hit.isBang) line += std::string("(暴击)") + end;
    // Healing never shows the block note, even if the flag is set.
    if (hit.isDecDamage && type != HEALING) line += std::string("(格挡)") + end;
    return logLine(line);
}

std::string BattleLines::battleRewardItem(const ItemVO& item)
{
    return logLine("你获得了 " + H::spanNode(item.eName(), ItemType::getStyleByItemQuality(item.quality)));
}

static std::string reward(const std::string& gain, int vipLevel, const tables::TBLVIPDetailVO* vip, double bonus)
{
    // The gain brings its own full stop, so the notes follow the finished sentence.
    std::string line = "你获得了" + gain;
    if (Core::half && tables::StcASConfigModel::isClose(tables::ASConfigType::TYPE_RECHARGE_DEAD_LINE))
        line += H::spanNode(Core::halfCR ? "你已在线超过3小时，收益减半" : "已进入防沉迷时间，无法获得收益", RED);
    // Without a VIP row the note is left out, and the 0 passed as bonus is never shown.
    if (vip) line += H::spanNode(text("(VIP", vipLevel, "加成", StringFormatting::formatPercentage(bonus), ")"), LINE);
    return logLine(line);
}

std::string BattleLines::battleRewardCoin(double count, int vipLevel, const tables::TBLVIPDetailVO* vip)
{
    return reward(text(count, "银币."), vipLevel, vip, vip ? vip->coinAddition : 0);
}

std::string BattleLines::battleRewardExp(double count, int vipLevel, const tables::TBLVIPDetailVO* vip)
{
    return reward(text(count, "经验."), vipLevel, vip, vip ? vip->expAddition : 0);
}

}
