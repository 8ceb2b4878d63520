#pragma once
#include <string>

namespace engine
{
class Control;
}
namespace game
{
class BagVO;
}
namespace game::cells
{
class ItemGrid;
}

namespace game::herogear
{

// A rune as the popups show it, in the controls "itemIcon", "itemName" and "prop" of a document; their names may end in a number.
class RuneFace
{
public:
    explicit RuneFace(engine::Control& document, std::string number = {});
    void show(BagVO* cell);

    static cells::ItemGrid* slotIn(engine::Control& box); // without a count or a tip

private:
    engine::Control& _document;
    std::string _number;
    cells::ItemGrid* _slot = nullptr;
};

}
