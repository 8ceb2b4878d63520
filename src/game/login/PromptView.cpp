/*
 * Shows the progress of the login as one line of text over a shaded screen, with a retry button
 * for failures. The mediator feeds it from two signals, the mobile login flow and the login
 * itself, and passes a press of the button to the service's goOn().
 */
#include "game/login/PromptView.h"

#include "engine/display/Image.h"
#include "game/core/HTMLFormatting.h"
#include "game/login/LoginSignal.h"
#include "game/login/MobileLoginService.h"
#include "game/login/MobileLoginSignal.h"
#include "game/ui/ControlFactory.h"
#include "game/ui/EffectMovieClip.h"

namespace game::login
{

using namespace engine;

void PromptView::addToStage()
{
    setBackground(shade(.45f));
    setLayout({.kind = Layout::COLUMN, .align = Align::CENTRE, .valign = VAlign::MIDDLE});
    auto* content = make<Box>();
    content->setLayout({.kind = Layout::COLUMN, .gap = 16, .align = Align::CENTRE, .valign = VAlign::MIDDLE});

    auto* bar = content->make<Box>();
    bar->setSize(512, 56);
    bar->setBackground(shade(.55f));
    bar->setLayout({.kind = Layout::ROW, .align = Align::CENTRE, .valign = VAlign::MIDDLE});
    _text = bar->add(ui::ControlFactory::labelFactory());
    content->make<ui::EffectMovieClip>()->setMovieClip("login");
    _retry = content->add(ui::ControlFactory::normalButton("重 试", 160, 48));
    _retry->setName("btnRetry");
    _retry->triggered.add(this, [this](Button&) { signal.dispatch(ViewSignal::TYPE_BTN_OK); });
    // The state until the first message comes: a general text and nothing to retry.
    showRetry(false);
    setPrompt("正在登录服务器");
}

void PromptView::setPrompt(const std::string& text)
{
    _text->setText(HTMLFormatting::spanNode(text, "f18_#19E119_tac"));
}

void PromptView::showRetry(bool shown)
{
    _retry->setVisible(shown);
}

void PromptMediator::initialize()
{
    _flow->add(this, [this](int code, const Payload& text) {
        // Other codes of this signal are passed over before their payload is read as text.
        if (code != MobileLoginSignal::TYPE_CHANGE_PROMPT_CONTENT && code != MobileLoginSignal::TYPE_LOGIN_FAILED) return;
        view->setPrompt(text.text());
        // Set with every accepted message, so the next ordinary prompt after a failure hides the
        // button again.
        view->showRetry(code == MobileLoginSignal::TYPE_LOGIN_FAILED);
    });
    _login->add(this, [this](int code, const Payload& text) {
        // This signal changes the text alone and leaves the retry button as it was.
        if (code == LoginSignal::TYPE_STATE_PROMPT) view->setPrompt(text.text());
    });
    // The code isn't tested, so whatever else the view might dispatch would also make the login go
    // on.
    view->signal.add(this, [this](int, const Payload&) { _service->goOn(); });
}

}
