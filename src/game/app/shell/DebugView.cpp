/*
 * Builds a panel over the whole stage, with a tab bar that switches between pages held by a screen
 * navigator. The pages are all made in the constructor, and the index of a tab picks the id of its
 * page. Closing goes through the mediator as a signal.
 */
#include "game/app/shell/DebugView.h"

#include "engine/controls/Button.h"
#include "engine/controls/ScreenNavigator.h"
#include "engine/controls/TabBar.h"
#include "engine/controls/ThemeSkins.h"
#include "engine/display/Stage.h"
#include "game/app/shell/DebugNetwork.h"
#include "game/app/shell/DebugTrace.h"
#include "game/services/core/DebugSignal.h"

namespace game::shell
{

using namespace engine;

DebugView::DebugView()
{
    setName("debug");
    setSize(Stage::WIDTH, Stage::HEIGHT);
    setBackground(std::make_unique<Quad>(1, 1, palette::SLATE_FOOT));
    setPadding({24, 16, 24, 24}, 16);
    auto* tabs = header->left->make<TabBar>(std::vector<std::string>{"基础", "城主", "佣兵", "网络", "异常"});
    auto* close = header->right->make<Button>("关 闭");
    close->triggered.add(this, [this](Button&) { closePressed.dispatch(); });
    // Needed before the pages are made, as they take their size from the body.
    layOut();

    auto* pages = body->make<ScreenNavigator>();
    pages->setSize(body->width(), body->height());
    const auto add = [&](const char* id, std::unique_ptr<Control> page) {
        page->setSize(body->width(), body->height());
        pages->addScreen(id, std::move(page));
    };
    // In the order of the tab captions. Static, because the tab handler still reads it after the
    // constructor has ended.
    static constexpr const char* IDS[] = {"ITEM_ID_GENERALLY", "ITEM_ID_PLAYER", "ITEM_ID_HEROS", "ITEM_ID_NETWORK", "ITEM_ID_TRACE"};
    for (int i = 0; i < 3; ++i) add(IDS[i], std::make_unique<Control>());
    add(IDS[3], std::make_unique<DebugNetwork>());
    add(IDS[4], std::make_unique<DebugTrace>());
    tabs->selectionChanged.add(this, [pages](int index) { pages->show(IDS[index]); });
    tabs->select(0);
}

void DebugMediator::initialize()
{
    // The signal is a toggle: with the panel open, MainView::showDebug() removes it.
    view->closePressed.add(this, [this] { _signal->dispatch(DebugSignal::TYPE_SHOW); });
}

}
