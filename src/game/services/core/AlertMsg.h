#pragma once
#include "engine/base/CodedSignal.h"
#include "engine/base/Injector.h"

namespace game
{

class AlertMsgSignal : public engine::BaseSignal
{
public:
    enum Code : int { TYPE_SHOW_ALERT = engine::codesOf("AlertMsgSignal") }; // true: show the question held, false: hide it
};

// The one modal question of the program. A new question takes the place of an earlier one, whose answers then never run.
class AlertMsg
{
public:
    // The answer gets the state of the check box; without one, false.
    using Answer = engine::Callback<bool>;

    // Plain text gets the dialog's own style; text with markup stays as it is. Nothing happens before an alert exists.
    static void show(const std::string& text, Answer ok = {}, Answer cancel = {}, bool showCheck = false, const std::string& chkTitle = {});
    static void hideSelf(); // without an answer
    static bool isShowing();
    static bool isAsking(); // and somebody waits for the answer

    std::string content, chkTitle;
    Answer cbOK, cbCancel;
    bool showCheck = false;
    bool showing = false; // kept by the dialog

private:
    static AlertMsg* inst();
    engine::Inject<AlertMsgSignal> _signal;
};

}
