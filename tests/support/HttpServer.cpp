/*
 * Serves HTTP over plain sockets: one thread accepts connections and gives each a thread of its
 * own, which reads one request, asks the handler for the bytes to send and closes. The threads
 * share a stopping flag, which their loops look at between short waits, and the list of requested
 * targets, which a mutex guards. The two functions at the end drive the engine's client on the
 * calling thread, while the server answers on its own.
 */
#include "tests/support/HttpServer.h"

#include <arpa/inet.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>

#include "engine/Http.h"

HttpServer::HttpServer(Handler handler)
    : m_handler(std::move(handler)), m_listener(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
    sockaddr_in address = {};
    socklen_t size = sizeof address;
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    // The port is still 0 here, so the system picks a free one, and getsockname then tells which.
    bind(m_listener, reinterpret_cast<sockaddr*>(&address), size);
    listen(m_listener, 16);
    getsockname(m_listener, reinterpret_cast<sockaddr*>(&address), &size);
    m_port = ntohs(address.sin_port);
    m_thread = std::thread(&HttpServer::accept, this);
}

HttpServer::~HttpServer() {
    m_stopping = true;
    // The accepting thread ends first, since it alone adds to m_connections; after that the loop
    // can't meet a vector that grows.
    m_thread.join();
    for (std::thread& connection : m_connections) connection.join();
    close(m_listener);
}

std::string HttpServer::url() const { return "http://127.0.0.1:" + std::to_string(m_port); }

std::vector<std::string> HttpServer::requests() {
    std::lock_guard lock(m_mutex);
    return m_requests;
}

std::string HttpServer::ok(const std::string& body) {
    return "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
}

std::string HttpServer::never() { return "never"; }

// Waits at most 20 ms, so that the callers' loops soon notice m_stopping.
static bool isReady(int socket) {
    pollfd descriptor = {socket, POLLIN, 0};
    return poll(&descriptor, 1, 20) > 0;
}

void HttpServer::accept() {
    while (!m_stopping)
        if (isReady(m_listener))
            m_connections.emplace_back(&HttpServer::answer, this, ::accept(m_listener, nullptr, nullptr));
}

// With headers of 60 bytes and "Content-Length: 5", a request is whole from 60 + 4 + 5 = 69 bytes
// on. Without that header, or if the words first occur in the body, the body counts as empty.
static bool isWhole(const std::string& request) {
    constexpr std::string_view Length = "Content-Length: ";
    const size_t headers = request.find("\r\n\r\n"), length = request.find(Length);
    if (headers == request.npos) return false;
    const size_t body = length < headers ? std::stoul(request.substr(length + Length.size())) : 0;
    return request.size() >= headers + 4 + body;
}

void HttpServer::answer(int connection) {
    std::string request;
    char block[4096];
    while (!m_stopping && !isWhole(request)) {
        if (!isReady(connection)) continue;
        ssize_t length = recv(connection, block, sizeof block, 0);
        if (length <= 0) break;
        request.append(block, length);
    }
    if (isWhole(request)) {
        // In "GET /a?b=1 HTTP/1.1" the first space is at 3, so the target starts at 4 and ends
        // before the next space: "/a?b=1".
        const size_t start = request.find(' ') + 1;
        const std::string target = request.substr(start, request.find(' ', start) - start);
        const std::string bytes = m_handler(target, request);
        {
            // Noted before the answer is sent, so a client that has its answer finds its target in
            // requests(). The handler has run outside the lock, so several connections can be in
            // it at once.
            std::lock_guard lock(m_mutex);
            m_requests.push_back(target);
        }
        if (bytes == never())
            while (!m_stopping) usleep(10000);
        else
            for (size_t sent = 0; sent < bytes.size();) {
                // May take only a part of the bytes, hence the loop. MSG_NOSIGNAL turns a
                // connection closed by the client into an error here, where SIGPIPE would end the
                // process.
                ssize_t length = send(connection, &bytes[sent], bytes.size() - sent, MSG_NOSIGNAL);
                if (length <= 0) break;
                sent += length;
            }
    }
    close(connection);
}

bool deliverUntil(const std::function<bool()>& condition, int seconds) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(seconds);
    while (!condition()) {
        if (std::chrono::steady_clock::now() > end) return false;
        engine::HttpClient::instance()->deliver();
        std::this_thread::sleep_for(std::chrono::milliseconds(2));
    }
    return true;
}

bool deliverAll() {
    return deliverUntil([] { return !engine::HttpClient::instance()->isBusy(); });
}
