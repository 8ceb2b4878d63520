/*
 * Turns what the fruit tab signals into either an offer to buy or a request to eat. Nothing in the
 * hero is changed here; the request goes out and the tab is redrawn when the hero announces a
 * change.
 */
#pragma once
#include "game/features/training/HerosTrainFruitView.h"
#include "game/services/core/QuickBuySignal.h"
#include "game/services/tables/HeroTables.h"
#include "game/toolkit/pages/HeroPageMediator.h"

namespace game::training
{

// Sends a request each time the hero eats, and offers more fruits when none are left.
class HerosTrainFruitMediator : public pages::HeroPageMediator<HerosTrainFruitView>
{
protected:
    void onView(int code, const engine::Payload& payload, heroes::HeroVO&) override
    {
        // An offer ends here, so stepDone() follows only a request that was sent.
        if (code == ViewSignal::TYPE_QUICKLY_GET_ITEM) return _quickBuy->offer(payload.integer());
        if (code != ViewSignal::TYPE_BTN_USE) return;
        // The payload must be a fruit with a table row, since both are dereferenced at once. The
        // row also carries the count to eat, in `useCount`.
        const tables::TBLHeroDevilFruitVO& row = *payload.as<heroes::DevilFruitVO>()->tbl;
        _requests->send(network::GatewayReqSignal::TYPE_HERO_USE_DEVIL_FRUIT, {row.heroId, row.fruitId, row.useCount});
        stepDone();
    }

private:
    engine::Inject<QuickBuySignal> _quickBuy;
};

}
