#pragma once
#include "game/features/equipment/WorkbenchView.h"

namespace engine
{
class List;
}

namespace game::equipment
{

// Raises the selected property of a piece towards its maximum.
class RefineView : public WorkbenchView
{
public:
    RefineView() : WorkbenchView({"uiplayer_refine", "装备品质达到暗金才可精炼", "精炼材料不足", ViewSignal::TYPE_BTN_JING_LIAN}) {}

    std::optional<Piece::Price> price() const override { return piece()->refinePrice(selected()); }
    std::string_view target() const override;

protected:
    void buildProperties() override;
    void showProperties(bool samePiece) override;

private:
    const PropertyVO* propertyAt(int row) const; // null if the row is empty
    const PropertyVO* selected() const;
    void onSelection(int row);

    engine::List* _list = nullptr;
    int _rowWithMaximum = -1; // the row that also shows how high its property can be; -1: none
};

}
