/*
 * Describes weapon and wing growth as data, so that one tab and one mediator can serve both.
 * WEAPON and WING hold the constants and a function that condenses a hero's state into a
 * GrowthStep. warning() judges that step, and the page and the mediator read the same figures from
 * it.
 */
#include "game/features/herogear/GrowthKind.h"

#include "engine/base/Text.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/mirror/heroes/HerosModel.h"
#include "game/services/tables/HeroTables.h"
#include "game/services/tables/StcConstDefineModel.h"

namespace game::herogear
{

using engine::Injector;
using engine::text;
using heroes::HerosModel;
using heroes::HerosSignal;
using heroes::HeroVO;
using network::GatewayReqSignal;
using tables::StcConstDefineModel;

// The values are matched to GrowthStep's fields by position: known, level, limit, total,
// needTotal, material, itemNum, costCoin, now, next, dot. Several neighbours are plain numbers, so
// two swapped lines could still compile and give wrong limits or prices.
static GrowthStep weaponStep(const HeroVO& hero, GrowthLine line)
{
    const heroes::HeroWonderVO& w = hero.entity.wonder;
    const auto& roster = Injector::current().get<HerosModel>();
    auto& limits = Injector::current().get<StcConstDefineModel>();
    if (line == STRENGTH)
        return {bool(w.tblLevel),
                w.wonderLevel(),
                limits.HeroWonderLevelLimit(),
                roster.totalWonderLevel(),
                w.tblLevel->needTotalLevel,
                w.itemStrength,
                w.tblLevel->itemNum,
                w.tblLevel->costCoin,
                w.tblLevel->propString.cells,
                w.tblNextLevel->propString.cells,
                &hero.guideVO->canWonderLevel};
    // Whatever is not STRENGTH is handled as QUALITY, here and in wingStep(), so a third
    // GrowthLine would need a branch of its own in both.
    return {bool(w.tblQuality),
            w.wonderQuality(),
            limits.HeroWonderQualityLimit(),
            roster.totalWonderQuality(),
            w.tblQuality->needTotalQuality,
            w.itemQuality,
            w.tblQuality->itemNum[1],
            w.tblQuality->costCoin,
            w.tblQuality->propString.cells,
            w.tblNextQuality->propString.cells,
            &hero.guideVO->canWonderQuality};
}

// Works like weaponStep() and keeps the same order of fields, but a wing's STRENGTH line is
// counted in stars.
static GrowthStep wingStep(const HeroVO& hero, GrowthLine line)
{
    const heroes::HeroWingVO& w = hero.entity.wing;
    const auto& roster = Injector::current().get<HerosModel>();
    auto& limits = Injector::current().get<StcConstDefineModel>();
    if (line == STRENGTH)
        return {bool(w.tblStar),
                w.wingStar(),
                limits.HeroWingStarLimit(),
                roster.totalWingStar(),
                w.tblStar->needTotalStar,
                w.itemStar,
                w.tblStar->itemNum,
                w.tblStar->costCoin,
                w.tblStar->propString.cells,
                w.tblNextStar->propString.cells,
                &hero.guideVO->canWingStar};
    return {bool(w.tblQuality),
            w.wingQuality(),
            limits.HeroWingQualityLimit(),
            roster.totalWingQuality(),
            w.tblQuality->needTotalQuality,
            w.itemQuality,
            w.tblQuality->itemNum,
            w.tblQuality->costCoin,
            w.tblQuality->propString.cells,
            w.tblNextQuality->propString.cells,
            &hero.guideVO->canWingQuality};
}

// heroQuality is what the code compares and qualityName is what the player reads, so the two have
// to be changed together. The attribute labels of the quality page begin at "prop2" here, as
// firstQualityLabel is 2.
const GrowthKind WEAPON{.layout = "uihero_weapon",
                        .helpRow = 41,
                        .subject = "专属",
                        .heroQuality = 7,
                        .qualityName = "橙色+2",
                        .firstQualityLabel = 2,
                        .strengthen = GatewayReqSignal::TYPE_HERO_ZHUAN_SHU_UPGRADE,
                        .advance = GatewayReqSignal::TYPE_HERO_ZHUAN_SHU_QUALITY,
                        .success = HerosSignal::TYPE_WONDER_UPGRADE_SUCCESS,
                        .step = weaponStep};

// The wing asks for hero quality 8, one more than the weapon, and its quality labels begin at
// "prop1".
const GrowthKind WING{.layout = "uihero_wing",
                      .helpRow = 52,
                      .subject = "翅膀",
                      .heroQuality = 8,
                      .qualityName = "橙色+3",
                      .firstQualityLabel = 1,
                      .strengthen = GatewayReqSignal::TYPE_HERO_WING_UPGRADE,
                      .advance = GatewayReqSignal::TYPE_HERO_WING_QUALITY,
                      .success = HerosSignal::TYPE_WING_UPGRADE_SUCCESS,
                      .step = wingStep};

static const char* verb(GrowthLine line)
{
    return line == STRENGTH ? "强化" : "进阶";
}

// For WEAPON and STRENGTH this gives "佣兵品质达到橙色+2才能强化".
std::string GrowthKind::lockedText(GrowthLine line) const
{
    return text("佣兵品质达到", qualityName, "才能", verb(line));
}

// The first obstacle found is the one reported: the upper limit, then the sum over all heroes,
// then this hero's own quality.
std::string GrowthKind::warning(const HeroVO& hero, GrowthLine line) const
{
    const GrowthStep s = step(hero, line);
    // Both this test and the next apply only to growth that has begun. At level 0 or below, only
    // the hero's quality can forbid the step.
    if (s.level > 0 && s.level >= s.limit) return "等级已达上限";
    // Reaching the sum exactly is enough. A wing at level 3 with a total of 12 where 15 are needed
    // gives "佣兵翅膀总强化等级达到15可继续强化(12/15)", and a total of 15 gives no warning. On the QUALITY line a
    // total of 0 is let through, whereas on the STRENGTH line it still forbids the step.
    if (s.level > 0 && s.total < s.needTotal && (line == STRENGTH || s.total))
        return text("佣兵", subject, "总", verb(line), "等级达到", s.needTotal, "可继续", verb(line), "(", s.total, "/", s.needTotal, ")");
    return hero.heroQuality() < heroQuality ? lockedText(line) : "";
}

}
