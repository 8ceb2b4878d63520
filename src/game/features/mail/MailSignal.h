#pragma once
#include "engine/base/CodedSignal.h"

namespace game::mail
{

// The mailbox has changed.
class MailSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TPYE_NEW_MAILS = engine::codesOf("MailSignal"), // mails were added at the end, or there are none
        TPYE_NEW_MAIL,                                  // a mail was added at the front; the payload is that mail
        TPYE_READ_MAIL,                                 // the attachments of a mail have been taken
    };
};

}
