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

// Base of the tips: a panel in the middle of the stage. A touch on its target opens it; the next touch on the target or on the tip closes
// it. It builds its content once, at its first showing; its mediator fills it at each showing.
//
// A TipsPtr owns it. A view adds a tip to one of its controls with UIView::tips().
class TipsBase : public engine::Box
{
public:
    TipsBase();
    void setTarget(engine::DisplayObject* target); // to be called before setData()

    engine::Payload data() const { return _data.get(); }           // nothing once its object has ended
    void setData(const engine::Payload& data);                     // without data it never opens
    virtual void updateData(bool ranges = false) { (void)ranges; } // shows the data; `ranges`: also the possible range of each attribute
    void renew();

    ViewSignal signal; // TYPE_DATA_CHANGE, TYPE_CTRL_DOWN and TYPE_CTRL_UP, for the mediator

    void putBack(); // moves it from the tips layer back to its TipsPtr

protected:
    virtual void createTips() = 0; // builds the content, in the panel of createDefaultPrimary()
    // The main panel with its frame and the close button. `minWidth` 0: as wide as its content.
    void createDefaultPrimary(float minWidth = 300);
    engine::Box* _tipsPrimary = nullptr; // where the content goes

    void initialize() override;
    void removeFromStage() override;
    void arranged() override;

private:
    friend class TipsPtr;
    void onTarget(const engine::Touch& touch);
    void onTouch(const engine::Touch& touch);
    void open();
    void onLeft(engine::DisplayObject& object);
    void onKey(const engine::Key& key, bool down);
    void onKeyDown(const engine::Key& key) { onKey(key, true); }
    void onKeyUp(const engine::Key& key) { onKey(key, false); }

    engine::Weak<engine::DisplayObject> _target;
    engine::KeptPayload _data;
    engine::Container* _shelf = nullptr;
    bool _ctrlKey = false;
};

// Owns a tip, whether it is open or closed. A closed tip stands on a shelf, a container off the stage; an open one stands in the tips
// layer. It ends with this handle in either place.
class TipsPtr
{
public:
    TipsPtr(std::nullptr_t = {}) {}
    explicit TipsPtr(std::unique_ptr<TipsBase> tip);
    TipsPtr(TipsPtr&& other) noexcept { *this = std::move(other); }
    TipsPtr& operator=(TipsPtr&& other) noexcept;
    ~TipsPtr() { reset(); }
    void reset();

    TipsBase* get() const { return _tip.get(); }
    TipsBase* operator->() const { return get(); }
    TipsBase& operator*() const { return *get(); }
    explicit operator bool() const { return get(); }

private:
    std::unique_ptr<engine::Container> _shelf;
    engine::Weak<TipsBase> _tip;
};

}
