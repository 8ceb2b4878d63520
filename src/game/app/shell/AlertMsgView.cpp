/*
 * Shows a question with an optional checkbox and the buttons for yes and no. The dialog is built
 * once, in the constructor; each time it comes on the stage, the mediator fills it from the model.
 * A tap hides the dialog and calls the model's matching callback with the state of the checkbox.
 * The tutorial is told to go on when the dialog has opened and again when it is answered.
 */
#include "game/app/shell/AlertMsgView.h"

#include "engine/controls/Label.h"
#include "engine/controls/Panel.h"
#include "engine/controls/ScrollContainer.h"
#include "engine/controls/ThemeSkins.h"
#include "engine/controls/ToggleButton.h"
#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/ui/StyleSheetMgr.h"

namespace game::shell
{

using namespace engine;

static constexpr Point PANEL{620, 380}, QUESTION{500, 216};
static constexpr float HIGHEST_QUESTION = 500; // a longer one scrolls

// Some questions use dark colours that are meant for a light panel. This panel is dark, so it shows them in a light colour.
static const StyleSheet& questionStyle()
{
    // Built once, at the first call, and then shared by the dialogs.
    static const StyleSheet sheet([](std::string_view name) -> std::optional<TextStyle> {
        const TextStyle* known = ui::StyleSheetMgr::style().find(name);
        if (!known) return std::nullopt;
        TextStyle style = *known;
        const Colour c = style.colour;
        // The weights 2, 5 and 1 add up to 8, so the limit is the brightness of a grey of 90.
        // 0x1b2233 gives 2*27 + 5*34 + 51 = 275, below 720, and turns cream; 0x19e119 gives 1200
        // and stays. Pure red, at 510, also turns cream.
        if (2 * (c >> 16) + 5 * (c >> 8 & 255) + (c & 255) < 8 * 90) style.colour = palette::CREAM;
        return style;
    });
    return sheet;
}

static void slate(Button& button)
{
    button.setSkin(Button::UP, themeSkin(ThemeSkin::TAB));
    button.setSkin(Button::DOWN, themeSkin(ThemeSkin::TAB_DISABLED));
    button.setSkin(Button::HOVER, themeSkin(ThemeSkin::TAB_HOVER));
}

AlertMsgView::AlertMsgView()
{
    setName("alert"); // the tutorial finds the dialog by this name, and its button by "ok"
    keepContent();

    auto made = std::make_unique<Panel>("提 示");
    // Taken before the move, as buildDialog becomes the owner and `made` is empty afterwards.
    Panel& panel = *made;
    buildDialog(std::move(made));
    panel.setMinSize(PANEL.x, PANEL.y);
    slate(addButton(*panel.header->right, "close", "×", {40, 36}, ViewSignal::TYPE_BTN_CLOSE));
    Box& body = *panel.body;
    body.setLayout({.kind = Layout::COLUMN, .gap = 16, .align = Align::CENTRE, .valign = VAlign::BOTTOM});
    _question = body.make<ScrollContainer>();
    // The question area grows with its content from 216 to 500 high.
    _question->setMinSize(QUESTION.x, QUESTION.y);
    _question->setMaxSize(QUESTION.x, HIGHEST_QUESTION);
    _question->setLayout({.kind = Layout::COLUMN, .gap = 16, .align = Align::CENTRE, .valign = VAlign::MIDDLE});
    _text = _question->add(ui::ControlFactory::labelFactory());
    _text->setFormat(questionStyle());
    _text->setWidth(QUESTION.x);
    _text->setWordWrap(true);
    _text->setTouchable(false);

    Box* buttons = body.make<Box>();
    buttons->setLayout({.kind = Layout::ROW, .gap = 64});
    // Sends the same code as the × in the header, so both count as a refusal.
    slate(addButton(*buttons, "cancel", "取 消", {138, 42}, ViewSignal::TYPE_BTN_CLOSE));
    addButton(*buttons, "ok", "确 定", {138, 42}, ViewSignal::TYPE_BTN_OK);
}

Button& AlertMsgView::addButton(Box& to, const char* name, const char* caption, Point size, int code)
{
    auto* button = to.make<Button>(caption);
    button->setName(name);
    button->setSize(size.x, size.y);
    button->triggered.add(this, [this, code](Button&) { signal.dispatch(code); });
    return *button;
}

void AlertMsgView::addToStage()
{
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
    // Sent a little after the first signal, which has the mediator fill in the question.
    after(Milliseconds(50), [this] { signal.dispatch(ViewSignal::TYPE_START_SHOW); });
}

void AlertMsgView::setContent(const std::string& html)
{
    _text->setText(html);
}

void AlertMsgView::showCheckBox(bool show, const std::string& caption)
{
    // The view outlives a question, so the checkbox of the last one has to go before another is
    // added.
    if (_check) _check->removeFromParent();
    if (show) _check = _question->add(ui::ControlFactory::check(caption));
}

bool AlertMsgView::isCheck() const
{
    return _check && _check->selected();
}

void AlertMsgMediator::onView(int code, const Payload&)
{
    using guide::GuideCmdSignal;
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE:
        view->showCheckBox(_model->showCheck, _model->chkTitle);
        view->setContent(_model->content);
        _model->showing = true;
        return;
    case ViewSignal::TYPE_BTN_OK:
    case ViewSignal::TYPE_BTN_CLOSE: {
        // Hidden first: the answer may lead to the next question.
        const AlertMsg::Answer answer = code == ViewSignal::TYPE_BTN_OK ? _model->cbOK : _model->cbCancel;
        // Read before the dialog is hidden, like the callback, which is copied: the next question
        // may replace the one in the model while the answer still runs.
        const bool checked = view->isCheck();
        _signal->dispatch(AlertMsgSignal::TYPE_SHOW_ALERT, false);
        // A question may come without a callback for this button; it is then just closed.
        if (answer) answer(checked);
        break;
    }
    }
    // Reached after an answer and also by TYPE_START_SHOW, which has no case of its own. The
    // return above keeps TYPE_ADDED_TO_STAGE from getting here, so the tutorial moves on only once
    // the delay is over.
    _guide->doSignal(GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT);
}

}
