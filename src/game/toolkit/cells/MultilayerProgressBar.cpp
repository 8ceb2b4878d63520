/*
 * Stacks bars of equal size and spreads one fraction over them, so that the bar added last empties
 * first.
 */
#include "game/toolkit/cells/MultilayerProgressBar.h"

#include "engine/controls/ProgressBar.h"
#include "game/toolkit/ui/ControlFactory.h"

namespace game::cells
{

using namespace engine;

// Layers beyond the tenth repeat the last colour; the 9 in the constructor is its index.
static constexpr Colour COLOURS[] = {0xff0000, 0xffff00, 0x808000, 0x008000, 0x008080, 0x000080, 0x00ff00, 0xff00ff, 0x00ffff, 0xc0c0c0};

MultilayerProgressBar::MultilayerProgressBar(int layers, float width, float height, bool background)
{
    setSize(width, height);
    const Padding rim = background ? Padding{3, 3, 3, 3} : Padding();
    for (int i = 0; i < std::max(1, layers); ++i) // only the lowest has a background: in the others it would hide the layer below
        _bars.push_back(add(ui::ControlFactory::progressBar(width, height, background && !i, true, COLOURS[std::min(i, 9)], rim)));
    initPrg();
}

void MultilayerProgressBar::setTotalPrgValue(double fraction)
{
    // Four layers at 0.6 give 2.4: bars 0 and 1 are full, bar 2 stands at 0.4, bar 3 is empty, and
    // 3 layers remain.
    const double filled = std::min(1., std::max(0., fraction)) * double(_bars.size());
    _remainLayer = int(std::ceil(filled));
    for (size_t i = 0; i < _bars.size(); ++i) _bars[i]->setValue(std::clamp(filled - double(i), 0., 1.));
}

}
