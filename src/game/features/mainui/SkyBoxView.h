#pragma once
#include "engine/wiring/Wiring.h"

namespace game::network
{
class ServerTimeModel;
class ServerTimeSignal;
}
namespace game::ui
{
class AsyncImage;
}

namespace game::mainui
{

// The sky and the land behind the main screen, by day or by night. The sky drifts.
class SkyBoxView : public engine::Container
{
public:
    enum Look { NONE, DAY, NIGHT };
    void showDay(Look look);

protected:
    void initialize() override;
    void addToStage() override { drift(); }
    void removeFromStage() override;

private:
    void drift();

    engine::Container* _sky = nullptr;
    std::array<ui::AsyncImage*, 3> _pictures{}; // side by side
    ui::AsyncImage* _land = nullptr;
    Look _look = NONE;
};

// Tells day from night by the server's clock.
class SkyBoxMediator : public engine::Mediator<SkyBoxView>
{
public:
    void initialize() override;
    static SkyBoxView::Look lookAt(double milliseconds); // in the device's time zone
    static std::vector<const char*> picturesNow();       // the images of sky and land, to load them in advance

private:
    engine::Inject<network::ServerTimeModel> _time;
    engine::Inject<network::ServerTimeSignal> _timeSignal;
};

}
