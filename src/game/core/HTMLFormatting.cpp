/*
 * Builds the HTML lines of the battle log, and escapes text for use in HTML. Each battle method
 * composes a body, some with coloured spans, and hands it to logLine, which puts the time before
 * it and wraps it in a paragraph. Coins and experience share one more helper, which adds the
 * notice of reduced gains and the VIP bonus.
 */
#include "game/core/HTMLFormatting.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "game/battle/FightChipVO.h"
#include "game/core/Core.h"
#include "game/core/StringFormatting.h"
#include "game/state/ItemVO.h"
#include "game/tables/PlayerTables.h"
#include "game/tables/TipTables.h"

namespace game
{

using engine::text;

static const char *LINE = "f14_#ffffff_ld2", *RED = "f14_#ff0000", *GREEN = "f14_#1eff00";

// Each character is looked at once in a single pass, so the & of a new entity is not escaped
// again: a<b becomes a&lt;b.
std::string HTMLFormatting::escape(const std::string& text)
{
    std::string safe;
    for (const char c : text) {
        switch (c) {
        case '<': safe += "&lt;"; break;
        case '>': safe += "&gt;"; break;
        case '&': safe += "&amp;"; break;
        case '"': safe += "&quot;"; break;
        case '\'': safe += "&#39;"; break;
        default: safe += c;
        }
    }
    return safe;
}

std::string HTMLFormatting::time()
{
    const engine::LocalTime now = engine::Clock::local(engine::Clock::now());
    char digits[32];
    std::snprintf(digits, sizeof digits, "[%02d:%02d:%02d] ", now.hour, now.minute, now.second);
    return digits;
}

static std::string logLine(const std::string& body)
{
    return HTMLFormatting::pNode(HTMLFormatting::time() + body, LINE);
}

std::string HTMLFormatting::battleStart(const std::string& attacker, const std::string& target)
{
    return logLine(attacker + " 遭遇了 " + target + "！");
}

std::string HTMLFormatting::battleEnd(const std::string& name)
{
    return logLine(name + " 被击败了！");
}

std::string HTMLFormatting::battleEndInfo(const std::string& name)
{
    return logLine(name + " 被击败了.");
}

std::string HTMLFormatting::battleFindingMonster()
{
    return logLine("正在寻怪中...");
}

std::string HTMLFormatting::battleNewRound(int number)
{
    return logLine(text("开始第", number, "回合"));
}

// A loss is stored below 0, so damage is negated for display: -120 reads 120. Subtracting from 0
// rather than using a minus sign keeps a hit of 0 from reading -0. Healing is shown as stored, and
// a skill of another type gets only the opening words.
std::string HTMLFormatting::battleProcess(const std::string& attacker, const std::string& target, const battle::FightChipVO& hit)
{
    enum { DAMAGE = 1, HEALING, STATUS };
    // A plain attack has no skill and counts as damage.
    const int type = hit.skill ? hit.skill->skillType : int(DAMAGE);
    std::string line = hit.skill ? text(attacker, " 对 ", target, "使用Lv.", hit.skillLevel, std::string(hit.skill->skillName), ",")
                                 : text(attacker, " 攻击 ", target, ",");
    const char* end = type == STATUS ? "," : ".";
    if (type == HEALING)
        line += "回复" + spanNode(text(hit.damage), GREEN) + "生命";
    else if (type == DAMAGE || type == STATUS)
        line += "造成" + spanNode(text(0 - hit.damage), RED) + "伤害";
    else
        return logLine(line);
    if (hit.isBang) line += std::string("(暴击)") + end;
    // The blocked mark is left out for healing; the critical mark is not.
    if (hit.isDecDamage && type != HEALING) line += std::string("(格挡)") + end;
    return logLine(line);
}

std::string HTMLFormatting::battleRewardItem(const ItemVO& item)
{
    // An item without a table row still gets its line, with an empty name.
    const std::string name = item.tbl ? std::string(item.tbl->getName()) : "";
    return logLine("你获得了 " + spanNode(name, ItemType::getStyleByItemQuality(item.quality)));
}

// `bonus` is a fraction and is shown only with a VIP row: 0.15 reads 15.00%.
static std::string reward(const std::string& gain, int vipLevel, const tables::TBLVIPDetailVO* vip, double bonus)
{
    std::string line = "你获得了" + gain;
    // The notice needs both conditions; halfCR only picks its wording.
    if (Core::half && tables::StcASConfigModel::isClose(tables::ASConfigType::TYPE_RECHARGE_DEAD_LINE))
        line += HTMLFormatting::spanNode(Core::halfCR ? "你已在线超过3小时，收益减半" : "已进入防沉迷时间，无法获得收益", RED);
    if (vip) line += HTMLFormatting::spanNode(text("(VIP", vipLevel, "加成", StringFormatting::formatPercentage(bonus), ")"), LINE);
    return logLine(line);
}

std::string HTMLFormatting::battleRewardCoin(double count, int vipLevel, const tables::TBLVIPDetailVO* vip)
{
    return reward(text(count, "银币."), vipLevel, vip, vip ? vip->coinAddition : 0);
}

std::string HTMLFormatting::battleRewardExp(double count, int vipLevel, const tables::TBLVIPDetailVO* vip)
{
    return reward(text(count, "经验."), vipLevel, vip, vip ? vip->expAddition : 0);
}

}
