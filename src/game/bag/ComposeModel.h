#pragma once
#include "engine/base/Injector.h"
#include "game/state/BagVO.h"

#include <map>

namespace game
{
class BagCells;
}
namespace game::tables
{
class StcItemComposeModel;
struct TBLItemComposeVO;
}

namespace game::bag
{

// A recipe, and whether the bag holds what it takes.
class ComposeVO : public VOBase
{
public:
    ComposeVO(const tables::TBLItemComposeVO& row, BagCells& cells);

    const tables::Found<tables::TBLItemComposeVO> tbl;
    bool canCompose() const { return _canCompose; }

private:
    void onMaterial(int code);
    void check();

    std::array<Child<BagVO>, 5> _items;
    bool _canCompose = false;
};

// All recipes, made at the first question and kept.
class ComposeModel
{
public:
    ComposeVO* getComposeByID(int id); // null where there is no such recipe

private:
    std::map<int, std::unique_ptr<ComposeVO>> _recipes;
    engine::Inject<tables::StcItemComposeModel> _rows;
    engine::Inject<BagCells> _cells;
};

}
