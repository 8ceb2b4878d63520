/*
 * Runs a host with four tabs that shows one page at a time, each page being registered under a
 * panel and a name. The host opens on page A; presses and showPage() then switch pages. The test
 * checks which page is in a container, which controls the tutorial's search finds, and which tab
 * numbers are reported.
 */
#include "game/toolkit/widgets/PageHost.h"

#include "game/toolkit/ui/Panels.h"
#include "support/Screens.h"

using namespace engine;
using namespace game;

namespace
{

constexpr auto PANEL = ui::UILayerSignal::TYPE_SHOW_TREASURE;

struct Sheet : ui::UILayerScreen {
    explicit Sheet(const char* layout) : layout(layout) {}
    void addToStage() override { build(layout); }
    const char* layout;
};

struct Host : widgets::PageHost {
    void addToStage() override
    {
        build("uiplayer_base");
        // The options belong to single tabs: REPORTS makes a press dispatch the tab's index, and
        // UNGUIDED keeps the page out of the tutorial's search. No page is registered under the
        // last name.
        host(PANEL, {{"A", "tab1"}, {"B", "tab2", REPORTS}, {"C", "tab3", UNGUIDED}, {"NOBODY'S", "tab4"}});
        showPage("A");
    }
    using PageHost::get;
};

struct PageHostTest : Screens {
    PageHostTest()
    {
        // Pages have to be registered before a host comes to the stage, since it shows A right
        // there.
        ui::page<Sheet>(PANEL, "A", "uiplayer_levelup");
        ui::page<Sheet>(PANEL, "B", "uiplayer_item");
        ui::page<Sheet>(PANEL, "C", "uiplayer_strengthen"); // has a ground of its own
    }
};

}

TEST_F(PageHostTest, TabsAreTouchedThroughThePageAndTheTutorialFindsOnlyWhatShows)
{
    expectClosesClean<Host>([this](Host& host) {
        Listener ear;
        std::vector<int> reported;
        host.signal.add(&ear, [&](int, const Payload& index) { reported.push_back(index.integer()); });
        EXPECT_FALSE(host.get("tab2.dot")->visible());
        EXPECT_TRUE(host.getControlByName("uiplayer_levelup", "btnUse", ""));
        EXPECT_FALSE(host.getControlByName("uiplayer_item", "btnEquip", ""));

        press(*host.get("tab2"));
        // The second press on the same tab must not be reported again.
        press(*host.get("tab2"));
        EXPECT_FALSE(host.page("A")->container());
        EXPECT_TRUE(host.getControlByName("uiplayer_item", "btnEquip", ""));
        // A hidden page is not found although it is still the current one.
        host.page("B")->setVisible(false);
        EXPECT_FALSE(host.getControlByName("uiplayer_item", "btnEquip", ""));
        host.page("B")->setVisible(true);

        press(*host.get("tab3"));
        EXPECT_TRUE(host.page("C")->container());
        EXPECT_FALSE(host.getControlByName("uiplayer_strengthen", "upgrade", ""));

        press(*host.get("tab4"));
        // The former page leaves even though there is none to take its place.
        EXPECT_FALSE(host.page("C")->container());

        host.showPage(1);
        // Index 9 has no tab, so the call is ignored and page 1 stays.
        host.showPage(9);
        EXPECT_EQ(host.shownIndex(), 1);
        EXPECT_FALSE(host.get("tab2")->enabled());
        // Indexes count from 0, so tab2 is 1. It is here once only, so showPage(1) was not
        // reported: that takes a press.
        EXPECT_EQ(reported, std::vector{1});
    });
}
