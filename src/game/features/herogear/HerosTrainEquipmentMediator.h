#pragma once
#include "game/features/herogear/HerosTrainEquipmentView.h"
#include "game/toolkit/pages/HeroPageMediator.h"
#include "game/toolkit/ui/FlyWordSignal.h"

namespace game
{
class MoneyVO;
}

namespace game::herogear
{

// Composes and puts on a hero's four pieces, and advances its quality.
class HerosTrainEquipmentMediator : public pages::HeroPageMediator<HerosTrainEquipmentView>
{
public:
    void destroy() override;

protected:
    void onView(int code, const engine::Payload& payload, heroes::HeroVO& hero) override;
    void onRoster(int code, const engine::Payload& payload) override;

private:
    std::string warning(const heroes::HeroVO& hero) const;
    void composeAll(heroes::HeroVO& hero);
    void composeOne(heroes::HeroEquipmentVO& place);
    void wearAll(const heroes::HeroVO& hero);
    void advance(const heroes::HeroVO& hero);
    void report(const std::string& refusal = {}); // the tutorial goes on after a refusal too
    using Places = std::vector<engine::Weak<const heroes::HeroEquipmentVO>>;
    void reportWhen(auto ready, const Places& places); // waits until all places are ready: the pushes may come after the reply

    bool _questionAsked = false;         // whether to advance this hero
    bool _wearPending = false;           // a request to put on all pieces awaits its reply
    engine::TimerId _awaitingPlaces = 0; // looks whether the places are ready
    engine::Inject<MoneyVO> _money;
    engine::Inject<tables::StcConstDefineModel> _limits;
    engine::Inject<ui::FlyWordSignal> _flyWords;
};

}
