// Keeps the JPEG XR decoder in processes of its own, where a crash harms nobody.
#include "engine/display/JpegXr.h"

#ifdef __ANDROID__ // an Android app has several threads before this code is loaded: too late to fork, see Decoder

std::vector<uint8_t> engine::readJpegXr(std::span<const uint8_t> file, int width, int height)
{
    std::vector<uint8_t> pixels(size_t(width) * size_t(height) * 4);
    decodeJpegXr(file, width, height, pixels.data());
    return pixels;
}

#else

#include <csignal>
#include <fcntl.h>
#include <stdexcept>
#include <sys/mman.h>
#include <sys/resource.h>
#include <sys/socket.h>
#include <sys/time.h>
#include <sys/wait.h>
#include <unistd.h>

namespace engine
{

namespace
{

struct Descriptor {
    ~Descriptor() { close(number); }
    int number;
};

// Sent with two file descriptors: a pipe for the answers, and shared memory: first room for the pixels, then the JPEG XR file.
struct Request {
    int width, height;
    size_t fileSize;
    size_t pixelSize() const { return size_t(width) * size_t(height) * 4; }
};

// A worker sends REFUSED before it begins, in case the decoder crashes. The last answer counts.
struct Answer {
    enum { NOT_BEGUN, REFUSED, DONE } state = NOT_BEGUN;
    char why[60] = "";
};

// A request on its way through a socket.
struct Message : msghdr {
    struct Descriptors {
        int memory, answers;
    };
    Request request{};
    iovec body{&request, sizeof request};
    alignas(cmsghdr) char attachment[CMSG_SPACE(sizeof(Descriptors))]{};

    Message() : msghdr{}
    {
        msg_iov = &body;
        msg_iovlen = 1;
        msg_control = attachment;
        msg_controllen = sizeof attachment;
    }
    Message(const Message&) = delete;
    void attach(const Descriptors& d)
    {
        cmsghdr* head = CMSG_FIRSTHDR(this);
        *head = {CMSG_LEN(sizeof d), SOL_SOCKET, SCM_RIGHTS};
        std::memcpy(CMSG_DATA(head), &d, sizeof d);
    }
    Descriptors attached()
    {
        Descriptors d;
        std::memcpy(&d, CMSG_DATA(CMSG_FIRSTHDR(this)), sizeof d);
        return d;
    }
};

// A process that keeps workers ready and replaces those that ended. It is forked before the program has a second thread: a lock
// that another thread held at that moment would stay locked in it for ever.
class Decoder
{
public:
    Decoder();
    ~Decoder();
    Decoder(const Decoder&) = delete;
    bool send(const Message& message) const { return TEMP_FAILURE_RETRY(sendmsg(_socket, &message, MSG_NOSIGNAL)) > 0; }

private:
    pid_t _process = -1;
    int _socket = -1;
};

const Decoder DECODER;
constexpr int WORKERS = 4; // Loop has at most as many threads that send requests

}

// Decodes until a file is refused: such a file may have damaged the memory of this process.
[[noreturn]] static void work(int requests) noexcept
{
    for (;;) {
        Message message;
        if (TEMP_FAILURE_RETRY(recvmsg(requests, &message, 0)) <= 0) _exit(0); // the client has ended
        const auto [width, height, fileSize] = message.request;
        const Message::Descriptors to = message.attached();
        const Descriptor memory{to.memory}, answers{to.answers};
        const size_t pixelSize = message.request.pixelSize(), size = pixelSize + fileSize;
        void* at = mmap(nullptr, size, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_POPULATE, memory.number, 0);
        if (at == MAP_FAILED) _exit(1);
        uint8_t* pixels = static_cast<uint8_t*>(at);

        const auto tell = [&](const Answer& answer) {
            if (write(answers.number, &answer, sizeof answer) < 0) _exit(1);
        };
        Answer answer{Answer::REFUSED, "broken JPEG XR"}; // sent in advance: it holds if the decoder crashes
        tell(answer);
        constexpr itimerval longest{{}, {10, 0}}; // 10 s of processor time; then the system ends this process
        setitimer(ITIMER_PROF, &longest, nullptr);
        try {
            decodeJpegXr({pixels + pixelSize, fileSize}, width, height, pixels);
            answer.state = Answer::DONE;
        } catch (const std::exception& e) {
            answer.why[std::string_view(e.what()).copy(answer.why, sizeof answer.why - 1)] = 0;
        }
        tell(answer);
        if (answer.state == Answer::REFUSED) _exit(0);
        munmap(at, size);
    }
}

[[noreturn]] static void serve(int socket)
{
    // Closes all files of the client. Otherwise whoever reads the client's output would wait until this process has ended too.
    constexpr int requests = STDERR_FILENO + 1;
    dup2(socket, requests);
    const int nowhere = open("/dev/null", O_RDWR);
    for (const int standard : {STDIN_FILENO, STDOUT_FILENO, STDERR_FILENO}) dup2(nowhere, standard);
    close_range(requests + 1, ~0u, 0);

    setsid();                                                                                // so that Ctrl+C reaches the client alone
    for (const int wild : {SIGSEGV, SIGBUS, SIGFPE, SIGILL, SIGABRT}) signal(wild, SIG_DFL); // a crash is expected here: no report
    constexpr rlimit none{0, 0};
    setrlimit(RLIMIT_CORE, &none);

    const auto addWorker = [] {
        if (fork() == 0) work(requests);
    };
    const auto clientLives = [] {
        char any;
        return recv(requests, &any, 1, MSG_PEEK | MSG_DONTWAIT) != 0;
    };
    int missing = WORKERS;
    while (clientLives()) {
        for (; missing > 0; --missing) addWorker();
        if (wait(nullptr) < 0) break;
        missing = 1; // the one that has ended
    }
    signal(SIGTERM, SIG_IGN);
    kill(0, SIGTERM); // the workers that are still busy
    while (wait(nullptr) > 0) {}
    _exit(0);
}

Decoder::Decoder()
{
    std::error_code none;
    if (std::distance(std::filesystem::directory_iterator("/proc/self/task", none), {}) != 1) return;
    int ends[2];
    if (socketpair(AF_UNIX, SOCK_SEQPACKET | SOCK_CLOEXEC, 0, ends)) return;
    _process = fork();
    if (_process == 0) serve(ends[1]);
    close(ends[1]);
    _socket = ends[0];
}

Decoder::~Decoder()
{
    close(_socket);
    if (_process > 0) waitpid(_process, nullptr, 0);
}

// Decodes in a worker process. The state stays NOT_BEGUN if no worker has taken the request.
static Answer decodeInWorker(std::span<const uint8_t> file, int width, int height, std::vector<uint8_t>& pixels)
{
    Answer answer;
    const Descriptor memory{memfd_create("image", MFD_CLOEXEC)};
    if (pwrite(memory.number, file.data(), file.size(), off_t(pixels.size())) != ssize_t(file.size())) return answer;
    int ends[2];
    if (pipe2(ends, O_CLOEXEC)) return answer;
    const Descriptor answers{ends[0]};
    {
        const Descriptor writing{ends[1]}; // closed once sent: the worker alone holds it then, so read() below ends with the worker
        Message message;
        message.request = {width, height, file.size()};
        message.attach({memory.number, writing.number});
        if (!DECODER.send(message)) return answer;
    }
    while (TEMP_FAILURE_RETRY(read(answers.number, &answer, sizeof answer)) > 0) {}
    if (answer.state == Answer::DONE && pread(memory.number, pixels.data(), pixels.size(), 0) != ssize_t(pixels.size()))
        throw std::runtime_error("JPEG XR lost its pixels");
    return answer;
}

std::vector<uint8_t> readJpegXr(std::span<const uint8_t> file, int width, int height)
{
    std::vector<uint8_t> pixels(size_t(width) * size_t(height) * 4);
    const Answer answer = decodeInWorker(file, width, height, pixels);
    if (answer.state == Answer::NOT_BEGUN)
        decodeJpegXr(file, width, height, pixels.data());
    else if (answer.state != Answer::DONE)
        throw std::runtime_error(std::string(answer.why, strnlen(answer.why, sizeof answer.why)));
    return pixels;
}

}

#endif
