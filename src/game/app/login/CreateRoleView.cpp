/*
 * Lets the player enter or draw a name for a new role, and creates the role by itself when the
 * time runs out. The view reports presses as signals; the mediator checks the name, covers the
 * screen and asks LoginService to enter the game. A refusal or a lost connection removes the
 * cover, so that the player can try again. One clock, started after the quiet time, drives both
 * the countdown and the dots of the waiting text.
 */
#include "game/app/login/CreateRoleView.h"

#include "engine/base/Text.h"
#include "engine/base/Utf8.h"
#include "engine/display/Image.h"
#include "engine/text/TextInput.h"
#include "game/app/login/CreateRoleModel.h"
#include "game/app/login/LoginService.h"
#include "game/services/core/Core.h"
#include "game/services/network/SessionSignal.h"
#include "game/services/resources/WordFilter.h"
#include "game/services/tables/StcConstDefineModel.h"
#include "game/toolkit/ui/ControlFactory.h"

namespace game::login
{

using namespace engine;
using network::SessionSignal;

static constexpr int QUIET_SECONDS = 15; // before the countdown shows

void CreateRoleView::addToStage()
{
    build("uiCreate");
    Control* place = get("lbl203309");
    // The label only marks the spot: the input takes over its size and position before it is
    // removed.
    _name = place->parent()->add(
        ui::ControlFactory::textInputFactory("7个汉字以内", 18, 0xffffff, place->width(), place->height(), Align::CENTRE));
    _name->move(place->x(), place->y());
    _name->setName("name");
    _name->setMaxChars(7);
    _name->setSelectable(false);
    place->removeFromParent();
    get("lbl201308")->setVisible(false);
    write("lblCountDown", "");
    for (const char* agreement : {"ckb113626", "lbl1", "lbl2", "lbl3", "lbl4", "lbl5", "scr114307"}) get(agreement)->setVisible(false);

    get<Button>("btn203347")->triggered.add(this, [this](Button&) {
        get("lbl201308")->setVisible(false);
        signal.dispatch(ViewSignal::TYPE_VIEW_BTN_RANDOM);
    });
    get<Button>("btn203739")->triggered.add(this, [this](Button&) {
        get("lbl201308")->setVisible(false);
        // Tests the name after toVisible(), so an input without visible characters gets the
        // warning too.
        if (getInputName().empty()) return showWarning();
        signal.dispatch(ViewSignal::TYPE_BTN_START, getInputName());
    });
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void CreateRoleView::updateShowName(const std::string& name)
{
    _name->setText(name);
}

std::string CreateRoleView::getInputName() const
{
    return toVisible(_name->text());
}

void CreateRoleView::updateCountDown(int seconds)
{
    write("lblCountDown", seconds < 0 ? "" : text(seconds, "秒以后自动进入游戏"));
}

void CreateRoleView::showWarning(const std::string& text)
{
    if (!text.empty()) write("lbl201308", text);
    get("lbl201308")->setVisible(true);
}

void CreateRoleView::showWaiting()
{
    // A further call keeps the cover that is there, instead of laying a second one over it.
    if (_waiting) return;
    _waiting = make<Box>();
    _waiting->setName("waiting");
    _waiting->setSize(width(), height());
    _waiting->setBackground(shade(.65f));
    _waiting->setLayout({.kind = Layout::ROW, .align = Align::CENTRE, .valign = VAlign::MIDDLE});
    _waitingText = _waiting->add(ui::ControlFactory::label(19.8f, 0xe5e5e5));
    _dots = ".";
    writeWaiting();
}

void CreateRoleView::hideWaiting()
{
    if (_waiting) _waiting->removeFromParent();
}

void CreateRoleView::updateDot()
{
    if (!_waiting) return;
    // Goes from one dot to seven and then starts again with one.
    _dots = _dots.size() > 6 ? "." : _dots + ".";
    writeWaiting();
}

void CreateRoleView::writeWaiting()
{
    _waitingText->setText("角色创建中,请等待" + _dots);
}

void CreateRoleMediator::initialize()
{
    // A proposal is shown only if the input still reads as it did when the player asked for it.
    // What he has typed meanwhile is not overwritten.
    _signal->add(this, [this](int code, const Payload& name) {
        if (code == CreateRoleSignal::TYPE_UPDATE_SHOW_NAME && view->getInputName() == _nameBeforeProposal)
            view->updateShowName(name.text());
        if (code == CreateRoleSignal::TYPE_REFUSED) view->hideWaiting();
    });
    _session->add(this, [this](int code, const Payload&) {
        // No answer can come over a lost connection, so the cover would otherwise stay.
        if (code == SessionSignal::TYPE_CONNECTION_LOST) view->hideWaiting();
    });
}

void CreateRoleMediator::onView(int code, const Payload& payload)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE:
        every(Milliseconds(10000), [this] { _service->stayConnected(); });
        // If autoCreateRole() is 60, this starts at 45, and the first tick after the quiet time
        // shows 44.
        _secondsLeft = _constants->autoCreateRole() - QUIET_SECONDS;
        after(std::chrono::seconds(QUIET_SECONDS), [this] { _clock = every(Milliseconds(1000), &CreateRoleMediator::countDown); });
        // The proposal may have arrived before this screen was there to hear the signal.
        if (!_model->randomName().empty()) view->updateShowName(_model->randomName());
        return;
    case ViewSignal::TYPE_VIEW_BTN_RANDOM: _nameBeforeProposal = view->getInputName(); return _service->getValidName();
    case ViewSignal::TYPE_BTN_START: return create(payload.text());
    }
}

void CreateRoleMediator::countDown()
{
    view->updateDot();
    if (_secondsLeft > 0) return view->updateCountDown(--_secondsLeft);
    // Below 0 from the start if autoCreateRole() is under QUIET_SECONDS: then no role is created
    // automatically, and the clock only moves the dots.
    if (_secondsLeft < 0) return;
    stop(_clock);
    view->updateCountDown(-1); // hidden, as the screen stays if the name is refused
    const std::string typed = view->getInputName();
    // A typed name goes before the proposal. If both are empty, create() shows the warning.
    create(typed.empty() ? _model->randomName() : typed);
}

void CreateRoleMediator::create(const std::string& name)
{
    if (name.empty()) return view->showWarning();
    // A true result means that the name is refused.
    if (resources::WordFilter::inst().checkName(name)) {
        view->hideWaiting();
        return view->showWarning("非法的名字");
    }
    view->showWaiting();
    // Must be set before startEnterGame(), which is not given the name.
    Core::params.username = name;
    Core::reportStep("3102");
    _service->startEnterGame();
}

}
