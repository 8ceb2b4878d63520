/*
 * Drives a text field on an off-screen stage with typed text, words in composition, keys and
 * touches, then checks its text, selection, caret and pixels. The fixture makes one field and
 * gives it the focus, so a test can type at once; tests add further fields where the focus has to
 * move. What the tests hear back comes through the field's signals. They turn the loop to let time
 * pass, which decides whether two taps belong together and whether the caret shows. Many expected
 * positions rest on a Chinese character being as wide as the style's size.
 */
#include "engine/text/TextInput.h"

#include "engine/OffscreenStage.h"
#include "engine/display/Image.h"
#include "engine/io/Clipboard.h"
#include "engine/looks.h"

using namespace engine;

// A fresh fixture is made for each test, so text, focus and listeners do not carry over. The
// ground of the stage, 0x1e2440, differs from that of a field, 0x0e1226, and pixel checks tell
// inside from outside by it.
class TextInputTest : public OffscreenStage
{
protected:
    TextInputTest()
    {
        stage.make<Quad>(1280, 720, 0x1e2440);
        input = add(40);
        stage.setFocus(input);
    }
    // The touches below depend on these numbers. Text begins at x = 40 + 8 = 48 and has room up to
    // 40 + 240 - 8 = 272, and the middle of a field is at y + 18, so 58 for the first one. At size
    // 20 the borders between Chinese characters are at 48, 68, 88 and so on.
    TextInput* add(float y, const TextStyle& style = {.size = 20})
    {
        auto* i = stage.make<TextInput>(style);
        i->setBackground(std::make_unique<Quad>(1, 1, 0x0e1226));
        i->setSize(240, 36);
        i->setPadding({8, 2, 8, 2});
        i->move(40, y);
        return i;
    }
    void press(const std::string& name, bool shift = false, bool ctrl = false)
    {
        stage.keyDown({.name = name, .ctrl = ctrl, .shift = shift});
    }
    TextInput* input;
};

TEST_F(TextInputTest, ChineseIsComposedThenSettles)
{
    int changes = 0;
    input->textChanged.add(input, [&](TextInput&) { ++changes; });
    stage.typed("青");
    stage.composing("lan'se", 6, 0);
    EXPECT_EQ(input->text(), "青");
    EXPECT_TRUE(input->isComposing());
    press("Backspace"); // belongs to the input method, so it deletes nothing here
    EXPECT_EQ(input->text(), "青");
    tap({50, 58}); // leaves the word where it is composed
    const float end = input->caretOnStage().x;
    // The same letters with the cursor at 0 move the caret to the front of the word, at 48 + 20 =
    // 68, just behind the one settled character.
    stage.composing("lan'se", 0, 0);
    EXPECT_EQ(input->caretOnStage().x, 68); // before the word
    EXPECT_GT(end, 100);
    stage.composing("", 0, 0);
    stage.typed("岚色");
    EXPECT_EQ(input->text(), "青岚色");
    EXPECT_EQ(changes, 2);
    stage.composing("hao", 3, 0);
    stage.typed("好"); // some input methods do not say first that the composing is over
    EXPECT_FALSE(input->isComposing());
    // The fourth change: 青, 岚色 and 好 were the first three. Composing by itself counts for none.
    input->setText("青岚色");
    stage.composing("hao", 3, 0);
    stage.setFocus(nullptr); // the input method sends no more of this word
    EXPECT_FALSE(input->isComposing());
    // Setting the text that is already there is no change, so the two rounds add one and make
    // five.
    for (int times = 0; times < 2; ++times) input->setText("青");
    EXPECT_EQ(changes, 5);
    stage.setFocus(input);
    for (int times = 0; times < 2; ++times) press("Backspace"); // the second time, nothing is left to delete
    EXPECT_EQ(changes, 6);
}

TEST_F(TextInputTest, LimitCountsCharacters)
{
    input->setMaxChars(7);
    stage.typed("角色名称七个字太长");
    EXPECT_EQ(input->text(), "角色名称七个字");
    stage.typed("x");
    EXPECT_EQ(input->text(), "角色名称七个字");
    input->select(0, 2);
    // Typing replaces the selection, so its two characters make room first: of three typed, two go
    // in and the third is dropped.
    stage.typed("英雄联"); // two are free
    EXPECT_EQ(input->text(), "英雄名称七个字");
}

// Keyboards that compose within the field type a word's letters, take them back one by one, and then type the word.
TEST_F(TextInputTest, LettersWithoutRoomAreTakenBackFirst)
{
    input->setMaxChars(7);
    // Sends one Backspace for each letter, whether or not the letter had room. With 无敌 in place,
    // five of the eight letters of "xiaoxiao" fit. The first three Backspaces must then only use
    // up the letters left out, and the other five delete; otherwise 无敌 would be deleted, too.
    const auto compose = [&](std::string_view letters, std::string_view word) {
        for (const char letter : letters) stage.typed({&letter, 1});
        for (size_t i = 0; i < letters.size(); ++i) press("Backspace");
        stage.typed(word);
    };
    compose("wudi", "无敌");
    compose("xiaoxiao", "小小");
    compose("zhangsan", "张三");
    EXPECT_EQ(input->text(), "无敌小小张三");
    // Six characters are there, so x fits while y and z are left out. Left then puts the caret
    // before x and ends the taking back, so that Backspace deletes 三.
    stage.typed("xyz");
    press("Left"); // after another key, Backspace deletes again instead of taking back a letter that had no room
    press("Backspace");
    EXPECT_EQ(input->text(), "无敌小小张x");
    Clipboard::setText("比七个字长得多的话");
    press("V", false, true);
    EXPECT_EQ(input->text(), "无敌小小张比x");
    press("Backspace"); // pasted text is not taken back by the keyboard, so this deletes
    EXPECT_EQ(input->text(), "无敌小小张x");
    // The first element names the type of the list, and the braces let the second lambda convert
    // to it. In both rounds some of the nine characters find no room, and renewing the field has
    // to forget them, or Backspace would leave the text as it is.
    for (const auto& renew : {std::function<void()>([&] { input->setText("新"); }), {[&] {
                                  stage.setFocus(nullptr);
                                  stage.setFocus(input);
                              }}}) {
        stage.typed("一二三四五六七八九");
        renew(); // the message is sent, or the field is left
        const std::string before = input->text();
        press("Backspace");
        EXPECT_LT(input->text().size(), before.size());
    }
}

TEST_F(TextInputTest, KeysEdit)
{
    struct Case {
        std::vector<std::string> keys; // ^ Ctrl, + Shift
        const char* text;
        const char* selected;
    };
    // Each case starts with the caret behind "abcd". With a selection, Left and Right go to its
    // near edge and no further: after two Shift+Left the selection is "cd", Left puts the caret at
    // 2, and Backspace deletes b, which gives "acd". Had the caret moved on to 1, a would be gone
    // instead. A key with Ctrl that has no meaning here, such as B, leaves text and selection
    // alone.
    const Case cases[]{
        {{"Left", "Backspace"}, "abd", ""},
        {{"Home", "Delete", "Right", "Backspace"}, "cd", ""},
        {{"+Left", "+Left"}, "abcd", "cd"},
        {{"+Left", "+Left", "Left", "Backspace"}, "acd", ""},
        {{"^A", "^X", "^V", "^V"}, "abcdabcd", ""},
        {{"Home", "+End", "Delete", "Backspace"}, "", ""},
        {{"Home", "+Right", "^C", "^A", "^B", "End", "^V"}, "abcda", ""},
        {{"A", "+Left", "X", "C", "V"}, "abcd", "d"},            // letters come as text, too
        {{"^A", "^C", "End", "^C", "^X", "^V"}, "abcdabcd", ""}, // where nothing is selected, the clipboard keeps what it has
        {{"Home", "+Right", "+Right", "Right", "Backspace"}, "acd", ""},
        {{"Left", "Left", "+Home", "Delete"}, "cd", ""},
    };
    for (const Case& c : cases) {
        // A case may end with "abcd" and a selection, as the third does. Emptying the field first
        // makes the next line a real change of text, whatever the last case left.
        input->setText("");
        input->setText("abcd");
        for (const std::string& k : c.keys) {
            const bool plain = k[0] != '^' && k[0] != '+';
            press(plain ? k : k.substr(1), k[0] == '+', k[0] == '^');
        }
        EXPECT_EQ(input->text(), c.text);
        EXPECT_EQ(input->selectedText(), c.selected);
    }
}

TEST_F(TextInputTest, PastedLinesBecomeOne)
{
    Clipboard::setText("一行\r\n二行");
    press("V", false, true);
    EXPECT_EQ(input->text(), "一行二行");
}

TEST_F(TextInputTest, PicturesThatAreOneCharacterGoAsOne)
{
    // The picture is several code points held together by a joiner. Deleting just the last of them
    // would leave a different picture behind the a.
    stage.typed("a🧝‍♂️");
    press("Backspace");
    EXPECT_EQ(input->text(), "a");
}

TEST_F(TextInputTest, FingerSelects)
{
    input->setText("剑客青岚");
    // The border nearest to 77 is 68, and the one nearest to 80 is 88. The finger thus crosses
    // from one caret place to another, and 客 would be selected if so short a way counted as a
    // drag.
    stage.touch(Touch::BEGAN, {77, 58});
    stage.touch(Touch::MOVED, {80, 58}); // a finger that trembles
    stage.touch(Touch::ENDED, {80, 58});
    EXPECT_EQ(input->selectedText(), "");
    // Enough time for the next touch not to count as the second of a double tap.
    loop.turn(1);
    // 70 is nearest to the border at 68 and 108 is a border itself, so the drag takes in the
    // second and third characters.
    stage.touch(Touch::BEGAN, {50 + 20, 58});
    stage.touch(Touch::MOVED, {50 + 58, 58});
    stage.touch(Touch::ENDED, {50 + 58, 58});
    EXPECT_EQ(input->selectedText(), "客青");
    loop.turn(1);
    tap({60, 58});
    // Half a second is too long for a double tap, so the second tap selects nothing. The third
    // follows at once and pairs with the second.
    loop.turn(0.5);
    tap({60, 58});
    EXPECT_EQ(input->selectedText(), "");
    tap({60, 58});
    EXPECT_EQ(input->selectedText(), "剑客青岚");
    EXPECT_EQ(at(bitmap(), 48, int(input->caretOnStage().y)), 0x4a78c8u); // the ground of the selection
    tap({600, 600});
    EXPECT_EQ(stage.focus(), nullptr);
    EXPECT_EQ(at(bitmap(), 48, int(input->caretOnStage().y)), 0x0e1226u);
    stage.setFocus(input);
    const TextInput* other = add(90);
    tap({60, 108});
    EXPECT_EQ(stage.focus(), other);
    // A field that loses the focus keeps its selection, though the ground of it is not drawn
    // meanwhile, as the pixel above shows.
    EXPECT_EQ(input->selectedText(), "剑客青岚");
}

TEST_F(TextInputTest, FingerPointsBetweenTheLettersThatItMeets)
{
    // Waits before it taps, so that calls in a row are single taps, which place the caret, and not
    // a double tap, which selects.
    const auto type = [&](float x) {
        loop.turn(1);
        tap({x, 58});
        stage.typed("x");
        return input->text();
    };
    for (const Align align : {Align::LEFT, Align::CENTRE, Align::RIGHT}) {
        input->setStyle({.size = 20, .align = align});
        input->setText("剑客青岚");
        press("Home");
        // Measured from the caret at the start of the text, so the same 22 holds for each
        // alignment: the nearest border is at 20, behind the first character.
        EXPECT_EQ(type(input->caretOnStage().x + 22), "剑x客青岚") << int(align);
    }
    input->setText("");
    input->setText("一二三四五六七八九十一二三四五六七八九十");
    // Twenty characters take 400 where there is room for 224, so the text has moved to show its
    // end. 38 to the left of the caret is nearest to the border at 40, two characters from the
    // end; a tap that ignored the movement would land elsewhere.
    EXPECT_EQ(type(input->caretOnStage().x - 38), "一二三四五六七八九十一二三四五六七八x九十");
}

TEST_F(TextInputTest, WhatTheFocusSelectsStaysSelected)
{
    input->setText("05");
    input->focusChanged.add(input, [](TextInput& i, bool focused) {
        if (focused) i.selectAll();
    });
    stage.setFocus(nullptr);
    stage.touch(Touch::BEGAN, {55, 58});
    stage.touch(Touch::MOVED, {63, 58}); // a finger always moves a little
    stage.touch(Touch::ENDED, {63, 58});
    // Replaces the whole "05" that the listener selected. If the touch that brought the focus also
    // placed the caret or dragged a selection, an old digit would remain.
    stage.typed("5");
    stage.typed("0");
    EXPECT_EQ(input->text(), "50");
}

TEST_F(TextInputTest, CutsToTheClipboard)
{
    input->setText("礼包");
    press("A", false, true);
    press("X", false, true);
    EXPECT_EQ(input->text(), "");
    EXPECT_EQ(Clipboard::text(), "礼包");

    input->setText("名字");
    input->selectAll();
    // Drops the selection that is there, and Ctrl+A makes no new one afterwards.
    input->setSelectable(false);
    EXPECT_EQ(input->selectedText(), "");
    press("A", false, true);
    EXPECT_EQ(input->selectedText(), "");
}

TEST_F(TextInputTest, TellsOfReturnAndFocus)
{
    std::string heard;
    input->entered.add(input, [&](TextInput&) { heard += "entered "; });
    input->focusChanged.add(input, [&](TextInput&, bool has) { heard += has ? "gained " : "lost "; });
    press("Return");
    press("Keypad Enter");
    stage.setFocus(nullptr);
    // Without the focus the field does not hear the key, so no third "entered" follows.
    press("Return");
    stage.setFocus(input);
    // Disabling a field takes the focus away, hence "lost", and the tap on it does not bring it
    // back.
    input->setEnabled(false);
    tap({60, 58});
    EXPECT_EQ(heard, "entered entered lost gained lost ");
    input->setEnabled(true);
    tap({60, 58});
    // Leaving the stage reports the loss of the focus as well, and the stage must not go on
    // pointing to the field.
    input->removeFromParent();
    EXPECT_EQ(heard, "entered entered lost gained lost gained lost ");
    EXPECT_EQ(stage.focus(), nullptr);
    loop.turn(1);
}

// A long text moves so that the caret stays in sight, and the input method's window with it.
TEST_F(TextInputTest, CaretStaysInSight)
{
    stage.typed("这是一段很长很长的文字，比输入框要宽得多，所以会移动");
    const Rect end = input->caretOnStage();
    EXPECT_NEAR(end.x, 40 + 240 - 8, 3);
    stage.composing("yi'ge'hen'chang'de'ci", 21, 0);
    EXPECT_NEAR(input->caretOnStage().x, end.x, 3);
    stage.composing("", 0, 0);
    for (int times = 0; times < 3; ++times) press("Backspace");
    EXPECT_NEAR(input->caretOnStage().x, end.x, 3); // the field stays full while there is enough text
    press("Home");
    EXPECT_NEAR(input->caretOnStage().x, 48, 3);
    const Bitmap b = bitmap();
    // Columns 275 to 279 are in the right padding, which ends at 280 where the ground of the stage
    // begins.
    for (int x = 275; x < 600; ++x) EXPECT_EQ(at(b, x, 58), x < 280 ? 0x0e1226u : 0x1e2440u) << x; // the rest of the text is cut off
}

TEST_F(TextInputTest, ThePromptShowsWhileThereIsNoText)
{
    stage.setFocus(nullptr);
    for (const char* text : {"", "x"}) {
        input->setText(text);
        input->setPrompt("");
        const Bitmap without = bitmap();
        input->setPrompt("角色名称");
        // Setting a prompt must change the picture of the empty field and leave that of the field
        // with text alone, so equality is expected just for "x".
        EXPECT_EQ(bitmap().pixels == without.pixels, *text != 0) << text;
    }
    input->setText("");
    const Bitmap before = bitmap();
    // The prompt has no style of its own here, so it follows that of the field.
    input->setStyle({.size = 12});
    EXPECT_FALSE(bitmap().pixels == before.pixels);
}

TEST_F(TextInputTest, ATextOfTheSameWidthReplacesTheOther)
{
    input->setText("剑客");
    const Bitmap before = bitmap();
    // Both texts are 40 wide, so a field that drew anew only when its size changed would go on
    // showing the old one.
    input->setText("青岚");
    EXPECT_FALSE(bitmap().pixels == before.pixels);
}

TEST_F(TextInputTest, IsAsLargeAsItsTextOrPrompt)
{
    input->setNaturalSize();
    input->setText("剑客");
    // Two characters of 20 and paddings of 8 + 8 across; a line of 1.25 times 20 and paddings of 2
    // + 2 down.
    EXPECT_EQ(input->area(), (Rect{0, 0, 40 + 16, 25 + 4}));
    input->selectAll();
    stage.composing("青", 1, 0); // takes the place of what is selected
    EXPECT_EQ(input->area(), (Rect{0, 0, 20 + 16, 25 + 4}));
    stage.composing("", 0, 0);
    input->setPrompt("角色名称");
    EXPECT_EQ(input->area(), (Rect{0, 0, 80 + 16, 25 + 4}));
    input->setPromptStyle({.size = 40});
    EXPECT_EQ(input->area(), (Rect{0, 0, 160 + 16, 50 + 4}));
    input->setPadding({1, 2, 3, 4});
    // The first and third paddings add to the width, 1 + 3, the second and fourth to the height, 2
    // + 4.
    EXPECT_EQ(input->area(), (Rect{0, 0, 160 + 4, 50 + 6}));
    input->setText("剑客青岚");
    input->setStyle({.size = 60});
    EXPECT_EQ(input->area(), (Rect{0, 0, 240 + 4, 75 + 6}));
}

TEST_F(TextInputTest, CaretBlinks)
{
    for (const Align align : {Align::LEFT, Align::RIGHT}) {
        input->setStyle({.size = 20, .colour = 0x19e119, .align = align});
        const Rect caret = input->caretOnStage();
        loop.turn(0.3);
        // The field is empty, so the key cannot move the caret and the rectangle taken above stays
        // right. The pictures then follow 0, 0.5 and 1 second after the key.
        press("Left"); // starts anew
        for (const bool shown : {true, false, true}) {
            EXPECT_EQ(at(bitmap(), int(caret.x), int(caret.y + caret.height / 2)), shown ? 0x19e119u : 0x0e1226u) << int(align);
            loop.turn(0.5);
        }
    }
}

// Each picture shows the whole stage with all fields added so far, so the order of the steps is
// part of what is compared.
TEST_F(TextInputTest, Looks)
{
    input->setText("剑客青岚abc");
    input->select(1, 4);
    add(90)->setPrompt("角色名称七个字");
    auto* centred = add(140, {.size = 18, .align = Align::CENTRE});
    centred->setPrompt("输入兑换码");
    centred->setPromptStyle({.size = 18, .align = Align::CENTRE}, 0.4f);
    add(190, {.size = 16, .colour = 0x19e119, .align = Align::RIGHT})->setText("01");
    add(240)->setText("没有焦点的很长的文字从头开始显示后面的被裁掉");
    expectLook(bitmap("selection"), "input-selection");
    auto* composing = add(290);
    composing->setText("青色");
    stage.setFocus(composing);
    // Puts the caret between the two characters, so that the composed word stands in the middle of
    // settled text.
    press("Left");
    stage.composing("lan'se", 6, 0);
    expectLook(bitmap("composing"), "input-composing");
    stage.setFocus(centred);
    expectLook(bitmap("prompt"), "input-prompt");
    auto* longer = add(340);
    stage.setFocus(longer);
    stage.typed("正在输入的很长的文字在末尾显示光标");
    expectLook(bitmap("long"), "input-long");
}
