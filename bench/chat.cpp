// A frame of the chat screen while everybody talks at once: 10,000 lines a minute, three a frame. Run it where build/package lies.
#include "engine/base/Loop.h"
#include "engine/base/Text.h"
#include "engine/io/Files.h"
#include "engine/io/Window.h"
#include "engine/wiring/Wiring.h"
#include "game/app/wiring.h"
#include "game/features/chat/ChatView.h"
#include "game/services/resources/ResMgr.h"
#include "game/services/resources/TBLZipModel.h"
#include "game/services/resources/UIConfigModel.h"

#include <benchmark/benchmark.h>

#include <malloc.h>

using namespace engine;
using namespace game;

static void flood(benchmark::State& state)
{
    const auto archive = [](const std::string& name) { return Zip(Files::read(Place::INSTALL, "assets/datas/" + name).value(), name); };
    // Must come before the first archive is read, since the folder of the installation is where
    // archive() looks.
    Files::setFolders("build/package", "", "");
    Loop loop;
    Window window({"chat", 1280, 720});
    Stage stage;
    Injector injector;
    Wiring wiring(injector);
    wire(wiring);
    // The atlas names and both archives are in place before the chat view is built below.
    resources::UIAtlasXMLModel::inst().setNames(resources::UIAtlasXMLModel::parse(archive("uiAtlasXML")));
    resources::UIConfigModel::inst().zip = archive("ui");
    resources::TBLZipModel::inst().zip = archive("binary");
    wiring.follow(stage);
    window.show(&stage);

    auto& chat = injector.get<chat::ChatModel>();
    int lines = 0;
    const auto frame = [&] {
        // 10,000 lines a minute at 60 frames a second are 2.8 a frame, rounded up to three. The
        // running number makes each text different, so no line repeats an earlier one.
        for (int i = 0; i < 3; ++i)
            chat.setChatInfo(Record::map(
                {{"chatType", 0}, {"fromPlayerName", "青岚"}, {"content", text("有人一起去雾港看日出吗？第", ++lines, "次问了")}}));
        loop.turn(1. / 60);
        window.draw();
    };
    frame();
    stage.make<chat::ChatView>();
    while (resources::ResMgr::inst().loading()) loop.turn(0);
    while (lines < 10000) frame();
    // Taken after 10,002 lines, so `bytes` shows what a further flood adds to the heap, not what
    // the first lines needed.
    const size_t before = mallinfo2().uordblks;
    for (auto _ : state) {
        frame();
        // `lines` grows by three, so this lets every 60th frame through.
        if (lines % 180) continue;
        state.PauseTiming();
        window.bitmap(); // the software rasteriser keeps frames until something waits for them
        state.ResumeTiming();
    }
    state.counters["bytes"] = double(mallinfo2().uordblks) - double(before);
    state.counters["lines"] = lines;
    stage.removeAll();
    // The stage is declared after the window and is destroyed before it, so the window has to let
    // go of it first.
    window.show(nullptr);
}
// 3,334 frames bring another 10,002 lines, about a minute of the flood.
BENCHMARK(flood)->Unit(benchmark::kMicrosecond)->Iterations(3334);

BENCHMARK_MAIN();
