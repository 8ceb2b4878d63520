/*
 * Converts messages to bytes and back: a flag byte, the id of a request or response, the route as
 * a code or as text, and the body. A body is written by its route's schema if Protobuf has one,
 * and as JSON otherwise. A response carries no route, so decodeHead() asks the caller for it by
 * the id. decode() is decodeHead() followed by decodeBody(), which can also be run apart.
 */
#include "game/services/network/Message.h"

#include "engine/base/Text.h"
#include "game/services/network/Bytes.h"
#include "game/services/network/ValidText.h"

namespace game::network
{

using engine::Record;

static constexpr uint8_t COMPRESSED = 1; // the lowest bit of the first byte: the route is sent as a code. The next three bits are the type
static constexpr size_t ROUTE_MOST_BYTES = 255;
static constexpr int ROUTE_CODE_MOST = 65535;

void Routedic::init(const Record& dict)
{
    _codes = dict;
    for (const auto& [route, code] : dict.entries()) _names[code.integer()] = route;
}

int Routedic::getID(std::string_view route) const
{
    // A code that does not fit in two bytes counts as none, so the route is then sent as text.
    const int code = _codes[route].integer();
    return code > 0 && code <= ROUTE_CODE_MOST ? code : 0;
}

std::string Routedic::getName(int code) const
{
    const auto it = _names.find(code);
    return it == _names.end() ? std::string() : it->second;
}

void MessageCodec::init(const Record& sys)
{
    _routes.init(sys["dict"]);
    _bodies.init(sys["protos"]);
}

std::string MessageCodec::encode(uint32_t id, std::string_view route, const Record& body) const
{
    if (route.size() > ROUTE_MOST_BYTES) throw std::length_error(engine::text("route too long: ", route));
    const int code = _routes.getID(route);
    // A request whose route has a code starts with 0 << 1 | 1 = 1, a notice with its route as text
    // with 1 << 1 | 0 = 2.
    std::string all(1, char((id ? Message::TYPE_REQUEST : Message::TYPE_NOTIFY) << 1 | (code ? COMPRESSED : 0)));
    if (id) writeVarint(all, id);
    if (code) {
        // High byte first: code 300 is sent as 1 and 44.
        all += char(code >> 8);
        all += char(code);
    } else {
        all += char(route.size());
        all += route;
    }
    const std::optional<std::string> encoded = _bodies.encode(route, body);
    return all += encoded ? *encoded : body.json();
}

MessageCodec::Head MessageCodec::decodeHead(std::string_view bytes, const RouteOf& routeOf) const
{
    Reader in(bytes);
    const uint8_t flag = in.byte(), type = flag >> 1 & 7;
    if (type > Message::TYPE_PUSH) throw Malformed(engine::text("message of type ", type));
    Message m;
    m.type = Message::Type(type);
    if (m.type == Message::TYPE_REQUEST || m.type == Message::TYPE_RESPONSE) m.id = in.varint();
    if (m.type == Message::TYPE_RESPONSE) {
        m.route = routeOf(m.id);
    } else if (flag & COMPRESSED) {
        // Read in a statement of its own, because the operands of `|` may be evaluated in either
        // order.
        const int high = in.byte();
        m.route = _routes.getName(high << 8 | in.byte());
    } else {
        m.route = in.take(in.byte());
    }
    // A code that the dictionary lacks ends here too, as getName() returns an empty route for it.
    if (m.route.empty()) throw Malformed(m.id ? engine::text("answer to no request, id ", m.id) : "message without a route");
    return {std::move(m), bytes.size() - in.left()};
}

Record MessageCodec::decodeBody(std::string_view route, std::string_view bytes) const
{
    std::string error;
    std::optional<Record> body = _bodies.decode(route, bytes);
    if (!body) body = Record::parse(bytes);
    // Only text that the strict parse refuses is passed through validJson() and tried again. The
    // error reported is that of the second try.
    if (!body) body = Record::parse(validJson(bytes), &error);
    if (!body) throw Malformed(engine::text(route, ": ", error));
    return std::move(*body);
}

Message MessageCodec::decode(std::string_view bytes, const RouteOf& routeOf) const
{
    Head head = decodeHead(bytes, routeOf);
    head.message.body = decodeBody(head.message.route, bytes.substr(head.bytes));
    return std::move(head.message);
}

}
