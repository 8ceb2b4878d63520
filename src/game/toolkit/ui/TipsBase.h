#pragma once
#include "engine/controls/Box.h"
#include "game/services/core/ViewSignal.h"

namespace engine
{
class Button;
struct Key;
}

namespace game::ui
{

// Base of the tips: a panel that a touch on its target opens in the middle of the stage, and the next touch closes. It builds its
// content once, at its first showing; its mediator fills it at each.
//
// The owner of a tip holds it as a TipsPtr, which ends it on the layer or off it. A view hangs one on a control of its layout with
// UIView::tips().
class TipsBase : public engine::Box
{
public:
    TipsBase();
    void setTarget(engine::DisplayObject* target); // before the data

    engine::Payload data() const { return _data.get(); }           // nothing once its object has ended
    void setData(const engine::Payload& data);                     // without data it never opens
    virtual void updateData(bool ranges = false) { (void)ranges; } // shows the data
    void renew();

    ViewSignal signal; // TYPE_DATA_CHANGE, TYPE_CTRL_DOWN and TYPE_CTRL_UP, for the mediator

    struct End {
        void operator()(TipsBase* tips) const;
    };

protected:
    virtual void createTips() = 0; // the content, with createDefaultPrimary()
    // The main panel with its frame and the close button. 0: as wide as its content.
    void createDefaultPrimary(float minWidth = 300);
    engine::Box* _tipsPrimary = nullptr; // where the content goes

    void initialize() override;
    void removeFromStage() override;
    void arranged() override;

private:
    void onTarget(const engine::Touch& touch);
    void onTouch(const engine::Touch& touch);
    void open();
    void onLeft(engine::DisplayObject& object);
    void onKey(const engine::Key& key, bool down);
    void onKeyDown(const engine::Key& key) { onKey(key, true); }
    void onKeyUp(const engine::Key& key) { onKey(key, false); }

    engine::Weak<engine::DisplayObject> _target;
    engine::KeptPayload _data;
    bool _ctrlKey = false;
};
using TipsPtr = std::unique_ptr<TipsBase, TipsBase::End>;

}
