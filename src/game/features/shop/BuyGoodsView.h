#pragma once
#include "game/features/shop/Goods.h"
#include "game/toolkit/ui/UILayerScreen.h"

namespace engine
{
class ScrollContainer;
}

namespace game::shop
{

// The dialog that sells goods for diamonds: the next purchase, and those made since it opened.
class BuyGoodsView : public ui::UILayerScreen
{
public:
    explicit BuyGoodsView(const Goods& goods) : goods(goods) {}

    const Goods& goods;
    void updateData(int used, int allowance, const std::optional<Goods::Price>& next);
    void updateResult(const Goods::Price& price, int times);

protected:
    void addToStage() override;

private:
    engine::ScrollContainer* _results = nullptr;
};

struct BuyCoinView : BuyGoodsView {
    BuyCoinView() : BuyGoodsView(Goods::COINS) {}
};
struct BuySkillPointView : BuyGoodsView {
    BuySkillPointView() : BuyGoodsView(Goods::SKILL_POINTS) {}
};

}
