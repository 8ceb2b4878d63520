#pragma once
#include "game/services/network/GatewayReqSignal.h"
#include "game/toolkit/ui/UILayerSignal.h"

#include <optional>

namespace game::player
{
class PlayerCountsVO;
}
namespace game::tables
{
struct TBLVIPDetailVO;
}

namespace game::shop
{

// What diamonds buy a few times a day, at a rising price: silver coins, or skill points.
struct Goods {
    struct Price {
        int costGold, amount;
        double bangRate; // the chance that the amount is multiplied
    };

    ui::UILayerSignal::Code panel;
    const char *layout, *name;
    const char* icon; // in the list of purchases; null: the document's own
    network::AnsweredRequest<0> request;
    std::optional<Price> (*price)(int ordinal); // `ordinal`: which purchase of the day, from 1
    int (*allowance)(const tables::TBLVIPDetailVO& level);
    int (*used)(const player::PlayerCountsVO& today);

    static const Goods COINS, SKILL_POINTS;
};

}
