#pragma once
#include <vector>

namespace game
{
class BagVO;
}

namespace game::inventory
{

// The order of the cells while the bag is open. No item moves by itself: a new one takes the first place that has become free.
class BagPlaces
{
public:
    using Cells = std::vector<BagVO*>;

    void reset(const Cells& cells) { _places = cells; } // empty cells among them keep their places
    void add(BagVO& cell, int capacity);
    void remove(const BagVO* cell);

    Cells ofTab(int tab) const; // 0: all items
    int freeOf(int capacity) const;

private:
    Cells _places; // null where an item has left
};

}
