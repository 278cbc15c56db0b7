/*
 * Opens a TCP connection without holding up the caller for name servers. The constructor tries a
 * purely numeric lookup and, if that finds nothing, starts a thread whose result arrives through a
 * future. Poll collects it, begins the connect and checks whether the socket is ready. A connected
 * socket passes to the caller; one that is still held is closed by the destructor.
 */
#include "Classes/Net/Connector.h"

#include <netdb.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <thread>

#include "engine/Format.h"
#include "platform/Service.h"

using Clock = std::chrono::steady_clock;

std::optional<std::array<u8, 4>> DottedNumbers(const std::string& host) {
    std::array<u8, 4> n;
    char rest;
    if (sscanf(host.c_str(), "%hhu.%hhu.%hhu.%hhu%c", &n[0], &n[1], &n[2], &n[3], &rest) != 4) return std::nullopt;
    return n;
}

// ---- addresses

// None if the probed name can't be found, that is without a network. A network with IPv6 alone reaches dotted addresses
// through its translator's prefix.
Connector::Addresses Connector::_find(const std::string& probe, const std::string& host, int port, int flags) {
    const auto lookUp = [](const std::string& name, const std::string& service, const addrinfo* hints) {
        addrinfo* found = nullptr;
        // After a failure the pointer is set to null, for which unique_ptr doesn't call
        // freeaddrinfo.
        if (getaddrinfo(name.c_str(), service.c_str(), hints, &found)) found = nullptr;
        return Addresses(found, freeaddrinfo);
    };
    addrinfo hints{};
    hints.ai_flags = flags;
    const Addresses network = lookUp(probe, "9000", flags ? &hints : nullptr);
    if (!network) return {nullptr, freeaddrinfo};
    std::string address = host;
    if (const auto numbers = DottedNumbers(host); numbers && network->ai_family == AF_INET6) {
        const auto [a, b, c, d] = *numbers;
        address = engine::format("0064:ff9b:0000:0000:0000:0000:%02x%02x:%02x%02x", a, b, c, d);
    }
    hints.ai_socktype = SOCK_STREAM;
    hints.ai_protocol = IPPROTO_TCP;
    return lookUp(address, std::to_string(port), &hints);
}

// A silent name server can take half a minute. The thread keeps nothing of the connector, which may be gone by then.
Connector::Connector(const std::string& host, int port, int timeoutSeconds) : m_patience(timeoutSeconds) {
    const std::string probe = Service::getText("probeHost");
    // Without a host there is neither a future nor a socket, so the first Poll returns -1.
    if (host.empty()) return;
    // The flag applies to the probe as well, so this succeeds only if both are numeric.
    if (const Addresses known = _find(probe, host, port, AI_NUMERICHOST)) {
        _begin(*known);
        return;
    }
    std::promise<Addresses> found;
    m_addresses = found.get_future();
    // The lambda has its own copies of the texts and the port. The future of a promise, unlike
    // that of std::async, doesn't wait in its destructor, so the connector can go while the lookup
    // still runs.
    std::thread([=, found = std::move(found)]() mutable { found.set_value(_find(probe, host, port, 0)); }).detach();
}

Connector::~Connector() {
    if (m_socket >= 0) close(m_socket);
}

// ---- the socket

void Connector::_begin(const addrinfo& address) {
    m_end = Clock::now() + m_patience;
    m_socket = socket(address.ai_family, address.ai_socktype | SOCK_NONBLOCK | SOCK_CLOEXEC, address.ai_protocol);
    if (m_socket < 0) return;
    const int sendBuffer = 32768, receiveBuffer = 65536;
    // Buffer sizes are set before connect, since TCP agrees on its window scaling during the
    // handshake.
    setsockopt(m_socket, SOL_SOCKET, SO_SNDBUF, &sendBuffer, sizeof sendBuffer);
    setsockopt(m_socket, SOL_SOCKET, SO_RCVBUF, &receiveBuffer, sizeof receiveBuffer);
    const int atOnce = 1;  // small requests don't wait for each other's acknowledgement
    setsockopt(m_socket, IPPROTO_TCP, TCP_NODELAY, &atOnce, sizeof atOnce);
    // EINPROGRESS is the usual result on a non-blocking socket; Poll learns the outcome later.
    if (connect(m_socket, address.ai_addr, address.ai_addrlen) != 0 && errno != EINPROGRESS && errno != EAGAIN)
        close(std::exchange(m_socket, -1));
}

std::optional<int> Connector::Poll(int milliseconds) {
    if (m_addresses.valid()) {
        if (m_addresses.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return std::nullopt;
        // get() leaves the future invalid, so this branch is passed once. If nothing was found,
        // m_socket is still -1 and the next line reports the failure.
        if (const Addresses found = m_addresses.get()) _begin(*found);
    }
    if (m_socket < 0) return -1;
    pollfd waiting{m_socket, POLLOUT, 0};
    // A timeout or an interrupted poll counts as still under way until m_end.
    if (poll(&waiting, 1, milliseconds) != 1) return Clock::now() < m_end ? std::nullopt : std::optional(-1);
    int error = 0;
    socklen_t size = sizeof error;
    // A socket also becomes ready when its connect has failed; SO_ERROR tells the two apart.
    const bool isConnected = getsockopt(m_socket, SOL_SOCKET, SO_ERROR, &error, &size) == 0 && error == 0;
    // The exchange gives up ownership, so that the destructor doesn't close the caller's socket.
    return isConnected ? std::exchange(m_socket, -1) : -1;
}
