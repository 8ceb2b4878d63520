/*
 * Builds the quit dialog from a JSON layout assembled in code and answers its buttons. The small
 * builders nest into one document, which the constructor parses into controls; the buttons then
 * get their view codes, and the mediator turns a code into hiding the dialog or leaving the game.
 */
#include "game/app/shell/QuitView.h"

#include "engine/base/Text.h"
#include "engine/display/Image.h"
#include "game/services/core/MainSignal.h"
#include "game/services/core/Mobile.h"
#include "game/services/core/UtilitySignal.h"

namespace game::shell
{

using namespace engine;

// Callers must pass at least one property in `more`, since a comma stands before it, and text that
// needs no JSON escaping, since it goes in as it is.
static std::string node(const char* kind, const char* name, const Rect& at, const std::string& more)
{
    return text(R"({"typeName":")", kind, R"(","name":")", name, R"(","x":)", at.x, R"(,"y":)", at.y, R"(,"width":)", at.width,
                R"(,"height":)", at.height, R"(,"alpha":255,"visible":true,"istouch":true,)", more, "}");
}

// One skin stem gives three pictures: commons/buttons/btn_ok becomes btn_ok_up, btn_ok_down and
// btn_ok_hover.
static std::string buttonNode(const char* name, const Rect& at, const std::string& skin)
{
    return node("button", name, at,
                text(R"("defaultskintype":1,"scaleWhenDown":0.96,"scaleWhenHovering":1,"upSkin":")", skin, R"(_up","downSkin":")", skin,
                     R"(_down","hoverSkin":")", skin, R"(_hover")"));
}

// The dialog's layout document, which is not in the archive with the others: quitting must not depend on that.
static std::string document()
{
    // Cancel spans x 130 to 268 and OK 332 to 470, so 130 is left on both sides of the 600 wide
    // dialog.
    return node("screen", "root", {0, 0, 600, 360},
                text(R"("backgroundskintype":2,"backgroundskin":"commons/others/image011","backgroundrectcut9":[182,120,2,2],"children":[)",
                     node("screen", "scrTitle", {12, 8, 97, 24}, R"("backgroundskintype":1,"backgroundskin":"words/words/word175")"), ",",
                     buttonNode("btnClose", {552, 2, 40, 36}, "commons/newbuttons/btn_close2"), ",",
                     node("label", "lbl", {50, 140, 500, 60}, R"("aligntype":1,"label":{"fontsize":20,"fontcolor":16773071})"), ",",
                     buttonNode("btnCancel", {130, 292, 138, 39}, "commons/buttons/btn_cancel"), ",",
                     buttonNode("btnOK", {332, 292, 138, 39}, "commons/buttons/btn_ok"), "]"));
}

QuitView::QuitView()
{
    setName("quit");
    keepContent();
    buildDialog(ui::CindralUIParser::loadControlByJson(Record::parse(document()).value()));
    write("lbl", "是否退出游戏？");
    press("btnClose", ViewSignal::TYPE_BTN_CLOSE);
    press("btnCancel", ViewSignal::TYPE_BTN_CLOSE);
    press("btnOK", ViewSignal::TYPE_BTN_QUIT);
}

void QuitMediator::onView(int code, const Payload&)
{
    if (code == ViewSignal::TYPE_BTN_CLOSE) return _main->dispatch(MainSignal::TYPE_SHOW_QUIT, false);
    if (code != ViewSignal::TYPE_BTN_QUIT) return;
    // Goes out before the exit, while the listeners can still act on it.
    _utility->dispatch(UtilitySignal::TYPE_EXIT_GAME); // the channel is told, and logs out
    Mobile::exit();
}

}
