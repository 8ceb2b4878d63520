/*
 * Writes the tutorial's lessons as tables of steps, in the order in which the player touches the
 * controls. A table's parts may be repeated or left out by a number, or tied to a flag that is
 * read later. add() flattens them into one group, which GuideArrowModel then plays step by step. A
 * lesson must follow the real path through the screens, as a step names a control on a screen that
 * the steps before it have opened.
 */
#include "engine/base/Text.h"
#include "game/mirror/hints/GuidePlayerModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/core/Core.h"
#include "game/toolkit/guide/GuideArrowModel.h"

namespace game::guide
{

using engine::text;

// One step, or a list of steps that is repeated `number` times. `number` may be a condition: if it is false, the list is left out.
struct GuideArrowModel::Part {
    Part(const char* ui, const char* control, Arrow arrow, const char* which = "") : steps{{ui, control, arrow, which}} {}
    // A bool converts to 0 or 1 here, so a condition is decided once, while the lesson is being
    // built.
    Part(int number, std::vector<GuideArrowStepVO> part) : times(number), steps(std::move(part)) {}
    Part(const Flag& needed, std::vector<GuideArrowStepVO> part) : steps(std::move(part))
    {
        // Only the address is kept, so the flag must outlive the group. pickStep() reads it when
        // the step's turn comes, and for each step by itself: if the first of two steps turns the
        // flag off, the second is skipped.
        for (GuideArrowStepVO& step : steps) step.needed = &needed;
    }

    int times = 1;
    std::vector<GuideArrowStepVO> steps;
};

GuideGroup GuideArrowModel::add(std::initializer_list<Part> parts)
{
    auto group = std::make_shared<GuideArrowVO>();
    // A part with a number of 0 or less adds nothing. {3, {a, b}} becomes a b a b a b.
    for (const Part& part : parts)
        for (int i = 0; i < part.times; ++i) group->arrSteps.insert(group->arrSteps.end(), part.steps.begin(), part.steps.end());
    // init() relies on this. The reward model instead passes the returned groups to
    // setGuideSequence(), which replaces the list, so they are not played twice.
    _groups.push_back(group);
    return group;
}

void GuideArrowModel::init()
{
    setGuideSequence({});
    add({{"uiWelcome", "btn204435", RIGHT}});
    // Must follow setGuideSequence(), which clears it. Until guideArrowShow() is called,
    // doNextStep() then ignores reports, and the welcome step is not used up.
    _idle = true;
}

GuideGroup GuideArrowModel::getSummonHero(int summons)
{
    // One summon gives three steps: open the list, summon, close. With 0 the list would just be
    // opened and closed.
    return add({
        {"main", "btnSys02", ABOVE},
        {summons, {{"heroListComponent", "btnSummon", RIGHT}}},
        {"heroList", "btnClose", LEFT},
    });
}

GuideGroup GuideArrowModel::getSetFightHero(int heroes)
{
    // `heroes` is the number of touches on the frame, one for each hero to be placed: 1 gives six
    // steps, 2 gives seven.
    return add({
        {"main", "btnFarm", ABOVE},
        {"farm", "btnChange", ABOVE},
        {"changeTeam", "blank1.tab2", LEFT},
        {heroes, {{"teamComponent", "frame", BELOW}}},
        {"changeTeam", "btnStart", ABOVE},
        {"farm", "btnReturn", LEFT},
    });
}

GuideGroup GuideArrowModel::getCleanBagGuide(bool check1, bool check2)
{
    // Begins with the button of the alert that startCleanBagGuide() opens. With check1 alone there
    // are seven steps; a check box whose argument is false is not touched.
    return add({
        {"alert", "ok", RIGHT},
        {"main", "btnSys03", ABOVE},
        {"bag", "blank.frame.itemList.btn1", ABOVE},
        {check1, {{"newresolve", "newresolve.scrneikuang.scrditu1.ckb1", ABOVE}}},
        {check2, {{"newresolve", "newresolve.scrneikuang.scrditu1.ckb2", ABOVE}}},
        {"newresolve", "newresolve.btnfenjie", ABOVE},
        {"newresolve", "newresolve.btnClose", LEFT},
        {"bag", "btnReturn", LEFT},
    });
}

GuideGroup GuideArrowModel::getPlayerGuide(bool star, bool quality)
{
    // Without a profession in use, the flag of profession 0 is taken. The reference is needed
    // because the steps keep the flag's address.
    const Flag& equipment = _hints->equipmentOf(_player->useProf() ? _player->useProf()->profession : 0);
    // `star` and `quality` are settled now, while the three flags are asked during the lesson.
    // tab4 is opened once even if both are true, and not at all if neither is.
    return add({
        {"main", "btnSys01", ABOVE},
        {_hints->playerUpgrade, {{"uiplayer_levelup", "btnUse", ABOVE}, {"uiplayer_levelup", "btnBatch", ABOVE}}},
        {"uiplayer_base", "tab2", ABOVE},
        {"uiplayer_skill", "btnUpgrade2", ABOVE},
        {equipment, {{"uiplayer_base", "tab3", ABOVE}, {"uiplayer_item", "btnEquip", ABOVE}}},
        {star || quality, {{"uiplayer_base", "tab4", ABOVE}}},
        {star, {{"uiplayer_skin", "tab2", LEFT}, {"uiplayer_skin", "btnUpgrade2", LEFT}}},
        {quality, {{"uiplayer_skin", "tab3", LEFT}, {"uiplayer_skin", "btnUpgrade4", LEFT}}},
        {_hints->playerPlaceStrengthen, {{"uiplayer_base", "tab5", ABOVE}, {"uiplayer_strengthen", "allUpgrade", LEFT}}},
        {"uiplayer_base", "btnReturn", LEFT},
    });
}

GuideGroup GuideArrowModel::getHeroTrainGuide()
{
    // What is done for one hero. It is used as it stands for the last hero, and with a move to the
    // next one for those before.
    const std::vector<GuideArrowStepVO> equip{{"uihero_item", "btnCompose", LEFT},
                                              {"uihero_item", "btnEquip", LEFT},
                                              {"uihero_item", "btnUpgrade", LEFT},
                                              {"alert", "ok", RIGHT}};
    std::vector<GuideArrowStepVO> equipAndNext = equip;
    equipAndNext.emplace_back("uihero_base", "btnArrowRight", LEFT);
    // Teaches on four heroes, which is why GuideLessons wants a full team: three rounds that end
    // with an arrow button, then one without. Levels go from the first hero to the right, skills
    // from the fourth back to the left, equipment to the right again, so no steps are spent on
    // going back. In all there are 39 steps.
    return add({
        {"main", "btnSys02", ABOVE},
        {"heroListComponent", "btnTrain", RIGHT},
        {3, {{"uihero_levelup", "btnUpgrade|btn70", LEFT}, {"uihero_base", "btnArrowRight", LEFT}}},
        {"uihero_levelup", "btnUpgrade|btn70", LEFT},
        {"uihero_base", "tab2", ABOVE},
        {3, {{"uihero_skill", "btnUpgrade2", ABOVE}, {"uihero_base", "btnArrowLeft", RIGHT}}},
        {"uihero_skill", "btnUpgrade2", ABOVE},
        {"uihero_base", "tab5", ABOVE},
        {3, equipAndNext},
        {1, equip},
        {"uihero_base", "btnReturn", LEFT},
        {"heroList", "btnClose", LEFT},
    });
}

GuideGroup GuideArrowModel::getHeroLevelUpGuide(int summons)
{
    // Levels up two heroes: the last in the list and the one before it.
    return levelUpGuide(summons, 1);
}

GuideGroup GuideArrowModel::getHeroLevelUpGuide801(int summons)
{
    // As above, but with two heroes before the last, so three are levelled up.
    return levelUpGuide(summons, 2);
}

GuideGroup GuideArrowModel::levelUpGuide(int summons, int heroesBefore)
{
    // Opens the last hero of the list and works to the left. The last level-up stands outside the
    // repeated part, as no further hero follows: with one summon and heroesBefore 2 there are ten
    // steps, three of them level-ups.
    return add({
        {"main", "btnSys02", ABOVE},
        {summons, {{"heroListComponent", "btnSummon", RIGHT}}},
        {"heroListComponent", "btnTrain", RIGHT, "TheLastOne"},
        {heroesBefore, {{"uihero_levelup", "btnUpgrade|btn70", LEFT}, {"uihero_base", "btnArrowLeft", RIGHT}}},
        {"uihero_levelup", "btnUpgrade|btn70", LEFT},
        {"uihero_base", "btnReturn", LEFT},
        {"heroList", "btnClose", LEFT},
    });
}

GuideGroup GuideArrowModel::getHeroTrainStarAndFruitAndRuneGuide()
{
    // Three pages for four heroes each, seven steps a page. The direction changes from page to
    // page, right, left, right, so that each page starts with the hero at which the one before
    // ended.
    return add({
        {"main", "btnSys02", ABOVE},
        {"heroListComponent", "btnTrain", RIGHT},
        {"uihero_base", "tab9", ABOVE},
        {3, {{"uihero_star", "btnUpgrade1", LEFT}, {"uihero_base", "btnArrowRight", LEFT}}},
        {"uihero_star", "btnUpgrade1", LEFT},
        {"uihero_base", "tab6", ABOVE},
        {3, {{"uihero_fruit", "btnUse|btnUse10", LEFT}, {"uihero_base", "btnArrowLeft", RIGHT}}},
        {"uihero_fruit", "btnUse|btnUse10", LEFT},
        {"uihero_base", "tab7", ABOVE},
        {3, {{"uihero_rune", "btnEquip", LEFT}, {"uihero_base", "btnArrowRight", LEFT}}},
        {"uihero_rune", "btnEquip", LEFT},
        {"uihero_base", "btnReturn", LEFT},
        {"heroList", "btnClose", LEFT},
    });
}

GuideGroup GuideArrowModel::getArenaGuide(bool a1v1, bool a5v5, bool a15v15)
{
    // Each part starts on challenge_list and ends with the return button of its own preparation
    // screen, so chosen parts can follow one another between the shared first and last step. The
    // 1v1 part alone makes eight steps.
    return add({
        {"main", "btnBuilding5", BELOW},
        {a1v1,
         {{"challenge_list", "copy5", ABOVE},
          {"arena_prepare_1v1", "ditu.blank2.btnChange", ABOVE},
          {"arena_prepare_1v1", "ditu.targetInfo.player3.btnOK", LEFT},
          {"arena_fight_1V1", "btnFinish", LEFT},
          {"arena_result_1V1", "btnOK", LEFT},
          {"arena_prepare_1v1", "btnReturn", LEFT}}},
        {a5v5,
         {{"challenge_list", "copy6", ABOVE},
          {"arena_prepare_5v5", "background.selfInfo.btnChange", LEFT},
          {"arena_prepare_5v5", "background.enemy003.btnOK", ABOVE},
          {"changeTeam_5V5_1", "btnStart", ABOVE},
          {"arena_fight_5V5", "btnClose", LEFT},
          {"arena_result_5V5", "btnReturn", LEFT},
          {"arena_prepare_5v5", "btnReturn", LEFT}}},
        {a15v15,
         {{"challenge_list", "copy7", ABOVE},
          {"arena_prepare_15v15", "tab3", ABOVE},
          {"arena_prepare_15v15", "btnChange", LEFT},
          {"arena_prepare_15v15", "btnPos3", LEFT},
          {"arena_prepare_15v15", "blank2.targetInfo.btnOK", LEFT},
          {"arena_fight_15V15", "btnClose", BELOW},
          {"arena_result_15V15_1", "btnFinish", RIGHT},
          {"arena_result_15V15_2", "btnReturn", RIGHT},
          {"arena_prepare_15v15", "btnReturn", LEFT}}},
        {"challenge_list", "btnClose", LEFT},
    });
}

GuideGroup GuideArrowModel::getFaithTempleGuide(bool skipBattle)
{
    // If the battle is skipped, its screen and its result do not appear, and steps for them would
    // wait in vain; so both are left out together. With the battle there are five steps.
    return add({
        {"main", "btnBuilding2", BELOW},
        {"xinyangshendian", "btnOK", RIGHT},
        {!skipBattle, {{"raid", "btnClose", BELOW}, {"xinyangshendianresult", "btn155514", RIGHT}}},
        {"xinyangshendian", "btnclose", LEFT},
    });
}

GuideGroup GuideArrowModel::getSaviorTowerGuide()
{
    // Has no choices: the lesson goes through the fight and its result and back, in five steps.
    return add({
        {"main", "btnBuilding4", BELOW},
        {"saviorTower", "btnOK", RIGHT},
        {"saviorTower_fight", "btnClose", BELOW},
        {"saviorTower_result", "btnOK", RIGHT},
        {"saviorTower", "btnReturn", LEFT},
    });
}

GuideGroup GuideArrowModel::getEmeraldDreamGuide(int dream, int heroes, bool skipBattle)
{
    // A skipped battle needs no team. One number then serves twice below: as the count of touches
    // on the frame, and, compared with 0, as the condition for opening and confirming the team
    // screen.
    const int team = skipBattle ? 0 : heroes;
    // Dream 2 with three heroes makes 13 steps, and 5 if the battle is skipped. A dream outside 1
    // to 3 gets no step that picks it, as the name of the button is made from its number.
    return add({
        {"main", "btnBuilding3", BELOW},
        {dream >= 1 && dream <= 3, {{"feicuimengjing", text("btnleiya", dream), LEFT}}},
        {team > 0, {{"feicuimengjing1", "btnChange", LEFT}, {"changeTeam_feicui", "blank1.tab2", LEFT}}},
        {team, {{"teamComponent", "frame", BELOW}}},
        {team > 0, {{"changeTeam_feicui", "btnStart", ABOVE}}},
        {"feicuiComponent3", "btnOK", BELOW},
        {!skipBattle, {{"fightScene_feicui", "btnClose", BELOW}, {"feicuiResult", "btnReturn", LEFT}}},
        {"feicuimengjing1", "btnReturn", LEFT},
        {"feicuimengjing", "close", LEFT},
    });
}

GuideGroup GuideArrowModel::getLotteryGuide(bool turntable, bool deepSea, bool grid)
{
    // The three draws have the same shape: open the screen from the main one, start, return.
    // Ending on the main screen lets the next draw follow directly.
    const auto draw = [](const char* button, const char* screen, const char* start, Arrow arrow) {
        return std::vector<GuideArrowStepVO>{{"main", button, BELOW}, {screen, start, arrow}, {screen, "btnReturn", LEFT}};
    };
    // The first step unfolds the activity buttons if they are hidden when the lesson is built. All
    // three draws make nine steps, or ten with it.
    return add({
        {!Core::showActivity, {{"main", "btnActiveOut", LEFT}}},
        {turntable, draw("rechargeInfo.btnActivity1", "bootybay_luck", "btn001", LEFT)},
        {deepSea, draw("rechargeInfo.btnActivity2", "bootybay_baozang", "btn001", LEFT)},
        {grid, draw("rechargeInfo.btnActivity3", "bootybay_gezi", "btn2", RIGHT)},
    });
}

}
