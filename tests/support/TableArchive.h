#pragma once
#include "engine/wiring/Wiring.h"
#include "game/services/resources/TBLZipModel.h"
#include "game/services/tables/Table.h"

namespace game::tables
{
void wire(engine::Wiring&);
}

// Static tables in an archive of the test's own. A table is written in a short form: "id,name;1,a;2,b" has two columns and two rows.
class TableArchive
{
public:
    struct File {
        std::string name, text;
    };
    explicit TableArchive(std::initializer_list<File> tables)
    {
        game::tables::wire(_wiring);
        std::vector<engine::Zip::File> files = {{"none", ""}};
        for (const auto& [name, text] : tables) files.push_back({name, name.ends_with(".json") ? written(text) : text});
        game::resources::TBLZipModel::inst().zip = engine::Zip(engine::Zip::pack(files), "test");
    }
    TableArchive(const TableArchive&) = delete;
    ~TableArchive() { game::resources::TBLZipModel::inst().zip.close(); }

    template<class T>
    T& get()
    {
        return _injector.get<T>();
    }

    static std::string written(const std::string& table)
    {
        if (table.starts_with('{')) return table;
        if (table.starts_with('!')) return table.substr(1); // the text of the file itself, not a short form
        const auto replaced = [](std::string text, char mark, std::string_view by) {
            for (size_t at = 0; (at = text.find(mark, at)) != text.npos; at += by.size()) text.replace(at, 1, by);
            return text;
        };
        const size_t columns = table.find(';');
        std::string text = columns == table.npos ? "" : replaced(table.substr(columns + 1), ';', "|&|") + "|&|";
        return replaced(text, ',', "|^|") + "[\"" + replaced(table.substr(0, columns), ',', "\",\"") + "\"]";
    }

private:
    engine::Injector _injector;
    engine::Wiring _wiring{_injector};
};
