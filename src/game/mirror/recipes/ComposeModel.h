#pragma once
#include "engine/base/Injector.h"
#include "game/mirror/state/BagVO.h"

#include <bitset>
#include <map>

namespace game
{
class BagCells;
class MoneyVO;
}
namespace game::tables
{
class StcItemComposeModel;
struct StcItemSourceModel;
struct TBLItemComposeVO;
}

namespace game::recipes
{

class ComposeSignal;

// A recipe, and how often the bag and the purse allow it. Each change of a material is announced.
class ComposeVO : public VOBase
{
public:
    static constexpr int SLOTS = 5, MOST = 99; // materials, counted from 1; the most that one request can ask for

    ComposeVO(const tables::TBLItemComposeVO& row, BagCells& cells, const MoneyVO& money, tables::StcItemSourceModel& sources);

    const tables::Found<tables::TBLItemComposeVO> tbl;
    BagVO* const showItem;                                                   // the product
    BagVO* item(int slot) const { return _items[size_t(slot - 1)]; }         // null where the recipe has no such material
    bool itemShowQuick(int slot) const { return _offersMore[size_t(slot)]; } // whether to offer a way to get more

    bool canCompose() const { return _canCompose; } // there are enough materials; silver is not checked
    int composeCount() const { return int(std::min<double>(_rawCount, MOST)); }
    double rawCount() const { return _rawCount; } // also above MOST; the greatest double if the recipe needs nothing

    void checkCanCompose(bool notify = false);
    void silverChanged(); // announces a change if the new amount allows the recipe more or less often

private:
    void onMaterial(int code, const engine::Payload&);
    void announce();
    double count() const;

    const MoneyVO& _money;
    std::array<BagVO*, SLOTS> _items; // owned by BagCells
    std::bitset<SLOTS + 1> _offersMore;
    std::bitset<SLOTS + 1> _canQuickBuy; // the quick-buy dialog opens for this material, even if it is not sold there
    bool _canCompose = false;
    double _rawCount = 0;
};

// All recipes. They are built when first asked for, and kept.
class ComposeModel : public engine::Listener
{
public:
    using Recipes = std::vector<ComposeVO*>;

    void initialize();

    ComposeVO* getComposeByID(int id); // null where there is no such recipe
    Recipes getAll();
    // The recipes of a tab that this total quality of the heroes unlocks, in the order of their ids.
    Recipes getItemByPage(int tab, int totalQuality);
    Recipes getItemCanCompose(int tab, int totalQuality);
    void composeSuccess();

private:
    void build();

    std::map<int, std::unique_ptr<ComposeVO>> _recipes;
    engine::Inject<tables::StcItemComposeModel> _rows;
    engine::Inject<tables::StcItemSourceModel> _sources;
    engine::Inject<BagCells> _cells;
    engine::Inject<MoneyVO> _money;
    engine::Inject<ComposeSignal> _signal;
};

}
