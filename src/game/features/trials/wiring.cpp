/*
 * Registers the trial screens with their mediators, models and signals, and connects server
 * responses to the temple and tower models. What the three boss modes have in common is done by
 * trial(), which wire() calls once for each mode. The mode's panel key ties its parts together:
 * the panel is stored under it, and the preparation and battle pages are registered for it.
 */
#include "game/features/trials/BossBattleMediator.h"
#include "game/features/trials/BossMode.h"
#include "game/features/trials/BossTrialView.h"
#include "game/features/trials/HallOfTrialMediator.h"
#include "game/features/trials/PersonalChallengesModel.h"
#include "game/features/trials/PersonalPrepareMediator.h"
#include "game/features/trials/SaviorTowerBattleModel.h"
#include "game/features/trials/SaviorTowerModel.h"
#include "game/features/trials/SaviorTowerPrepareMediator.h"
#include "game/features/trials/TempleBattleModel.h"
#include "game/features/trials/TemplePrepareMediator.h"
#include "game/mirror/state/LogoutModel.h"
#include "game/services/core/InstType.h"
#include "game/services/network/BattleReportModel.h"
#include "game/services/network/GatewayResponseModel.h"
#include "game/toolkit/ui/Panels.h"

namespace game::trials
{

using engine::Injector;

// Sets up one boss mode from its battle model, its preparation view and that view's mediator. The
// mode is kept by reference, in the panel's factory and through std::cref, so it must live as long
// as the panel can be opened.
template<class Battle, class Prepare, class PrepareMediator>
static void trial(engine::Wiring& w, const BossMode& mode, std::initializer_list<const char*> instances)
{
    w.model<Battle>();
    // Reports are assigned by instance name, so one model can serve several instances, as the
    // personal challenges do with three.
    for (const char* name : instances) Injector::current().get<network::BattleReportModel>().give<Battle>(name);
    Injector::current().get<LogoutModel>().add([] {
        // Asks for a model that has been built, so a logout clears an existing one and does
        // nothing if there is none.
        if (Battle* battle = Injector::current().built<Battle>()) battle->clear();
    });
    Injector::current().get<ui::Panels>().panels[mode.panel] = [&mode] { return std::make_unique<BossTrialView>(mode); };
    ui::page<Prepare, PrepareMediator>(w, mode.panel, BossTrialView::NAV_PREPARE);
    ui::page<BossBattleView>(mode.panel, BossTrialView::NAV_BATTLE, std::cref(mode));
}

void wire(engine::Wiring& w)
{
    ui::panel<HallOfTrialView, HallOfTrialMediator>(w, ui::UILayerSignal::TYPE_SHOW_CHALLENGE);

    w.signal<TempleSignal>();
    w.signal<SaviorTowerSignal>();
    w.model<TempleModel>();
    w.model<SaviorTowerModel>();
    clearAtLogout<TempleModel>();

    using namespace InstType;
    // These two pairs are registered once, outside trial(), because every mode uses the same frame
    // and battle view.
    w.mediator<BossTrialView, BossTrialMediator>();
    w.mediator<BossBattleView, BossBattleMediator>();
    trial<TempleBattleModel, TemplePrepareView, TemplePrepareMediator>(w, BossMode::TEMPLE, {FAITH_TEMPLE});
    trial<SaviorTowerBattleModel, SaviorTowerPrepareView, SaviorTowerPrepareMediator>(w, BossMode::TOWER, {SAVIOR_TOWER});
    trial<PersonalChallengesModel, PersonalPrepareView, PersonalPrepareMediator>(
        w, BossMode::PERSONAL, {PERSONAL_CHALLENGES_1, PERSONAL_CHALLENGES_2, PERSONAL_CHALLENGES_3});

    using R = network::GatewayRespSignal;
    constexpr auto AFTER = network::GatewayResponseModel::AFTER;
    network::claim<&TempleModel::crossQueryReturn>(R::TYPE_REQUEST_CROSS_RANK_RETURN, nullptr, AFTER);
    // The same method takes the first instance data and later changes, so init() must bear being
    // called again.
    for (const auto code : {R::TYPE_INIT_INSTANCE_INFO, R::TYPE_INSTANCE_INFO_CHANGE})
        network::claim<&SaviorTowerModel::init>(code, nullptr, AFTER);
}

}
