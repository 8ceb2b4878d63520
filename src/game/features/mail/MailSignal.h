#pragma once
#include "engine/base/CodedSignal.h"

namespace game::mail
{

// The mailbox has changed.
class MailSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TPYE_NEW_MAILS = engine::codesOf("MailSignal"), // several, at the end
        TPYE_NEW_MAIL,                                  // one at the front: the mail
        TPYE_READ_MAIL,                                 // the attachments of one have been taken
    };
};

}
