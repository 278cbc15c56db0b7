/*
 * Tests the client's connection over real sockets on the loopback address. Peer plays the server
 * within the same thread: it accepts the client and writes raw bytes, cut wherever a test wants,
 * and take() returns the ids of the messages that the client has made of them. message() builds
 * such bytes from a length, an id and filler. The last two tests do without a Peer and show what
 * happens when no server answers.
 */
#include "Classes/Net/CNetClient.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>

#include "tests/support/Package.h"
#include "tests/support/SilentServer.h"

namespace {

// The other end of one connection.
class Peer {
  public:
    Peer() {
        m_package.write("service.json", R"({"probeHost": "127.0.0.1"})");
        connect();
    }
    // The port is left at 0, so the system picks a free one, and getsockname() tells which. An
    // earlier connection is closed first, because its socket number is about to be replaced.
    void connect() {
        hangUp();
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        const int listener = socket(AF_INET, SOCK_STREAM, 0);
        bind(listener, reinterpret_cast<sockaddr*>(&address), size);
        listen(listener, 1);
        getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
        client.SetHost("127.0.0.1", ntohs(address.sin_port));
        // This succeeds before accept() is called, because the system completes the handshake for
        // a listening socket by itself.
        EXPECT_TRUE(client.Connect(3));
        m_socket = accept(listener, nullptr, nullptr);
        close(listener);
    }
    ~Peer() { hangUp(); }
    void send(const std::string& bytes) {
        EXPECT_EQ(write(m_socket, bytes.data(), bytes.size()), ssize_t(bytes.size()));
    }
    void hangUp() {
        // The field is already -1 when close() runs, so the destructor may hang up again after a
        // test has done so.
        if (m_socket >= 0) close(std::exchange(m_socket, -1));
    }
    std::string read(size_t size) {
        std::string bytes(size, 0);
        // MSG_WAITALL waits for the full size, as a long message may arrive in pieces.
        EXPECT_EQ(recv(m_socket, bytes.data(), size, MSG_WAITALL), ssize_t(size));
        return bytes;
    }

    // The ids of the messages that have arrived.
    std::vector<int> take() {
        client.Process();
        std::vector<int> ids;
        // Bytes 2 and 3 hold the id, low byte first: 0x2C and 0x01 give 300. The casts to u8 keep
        // a byte above 127 from turning negative.
        for (char message[LongestMessage]; client.PickMsg(message);)
            ids.push_back(u8(message[2]) | u8(message[3]) << 8);
        return ids;
    }

    CNetClient client;

  private:
    Package m_package;
    int m_socket = -1;
};

// The length field takes the given value even where it does not fit the bytes: length 3 still
// yields four bytes, the size of the header.
std::string message(u16 length, u16 id) {
    std::string bytes(std::max<u16>(length, 4), 'x');
    std::memcpy(bytes.data(), &length, 2);
    std::memcpy(bytes.data() + 2, &id, 2);
    return bytes;
}

using Ids = std::vector<int>;

}  // namespace

TEST(CNetClient, CutsTheStreamIntoMessages) {
    Peer peer;
    const std::string half = message(300, 7);
    // The 300 bytes travel as 3, 200 and 97. The first cut falls into the middle of the id, so not
    // even the header is whole.
    peer.send(message(4, 5) + message(1024, 6) + half.substr(0, 3));
    EXPECT_EQ(peer.take(), (Ids{5, 6}));
    peer.send(half.substr(3, 200));
    EXPECT_EQ(peer.take(), Ids{});
    peer.send(half.substr(203) + message(8, 0) + message(4, 8));  // a message without an id is passed over
    EXPECT_EQ(peer.take(), (Ids{7, 8}));
}

TEST(CNetClient, ANewConnectionStartsWithANewMessage) {
    Peer peer;
    peer.send(message(300, 7).substr(0, 100));
    EXPECT_EQ(peer.take(), Ids{});
    peer.connect();
    // If the 100 old bytes were kept, this message would be swallowed as part of the 200 that were
    // still due.
    peer.send(message(4, 5));
    EXPECT_EQ(peer.take(), Ids{5});
}

TEST(CNetClient, DropsABrokenStreamAndStartsAnew) {
    // One below the four bytes of a header, one above the 1024 that passes in the first test, and
    // the largest value the field can hold.
    for (u16 length : {3, 1025, 65535}) {
        SCOPED_TRACE(length);
        Peer peer;
        peer.send(message(4, 5) + message(length, 6).substr(0, 100));
        EXPECT_EQ(peer.take(), Ids{5});
        // Sent over the same connection: the broken bytes are gone, and the next message is read
        // from its beginning.
        peer.send(message(4, 7));
        EXPECT_EQ(peer.take(), Ids{7});
    }
}

TEST(CNetClient, TheEndFollowsWhatArrivedBefore) {
    Peer peer;
    peer.send(message(4, 5) + message(4, 6) + message(20, 7).substr(0, 10));
    peer.hangUp();
    // The ten bytes of the unfinished message yield nothing, and the end is reported after the
    // whole ones. The last check shows that it is reported once.
    EXPECT_EQ(peer.take(), (Ids{5, 6, ConnectionClosed}));
    EXPECT_EQ(peer.client.GetStatus(), CNetClient::Closed);
    EXPECT_FALSE(peer.client.SendMsg("1234", 4));
    EXPECT_EQ(peer.take(), Ids{});
}

TEST(CNetClient, SendsLongMessagesWhole) {
    Peer peer;
    // 2500 bytes in one call, which must arrive complete and in order.
    const std::string bytes = message(1024, 5) + message(1024, 6) + message(452, 7);
    EXPECT_TRUE(peer.client.SendMsg(bytes.data(), bytes.size()));
    EXPECT_EQ(peer.read(bytes.size()), bytes);
}

TEST(CNetClient, ReportsAServerThatIsNotThere) {
    Package package;
    package.write("service.json", R"({"probeHost": "127.0.0.1"})");
    CNetClient client;
    // Fails because no host has been set yet; the second try has one, but nothing listens on its
    // port.
    EXPECT_FALSE(client.Connect(1));
    client.SetHost("127.0.0.1", 1);
    EXPECT_FALSE(client.Connect(1));
    EXPECT_EQ(client.GetStatus(), CNetClient::Created);
}

TEST(CNetClient, WaitsForASilentServerWithoutHoldingUpTheGame) {
    using Clock = std::chrono::steady_clock;
    Package package;
    package.write("service.json", R"({"probeHost": "127.0.0.1"})");
    const SilentServer server;
    CNetClient client;
    client.SetHost("127.0.0.1", server.port());
    const auto start = Clock::now();
    // True means here that the attempt is under way, not that the connection stands, so sending
    // still fails.
    EXPECT_TRUE(client.Connect(3));
    EXPECT_FALSE(client.SendMsg("1234", 4));
    client.Process();
    EXPECT_TRUE(client.IsConnecting());
    // Less than the three seconds given to Connect(), which shows that the call did not sit out
    // its time.
    EXPECT_LT(Clock::now() - start, std::chrono::milliseconds(2900));
    // Process() has to be called again and again for the attempt to run out; the 30 seconds keep a
    // failure from looping forever.
    for (; client.IsConnecting() && Clock::now() < start + std::chrono::seconds(30); usleep(1000)) client.Process();
    EXPECT_FALSE(client.IsConnecting()) << "its time is over";
    EXPECT_EQ(client.GetStatus(), CNetClient::Created);
}
