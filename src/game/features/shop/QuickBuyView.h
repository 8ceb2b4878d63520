#pragma once
#include "game/toolkit/ui/UILayerScreen.h"

namespace game
{
class BagVO;
}
namespace game::tables
{
struct TBLItemSourceVO;
}
namespace game::ui
{
class Flip6;
}

namespace game::shop
{

// Lists the ways to get an item, and sells it if it is for sale. The mediator calls either showRoutes() or showSale().
class QuickBuyView : public ui::UILayerScreen
{
public:
    void showRoutes(BagVO& item, const tables::TBLItemSourceVO& source);
    void showSale(BagVO& item, const tables::TBLItemSourceVO& source, bool forCoins, int price);
    void updatePrice(int most, int64_t credit); // only after showSale()
    int count() const;

protected:
    void addToStage() override { signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE); }

private:
    void showDlg(const char* layout, const tables::TBLItemSourceVO& source);
    void showTotal();

    ui::Flip6* _count = nullptr;
    int _price = 0;
};

}
