/*
 * Registers the table models and lists them for tools. Both wire() and allTables() expand the one
 * type list Models, so a model added there is registered and listed together.
 */
#include "engine/wiring/Wiring.h"
#include "game/services/tables/ActivityTables.h"
#include "game/services/tables/GrowUpTables.h"
#include "game/services/tables/HeroTables.h"
#include "game/services/tables/InstanceTables.h"
#include "game/services/tables/ItemTables.h"
#include "game/services/tables/PlayerTables.h"
#include "game/services/tables/RewardTables.h"
#include "game/services/tables/STCDataGet.h"
#include "game/services/tables/SkillTables.h"
#include "game/services/tables/SocialTables.h"
#include "game/services/tables/StcConstDefineModel.h"
#include "game/services/tables/TipTables.h"
#include "game/services/tables/TradeTables.h"

namespace game::tables
{

namespace
{
template<class... T>
struct ModelList {
    // A fold over the comma operator: ModelList<A, B> calls w.model<A>() and then w.model<B>().
    static void wire(engine::Wiring& w) { (w.model<T>(), ...); }
    // Each T must derive from TBLDataModel, as its address is converted to that type. The pointers
    // come in the order of the list, and the vector does not own the models.
    static std::vector<TBLDataModel*> get() { return {&engine::Injector::current().get<T>()...}; }
};
using Models =
    ModelList<StcConstDefineModel, StcItemConsumeModel, StcAreaDataModel, StcItemHeroModel, StcItemPlayerModel, StcPropHeroStarModel,
              StcPropMobTypeModel, StcPropPlayerModel, StcItemPlayerValueModel, StcHeroQualityUpgradeModel, StcSkillBaseModel,
              StcFaithTempleModel, StcRankRewardModel, StcRankTypeModel, StcItemGearScoreModel, StcVIPDetailModel, StcRechargeModel,
              StcPropPlayerPeakModel, StcChestMidasModel, StcExpPeakPlayerModel, StcUIMutexModel, StcChestSPModel, StcItemRefineModel,
              StcItemRefreshModel, StcUITipsModel, StcGiftModel, StcItemComposeModel, StcArtifactTBLModel, StcGrowUpPropPlayerModel,
              StcGrowUpPropHeroModel, StcGrowUpBaseModel, StcItemSourceModel, StcInsTemporaryModel, StcEmeraldDreamModel,
              StcRankingListModel, StcActiveDetailModel, StcActiveListModel, StcPropHeroWonderLevelModel, StcPropHeroWonderQualityModel,
              StcFriendsListModel, StcFriendsDetailModel, StcDialogueListModel, StcDialogueWordModel, StcShareDetailModel,
              StcInvestmentModel, StcGrowUpAssistModel, StcExpPeakHeroModel, StcTreasureBayModel, StcInsHeartDevilModel,
              StcItemExchangeModel, StcPropHeroWingStarModel, StcPropHeroWingQualityModel, StcPlayerSysBuffModel, StcInsHellCircleModel,
              StcTreasureBoxModel, StcHeroDevilFruitModel, StcGridAdventureModel, StcInsSaviorTowerModel, StcMagicBookModel,
              StcASConfigModel, StcQuicklyFightModel, StcPlayerSkinNameModel, StcPlayerSkinStarModel, StcPropHeroQualityModel,
              StcReputationAssistModel, StcTaskModel, StcPlayerHeadIconModel, StcItemRuneModel>;
}

void wire(engine::Wiring& w)
{
    // Stands outside Models, so allTables() does not return it.
    w.model<STCDataGet>();
    Models::wire(w);
}

std::vector<TBLDataModel*> allTables()
{
    // Getting StcASConfigModel builds it, and its constructor sets _inst. From then on isOpen(),
    // isClose() and isOpenTime() answer from the table and no longer treat everything as open.
    return Models::get();
}

}
