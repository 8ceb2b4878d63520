#pragma once
#include "engine/base/Injector.h"
#include "engine/base/Record.h"

#include <map>

namespace game::network
{

// Hands the parts of a battle report to the model of the instance that was fought in. A room names its model in its wiring:
//   Injector::current().get<BattleReportModel>().give<TempleBattleModel>(InstType::FAITH_TEMPLE);
class BattleReportModel
{
public:
    void battleReportSummary(const engine::Record& body) { pass(0, body); }
    void battleReportALineup(const engine::Record& body) { pass(1, body); }
    void battleReportBLineup(const engine::Record& body) { pass(2, body); }
    void battleReportRound(const engine::Record& body) { pass(3, body); }

    // The model is built with the first part that arrives.
    template<class Model>
    void give(const std::string& instanceName)
    {
        _receivers[instanceName] = {call<Model, &Model::addBattleSummary>, call<Model, &Model::addBattleALineup>,
                                    call<Model, &Model::addBattleBLineup>, call<Model, &Model::addBattleRound>};
    }

private:
    using Receiver = void (*)(const engine::Record& body);
    template<class Model, auto method> // which the model may have from its base
    static void call(const engine::Record& body)
    {
        (engine::Injector::current().get<Model>().*method)(body);
    }
    void pass(size_t part, const engine::Record& body) const;

    std::map<std::string, std::array<Receiver, 4>, std::less<>> _receivers;
};

}
