/*
 * Registers the player's models and ties the server's reply codes to the methods that store them.
 * wire first registers the signal and the models, most of them through record, which also has them
 * cleared at logout. It then gives the tables a way to ask for the server's day. The claims come
 * last; where two of them share a code, their order matters, as the second may read what the first
 * has stored.
 */
#include "engine/wiring/Wiring.h"
#include "game/mirror/player/DailyRecords.h"
#include "game/mirror/player/PlayerModel.h"
#include "game/mirror/player/PlayerSignal.h"
#include "game/mirror/player/PlayerSkinModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/player/PurchaseModel.h"
#include "game/mirror/state/LogoutModel.h"
#include "game/services/network/GatewayResponseModel.h"
#include "game/services/tables/TipTables.h"

namespace game::player
{

// Registers a model that is cleared at each logout.
template<class Record>
static void record(engine::Wiring& w)
{
    // Registration and clearing are kept together here, so that a new model added through record
    // cannot keep one account's data for the next.
    w.model<Record>();
    clearAtLogout<Record>();
}

void wire(engine::Wiring& w)
{
    w.signal<PlayerSignal>();
    record<MoneyVO>(w);
    record<PlayerVipVO>(w);
    record<PlayerCountsVO>(w);
    record<LogonVO>(w);
    record<PunishVO>(w);
    record<RechargeVO>(w);
    record<UnionVO>(w);
    record<InstInfoListVO>(w);
    record<DailyUseListVO>(w);
    record<DailyExchangeListVO>(w);
    record<SysBuffListVO>(w);
    record<PlayerSkillLevelVO>(w);
    record<KillNumsVO>(w);
    // This model and the next are registered without record, so nothing here clears them at
    // logout. Whoever adds per-account state to them has to see to its clearing elsewhere.
    w.model<PlayerVO>();
    w.model<PurchaseModel>();
    record<GrowUpModel>(w);
    record<PlayerModel>(w);
    record<PlayerSkinModel>(w);
    // The tables get a function and not a number, so the day is read at the moment of each call
    // and follows later changes of LogonVO.
    tables::StcASConfigModel::serverDay = [] {
        // Before a LogonVO exists the answer is NAN. Comparisons such as openTime <= NAN are
        // false, so a check written that way treats the day as not reached.
        const LogonVO* logon = engine::Injector::current().built<LogonVO>();
        return logon ? logon->openTime() : NAN;
    };

    using network::claim;
    using network::renew;
    using R = network::GatewayRespSignal;
    // The member pointer names both the class that receives a reply and the method to run, so a
    // handler that moves to another class needs its claim changed here.
    claim<&PlayerModel::initData>(R::TYPE_INIT_DATA);
    claim<&PlayerModel::addPlayerUseProfession>(R::TYPE_PLAYER_USE_PROFESSION);
    claim<&PlayerModel::initDataFinished>(R::TYPE_PLAYER_USE_PROFESSION); // after the line above, which fills what this announces
    claim<&PlayerModel::addPlayerProfession>(R::TYPE_PLAYER_PROFESSION);
    claim<&PlayerModel::updatePlayerData>(R::TYPE_UPDATE_PLAYER);
    claim<&PlayerModel::baseInfoChanged>(R::TYPE_PLAYER_BASE_INFO_CHANGED);
    claim<&PlayerModel::levelUpgrade>(R::TYPE_PLAYER_LEVEL_UPGRADE);
    claim<&PlayerModel::peakLevelUpgrade>(R::TYPE_PLAYER_PEAK_LEVEL_UPGRADE);
    // The key after a code names the field of the reply that the handler is meant for. A claim
    // without a key leaves it to the handler to pick its fields.
    claim<&PlayerModel::expChanged>(R::TYPE_EXP_CHANGED, "exp");
    claim<&PlayerModel::peakExpChange>(R::TYPE_PEAK_EXP_CHANGED);
    // The words for money differ between the two sides: the reply's "coin" goes to
    // sliverCoinChanged, and its "gold" to diamondsChanged.
    claim<&PlayerModel::sliverCoinChanged>(R::TYPE_COIN_CHANGED, "coin");
    claim<&PlayerModel::diamondsChanged>(R::TYPE_GOLD_CHANGED, "gold");
    claim<&PlayerModel::updateSkillPoint>(R::TYPE_SKILL_POINT_CHANGED);
    claim<&PlayerModel::jsonDataChanged>(R::TYPE_JSON_DATA_CHANGED, "jsonData");
    claim<&PlayerModel::headIconsChanged>(R::TYPE_HEAD_ICONS, "headIcons");
    claim<&PlayerModel::honorChanged>(R::TYPE_HONOR_CHANGED, "honor");
    claim<&PlayerModel::nameChanged>(R::TYPE_CHANGE_NAME_RETURN);
    claim<&PlayerModel::mapChanged>(R::TYPE_CHANGE_MAP_RETURN);
    claim<&PlayerModel::headIconChanged>(R::TYPE_CHANGE_HEAD_ICON_RETURN);
    claim<&PlayerModel::fightPropChanged>(R::TYPE_PLAYER_FIGHT_PROP_CHANGED);
    claim<&PlayerModel::updateProfessionSkill>(R::TYPE_PLAYER_UPGRADE_SKILL_RETURN);
    claim<&PlayerModel::changeFarmProfession>(R::TYPE_CHANGE_PROFESSION_RETURN);
    claim<&PlayerModel::wearEquipmentReturn>(R::TYPE_PLAYER_WEAR_EQUIPMENT_RETURN);
    claim<&PlayerModel::takeoffEquipmentReturn>(R::TYPE_PLAYER_TAKEOFF_EQUIPMENT_RETURN);
    claim<&PlayerModel::playerSkinInit>(R::TYPE_INIT_PLAYER_SKIN);
    claim<&PlayerModel::playerSkinChanged>(R::TYPE_PLAYER_SKIN_CHANGED);
    claim<&PlayerModel::initFarmHeroData>(R::TYPE_INIT_FARM_HERO);
    claim<&PlayerModel::changeFarmHero>(R::TYPE_CHANGE_FARM_HEROS);
    claim<&PlayerModel::summonHeroData>(R::TYPE_SUMMON_HERO);
    claim<&PlayerModel::updateHeroData>(R::TYPE_HERO_FIGHT_PROP_CHANGED); // after HerosModel, which is wired earlier
    claim<&PlayerModel::initInstanceInfoData>(R::TYPE_INIT_INSTANCE_INFO);
    claim<&PlayerModel::instanceInfoChange>(R::TYPE_INSTANCE_INFO_CHANGE);
    claim<&PlayerModel::initDailyUses>(R::TYPE_INIT_DAILY_USES);
    // The code that brings the daily uses is also tied to startAnew of the list itself. The daily
    // exchanges below follow the same pattern: a claim and a renew for the INIT code, and a claim
    // alone for the CHANGED code.
    renew<DailyUseListVO>(R::TYPE_INIT_DAILY_USES, &DailyUseListVO::startAnew);
    claim<&PlayerModel::dailyUseChanged>(R::TYPE_DAILY_USE_CHANGED);
    claim<&PlayerModel::initDailyExchanges>(R::TYPE_INIT_DAILY_EXCHANGES);
    renew<DailyExchangeListVO>(R::TYPE_INIT_DAILY_EXCHANGES, &DailyExchangeListVO::startAnew);
    claim<&PlayerModel::dailyExchangeChanged>(R::TYPE_DAILY_EXCHANGE_CHANGED);
    claim<&PlayerModel::initSysBuf>(R::TYPE_INIT_SYS_BUFF);
    claim<&PlayerModel::sysBufChanged>(R::TYPE_SYS_BUFF_CHANGED);
    // From here on the replies go to models other than PlayerModel. KillNumsVO takes its reply
    // directly, without a model in between.
    claim<&KillNumsVO::setNums>(R::TYPE_KILL_NUMS_CHANGED);
    claim<&GrowUpModel::initGrowUpAll>(R::TYPE_INIT_GROW_UP, "growUps");
    claim<&GrowUpModel::growUpLevelChanged>(R::TYPE_GROWUP_LEVEL_CHANGED);
    claim<&GrowUpModel::growUpValueChanged>(R::TYPE_GROWUP_VALUE_CHANGED);
}

}
