#pragma once
#include "engine/wiring/Wiring.h"
#include "game/toolkit/ui/TipsBase.h"

namespace engine
{
class Label;
}

namespace game
{
class BagVO;
}

namespace game::ui
{

class AsyncImage;

// The tip of a help button: one text in HTML.
class DescTips : public TipsBase
{
public:
    void updateData(bool ranges = false) override;

protected:
    void createTips() override;

private:
    engine::Label* _label = nullptr;
};

// The mediator of tips that only show their data.
template<class Tips>
class TipsMediator : public engine::Mediator<Tips>
{
public:
    void initialize() override { this->view->updateData(); }
};

// The icon of an item in its tip, in the frame of its quality, with a mark if the item is worn.
class TipsIcon : public engine::Box
{
public:
    TipsIcon();
    void updateIcon(const BagVO& cell);

private:
    AsyncImage *_frame, *_icon, *_worn;
};

}
