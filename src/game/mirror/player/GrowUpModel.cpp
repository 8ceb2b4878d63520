/*
 * Keeps one object for each grow-up line and feeds it the server's records. These set the value
 * and the level, but the table rows move only when the line's user calls setGrowUpLevel().
 */
#include "game/mirror/player/GrowUpModel.h"

#include "engine/base/Log.h"
#include "game/services/tables/GrowUpTables.h"

namespace game::player
{

using engine::Record;

void GrowUpVO::setGrowUpLevel(int level)
{
    // Setting the same level again does nothing, so maxLevel must be set beforehand; lowering it
    // later does not limit a level already stored.
    if (level == _growUpLevel) return;
    _growUpLevel = std::min(level, maxLevel);
    tblBase = _costs->getItemVO(growUpId, _growUpLevel);
    tblPlayer = _bonuses->getItemVO(growUpId, _growUpLevel);
    // The top level is its own successor: with maxLevel 10, level 9 is followed by 10, and 10 by
    // 10.
    tblPlayerNext = _bonuses->getItemVO(growUpId, _growUpLevel < maxLevel ? _growUpLevel + 1 : _growUpLevel);
}

GrowUpVO& GrowUpModel::getGrowUpById(int id)
{
    auto& line = _lines[id];
    if (!line) {
        line = std::make_unique<GrowUpVO>();
        line->growUpId = id;
    }
    return *line;
}

void GrowUpModel::initGrowUpAll(const Record& growUps)
{
    for (const Record& record : growUps.items()) getGrowUpById(record["growUpId"].integer()).parse(record);
}

void GrowUpModel::growUpLevelChanged(const Record& body)
{
    const Record& record = body["growUp"];
    const auto line = _lines.find(record["growUpId"].integer());
    if (line == _lines.end()) return engine::Log::info("record of unknown grow-up line ", record["growUpId"].integer(), " skipped");
    line->second->parse(record);
}

// Other objects point to the lines, so none is removed: each is set to 0, and its listeners are notified.
void GrowUpModel::clearForLogout()
{
    for (const auto& [id, line] : _lines) {
        line->value = 0;
        line->level = 0;
    }
}

}
