/*
 * Shows a prompt and a progress bar in a dark box while a battle report is awaited. The view makes
 * its controls in code, and the mediator drives them: a timer moves the dots each second, and the
 * signal's progress goes to the bar. addToStage() has to run before the other methods, since they
 * write to the controls it makes.
 */
#include "game/toolkit/waiting/WaitingView.h"

#include "engine/controls/ProgressBar.h"
#include "engine/display/Image.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/waiting/FightStarter.h"
#include "game/toolkit/waiting/WaitingSignal.h"

namespace game::waiting
{

using namespace engine;

void WaitingView::addToStage()
{
    static constexpr float WIDTH = 360, HEIGHT = 196, RIM = 8;
    auto box = std::make_unique<Box>();
    box->setSize(WIDTH, HEIGHT);
    box->setBackground(shade(.85f));
    box->setLayout({.kind = Layout::COLUMN, .gap = 8, .align = Align::CENTRE, .valign = VAlign::MIDDLE});
    _label = box->add(ui::ControlFactory::label(18, 0xffefcf));
    _label->setWidth(WIDTH - 2 * RIM);
    _bar = box->add(ui::ControlFactory::progressBar(WIDTH - 2 * RIM, 20));
    buildDialog(std::move(box));
    // Has to follow buildDialog(), which sets a darker shade of its own.
    setBackground(shade(.45f));
    setPrompt("距离Boss已经不远了,冲啊");
}

void WaitingView::setPrompt(const std::string& text)
{
    _prompt = text;
    _dots = 1;
    showPrompt();
}

void WaitingView::updateDot()
{
    // From 6 this gives 7, and from 7 it gives 1, so the count stays between 1 and 7.
    _dots = _dots % 7 + 1;
    showPrompt();
}

void WaitingView::showPrompt()
{
    _label->setText(_prompt + std::string(_dots, '.'));
}

void WaitingView::updateProgress(double value)
{
    _bar->setValue(value);
}

void WaitingMediator::initialize()
{
    every(Milliseconds(1000), [this] { view->updateDot(); });
    _signal->add(this, [this](int, const Payload& progress) { view->updateProgress(progress.number()); });
    _fights->waitOn();
}

}
