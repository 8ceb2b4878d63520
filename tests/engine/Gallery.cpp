/*
 * Builds one page of sample controls, grouped into five panels. initialize() sets the size and
 * background, then creates each panel and passes its body to a show method, which fills it from
 * top to bottom. The panels are laid out before they are filled, because the show methods take
 * widths and heights from the body. States that normally need a pointer are brought about by
 * touches sent straight to the buttons. The text styles collect in one sheet, which showButtons
 * and showTexts both extend.
 */
#include "engine/Gallery.h"

#include "engine/base/Text.h"
#include "engine/controls/GroupedList.h"
#include "engine/controls/Label.h"
#include "engine/controls/MessageBox.h"
#include "engine/controls/Panel.h"
#include "engine/controls/ProgressBar.h"
#include "engine/controls/ScreenNavigator.h"
#include "engine/controls/ScrollText.h"
#include "engine/controls/Slider.h"
#include "engine/controls/TabBar.h"
#include "engine/controls/ThemeSkins.h"
#include "engine/display/Sketch.h"
#include "engine/display/Stage.h"
#include "engine/text/TextInput.h"

namespace engine
{

// Rows go into a body that stacks its children in a column, so each call starts a new line below
// the last.
static Box* row(Box& in, float gap = 12)
{
    Box* box = in.make<Box>();
    box->setLayout({.kind = Layout::ROW, .gap = gap, .valign = VAlign::MIDDLE});
    return box;
}

// Shows a button as a pointer over it or a finger on it would.
static void touch(Button* button, Touch::Phase phase)
{
    // The touch goes to the button's own signal and not through the stage. As no later phase
    // follows, the button is left in the state it shows.
    button->touched.dispatch({phase, {}, button});
}

// Returns the panel and not its body; callers fill the body, whose width and height can be read at
// once.
Panel* Gallery::addPanel(const char* title, const Rect& at)
{
    auto* panel = make<Panel>(title);
    panel->move(at.x, at.y);
    panel->setSize(at.width, at.height);
    panel->body->setLayout({.kind = Layout::COLUMN, .gap = 12});
    panel->layOut(); // gives the body its size, for what is put into it
    return panel;
}

void Gallery::initialize()
{
    setSize(Stage::WIDTH, Stage::HEIGHT);
    // One pixel of width is enough, since the colours change from top to bottom only. The box
    // starts one pixel outside the bitmap and ends one beyond it, from -1 to 181 in height, which
    // keeps its edges out of the picture.
    Sketch dusk(1, 180);
    dusk.draw({0, 0, 1, 180}, roundedBox({-1, -1, 3, 182}, 0), {0x1b2a52}, {0x7a5566});
    setBackground(std::make_unique<Image>(Texture::from(std::move(dusk.bitmap))));

    // Three columns of 420 stand 4 apart: 6 + 420 + 4 = 430, and 430 + 420 + 4 = 854. In the outer
    // columns the upper panel ends at 348 and the lower runs from 352 to 716, level with the tall
    // one in the middle.
    showButtons(*addPanel("按钮", {6, 4, 420, 344})->body);
    showToggles(*addPanel("选择", {6, 352, 420, 364})->body);
    showTexts(*addPanel("文字", {430, 4, 420, 712})->body);
    showBars(*addPanel("进度", {854, 4, 420, 344})->body);
    showLists(*addPanel("列表", {854, 352, 420, 364})->body);
}

void Gallery::showButtons(Box& box)
{
    Box* first = row(box);
    first->make<Button>("普通");
    touch(first->make<Button>("悬停"), Touch::HOVER);
    touch(first->make<Button>("按下"), Touch::BEGAN);
    first->make<Button>("禁用")->setEnabled(false);

    Box* second = row(box);
    Button* icon = second->make<Button>("图标");
    icon->setIcon(Button::DEFAULT, themeSkin(ThemeSkin::CHECK_ON));
    Button* above = second->make<Button>("上方");
    above->setIcon(Button::DEFAULT, themeSkin(ThemeSkin::RADIO_ON));
    // The arrangement is copied, changed and set again as a whole, so the parts not named here
    // keep their values.
    Button::Arrangement arrangement = above->arrangement();
    arrangement.icon = Button::Arrangement::TOP;
    arrangement.gap = 0;
    above->setArrangement(arrangement);
    Button* dotted = second->make<Button>("子控件");
    auto* dot = dotted->make<Image>(themeTexture(ThemeSkin::THUMB));
    dot->setSize(20, 20);
    // The picture is 20 wide and starts 14 before the right edge, so it stands out by 6 there and
    // by 6 at the top.
    dot->move(dotted->width() - 14, -6);

    Box* third = row(box);
    Button* html = third->make<Button>();
    // Both classes are in the sheet before the button takes it as its format, and the format is
    // set before the text that names them.
    _styles.set("big", {.size = 24, .colour = 0xffffff, .bold = true});
    _styles.set("small", {.size = 14, .colour = 0x5a2408, .bold = true});
    html->setFormat(_styles);
    html->setText("<span class='big'>十连</span> <span class='small'>9 折</span>");
    Button* question = third->make<Button>("提示框");
    question->setName("ask");
    question->triggered.add(this, [this](Button&) { ask(); });
    Button* growing = third->make<Button>("放大");
    growing->setScales(.95f, 1.1f);
    touch(growing, Touch::HOVER);

    auto line = themeSkin(ThemeSkin::LINE);
    // The width has to be set before the move, which leaves the pointer empty.
    line->setWidth(box.width());
    box.add(std::move(line));
}

void Gallery::showToggles(Box& box)
{
    box.make<TabBar>(std::vector<std::string>{"基础", "城主", "佣兵"})->setWidth(box.width());

    Box* toggles = row(box);
    touch(toggles->make<ToggleButton>("关"), Touch::HOVER);
    toggles->make<ToggleButton>("禁")->setEnabled(false);
    ToggleButton* on[3];
    // The loop variable is a reference to the pointer, so the new buttons land in the array and
    // can be put into three different states below: hovered, pressed and disabled, all of them
    // selected.
    for (ToggleButton*& button : on) {
        button = toggles->make<ToggleButton>("开");
        button->setSelected(true);
    }
    touch(on[0], Touch::HOVER);
    touch(on[1], Touch::BEGAN);
    on[2]->setEnabled(false);

    Box* checks = row(box, 16);
    checks->make<Check>("音乐")->setSelected(true);
    checks->make<Check>("音效");
    auto* off = checks->make<Check>("禁用");
    // Selected first and disabled after, to show the tick in its disabled look.
    off->setSelected(true);
    off->setEnabled(false);

    Box* radios = row(box, 16);
    radios->make<Radio>("力量")->setSelected(true);
    radios->make<Radio>("敏捷");
    radios->make<Radio>("智力")->setEnabled(false);

    Box* inputs = row(box);
    // The empty field shows the prompt, the other one its text.
    for (const char* written : {"", "星野流萤"}) {
        auto* input = inputs->make<TextInput>();
        // Two fields and the row's default gap of 12 fill the width: in a box of 400 each gets
        // 194, and 194 + 12 + 194 = 400. A change to the gap in row() has to be made here too.
        input->setSize((box.width() - 12) / 2, 36);
        input->setPrompt("输入名字");
        input->setText(written);
    }
}

void Gallery::showTexts(Box& box)
{
    box.setLayout({.kind = Layout::COLUMN, .gap = 18});
    // Every label gets the full width, without which centred and right-aligned text would have no
    // room to show its place. The label is returned for callers that want to change more.
    const auto line = [&](const char* text, const TextStyle& style) {
        auto* label = box.make<Label>(text);
        label->setFormat(style);
        label->setWidth(box.width());
        return label;
    };
    const Colour cream = palette::CREAM;
    line("十二号：夜色如水，星河欲转千帆舞", {.size = 12, .colour = cream});
    line("十四号：夜色如水，星河欲转", {.size = 14, .colour = cream});
    line("十六号：夜色如水，星河欲转", {.size = 16, .colour = cream});
    line("二十号：夜色如水，星河", {.size = 20, .colour = cream});
    line("二十四号粗体 Lv.71", {.size = 24, .colour = palette::PALE_GOLD, .bold = true});
    line("下划线 underlined", {.size = 18, .colour = 0x9fd0ff, .underline = true});
    line("字 距 四 点 1234", {.size = 18, .colour = cream, .letterSpacing = 4});
    line("居中", {.size = 18, .colour = cream, .align = Align::CENTRE});
    line("右对齐 128.5万", {.size = 18, .colour = cream, .align = Align::RIGHT})->setPadding({0, 0, 40, 0});

    auto* wrapped =
        line("自动换行：佣兵在酒馆里等候城主的召唤，他们来自大陆的每一个角落，各有所长。", {.size = 16, .colour = cream, .leading = 4});
    // Wrapping breaks the text at the width that line() has already set.
    wrapped->setWordWrap(true);
    wrapped->setPadding({12, 8, 12, 10});
    wrapped->setBackground(themeSkin(ThemeSkin::INSET));

    // Colours and names are matched by index, so both lists must have the same length: i = 5 makes
    // the class "q5" with the last colour and the last name. A colour added without a name would
    // read past the end of the names.
    constexpr Colour qualities[] = {0xc4ccd8, 0x6fd68c, 0x6ab4ff, 0xc58bff, 0xffa04d, 0xffd257};
    std::string html;
    for (size_t i = 0; i < std::size(qualities); ++i) {
        const std::string name = text("q", i);
        _styles.set(name, {.size = 18, .colour = qualities[i], .bold = true});
        html += text("<span class='", name, "'>", std::array{"普通", "优秀", "精良", "史诗", "传说", "神器"}[i], "</span> ");
    }
    _styles.set("report", {.size = 16, .colour = cream, .leading = 6, .align = Align::CENTRE});
    // The second text uses the classes q4 and q5, so it depends on the loop above having put them
    // into the sheet.
    for (const std::string& shown : {html, std::string("<p class='report'>战斗胜利！获得 <span class='q5'>金币 ×1.2万</span><br/>"
                                                       "<span class='q4'>烈焰长剑</span> 已放入背包</p>")}) {
        auto* rich = box.make<Label>();
        rich->setFormat(_styles);
        rich->setWidth(box.width());
        rich->setText(shown);
    }
}

void Gallery::showBars(Box& box)
{
    // An empty bar, a partly filled one and a full one, to show both ends of the range.
    for (const double value : {.0, .3, 1.}) {
        auto* bar = box.make<ProgressBar>();
        bar->setSize(box.width(), 18);
        bar->setValue(value);
    }
    auto* health = box.make<ProgressBar>();
    health->setFill(0xe11919);
    health->setSize(box.width(), 14);
    health->setValue(.65);

    auto* slider = box.make<Slider>();
    slider->setWidth(box.width());
    slider->setValue(40);
    Box* upright = row(box, 24);
    for (const double value : {20, 50, 90}) {
        auto* s = upright->make<Slider>(Slider::VERTICAL);
        s->setHeight(96);
        s->setValue(value);
    }
    // The slider was set to 40 before anything listened to it, so the label has to start with the
    // same number by hand. Later changes reach it through the listener, rounded to whole numbers.
    auto* shown = upright->make<Label>("40");
    slider->valueChanged.add(this, [shown](Slider& s) { shown->setText(text(std::round(s.value()))); });
}

void Gallery::showLists(Box& box)
{
    const TextStyle words{.size = 16, .colour = palette::CREAM};
    // The upper row is 150 high and the lower one takes the rest. In a body of 400 by 320, half is
    // 194 and lower is 320 - 150 - 12 = 158.
    const float gap = 12, half = (box.width() - gap) / 2, upper = 150, lower = box.height() - upper - gap;
    Box* texts = row(box, gap);
    // Makes the next framed field in the upper row. Its padding of 4 on each side is why the
    // contents are sized half - 8 by upper - 8, or 186 by 142 in the example above.
    const auto inset = [&] { // scrolled text ends before the rim
        Box* field = texts->make<Box>();
        field->setBackground(themeSkin(ThemeSkin::INSET));
        field->setLayout({.kind = Layout::COLUMN, .padding = {4, 4, 4, 4}});
        return field;
    };

    auto* list = inset()->make<GroupedList>(words, TextStyle{.size = 16, .colour = palette::PALE_GOLD, .bold = true});
    list->setSize(half - 8, upper - 8);
    list->setLayout({.kind = Layout::COLUMN, .gap = 4, .padding = {6, 4, 16, 4}});
    list->setBars(ScrollContainer::NO_BARS, ScrollContainer::FIXED);
    for (const char* name : {"基础属性", "附加属性", "套装属性"}) {
        // A group is a map with a "header" and a list of "children", and each child is a map with
        // a "text".
        Record lines = Record::list();
        for (const char* line : {"力量 +128", "敏捷 +96", "体质 +210"}) lines.add(Record::map({{"text", line}}));
        list->addGroup(Record::map({{"header", name}, {"children", lines}}));
    }
    list->select(2);

    auto* story = inset()->make<ScrollText>(
        "很久以前，大陆由七位城主共同守护。一场大火之后，只剩下酒馆里的传说。佣兵们从四面八方赶来，为了金币，为了荣耀，也为了找回失落的神器。如今，轮到你来书写新的篇章。");
    story->label->setFormat(TextStyle{.size = 16, .colour = palette::CREAM, .leading = 4});
    story->label->setPadding({6, 4, 14, 4});
    story->setSize(half - 8, upper - 8);

    Box* pictures = row(box, gap);
    auto* strip = pictures->make<ScrollContainer>();
    // The card beside it is a square with sides of lower, so the strip gets what is left: 400 -
    // 158 - 12 = 230.
    strip->setSize(box.width() - lower - gap, lower);
    strip->setLayout({.kind = Layout::ROW, .gap = 8, .valign = VAlign::MIDDLE});
    // Nine buttons of 56 with eight gaps of 8 need 9 * 56 + 8 * 8 = 568, more than the strip has,
    // so there is something to scroll.
    for (int i = 1; i <= 9; ++i) strip->make<Button>(text(i))->setSize(56, 56);
    // Stops partway through the first button, so the picture also shows how the strip clips its
    // contents.
    strip->setHorizontalPosition(30);

    // A card with two faces: a touch turns it.
    auto* card = pictures->make<ScreenNavigator>();
    card->setSize(lower, lower);
    // The first entry is spelled out as a pair because it gives the whole list its type. The name
    // serves both as the id of the screen and as the text of the button.
    for (const auto& [id, skin] : {std::pair{"正面", ThemeSkin::BUTTON}, {"背面", ThemeSkin::TAB}}) {
        auto* face = card->addScreen(id, std::make_unique<Button>(id, UNTHEMED));
        face->setSkin(Button::DEFAULT, themeSkin(skin));
        face->setFormat(TextStyle{.size = 18, .colour = palette::CREAM, .bold = true});
        face->setSize(lower, lower);
        // Each face asks for the other one by comparing its own text, which works only as long as
        // text and id are the same.
        face->triggered.add(card, [card](Button& b) { card->show(b.text() == "正面" ? "背面" : "正面", ScreenNavigator::FLIP); });
    }
    // The first face is shown without asking for the flip, which is kept for touches.
    card->show("正面");
}

void Gallery::ask()
{
    // The box is put on the stage, so the gallery must be on one when the button is triggered.
    MessageBox::show(*stage(), "必须输入ID号", "警告", {"确  定"});
}

}
