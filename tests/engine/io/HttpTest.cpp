/*
 * Runs Http against small servers on the loopback address, whose answers are raw bytes, so that a
 * test can also send broken ones. The loop that drives the client polls the server as well, so
 * both move on only while a test turns the loop. A test therefore starts a request, turns the loop
 * until the answer is there, and then looks at the answer, the log and what the server received.
 * Looking up names goes through a replaced getaddrinfo, which can hang on demand.
 */
#include "engine/io/Http.h"

#include "engine/base/Log.h"
#include "engine/io/Zip.h"
#include "support/turnUntil.h"

#include <boost/asio.hpp>
#include <boost/asio/ssl.hpp>
#include <dlfcn.h>
#include <gtest/gtest.h>
#include <netdb.h>
#include <openssl/x509.h>
#include <semaphore>

using namespace engine;
using boost::asio::ip::tcp;
using boost::system::error_code;

namespace
{

// A lost network, in which looking up a host name hangs.
struct HangingLookup {
    // The lookup releases begun when it starts and then waits for goOn, which the test releases.
    std::binary_semaphore begun{0}, goOn{0};
    // Atomic, as the lookup may set it on another thread than the one that tests it.
    std::atomic<bool> over = false;
} hanging;

}

// Replaces the system's function, and calls it for every name but "hanging.test".
extern "C" int getaddrinfo(const char* name, const char* service, const addrinfo* hints, addrinfo** found)
{
    // The system allows a null name, so it is checked before the comparison.
    if (name && !std::strcmp(name, "hanging.test")) {
        // The wait ends by itself after five seconds. A lookup on the test's own thread would thus
        // come back with "over" set and fail the test instead of blocking it for ever.
        hanging.begun.release();
        (void)hanging.goOn.try_acquire_for(std::chrono::seconds(5));
        hanging.over = true;
        return EAI_AGAIN;
    }
    static const auto system = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
    return system(name, service, hints, found);
}

namespace
{

// Answers each path with the bytes set for it, and keeps the requests. The test's loop polls it.
struct WebServer : Listener {
    // One connection. The pending handlers share it, and it closes when the last of them lets go.
    struct Peer {
        tcp::socket socket;
        std::string in;
    };
    boost::asio::io_context context;
    // Port 0 lets the system choose a free one, which url() then asks for.
    tcp::acceptor acceptor{context, {boost::asio::ip::address_v4::loopback(), 0}};
    // The key is the path without its query, the value the whole answer with its head.
    std::map<std::string, std::string> answers;
    std::string requests;
    // Counts the connections that ended while the server was waiting for a request.
    int cutOff = 0;

    explicit WebServer(Loop& loop)
    {
        accept();
        // Runs what is ready and does not wait. The pending accept keeps the context from running
        // out of work, after which poll would do nothing until a restart.
        loop.poll.add(this, [this] { context.poll(); });
    }
    std::string url(const std::string& path) const { return text("http://127.0.0.1:", acceptor.local_endpoint().port(), path); }

    void accept()
    {
        acceptor.async_accept([this](error_code error, tcp::socket socket) {
            // Closing the acceptor ends the chain here.
            if (error) return;
            read(std::make_shared<Peer>(std::move(socket)));
            accept();
        });
    }
    void read(const std::shared_ptr<Peer>& peer)
    {
        // Reads up to the blank line that ends the head, but may take in more. The whole buffer is
        // kept in requests, which is how a test gets to see a posted body.
        boost::asio::async_read_until(
            peer->socket, boost::asio::dynamic_buffer(peer->in), "\r\n\r\n", [this, peer](error_code error, size_t) {
                if (error) return void(++cutOff);
                requests += peer->in;
                // For "GET /version?id=1 HTTP/1.1" the space is at 3, so the path begins at 4. The
                // next "?" or space is at 12, which leaves the 8 characters "/version".
                const size_t from = peer->in.find(' ') + 1;
                const auto answer = answers.find(peer->in.substr(from, peer->in.find_first_of(" ?", from) - from));
                peer->in.clear();
                // Reading on is what notices that the client hangs up, which then counts in
                // cutOff.
                if (answer == answers.end()) return read(peer); // and never answers
                // The buffer only points into answers, so an answer must not be replaced while it
                // is being sent. Closing afterwards cuts short an answer that promised more bytes
                // than it has.
                boost::asio::async_write(peer->socket, boost::asio::buffer(answer->second),
                                         [peer](error_code, size_t) { peer->socket.close(); });
            });
    }
};

std::string ok(const std::string& body)
{
    return text("HTTP/1.1 200 OK\r\nContent-Length: ", body.size(), "\r\n\r\n", body);
}

struct HttpTest : testing::Test, Listener {
    // Declared before the server and the client, so it is there when the server registers and is
    // destroyed after both.
    Loop loop;
    CapturedLog log;
    WebServer server{loop};
    Http http;
    std::optional<HttpAnswer> answer;

    // Forgets the last answer first, or the next wait would end at once with the old one.
    Http::Done keep()
    {
        answer.reset();
        return [this](HttpAnswer a) { answer = std::move(a); };
    }
    HttpAnswer get(const std::string& path)
    {
        http.get(this, server.url(path), keep());
        // An answer may come only from the loop, not from inside the call.
        EXPECT_FALSE(answer);
        EXPECT_TRUE(turnUntil(loop, [&] { return answer.has_value(); })) << path;
        // If the time runs out, an empty answer lets the test fail in its checks rather than read
        // a missing value.
        return answer.value_or(HttpAnswer());
    }
};

}

TEST_F(HttpTest, GetsAndPostsText)
{
    server.answers = {{"/version", ok("{}")}, {"/moved", "HTTP/1.1 302 Found\r\nLocation: /version\r\nContent-Length: 0\r\n\r\n"}};
    // Letters, digits and "-_.~" stay as they are, and other bytes become "%" and two hex digits.
    // The "é" is two bytes in UTF-8 and so becomes "%C3%A9".
    EXPECT_EQ(get("/version?" + Http::query({{"id", "a&b=1 é"}, {"n", "7-x_y.z~"}})).body, "{}");
    EXPECT_NE(server.requests.find("GET /version?id=a%26b%3D1%20%C3%A9&n=7-x_y.z~ HTTP"), std::string::npos) << server.requests;
    // The redirect is followed, so the caller sees only the last answer.
    EXPECT_EQ(get("/moved").body, "{}");

    http.post(this, server.url("/version"), "a=1", keep(), "text/plain");
    ASSERT_TRUE(turnUntil(loop, [&] { return answer.has_value(); }));
    EXPECT_TRUE(*answer);
    EXPECT_TRUE(server.requests.ends_with("\r\n\r\na=1")) << server.requests;
    EXPECT_NE(server.requests.find("Content-Type: text/plain\r\n"), std::string::npos) << server.requests;
    // Without a type, a post is sent as a form.
    http.post(this, server.url("/version"), "b=2", keep());
    ASSERT_TRUE(turnUntil(loop, [&] { return answer.has_value(); }));
    EXPECT_NE(server.requests.find("Content-Type: application/x-www-form-urlencoded\r\n"), std::string::npos) << server.requests;
    EXPECT_EQ(log.lines(), "");
}

TEST_F(HttpTest, ReadsWhatAProxyHasCompressed)
{
    // The length is given because the bytes contain a zero, at which a plain literal would end.
    const std::string packed("\x78\x9c\xab\xae\x05\x00\x01\x75\x00\xf9", 10);
    server.answers = {{"/version", "HTTP/1.1 200 OK\r\nContent-Encoding: deflate\r\nContent-Length: 10\r\n\r\n" + packed}};
    std::optional<std::string> body;
    http.get(&server, server.url("/version"), [&](const HttpAnswer& answer) { body = answer.body; });
    ASSERT_TRUE(turnUntil(loop, [&] { return body.has_value(); }));
    EXPECT_EQ(*body, "{}");
}

TEST_F(HttpTest, AFailureHasItsReasonAndNoBody)
{
    // Six ways to fail: an error status, a body that ends after 3 of 100 bytes, a text that is too
    // long, a redirect to itself, a redirect away from the web, and bytes that are no HTTP. The
    // 17,000,000 bytes are too many only for a text; a download below takes 20,000,000.
    server.answers = {{"/missing", "HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\ngone"},
                      {"/short", "HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\ncut"},
                      {"/huge", "HTTP/1.1 200 OK\r\nContent-Length: 17000000\r\n\r\n" + std::string(17'000'000, 'x')},
                      {"/round", "HTTP/1.1 302 Found\r\nLocation: /round\r\nContent-Length: 0\r\n\r\n"},
                      {"/file", "HTTP/1.1 302 Found\r\nLocation: file:///etc/hostname\r\nContent-Length: 0\r\n\r\n"},
                      {"/noise", "what is this"}};
    for (const auto& [path, bytes] : server.answers) {
        const HttpAnswer failed = get(path + "?token=secret");
        EXPECT_FALSE(failed) << path;
        EXPECT_EQ(failed.body, "") << path;
        // The reason follows directly on the path, so the query has been left out of the log. It
        // may carry a token.
        EXPECT_TRUE(log.has(path + ": " + failed.error)) << log.lines();
    }
    // An error status is kept although the request counts as failed.
    EXPECT_EQ(get("/missing").status, 404);
    EXPECT_FALSE(log.has("secret"));
    server.acceptor.close();
    http.get(this, "http://127.0.0.1:1/", keep());
    EXPECT_TRUE(turnUntil(loop, [&] { return answer.has_value(); }));
    // Status 0 tells that no server answered at all.
    EXPECT_EQ(answer->status, 0);
    EXPECT_FALSE(*answer);
}

TEST_F(HttpTest, DownloadsWithProgress)
{
    std::string bytes(20'000'000, '\0');
    // As 7 and 256 share no factor, the pattern runs through all 256 byte values, zero included,
    // before it repeats: 0, 7, 14 up to 252, then 3.
    for (size_t i = 0; i < bytes.size(); ++i) bytes[i] = char(i * 7);
    server.answers = {{"/binary", ok(bytes)}};
    size_t last = 0;
    http.download(this, server.url("/binary"), keep(), [&](size_t received, size_t expected) {
        // Progress must grow with each call, name the full length from the head, and be over
        // before the answer comes.
        EXPECT_GT(received, last);
        EXPECT_EQ(expected, bytes.size());
        EXPECT_FALSE(answer);
        last = received;
    });
    ASSERT_TRUE(turnUntil(loop, [&] { return answer.has_value(); }));
    EXPECT_EQ(last, bytes.size());
    // Compares inside EXPECT_TRUE, as a failing EXPECT_EQ would print both texts of 20,000,000
    // bytes.
    EXPECT_TRUE(answer->body == bytes);
}

TEST_F(HttpTest, RefusesADownloadThatUnpacksToFarMore)
{
    const auto packed = [](const std::string& bytes) {
        // The head has 30 fixed bytes and one for the name "a". The directory begins with its own
        // mark, "PK" and the bytes 1 and 2.
        const std::string zip = Zip::pack({{"a", bytes}}); // the stream lies between the file's head of 31 bytes and the directory
        return zip.substr(31, zip.find("PK\1\2") - 31);
    };
    std::string plain(1'000'000, '\0');
    // Zeros pack so well that both bodies are short on the way. The first unpacks to 1,000,000
    // bytes and is accepted. The second unpacks to 40,000,000 and must be refused by what comes
    // out, as its Content-Length looks harmless.
    for (const size_t size : {plain.size(), size_t(40'000'000)}) {
        plain.resize(size);
        const std::string body = packed(plain);
        server.answers["/binary"] = text("HTTP/1.1 200 OK\r\nContent-Encoding: deflate\r\nContent-Length: ", body.size(), "\r\n\r\n", body);
        http.download(this, server.url("/binary"), keep());
        ASSERT_TRUE(turnUntil(loop, [&] { return answer.has_value(); }));
        EXPECT_EQ(answer->error, size == 1'000'000 ? "" : "too large");
        EXPECT_EQ(answer->body.size(), size == 1'000'000 ? size : 0);
    }
}

// The server sends a byte every ten seconds.
TEST_F(HttpTest, ATextMustBeWholeInTimeAndADownloadMayGoOn)
{
    // Uses the context of the fixture's server, so the same loop polls it.
    tcp::acceptor slow(server.context, {boost::asio::ip::address_v4::loopback(), 0});
    std::vector<tcp::socket> peers;
    const std::function<void()> accept = [&] {
        slow.async_accept([&](error_code error, tcp::socket peer) {
            if (error) return;
            // Without a length the body lasts until the connection closes, so the answer stays
            // unfinished. The 19 bytes leave out the zero that ends the literal.
            boost::asio::write(peer, boost::asio::buffer("HTTP/1.1 200 OK\r\n\r\n", 19));
            // Keeps the connection open; a socket that went out of scope would close it.
            peers.push_back(std::move(peer));
            accept();
        });
    };
    accept();
    const std::string url = text("http://127.0.0.1:", slow.local_endpoint().port(), "/version/1.0.0");
    size_t arrived = 0;
    bool ended = false;
    http.get(this, url, keep());
    http.download(
        this, url, [&](const HttpAnswer&) { ended = true; }, [&](size_t received, size_t) { arrived = received; });
    ASSERT_TRUE(turnUntil(loop, [&] { return peers.size() == 2; }));
    // Each round sends one byte to both clients and then lets ten seconds pass, 30 in all. Waiting
    // for the byte first keeps the news regular for the download.
    for (size_t bytes = 1; bytes <= 3; ++bytes) {
        for (tcp::socket& peer : peers) boost::asio::write(peer, boost::asio::buffer(" ", 1));
        ASSERT_TRUE(turnUntil(loop, [&] { return arrived == bytes; }));
        for (int second = 0; second < 10; ++second) loop.turn(1);
    }
    // The same bytes keep the download alive but do not save the text, whose time runs from its
    // start.
    EXPECT_FALSE(ended);
    ASSERT_TRUE(answer);
    EXPECT_EQ(answer->error, "no news in time");
}

TEST_F(HttpTest, EndsWithItsOwnerAndWithoutNews)
{
    auto gone = std::make_unique<Listener>();
    bool ghost = false;
    http.get(gone.get(), server.url("/silent"), [&](HttpAnswer) { ghost = true; });
    // Waits until the request has reached the server, so that there is a connection to cut.
    ASSERT_TRUE(turnUntil(loop, [&] { return !server.requests.empty(); }));
    gone.reset();
    // The server finds its pending read broken off: the end of the owner closes the connection and
    // not just the callback.
    EXPECT_TRUE(turnUntil(loop, [&] { return server.cutOff == 1; }));

    // Time that passes before a request must not count against it.
    loop.turn(100);
    http.get(this, server.url("/silent"), keep());
    // After 19 silent seconds the request still waits, and by 23 it has been given up.
    for (int i = 0; i < 19; ++i) loop.turn(1);
    EXPECT_FALSE(answer);
    for (int i = 0; i < 4; ++i) loop.turn(1);
    ASSERT_TRUE(answer);
    EXPECT_EQ(answer->error, "no news in time");
    EXPECT_FALSE(ghost);
}

TEST_F(HttpTest, NobodyWaitsForALookUpThatHangs)
{
    hanging.over = false; // the test may be repeated
    auto gone = std::make_unique<Listener>();
    http.get(gone.get(), "http://hanging.test/", {});
    // Tries without waiting, so the loop keeps turning until the lookup has begun.
    ASSERT_TRUE(turnUntil(loop, [&] { return hanging.begun.try_acquire(); }));
    gone.reset();
    loop.turn(0);
    // The owner is gone and the loop has turned while the lookup still hangs, so neither waited
    // for it.
    EXPECT_FALSE(hanging.over);
    // Lets the lookup end now rather than after its five seconds.
    hanging.goOn.release();
}

// The server's certificate is signed by no authority that the client trusts.
TEST_F(HttpTest, ChecksCertificates)
{
    namespace ssl = boost::asio::ssl;
    // Makes a certificate that names localhost and is valid from 1000 seconds ago until 1000
    // seconds from now, so that its name and dates give no reason to refuse it.
    EVP_PKEY* key = EVP_EC_gen("P-256");
    X509* certificate = X509_new();
    X509_gmtime_adj(X509_getm_notBefore(certificate), -1000);
    X509_gmtime_adj(X509_getm_notAfter(certificate), 1000);
    X509_set_pubkey(certificate, key);
    X509_NAME_add_entry_by_txt(X509_get_subject_name(certificate), "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("localhost"),
                               -1, -1, 0);
    // Issuer and subject are the same and it is signed with its own key, so no known authority
    // stands behind it.
    X509_set_issuer_name(certificate, X509_get_subject_name(certificate));
    X509_sign(certificate, key, EVP_sha256());
    ssl::context secure(ssl::context::tls_server);
    SSL_CTX_use_certificate(secure.native_handle(), certificate);
    SSL_CTX_use_PrivateKey(secure.native_handle(), key);
    // The context holds its own references to both, so these can go.
    X509_free(certificate);
    EVP_PKEY_free(key);

    tcp::acceptor acceptor(server.context, {boost::asio::ip::address_v4::loopback(), 0});
    // The stream needs the accepted socket, so it is made only when the client has come.
    std::optional<ssl::stream<tcp::socket>> stream;
    std::optional<error_code> greeting;
    acceptor.async_accept([&](error_code, tcp::socket socket) {
        stream.emplace(std::move(socket), secure);
        stream->async_handshake(ssl::stream_base::server, [&](error_code error) { greeting = error; });
    });
    http.get(this, text("https://localhost:", acceptor.local_endpoint().port(), "/"), keep());
    // Waits for both ends, as the server learns of the refusal on its own.
    ASSERT_TRUE(turnUntil(loop, [&] { return answer && greeting; }));
    // An error here shows that the client broke off the handshake, before any request was sent.
    EXPECT_TRUE(*greeting);
    EXPECT_NE(answer->error.find("certificate"), std::string::npos) << answer->error;
}
