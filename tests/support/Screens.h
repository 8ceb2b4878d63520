#pragma once
#include "engine/OffscreenStage.h"
#include "engine/base/Tweens.h"
#include "engine/controls/DefaultTheme.h"
#include "engine/controls/ScreenNavigator.h"
#include "engine/io/Files.h"
#include "engine/wiring/Wiring.h"
#include "game/app/wiring.h"
#include "game/services/resources/ParticlesModel.h"
#include "game/services/resources/ResMgr.h"
#include "game/services/resources/TBLZipModel.h"
#include "game/services/resources/UIConfigModel.h"
#include "game/toolkit/ui/UILayerScreen.h"
#include "support/ScratchFolder.h"
#include "support/turnUntil.h"

// The wired game with the package of the sample world, on a stage that is drawn without a display. The folder comes first: it must outlive
// the loop, whose workers write there.
class Screens : ScratchFolder, public OffscreenStage, public engine::Listener
{
protected:
    Screens()
    {
        const std::string root = path.string();
        engine::Files::setFolders(PACKAGE, root + "/storage", root + "/external");
        engine::Theme::install(engine::defaultTheme());
        game::wire(wiring);
        game::resources::UIConfigModel::inst().zip = archive("ui");
        game::resources::ParticlesModel::inst().zip = archive("particles");
        game::resources::TBLZipModel::inst().zip = archive("binary");
        game::resources::UIAtlasXMLModel::inst().setNames(game::resources::UIAtlasXMLModel::parse(archive("uiAtlasXML")));
        wiring.follow(stage);
    }
    ~Screens() override
    {
        stage.removeAll(); // while everything that the views listen to is alive
        loop.turn(0);
        engine::Theme::remove();
    }

    // Runs the loop until all images have loaded; false if they do not. The clock stands still.
    bool settle()
    {
        stage.layOut();
        const bool loaded = turnUntil(loop, [] { return !game::resources::ResMgr::inst().loading(); });
        EXPECT_TRUE(loaded) << "a picture has not come";
        loop.turn(0);
        stage.layOut();
        return loaded;
    }
    void play(double seconds, double step = 1. / 60)
    {
        for (double left = seconds; left > 1e-9; left -= step) loop.turn(std::min(step, left));
    }
    void look(const std::string& name = "")
    {
        settle();
        bitmap(name);
    }
    // Puts the contents of a control of a layout document into a nameless group of size 0 within it, as other packages may have them.
    static void deepen(const std::string& document, std::string_view control)
    {
        using engine::Record;
        Record root = game::resources::UIConfigModel::getByName(document);
        Record& nodes = root.edit("children");
        for (size_t i = 0; i < nodes.size(); ++i) {
            Record group = nodes[i];
            if (group["name"].view() != control) continue;
            group.set("name", "").set("x", 10).set("y", 20).set("width", 0).set("height", 0).set("backgroundskin", "");
            nodes.edit(i).set("children", Record::list({group}));
        }
        game::resources::UIConfigModel::inst().setUIConfigString(document, root.json());
    }
    void press(engine::DisplayObject& control) { tap(control.toStage({control.width() / 2, control.height() / 2})); }

    // What a screen may leave behind.
    struct Holdings {
        size_t textures, subscriptions, timers, tweens;
        bool operator==(const Holdings&) const = default;
        friend void PrintTo(const Holdings& h, std::ostream* to)
        {
            *to << h.textures << " texture counts, " << h.subscriptions << " subscriptions, " << h.timers << " timers, " << h.tweens
                << " tweens";
        }
    };
    Holdings holdings()
    {
        loop.turn(0); // frees what has ended
        return {game::resources::ResMgr::inst().held(), engine::ListenerList::living(), loop.timers(), loop.tweens().count()};
    }

    // Shows a screen twice. Fails if the second time leaves a texture count, subscription, timer or tween behind; the first time may build
    // models that stay. `use` does what a player might do.
    template<class View>
    void expectClosesClean(const std::function<void(View&)>& use = {})
    {
        auto* host = stage.make<engine::ScreenNavigator>();
        View* view = host->addScreen("screen", std::make_unique<View>());
        Holdings before{};
        for (const char* time : {"first", "second"}) {
            host->show("screen");
            settle();
            view->show(true);
            if (use) use(*view);
            look(time);
            host->clear();
            if (time[0] == 'f') before = holdings();
        }
        EXPECT_EQ(holdings(), before);
        host->removeFromParent();
    }

    engine::Injector injector;
    engine::Wiring wiring{injector};

private:
    static engine::Zip archive(const std::string& name)
    {
        auto bytes = engine::Files::read(engine::Place::INSTALL, "assets/datas/" + name);
        EXPECT_TRUE(bytes) << "build the target \"package\" first";
        return bytes ? engine::Zip(std::move(*bytes), name) : engine::Zip();
    }
};
