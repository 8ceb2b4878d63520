/*
 * Takes a typed id and signs in with it as if the channel had answered. The mediator writes the id
 * into the shared login result, then sends the same kind of result signal that reports a channel
 * login.
 */
#include "game/app/login/TestLoginView.h"

#include "engine/controls/MessageBox.h"
#include "engine/display/Image.h"
#include "engine/text/TextInput.h"
#include "game/app/login/ANESignal.h"
#include "game/app/login/LoginResultVO.h"
#include "game/app/login/MobileLoginSignal.h"
#include "game/toolkit/ui/ControlFactory.h"

namespace game::login
{

using namespace engine;

void TestLoginView::addToStage()
{
    setBackground(shade(.75f));
    setLayout({.kind = Layout::COLUMN, .gap = 32, .align = Align::CENTRE, .valign = VAlign::MIDDLE});
    auto* id = add(ui::ControlFactory::textInputFactory("ID号", 18, 0xffffff, 400, 32));
    id->setName("id");
    auto* button = add(ui::ControlFactory::normalButton("登录游戏", 128, 64));
    button->setName("btnLogin");
    button->triggered.add(this, [this, id](Button&) {
        // An empty id stops here with a warning, so the mediator gets only ids with at least one
        // character.
        if (id->text().empty())
            MessageBox::show(*stage(), "必须输入ID号", "警告", {"确  定"});
        else
            signal.dispatch(ViewSignal::TYPE_BTN_START, id->text());
    });
}

void TestLoginMediator::initialize()
{
    view->signal.add(this, [this](int, const Payload& id) {
        // Filled before the two signals go out, so that their listeners find the new account. The
        // typed id serves as both user ids.
        _account->setLogin(Record::map({{"isSuc", true}, {"userID", id}, {"sdkUserID", id}, {"platID", "5"}}));
        _flow->dispatch(MobileLoginSignal::TYPE_TEST_LOGIN);
        _channel->dispatch(ANESignal::TYPE_LOGIN_RESULT);
    });
}

}
