/*
 * Builds the login screen from the "login" layout, then shows what the public methods tell it,
 * while taps go out as codes on `signal`. The account and server labels are filled through write,
 * which works with a delay. The start button is governed by updateStart alone, which runs again
 * whenever the agreement or the region changes. The prompt, messenger, region and test views share
 * one navigator that is cleared before each showing, so one replaces the other.
 */
#include "game/app/login/MobileLoginView.h"

#include "engine/base/Clock.h"
#include "engine/base/Text.h"
#include "engine/controls/ScreenNavigator.h"
#include "engine/controls/ToggleButton.h"
#include "engine/display/Image.h"
#include "game/app/login/ChooseRegionView.h"
#include "game/app/login/PallixView.h"
#include "game/app/login/PromptView.h"
#include "game/app/login/RegionVO.h"
#include "game/app/login/TestLoginView.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/services/core/Mobile.h"
#include "game/services/resources/LocalResourceModel.h"
#include "game/toolkit/ui/CindralFunc.h"
#include "game/toolkit/ui/ControlFactory.h"

namespace game::login
{

using namespace engine;

static constexpr const char *PLAIN = "f22_#e1e1e1_tal", *LINK = "f22_#19e119_tac";

void MobileLoginView::addToStage()
{
    setBackground(std::make_unique<Quad>(1, 1, 0x10141f)); // until the image is loaded
    build("login");
    const std::string picture = std::exchange(_resources->loginPicture, ""); // the first showing takes the image that was read at the start
    ui::ControlFactory::setPicture(*container(), picture.empty() ? text("bigFiles/login", Clock::random(4) + 1) : picture);
    _start = get<Button>("btnStart");
    _start->triggered.add(this, [this](Button&) {
        // The region is held weakly, so it is tested again at the tap: it may have gone since
        // updateStart last showed the button.
        if (_region) signal.dispatch(ViewSignal::TYPE_BTN_START, _region.get());
    });
    _account = html("operation1.lbl1");
    _switchAccount = html("operation1.lbl2");
    _server = html("operation2.lbl1");
    _selectServer = html("operation2.lbl2");
    // Clears whatever the layout wrote there, since the real texts come 300 ms after they are set.
    for (Label* label : {_account, _switchAccount, _server, _selectServer}) label->setText("");
    for (const char* arrow : {"operation1.down", "operation2.down"}) get(arrow)->setVisible(false);
    link("operation1", _switchAccount, ViewSignal::TYPE_BTN_SWITCH_ACCOUNT);
    link("operation2", _selectServer, ViewSignal::TYPE_BTN_SELECT_AREA);
    addVersion();

    _agreement = get<Check>("ckbAgreement");
    _agreement->setSelected(true);
    _agreement->selectionChanged.add(this, [this](ToggleButton&) { updateStart(); });
    // Possible only now that _start and _agreement are both set, as updateStart uses the two.
    hideStart();

    _overlays = make<ScreenNavigator>();
    _overlays->addScreen("prompt", std::make_unique<PromptView>());
    _overlays->addScreen("pallix", std::make_unique<PallixView>());
    _overlays->addScreen("choose", std::make_unique<ChooseRegionView>());
    _overlays->addScreen("test", std::make_unique<TestLoginView>());
    // Sent last: whoever answers it can then call the public methods, which need the labels, the
    // agreement box and the navigator.
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

// Makes the row touchable from the label to its end, as the text alone is too small for a finger.
void MobileLoginView::link(const char* row, const Label* label, int code)
{
    auto* box = get<Box>(row);
    auto* end = box->make<Control>();
    end->setX(label->x());
    // A label at x 120 in a row 400 wide, for example, gets an area 280 wide.
    end->setSize(box->width() - label->x(), box->height());
    end->touched.add(this, [this, code](const Touch& touch) {
        if (touch.released()) signal.dispatch(code);
    });
}

void MobileLoginView::addVersion()
{
    const Control* above = get("operation2");
    // The cast is to a reference, so a layout whose root is not a Box throws std::bad_cast here.
    auto* row = dynamic_cast<Box&>(*container()).make<Box>();
    row->move(above->x(), above->y() + above->height() + 4);
    row->setSize(above->width(), 32);
    row->setBackground(shade(.55f));
    row->setLayout({.kind = Layout::ROW, .align = Align::CENTRE, .valign = VAlign::MIDDLE});
    row->add(ui::ControlFactory::labelFactory(HTMLFormatting::spanNode("当前版本:" + Mobile::version, PLAIN)));
}

// A view that is shown already is built anew.
void MobileLoginView::show(const char* id)
{
    _overlays->clear();
    _overlays->show(id);
}

void MobileLoginView::showPrompt()
{
    show("prompt");
}

void MobileLoginView::showPallix()
{
    show("pallix");
}

void MobileLoginView::showChoose()
{
    show("choose");
}

void MobileLoginView::showTestLogin()
{
    show("test");
}

void MobileLoginView::hideOverlay()
{
    _overlays->clear();
}

void MobileLoginView::write(Label* label, const std::string& text, const char* style)
{
    // The span is built at once and captured by value, as `text` may be a temporary that is gone
    // when the timer fires. Until then the label keeps its old text.
    after(Milliseconds(300), [label, html = HTMLFormatting::spanNode(text, style)] {
        label->setText(html);
        label->setHeight(24);
    });
}

void MobileLoginView::setHasLogin()
{
    write(_account, "已登录", PLAIN);
}

void MobileLoginView::setNotLogin()
{
    write(_account, "账号登录", PLAIN);
}

void MobileLoginView::setRegion(const RegionVO* region)
{
    _region = region;
    // The button follows at once, the three labels only after the delay. A null region hides the
    // button and empties the server label.
    updateStart();
    write(_server, region ? region->title : "", PLAIN);
    write(_selectServer, "点击选服", LINK);
    write(_switchAccount, "切换账号", LINK);
}

void MobileLoginView::showStart()
{
    _agreement->setVisible(true);
    updateStart();
}

void MobileLoginView::hideStart()
{
    _agreement->setVisible(false);
    updateStart();
}

void MobileLoginView::updateStart()
{
    // The box's visibility also records whether showStart or hideStart came last, so a new region
    // cannot bring the button back after hideStart.
    _start->setVisible(_agreement->visible() && _agreement->selected() && _region);
}

}
