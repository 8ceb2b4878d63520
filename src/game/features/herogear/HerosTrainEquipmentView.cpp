/*
 * Shows a hero's four equipment places, the gains of the current and the next quality, and the
 * popup of a tapped place. Each place has its own listener, so a change redraws that slot alone
 * through showPlace(), which also refreshes the red dots and an open popup. Which main buttons are
 * visible is settled in showWarning(), once the mediator has answered TYPE_STATE_CHANGE.
 */
#include "game/features/herogear/HerosTrainEquipmentView.h"

#include "engine/base/Text.h"
#include "game/features/herogear/ComposeEquipment.h"
#include "game/features/herogear/PlaceState.h"
#include "game/features/herogear/WearEquipment.h"
#include "game/services/tables/HeroTables.h"
#include "game/toolkit/cells/ItemGrid.h"
#include "game/toolkit/widgets/onTap.h"

namespace game::herogear
{

using namespace engine;
using enum PlaceState;

void HerosTrainEquipmentView::addToStage()
{
    buildPage("uihero_item", "powerValue", 59, "heroSkin");
    _upgrading = false; // a reply that came while the tab was hidden has not reset it
    for (size_t i = 0; i < _slots.size(); ++i) {
        const std::string box = text("item", i + 1);
        _slots[i] = place<cells::ItemGrid64>(box, false, false);
        _slots[i]->showItemCount = false;
        _slots[i]->showIconOnDeleted = true;
        get(box)->setIndex(_slots[i], 0);
        get(box + ".scr1")->setTouchable(false);
        // The index is captured by value, so each tap area keeps its own place after the loop has
        // ended.
        widgets::onTap(*get(box + ".scr2"), this, [this, i] { openPlace(i); });
    }
    press("btnCompose", ViewSignal::TYPE_BTN_COMPOSE_ONCE);
    press("btnEquip", ViewSignal::TYPE_BTN_WEAR_ALL);
    press("btnUpgrade", ViewSignal::TYPE_BTN_UPGRADE);
    // The slots must exist by now, because a hero given in answer is drawn into them at once.
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void HerosTrainEquipmentView::removeFromStage()
{
    // The places outlast the tab's stay on the stage, so their callbacks have to be ended here.
    _equipmentListener.endCallbacks();
}

void HerosTrainEquipmentView::showHero(heroes::HeroVO& hero)
{
    showQualities(hero);
    // The former hero's places must be released first, or their changes would go on redrawing
    // these slots.
    _equipmentListener.endCallbacks();
    for (size_t i = 0; i < _slots.size(); ++i) {
        hero.equipment[i].signal.add(&_equipmentListener, [this, i](int, const Payload&) { showPlace(i); });
        showPlace(i);
    }
    signal.dispatch(ViewSignal::TYPE_STATE_CHANGE);
}

void HerosTrainEquipmentView::heroChanged(heroes::HeroVO& hero, int code)
{
    // The range test below needs the four equipment codes to be consecutive.
    static_assert(VOSignal::TYPE_HERO_EQUIP4 - VOSignal::TYPE_HERO_EQUIP1 == 3);
    if (code >= VOSignal::TYPE_HERO_EQUIP1 && code <= VOSignal::TYPE_HERO_EQUIP4) signal.dispatch(ViewSignal::TYPE_STATE_CHANGE);
    if (code == VOSignal::TYPE_HERO_QUALITY_CHANGE) showQualities(hero);
}

void HerosTrainEquipmentView::showQualities(const heroes::HeroVO& hero)
{
    showQuality("currProp", hero.tblHeroQualityVO, hero.entity.mainProp);
    showQuality("nextProp", hero.tblHeroQualityNextVO, hero.entity.mainProp);
}

void HerosTrainEquipmentView::showQuality(const std::string& box, const tables::TBLPropHeroQualityVO* row, int mainProp)
{
    // The lines start out empty, so a null row, as when there is no next quality, clears all six
    // labels.
    std::array<std::string, 6> lines;
    if (row) {
        const std::string mains[] = {text("力量 +", row->propStre), text("敏捷 +", row->propDext), text("智力 +", row->propInte)};
        // mainProp counts from 1: a value of 2 picks mains[1], the "敏捷" line. Values outside 1 to
        // 3 leave the first line blank.
        lines = {mainProp >= 1 && mainProp <= 3 ? mains[mainProp - 1] : "",
                 text("耐力 +", row->propEndu),
                 text("攻击力下限 +", row->attackMin),
                 text("攻击力上限 +", row->attackMax),
                 text("破甲值 +", row->addBreakArmorDamage),
                 text("穿透值 +", row->addBreakResistDamage)};
        picture(box + ".scr", text("words/words/heroQuality", row->quality));
    }
    get(box + ".scr")->setVisible(row);
    for (size_t i = 0; i < lines.size(); ++i) write(text(box, ".prop", i + 1), lines[i]);
}

void HerosTrainEquipmentView::showPlace(size_t index)
{
    if (!shownHero()) return;
    const heroes::HeroEquipmentVO& place = shownHero()->equipment[index];
    const PlaceState state = stateOf(place);
    const std::string box = text("item", index + 1);
    // The item is set only when it differs, so a mere change of state does not set up the icon
    // again.
    if (_slots[index]->vo() != place.itemVO()) _slots[index]->setVo(place.itemVO());
    write(box + ".name", place.itemVO() ? std::string(place.itemVO()->tbl->getName()) : "");
    for (const char* mark : {".scr1", ".scr2"}) get(box + mark)->setVisible(state != WORN);
    // MISSING shows image001, CAN_WEAR image002 and the remaining state image003. A worn piece has
    // its marks hidden and needs no picture.
    if (state != WORN) picture(box + ".scr2", text("panels/heroItem/image00", state == MISSING ? 1 : state == CAN_WEAR ? 2 : 3));
    updateBtnDot();

    // The piece may have come, or been put on, while its popup stands open.
    if (!popup() || index != _popupSlot) return;
    // A worn piece needs no popup. Otherwise the popup is exchanged only if its type no longer
    // fits: when a composed piece arrives, the state becomes CAN_WEAR while ComposeEquipment is
    // open, and openPlace() puts WearEquipment in its stead.
    if (state == WORN)
        closePopup();
    else if ((state == CAN_WEAR) != bool(dynamic_cast<WearEquipment*>(popup())))
        openPlace(index);
}

void HerosTrainEquipmentView::showWarning(const std::string& warning)
{
    // Needs a hero on show. Until all four pieces are worn, the compose and equip buttons stay
    // visible and a warning is held back. With all worn, an empty warning shows compose and
    // upgrade, while any other leaves just the text.
    const bool worn = allWorn(*shownHero()), blocked = worn && !warning.empty();
    get("btnCompose")->setVisible(!blocked);
    get("btnEquip")->setVisible(!worn);
    get("btnUpgrade")->setVisible(worn && !blocked);
    get("upgradeLimit")->setVisible(blocked);
    write("upgradeLimit", warning);
}

void HerosTrainEquipmentView::updateBtnDot()
{
    if (_upgrading || !shownHero()) return;
    // The equip dot waits until nothing can be composed and nothing is missing. One place without
    // material is enough to keep it off.
    const bool composable = anyPlace(*shownHero(), CAN_COMPOSE);
    get("btnCompose.dot")->setVisible(composable);
    get("btnEquip.dot")->setVisible(!composable && !anyPlace(*shownHero(), MISSING));
    get("btnUpgrade.dot")->setVisible(true);
}

void HerosTrainEquipmentView::upgradeReturn()
{
    // The flag has to fall first, since updateBtnDot() returns at once while it is set.
    _upgrading = false;
    updateBtnDot();
}

void HerosTrainEquipmentView::openPlace(size_t index)
{
    if (!shownHero()) return;
    heroes::HeroEquipmentVO& place = shownHero()->equipment[index];
    // showPlace() compares this index with the place that changed, to tell whether the open popup
    // is concerned.
    _popupSlot = index;
    // Wearing takes precedence over the recipe. A place that offers neither opens nothing.
    if (place.canWear())
        openPopup<WearEquipment>()->updateInfo(place);
    else if (place.compose())
        openPopup<ComposeEquipment>()->updateInfo(place);
}

}
