#include "game/features/artifacts/BonusLine.h"

#include "engine/controls/Label.h"
#include "game/mirror/growth/ArtifactVO.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "game/toolkit/ui/ControlFactory.h"

namespace game::artifacts
{

using namespace engine;

BonusLine::BonusLine()
{
    setLayout({.kind = Layout::ROW, .gap = 6, .valign = VAlign::MIDDLE});
    _value = add(ui::ControlFactory::label(16, 0xe1e1e1));
    auto* arrow = make<ui::AsyncImage>();
    arrow->setTextureByIndex("commons/others/arrow1");
    arrow->setSize(18, 18);
    _arrow = arrow;
    _next = add(ui::ControlFactory::label(16, 0x19e119));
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
