#pragma once
#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include "tests/support/Game.h"

// Somebody else at the same server, without a game of his own.
class Friend {
  public:
    Friend(Game& game, const std::string& device) : m_game(game) {
        game.server->account(device, &m_user)["name"] = device;
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_port = htons(u16(game.server->port()));
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        m_socket = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
        connect(m_socket, reinterpret_cast<sockaddr*>(&address), sizeof address);
        const sample::Message comesBack =
            sample::Message(551, 104).set<u64>(8, std::stoull(m_user)).text(80, 12, "session-key1");
        EXPECT_EQ(write(m_socket, comesBack.bytes().data(), comesBack.bytes().size()),
                  ssize_t(comesBack.bytes().size()));
        EXPECT_TRUE(game.runUntil([this] { return m_game.server->online(m_user); }));
    }
    ~Friend() { close(m_socket); }
    const std::string& user() const { return m_user; }
    sample::Client& client() { return *m_game.server->online(m_user); }
    void asks(const sample::Message& request) {
        sample::answers().at(request.id())(client(), request);
        m_game.run(0.5f);
    }

  private:
    Game& m_game;
    std::string m_user;
    int m_socket;
};
