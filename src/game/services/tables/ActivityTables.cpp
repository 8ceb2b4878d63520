/*
 * Fills the reward table from texts that come with the activities: readDetails() cuts each text
 * into rows at ">$<", and decodeStringArray() parses all of them with one column list into the row
 * store.
 */
#include "game/services/tables/ActivityTables.h"

namespace game::tables
{

void StcActiveDetailModel::decodeStringArray(const std::vector<std::string>& columns, const std::vector<std::string_view>& rows)
{
    RowReader reader(fileName(), TBLActiveDetailVO::type(), columns, _texts);
    for (const std::string_view row : rows) _rows.add(reader, row);
}

void StcActiveListModel::readDetails(const std::vector<std::string>& columns, const std::vector<std::string_view>& texts)
{
    std::vector<std::string_view> rows;
    for (std::string_view text : texts)
        while (!text.empty()) rows.push_back(takePiece(text, ">$<"));
    _details->decodeStringArray(columns, rows);
}

}
