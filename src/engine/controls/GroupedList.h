#pragma once
#include "engine/controls/List.h"

namespace engine
{

// A list of groups, each a record of a "header" and its "children": a heading with rows below it.
class GroupedList : public List
{
public:
    using List::List;

    void addGroup(const Record& group)
    {
        addItem(Record::map({{"header", group["header"]}}));
        for (const Record& child : group["children"].items()) addItem(child);
    }
};

}
