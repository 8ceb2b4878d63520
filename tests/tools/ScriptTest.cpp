/*
 * Plays short scripts against an offscreen stage and checks what they caused, what they printed
 * and why they stopped. The tests build controls and give them the names that the script's
 * commands use, then hand the lines to play(). It moves script and loop together in steps of 10
 * ms, so a wait of 600 ms takes about 60 iterations, however fast they pass.
 */
#include "drive/Script.h"

#include "engine/OffscreenStage.h"
#include "engine/controls/Button.h"
#include "engine/text/TextInput.h"

#include <sstream>

using namespace engine;

namespace
{

struct ScriptTest : OffscreenStage {
    // Plays a script in iterations of 10 ms; gives the reason of a failure, or "".
    std::string play(const std::string& lines)
    {
        std::istringstream in(lines);
        Script script(in, stage, window);
        try {
            // The script gets the time as an argument while the loop counts its own, so both must
            // advance by the same 0.01, or the limits in a script would no longer fit the timers
            // on the stage.
            for (double now = 0; script.step(now); now += 0.01) {
                window.pump();
                loop.turn(0.01);
            }
            return "";
        } catch (const std::runtime_error& e) {
            return e.what();
        }
    }
};

}

TEST_F(ScriptTest, PlaysAsAPlayerWould)
{
    auto* dialog = stage.make<Box>();
    dialog->setName("dialog");
    auto* button = dialog->make<Button>("好");
    button->setName("ok");
    button->setSize(100, 40);
    button->move(200, 100);
    auto* input = stage.make<TextInput>();
    input->setName("name");
    input->setSize(200, 30);
    input->move(200, 300);
    std::string story;
    button->triggered.add(button, [&](Button&) {
        story += "pressed ";
        // The removal 200 ms after the press lies within the 300 ms that "gone dialog 300" allows.
        button->after(Milliseconds(200), [&] { dialog->removeFromParent(); });
    });
    button->longPressed.add(button, [&](Button&) { story += "held "; });
    stage.keyWentDown.add(&stage, [&](const Key& k) { story += text(k.ctrl ? "ctrl " : "", k.alt ? "alt " : "", k.name, " "); });

    testing::internal::CaptureStdout();
    // The point 250, 310 lies in the input, which spans 200 to 400 by 300 to 330. Ctrl+A selects
    // 无名, so the next text replaces it and the print shows 星野 流萤 alone.
    EXPECT_EQ(play("# a remark\n"
                   "wait dialog.ok\n"
                   "hold ok 600\n"
                   "touch ok\n"
                   "gone dialog 300\n"
                   "touch 250 310\n"
                   "type 无名\n"
                   "key Ctrl+A\n"
                   "type 星野 流萤\n"
                   "print name\n"
                   "key Ctrl+Alt+Keypad 1\n"
                   "sleep 20\n"
                   "end\n"
                   "never read"),
              "");
    EXPECT_EQ(testing::internal::GetCapturedStdout(), "星野 流萤\n");
    EXPECT_EQ(story, "held pressed ctrl A ctrl alt Keypad 1 ");
}

TEST_F(ScriptTest, TouchesWhatAListShowsOfAControl)
{
    auto* list = stage.make<Box>();
    list->setSize(200, 50);
    list->setClipped(true);
    int presses = 0;
    for (const auto& [name, y] : {std::pair{"first", 0.f}, {"second", 200.f}}) {
        auto* row = list->make<Button>();
        row->setName(name);
        // A row is 200 high in a list that shows 50, so the middle of the first, at y 100, is
        // hidden; the touch must land in its visible strip.
        row->setSize(200, 200);
        row->move(0, y);
        row->triggered.add(row, [&](Button&) { ++presses; });
    }
    EXPECT_EQ(play("touch first\nend"), "");
    EXPECT_EQ(presses, 1);
    EXPECT_EQ(play("touch second\nend"), "line 1 (touch second): the control lies outside the stage, or is scrolled away");
}

TEST_F(ScriptTest, SaysWhereAndWhyItFailed)
{
    // A command without arguments is still followed by its space, hence "dance ".
    for (const auto& [script, reason] : {std::pair{"sleep 10\nwait nobody 50\nend", "line 2 (wait nobody 50): not there after 50 ms"},
                                         {"touch nobody\nend", "line 1 (touch nobody): no visible control of that name is on the stage"},
                                         {"type x\nend", "line 1 (type x): no input has the focus"},
                                         {"sleep soon\nend", "line 1 (sleep soon): \"soon\" is no number"},
                                         {"key Nonsense\nend", "line 1 (key Nonsense): no key is named \"Nonsense\""},
                                         {"dance\nend", "line 1 (dance ): no such command"},
                                         {"sleep 1", "the script has no \"end\""}})
        EXPECT_EQ(play(script), reason);
}
