/*
 * Shows a layout document in a view and binds what is attached to it to the view's stay on the
 * stage. A build method makes the container first; get(), place(), press() and the others then
 * look up controls in it. Unless _keepsContent is set, leave() drops the container, tips and
 * placed widgets, so the view has to be built again at its next showing.
 */
#include "game/toolkit/ui/UIView.h"

#include "engine/base/Log.h"
#include "engine/display/Image.h"
#include "engine/display/TapFilter.h"
#include "game/services/resources/ResMgr.h"
#include "game/services/resources/UIConfigModel.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/ui/TipsMgr.h"

namespace game::ui
{

using namespace engine;

void UIView::build(const std::string& layout)
{
    std::unique_ptr<Control> root = CindralUIParser::loadControlByJson(resources::UIConfigModel::getByName(layout));
    _layoutMissing = !root;
    // An empty box takes the document's place under the same name, so container() still answers.
    // The flag keeps standIn() from logging each control that is then missing as well.
    if (_layoutMissing) {
        root = std::make_unique<Box>();
        root->setName(layout);
    }
    setContainer(std::move(root));
}

void UIView::setContainer(std::unique_ptr<Control> root)
{
    // A second build replaces the earlier document instead of lying on top of it.
    remove(_container);
    _container = add(std::move(root));
    _container->move(0, 0);
}

void UIView::buildOnce(const std::string& layout)
{
    keepContent();
    build(layout);
}

void UIView::becomeDialog()
{
    setBackground(shade(0.65f));
    setLayout({.kind = Layout::ROW, .align = Align::CENTRE, .valign = VAlign::MIDDLE});
}

void UIView::buildDialog(const std::string& layout)
{
    becomeDialog();
    build(layout);
}

void UIView::buildDialog(std::unique_ptr<Control> root)
{
    becomeDialog();
    setContainer(std::move(root));
}

void UIView::join(Stage* stage)
{
    if (TapFilter::isPanel && TapFilter::isPanel(*this)) TipsMgr::closeTip(); // an open tip belongs to what this panel covers
    // Sets aside what was subscribed before the view came to the stage, as in the constructor, so
    // that the clearing in leave() does not reach it.
    if (!_keepsContent) _lasting = exchangeLife(nullptr);
    Box::join(stage);
}

void UIView::leave()
{
    Box::leave();
    if (_keepsContent) return;
    // This pointer and the keys of both maps refer to controls that removeAll() takes away, so
    // they are cleared before it.
    _container = nullptr;
    _tips.clear();
    _placed.clear();
    removeAll();
    exchangeLife(std::move(_lasting));
}

void UIView::endAll()
{
    // If the view ends while it is on the stage, the callbacks set aside have to end too, and Box
    // does not know of them.
    _lasting.reset();
    Box::endAll();
}

// No control of a document has such a name.
static std::string nameOfStandIn(std::string_view path)
{
    return "missing " + std::string(path);
}

DisplayObject* UIView::standIn(std::string_view path) const
{
    return _container ? _container->child(nameOfStandIn(path)) : nullptr;
}

Control* UIView::standIn(std::string_view path, const Control* found, std::unique_ptr<Control> made)
{
    if (!_container) throw std::logic_error("view: nothing is built yet");
    if (!_layoutMissing) Log::error("layout ", _container->name(), ": ", path, found ? " is another kind of control" : " is missing");
    made->setName(nameOfStandIn(path));
    made->setVisible(false);
    made->setInLayout(false);
    return _container->add(std::move(made));
}

void UIView::fill(Control& box, std::unique_ptr<DisplayObject> widget)
{
    ControlFactory::disposeBackground(box);
    widget->setSize(box.width(), box.height());
    // At the first filling of a box, operator[] makes an empty entry. Later the entry leads to the
    // widget placed before, which goes before the new one comes.
    Weak<DisplayObject>& placed = _placed[&box];
    box.remove(placed.get());
    placed = box.add(std::move(widget));
}

void UIView::press(std::string_view button, int code, const Payload& payload)
{
    // The press comes long after this call, when a temporary such as the default payload is gone,
    // hence KeptPayload.
    get<Button>(button)->triggered.add(this, [this, code, kept = KeptPayload(payload)](Button&) { signal.dispatch(code, kept.get()); });
}

Label* UIView::html(std::string_view label)
{
    auto* l = get<Label>(label);
    l->setFormat(ControlFactory::labelTextRendererFactory());
    return l;
}

void UIView::write(std::string_view label, const std::string& text)
{
    get<Label>(label)->setText(text);
}

void UIView::picture(std::string_view box, const std::string& index)
{
    ControlFactory::setPicture(*get(box), index);
}

void UIView::ornament(std::string_view box, const std::string& index)
{
    if (has(box) && resources::ResMgr::has(index)) picture(box, index);
}

}
