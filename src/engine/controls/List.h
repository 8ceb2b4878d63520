#pragma once
#include "engine/base/Record.h"
#include "engine/controls/ScrollContainer.h"
#include "engine/controls/TextFormat.h"

namespace engine
{

// Shows items, one a row or tile. Only the rows in view exist, so that the number of items hardly matters. The layout says how they stand;
// rows take the whole breadth of the list, tiles are all as large as the first one. An item with a "header" is a heading: it is shown by a
// control from setHeaders(), and cannot be selected.
class List : public ScrollContainer
{
public:
    // Shows the "text" or "header" of the items, the selected one on a golden ground.
    explicit List(const TextFormat& rows = {}, const TextFormat& headers = {});
    ~List() override;

    // Replaces the rows by other controls. Each is made once and shows one item after another. The list also measures with one that never
    // joins the stage, so a row must be complete after its constructor.
    template<std::derived_from<Control> Row>
    using Show = std::function<void(Row&, const Record& item, bool selected)>;
    template<std::derived_from<Control> Row>
    void setRows(Show<Row> show, std::function<std::unique_ptr<Row>()> make = std::make_unique<Row>)
    {
        setKind(false, std::move(make),
                [show = std::move(show)](Control& c, const Record& i, bool s) { show(static_cast<Row&>(c), i, s); });
    }
    template<std::derived_from<Control> Row>
    void setHeaders(Show<Row> show, std::function<std::unique_ptr<Row>()> make = std::make_unique<Row>)
    {
        setKind(true, std::move(make), [show = std::move(show)](Control& c, const Record& i, bool s) { show(static_cast<Row&>(c), i, s); });
    }

    const std::vector<Record>& items() const { return _items; }
    void setItems(std::vector<Record> items);
    void addItem(Record item) { insertItem(_items.size(), std::move(item)); }
    void insertItem(size_t index, Record item);
    void setItem(size_t index, Record item); // an unknown index is ignored, also by removeItem()
    void removeItem(size_t index);

    static constexpr int NONE = -1;
    int selected() const { return _selected; }
    void select(int index);                                           // a header or an unknown index stands for NONE
    void setSelectable(bool selectable) { _selectable = selectable; } // by the player
    Signal<int> selectionChanged;                                     // the index, or NONE

    void scrollToItem(size_t index, double seconds = 0); // as far as it takes to see all of it
    Control* row(size_t index) const;                    // of an item in view at the last layout, else null

protected:
    Point measure() const override;
    Point placeChildren() override;
    void positionChanged() override;

private:
    struct Row {
        Control* control;
        bool header;
        int item; // NONE: spare
    };
    struct Kind {
        std::function<std::unique_ptr<Control>()> make;
        Show<Control> show;
        mutable std::unique_ptr<Control> ruler; // measures items; never on the stage
    };
    // The positions of the items. They form lines, each of one row or of several tiles.
    struct Plan {
        bool down = true, tiled = false; // down: the lines follow each other downwards
        size_t perLine = 1;
        float breadth = 0; // room for each line, in the direction of across(); 0: as much as the items need
        Point tile;        // size of each tile, or the size assumed for a row that is not measured yet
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

    void setKind(bool header, std::function<std::unique_ptr<Control>()> make, Show<Control> show);
    void refill();
    bool isHeader(size_t index) const { return _items[index].has("header"); }

    void plan() const;
    Point measured(size_t index) const; // with the `ruler` of the item's kind
    Range inView() const;
    void fill(Range range);
    bool learnLengths();
    void onTouch(Control* control, const Touch& touch);

    std::vector<Record> _items;
    std::vector<Row> _rows;
    Range _filled = {0, 0};
    mutable Plan _plan;
    mutable std::vector<Point> _sizes; // of each item's row; 0 by 0 until it has been measured
    Kind _kinds[2];                    // of rows and headers
    int _selected = NONE;
    bool _selectable = true;
};

}
