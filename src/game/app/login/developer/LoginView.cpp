/*
 * Runs a login from a plain form to a game server, and a progress screen meanwhile. The form
 * copies its fields into Core::params and fires its own `login` signal; the mediator then asks for
 * the prompt screen and starts the session login, which works from those parameters. The progress
 * screen shows the texts of LoginSignal with moving dots, and a lost connection leads back to the
 * login screen.
 */
#include "game/app/login/developer/LoginView.h"

#include "engine/controls/MessageBox.h"
#include "engine/controls/ToggleButton.h"
#include "engine/display/Image.h"
#include "engine/text/TextInput.h"
#include "game/app/login/UtilityCMDSignal.h"
#include "game/services/core/Core.h"
#include "game/services/core/MainSignal.h"
#include "game/services/network/SessionSignal.h"
#include "game/toolkit/ui/ControlFactory.h"

#include <charconv>

namespace game::login::developer
{

using namespace engine;

static constexpr Colour PLAIN = 0x1b2233;

void LoginView::addToStage()
{
    setBackground(std::make_unique<Quad>(1, 1, PLAIN));
    setLayout({.kind = Layout::COLUMN, .gap = 16, .align = Align::CENTRE, .valign = VAlign::MIDDLE});
    // Adds a named field and returns it; the order of the calls below is the order on the screen.
    const auto input = [this](const char* name, const char* prompt) {
        auto* made = add(ui::ControlFactory::textInputFactory(prompt, 18, 0xffffff, 400, 36));
        made->setName(name);
        return made;
    };
    _address = input("address", "IP地址(外网测试)");
    _port = input("port", "端口号(50198)");
    _area = input("area", "区服(1)");
    _id = input("id", "ID号");
    _create = add(ui::ControlFactory::check("创建角色"));
    _create->setName("create");
    auto* button = add(ui::ControlFactory::normalButton("登录游戏", 160, 48));
    button->setName("btnLogin");
    button->triggered.add(this, [this](Button&) { start(); });
}

// The number at the text's beginning, else the usual one.
static std::string numberOf(const TextInput& input, int usual)
{
    const std::string text = input.text();
    // from_chars leaves `usual` as it is if the text does not begin with a number or the number
    // does not fit an int. "12ab" gives 12, while "", "x7" and " 7" give the usual number, as
    // blanks are not skipped.
    std::from_chars(text.data(), text.data() + text.size(), usual);
    return std::to_string(usual);
}

void LoginView::start()
{
    // Checked before Core::params is touched, so a refused start leaves the earlier parameters in
    // place.
    if (_id->text().empty()) {
        MessageBox::show(*stage(), "必须输入ID号", "警告", {"确  定"});
        return;
    }
    Core::params.createPlayer = _create->selected();
    Core::params.serverIP = _address->text().empty() ? defaultAddress : _address->text();
    Core::params.serverPort = numberOf(*_port, 40021);
    Core::params.hostId = numberOf(*_area, 1);
    Core::params.userid = _id->text();
    // Must come after the parameters are filled, as the login that it sets off reads them.
    login.dispatch(LoginSignal::TYPE_VIEW_BTN_LOGIN);
}

void LoginMediator::initialize()
{
    view->login.add(this, [this](int, const Payload&) {
        _main->dispatch(MainSignal::TYPE_SHOW_PROMPT);
        _session->doSignal(UtilityCMDSignal::TYPE_LOGIN);
    });
    _connection->add(this, [this](int code, const Payload&) {
        // A new attempt brings the prompt screen back.
        if (code == network::SessionSignal::TYPE_LOGIN_RETRY) _main->dispatch(MainSignal::TYPE_SHOW_PROMPT);
    });
    // After a refusal the form is back, and says why.
    _progress->add(this, [this](int, const Payload& text) { MessageBox::show(*view->stage(), text.text(), "警告", {"确  定"}); });
}

void ProgressView::addToStage()
{
    setBackground(std::make_unique<Quad>(1, 1, PLAIN));
    setLayout({.kind = Layout::ROW, .align = Align::CENTRE, .valign = VAlign::MIDDLE});
    _label = add(ui::ControlFactory::label(20, 0xe1e1e1));
    // Needs _label, as setPrompt draws at once.
    setPrompt("游戏初始化");
}

void ProgressView::setPrompt(const std::string& text)
{
    _content = text;
    _dots = ".";
    show();
}

void ProgressView::updateDot()
{
    // Counts from one dot to seven, then starts again at one: with a step each second, a round
    // takes seven seconds.
    _dots = _dots.size() > 6 ? "." : _dots + ".";
    show();
}

void ProgressView::show()
{
    _label->setText(_content + _dots);
}

void ProgressMediator::initialize()
{
    _progress->add(this, [this](int code, const Payload& text) {
        // Other codes of LoginSignal leave the text as it is.
        if (code == LoginSignal::TYPE_STATE_PROMPT) view->setPrompt(text.text());
    });
    _connection->add(this, [this](int code, const Payload&) { // back to the form, as the address may have been wrong
        if (code == network::SessionSignal::TYPE_CONNECTION_LOST) _main->dispatch(MainSignal::TYPE_SHOW_MOBILE_LOGIN);
    });
    every(Milliseconds(1000), [this] { view->updateDot(); });
}

}
