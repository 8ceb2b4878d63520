#pragma once
#include "engine/base/Injector.h"
#include "engine/base/Record.h"

#include <map>

namespace game::network
{

// Hands the parts of a battle report to the model of the instance that was fought in. A module names its model in its wiring:
//   Injector::current().get<BattleReportModel>().give<TempleBattleModel>(InstType::FAITH_TEMPLE);
class BattleReportModel
{
public:
    void battleReportSummary(const engine::Record& body) { pass(0, body); }
    void battleReportALineup(const engine::Record& body) { pass(1, body); }
    void battleReportBLineup(const engine::Record& body) { pass(2, body); }
    void battleReportRound(const engine::Record& body) { pass(3, body); }

    using Receiver = std::function<void(int part, const engine::Record& body)>; // `part` is 0 to 3, in the order above
    void give(const std::string& instanceName, Receiver receiver) { _receivers[instanceName] = std::move(receiver); }

    // The model is built when the first part arrives.
    template<class Model>
    void give(const std::string& instanceName)
    {
        give(instanceName, [](int part, const engine::Record& body) {
            Model& model = engine::Injector::current().get<Model>();
            if (part == 0) model.addBattleSummary(body);
            if (part == 1) model.addBattleALineup(body);
            if (part == 2) model.addBattleBLineup(body);
            if (part == 3) model.addBattleRound(body);
        });
    }

private:
    void pass(int part, const engine::Record& body) const;

    std::map<std::string, Receiver, std::less<>> _receivers;
};

}
