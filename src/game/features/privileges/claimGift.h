#pragma once
#include "game/mirror/gifts/GiftModel.h"
#include "game/toolkit/ui/FlyWordModel.h"

namespace game::privileges
{

// Claims a gift. Once the server grants it, the names of its items rise over the stage, even if the panel has closed.
inline void claimGift(const gifts::GiftVO& gift, engine::Callback<> then = {})
{
    auto& gains = engine::Injector::current().get<ui::FlyWordModel>();
    const auto granted = [&gains, &gift, then] {
        gains.flyGetItem(gift.reward.gains());
        then();
    };
    engine::Injector::current().get<gifts::GiftModel>().claim(gift, {&gains, granted});
}

}
