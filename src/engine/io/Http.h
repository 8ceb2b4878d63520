#pragma once
#include "engine/base/Listener.h"

#include <initializer_list>
#include <string>
#include <string_view>

namespace engine
{

struct HttpAnswer {
    int status = 0;    // 0 if no server replied
    std::string body;  // empty if the request failed
    std::string error; // why it failed: no connection, a status that is not a success, a body cut short ...
    explicit operator bool() const { return error.empty(); }
};

// Requests to web servers. Certificates are checked. Every reply comes in a later iteration of the loop; a request whose owner has ended is
// cancelled. A failure leaves one line in the log, without the URL's query, which may contain a login token.
class Http : public Listener
{
public:
    using Done = std::function<void(HttpAnswer)>;
    using Progress = std::function<void(size_t received, size_t expected)>; // expected is 0 while it is not known

    explicit Http(double timeout = 20); // seconds in which get() and post() must be complete, and a download must receive more data
    ~Http() override;

    void get(const Listener* owner, const std::string& url, Done done);
    void post(const Listener* owner, const std::string& url, std::string body, Done done,
              const std::string& type = "application/x-www-form-urlencoded");
    void download(const Listener* owner, const std::string& url, Done done, Progress progress = {});

    // The URL of a path on a server, with a slash between them. Several slashes in a row become one, except in "://".
    static std::string join(const std::string& server, const std::string& path);
    // "name=value&name=value", percent-encoded.
    static std::string query(std::initializer_list<std::pair<std::string_view, std::string_view>> values);

private:
    struct Request;
    struct Inner;

    Request& start(const Listener* owner, const std::string& url, Done done, size_t most);
    void poll();

    std::unique_ptr<Inner> _inner;
};

}
