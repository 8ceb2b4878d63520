#pragma once
#include "engine/base/Record.h"
#include "engine/controls/ScrollContainer.h"

namespace engine
{

// What a list shows of one item, and of other items as the list scrolls. It builds itself in its constructor: the list also
// measures with a row that stands nowhere.
class ListRow : public Box
{
public:
    virtual void show(const Record& item) = 0;
    virtual void setSelected(bool) {}
};

// Shows items, one a row or tile. Only the rows in view exist, so that the number of items hardly matters.
// The layout says how they stand; rows take the whole breadth of the list, tiles are all as large as the first one.
// An item with a "header" is a heading: it has rows of its own kind and cannot be selected.
class List : public ScrollContainer
{
public:
    using RowMaker = std::function<std::unique_ptr<ListRow>()>;
    explicit List(RowMaker rows, RowMaker headers = {});
    ~List() override;
    void setRowMaker(RowMaker rows) { setMaker(false, std::move(rows)); }
    void setHeaderMaker(RowMaker headers) { setMaker(true, std::move(headers)); }

    const std::vector<Record>& items() const { return _items; }
    void setItems(std::vector<Record> items);
    void addItem(Record item) { insertItem(_items.size(), std::move(item)); }
    void insertItem(size_t index, Record item);
    void setItem(size_t index, Record item); // unknown places are passed over, also below
    void removeItem(size_t index);

    static constexpr int NONE = -1;
    int selected() const { return _selected; }
    void select(int index);
    void setSelectable(bool selectable) { _selectable = selectable; } // by the player
    Signal<int> selectionChanged;                                     // the index, or NONE

    void scrollToItem(size_t index, double seconds = 0); // as far as it takes to see all of it
    ListRow* row(size_t index) const;                    // of an item in view, else null

protected:
    Point measure() const override;
    Point placeChildren() override;
    void positionChanged() override;

private:
    struct Row {
        ListRow* control;
        bool header;
        int item; // NONE: spare
    };
    // Where the items stand: in lines behind each other, of one row or several tiles.
    struct Plan {
        bool down = true, tiled = false; // down: the lines follow each other downwards
        size_t perLine = 1;
        float breadth = 0; // room across the lines; 0: as much as they like
        Point tile;        // size of each tile; of a row: what is assumed until it is seen
        float tileGap = 0, lineGap = 0;
        Point rim;                 // left and top padding
        std::vector<float> starts; // of the lines, then the end of the last

        float along(Point p) const { return down ? p.y : p.x; }
        float across(Point p) const { return down ? p.x : p.y; }
        Point point(float across, float along) const { return down ? Point{across, along} : Point{along, across}; }
    };
    struct Range {
        size_t begin, end;
        bool operator==(const Range&) const = default;
    };

    void setMaker(bool header, RowMaker maker);
    void refill();
    void setSelected(int index);
    bool isHeader(size_t index) const { return _items[index].has("header"); }

    void plan() const;
    Point measured(size_t index) const; // with the ruler
    Range inView() const;
    void fill(Range range);
    bool learnLengths();
    void onTouch(ListRow* control, const Touch& touch);

    std::vector<Record> _items;
    std::vector<Row> _rows;
    Range _filled = {0, 0};
    mutable Plan _plan;
    mutable std::vector<Point> _sizes; // of each row, as far as it has been measured or seen
    RowMaker _makers[2];               // of rows and headers
    mutable std::unique_ptr<ListRow> _rulers[2];
    int _selected = NONE;
    bool _selectable = true;
};

}
