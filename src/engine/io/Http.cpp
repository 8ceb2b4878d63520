/*
 * Runs web requests from the loop through one libcurl multi handle. start() sets up a Request and
 * hands it to libcurl, but nothing moves until the loop calls poll(). That drops requests whose
 * owner has ended, lets libcurl deliver data to Request::receive(), posts progress, and ends what
 * is complete, failed or overdue. To end a request is to call finish(), which posts the answer,
 * and then to erase it, which frees its handles.
 */
#include "engine/io/Http.h"

#include "engine/base/Log.h"
#include "engine/base/Loop.h"

#include <curl/curl.h>

namespace engine
{

// The two must differ: poll() recognises a download by a limit other than MOST_TEXT.
static constexpr size_t MOST_TEXT = 16 << 20, MOST_DOWNLOAD = 1 << 30; // bytes

// libcurl keeps the address of this object, for receive() and for poll(), so a Request must not
// move; the list holds it by unique_ptr.
struct Http::Request {
    std::weak_ptr<const void> owner;
    std::string url, sent;
    Done done;
    Progress progress;
    size_t most = 0;
    std::string body;
    size_t reported = 0; // bytes at the last report of progress
    double lastNews = 0; // when a download last received data, or any other request began; by the loop's clock
    CURLM* multi = nullptr;
    CURL* easy = nullptr;
    curl_slist* headers = nullptr;

    ~Request()
    {
        // The handle must leave the multi handle before it is freed. The headers go last, as
        // libcurl uses the list without copying it.
        curl_multi_remove_handle(multi, easy);
        curl_easy_cleanup(easy);
        curl_slist_free_all(headers);
    }

    // Gives the number of bytes taken; any other number than `count` ends the request.
    static size_t receive(const char* bytes, size_t, size_t count, void* request)
    {
        auto& r = *static_cast<Request*>(request);
        curl_off_t received = 0; // bytes from the server, perhaps compressed: a few could unpack to gigabytes
        curl_easy_getinfo(r.easy, CURLINFO_SIZE_DOWNLOAD_T, &received);
        // The body may grow to 16 MiB, or to twice the bytes received if that is more, but not
        // past the request's own limit: a download that has received 100 MiB may unpack to 200
        // MiB. Giving 0 makes libcurl end with CURLE_WRITE_ERROR.
        if (r.body.size() + count > std::min(r.most, std::max(MOST_TEXT, size_t(received) * 2))) return 0;
        try {
            // Capped, since the length is only what the server claims. No exception may pass
            // through libcurl's C code, so a lack of memory ends the request too.
            if (r.body.empty()) r.body.reserve(std::min(r.expected(), r.most));
            r.body.append(bytes, count);
        } catch (const std::bad_alloc&) {
            return 0;
        }
        return count;
    }

    // libcurl gives -1 for an unknown length, which becomes 0. For a compressed body this is the
    // compressed length, so the progress may go beyond it.
    size_t expected() const
    {
        curl_off_t length = 0;
        curl_easy_getinfo(easy, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
        return size_t(std::max<curl_off_t>(length, 0));
    }

    void finish(std::string error)
    {
        HttpAnswer answer;
        long status = 0;
        curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
        answer.status = int(status);
        // For libcurl a 404 is a completed transfer, so it becomes an error only here.
        if (error.empty() && (status < 200 || status > 299)) error = text("status ", status);
        if (error.empty())
            answer.body = std::move(body);
        else
            Log::warning("request to ", std::string_view(url).substr(0, url.find_first_of("?#")), ": ", error);
        answer.error = std::move(error);
        // Callback and answer move into the posted call, because the Request is destroyed right
        // after this.
        if (done) Loop::current().post(owner, [done = std::move(done), answer = std::move(answer)]() mutable { done(std::move(answer)); });
    }
};

struct Http::Inner {
    double timeout;
    CURLM* multi;
    std::vector<std::unique_ptr<Request>> requests;

    ~Inner()
    {
        // Each Request removes its handle from the multi handle, so the requests must go first.
        requests.clear();
        curl_multi_cleanup(multi);
    }
};

Http::Http(double timeout)
{
    static const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);
    CURLM* multi = ready == CURLE_OK ? curl_multi_init() : nullptr;
    if (!multi) throw std::runtime_error("http: not available");
    _inner.reset(new Inner{timeout, multi, {}});
    Loop::current().poll.add(this, &Http::poll);
}

Http::~Http() = default;

// The owner must not be null. The reference stays valid until the request is erased, and no data
// moves before the next poll(), so the caller can still set options.
Http::Request& Http::start(const Listener* owner, const std::string& url, Done done, size_t most)
{
    auto request = std::make_unique<Request>();
    Request& r = *request;
    r.owner = owner->life();
    r.url = url;
    r.done = std::move(done);
    r.most = most;
    r.lastNews = Loop::current().time();
    r.multi = _inner->multi;
    r.easy = curl_easy_init();
    if (!r.easy) throw std::bad_alloc();
    curl_easy_setopt(r.easy, CURLOPT_URL, url.c_str());
    curl_easy_setopt(r.easy, CURLOPT_PRIVATE, &r);
    curl_easy_setopt(r.easy, CURLOPT_WRITEFUNCTION, &Request::receive);
    curl_easy_setopt(r.easy, CURLOPT_WRITEDATA, &r);
    curl_easy_setopt(r.easy, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(r.easy, CURLOPT_QUICK_EXIT, 1L); // otherwise a request that ends during the look-up of a host name would wait for it
    curl_easy_setopt(r.easy, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(r.easy, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(r.easy, CURLOPT_ACCEPT_ENCODING, ""); // all encodings that libcurl can decode
    curl_easy_setopt(r.easy, CURLOPT_MAXREDIRS, 5L);
    // A request that starts with "https:" cannot be redirected to plain http.
    curl_easy_setopt(r.easy, CURLOPT_REDIR_PROTOCOLS_STR, url.starts_with("https:") ? "https" : "http,https");
    curl_multi_add_handle(_inner->multi, r.easy);
    _inner->requests.push_back(std::move(request));
    return r;
}

void Http::get(const Listener* owner, const std::string& url, Done done)
{
    start(owner, url, std::move(done), MOST_TEXT);
}

void Http::download(const Listener* owner, const std::string& url, Done done, Progress progress)
{
    start(owner, url, std::move(done), MOST_DOWNLOAD).progress = std::move(progress);
}

void Http::post(const Listener* owner, const std::string& url, std::string body, Done done, const std::string& type)
{
    Request& r = start(owner, url, std::move(done), MOST_TEXT);
    // libcurl copies neither this body nor the headers, so the Request owns both. As the size is
    // given, the body may contain zero bytes.
    r.sent = std::move(body);
    r.headers = curl_slist_append(nullptr, ("Content-Type: " + type).c_str());
    curl_easy_setopt(r.easy, CURLOPT_HTTPHEADER, r.headers);
    curl_easy_setopt(r.easy, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(r.sent.size()));
    curl_easy_setopt(r.easy, CURLOPT_POSTFIELDS, r.sent.c_str());
}

// Replies and progress are posted, so that no callback can change the list of requests while this function uses it.
void Http::poll()
{
    auto& requests = _inner->requests;
    // Erasing cancels the transfer, and its callback is not called.
    std::erase_if(requests, [](const auto& r) { return r->owner.expired(); });
    if (requests.empty()) return;

    int running = 0;
    curl_multi_perform(_inner->multi, &running);
    const double now = Loop::current().time();
    for (const auto& r : requests) {
        if (r->reported == r->body.size()) continue;
        r->reported = r->body.size();
        // Only a download's clock restarts. With a timeout of 20, a get() still trickling after 20
        // seconds is ended, while a download with data every 15 seconds goes on.
        if (r->most != MOST_TEXT) r->lastNews = now;
        if (r->progress)
            Loop::current().post(r->owner, [call = r->progress, got = r->reported, expected = r->expected()] { call(got, expected); });
    }

    const auto end = [&](Request* request, std::string error) {
        request->finish(std::move(error));
        std::erase_if(requests, [request](const auto& r) { return r.get() == request; });
    };
    int waiting = 0;
    while (const CURLMsg* message = curl_multi_info_read(_inner->multi, &waiting)) {
        Request* request = nullptr;
        const CURLcode result = message->data.result;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &request);
        end(request, result == CURLE_OK ? "" : result == CURLE_WRITE_ERROR ? "too large" : curl_easy_strerror(result));
    }
    // Backwards, since end() erases the entry at i and shifts those after it.
    for (size_t i = requests.size(); i-- > 0;)
        if (now - requests[i]->lastNews > _inner->timeout) end(requests[i].get(), "no news in time");
}

std::string Http::join(const std::string& server, const std::string& path)
{
    std::string all = server + "/" + path;
    const size_t scheme = all.find("://"), host = scheme == all.npos ? 0 : scheme + 3;
    all.erase(std::unique(all.begin() + long(host), all.end(), [](char a, char b) { return a == '/' && b == '/'; }), all.end());
    return all;
}

std::string Http::query(std::initializer_list<std::pair<std::string_view, std::string_view>> values)
{
    std::string all;
    const auto append = [&all](std::string_view text) {
        // Works on bytes, not characters: "a b" gives "a%20b", and "é" in UTF-8 gives "%C3%A9".
        for (const unsigned char c : text) {
            const bool letter = (c | 32) >= 'a' && (c | 32) <= 'z', digit = c >= '0' && c <= '9';
            if (letter || digit || c == '-' || c == '.' || c == '_' || c == '~')
                all += char(c);
            else
                (all += '%') += {"0123456789ABCDEF"[c >> 4], "0123456789ABCDEF"[c & 15]};
        }
    };
    for (const auto& [name, value] : values) {
        if (!all.empty()) all += '&';
        append(name);
        all += '=';
        append(value);
    }
    return all;
}

}
