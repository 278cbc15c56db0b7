/*
 * Fills the queue of a listening socket with connections of its own and never accepts one, so that
 * later clients wait in vain. The sockets stay open until the destructor, which keeps the queue
 * full.
 */
#include "tests/support/SilentServer.h"

#include <arpa/inet.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

SilentServer::SilentServer() : m_listener(socket(AF_INET, SOCK_STREAM, 0)) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    bind(m_listener, reinterpret_cast<sockaddr*>(&address), size);
    listen(m_listener, 0);
    getsockname(m_listener, reinterpret_cast<sockaddr*>(&address), &size);
    m_port = ntohs(address.sin_port);
    for (bool isFull = false; !isFull;) {
        constexpr int Patience = 100;  // milliseconds
        pollfd waiting{socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK, 0), POLLOUT, 0};
        connect(waiting.fd, reinterpret_cast<sockaddr*>(&address), size);
        // The sockets don't block, so poll waits for the connection instead. A result of 0 means
        // that nothing happened within 100 ms: the queue is full.
        isFull = poll(&waiting, 1, Patience) == 0;
        m_waiting.push_back(waiting.fd);
    }
}

SilentServer::~SilentServer() {
    for (int waiting : m_waiting) close(waiting);
    close(m_listener);
}
