/*
 * Registers the roster's signal and model, ties the model to the logout, and routes the gateway's
 * hero messages to HerosModel. Each claim binds one response code to one method, so data that the
 * server sends reaches the roster only through the methods named here.
 */
#include "engine/wiring/Wiring.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/mirror/heroes/HerosModel.h"
#include "game/mirror/state/LogoutModel.h"
#include "game/services/network/GatewayResponseModel.h"

namespace game::heroes
{

void wire(engine::Wiring& w)
{
    w.signal<HerosSignal>();
    w.model<HerosModel>();
    clearAtLogout<HerosModel>();

    using network::claim;
    using R = network::GatewayRespSignal;
    // The list creates the records; the pushes after it, down to the devil fruit, change single
    // heroes.
    claim<&HerosModel::initHeroListData>(R::TYPE_INIT_HEROS);
    claim<&HerosModel::heroFightPropChanged>(R::TYPE_HERO_FIGHT_PROP_CHANGED);
    claim<&HerosModel::levelChanged>(R::TYPE_HERO_LEVEL_CHANGED);
    claim<&HerosModel::peakLevelChanged>(R::TYPE_HERO_PEAK_LEVEL_CHANGED);
    claim<&HerosModel::heroExpChange>(R::TYPE_HERO_EXP_CHANGED);
    claim<&HerosModel::heroPeakExpChange>(R::TYPE_HERO_PEAK_EXP_CHANGED);
    claim<&HerosModel::starChanged>(R::TYPE_HERO_STAR_CHANGED);
    claim<&HerosModel::qualityChanged>(R::TYPE_HERO_QUALITY_CHANGED);
    claim<&HerosModel::wonderLevelChanged>(R::TYPE_HERO_WONDER_LEVEL_CHANGED);
    claim<&HerosModel::wonderQualityChanged>(R::TYPE_HERO_WONDER_QUALITY_CHANGED);
    claim<&HerosModel::wingStarChanged>(R::TYPE_HERO_WING_STAR_CHANGED);
    claim<&HerosModel::wingQualityChanged>(R::TYPE_HERO_WING_QUALITY_CHANGED);
    claim<&HerosModel::runesChanged>(R::TYPE_HERO_RUNES_CHANGED);
    claim<&HerosModel::heroEquipsChanged>(R::TYPE_HERO_EQUIPS_CHANGED);
    claim<&HerosModel::devilFruitChanged>(R::TYPE_HERO_DEVIL_FRUIT_CHANGED);
    // From here on come the replies to upgrade requests, apart from the pushes above that carry
    // changed values.
    claim<&HerosModel::upgradeSkillReturn>(R::TYPE_HERO_UPGRADE_SKILL_RETURN);
    claim<&HerosModel::qualityUpgradeReturn>(R::TYPE_HERO_QUALITY_UPGRADE_RETURN);
    claim<&HerosModel::upgradeStarReturn>(R::TYPE_HERO_UPGRADE_STAR_RETURN);
    claim<&HerosModel::heroWonderUpgrade>(R::TYPE_HERO_WONDER_UPGRADE_RETURN);
    claim<&HerosModel::heroWonderQuality>(R::TYPE_HERO_WONDER_QUALITY_RETURN);
    // Both wing replies share one method, because it reports only that the upgrade succeeded;
    // wingStarChanged() and wingQualityChanged() bring the values, each by its own code.
    claim<&HerosModel::heroWingUpgrade>(R::TYPE_HERO_WING_UPGRADE_RETURN);
    claim<&HerosModel::heroWingUpgrade>(R::TYPE_HERO_WING_QUALITY_RETURN);
    // AFTER the idle farm has ended the old team's battle.
    claim<&HerosModel::farmHeroChanged>(R::TYPE_CHANGE_FARM_HEROS, nullptr, network::GatewayResponseModel::AFTER);
}

}
