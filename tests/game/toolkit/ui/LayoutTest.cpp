/*
 * Builds controls from JSON layout documents and checks that each field reaches the right property
 * of the right control. Most tests parse a document with load() and inspect the tree that it
 * returns, without a stage. Others put the result on the stage, because drawing, touches and
 * states show there. The small View takes the longer way, by the name of a stored document through
 * build(), which brings in lookups, ornaments and placed widgets. The fixture captures the log
 * throughout, so tests can count what a faulty document reports and require silence where nothing
 * is wrong.
 */
#include "engine/base/Log.h"
#include "engine/controls/ProgressBar.h"
#include "engine/controls/ScrollContainer.h"
#include "engine/controls/ToggleButton.h"
#include "engine/text/TextField.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/transcripts/Frame.h"
#include "support/Screens.h"

using namespace engine;
using namespace game;
using namespace game::ui;

namespace
{

struct LayoutTest : Screens {
    CapturedLog log;
    // One line of the log is one report; tests compare the count before and after a step.
    size_t told() const { return size_t(std::ranges::count(log.lines(), '\n')); }

    static std::unique_ptr<Control> load(const std::string& json) { return CindralUIParser::loadControlByJson(*Record::parse(json)); }
    // A view that shows one document.
    struct View : UIView {
        std::string layout;
        explicit View(std::string l) : layout(std::move(l)) {}
        // The document is built when the view enters the stage, so it must have been stored under
        // its name before that.
        void addToStage() override { build(layout); }
        using UIView::get;
        using UIView::ornament;
        using UIView::place;
    };
};

}

TEST_F(LayoutTest, GivesScreensTheirFields)
{
    const auto root = load(
        R"({"typeName": "screen", "name": "root", "width": 600, "height": 360, "alpha": 128, "visible": true, "istouch": true, "layout": 4,
        "clipcontent": true,
        "backgroundskintype": 2, "backgroundskin": "commons/others/image011", "backgroundrectcut9": [182, 120, 2, 2], "children": [
        {"typeName": "progressbar", "name": "bar", "fillskin": "commons/others/bar_red", "paddingleft": 3},
        {"typeName": "scrollscreen", "name": "scroll", "layout": 2, "backgroundskintype": 3, "backgroundskin": "commons/others/arrow1"}]})");
    ASSERT_TRUE(root);
    // The document says 128, yet a screen is expected to be fully opaque.
    EXPECT_EQ(root->alpha(), 1);
    EXPECT_TRUE(root->visible() && root->touchable());
    // Skin type 2 stands for an image cut in nine, which takes on the width of the screen.
    auto* frame = dynamic_cast<AsyncScale9Image*>(root->background());
    ASSERT_TRUE(frame);
    EXPECT_EQ(frame->width(), 600);
    root->layOut();
    EXPECT_TRUE(root->clip());
    // The number 4 selects tiled rows, and 2 in the nested scroll screen selects a column.
    EXPECT_EQ(dynamic_cast<Box&>(*root).layout().kind, Layout::TILED_ROWS);
    EXPECT_TRUE(CindralUIParser::get<ProgressBar>(root.get(), "bar")->fill());
    const auto* scroll = CindralUIParser::get<ScrollContainer>(root.get(), "scroll");
    EXPECT_EQ(scroll->layout().kind, Layout::COLUMN);
    // Type 3 gives no background, although a skin is named.
    EXPECT_FALSE(scroll->background());
}

TEST_F(LayoutTest, GivesLabelsAndButtonsTheirFields)
{
    const auto root = load(
        R"({"typeName": "screen", "name": "root", "width": 600, "height": 360, "children": [
        {"typeName": "label", "name": "lbl", "width": 500, "height": 60, "alpha": 0, "aligntype": 1,
         "label": {"fontcolor": 4292993505, "fontsize": 20, "bold": true, "text": "是否退出游戏？"}},
        {"typeName": "button", "name": "btn", "width": 90, "height": 40, "downSkin": "commons/others/arrow1", "disabledSkin": "",
         "visible": true, "labelOffsetX": 5, "labelOffsetY": 7},
        {"typeName": "togglebutton", "name": "toggle", "width": 90, "height": 40, "defaultskintype": 2, "upSkin": "commons/others/arrow1",
         "selectedupskin": "items/sword", "isselected": true}]})");
    ASSERT_TRUE(root);
    const auto* label = CindralUIParser::get<Label>(root.get(), "lbl");
    // The colour 4292993505 is 0xffe1e1e1, of which the top byte is dropped. A font size of 20
    // becomes 22, and align type 1 is the centre.
    EXPECT_EQ(label->format().style, (TextStyle{.size = 22, .colour = 0xe1e1e1, .bold = true, .align = Align::CENTRE}));
    EXPECT_EQ(label->alpha(), 0);
    // A flag that the document leaves out counts as false, so this label is neither seen nor
    // touched.
    EXPECT_FALSE(label->visible() || label->touchable());
    // A control of that name exists but has another type, and asking for the wrong type throws.
    EXPECT_THROW(CindralUIParser::get<Button>(root.get(), "lbl"), std::exception);

    const auto* button = CindralUIParser::get<Button>(root.get(), "btn");
    EXPECT_TRUE(button->visible() && !button->touchable());
    EXPECT_TRUE(button->skin(Button::DOWN));
    // Compares the objects themselves: both states must share one skin.
    EXPECT_EQ(button->skin(Button::DISABLED), button->skin(Button::DOWN));
    EXPECT_EQ(button->arrangement().captionOffset, (Point{5, 7}));
    EXPECT_EQ(button->arrangement().icon, Button::Arrangement::BEHIND);

    const auto* toggle = CindralUIParser::get<ToggleButton>(root.get(), "toggle");
    // The default skin type applies to the up skin, while the selected one stays a plain image.
    EXPECT_TRUE(dynamic_cast<AsyncScale9Image*>(toggle->skin(Button::UP)));
    const auto* selected = dynamic_cast<AsyncImage*>(toggle->skin(Button::SELECTED_UP));
    // A path below items/ is given its file ending here, which the document does not carry.
    EXPECT_EQ(selected->index(), "items/sword.png");
    EXPECT_FALSE(dynamic_cast<const AsyncScale9Image*>(selected));
    EXPECT_TRUE(toggle->selected());
}

// All kinds of controls that have a skin, side by side. None changes when its skin is cut anew in the same way.
TEST_F(LayoutTest, CutsSkinsInNineAsTheDocumentSays)
{
    std::vector<DisplayObject*> skins;
    for (const char* kind :
         {"screen", "panelscreen", "scroller", "scrolltext", "scrollcontainer", "scrollscreen", "progressbar", "button", "togglebutton"}) {
        // Each control is 130 wide and they stand 140 apart, the position coming from the number
        // of skins gathered so far. The document carries the fields for backgrounds, button skins
        // and bar fills at once, so the same text serves every kind.
        Control* control = stage.add(load(text(R"({"typeName": ")", kind, R"(", "x": )", 140 * skins.size(), R"(, "width": 130,
            "height": 300, "alpha": 255, "visible": true, "paddingleft": 70,
            "backgroundskintype": 2, "backgroundskin": "commons/others/window", "backgroundrectcut9": [40, 20, 8, 50],
            "defaultskintype": 2, "defaultSkin": "commons/others/window", "defaultskinrectcut9": [40, 20, 8, 50],
            "fillskintype": 2, "fillskin": "commons/others/window", "fillrectcut9": [40, 20, 8, 50]})")));
        const auto* button = dynamic_cast<Button*>(control);
        skins.push_back(button ? button->skin(Button::DEFAULT) : control->background());
    }
    // Index 6 is the progress bar in the list above, so the two must change together. Its fill
    // joins the list after the loop, where it can no longer shift the position of a control.
    auto* bar = dynamic_cast<ProgressBar*>(skins[6]->parent());
    // A full bar draws its fill over the whole inner width, which makes a wrong cut visible.
    bar->setValue(1);
    skins.push_back(bar->fill());
    settle();
    const std::vector<uint8_t> seen = bitmap().pixels;
    for (DisplayObject* skin : skins) {
        auto* image = dynamic_cast<AsyncScale9Image*>(skin);
        ASSERT_TRUE(image);
        // The same rectangle as in the document: had the parser cut a skin differently, this call
        // would change the picture and the comparison below would fail.
        image->setRectangle({40, 20, 8, 50});
    }
    EXPECT_TRUE(bitmap().pixels == seen);
}

TEST_F(LayoutTest, GivesEachStateItsSkinAndIcon)
{
    const auto root = load(R"({"typeName": "togglebutton", "width": 90, "height": 40, "disabledSkin": "disabled",
        "defaultSkin": "default", "downSkin": "down", "hoverSkin": "hover", "upSkin": "up", "defaultIcon": "default icon",
        "downIcon": "down icon", "disabledIcon": "disabled icon", "hoverIcon": "hover icon", "upIcon": "up icon",
        "selectedupskin": "selected up", "selecteddownskin": "selected down", "selectedhoverskin": "selected hover",
        "selecteddisabledskin": "selected disabled", "defaultselectedskin": "selected", "selectedupicon": "selected up icon",
        "selecteddownicon": "selected down icon", "selectedhovericon": "selected hover icon",
        "selecteddisabledicon": "selected disabled icon", "defaultselectedicon": "selected icon"})");
    const auto& button = dynamic_cast<const Button&>(*root);
    // The cast relies on every face being an AsyncImage, which holds for the skins loaded in this
    // test; a missing face reads as "none".
    const auto shown = [](DisplayObject* face) { return face ? static_cast<AsyncImage*>(face)->index() : "none"; };
    // The names stand in the order of Button::State, first the five plain states and then the five
    // selected ones. A new state needs its name at the same place.
    const char* names[Button::STATES] = {"default",  "up",          "down",          "hover",          "disabled",
                                         "selected", "selected up", "selected down", "selected hover", "selected disabled"};
    for (int i = 0; i < Button::STATES; ++i) {
        EXPECT_EQ(shown(button.skin(Button::State(i))), names[i]);
        EXPECT_EQ(shown(button.icon(Button::State(i))), std::string(names[i]) + " icon");
    }
    const auto list = load(R"({"typeName": "scrollscreen", "backgroundskin": "up", "backgrounddisableskin": "disabled"})");
    // Enabled comes twice, since the normal background must also return after the disabled one.
    for (const bool enabled : {true, false, true}) {
        list->setEnabled(enabled);
        EXPECT_EQ(shown(list->background()), enabled ? "up" : "disabled");
    }
}

TEST_F(LayoutTest, ScalesAButtonUnderTheFinger)
{
    struct Case {
        const char *scales, *hovering, *down;
    };
    // Scaling keeps the middle of the button at 200,70. Twice 200x40 is 400x80 starting at 0,30,
    // and half of it is 100x20 starting at 150,60. Without the two fields the button stays as it
    // is.
    for (const Case& c : {Case{R"(, "scaleWhenDown": 0.5, "scaleWhenHovering": 2)", "0,30 400x80 dot", "150,60 100x20 dot"},
                          {"", "100,50 200x40 dot", "100,50 200x40 dot"}}) {
        auto* button = stage.add(load(text(R"({"typeName": "button", "x": 100, "y": 50, "width": 200, "height": 40, "alpha": 255,
            "visible": true, "istouch": true, "upSkin": "commons/others/dot")",
                                           c.scales, "}")));
        settle();
        const auto drawn = [&] { return transcripts::readFrame(window, stage).at(0).content; };
        EXPECT_EQ(drawn(), "100,50 200x40 dot");
        // This point lies on the button at each of its sizes, so the scaling itself cannot move
        // the finger off it.
        stage.touch(Touch::MOVED, {150, 60});
        EXPECT_EQ(drawn(), c.hovering);
        stage.touch(Touch::BEGAN, {150, 60});
        EXPECT_EQ(drawn(), c.down);
        stage.touch(Touch::ENDED, {150, 60});
        button->removeFromParent();
        // Takes the pointer away, so that the next button does not start out under it.
        stage.touch(Touch::MOVED, {0, 0});
    }
}

TEST_F(LayoutTest, FillsABarWithinItsInsets)
{
    const auto root = load(R"({"typeName": "progressbar", "width": 100, "height": 40, "fillskin": "commons/others/bar_red",
        "paddingleft": 3, "paddingtop": 5, "paddingright": 7, "paddingbottom": 9})");
    auto& bar = dynamic_cast<ProgressBar&>(*root);
    bar.setValue(1);
    // The insets leave 100 - 3 - 7 = 90 by 40 - 5 - 9 = 26, starting at 3,5.
    EXPECT_EQ(bar.fill()->areaIn(bar), (Rect{3, 5, 90, 26}));
}

TEST_F(LayoutTest, FindsControlsByNameAndPath)
{
    // The name "lbl" occurs twice, deep inside the first child and as the second child, so a
    // search that simply went down first would return the wrong one.
    const auto root = load(R"({"typeName": "screen", "name": "root", "children": [
        {"typeName": "screen", "name": "hero", "children": [{"typeName": "screen", "name": "x", "children": [
            {"typeName": "label", "name": "hero01"}, {"typeName": "label", "name": "lbl"}]}]},
        {"typeName": "label", "name": "lbl"}]})");
    const auto find = [&](const char* name, bool recursive = true) {
        return CindralUIParser::getControlByName(root.get(), name, recursive);
    };
    EXPECT_EQ(find("lbl"), root->child(1)) << "a direct child comes first";
    EXPECT_FALSE(find("hero01", false));
    // The search covers what is below the root and not the root itself.
    EXPECT_FALSE(find("root"));
    // Each step of a path searches the whole tree below the step before, so "hero.hero01" may
    // leave out the "x" between them.
    for (const char* path : {"hero.hero01", "x.hero01"})
        EXPECT_EQ(CindralUIParser::getMultilayerControl(root.get(), path), find("hero01")) << "each name may stand deeper";
    // A path fails as soon as one step finds nothing; "lbl.hero01" fails because hero01 exists but
    // not below a label.
    for (const char* none : {"hero.none", "hero..lbl", "", ".", "lbl.hero01"})
        EXPECT_FALSE(CindralUIParser::getMultilayerControl(root.get(), none)) << none;
    EXPECT_FALSE(CindralUIParser::getMultilayerControl(nullptr, "lbl"));
}

TEST_F(LayoutTest, AnEmptyGroupIsTouchedOnlyIfSomethingListens)
{
    Control* group = stage.add(load(R"({"typeName": "screen", "width": 80, "height": 20, "visible": true, "istouch": true})"));
    // The group has a size and is touchable, but with nothing to draw and nobody listening a touch
    // goes past it.
    EXPECT_NE(stage.hit({5, 5}), group);
    // One listener is enough to make the same point hit the group.
    group->touched.add(this, [](const Touch&) {});
    EXPECT_EQ(stage.hit({5, 5}), group);
}

TEST_F(LayoutTest, HasABarInAnyControl)
{
    const auto root = load(R"({"typeName": "screen", "children": [
        {"typeName": "progressbar", "name": "bar", "width": 80, "height": 20},
        {"typeName": "screen", "name": "holds", "width": 80, "height": 20, "children": [{"typeName": "label", "name": "lbl"},
            {"typeName": "progressbar", "name": "inside"}]},
        {"typeName": "screen", "name": "box", "width": 80, "height": 20, "backgroundskin": "commons/others/bar_trough",
         "children": [{"typeName": "label", "name": "lbl"}]}]})");
    const auto find = [&](const char* name) { return CindralUIParser::getControlByName(root.get(), name); };
    // A bar is returned as it is, and a control that contains one returns that one. A new bar is
    // made just for the third case, a box with neither.
    EXPECT_EQ(&ControlFactory::barIn(*find("bar")), find("bar"));
    EXPECT_EQ(&ControlFactory::barIn(*find("holds")), find("inside"));
    Control* box = find("box");
    ProgressBar& made = ControlFactory::barIn(*box);
    EXPECT_EQ(&made, box->child(0)) << "the label stays on top";
    EXPECT_EQ(made.width(), 80);
    made.setValue(1);
    // The box is 80x20, so the fill keeps 3 clear on each side: 80 - 6 = 74 and 20 - 6 = 14.
    EXPECT_EQ(text(made.fill()->width(), "x", made.fill()->height()), "74x14") << "within the frame of its background";
    const auto texture = [](DisplayObject* skin) { return dynamic_cast<Image&>(*skin).texture(); };
    EXPECT_NE(texture(made.fill()), texture(made.background())) << "a full bar must not look like an empty one";
    // Once the bar is in place it has a background of its own and the box has none.
    EXPECT_FALSE(box->background());
    // A second call must find the bar of the first, or every update of a screen would stack up
    // another one.
    EXPECT_EQ(&ControlFactory::barIn(*box), &made) << "the same one at the next call";
}

// A missing ornament is no fault, whether the document lacks its control or the package its image.
TEST_F(LayoutTest, LeavesAnOrnamentThatIsMissing)
{
    // Storing the document under a name lets the view build it like one from the package.
    resources::UIConfigModel::inst().setUIConfigString("adorned", R"({"typeName": "screen", "children": [
        {"typeName": "screen", "name": "box", "backgroundskin": "commons/others/arrow1"}]})");
    auto* view = stage.make<View>("adorned");
    const auto shown = [&] { return static_cast<AsyncImage*>(view->get("box")->background())->index(); };
    view->ornament("none", "commons/others/dot");
    // A skin that cannot be found leaves the former one in place, so the box still shows the arrow
    // below.
    for (const char* missing : {"panels/none/dream1", "bigFiles/none", "../none", ""}) view->ornament("box", missing);
    EXPECT_EQ(shown(), "commons/others/arrow1");
    for (const char* there : {"commons/others/dot", "bigFiles/land1"}) {
        view->ornament("box", there);
        EXPECT_EQ(shown(), there);
    }
    for (int i = 0; i < 2; ++i) view->place<Label>("box", "x");
    EXPECT_EQ(view->get("box")->count(), 1u) << "a widget takes the place of the one before";
    // Lets pending loads finish first, as a report that came late would otherwise escape the check
    // of the log.
    settle();
    EXPECT_EQ(log.lines(), "");
}

TEST_F(LayoutTest, KeepsDocumentsAndNamesTheirRoots)
{
    const Record& guide = resources::UIConfigModel::getByName("uiPreload");
    // The root carries the name of its document.
    EXPECT_EQ(guide["name"].view(), "uiPreload");
    resources::UIConfigModel::inst().zip.close();
    // With the archive closed the document can only come from memory, and the same address shows
    // that references to it stay good.
    EXPECT_EQ(&resources::UIConfigModel::getByName("uiPreload"), &guide);
}

// Whatever a document lacks leaves a line in the log and an empty space.
TEST_F(LayoutTest, BearsBrokenDocuments)
{
    std::string deep;
    // Opens 10000 levels and closes none, so the document has to be refused without the nesting
    // using up the stack.
    for (int i = 0; i < 10000; ++i) deep += R"({"typeName": "screen", "children": [)";
    auto& model = resources::UIConfigModel::inst();
    EXPECT_FALSE(model.setUIConfigString("deep", deep));
    EXPECT_FALSE(model.setUIConfigString("list", "[1, 2]"));
    // One fault of each sort in a document that parses: an unknown type, a number among the
    // children, and text or numbers where other kinds of values belong.
    model.setUIConfigString("odd", R"({"typeName": "screen", "children": [{"typeName": "carpet", "children": [{}]}, 5, {"typeName": "label",
        "name": "lbl", "x": "left", "label": 7}, {"typeName": "screen", "name": "box", "children": "none", "backgroundrectcut9": "?"}]})");
    for (const char* layout : {"deep", "missing", "odd"}) {
        const size_t before = told();
        auto* view = stage.make<View>(layout);
        // Even without a usable document the view gets a container, named after the layout, so
        // code that builds on it goes on working.
        ASSERT_TRUE(view->container());
        EXPECT_EQ(view->container()->name(), layout);
        EXPECT_GT(told(), before) << layout;
        const size_t built = told();
        // Asks twice for controls that are absent or of another type; each time something usable
        // must come back.
        for (int i = 0; i < 2; ++i) {
            view->get<Button>("btnClose")->setText("x");
            view->get<Button>("lbl")->setText("x"); // in the last one it is a label
        }
        view->place<Label>("box.none", "x");
        // For "odd" the three reports are btnClose, lbl and box.none, each told once although the
        // first two were asked for twice. The other layouts were reported when they were built and
        // add nothing.
        EXPECT_EQ(told() - built, layout == std::string("odd") ? 3u : 0u) << "an empty document is told of once";
        stage.layOut();
    }
    EXPECT_TRUE(log.has("carpet"));
}

TEST_F(LayoutTest, GivesEverythingBackWhenTheViewLeaves)
{
    // Subscribes once in the constructor and once in addToStage(), so that the two lifetimes can
    // be told apart by their counters.
    struct Screen : UILayerScreen {
        int constructed = 0, pressed = 0;
        Screen()
        {
            signal.add(this, [this](int, const Payload&) { ++constructed; });
        }
        void addToStage() override
        {
            build("mail3");
            press("btnClose", ViewSignal::TYPE_BTN_CLOSE);
            signal.add(this, [this](int, const Payload&) { ++pressed; });
            // The timer and the tween are still running when the view closes, so closing has to
            // end them.
            every(Milliseconds(10), [] {});
            tween(*this, 100).to(ALPHA, 0.5);
        }
        using UILayerScreen::get;
    };
    int pressed = 0;
    expectClosesClean<Screen>([&](Screen& s) {
        // The counters are set back for each showing. If the subscription of an earlier showing
        // were still there, one press would count 2.
        s.constructed = s.pressed = 0;
        press(*s.get("btnClose"));
        EXPECT_EQ(s.constructed, 1) << "what the constructor subscribed to stays";
        EXPECT_EQ(s.pressed, 1) << "the rest belongs to one showing";
        ++pressed;
    });
    // The outer counter shows that the press was really tried, once in each of two showings.
    EXPECT_EQ(pressed, 2);
}
