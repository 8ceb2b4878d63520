#pragma once
#include "game/features/lottery/LotteryMediator.h"
#include "game/features/lottery/TreasureModel.h"
#include "game/features/lottery/TreasureView.h"

namespace game::tables
{
class STCDataGet;
}

namespace game::lottery
{

// Gives the screen of the turntable or the deep sea its prizes and results, and keeps the feed of wins fresh.
class TreasureMediator : public LotteryMediator
{
public:
    void initialize() override;

protected:
    TreasureMediator(TreasureModel& model, ui::UILayerSignal::Code panel, bool showsOldFeed)
        : LotteryMediator(model, panel), _model(model), _showsOldFeed(showsOldFeed)
    {
    }

private:
    void onView(int code, const engine::Payload& payload) override;
    void onLottery(int code, const engine::Payload& payload) override;
    void showFeed();
    TreasureView& screen() const { return static_cast<TreasureView&>(*view); }

    TreasureModel& _model;
    const bool _showsOldFeed; // until the new one has come
    engine::Inject<tables::STCDataGet> _items;
};

struct LuckyTurntableMediator : TreasureMediator {
    LuckyTurntableMediator()
        : TreasureMediator(engine::Injector::current().get<LuckyTurntableModel>(), ui::UILayerSignal::TYPE_SHOW_LUCK_TURNTABLE, true)
    {
    }
};

struct DeepSeaTreasureMediator : TreasureMediator {
    DeepSeaTreasureMediator()
        : TreasureMediator(engine::Injector::current().get<DeepSeaTreasureModel>(), ui::UILayerSignal::TYPE_SHOW_DEEP_SEA_TREASURE, false)
    {
    }
};

}
