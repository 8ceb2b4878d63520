#pragma once
#include "engine/controls/Button.h"
#include "engine/controls/Label.h"
#include "game/services/core/ViewSignal.h"
#include "game/toolkit/ui/CindralUIParser.h"
#include "game/toolkit/ui/TipsBase.h"

#include <map>

namespace game::ui
{

// Base of what a layout document shows: screens, and the cells and dialogs in them.
//
//   void MailView::addToStage()
//   {
//       build("mail3");                                  // the document
//       _list = place<ScrollContainer>("scrrongqi");     // our widget in a placeholder box
//       press("btnClose", ViewSignal::TYPE_BTN_CLOSE);
//       signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE); // the mediator is already listening
//   }
//
// All that is built or begun while the view stands on the stage ends when it leaves: controls, textures, subscriptions, timers,
// tweens. What the constructor subscribed to stays.
class UIView : public engine::Box
{
public:
    ViewSignal signal; // to its mediator

    engine::Control* container() const { return _container; } // the root of the document; it bears the document's name

protected:
    // Puts the document at 0, 0. If it is missing or broken, a line in the log says so, and the view stays empty.
    void build(const std::string& layout);
    void buildDialog(const std::string& layout);             // in the middle of the view, which is dark behind it
    void buildDialog(std::unique_ptr<engine::Control> root); // the same, with controls made in code
    // To be called in the constructor or initialize(). After that the view keeps everything when it leaves the stage.
    void buildOnce(const std::string& layout);
    void keepContent() { _keepsContent = true; }

    // A control of the document, by its name or a path like "hero.hero01". Never null: if there is none of that kind, a line in the log
    // says so, and a hidden one stands in.
    template<class T = engine::Control>
    T* get(std::string_view path)
    {
        engine::Control* found = CindralUIParser::getMultilayerControl(_container, path);
        if (T* control = dynamic_cast<T*>(found)) return control;
        if (T* before = dynamic_cast<T*>(standIn(path))) return before;
        return static_cast<T*>(standIn(path, found, CindralUIParser::makeBare<T>()));
    }

    bool has(std::string_view path) const { return CindralUIParser::getMultilayerControl(_container, path); }

    // Puts a widget into a placeholder box, at the box's size, in place of its image and of the widget placed before.
    template<class T>
    T* place(std::string_view path, std::unique_ptr<T> widget)
    {
        T* w = widget.get();
        fill(*get(path), std::move(widget));
        return w;
    }
    template<class T, class... Args>
    T* place(std::string_view path, Args&&... args)
    {
        return place(path, std::make_unique<T>(std::forward<Args>(args)...));
    }

    void press(std::string_view button, int code, const engine::Payload& payload = {}); // dispatches the code on `signal`
    engine::Label* html(std::string_view label);                                        // makes the label show HTML
    // A tip that a touch on the control opens, in place of the one before: tips<DescTips>("btnHelp", html)
    template<class T>
    T* tips(std::string_view target, const engine::Payload& data)
    {
        auto made = std::make_unique<T>();
        T* t = made.get();
        tips(target, TipsPtr(std::move(made)));
        t->setTarget(get(target));
        t->setData(data);
        return t;
    }
    void tips(std::string_view target, TipsPtr made) { _tips[get(target)] = std::move(made); } // must have its target and data; null: none
    void write(std::string_view label, const std::string& text);
    void picture(std::string_view box, const std::string& index);  // gives a control another image
    void ornament(std::string_view box, const std::string& index); // the same, but does nothing if the control or the image is missing

    void join(engine::Stage* stage) override;
    void leave() override;
    void endAll() override;

private:
    void becomeDialog();
    void setContainer(std::unique_ptr<engine::Control> root);
    engine::DisplayObject* standIn(std::string_view path) const; // the one made for a missing control, or null
    engine::Control* standIn(std::string_view path, const engine::Control* found, std::unique_ptr<engine::Control> made);
    void fill(engine::Control& box, std::unique_ptr<engine::DisplayObject> widget);

    engine::Control* _container = nullptr;
    bool _keepsContent = false, _layoutMissing = false;
    std::map<const engine::Control*, TipsPtr> _tips;                               // by their targets
    std::map<const engine::Control*, engine::Weak<engine::DisplayObject>> _placed; // by their boxes
    std::shared_ptr<const void> _lasting; // keeps the callbacks that go on while the view is off the stage, see exchangeLife()
};

}
