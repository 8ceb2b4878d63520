// Table files out of a damaged archive. The first byte chooses the table; a split one has its index and a chunk, with a line break
// between them.
#include "engine/base/Injector.h"
#include "engine/base/Log.h"
#include "game/services/resources/TBLZipModel.h"
#include "game/services/tables/ActivityTables.h"
#include "game/services/tables/GrowUpTables.h"
#include "game/services/tables/InstanceTables.h"
#include "game/services/tables/ItemTables.h"
#include "game/services/tables/SocialTables.h"
#include "game/services/tables/StcConstDefineModel.h"

#include "TimeLimit.h"

using namespace game::tables;

namespace
{

// The using-declaration makes decode public, whatever access it has in the model.
template<class Model>
struct Opened : Model {
    using Model::decode;
};

// Decodes the text as one table file. A runtime_error is an accepted outcome; another exception
// ends the run.
template<class Model>
void whole(std::string_view text)
{
    Opened<Model> table;
    try {
        table.decode(text);
    } catch (const std::runtime_error&) { // which the model logs
        return;
    }
}

template<class Model>
void split(std::string_view text)
{
    // For "ab\ncd" the index is "ab" and the chunk "cd". Without a line break the whole text is
    // the index, and the chunk is empty because its start is cut back to the size as well.
    const size_t line = std::min(text.find('\n'), text.size());
    engine::Injector injector;
    injector.single<StcActiveDetailModel>();
    Model table;
    // The chunk lies beside the index: for a table file named x/y it is x/c.
    game::resources::TBLZipModel::inst().zip =
        engine::Zip(engine::Zip::pack({{table.fileName(), std::string(text.substr(0, line))},
                                       {table.fileName().substr(0, table.fileName().find('/')) + "/c",
                                        std::string(text.substr(std::min(text.size(), line + 1)))}}),
                    "fuzz");
    // Reading the columns by name reaches the values as well as the rows.
    for (const TBLVO* row : table.allRows())
        for (const Column& column : row->columns().all()) row->getPropertyValue(column.name);
}

}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    // The comma makes the static an int, so the old sink is not kept.
    static const auto quiet = (engine::Log::replaceSink([](engine::Log::Level, std::string_view) {}), 0);
    (void)quiet;
    if (!size) return 0;
    const TimeLimit limit(size);
    const std::string_view text(reinterpret_cast<const char*>(data) + 1, size - 1);
    // The remainder chooses, so the bytes 6, 14 and 22 all lead to StcActiveListModel.
    switch (data[0] % 8) {
    case 0: whole<StcItemRuneModel>(text); break;
    case 1: whole<StcInsTemporaryModel>(text); break;
    case 2: whole<StcDialogueListModel>(text); break;
    case 3: whole<StcGrowUpAssistModel>(text); break;
    case 4: whole<StcConstDefineModel>(text); break;
    case 5: whole<StcAreaDataModel>(text); break;
    case 6: split<StcActiveListModel>(text); break;
    case 7: split<StcGrowUpPropPlayerModel>(text); break;
    }
    return 0;
}
