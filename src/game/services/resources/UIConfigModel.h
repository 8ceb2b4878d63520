#pragma once
#include "engine/base/Record.h"
#include "engine/io/Zip.h"

#include <unordered_map>

namespace game::resources
{

// The layout documents. Each is read and parsed when it is first asked for, and kept for the life of the program.
class UIConfigModel
{
public:
    static UIConfigModel& inst();

    engine::Zip zip; // opened by LocalResourceModel

    // The root node of a document. Null, with a line in the log, if the document is missing or broken.
    static const engine::Record& getByName(const std::string& name);
    bool setUIConfigString(const std::string& name, std::string_view json); // replaces an earlier one of this name; false if broken

private:
    std::unordered_map<std::string, engine::Record> _documents;
};

}
