#pragma once
#include "engine/base/Payload.h"

#include <string>

namespace engine
{
class Label;
}
namespace game::player
{
class PlayerVO;
}

namespace game::mainui
{

class MainUILayer;

// The player's silver coins and diamonds. Each number counts up or down to a new amount.
class MoneyInfo : public engine::Listener
{
public:
    explicit MoneyInfo(MainUILayer& screen);
    void setData(player::PlayerVO* player); // also shows this player's later changes; null: ends that

private:
    struct Amount {
        engine::Label* label;
        std::string (*text)(double);
        double shown = 0;

        void show(double value);
        void countTo(double value); // from what it shows, even while it is still counting
    };
    void onMoney(int code, const engine::Payload& money);

    MainUILayer& _screen;
    Amount _coins, _diamonds;
};

}
