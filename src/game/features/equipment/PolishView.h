#pragma once
#include "game/features/equipment/WorkbenchView.h"

namespace engine
{
class Check;
}

namespace game::equipment
{

// Rerolls the properties of a piece, except the locked ones. A press on a lock raises TYPE_CHECK_CHANGE with the property's key.
class PolishView : public WorkbenchView
{
public:
    PolishView() : WorkbenchView({"uiplayer_polish", "装备品质达到暗金才可洗炼", "洗炼材料不足", ViewSignal::TYPE_BTN_XI_LIAN}) {}

    std::optional<Piece::Price> price() const override { return piece()->polishPrice(); }

protected:
    void buildProperties() override;
    void showProperties(bool samePiece) override;

private:
    struct Row {
        std::string key; // of the property that it shows; empty: the row is free
        engine::Check* lock = nullptr;
    };
    engine::Check* makeLock(const std::string& button);
    void seat(const Properties& properties);
    void showLocks();

    std::array<Row, 5> _rows;
};

}
