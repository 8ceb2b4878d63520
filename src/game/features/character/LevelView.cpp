/*
 * Shows the experience of the player and the scrolls that add to it. addToStage() builds the
 * controls, and initData() then ties them to the data. From there the experience block reports new
 * levels by itself, and the view passes them on so that the mediator can request the profession
 * again.
 */
#include "game/features/character/LevelView.h"

#include "game/mirror/state/PlayerType.h"
#include "game/toolkit/widgets/ExperienceBlock.h"
#include "game/toolkit/widgets/MaterialSlot.h"
#include "game/toolkit/widgets/ProfessionBar.h"
#include "game/toolkit/widgets/SuccessEffect.h"

namespace game::character
{

static constexpr widgets::Growth PEAK_GROWTH{.main = 3, .endurance = 5, .speed = 1, .attackMin = 12, .attackMax = 15};

void LevelView::addToStage()
{
    buildPage("uiplayer_levelup", "heroInfo.powerValue", 35);
    _experience = make<widgets::ExperienceBlock>(*container(), PEAK_GROWTH);
    // The effect is made once, when the handler is added, and is played again for each new level.
    _experience->levelChanged.add(this, [this, success = widgets::SuccessEffect::over(*get("heroSkin"))] {
        success->play();
        signal.dispatch(ViewSignal::TYPE_STATE_CHANGE);
    });
    press("btnUse", ViewSignal::TYPE_USE);
    press("btnBatch", ViewSignal::TYPE_BATCH_USE);
    // Comes after _experience is set, because initData(), the answer to this signal, uses it.
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void LevelView::initData(EmpiricalValueVO& experience, BagVO* scrolls)
{
    _experience->follow(experience);
    widgets::MaterialSlot::in(*get("itemInfto.item1"))->setItem(scrolls);
}

void LevelView::showPlayerSkin(player::PlayerSkinDataVO* skin, player::ProfessionVO* profession)
{
    using P = PlayerType;
    ProfessionPage::showPlayerSkin(skin, profession);
    // Read from the bar and not from the record, which is null while it is not known.
    // PROFESSION_11 gets PROF_ATTR_DEXT, PROFESSION_12 PROF_ATTR_STRE, and any other
    // PROF_ATTR_INTE.
    const int shown = professions().profession();
    _experience->setMainProp(shown == P::PROFESSION_11   ? P::PROF_ATTR_DEXT
                             : shown == P::PROFESSION_12 ? P::PROF_ATTR_STRE
                                                         : P::PROF_ATTR_INTE);
}

}
