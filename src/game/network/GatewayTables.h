#pragma once
#include "game/network/GatewayReqSignal.h"
#include "game/network/GatewayRespSignal.h"

namespace game::network
{

struct GatewayType {
    static constexpr int ROUTE_RETURN_OK = 200, ROUTE_RETURN_FAIL = 500; // `code` of a reply
};

// Which replies lead on: to the response code of the row, and to the answer that the request carries.
// A refusal is traced for the developer, save where replies are ignored.
enum When : uint8_t { IGNORED, TRACED, ON_200, UNLESS_500, ALWAYS };

struct RequestRow {
    GatewayReqSignal::Code code;
    const char* route;
    const char* token; // the key of each argument; "key=value" is sent as it stands, "*" is an argument sent whole
    When when;
    int response = 0;             // the response code, or none
    const char* value = nullptr;  // the key of the reply that is passed on; without one the whole reply
    const char* kept = nullptr;   // the argument that comes back beside it, "*" all of them; without one what the request kept
    const char* copied = nullptr; // "key=argument": written into the reply

    bool leadsOn(int replyCode) const
    {
        return when == ALWAYS || (when == ON_200 && replyCode == GatewayType::ROUTE_RETURN_OK) ||
               (when == UNLESS_500 && replyCode != GatewayType::ROUTE_RETURN_FAIL);
    }
};
extern const std::vector<RequestRow> REQUESTS; // codes that have no row are never sent

struct PushRow {
    const char* route;
    int response = 0;            // none: nothing in the game needs the push
    const char* value = nullptr; // the key that is passed on; without one the whole body
};
extern const std::vector<PushRow> PUSHES;

struct ResponseRow {
    GatewayRespSignal::Code code;
    const char* takers; // the models that take it, with the keys they read; empty: handled here
};
extern const std::vector<ResponseRow> RESPONSES;

}
