/*
 * Draws one floor of the savior tower together with the entry card and the daily reward.
 * addToStage() builds the widgets and then announces the screen, after which the mediator supplies
 * the data. showInfo() also listens to the shown floor, so that a later answer about its first
 * kill redraws only that section.
 */
#include "game/features/trials/SaviorTowerPrepareView.h"

#include "engine/base/Text.h"
#include "engine/base/Utf8.h"
#include "game/features/trials/SaviorTowerVO.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/core/StringFormatting.h"
#include "game/services/tables/InstanceTables.h"
#include "game/toolkit/cells/ItemGrid.h"
#include "game/toolkit/ui/DescTips.h"
#include "game/toolkit/ui/DigitalGroup.h"
#include "game/toolkit/widgets/MaterialSlot.h"
#include "game/toolkit/widgets/helpText.h"

namespace game::trials
{

using namespace engine;

void SaviorTowerPrepareView::addToStage()
{
    build("saviorTower");
    _floor = nullptr;
    buildBoss("blank1", "blank2.count");
    _number = place<ui::DigitalGroup>("floor.num1", 18.f, 27.f);
    _prize = widgets::rewardSlot(*get("prize.itemIcon"), false);
    _card = widgets::MaterialSlot::in(*get("blank2.item"));
    _card->show(false);
    _daily = widgets::RewardSlots(*get("blank3"), "item");
    tips<ui::DescTips>("blank2.tips", widgets::helpText(58));
    press("btnReturn", ViewSignal::TYPE_BTN_CLOSE);
    press("btnArrowLeft", ViewSignal::TYPE_BTN_ARROW_LEFT);
    press("btnArrowRight", ViewSignal::TYPE_BTN_ARROW_RIGHT);
    press("blank2.btnOK", ViewSignal::TYPE_BTN_START);
    press("blank3.btnGet", ViewSignal::TYPE_BTN_GET);
    // Comes last, because the mediator answers by calling showInfo(), updateItem() and
    // updateReward(), which use the widgets created above.
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void SaviorTowerPrepareView::showInfo(SaviorTowerVO& floor, int limit)
{
    // CHIEF is 3. Any other kind of boss hides the mark.
    enum Kind { ELITE = 2, CHIEF };
    // The earlier floor lives on in the model, so without this its changes would still trigger a
    // redraw here, and returning to it would add the listener again.
    if (_floor) _floor->signal.remove(this, &SaviorTowerPrepareView::onFloor);
    _floor = &floor;
    floor.signal.add(this, &SaviorTowerPrepareView::onFloor);

    const tables::TBLSaviorTowerVO& row = floor.tbl;
    _number->updateDigital(StringFormatting::formatDigit(row.id, 3), ui::DigitalGroup::NONE, "num_force_");
    write("bossName", std::string(floor.tblMob->name));
    write("bossHP", "HP:" + std::string(row.monsterMaxHp));
    get("pic")->setVisible(floor.tblMob);
    if (floor.tblMob) picture("pic", "monsters/" + std::string(floor.tblMob->icon));
    const int kind = floor.tblMob->kindType;
    get("scr1")->setVisible(kind == ELITE || kind == CHIEF);
    picture("scr1", kind == ELITE ? "words/newwords/wordboss2" : "words/newwords/wordboss1");
    showProps(row.defenceValue);
    picture("playerLimit", text("panels/saviorTower/playerLimit", row.needProfession));
    write("detail.recAtt.value", text(row.suggestAtt));
    write("detail.recDef.value", text(row.suggestDef));
    showFirstBlood();
    get("btnArrowLeft")->setEnabled(row.id > 1);
    get("btnArrowRight")->setEnabled(row.id < limit);
}

// Shows the reward for the server's first kill if nobody has made it yet, or if it was the player. Otherwise shows the one for the player's
// own first kill. Shows neither until the server has answered.
void SaviorTowerPrepareView::showFirstBlood()
{
    const ranks::AchievementVO* record = _floor->achieveFirstBlood;
    const bool answered = record && record->answered();
    // An empty holder has two meanings: no answer yet, or an answer that nobody has won here.
    // `answered` tells them apart, and the "none" mark needs both conditions.
    const std::string holder = answered ? record->name : "";
    write("firstDown.name", holder);
    get("firstDown.none")->setVisible(answered && holder.empty());
    // Hides the prize until the answer is there. The lines below still fill it in, as if the first
    // kill were open, but nobody sees that.
    for (const char* part : {"prize.scr", "prize.itemIcon", "prize.value"}) get(part)->setVisible(answered);
    // The player's name is compared in its one-line form. If the holder is somebody else, picture,
    // item and count all switch to the personal reward.
    const bool first = holder.empty() || holder == toOneLine(player::PlayerVO::inst().name());
    picture("prize.scr", first ? "panels/saviorTower/image010" : "panels/saviorTower/image011");
    // Item and count both come from the first entry of the same reward, so they have to be chosen
    // by the same flag.
    _prize->setVo((first ? _floor->firstBloodItem : _floor->personItem).at(0));
    write("prize.value", text("×", first ? _floor->tbl.serversFdNum[0] : _floor->tbl.fdNum[0]));
}

void SaviorTowerPrepareView::updateCurrentPower(int64_t attack, int64_t defence)
{
    write("detail.curAtt.value", text(attack));
    write("detail.curDef.value", text(defence));
}

// The attempts and the card exclude each other: with 1 attempt left the count shows, with 0 the
// card takes its place.
void SaviorTowerPrepareView::updateItem(BagVO* card, int attempts)
{
    for (const char* part : {"blank2.scr", "blank2.count"}) get(part)->setVisible(attempts > 0);
    updateRemainder(attempts);
    // The card is set even while it is hidden, so it is up to date when the attempts run out.
    _card->setItem(card);
    _card->show(attempts <= 0);
}

// Without a floor both the button and the claimed mark are hidden. With one, `claimable` decides
// which of the two shows.
void SaviorTowerPrepareView::updateReward(const SaviorTowerVO* floor, bool claimable)
{
    // The empty list replaces rewards that an earlier floor may have left in the cells.
    if (floor)
        _daily.show(floor->daily);
    else
        _daily.show({});
    write("blank3.lbl", floor ? text("通关第", floor->floor, "层每日福利") : "通关每日福利");
    get("blank3.btnGet")->setVisible(floor && claimable);
    get("blank3.isGet")->setVisible(floor && !claimable);
}

}
