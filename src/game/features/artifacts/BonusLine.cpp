#include "game/features/artifacts/BonusLine.h"

#include "engine/controls/Label.h"
#include "game/mirror/growth/ArtifactVO.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "game/toolkit/ui/ControlFactory.h"

namespace game::artifacts
{

using namespace engine;

BonusLine::BonusLine(const TextFormat& format)
{
    setLayout({.kind = Layout::ROW, .gap = 6, .valign = VAlign::MIDDLE});
    _value = make<Label>("", UNTHEMED);
    _value->setFormat(format);
    auto* arrow = make<ui::AsyncImage>();
    arrow->setTextureByIndex("commons/others/arrow1");
    arrow->setSize(18, 18);
    _arrow = arrow;
    _next = add(ui::ControlFactory::label(format.style.size, 0x19e119));
}

void BonusLine::show(const growth::ArtifactPropVO* bonus, bool withNext)
{
    setVisible(bonus);
    if (!bonus) return;
    const bool rises = withNext && bonus->showNext;
    _value->setText(bonus->strValue);
    _arrow->setVisible(rises);
    _next->setText(rises ? bonus->strNext : "");
}

}
