#pragma once
#include "engine/base/CodedSignal.h"
#include "engine/base/Injector.h"

namespace game
{

class AlertMsgSignal : public engine::BaseSignal
{
public:
    enum Code : int { TYPE_SHOW_ALERT = engine::codesOf("AlertMsgSignal") }; // true: show AlertMsg's question, false: hide it
};

// The one modal question of the program. A new question takes the place of an earlier one, whose callbacks then never run.
class AlertMsg
{
public:
    // Runs when the player has pressed its button. Gets the state of the check box, or false if there is none.
    using Answer = engine::Callback<bool>;

    // Plain text gets the dialog's own style; text with markup stays as it is. Does nothing until the injector has built AlertMsg.
    static void show(const std::string& text, Answer ok = {}, Answer cancel = {}, bool showCheck = false, const std::string& chkTitle = {});
    static void hideSelf(); // neither callback runs
    static bool isShowing();
    static bool isAsking(); // whether the open question has a callback for an answer

    std::string content, chkTitle;
    Answer cbOK, cbCancel;
    bool showCheck = false;
    bool showing = false; // set by the dialog

private:
    static AlertMsg* inst();
    engine::Inject<AlertMsgSignal> _signal;
};

}
