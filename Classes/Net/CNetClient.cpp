#include "Classes/Net/CNetClient.h"

#include <fcntl.h>
#include <netdb.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include "engine/Format.h"
#include "platform/Service.h"

namespace {

using Addresses = std::unique_ptr<addrinfo, decltype(&freeaddrinfo)>;

Addresses resolve(const std::string& host, const std::string& service, const addrinfo* hints) {
    addrinfo* found = nullptr;
    if (getaddrinfo(host.c_str(), service.c_str(), hints, &found)) found = nullptr;
    return {found, freeaddrinfo};
}

std::optional<std::array<u8, 4>> dottedNumbers(const std::string& host) {
    std::array<u8, 4> n;
    char rest;
    if (sscanf(host.c_str(), "%hhu.%hhu.%hhu.%hhu%c", &n[0], &n[1], &n[2], &n[3], &rest) != 4) return std::nullopt;
    return n;
}

bool wouldBlock() { return errno == EAGAIN || errno == EINPROGRESS; }

// Returns a socket that was connected in time, or -1.
int connectWithin(const addrinfo& address, int seconds) {
    const int socket =
        ::socket(address.ai_family, address.ai_socktype | SOCK_NONBLOCK | SOCK_CLOEXEC, address.ai_protocol);
    if (socket < 0) return -1;
    const int sendBuffer = 32768, receiveBuffer = 65536;
    setsockopt(socket, SOL_SOCKET, SO_SNDBUF, &sendBuffer, sizeof sendBuffer);
    setsockopt(socket, SOL_SOCKET, SO_RCVBUF, &receiveBuffer, sizeof receiveBuffer);
    const int atOnce = 1;  // small requests don't wait for each other's acknowledgement
    setsockopt(socket, IPPROTO_TCP, TCP_NODELAY, &atOnce, sizeof atOnce);

    bool connected = connect(socket, address.ai_addr, address.ai_addrlen) == 0;
    if (!connected && wouldBlock()) {
        pollfd waiting{socket, POLLOUT, 0};
        int error = 0;
        socklen_t size = sizeof error;
        connected = poll(&waiting, 1, seconds * 1000) == 1 &&
                    getsockopt(socket, SOL_SOCKET, SO_ERROR, &error, &size) == 0 && error == 0;
    }
    if (connected) return socket;
    close(socket);
    return -1;
}

}  // namespace

void CNetClient::SetHost(const std::string& host, int port) {
    if (host.empty() || port < 1 || port > 65535) return;
    const auto numbers = m_ipv6Domain.empty() ? std::nullopt : dottedNumbers(host);
    m_host = host;
    m_port = port;
    if (numbers) {
        const auto [a, b, c, d] = *numbers;
        m_host = engine::format("%d-%d-%d-%d.%s", a, b, c, d, m_ipv6Domain.c_str());
    }
}

bool CNetClient::Connect(int timeoutSeconds) {
    DisConnect();
    m_stream.resize(m_whole);
    const std::string host = _address();
    if (host.empty()) return false;
    addrinfo hints{};
    hints.ai_socktype = SOCK_STREAM;
    hints.ai_protocol = IPPROTO_TCP;
    const Addresses addresses = resolve(host, std::to_string(m_port), &hints);
    if (addresses) m_socket = connectWithin(*addresses, timeoutSeconds);
    if (m_socket < 0) return false;
    m_status = Connected;
    return true;
}

// The server's address in this network, or "" if the probed name can't be found, that is without a network. A network
// with IPv6 alone reaches dotted addresses through its translator's prefix.
std::string CNetClient::_address() const {
    const Addresses probe = resolve(Service::getText("probeHost"), "9000", nullptr);
    if (!probe) return "";
    const auto numbers = dottedNumbers(m_host);
    if (probe->ai_family != AF_INET6 || !numbers) return m_host;
    const auto [a, b, c, d] = *numbers;
    return engine::format("0064:ff9b:0000:0000:0000:0000:%02x%02x:%02x%02x", a, b, c, d);
}

void CNetClient::DisConnect() {
    if (m_socket < 0) return;
    close(std::exchange(m_socket, -1));
    m_status = Closed;
}

bool CNetClient::SendMsg(const void* data, size_t size) {
    const char* bytes = static_cast<const char*>(data);
    while (m_socket >= 0 && size > 0) {
        const size_t piece = std::min(size, LongestMessage);
        if (send(m_socket, bytes, piece, MSG_NOSIGNAL) != static_cast<ssize_t>(piece)) {
            _close();
            return false;
        }
        bytes += piece;
        size -= piece;
    }
    return m_socket >= 0;
}

void CNetClient::Process() {
    m_stream.erase(m_stream.begin(), m_stream.begin() + m_next);
    m_whole -= std::exchange(m_next, 0);
    constexpr size_t MostBuffered = 1 << 20;  // the rest of a flood waits in the kernel
    while (m_socket >= 0 && m_stream.size() < MostBuffered) {
        char block[8192];
        const ssize_t size = recv(m_socket, block, sizeof block, 0);
        if (size > 0)
            _take(block, size);
        else if (size < 0 && wouldBlock())
            return;
        else
            _close();
    }
}

void CNetClient::_take(const char* data, size_t size) {
    m_stream.insert(m_stream.end(), data, data + size);
    while (m_stream.size() - m_whole >= sizeof(MsgHead)) {
        MsgHead head;
        std::memcpy(&head, &m_stream[m_whole], sizeof head);
        if (head.length < sizeof head || head.length > LongestMessage) {
            m_stream.resize(m_whole);  // the stream is broken: the next bytes count as a new start
            return;
        }
        if (m_whole + head.length > m_stream.size()) return;
        m_whole += head.length;
        m_waiting += head.id != 0;
    }
}

// The notice of the end comes after all messages that have arrived.
void CNetClient::_close() {
    DisConnect();
    m_stream.resize(m_whole);
    const MsgHead notice{sizeof notice, ConnectionClosed};
    _take(reinterpret_cast<const char*>(&notice), sizeof notice);
}

bool CNetClient::PickMsg(char (&message)[LongestMessage]) {
    while (m_next < m_whole) {
        MsgHead head;
        std::memcpy(&head, &m_stream[m_next], sizeof head);
        const char* start = &m_stream[std::exchange(m_next, m_next + head.length)];
        if (head.id == 0) continue;
        --m_waiting;
        std::fill(std::copy_n(start, head.length, message), std::end(message), 0);
        return true;
    }
    return false;
}
