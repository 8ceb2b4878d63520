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
    BagVO* const showItem;                                              // the product
    BagVO* item(int slot) const { return _items[size_t(slot - 1)]; }    // null where the recipe has no such material
    bool itemShowQuick(int slot) const { return _quick[size_t(slot)]; } // whether to offer a way to get more

    bool canCompose() const { return _canCompose; } // the materials are there; silver is not asked for
    int composeCount() const { return int(std::min<double>(_rawCount, MOST)); }
    double rawCount() const { return _rawCount; } // however many; the greatest number where nothing is needed

    void checkCanCompose(bool notify = false);
    void silverChanged(); // announced where it changes how often

private:
    void onMaterial(int code, const engine::Payload&);
    void announce();
    double count() const;

    const MoneyVO& _money;
    std::array<BagVO*, SLOTS> _items;         // which live as long as the recipe
    std::bitset<SLOTS + 1> _quick, _canQuick; // whose material quick buy knows
    bool _canCompose = false;
    double _rawCount = 0;
};

// All recipes, made at the first question and kept.
class ComposeModel : public engine::Listener
{
public:
    using Recipes = std::vector<ComposeVO*>;

    void initialize();

    ComposeVO* getComposeByID(int id); // null where there is no such recipe
    Recipes getAll();
    // Of a tab, for heroes of that quality in all; in the order of their ids.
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
