// Opens a table archive and looks things up in it, as the client would.
#include "engine/base/Log.h"
#include "engine/wiring/Wiring.h"
#include "game/services/core/Core.h"
#include "game/services/resources/TBLZipModel.h"
#include "game/services/tables/ActivityTables.h"
#include "game/services/tables/GrowUpTables.h"
#include "game/services/tables/HeroTables.h"
#include "game/services/tables/InstanceTables.h"
#include "game/services/tables/ItemTables.h"
#include "game/services/tables/PlayerTables.h"
#include "game/services/tables/RewardTables.h"
#include "game/services/tables/STCDataGet.h"
#include "game/services/tables/SkillTables.h"
#include "game/services/tables/StcConstDefineModel.h"
#include "game/services/tables/TipTables.h"
#include "game/services/tables/TradeTables.h"

#include <fstream>
#include <iostream>

namespace game::tables
{
void wire(engine::Wiring&);

namespace
{
using Arguments = std::vector<std::string>;

// Asks the current injector at each call, so it works just while the injector that run creates is
// alive and wired.
template<class T>
T& model()
{
    return engine::Injector::current().get<T>();
}

// The first column, and the others that are neither 0 nor empty, in the order of the row's fields.
void print(const TBLVO* row)
{
    // Null is accepted so that the commands can pass the result of a lookup straight on.
    if (!row) {
        std::cout << "no row\n";
        return;
    }
    // Pointers are collected and sorted here, which leaves the table's own list of columns in its
    // order.
    std::vector<const Column*> columns;
    for (const Column& c : row->columns().all()) columns.push_back(&c);
    // The offset is the place of the field within the row, so sorting by it gives the order in
    // which the fields are declared.
    std::sort(columns.begin(), columns.end(), [](auto* a, auto* b) { return a->offset < b->offset; });
    const char* before = "";
    for (const Column* c : columns) {
        const engine::Record cell = row->getPropertyValue(c->name);
        // The first column is printed even if it is 0 or empty, since it comes first in the sorted
        // list. A row with id 0, an empty name and level 5, in this order, gives "id=0  level=5".
        if (c != columns[0] && (cell.isNumber() ? cell.finite() == 0 : cell.view().empty())) continue;
        std::cout << before << c->name << "=" << cell.text();
        before = "  ";
    }
    std::cout << "\n";
}

void print(std::string_view label, const TBLVO* row)
{
    std::cout << label << ": ";
    print(row);
}

void print(const Properties& properties)
{
    for (const auto& p : properties) std::cout << "    " << p.key << " " << engine::text(p.value) << "\n";
}

// The name may be shortened: the first table in the order of allTables whose file name starts with
// it is taken, so a start that several tables share finds just one of them. An empty name matches
// the first table. Null is returned after the message, and callers print nothing more.
TBLDataModel* modelOf(const std::string& table)
{
    for (TBLDataModel* model : allTables())
        if (model->fileName().starts_with(table)) return model;
    std::cout << "no table of this name\n";
    return nullptr;
}

struct Command {
    const char *name, *arguments, *help;
    // run checks this before it calls the command, so a command may use the arguments up to this
    // number without a test.
    size_t least; // the fewest arguments that it takes
    void (*run)(const Arguments&);
};
// Found by their exact name in run and listed in this order by usage. The lambdas capture nothing,
// which lets them turn into plain function pointers. Arguments beyond those that a command reads
// are ignored.
const Command COMMANDS[] = {
    {"tables", "", "every table with its rows and first row", 0,
     [](const Arguments&) {
         model<StcActiveListModel>().allRows(); // also reads the rows of ActiveDetail, which has no file of its own
         for (TBLDataModel* table : allTables()) {
             // A table without columns is left out altogether, whereas one with columns but no
             // rows is still listed with 0 rows.
             if (!table->columns()) continue;
             const auto rows = table->allRows();
             std::cout << table->fileName() << ": " << rows.size() << " rows\n";
             if (!rows.empty()) print("   ", rows[0]);
         }
     }},
    {"rows", "TABLE", "every row of a table", 1,
     [](const Arguments& a) {
         if (auto* table = modelOf(a[0]))
             for (const TBLVO* row : table->allRows()) print(row);
     }},
    {"row", "TABLE ID", "the rows of a table with this id", 2,
     [](const Arguments& a) {
         // The id is compared as text, so "07" does not find a row whose id reads 7. The search
         // goes on after a match, because several rows may share an id.
         if (auto* table = modelOf(a[0]))
             for (const TBLVO* row : table->allRows())
                 if (row->getPropertyValue("id").text() == a[1]) print(row);
     }},
    {"item", "ID", "an item of any kind", 1, [](const Arguments& a) { print(model<STCDataGet>().getItemByID(Id(a[0]).number())); }},
    {"rune", "ID", "a rune and its attributes", 1,
     [](const Arguments& a) {
         const auto rune = model<StcItemRuneModel>().getItem(a[0]);
         print(rune);
         print(rune->vecProperty);
     }},
    {"score", "LEVEL ATTRIBUTE=VALUE...", "the gear score of a piece of equipment", 2,
     [](const Arguments& a) {
         Properties attributes;
         // Starts at 1, because a[0] is the level.
         for (size_t i = 1; i < a.size(); ++i) {
             const std::string_view word = a[i];
             // For "5=120" sign is 1, the key "5" and the value 120. Without a sign the whole word
             // is the key and the number is read from an empty text; min keeps the start within
             // the word, as substr throws beyond its end.
             const size_t sign = std::min(word.size(), word.find('='));
             attributes.push_back({word.substr(0, sign), leadingNumber(word.substr(std::min(word.size(), sign + 1)))});
         }
         std::cout << StcItemGearScoreModel::calcGearScore(*model<StcItemGearScoreModel>().getItem(a[0]), attributes) << "\n";
     }},
    {"gift", "ID", "a gift pack and its items", 1,
     [](const Arguments& a) {
         const auto gift = model<StcGiftModel>().getItem(a[0]);
         print(gift);
         if (gift) model<STCDataGet>().addTBLGiftItem(*gift);
         for (const auto& item : gift->vecItemVO)
             std::cout << "    " << item.id << " " << item.row->getName() << " ×" << item.count << "\n";
     }},
    {"constants", "", "every named constant", 0,
     [](const Arguments&) {
         // The macros with the lists expand X once for each constant: #name gives its name as text
         // and constants.name() its value. X is defined twice, since a list constant needs a loop
         // over its numbers. A constant that is added to one of the lists shows up here by itself.
         auto& constants = model<StcConstDefineModel>();
#define X(name, key) std::cout << #name << " " << engine::text(constants.name()) << "\n";
         REAL_CONSTANTS(X)
         TIME_CONSTANTS(X)
         INTEGER_CONSTANTS(X)
#undef X
#define X(name, key)                                                                                                                       \
    std::cout << #name;                                                                                                                    \
    for (const int n : constants.name()) std::cout << " " << n;                                                                            \
    std::cout << "\n";
         LIST_CONSTANTS(X)
#undef X
         for (const auto& [line, level] : constants.dicGrowUpLimit()) std::cout << "dicGrowUpLimit " << line << ": " << level << "\n";
     }},
    {"tip", "INDEX", "a help text", 1, [](const Arguments& a) { std::cout << model<StcUITipsModel>().getItemDesc(a[0]) << "\n"; }},
    {"skill", "ID...", "skills, with the texts of their codes", 1,
     [](const Arguments& a) {
         for (const auto& id : a) {
             const auto skill = model<StcSkillBaseModel>().getSkill(id);
             print(skill);
             // An unknown id has already been printed as "no row"; the test lets the command go on
             // with the next id.
             if (skill)
                 std::cout << "    " << skill->getSkillType() << " " << skill->getTarget() << " " << skill->getHurtType() << " "
                           << skill->getBuffName(skill->buff) << "\n";
         }
     }},
    {"growup", "LINE LEVEL", "a step of a grow-up line, from all four tables", 2,
     [](const Arguments& a) {
         // LINE and LEVEL together pick the row in all four tables; the two tables of attributes
         // also have their properties printed below the row.
         print("step", model<StcGrowUpBaseModel>().getItemVO(a[0], a[1]));
         const auto player = model<StcGrowUpPropPlayerModel>().getItemVO(a[0], a[1]);
         print("player", player);
         print(player->vecProp);
         const auto hero = model<StcGrowUpPropHeroModel>().getItemVO(a[0], a[1]);
         print("heroes", hero);
         print(hero->vecProp);
         print("needs", model<StcGrowUpAssistModel>().getItem(a[0], a[1]));
     }},
    {"activity", "ID", "an activity with its boxes", 1,
     [](const Arguments& a) {
         const auto activity = model<StcActiveListModel>().getItem(a[0]);
         print(activity);
         // Boxes count from 1 and end at boxIdCount or at the first id of 0. With a count of 4 and
         // the ids 8, 9, 0, 5, two boxes are printed.
         for (int n = 1; n <= activity->boxIdCount && activity->boxId[n]; ++n)
             print("   ", model<StcActiveDetailModel>().getItem(activity->boxId[n]));
     }},
    {"heroes", "", "every card at its lowest star", 0,
     [](const Arguments&) {
         for (const auto* hero : model<StcPropHeroStarModel>().getAllHeros()) print(hero);
     }},
    {"exchange", "", "the tabs of the exchange shop (with --host)", 0,
     [](const Arguments&) {
         std::map<int, int> offers;
         // A tab enters the map with its first offer that can be shown, so tabs without one do not
         // appear. The map prints them by rising number.
         for (const auto& offer : model<StcItemExchangeModel>().getAllItems())
             if (offer.getCanShowTab()) ++offers[offer.exchangeType];
         for (const auto& [tab, count] : offers) std::cout << "tab " << tab << ": " << count << " offers on this server\n";
     }},
    {"map", "POWER", "the farm map for a power, and the next", 1,
     [](const Arguments& a) {
         print("map", model<StcAreaDataModel>().getAreaDataByPower(leadingNumber(a[0])));
         print("next", model<StcAreaDataModel>().getNextAreaDataByPower(leadingNumber(a[0])));
     }},
    {"hours", "INSTANCE", "when a timed instance opens", 1,
     [](const Arguments& a) {
         const auto instance = model<StcInsTemporaryModel>().getItemVO(a[0]);
         std::cout << instance->openDay << " " << instance->strOpenTime << "\n";
     }},
    {"rank", "NAME", "the rewards of a ranking (with --host)", 1,
     [](const Arguments& a) {
         const auto type = model<StcRankTypeModel>().getTBLVOByName(a[0]);
         print(type);
         for (const auto& id : type->getReward()) print("   ", model<StcRankRewardModel>().getTBLVO(id));
     }},
    {"vip", "", "every VIP level, and the largest bag", 0,
     [](const Arguments&) {
         for (const auto& level : model<StcVIPDetailModel>().rows()) print(&level);
         std::cout << "largest bag: " << model<StcVIPDetailModel>().getMaxBagNum() << "\n";
     }},
};

// Returns the exit code 2, so that run can end with its result.
int usage()
{
    std::cout << "tables [-v] [--host ID] ARCHIVE COMMAND [ARGUMENT...]\n"
                 "Looks things up in a table archive, like build/package/assets/datas/binary. -v logs which files are read.\n\n";
    for (const Command& c : COMMANDS) {
        const std::string call = std::string(c.name) + " " + c.arguments;
        // Pads to column 34: a call of 10 characters gets 24 blanks, and one of 34 or more gets a
        // single blank so that the help never touches it.
        std::cout << "  " << call << std::string(call.size() < 34 ? 34 - call.size() : 1, ' ') << c.help << "\n";
    }
    return 2;
}

// Takes the words by value because it uses them up: options first, then the archive and the
// command, and what is left over are the command's arguments. Returns 0 after a command, 1 if the
// archive does not open and 2 after the usage text.
int run(Arguments words)
{
    // Gives an empty text when no words are left. A missing command therefore matches no name and
    // leads to the usage text.
    const auto take = [&] {
        std::string first = words.empty() ? "" : words[0];
        if (!words.empty()) words.erase(words.begin());
        return first;
    };
    // Options count just before the archive; a later word with a dash is an argument. --host as
    // the last word has no value and falls through to the usage text.
    while (!words.empty() && words[0].starts_with('-')) {
        const std::string option = take();
        if (option == "-v")
            engine::Log::setLowest(engine::Log::DEBUG);
        else if (option == "--host" && !words.empty())
            Core::params.hostId = take();
        else
            return usage();
    }
    // The two are initialized from left to right, so the archive is taken before the command.
    const std::string path = take(), name = take();
    const auto command = std::find_if(std::begin(COMMANDS), std::end(COMMANDS), [&](const Command& c) { return c.name == name; });
    // The first test must stay in front, because the end of the table has no least to read. Both
    // come before the archive is opened.
    if (command == std::end(COMMANDS) || words.size() < command->least) return usage();

    std::ifstream file(path, std::ios::binary);
    resources::TBLZipModel::inst().zip = engine::Zip(std::string(std::istreambuf_iterator<char>(file), {}), path);
    if (!resources::TBLZipModel::inst().zip.isOpen()) return 1;
    // Lives until the command has returned, because model looks things up in the current injector.
    // The archive is already in place when the tables are wired.
    engine::Injector injector;
    engine::Wiring wiring(injector);
    wire(wiring);
    command->run(words);
    return 0;
}
}
}

int main(int count, char** words)
{
    // Skips the program's own name.
    return game::tables::run({words + 1, words + count});
}
