/*
 * Hands out whole files from one shared zip archive. Each way a read can fail becomes an exception
 * with its own text, so a caller that gets a string back has the content.
 */
#include "game/services/resources/TBLZipModel.h"

#include "engine/base/Log.h"

#include <stdexcept>

namespace game::resources
{

TBLZipModel& TBLZipModel::inst()
{
    static TBLZipModel model;
    return model;
}

std::string TBLZipModel::getContentByFile(std::string_view name)
{
    const engine::Zip& zip = inst().zip;
    if (!zip.isOpen()) throw std::runtime_error("the table archive is not open");
    if (!zip.has(name)) throw std::runtime_error("the table archive has no such file");
    engine::Log::debug("table archive: read ", name);
    auto content = zip.read(name);
    if (!content) throw std::runtime_error("the table archive cannot give the file");
    return std::move(*content);
}

}
