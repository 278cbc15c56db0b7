// What others on the machine can say to the stand-in server: the pages in the player's browser, and other programs.
#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <filesystem>

#include "sample/server/Server.h"
#include "tests/support/Package.h"

namespace {

struct Strangers : testing::Test {
    // Returns all that is said until the server ends the line; "?": it hasn't ended it.
    std::string answerTo(const std::string& request) {
        constexpr int MostSteps = 500;
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_port = htons(u16(server.port()));
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        const int line = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
        connect(line, reinterpret_cast<sockaddr*>(&address), sizeof address);
        EXPECT_EQ(send(line, request.data(), request.size(), MSG_NOSIGNAL), ssize_t(request.size()));
        std::string answer;
        char block[4096];
        ssize_t size = -1;
        // Ends when recv gives 0, the orderly end of the line, or after 500 steps. A negative size
        // only means that nothing has come yet.
        for (int i = 0; i < MostSteps && size; ++i) {
            server.step(1);
            if (size = recv(line, block, sizeof block, MSG_DONTWAIT); size > 0) answer.append(block, size_t(size));
            // A line that was reset has ended too, so what was read before counts as the answer.
            if (size < 0 && errno == ECONNRESET) size = 0;
        }
        close(line);
        return size ? "?" : answer;
    }

    // The order of these members matters: the server needs the folder's path, and the host line
    // needs the server's port.
    TestFolder folder;
    sample::Server server{folder.path() + "server"};
    const std::string host = "Host: 127.0.0.1:" + std::to_string(server.port()) + "\r\n";
};

}  // namespace

TEST_F(Strangers, PagesOfOtherSitesAreRefused) {
    const std::string film =
        "--x\r\nContent-Disposition: form-data; name=\"video\"; filename=\"7.gz\"\r\n\r\nfilm\r\n--x--";
    const std::string form = "Content-Length: " + std::to_string(film.size()) + "\r\n";
    // The rows build on each other. The 404 after the refused upload shows that nothing was
    // stored, and the last row finds the film that the accepted upload left.
    const std::tuple<std::string, std::string, std::string, const char*> cases[] = {
        {"GET /help", host, "", "200"},
        {"GET /help", host + "Sec-Fetch-Site: none\r\n", "", "200"},
        {"GET /help", host + "sec-fetch-site: cross-site\r\n", "", "403"},
        {"GET /help", "Host: 127.0.0.1.example.com\r\n", "", "403"},
        {"GET /help", "", "", "403"},
        {"POST /videos", host + "Origin: http://example.com\r\n" + form, film, "403"},
        {"GET /videos?video=7.gz", host, "", "404"},
        {"POST /videos", host + form, film, "200"},
        {"GET /videos?video=7.gz", host, "", "200"},
    };
    for (const auto& [target, head, body, status] : cases)
        EXPECT_EQ(answerTo(target + " HTTP/1.1\r\n" + head + "\r\n" + body).substr(9, 3), status) << target << head;
}

TEST_F(Strangers, NobodyHoldsALineForNothing) {
    EXPECT_EQ(answerTo("GET /" + std::string(20'000, 'w')), "") << "a head without an end";
    // Unfinished but short, this head is still waited for after all the steps, so only its size
    // ended the line before.
    EXPECT_EQ(answerTo("GET /"), "?");
    // With no patience left the same request is dropped at once.
    server.patience = 0;
    EXPECT_EQ(answerTo("GET /"), "") << "its time is over";
}
