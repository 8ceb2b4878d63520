#pragma once
#include "engine/base/Injector.h"

namespace engine
{
class Record;
}
namespace game::tables
{
class StcGiftModel;
class STCDataGet;
}
namespace game::ui
{
class FlyWordModel;
class UILayerSignal;
}

namespace game::settings
{

class SettingSignal;

// Takes the replies to the codes that the player redeems.
class SettingModel : public engine::Listener
{
public:
    void giftCDKeyReturn(const engine::Record& reply); // the code's rewards are in the bag
    void penCodeReturn(const engine::Record& reply);   // the code's rewards come by mail

private:
    bool refused(const engine::Record& reply);

    engine::Inject<SettingSignal> _signal;
    engine::Inject<tables::StcGiftModel> _gifts;
    engine::Inject<tables::STCDataGet> _items;
    engine::Inject<ui::FlyWordModel> _flyWords;
    engine::Inject<ui::UILayerSignal> _panels;
};

}
