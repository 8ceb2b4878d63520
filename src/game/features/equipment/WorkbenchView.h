#pragma once
#include "game/mirror/player/StrengthenEquipVO.h"
#include "game/toolkit/ui/UILayerScreen.h"

namespace game::cells
{
class ItemGrid;
}
namespace game::widgets
{
class MaterialSlot;
}

namespace game::equipment
{

// Base of the two pages that polish and refine: the chosen piece with its properties, the price, and the picker below them.
class WorkbenchView : public ui::UILayerScreen
{
public:
    using Piece = player::StrengthenEquipVO;
    struct Settings {
        const char *layout, *pickerHint, *shortage;
        int code; // dispatched by the button
    };

    const Settings settings;

    void updateCurrEquip(Piece* piece);                    // also shows its later changes; null: none is chosen
    virtual std::optional<Piece::Price> price() const = 0; // of one press of the button; to be called only while a piece is shown
    virtual std::string_view target() const { return {}; } // the key of the one property that a press concerns

protected:
    explicit WorkbenchView(const Settings& settings) : settings(settings) {}

    void addToStage() override;
    virtual void buildProperties() = 0;
    virtual void showProperties(bool samePiece) = 0;

    Piece* piece() const { return _piece.get(); }
    void showPrice();
    std::string lineOf(const PropertyVO& property, double tolerance) const; // ends in "(MAX)" within `tolerance` of the property's maximum

private:
    void onPiece(int code, const engine::Payload&);

    engine::Weak<Piece> _piece;
    cells::ItemGrid* _slot = nullptr;
    std::array<widgets::MaterialSlot*, 4> _materials{};
};

}
