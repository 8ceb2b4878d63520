/*
 * Shows a line of text with either a running effect or a retry button beneath it. The mediator
 * feeds the text from two signals, one for the steps before the game server and one for the login
 * to it, and passes a tap on the button to the service, which goes on from where it failed.
 */
#include "game/app/login/PromptView.h"

#include "engine/display/Image.h"
#include "game/app/login/LoginSignal.h"
#include "game/app/login/MobileLoginService.h"
#include "game/app/login/MobileLoginSignal.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/toolkit/ui/CindralFunc.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/ui/EffectMovieClip.h"

namespace game::login
{

using namespace engine;

void PromptView::addToStage()
{
    setBackground(shade(.45f));
    setLayout({.kind = Layout::COLUMN, .gap = 12, .padding = {0, 0, 0, 178}, .align = Align::CENTRE, .valign = VAlign::MIDDLE});
    auto* bar = make<Box>();
    bar->setSize(512, 32);
    bar->setBackground(shade(.55f));
    bar->setLayout({.kind = Layout::ROW, .align = Align::CENTRE, .valign = VAlign::MIDDLE});
    _text = bar->add(ui::ControlFactory::labelFactory());

    auto* below = make<Box>(); // shows either the effect or the button
    below->setSize(512, 72);
    _effect = below->make<ui::EffectMovieClip>();
    _effect->setMovieClip("login");
    _effect->setSize(72, 72);
    // Centred in the box of 512 by 72: (512 - 72) / 2 = 220.
    _effect->setX(220);
    _retry = below->add(ui::ControlFactory::normalButton("重 试", 160, 48));
    // Centred likewise: (512 - 160) / 2 = 176 across and (72 - 48) / 2 = 12 down.
    _retry->move(176, 12);
    _retry->setName("btnRetry");
    _retry->triggered.add(this, [this](Button&) { signal.dispatch(ViewSignal::TYPE_BTN_OK); });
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
    _effect->setVisible(!shown);
}

void PromptMediator::initialize()
{
    _flow->add(this, [this](int code, const Payload& text) {
        if (code != MobileLoginSignal::TYPE_CHANGE_PROMPT_CONTENT && code != MobileLoginSignal::TYPE_LOGIN_FAILED) return;
        view->setPrompt(text.text());
        // Ordinary progress after a failure hides the button again and brings back the effect.
        view->showRetry(code == MobileLoginSignal::TYPE_LOGIN_FAILED);
    });
    _login->add(this, [this](int code, const Payload& text) {
        // Changes the text alone, so the button or the effect stays as it was.
        if (code == LoginSignal::TYPE_STATE_PROMPT) view->setPrompt(text.text());
    });
    // The code is not looked at, since the retry is the one thing that PromptView sends.
    view->signal.add(this, [this](int, const Payload&) { _service->goOn(); });
}

}
