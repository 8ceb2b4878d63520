/*
 * Binds one row of a result layout to a fighter's name, head, damage text and bar. The constructor
 * finds the parts and prepares the bar, show() fills them and starts the growth, and hide() leaves
 * their contents alone.
 */
#include "game/toolkit/widgets/BattleScore.h"

#include "engine/controls/Label.h"
#include "engine/controls/ProgressBar.h"
#include "game/mirror/battle/CombatDamageVO.h"
#include "game/toolkit/ui/CindralUIParser.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/widgets/ResultOverlay.h"

namespace game::widgets
{

using namespace engine;
using ui::CindralUIParser;
using ui::ControlFactory;

static constexpr const char* HEADS[] = {"panels/playerSkin/skin_", "heros/head/", "panels/monsterHead/"}; // of player, hero, monster

BattleScore::BattleScore(Control& row, int direction)
    : display(&row),
      asynHead(CindralUIParser::get<Control>(&row, "pic")),
      lblName(CindralUIParser::get<Label>(&row, "name")),
      lblDamage(CindralUIParser::get<Label>(&row, "damage"))
{
    Control* box = CindralUIParser::getControlByName(&row, "progress");
    // prgFill stays null then, and show() returns early.
    if (!box) return;
    prgFill = &ControlFactory::barIn(*box, direction > 0 ? ControlFactory::HIT_POINTS : 0);
    if (direction > 0) return;
    // A scale of -1 mirrors the box to the left of its origin, so the origin first moves to the
    // right edge: a box 200 wide at 100 moves to 300 and still covers 100 to 300.
    box->setX(box->x() + box->width());
    box->setScaleX(-1);
}

void BattleScore::show(const battle::CombatDamageSingleVO& score, double delay)
{
    if (!asynHead || !lblName || !lblDamage || !prgFill) return; // a broken document
    display->setVisible(true);
    lblName->setText(score.name);
    lblDamage->setText(score.strShow);
    // Types 1 to 3 choose HEADS[0] to HEADS[2]; with another type the former picture stays.
    if (score.type >= 1 && score.type <= 3) ControlFactory::setPicture(*asynHead, HEADS[score.type - 1] + score.icon);
    ResultOverlay::grow(*prgFill, score.perProgress, delay);
}

void BattleScore::hide()
{
    display->setVisible(false);
}

}
