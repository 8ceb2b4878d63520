/*
 * Puts a value, an arrow and the next level's text in one row, and refills them for each bonus
 * without building new controls.
 */
#include "game/features/artifacts/BonusLine.h"

#include "engine/controls/Label.h"
#include "game/mirror/growth/ArtifactVO.h"
#include "game/toolkit/ui/AsyncImage.h"

namespace game::artifacts
{

using namespace engine;

BonusLine::BonusLine(const TextFormat& format)
{
    setLayout({.kind = Layout::ROW, .gap = 6, .valign = VAlign::MIDDLE});
    _value = make<Label>("", UNTHEMED);
    auto* arrow = make<ui::AsyncImage>();
    arrow->setTextureByIndex("commons/others/arrow1");
    arrow->setSize(18, 18);
    _arrow = arrow;
    _next = make<Label>("", UNTHEMED);
    for (Label* label : {_value, _next}) label->setFormat(format);
}

void BonusLine::show(const growth::ArtifactPropVO* bonus, bool withNext)
{
    setVisible(bonus);
    if (!bonus) return;
    // Both the caller and the bonus must agree. If either does not, the arrow is hidden and the
    // second text emptied, so nothing of an earlier bonus remains.
    const bool rises = withNext && bonus->showNext;
    _value->setText(bonus->strValue);
    _arrow->setVisible(rises);
    _next->setText(rises ? bonus->strNext : "");
}

}
