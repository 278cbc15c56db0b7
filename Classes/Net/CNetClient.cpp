/*
 * Cuts a polled TCP stream into whole messages. Connect starts a Connector; Process first
 * completes that and on later calls reads from the socket. _take moves m_whole past each complete
 * message, and PickMsg moves m_next up to it. Picked bytes stay in the buffer until Process next
 * reads, which shifts both marks back together.
 */
#include "Classes/Net/CNetClient.h"

#include <sys/socket.h>
#include <unistd.h>

#include "engine/Format.h"

static bool wouldBlock() { return errno == EAGAIN || errno == EINPROGRESS; }

void CNetClient::SetHost(const std::string& host, int port) {
    // An unusable host or port leaves the earlier address in force.
    if (host.empty() || port < 1 || port > 65535) return;
    const auto numbers = m_ipv6Domain.empty() ? std::nullopt : DottedNumbers(host);
    m_host = host;
    m_port = port;
    if (numbers) {
        const auto [a, b, c, d] = *numbers;
        m_host = engine::format("%d-%d-%d-%d.%s", a, b, c, d, m_ipv6Domain.c_str());
    }
}

bool CNetClient::Connect(int timeoutSeconds) {
    constexpr int Nearby = 5;  // milliseconds in which a server nearby answers, which spares the callers a wait
    DisConnect();
    // Drops the half message of the previous connection, which the new stream would not continue.
    // Whole messages not yet picked stay.
    m_stream.resize(m_whole);
    m_connector = std::make_unique<Connector>(m_host, m_port, timeoutSeconds);
    _finishConnecting(Nearby);
    return IsConnecting() || m_status == Connected;
}

void CNetClient::_finishConnecting(int milliseconds) {
    const std::optional<int> socket = m_connector->Poll(milliseconds);
    // No value means still under way. On -1 the connector goes and the status stays as it was,
    // without a notice in the queue.
    if (!socket) return;
    m_connector.reset();
    m_socket = *socket;
    if (m_socket >= 0) m_status = Connected;
}

void CNetClient::DisConnect() {
    m_connector.reset();
    if (m_socket < 0) return;
    close(std::exchange(m_socket, -1));
    m_status = Closed;
}

bool CNetClient::SendMsg(const void* data, size_t size) {
    const char* bytes = static_cast<const char*>(data);
    while (m_socket >= 0 && size > 0) {
        const size_t piece = std::min(size, LongestMessage);
        // A partly sent message can't be taken back, and the server would read the next one as its
        // rest. So a full send buffer ends the connection like an error does. MSG_NOSIGNAL keeps a
        // closed connection from raising SIGPIPE.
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
    if (m_connector) return _finishConnecting();
    m_stream.erase(m_stream.begin(), m_stream.begin() + m_next);
    m_whole -= std::exchange(m_next, 0);
    constexpr size_t MostBuffered = 1 << 20;  // the rest of a flood waits in the kernel
    while (m_socket >= 0 && m_stream.size() < MostBuffered) {
        char block[8192];
        const ssize_t size = recv(m_socket, block, sizeof block, 0);
        // A size of 0 means that the server has ended the connection, which is treated like an
        // error.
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
        // The rest of this message is still to come; its start stays behind m_whole until the next
        // block.
        if (m_whole + head.length > m_stream.size()) return;
        m_whole += head.length;
        // Messages with id 0 are not counted, because PickMsg skips them.
        m_waiting += head.id != 0;
    }
}

// The notice of the end comes after all messages that have arrived.
void CNetClient::_close() {
    DisConnect();
    // A half message has to go first, or the notice would be taken for its continuation.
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
        // The copy fits, because _take lets no length above LongestMessage through.
        std::fill(std::copy_n(start, head.length, message), std::end(message), 0);
        return true;
    }
    return false;
}
