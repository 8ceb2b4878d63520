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

// The player's silver coins and diamonds. A new amount is counted to.
class MoneyInfo : public engine::Listener
{
public:
    explicit MoneyInfo(MainUILayer& screen);
    void setData(player::PlayerVO* player); // follows it from now on, and no longer the one before; null follows nobody

private:
    struct Amount {
        engine::Label* label;
        std::string (*text)(double);
        double shown = 0;

        void show(double value);
        void countTo(double value); // from what it shows, also where it is still counting
    };
    void onMoney(int code, const engine::Payload& money);

    MainUILayer& _screen;
    Amount _coins, _diamonds;
};

}
