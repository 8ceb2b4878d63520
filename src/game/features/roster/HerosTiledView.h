#pragma once
#include "engine/controls/Box.h"
#include "game/features/roster/HerosCell.h"

namespace game::roster
{

// One line of the list: two heroes side by side.
class HerosTiledView : public engine::Box
{
public:
    static constexpr size_t CELLS = 2;

    explicit HerosTiledView(ViewSignal& list)
    {
        setLayout({.kind = engine::Layout::ROW, .gap = 8, .align = engine::Align::CENTRE});
        for (HerosCell*& cell : cells) cell = make<HerosCell>(list);
    }
    std::array<HerosCell*, CELLS> cells;
};

}
