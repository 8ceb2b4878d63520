#pragma once
#include "engine/base/CodedSignal.h"

namespace game::network
{

// The course of a game session, for the modules that have a part in it.
class SessionSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_CONNECTION_LOST = engine::codesOf("SessionSignal"), // all panels close
        TYPE_LOGIN_RETRY,                                        // the player wants to reconnect: the login starts again
        TYPE_LOGOUT,                                             // another account may come: what belongs to this one is forgotten
        TYPE_QUERY_STARTED,                                      // after an entry: the tutorial forgets its steps
        TYPE_HEROS_QUERIED,                                      // the idle farm may start
        TYPE_BAG_QUERIED,                                        // the hints about the player and the heroes start
        TYPE_DAILY_USES_QUERIED,                                 // the other hints start
        TYPE_SHOW_WELCOME,                                       // a first entry: the welcome panel opens
        TYPE_SHOW_NOTICE,                                        // payload: a text to show as a toast, such as a refusal
        TYPE_SHOW_GAIN,                                          // payload: a line of HTML about what the player has gained
        TYPE_CONNECTING,                                         // a login begins: data that has arrived only in part will not be completed
        TYPE_QUERYING,                                           // after an entry; payload: how many queries are unanswered, at last 0
    };
};

}
