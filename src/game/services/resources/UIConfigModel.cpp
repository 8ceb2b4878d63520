/*
 * Looks up layout documents by name, parsing each from the archive on first use. Text given to
 * setUIConfigString() lands in the same map and so takes the place of the archive's file. A failed
 * document is not remembered, so the next request tries again.
 */
#include "game/services/resources/UIConfigModel.h"

#include "engine/base/Injector.h"
#include "engine/base/Log.h"
#include "engine/io/Files.h"

namespace game::resources
{

using namespace engine;

UIConfigModel& UIConfigModel::inst()
{
    return Injector::current().get<UIConfigModel>();
}

const Record& UIConfigModel::getByName(const std::string& name)
{
    static const Record NOTHING;
    UIConfigModel& model = inst();
    const auto known = model._documents.find(name);
    if (known != model._documents.end()) return known->second;
    const std::string path = name + ".asui";
    if (!model.zip.has(path)) Log::error("layout ", name, ": there is no such document");
    const auto json = model.zip.read(path);
    return json && model.setUIConfigString(name, withoutBom(*json)) ? model._documents[name] : NOTHING;
}

bool UIConfigModel::setUIConfigString(const std::string& name, std::string_view json)
{
    std::string error;
    std::optional<Record> document = Record::parse(json, &error);
    if (document && !document->isMap()) error = "no node at its top";
    if (!error.empty()) {
        Log::error("layout ", name, ": ", error);
        return false;
    }
    document->set("name", name);
    // Assigns in place: a reference that getByName() gave out for this name now shows the new
    // document. References to other documents stay valid even if the map rehashes.
    _documents[name] = std::move(*document);
    return true;
}

}
