// Opening a screen of 200 controls: it is built, laid out and drawn once. Its images are loaded before, and closing it is not measured. Run
// it where build/package lies. The time is this thread's own, without the rasteriser's threads.
#include "engine/base/Loop.h"
#include "engine/base/Text.h"
#include "engine/io/Files.h"
#include "engine/io/Window.h"
#include "engine/wiring/Wiring.h"
#include "game/app/wiring.h"
#include "game/mirror/state/BagVO.h"
#include "game/services/resources/ResMgr.h"
#include "game/services/resources/TBLZipModel.h"
#include "game/services/resources/UIConfigModel.h"
#include "game/toolkit/cells/ItemGrid.h"
#include "game/toolkit/ui/UILayerScreen.h"

#include <benchmark/benchmark.h>

using namespace engine;
using namespace game;

// Measures how long two screens of 200 controls take to build, lay out and draw. Shop is built
// from a JSON layout that document() writes, Bag from item cells made in code. openAndClose() sets
// up a window, the wiring and the archives, opens the screen once unmeasured, then times further
// openings and pauses the clock while each is closed.
static constexpr int CELLS = 40; // of five controls each

// A shop: a frame, an image, two texts and a button for each of the goods.
static std::string document()
{
    // Attributes shared by all controls. The text ends in a comma, so a further attribute must
    // follow wherever it is inserted.
    constexpr const char* COMMON = R"("alpha": 255, "visible": true, "istouch": true, )";
    std::string cells;
    // Eight cells to a row: cell 9 gets x = 1 * 158 + 10 = 168 and y = 1 * 140 + 10 = 150. The
    // comma goes before each cell but the first, as JSON allows none after the last.
    for (int i = 0; i < CELLS; ++i)
        cells += text(i ? "," : "", R"({"typeName": "screen", "name": "cell)", i, R"(", "x": )", i % 8 * 158 + 10, R"(, "y": )",
                      i / 8 * 140 + 10,
                      R"(, "width": 150, "height": 132, "backgroundskintype": 2, "backgroundskin": "commons/others/card",
                      "backgroundrectcut9": [14, 26, 36, 24], )",
                      COMMON, R"("children": [
                      {"typeName": "screen", "name": "pic", "x": 8, "y": 10, "width": 48, "height": 48, "backgroundskin": "commons/newothers/coin", )",
                      COMMON, R"("layout": 0},
                      {"typeName": "label", "name": "name", "x": 62, "y": 12, "width": 84, "height": 20, )",
                      COMMON, R"("label": {"fontsize": 14, "fontcolor": 15724527, "text": "魂石第)", i, R"("}},
                      {"typeName": "label", "name": "price", "x": 62, "y": 36, "width": 84, "height": 20, )",
                      COMMON, R"("label": {"fontsize": 14, "fontcolor": 15978892, "text": "12)", i, R"( 银币"}},
                      {"typeName": "button", "name": "btnBuy", "x": 15, "y": 76, "width": 120, "height": 44, )",
                      COMMON,
                      R"("defaultskintype": 2, "defaultskinrectcut9": [24, 20, 48, 8], "upSkin": "commons/buttons/amber_up",
                      "downSkin": "commons/buttons/amber_down", "hoverSkin": "commons/buttons/amber_hover",
                      "disabledSkin": "commons/buttons/amber_disabled", "scaleWhenDown": 0.96, "scaleWhenHovering": 1,
                      "label": {"fontsize": 18, "fontcolor": 16776168, "bold": true, "text": "购 买"}}]})");
    return text(R"({"typeName": "screen", "width": 1280, "height": 720, )", COMMON, R"("children": [)", cells, "]}");
}

struct Shop : ui::UILayerScreen {
    void addToStage() override
    {
        // Needs the layout that openAndClose() stores under this name, and must precede press(),
        // whose paths such as "cell0.btnBuy" name controls of that layout.
        build("shop");
        for (int i = 0; i < CELLS; ++i) press(text("cell", i, ".btnBuy"), ViewSignal::TYPE_BTN_BUY, i);
    }
};

// A bag: each slot follows its cell and has a tip.
struct Bag : ui::UILayerScreen {
    // Shared by all Bag screens, so just the first opening, which is not measured, pays for the
    // parsing. The pointers keep each BagVO at its address while the vector grows.
    static inline std::vector<std::unique_ptr<BagVO>> items;
    void addToStage() override
    {
        while (items.size() < 200) {
            BagVO& cell = *items.emplace_back(std::make_unique<BagVO>());
            // The new cell is already counted in size(): the first gets typeId 890001 + 1 % 4 =
            // 890002 and itemCount 1, the fourth 890001 and 4.
            cell.parse(*Record::parse(
                text(R"({"type": 43, "typeId": )", 890001 + items.size() % 4, R"(, "quality": 3, "itemCount": )", items.size(), "}")));
        }
        for (const auto& cell : items) make<cells::ItemGrid64>()->setVo(cell.get());
    }
};

template<class Screen>
static void openAndClose(benchmark::State& state)
{
    // The library may call this function several times while it looks for a number of iterations,
    // so each call sets up everything again.
    Files::setFolders("build/package", "", "");
    Loop loop;
    Window window({"screens", 1280, 720});
    Stage stage;
    Injector injector;
    Wiring wiring(injector);
    wire(wiring);
    auto& atlases = resources::UIAtlasXMLModel::inst();
    atlases.setNames(atlases.parse(Zip(Files::read(Place::INSTALL, "assets/datas/uiAtlasXML").value(), "uiAtlasXML")));
    resources::TBLZipModel::inst().zip = Zip(Files::read(Place::INSTALL, "assets/datas/binary").value(), "binary");
    resources::UIConfigModel::inst().setUIConfigString("shop", document());
    wiring.follow(stage);
    window.show(&stage);

    const auto open = [&] {
        auto* screen = stage.make<Screen>();
        stage.layOut();
        return screen;
    };
    // Opening it once starts the loading of its images; the turns that follow last until none is
    // pending.
    auto* first = open();
    while (resources::ResMgr::inst().loading()) loop.turn(0);
    window.draw();
    first->removeFromParent();
    for (auto _ : state) {
        auto* screen = open();
        window.draw();
        state.PauseTiming();
        screen->removeFromParent();
        // A turn of zero seconds, run while the clock is paused, so what it does after the removal
        // is not charged to the next opening.
        loop.turn(0);
        state.ResumeTiming();
    }
    window.show(nullptr);
    // The cells are static and would otherwise outlive the injector and the loop of this call. The
    // next call fills them anew.
    Bag::items.clear();
}
BENCHMARK(openAndClose<Shop>)->Unit(benchmark::kMicrosecond);
BENCHMARK(openAndClose<Bag>)->Unit(benchmark::kMicrosecond);

BENCHMARK_MAIN();
