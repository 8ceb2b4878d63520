/*
 * Answers HTTP requests on the loopback address for updates, server lists, logins, payments and
 * test control. One coroutine accepts connections and starts another for each, which reads the
 * requests in turn, logs them, applies the test switches and writes what answer() picks for the
 * path. The handlers read and change one shared World without locks, so the io_context must be run
 * by a single thread. The coroutines share ownership of Core and can outlive the WebServer, but
 * the World must outlive them.
 */
#include "WebServer.h"
#include "Values.h"
#include "World.h"
#include <boost/asio.hpp>
#include <boost/asio/as_tuple.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <cmath>
#include <fstream>
#include <sstream>

namespace world
{
namespace asio = boost::asio;
namespace http = boost::beast::http;
namespace json = boost::json;
using asio::ip::tcp;
namespace
{

// Failures come back as the first element of a tuple, so a broken connection ends a loop instead
// of throwing out of a coroutine.
constexpr auto TUPLE = asio::as_tuple(asio::use_awaitable);

/// Enough for a push of any size that a package can hold.
constexpr size_t LARGEST_BODY = 64 << 20;

// Undoes percent encoding and turns "+" into a space: "a%20b+c" gives "a b c". A "%" without two
// hexadecimal digits after it stays as it is, so "5%" passes unchanged.
std::string decoded(std::string_view text)
{
    std::string result;
    for (size_t i = 0; i < text.size(); ++i) {
        if (text[i] == '%' && i + 2 < text.size() && std::isxdigit(text[i + 1]) && std::isxdigit(text[i + 2])) {
            result += static_cast<char>(std::stoi(std::string(text.substr(i + 1, 2)), nullptr, 16));
            i += 2;
        } else {
            result += text[i] == '+' ? ' ' : text[i];
        }
    }
    return result;
}

struct Query {
    // Splits before it decodes, so that an encoded separator stays inside its value: "/x?a=1%262"
    // gives the path "/x" and "1&2" for a. A name without "=" gets an empty value, and the last of
    // repeated names wins.
    explicit Query(std::string_view target)
    {
        // find() gives npos when there is no question mark; the clamps here and below keep each
        // cut within the text.
        const size_t mark = std::min(target.find('?'), target.size());
        path = decoded(target.substr(0, mark));
        std::string_view rest = target.substr(std::min(mark + 1, target.size()));
        while (!rest.empty()) {
            const auto pair = rest.substr(0, rest.find('&'));
            rest.remove_prefix(std::min(pair.size() + 1, rest.size()));
            const size_t equals = std::min(pair.find('='), pair.size());
            values[decoded(pair.substr(0, equals))] = decoded(pair.substr(std::min(equals + 1, pair.size())));
        }
    }

    std::string operator[](const std::string& name) const
    {
        const auto found = values.find(name);
        return found == values.end() ? "" : found->second;
    }
    // An absent value, or one that doesn't start with a number, gives 0.
    int number(const std::string& name) const { return std::atoi((*this)[name].c_str()); }

    std::string path;
    std::map<std::string, std::string> values;
};

struct Answer {
    http::status status = http::status::ok;
    std::string body;
    const char* type = "application/json";
};

}

struct WebServer::Core : std::enable_shared_from_this<Core> {
    // The acceptor binds and listens at once, so a taken port throws from here.
    Core(asio::io_context& io, World& world, uint16_t port, Control control)
        : world(world), control(std::move(control)), acceptor(io, tcp::endpoint(asio::ip::address_v4::loopback(), port))
    {
    }

    asio::awaitable<void> listen()
    {
        while (acceptor.is_open()) {
            auto [error, socket] = co_await acceptor.async_accept(TUPLE);
            // Closing the acceptor aborts the wait and ends the loop; another error costs just
            // that one connection.
            if (error == asio::error::operation_aborted) break;
            if (!error) asio::co_spawn(acceptor.get_executor(), serve(shared_from_this(), std::move(socket)), asio::detached);
        }
    }

    // Handles the requests of one connection in order, until the client doesn't want to keep it, a
    // read or write fails, or a switch ends it. Leaving the loop destroys the socket and so closes
    // the connection, unless it was moved to dropped. The pointer is a parameter so that the
    // coroutine itself keeps Core alive.
    static asio::awaitable<void> serve(std::shared_ptr<Core> self, tcp::socket socket)
    {
        // Outlives the single request, because a read may already fetch the start of the next one.
        // The parser takes one message only and is made anew each time.
        boost::beast::flat_buffer buffer;
        for (bool keep = true; keep;) {
            http::request_parser<http::string_body> parser;
            parser.body_limit(LARGEST_BODY);
            const auto [failed, read] = co_await http::async_read(socket, buffer, parser, TUPLE);
            if (failed) break;
            const auto request = parser.release();
            const Query query({request.target().data(), request.target().size()});
            // Comes before the switches, so that the log also shows requests that get no answer.
            self->log(request.method() == http::verb::get ? "GET" : "POST", query);

            auto& switches = self->world.switches;
            // The switches leave /control alone; otherwise a test that cuts or drops this path
            // could not take that back.
            const bool control = query.path == "/control";
            if (!control && switches.cutsAt(query.path)) break;
            if (!control && switches.find("drop", query.path)) {
                // The socket lives on in Core, so the client keeps waiting instead of seeing a
                // closed connection.
                self->dropped.push_back(std::move(socket));
                break;
            }
            if (const auto* delay = control ? nullptr : switches.find("delay", query.path)) {
                // The switch gives milliseconds. The wait suspends this coroutine only, so other
                // connections go on meanwhile.
                asio::steady_timer pause(socket.get_executor(), std::chrono::milliseconds(static_cast<int>(number(*delay))));
                co_await pause.async_wait(TUPLE);
            }
            const Answer answer = self->answer(query, request.body());
            http::response<http::string_body> response(answer.status, request.version(), answer.body);
            response.set(http::field::content_type, answer.type);
            keep = request.keep_alive();
            response.keep_alive(keep);
            response.prepare_payload();
            const auto [unsent, written] = co_await http::async_write(socket, response, TUPLE);
            if (unsent) break;
        }
    }

    void log(const std::string& method, const Query& query) const
    {
        std::string line = "http " + method + " " + query.path;
        for (const auto& [name, value] : query.values) {
            // These values are masked in the line, for example "http GET /api/login_u8 hostid=3
            // openid=***". The names come in the sorted order of the map, not in that of the
            // request.
            const bool secret = name == "openid" || name == "openId" || name == "userId" || name == "sig";
            line += " " + name + "=" + (secret ? "***" : value);
        }
        world.log(line);
    }

    // The order decides: a fixed answer beats a refusal, and both beat the handlers below, but
    // /control comes before either. An exception from a handler becomes a 400 with its message; if
    // it left the coroutine, the connection would close without an answer.
    Answer answer(const Query& query, const std::string& body)
    {
        try {
            if (query.path == "/control") return {http::status::ok, json::serialize(turn(body))};
            if (const auto* fixed = world.switches.find("answer", query.path)) return {http::status::ok, json::serialize(*fixed)};
            if (const auto* refused = world.switches.find("refuse", query.path)) {
                const auto code = static_cast<int>(number(*refused));
                // A value of 503 answers with that status and no body, while true counts as 1 and
                // gives a 200 whose JSON reports the failure.
                if (code >= 400 && code < 600) return {http::status(code), ""};
                return {http::status::ok, R"({"success":false})"};
            }
            if (query.path == "/api/loadingStat") return {};
            if (query.path == "/api/query_servers") return {http::status::ok, json::serialize(servers(query))};
            if (query.path == "/api/login_u8") return {http::status::ok, json::serialize(login(query))};
            if (query.path == "/api/pay") return {http::status::ok, json::serialize(pay(query))};
            if (query.path.starts_with("/version/")) return {http::status::ok, json::serialize(version(query.path.substr(9)))};
            if (query.path.starts_with("/update/")) return file(query.path.substr(8));
            return {http::status::not_found, ""};
        } catch (const std::exception& fault) {
            world.log("http fault: " + query.path + ": " + fault.what());
            return {http::status::bad_request, json::serialize(json::value{{"error", fault.what()}})};
        }
    }

    json::value turn(const std::string& body)
    {
        // An empty body changes nothing and just asks for the switches. Otherwise they are read
        // after control has run.
        if (!body.empty()) control(json::parse(body).as_object());
        return world.switches.all();
    }

    json::value servers(const Query& query)
    {
        const auto& all = world.library.get("data/servers").as_array();
        // Both are at least 1, so an absent or negative number can't cause a division by zero or a
        // page before the first. With 25 servers, limit 10 and page 3, the loop takes the indices
        // 20 to 24, and totPage is 34 / 10 = 3.
        const size_t limit = std::max(query.number("limit"), 1), page = std::max(query.number("page"), 1);
        json::array some;
        for (size_t i = (page - 1) * limit; i < std::min(page * limit, all.size()); ++i) {
            json::object server = all[i].as_object();
            const auto player = world.accounts.player(query["openid"], text(server.at("hostId")));
            if (player.is_object()) {
                json::object role{{"playerId", "1"}};
                // The values go out as texts, whatever type they are stored in. A player without
                // one of these keys makes at() throw, which turns the whole request into a 400.
                for (const char* key : {"name", "level", "peakLevel", "vip"}) role[key] = text(player.at(key));
                server["playerData"] = std::move(role);
            }
            some.push_back(std::move(server));
        }
        return {{"success", true},
                {"totPage", (all.size() + limit - 1) / limit},
                {"lastLoginHostId", world.accounts.lastHost(query["openid"])},
                {"servers", std::move(some)}};
    }

    json::value login(const Query& query)
    {
        const std::string user = query["openid"], host = query["hostid"];
        const auto& servers = world.library.get("data/servers").as_array();
        // The query holds texts, so hostId is turned into one too; a stored number 3 then matches
        // "3".
        const bool known = std::ranges::any_of(servers, [&](const auto& server) { return text(server.at("hostId")) == host; });
        if (user.empty() || !known) return {{"success", false}};
        return {{"success", true},
                {"platId", query.number("platid")},
                {"hostId", query.number("hostid")},
                {"openId", user},
                {"userId", user},
                {"createPlayer", world.accounts.player(user, host).is_null() ? "true" : "false"},
                {"serverIp", "127.0.0.1"},
                {"serverPort", world.ports.gate},
                {"clientIp", "127.0.0.1"},
                {"enterHostId", query.number("hostid")},
                {"opType", 1}};
    }

    /// The stand-in for the channel reports a payment, and data/payment.json books it.
    json::value pay(const Query& query)
    {
        // Checked before state() is asked for the account, so that a payment for an unknown player
        // runs no script.
        if (world.accounts.player(query["userId"], query["hostid"]).is_null()) return {{"success", false}};
        json::object& account = world.accounts.state(query["userId"], query["hostid"]);
        Script script(world.library, account, world.dice);
        script.bind("request", json::object{{"productId", query.number("productId")}});
        const Outcome outcome = script.run("data/payment");
        // Comes after the script and before tell(), so that the connections hear of the outcome
        // once the accounts have been saved.
        world.accounts.save();
        world.tell(account, outcome);
        return {{"success", outcome.reply.at("code") == 200}};
    }

    /// Usually offers what the package holds; data/versions.json and the switch "version" can offer something else.
    json::value version(const std::string& installed)
    {
        // The first of four layers, where a later one overrides an earlier: these defaults, the
        // version file of the package, the entry for the installed version, and the switch. By
        // default the client is offered the version it already has.
        json::object document{{"version", installed},
                              {"psize", kilobytes("patch")},
                              {"url", "http://127.0.0.1:" + std::to_string(world.ports.http) + "/update"},
                              {"binary", "1.0.0"},
                              {"bsize", kilobytes("assets/datas/binary")},
                              {"notice", "1.0.0"}};
        // Replaces only fields that the document already has; other names in a source are ignored.
        const auto add = [&](const json::value& more) {
            for (const auto& [key, value] : more.as_object())
                if (document.contains(key)) document[key] = value;
        };
        const auto own = world.package / "assets/version";
        if (std::filesystem::exists(own)) {
            const auto packaged = readJson(own.string());
            // Only these two are taken from the package, so its file can't change the offered
            // version, the sizes or the address.
            for (const char* key : {"binary", "notice"})
                if (const auto* value = packaged.as_object().if_contains(key)) document[key] = *value;
        }
        if (const auto* special = world.library.get("data/versions").as_object().if_contains(installed)) add(*special);
        add(world.switches.all().at("version"));
        return document;
    }

    // Rounds up, so that 1 byte counts as 1 and 1025 bytes as 2. A file whose size can't be read
    // counts as 0.
    int64_t kilobytes(const char* name) const
    {
        std::error_code error;
        const auto size = std::filesystem::file_size(world.package / name, error);
        return error ? 0 : static_cast<int64_t>((size + 1023) / 1024);
    }

    // Maps the requested name to a path in the package; a name that matches none of the three
    // patterns leaves the path empty and gives a 404.
    Answer file(const std::string& name) const
    {
        std::string path;
        if (name == "datas/binary") path = "assets/datas/binary";
        if (name == "datas/updateNotice_1.json") path = "assets/updateNotice_1.json";
        // The name is already decoded, so "%2e%2e" is caught here as well as "..", which could
        // lead out of the folder.
        if (name.starts_with("patch/") && name.find("..") == std::string::npos) path = name;
        std::ifstream file(world.package / path, std::ios::binary);
        std::ostringstream content;
        // Streaming fails if the file didn't open or gave no bytes, and both cases end as a 404.
        if (path.empty() || !(content << file.rdbuf())) return {http::status::not_found, ""};
        return {http::status::ok, content.str(), "application/octet-stream"};
    }

    World& world;
    const Control control;
    tcp::acceptor acceptor;
    /// Connections whose request a test wants to stay without an answer: kept open.
    std::vector<tcp::socket> dropped;
};

// Starts listen() here and not in the constructor of Core, because listen() calls
// shared_from_this(), which needs the shared_ptr to exist already. The copy in the lambda keeps
// Core alive while the loop runs.
WebServer::WebServer(asio::io_context& io, World& world, uint16_t port, Control control)
    : _core(std::make_shared<Core>(io, world, port, std::move(control)))
{
    asio::co_spawn(
        io, [core = _core] { return core->listen(); }, asio::detached);
}

WebServer::~WebServer()
{
    // Makes the pending accept end with operation_aborted, and with it listen(). Open connections
    // go on with their own pointers to Core.
    _core->acceptor.close();
}

uint16_t WebServer::port() const
{
    // Asks the socket, because with port 0 the system has chosen the number.
    return _core->acceptor.local_endpoint().port();
}

}
