/*
 * Connects a second player to the game's server through a socket on the loopback address. The
 * constructor makes the account, signs in and runs the game until the server knows the player as
 * online. After that asks() puts requests to the server, and heard() tells which messages came
 * over the socket.
 */
#pragma once
#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include "sample/server/Sessions.h"
#include "tests/support/Game.h"

// Another player at the same server, without a game of his own.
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
        // The server has to know the session's key before the message that carries the same key
        // arrives.
        const std::string& key = sample::sessions()[m_user].key = "session-key1";
        const sample::Message comesBack = sample::Message(551, 104).set<u64>(8, std::stoull(m_user)).text(80, 12, key);
        EXPECT_EQ(write(m_socket, comesBack.bytes().data(), comesBack.bytes().size()),
                  ssize_t(comesBack.bytes().size()));
        // Running the game also steps the server, which otherwise wouldn't take the message from
        // the socket.
        EXPECT_TRUE(game.runUntil([this] { return m_game.server->online(m_user); }));
    }
    ~Friend() { close(m_socket); }
    const std::string& user() const { return m_user; }
    // Needs the player to be online.
    sample::Client& client() { return *m_game.server->online(m_user); }
    void asks(const sample::Message& request) {
        // Goes straight to the server's handler for this request, not through the socket.
        sample::answers().at(request.id())(client(), request);
        m_game.run(0.5f);
    }
    // Chokes the line: a message or a few still arrive, the next ones are lost on their way.
    void choke() {
        // Linux raises this to its own minimum, so the buffer stays small but not empty.
        const int least = 0;
        ASSERT_EQ(setsockopt(m_socket, SOL_SOCKET, SO_RCVBUF, &least, sizeof least), 0);
    }
    std::vector<u16> heard() {  // messages since the last call
        char block[4096];
        for (ssize_t size; (size = recv(m_socket, block, sizeof block, MSG_DONTWAIT)) > 0;) m_input.append(block, size);
        std::vector<u16> ids;
        size_t at = 0;
        // The length counts the four bytes of the head, too. With 30 bytes that hold a message of
        // 12 and the start of one of 20, the first is told and the other 18 bytes wait for the
        // next call.
        for (size_t length; at + 4 <= m_input.size(); at += length) {
            const sample::Message head(m_input.substr(at, 4));
            length = head.get<u16>(0);
            // With a length of 0 the loop would stay at the same place forever.
            if (length < 4) throw std::logic_error("the server's words don't begin with a message");
            if (at + length > m_input.size()) break;  // a part of it is on its way
            ids.push_back(head.id());
        }
        m_input.erase(0, at);
        return ids;
    }

  private:
    Game& m_game;
    std::string m_user, m_input;
    int m_socket;
};
