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

    engine::Zip zip; // the archive; not open until the start has come that far

    // The root node of a document. Nothing, and a line in the log, where there is no such document or it is broken.
    static const engine::Record& getByName(const std::string& name);
    bool setUIConfigString(const std::string& name, std::string_view json); // in place of the one before

private:
    std::unordered_map<std::string, engine::Record> _documents;
};

}
