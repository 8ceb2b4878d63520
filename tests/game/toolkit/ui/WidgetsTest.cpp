/*
 * Tries the toolkit's controls on a bare stage. One test lays many of them out on two panels for a
 * picture; the others press, type or let time pass and then read back texts, values and signals.
 * Signal codes gather in a Heard, whose take hands over those since the last call, so a bare take
 * drops what earlier steps caused. Movements need play before their end can be read, and the log
 * needs layOut before its lines have positions and heights.
 */
#include "engine/controls/GroupedList.h"
#include "engine/controls/ProgressBar.h"
#include "engine/controls/ScrollBar.h"
#include "engine/controls/Slider.h"
#include "engine/controls/ToggleButton.h"
#include "engine/text/TextInput.h"
#include "game/mirror/battle/BattleLines.h"
#include "game/mirror/state/FighterParts.h"
#include "game/services/core/Core.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "game/toolkit/ui/CindralFunc.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/ui/DigitalGroup.h"
#include "game/toolkit/ui/Flip.h"
#include "game/toolkit/ui/FunctionButton.h"
#include "game/toolkit/ui/ProgressBarEx.h"
#include "game/toolkit/ui/ScrollTextEx.h"
#include "game/toolkit/ui/SeparateWithText.h"
#include "game/toolkit/ui/TabBarGroup.h"
#include "game/toolkit/widgets/PowerDigits.h"
#include "support/Screens.h"
#include "support/heard.h"

using namespace engine;
using namespace game;
using namespace game::ui;

namespace
{

struct WidgetsTest : Screens {
    Box* panel(float x, float y, float width, float height)
    {
        auto* p = stage.make<Box>();
        p->move(x, y);
        p->setSize(width, height);
        p->setBackground(CindralImageFactory::createScale9Image("commons/others/window", {40, 40, 40, 40}));
        return p;
    }
    // Returns the object it has moved, so that a control can be made, placed and used in one
    // expression.
    template<class T>
    static T* at(T* object, float x, float y)
    {
        object->move(x, y);
        return object;
    }
    static std::string read(const UIView& pager) { return CindralUIParser::get<Label>(pager.container(), "lbl")->text(); }
    // This overload hides the press inherited from Screens, which takes the button itself; the
    // using declaration below brings that one back.
    void press(const UIView& pager, const char* button) { Screens::press(*CindralUIParser::get<Button>(pager.container(), button)); }
    using Screens::press;
};

// Spells a group by the tails of its image names, each followed by a space: num_8_1 and num_8_10
// give "1 10 ". Each child must be an AsyncImage, since the cast is unchecked.
std::string digits(const DigitalGroup& group)
{
    std::string all;
    for (size_t i = 0; i < group.count(); ++i) {
        const std::string& index = static_cast<AsyncImage*>(group.child(i))->index();
        all += index.substr(index.rfind('_') + 1) + " ";
    }
    return all;
}

}

TEST_F(WidgetsTest, AllOfThem)
{
    stage.add(CindralImageFactory::createImage("bigFiles/page", 1280, 720));
    Box* left = panel(20, 20, 610, 680);
    const auto caption = [](Box* in, const std::string& text, float y) {
        at(in->add(ControlFactory::labelFactory(HTMLFormatting::spanNode(text, "f16_#e5cc80_fwb"))), 30, y);
    };
    caption(left, "翻页", 30);
    at(left->make<Flip1>(), 130, 24)->setMaxPage(10);
    at(left->make<Flip4>(), 400, 600)->setMaxPage(10);
    caption(left, "数量", 88);
    auto* many = at(left->make<Flip6>(), 130, 82);
    many->setMaxValue(20);
    many->setCurrValue(5);
    caption(left, "标签", 148);
    TabBarGroup tabs, tall;
    // The tabs are 140 wide and 146 apart, so they start at 130, 276 and 422 with gaps of 6.
    for (int i = 0; i < 3; ++i) {
        auto* tab = at(left->add(ControlFactory::scaleTabBarButton("btn2", 140, 48)), 130 + float(i) * 146, 136);
        tab->setText(std::array{"攻击", "防御", "生命"}[size_t(i)]);
        tabs.addButton(tab);
    }
    tabs.setSelected(1);
    caption(left, "数字", 206);
    // NumbersAreShortenedByCutting shows what the numbers mean: sign 1 puts the p image in front
    // and 2 the m image, and with a unit of 2 long numbers are shortened.
    const auto number = [&](const char* text, int sign, const char* style, float w, float h, float x, float y, int unit = 1) {
        at(left->make<DigitalGroup>(w, h, unit), x, y)->updateDigital(text, sign, style);
    };
    number("1234567890", 0, "num_1_", 20, 26, 130, 204);
    number("128500", 0, "num_3_", 20, 26, 350, 204);
    number("2048", 2, "num_4_", 26, 34, 130, 240);
    number("512", 1, "num_5_", 22, 28, 300, 243);
    number("71", 0, "num_11_", 18, 24, 430, 245);
    number("12345678", 0, "num_8_", 12, 18, 130, 284, 2);
    number("9999", 0, "num_8_", 12, 18, 230, 284, 2);
    number("123456789", 0, "num_8_", 12, 18, 320, 284, 2);
    number("0425", 0, "num_force_", 30, 40, 430, 276);
    auto* rule = at(left->make<SeparateWithText>("累计收益"), 30, 326);
    rule->setWidth(550);
    caption(left, "进度", 366);
    for (const auto& [value, colour, y] : {std::tuple{.25, 0, 362.f}, {.7, 1, 394.f}}) {
        Box* fill = at(left->make<Box>(), 130, y);
        fill->setSize(420, 22);
        ProgressBarEx bar(nullptr, colour);
        bar.setFill(fill);
        bar.prg()->setValue(value);
    }
    caption(left, "音量", 436);
    at(left->add(ControlFactory::sliderFactory(420)), 130, 430)->setValue(50);
    caption(left, "输入", 488);
    const TextStyle written{.size = 16, .colour = 0xffd87a, .align = Align::CENTRE};
    auto* input = at(left->add(ControlFactory::textInputFactory("输入聊天信息", 16, 0xffd87a, 256, 36, Align::CENTRE)), 130, 480);
    // What the factory takes as separate arguments must arrive in one style, with its other fields
    // at their defaults.
    EXPECT_EQ(input->style(), written);
    at(left->add(ControlFactory::check("下次不再提示")), 410, 484);
    at(left->add(ControlFactory::normalButton("登录游戏", 150, 52)), 130, 540);
    at(left->add(ControlFactory::buttonByResPrefix("commons/newbuttons/btn_close2")), 310, 542);
    at(left->add(ControlFactory::horizontalSeparate(260, .6f)), 130, 616);
    at(left->add(ControlFactory::label(22, 0xe5e5e5)), 410, 552)->setText("提示文字");

    Box* right = panel(650, 20, 610, 680);
    for (int i = 0; i < 3; ++i) {
        auto* tab = at(right->add(ControlFactory::scaleTabBarButton("btn1", 180, 56)), 30, 30 + float(i) * 62);
        tab->setText(std::array{"推荐服务器", "1-10服", "11-20服"}[size_t(i)]);
        tall.addButton(tab);
    }
    tall.setSelected(0);
    auto* groups = at(right->add(ControlFactory::groupedList()), 230, 30);
    groups->setSize(340, 260);
    // A group is a map with a header and a list of children; each child is a map with its words
    // under text, as are the items of the plain list below.
    for (const char* name : {"基础属性", "附加属性"}) {
        Record rows = Record::list();
        for (const char* attribute : {"攻击力 +128", "护甲 +64", "暴击率 +2.50%"})
            rows.add(Record::map({{"text", HTMLFormatting::spanNode(attribute, "f14_#bda6c1_ld4_ml10_ls1")}}));
        groups->addGroup(Record::map({{"header", HTMLFormatting::spanNode(name, "f14_#e5cc80_ld4_ls1")}, {"children", rows}}));
    }
    auto* list = at(right->add(ControlFactory::listFactory()), 30, 310);
    list->setSize(540, 340);
    for (int i = 1; i <= 20; ++i)
        list->addItem(Record::map(
            {{"text", battle::BattleLines::battleStart("<span class='f14_#c600ff'>花语仙子</span>", text("山洞里的第", i, "只蝙蝠"))}}));
    look();
}

TEST_F(WidgetsTest, PagersLeadThroughPages)
{
    auto* pager = stage.make<Flip1>();
    Heard heard(pager->signal);
    const Codes change{ViewSignal::TYPE_FLIP_CHANGE};
    EXPECT_EQ(read(*pager), "1/1") << "before the list has come";
    // A list without pages still reads as one page, so the pager does not show 1/0.
    pager->setMaxPage(0);
    EXPECT_EQ(read(*pager), "1/1");
    pager->setMaxPage(10);
    // btn2 leads back, and from the first page there is nowhere to go: the page stays and nothing
    // is told.
    press(*pager, "btn2");
    EXPECT_EQ(heard.take(), Codes{});
    press(*pager, "btn4");
    EXPECT_EQ(read(*pager), "2/10");
    EXPECT_EQ(heard.take(), change);
    // btn3 jumps to page 10 and btn4 cannot go beyond it, so the two presses tell of one change.
    press(*pager, "btn3");
    press(*pager, "btn4");
    EXPECT_EQ(read(*pager), "10/10");
    EXPECT_EQ(heard.take(), change);
    for (const auto& [button, page] : {std::pair{"btn2", "9/10"}, {"btn1", "1/10"}, {"btn3", "10/10"}}) {
        press(*pager, button);
        EXPECT_EQ(read(*pager), page);
    }
    // Drops the codes of the three presses above, so that the empty result further down speaks for
    // setMaxPage alone.
    heard.take();
    for (const int pages : {10, 11}) { // the list has come again
        pager->setMaxPage(pages);
        EXPECT_EQ(read(*pager), text("10/", pages));
    }
    // Page 10 was kept while it existed, with 10 and with 11 pages. Among 3 it does not, and the
    // pager returns to the first page rather than to the last. None of these calls signals a
    // change.
    pager->setMaxPage(3);
    EXPECT_EQ(read(*pager), "1/3");
    EXPECT_EQ(heard.take(), Codes{});
    // A page out of range is brought to the nearest end: 99 becomes 3 and 0 becomes 1.
    pager->gotoPage(99);
    EXPECT_EQ(pager->currPage(), 3);
    pager->gotoPage(0);
    EXPECT_EQ(pager->currPage(), 1);
}

TEST_F(WidgetsTest, EachPagerLeadsOnAndBack)
{
    // Presses on, on, back, last and first, and writes down the page after each. Of 4 pages that
    // gives 2, 3, 2, 4 and 1. Buttons a pager lacks are skipped, so the shorter results also tell
    // that it has no btn3 and btn1. The pager leaves the stage before the next one is made.
    const auto pages = [this](Flip* pager) {
        pager->setMaxPage(4);
        std::string seen;
        for (const char* button : {"btn4", "btn4", "btn2", "btn3", "btn1"}) {
            if (!CindralUIParser::getControlByName(pager->container(), button)) continue;
            press(*pager, button);
            seen += read(*pager) + " ";
        }
        pager->removeFromParent();
        return seen;
    };
    EXPECT_EQ(pages(stage.make<Flip1>()), "2/4 3/4 2/4 4/4 1/4 ");
    EXPECT_EQ(pages(stage.make<Flip2>()), "2/4 3/4 2/4 4/4 1/4 ");
    EXPECT_EQ(pages(stage.make<Flip4>()), "2/4 3/4 2/4 ");
    EXPECT_EQ(pages(stage.make<Flip5>()), "2/4 3/4 2/4 ");
}

TEST_F(WidgetsTest, ACountIsWrittenOrPressed)
{
    // A count set by the program is padded to two digits, as is its maximum; one that is typed
    // stays as typed while it is in range.
    auto* many = stage.make<Flip6>();
    many->setMaxValue(1); // there is only one to sell
    EXPECT_EQ(many->shownText(), "01\n/01");
    many->setMaxValue(20);
    many->setCurrValue(5);
    Heard heard(many->signal);
    // A lambda cannot name itself, so it is handed to itself to search the containers within
    // containers. It goes depth first and returns the first input, or null if there is none.
    const auto find = [](auto&& self, Container* in) -> TextInput* {
        for (size_t i = 0; i < in->count(); ++i) {
            if (auto* input = dynamic_cast<TextInput*>(in->child(i))) return input;
            if (auto* c = dynamic_cast<Container*>(in->child(i)))
                if (TextInput* input = self(self, c)) return input;
        }
        return nullptr;
    };
    TextInput* input = find(find, many);
    const Codes none, change{ViewSignal::TYPE_FLIP_CHANGE};
    struct Case {
        const char *typed, *shown;
        int value;
        Codes heard;
    };
    // The cases build on each other, with a maximum of 20. 50 is cut to 20; an empty text keeps
    // the 20 and tells nothing, so that the player can clear the field before typing. 5件 counts by
    // its leading digits. 0 is raised to 1 and rewritten as 01, and abc, without a number, falls
    // back to that 01 and, as the value stays 1, tells nothing.
    for (const Case& c : {Case{"50", "20", 20, change},
                          {"", "", 20, none},
                          {"7", "7", 7, change},
                          {"5件", "5件", 5, change},
                          {"0", "01", 1, change},
                          {"abc", "01", 1, none}}) {
        input->setText(c.typed);
        EXPECT_EQ(input->text(), c.shown) << c.typed;
        EXPECT_EQ(many->currValue(), c.value) << c.typed;
        EXPECT_EQ(heard.take(), c.heard) << c.typed;
    }
    // The 1 replaces the selected 01. A new maximum must then leave the half-typed text alone, so
    // that the next 5 lands behind the 1 and makes 15.
    stage.setFocus(input); // which selects all
    stage.typed("1");
    many->setMaxValue(21); // the maximum rises while the player types
    stage.typed("5");
    stage.typed("5"); // there is no room for a third digit
    EXPECT_EQ(many->currValue(), 15);
    many->setMaxValue(20);
    heard.take();
    many->setCurrValue(1);
    press(*many, "btn4");
    EXPECT_EQ(input->text(), "02");
    // btn3 jumps to the maximum of 20, where btn4 has no effect; below, btn1 jumps to 1, where
    // btn2 has none.
    press(*many, "btn3");
    press(*many, "btn4");
    EXPECT_EQ(many->currValue(), 20);
    press(*many, "btn2");
    EXPECT_EQ(many->currValue(), 19);
    press(*many, "btn1");
    press(*many, "btn2");
    EXPECT_EQ(many->currValue(), 1);
    // A maximum of 0 is taken as 1, so both the count and its limit read 01.
    many->setMaxValue(0);
    EXPECT_EQ(input->text(), "01");
    EXPECT_NE(many->shownText().find("/01"), std::string::npos);
}

TEST_F(WidgetsTest, ALogShowsItsLastLines)
{
    for (const bool phone : {true, false}) {
        // isMobile is shared by the whole program, so it is changed just while the log is made and
        // put back at once. The log keeps what it found then, as the checks for finger and scroll
        // bar show.
        const bool before = std::exchange(Core::isMobile, phone);
        auto* log = stage.make<ScrollTextEx>(3u);
        Core::isMobile = before;
        log->setSize(200, 30);
        // The log keeps three lines and skips empty ones. Had the empty one counted, 2 would have
        // been pushed out.
        for (const char* line : {"1", "2", "", "3", "4"}) log->showText(line);
        stage.layOut();
        EXPECT_EQ(log->shownText(), "2\n3\n4");
        EXPECT_GT(log->position().y, 0);
        // Being at the largest position means the newest line is in view without anyone scrolling.
        EXPECT_EQ(log->position(), log->largestPosition());
        // Drags down from 2 to 28, within the log's height of 30, as one does to see what is
        // above.
        stage.touch(Touch::BEGAN, {100, 2});
        for (const float y : {15.f, 28.f}) stage.touch(Touch::MOVED, {100, y});
        EXPECT_EQ(log->position().y < log->largestPosition().y, phone) << "a finger leads back to earlier lines";
        EXPECT_EQ(dynamic_cast<ScrollBar*>(log->hit({195, 15})) != nullptr, !phone) << "only a mouse has a scroll bar";
        stage.touch(Touch::ENDED, {100, 28});
        log->showText("一条很长的消息,在这里放不下,所以要换行显示");
        stage.layOut();
        // The log now holds 3, 4 and the message, so child 1 is a single line to measure the
        // wrapped child 2 against.
        EXPECT_GT(log->child(2)->height(), 1.5f * log->child(1)->height()) << "it wraps";
        log->removeFromParent();
    }
}

struct TabsTest : WidgetsTest {
    TabBarGroup tabs;
    std::array<Button*, 3> buttons{};
    TabsTest() { addButtons(); }
    // Runs in the constructor and again in a test that stands for a reopened screen; each call
    // overwrites the pointers to the former buttons.
    void addButtons()
    {
        for (Button*& b : buttons) {
            // b refers into the array, so its address gives its index: the third has 2 and stands
            // at y 100. At 40 high and 50 apart, they do not overlap.
            b = at(stage.add(ControlFactory::scaleTabBarButton("btn2", 100, 40)), 0, float(&b - buttons.data()) * 50);
            tabs.addButton(b);
        }
    }
    // One sign for each button, x if it can be pressed: x-x means that the middle one is selected.
    std::string enabled()
    {
        std::string all;
        for (const Button* b : buttons) all += b->enabled() ? 'x' : '-';
        return all;
    }
};

TEST_F(TabsTest, TheSelectedOneLooksPressed)
{
    // The selected tab is the disabled one, so the picture called hover shows the selection and
    // the one called down is a tab at rest.
    const auto index = [this](Button::State s) { return static_cast<AsyncImage*>(buttons[0]->skin(s))->index(); };
    EXPECT_EQ(index(Button::UP), "commons/buttons/btn2_down");
    EXPECT_EQ(index(Button::DISABLED), "commons/buttons/btn2_hover");
}

TEST_F(TabsTest, APressSelectsOnce)
{
    // Selected before the listener is added, so told holds nothing of this first choice.
    tabs.setSelected(0);
    std::vector<Button*> told;
    tabs.signal.add(this, [&](int, const Payload& p) { told.push_back(p.as<Button>()); });
    // The second press meets a disabled button. Had it counted, told would hold two entries and
    // oldSelected would be 1.
    for (int taps = 0; taps < 2; ++taps) press(*buttons[1]);
    EXPECT_EQ(told, std::vector{buttons[1]});
    EXPECT_EQ(tabs.getSelected(), 1);
    EXPECT_EQ(tabs.oldSelected(), 0);
    EXPECT_EQ(enabled(), "x-x") << "the selected one cannot be pressed again";
}

TEST_F(TabsTest, AScreenThatOpensAgainBringsNewButtons)
{
    for (Button* b : buttons) b->removeFromParent(); // as the screen closes
    // The group outlives its buttons. If the removed ones still counted, index 1 would mean one of
    // them and the new ones would read xxx.
    addButtons();
    tabs.setSelected(1);
    EXPECT_EQ(enabled(), "x-x");
}

TEST_F(WidgetsTest, NumbersAreShortenedByCutting)
{
    auto* group = stage.make<DigitalGroup>(8, 12, 2);
    // Image 10 is 万 and 11 is 亿. 12345678 keeps 1234 and drops the rest, where rounding would give
    // 1235; its width is 4 times 8 plus 12, so 44. 9999 is still written out. An empty text shows
    // nothing, not even its sign.
    for (const auto& [text, sign, shown, width] : {std::tuple{"12345678", 0, "1 2 3 4 10 ", 44},
                                                   {"123456789", 0, "1 11 ", 20},
                                                   {"9999", 0, "9 9 9 9 ", 32},
                                                   {"", 1, "", 0},
                                                   {"5", 2, "m 5 ", 16},
                                                   {"12345", 1, "p 1 10 ", 28}}) {
        group->updateDigital(text, sign, "num_8_");
        EXPECT_EQ(digits(*group), shown);
        EXPECT_EQ(group->width(), width) << "万 and 亿 are wider than a digit: " << text;
    }
    auto* power = stage.make<DigitalGroup>();
    power->start(100);
    power->countTo(200);
    play(0.5);
    // Comparing as strings works because each number from 100 to 200 has three digits.
    EXPECT_TRUE(digits(*power) > "1 0 0 " && digits(*power) < "2 0 0 ") << digits(*power);
    // start shows its number at once and must also end the count to 200, which would otherwise run
    // on over the 7.
    power->start(7); // another record is shown
    play(2);
    EXPECT_EQ(digits(*power), "7 ");
    // The later target wins, even though it equals the number shown: a count that ignored it would
    // end at 9.
    power->countTo(9);
    power->countTo(7); // both in one iteration
    play(2);
    EXPECT_EQ(digits(*power), "7 ");
}

TEST_F(WidgetsTest, ThePowerIsThatOfTheFighterShown)
{
    PowerVO former, shown;
    former.power = 100;
    shown.power = 200;
    auto* group = stage.make<widgets::PowerDigits>();
    group->follow(&former);
    EXPECT_EQ(digits(*group), "1 0 0 ");
    group->follow(&shown);
    // The group has moved on to the other fighter, so a change to the former one must not reach
    // the digits.
    former.power = 150;
    play(2);
    EXPECT_EQ(digits(*group), "2 0 0 ");
    shown.power = 250;
    EXPECT_EQ(digits(*group), "2 0 0 ") << "it counts up";
    play(2);
    EXPECT_EQ(digits(*group), "2 5 0 ");
    // Following nobody empties the digits rather than leaving the last power in place.
    group->follow(nullptr);
    EXPECT_EQ(digits(*group), "");
}

TEST_F(WidgetsTest, ABarMovesToItsValue)
{
    auto* box = stage.make<Box>();
    box->setSize(100, 20);
    ProgressBarEx bar;
    bar.setFill(box);
    bar.prg()->setValue(0.8);
    // With false the bar first runs up to full, which takes about 0.1 seconds, and then comes to
    // 0.3. The first look is just before the turn, the second after the end.
    bar.updateProgress(0.3, false);
    play(0.099);
    EXPECT_GT(bar.prg()->value(), 0.9) << "it is filled first";
    play(0.12);
    EXPECT_NEAR(bar.prg()->value(), 0.3, 1e-6);
    // Without the second argument it goes straight down from 0.3 to 0.1 and does not fill up
    // first.
    bar.updateProgress(0.1);
    play(0.05);
    EXPECT_LT(bar.prg()->value(), 0.3) << "a hit only takes from it";
    play(0.1);
    bar.prg()->setValue(1);
    EXPECT_EQ(bar.prg()->fill()->width(), 100) << "a life bar has no rim";
    // This takes the bar out of its box and leaves prg empty, so prg must not be used without a
    // check afterwards.
    bar.removeFromStage();
    EXPECT_EQ(box->count(), 0u);
    EXPECT_FALSE(bar.prg());
}

TEST_F(WidgetsTest, ADotCatchesTheEyeOnce)
{
    for (const char* name : {"dot", "arrow"}) {
        auto* button = stage.add(ControlFactory::normalButton("聊天", 100, 40));
        Box* dot = at(button->make<Box>(), 80, 0);
        dot->setName(name);
        dot->setSize(16, 16);
        // The mark may be called dot or arrow. It needs its name before this line, since it is
        // looked up and hidden here.
        FunctionButton function(button);
        EXPECT_FALSE(dot->visible());
        function.showDot();
        EXPECT_LT(dot->scaleX(), 1) << "it grows";
        play(0.5);
        // Asked for again when it is fully grown, the dot must not start over: its area is the
        // whole 16 by 16 at once, without another play.
        function.showDot(); // the next line of the chat
        EXPECT_TRUE(dot->visible());
        EXPECT_EQ(dot->areaIn(*button), (Rect{80, 0, 16, 16}));
        function.showDot(false);
        EXPECT_FALSE(dot->visible());
    }
}
