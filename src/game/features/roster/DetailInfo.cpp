/*
 * Fills the block that lists a hero's values, equipment, fruits, skills and story. The constructor
 * places the lasting controls once, and updateInfo() overwrites them for each hero, so one block
 * serves for leafing through many. The two buttons take turns: a tap swaps them through
 * changeButton() and then tells the owner by signal, while the owner calls changeButton() itself
 * when the card has turned without them.
 */
#include "game/features/roster/DetailInfo.h"

#include "engine/base/Text.h"
#include "engine/controls/ProgressBar.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/services/tables/SkillTables.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/ui/DigitalGroup.h"
#include "game/toolkit/widgets/FlipCard.h"
#include "game/toolkit/widgets/HeroFace.h"
#include "game/toolkit/widgets/PlayerSkinSkill.h"
#include "game/toolkit/widgets/helpText.h"

namespace game::roster
{

using namespace engine;
using widgets::FlipCard;

static constexpr int STARS = widgets::HeroFace::STARS, STORIES = 980000; // STORIES: where the ids of the heroes' help texts begin

DetailInfo::DetailInfo(Control& block) : Section(block)
{
    auto* level = place<Box>("level.value");
    level->setLayout({.kind = Layout::ROW, .align = Align::CENTRE, .valign = VAlign::MIDDLE});
    _levelBox = level;
    _fruits = place("fruit.fill", ui::ControlFactory::progressBar(0, 0, false, false, 0, {4, 3, 4, 3}));
    // n is raised before use, so the four entries take skill.icon1 to skill.icon4.
    for (int n = 0; auto*& skill : _skills) skill = place<widgets::PlayerSkinSkill>(text("skill.icon", ++n));
    auto* story = get<Label>("heroDesc");
    story->setFormat(ui::ControlFactory::labelTextRendererFactory());
    story->setWordWrap(true);

    // `side` is the one that the tap leads to. The buttons are swapped before the dispatch, so a
    // listener finds the block already in its new state.
    const auto offer = [this](const char* button, int side, int code) {
        get<Button>(button)->triggered.add(this, [this, side, code](Button&) {
            changeButton(side);
            signal.dispatch(code);
        });
    };
    offer("btnProp", FlipCard::BACK, ViewSignal::TYPE_BTN_PROP);
    offer("btnSkin", FlipCard::FRONT, ViewSignal::TYPE_BTN_SKIN);
    changeButton(FlipCard::FRONT);
}

void DetailInfo::changeButton(int side)
{
    get("btnProp")->setVisible(side == FlipCard::FRONT);
    get("btnSkin")->setVisible(side == FlipCard::BACK);
}

void DetailInfo::number(const std::string& box, int64_t value)
{
    // A box asked for the first time gets a null entry. As `digits` is a reference, the next line
    // stores the new group in the map, and later calls find it there.
    ui::DigitalGroup*& digits = _numbers[box];
    if (!digits) digits = place(box, std::make_unique<ui::DigitalGroup>(17, 20));
    digits->start(double(std::max<int64_t>(value, 0))); // -1: the server has sent no value
}

void DetailInfo::showLevel(int level, int peakLevel)
{
    const auto digits = [this](int value) { _levelBox->make<ui::DigitalGroup>(14, 20)->start(value, "num_11_"); };
    // The row is rebuilt because its length varies: level 80 with peak level 3 needs four parts,
    // the number, a bracket, the 3 and a bracket, while a peak level of 0 leaves just the 80.
    _levelBox->removeAll();
    digits(level);
    if (peakLevel <= 0) return;
    _levelBox->make<ui::AsyncImage>()->setTextureByIndex("commons/others/bracket1");
    digits(peakLevel);
    _levelBox->make<ui::AsyncImage>()->setTextureByIndex("commons/others/bracket2");
}

void DetailInfo::updateInfo(heroes::HeroVO& hero)
{
    heroes::HeroEntityVO& own = hero.entity;
    number("attack.value", own.power.powerDamage);
    number("defence.value", own.power.powerResist);
    number("power.value", hero.power());
    showLevel(hero.level(), hero.peakLevel());
    widgets::lightStars(*get("star"), STARS, hero.heroStar());
    picture("quality.value", text("words/words/heroQuality", hero.heroQuality()));
    // Counts the stars beyond STARS: two more give awaken_h_2, and any number up to STARS gives
    // awaken_h_0.
    picture("awaken.value", text("words/words/awaken_h_", std::max(hero.heroStar(), STARS) - STARS));

    picture("weapon.name", text("panels/heroWeapon/name", hero.heroCardId()));
    number("weapon.value1", own.wonder.wonderLevel());
    number("weapon.value2", own.wonder.wonderQuality());
    picture("wing.name", text("panels/heroWing/name", own.wing.wingPos()));
    number("wing.value1", own.wing.wingStar());
    number("wing.value2", own.wing.wingQuality());

    const auto [eaten, limit] = own.getTotalDevilFruit();
    write("fruit.lbl", text(eaten, "/", limit));
    // A limit of 0 leaves the bar empty instead of dividing by zero; 30 of 120 gives 0.25.
    _fruits->setValue(limit > 0 ? double(eaten) / double(limit) : 0);

    // n counts from 1 for the hero's skills and for the names of the controls, but _skills starts
    // at 0, hence n - 1. Entries 1 to 4 of the hero's skills have to exist, as each is
    // dereferenced.
    for (int n = 1; n <= std::ssize(_skills); ++n) {
        const SkillVO& skill = *own.skills()[size_t(n)]; // the first is the plain attack
        _skills[size_t(n - 1)]->setSkill(skill, n);
        write(text("skill.icon", n, ".name"), skill.skillTBL->skillName);
        write(text("skill.icon", n, ".level"), text("Lv.", skill.skillLevel()));
    }
    // The ids of neighbouring cards lie 100 apart: card 12 has 981200. The product is taken in 64
    // bits, so that it cannot overflow before the sum is narrowed.
    write("heroDesc", widgets::helpText(int(STORIES + int64_t(hero.heroCardId()) * 100), "f14_#00ff00"));
}

}
