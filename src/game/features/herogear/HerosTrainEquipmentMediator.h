#pragma once
#include "game/features/herogear/GearMediator.h"
#include "game/features/herogear/HerosTrainEquipmentView.h"

namespace game
{
class MoneyVO;
}
namespace game::guide
{
class GuideCmdSignal;
}

namespace game::herogear
{

// Composes and puts on a hero's four pieces, and advances its quality.
class HerosTrainEquipmentMediator : public GearMediator<HerosTrainEquipmentView>
{
protected:
    void onView(heroes::HeroVO& hero, int code, const engine::Payload& payload) override;
    void onRoster(int code) override;

private:
    std::string warning(const heroes::HeroVO& hero) const;
    void composeAll(const heroes::HeroVO& hero);
    void compose(const recipes::ComposeVO& recipe);
    void wearAll(const heroes::HeroVO& hero);
    void advance(const heroes::HeroVO& hero);
    void report(const std::string& refusal = {}); // the tutorial goes on after a refusal too

    bool _hasShow = false;   // the question about advancing this hero has been asked
    bool _wearReturn = true; // no request to wear all is out
    engine::Inject<MoneyVO> _money;
    engine::Inject<tables::StcConstDefineModel> _limits;
    engine::Inject<guide::GuideCmdSignal> _guide;
};

}
