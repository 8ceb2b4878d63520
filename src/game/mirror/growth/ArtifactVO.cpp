/*
 * Mirrors the level and value of a GrowUpVO, and derives the price, the material and the lines of
 * bonus text from the level. A new level comes in through onLine(), sets the field and reaches
 * changed(), which calls workOutLevel() before listeners hear of it, so they find the derived data
 * up to date. A new value needs no such work.
 */
#include "game/mirror/growth/ArtifactVO.h"

#include "engine/base/Text.h"
#include "game/mirror/player/GrowUpModel.h"
#include "game/mirror/state/BagCells.h"
#include "game/services/tables/PlayerTables.h"
#include "game/services/tables/StcConstDefineModel.h"

namespace game::growth
{

using engine::Injector;
using engine::text;

static int limitOf(int growUpId)
{
    const auto& limits = Injector::current().get<tables::StcConstDefineModel>().dicGrowUpLimit();
    const auto found = limits.find(growUpId);
    return found == limits.end() ? 0 : found->second;
}

template<class Row>
static std::vector<ArtifactPropVO> bonusLines(int level, tables::Found<Row> now, tables::Found<Row> next)
{
    std::vector<ArtifactPropVO> lines;
    // Without a next row the current one is compared with itself, so from level 1 up the rise is 0
    // and no increase is shown.
    if (!next) next = now;
    for (const std::string_view key : ItemType::ARTIFACT_PROP) {
        const tables::PropertyValue *from = now->getProperty(key), *to = next->getProperty(key);
        if (!from || !to) continue;
        const bool life = key == ItemType::PROPERTY_PROP_ENDU;
        const std::string_view label = life ? "生命值" : key == ItemType::PROPERTY_ATTACK_MIN ? "攻击力" : ItemType::ATTR_KEY(key);
        const double held = level > 0 ? from->value : 0; // the table gives level 0 the bonuses of level 1
        // For a factor of 1, 12.5 now and 15.2 next show "+12" and a rise of "+2": the difference
        // is cut to a whole number, not the two values before it.
        const double factor = life ? ItemType::LIFE_OF_ENDURANCE : 1, rise = std::trunc(to->value - held) * factor;
        lines.push_back({text("◆", label, " +", std::trunc(held * factor)), rise > 0 ? text("+", rise) : "", rise > 0});
    }
    return lines;
}

ArtifactVO::ArtifactVO(int id, int growUpId, tables::Found<tables::TBLArtifactVO> tbl)
    : id(id), growUpId(growUpId), limit(limitOf(growUpId)), tbl(tbl)
{
    _line = &Injector::current().get<game::player::GrowUpModel>().getGrowUpById(growUpId);
    level = _line->level();
    value = _line->value();
}

double ArtifactVO::progress() const
{
    if (isMax()) return 1;
    return base->showPoint > 0 ? std::clamp(double(value()) / base->showPoint, 0., 1.) : 0;
}

void ArtifactVO::onLine(int code)
{
    if (code == VOSignal::TYPE_GROW_UP_LEVEL) level = _line->level();
    if (code == VOSignal::TYPE_GROW_UP_VALUE) value = _line->value();
}

bool ArtifactVO::isOpen() const
{
    return !tbl || tbl->open == 1;
}

void ArtifactVO::changed(int code)
{
    if (code == VOSignal::TYPE_ARTIFACT_LEVEL_CHANGE) workOutLevel();
    VOBase::changed(code);
}

void ArtifactVO::workOutLevel()
{
    Injector& injector = Injector::current();
    // With a limit of 10, level 4 gives step 4, now 4 and next 5; level 10 gives step 9, and both
    // now and next are 10.
    const int step = std::min(level(), limit - 1);
    base = injector.get<tables::StcGrowUpBaseModel>().getItemVO(growUpId, step);

    // At the maximum, `step` is the last step, so `next` is the current level.
    const int next = std::max(step, 0) + 1, now = isMax() ? next : next - 1;
    auto& players = injector.get<tables::StcGrowUpPropPlayerModel>();
    auto& heroes = injector.get<tables::StcGrowUpPropHeroModel>();
    // The second lookup matters at the maximum: if the table has no row for level 10, that of
    // level 9 stands in. Below the maximum both lookups ask for the same row.
    const auto rowOf = [&](auto& table) {
        const auto row = table.getItemVO(growUpId, now);
        return row ? row : table.getItemVO(growUpId, next - 1);
    };
    player = rowOf(players);
    vecPlayerProp = bonusLines(level(), player, players.getItemVO(growUpId, next));
    vecHeroProp = bonusLines(level(), rowOf(heroes), heroes.getItemVO(growUpId, next));

    // Without a price row the present material is kept; an unchanged material ends the method
    // before anything is announced.
    BagVO* material = base ? injector.get<BagCells>().getItemsByTypeId(base->itemId) : itemVO.get();
    if (material == itemVO.get()) return;
    itemVO = material;
    VOBase::changed(VOSignal::TYPE_ARTIFACT_ITEM_CHANGE);
}

}
