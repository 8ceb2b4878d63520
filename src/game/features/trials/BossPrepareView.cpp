/*
 * Replaces the placeholders of a layout with six bars and a group of digits, then fills them.
 * buildBoss() must run first, because the pointers that the other two methods use are null until
 * then.
 */
#include "game/features/trials/BossPrepareView.h"

#include "engine/base/Text.h"
#include "engine/controls/ProgressBar.h"
#include "game/services/core/StringFormatting.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/ui/DigitalGroup.h"

namespace game::trials
{

using namespace engine;

void BossPrepareView::buildBoss(const std::string& propsBox, const char* attemptsBox)
{
    for (size_t i = 0; i < _props.size(); ++i) {
        const std::string prop = text(propsBox, ".prop", i + 1);
        const Control* fill = get(prop + ".fill");
        // The placeholder's size is read before the new bar takes its place.
        auto bar = ui::ControlFactory::progressBar(fill->width(), fill->height(), false, false, 0, {4, 3, 4, 3});
        _props[i] = {place(prop + ".fill", std::move(bar)), get<Label>(prop + ".percent")};
    }
    _attempts = place<ui::DigitalGroup>(attemptsBox, 17.f, 20.f);
}

void BossPrepareView::showProps(const tables::Reals<1, 6>& shares)
{
    // The table's columns count from 1, so _props[0], built from "prop1", shows shares[1].
    int column = 1;
    for (const TempleBossProp& prop : _props) {
        const double share = shares[column++];
        prop.bar->setValue(share);
        prop.percent->setText(StringFormatting::formatPercentage(share));
    }
}

// A negative number of attempts is shown as 0.
void BossPrepareView::updateRemainder(int attempts)
{
    _attempts->updateDigital(text(std::max(attempts, 0)), ui::DigitalGroup::NONE, "num_3_");
}

}
