/*
 * Forks a second game that waits at a pipe until come() writes the server's port into it. The
 * child then plays on that port, and its exit status tells hasLeft() whether an expectation failed
 * there.
 */
#include "tests/support/Visitor.h"

#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

Visitor::Visitor(void (*plays)(Game& game)) {
    int ends[2];
    EXPECT_EQ(pipe(ends), 0);
    m_process = fork();
    if (m_process) {
        close(ends[0]);
        m_invitation = ends[1];
        return;
    }
    close(ends[1]);
    int port = 0;
    if (read(ends[0], &port, sizeof port) != sizeof port) _exit(1);
    Game game(port);
    plays(game);
    // _exit doesn't flush stdio, so failure messages would be lost without this.
    fflush(nullptr);
    _exit(testing::Test::HasFailure());
}

Visitor::~Visitor() {
    close(m_invitation);
    if (!m_process) return;
    kill(m_process, SIGKILL);
    waitpid(m_process, nullptr, 0);
}

void Visitor::come(const Game& game) {
    const int port = game.server->port();
    EXPECT_EQ(write(m_invitation, &port, sizeof port), ssize_t(sizeof port));
}

bool Visitor::hasLeft() {
    int status = 0;
    if (!m_process) return true;
    if (waitpid(m_process, &status, WNOHANG) == 0) return false;
    EXPECT_EQ(status, 0) << "the visitor was disappointed";
    // The child is reaped now; 0 also keeps the destructor from calling kill, which with 0 would
    // signal the whole process group.
    m_process = 0;
    return true;
}
