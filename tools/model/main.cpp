// Feeds the models with what a server would send, without a window or a connection, and prints what they announce and know.
//
//   model [--tables FILE] < messages
//
// Each line is a route with a body: a push as `onCoinChanged {"coin": 5}`, or the reply to a request as
// `areasrv.infoHandler.askPlayer {"code": 200, "playerData": {...}}`. Other lines:
//   show player.money     prints that part of the state; `show` alone prints all of it
//   sheet                 prints the attributes and the equipment of the profession in use, with the texts that the player sees
//   monster {"mobType": 1} reads the record of a monster and prints its fighter with all its values
//   wait 1.5              steps the clock by so many seconds; a battle whose report is complete plays meanwhile
//   read FILE             reads the lines of a file
//   logout
//   # a remark
#include "tools/model/Feeder.h"

#include "engine/wiring/Wiring.h"
#include "game/app/wiring.h"
#include "game/services/core/Core.h"
#include "game/services/resources/TBLZipModel.h"

#include <filesystem>
#include <fstream>

int main(int count, char** words)
{
    std::string tables = (std::filesystem::path(words[0]).parent_path() / "package/assets/datas/binary").string();
    if (count == 3 && words[1] == std::string_view("--tables"))
        tables = words[2];
    else if (count > 1) {
        std::cerr << "usage: model [--tables FILE] < messages\n";
        return 2;
    }
    game::Core::params.formal = false; // no statistics
    std::ifstream file(tables, std::ios::binary);
    game::resources::TBLZipModel::inst().zip = engine::Zip({std::istreambuf_iterator<char>(file), {}}, tables);
    engine::Loop loop;
    engine::Injector injector;
    engine::Wiring wiring{injector};
    game::wire(wiring);
    model::Feeder feeder(loop, injector);
    for (std::string line; std::getline(std::cin, line);) feeder.line(line);
}
