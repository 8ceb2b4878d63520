#pragma once
#include "engine/base/Injector.h"
#include "game/mirror/state/BagVO.h"

namespace game
{
class BagCells;
}
namespace game::tables
{
struct StcItemPlayerValueModel;
struct StcItemRefineModel;
struct StcItemRefreshModel;
struct TBLItemPlayerValueVO;
struct TBLVIPDetailVO;
}

namespace game::player
{

class PlayerVipVO;

// A piece of the player's equipment that is polished and refined: its locks, and what either costs. It announces new properties
// as TYPE_STRENGHTEN_ADD_PROP_CHANGE.
class StrengthenEquipVO : public VOBase
{
public:
    struct Price {
        struct Material {
            BagVO* cell = nullptr; // null: the price does not use this one
            int count = 0;
        };
        std::array<Material, 4> materials;
        double coins = 0;

        bool materialsHeld() const;
    };

    static bool accepts(const BagVO* cell); // it holds a piece of the highest quality

    BagVO* bagVO() const { return _bagVO.get(); } // the cell or slot that holds it
    void setBagVO(BagVO& cell);
    const Properties& properties() const;             // the additional ones
    double maximum(const PropertyVO& property) const; // not a number where the attribute has no range

    // Polishing. There is no price if the tables have no row for it.
    tables::Found<tables::TBLVIPDetailVO> vipVO;
    const std::vector<std::string>& arrPropLock() const { return _locks; }
    bool isPropLock(std::string_view key) const;
    std::string addLockProp(std::string_view key); // returns why it is refused, or ""
    void removeLockProp(std::string_view key);
    std::optional<Price> polishPrice() const; // with the locks as they are

    // Refining. There is no price for a property at its maximum.
    std::string refineProp;                                             // the key of the property that was asked for last
    std::optional<Price> refinePrice(const PropertyVO* property) const; // to reach the property's maximum; for null, only the materials
    double getRefineProgress() const;                                   // 1 for five properties at their maximum

private:
    void onItem(int code);
    double shareLeft(const PropertyVO& property) const; // the part of its range that is still to gain; not a number without a range
    Price priceOf(const auto& row) const;

    engine::Weak<BagVO> _bagVO;
    Child<ItemVO> _item{this, &StrengthenEquipVO::onItem};
    tables::Found<tables::TBLItemPlayerValueVO> _ranges;
    std::vector<std::string> _locks;

    engine::Inject<BagCells> _cells;
    engine::Inject<PlayerVipVO> _vip;
    engine::Inject<tables::StcItemRefreshModel> _polishRows;
    engine::Inject<tables::StcItemRefineModel> _refineRows;
    engine::Inject<tables::StcItemPlayerValueModel> _values;
};

}
