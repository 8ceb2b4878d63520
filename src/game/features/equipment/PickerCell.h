#pragma once
#include "engine/base/Payload.h"
#include "engine/controls/Box.h"

namespace game
{
class BagVO;
}
namespace game::cells
{
class ItemGrid;
}

namespace game::equipment
{

// One cell of the picker. It shows a piece that can be polished and refined, and is empty otherwise.
class PickerCell : public engine::Box
{
public:
    // `word` is shown while the cell is empty; it may be null.
    PickerCell(engine::Control* word, engine::Control& highlight) : _word(word), _highlight(highlight) {}

    BagVO* vo() const { return _vo; }
    void updateData(BagVO* cell); // also shows its later changes
    void updateSelect(const BagVO* chosen);

private:
    void onCell(int code, const engine::Payload&);
    void show();

    BagVO* _vo = nullptr;
    const BagVO* _chosen = nullptr;
    cells::ItemGrid* _slot = nullptr; // made for the first piece: most cells never show one
    engine::Control* _word;
    engine::Control& _highlight;
};

}
