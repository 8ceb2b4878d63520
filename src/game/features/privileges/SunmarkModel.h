#pragma once
#include "engine/base/Injector.h"

namespace game
{
class ShowButtonSignal;
class ShowNewSignal;
class SunmarkSignal;
}
namespace game::gifts
{
class GiftModel;
class GiftVO;
}
namespace game::player
{
class PlayerVO;
}

namespace game::privileges
{

// The four gifts that the messenger platform's members are offered, and their button and dot on the main screen.
class SunmarkModel : public engine::Listener
{
public:
    void initialize();
    void init(); // shows or hides the main screen's button, and sets its dot

    gifts::GiftVO& newPlayer() const;
    gifts::GiftVO& year() const;
    gifts::GiftVO& level() const;  // the daily gift for the membership's level
    gifts::GiftVO& growup() const; // the first growth gift that can be claimed or needs a higher level, else the last
    int growupLevel() const;

private:
    size_t offeredGrowth() const;
    void tellDot();

    bool _subscribed = false;

    engine::Inject<SunmarkSignal> _signal;
    engine::Inject<gifts::GiftModel> _gifts;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<ShowButtonSignal> _buttons;
    engine::Inject<ShowNewSignal> _dots;
};

}
