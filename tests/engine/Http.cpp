/*
 * Sends requests through HttpClient to a small server inside the test, which picks its answer by
 * the request's target. The fixture's get() builds a request, lets the test change it, sends it
 * and delivers events until the done callback has stored the response, so that a test reads as if
 * the call were synchronous. The tests then look at success, status, error, headers and body. The
 * certificate test talks to an openssl server process instead, to have a real TLS handshake.
 */
#include "engine/Http.h"

#include "engine/Curl.h"
#include "tests/support/HttpServer.h"
#include "tests/support/Package.h"

using namespace engine;

namespace {

struct Http : testing::Test {
    // A target that is not named here, such as /big or the /there that /moved points to, falls
    // through to the last line and gets 300000 bytes.
    HttpServer server{[](const std::string& target, const std::string& headers) -> std::string {
        if (target == "/never") return HttpServer::never();
        if (target == "/echo") return HttpServer::ok(headers);
        // Promises 100 bytes and sends three, so the status is good while the body is cut off.
        if (target == "/short") return "HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nabc";
        if (target == "/missing") return "HTTP/1.1 404 No\r\nContent-Length: 2\r\n\r\nno";
        if (target == "/moved")
            return "HTTP/1.1 302 There\r\nLocation: /there\r\nX-Old: 1\r\nContent-Length: 0\r\n\r\n";
        if (target == "/range")
            return "HTTP/1.1 206 Part\r\nContent-Range: bytes 3-5/6\r\nContent-Length: 3\r\n\r\ndef";
        if (target == "/file") return "HTTP/1.1 302 No\r\nLocation: file:///etc/passwd\r\nContent-Length: 0\r\n\r\n";
        if (target == "/rubbish") return "rubbish";
        return HttpServer::ok(std::string(300000, 'x'));
    }};

    std::optional<HttpResponse> get(const std::string& target, const std::function<void(HttpRequest&)>& set = {}) {
        auto request = Ptr<HttpRequest>::take(new HttpRequest);
        std::optional<HttpResponse> answer;
        request->url = server.url() + target;
        request->done = [&](HttpResponse& response) { answer = std::move(response); };
        // Runs after url and done are set, so a test can replace them, as the certificate test
        // does with the url.
        if (set) set(*request);
        HttpClient::instance()->send(request);
        deliverUntil([&] { return answer.has_value(); });
        return answer;
    }
};

TEST_F(Http, OnlyAWholeGoodAnswerSucceeds) {
    // The status is that of the last answer reached: /moved is followed to /there and ends with
    // 200, the file: address is not followed and stays at 302, and /rubbish has no status line,
    // which leaves 0.
    struct {
        const char* target;
        bool succeeded;
        int status;
    } cases[] = {{"/big", true, 200},      {"/moved", true, 200}, {"/short", false, 200},
                 {"/missing", false, 404}, {"/file", false, 302}, {"/rubbish", false, 0}};
    for (auto& [target, succeeded, status] : cases) {
        auto response = get(target);
        ASSERT_TRUE(response) << target;
        EXPECT_EQ(response->succeeded, succeeded) << target;
        EXPECT_EQ(response->status, status) << target;
        // The error text is empty exactly when the request succeeded.
        EXPECT_EQ(response->error.empty(), succeeded) << target;
    }
    EXPECT_EQ(get("/big")->body.size(), 300000u);
    // One byte less than the body has, so the limit must turn a good answer into a failure.
    EXPECT_FALSE(get("/big", [](HttpRequest& request) { request.mostBytes = 299999; })->succeeded);
    // The headers of the redirect, X-Old among them, must not be left in front of those of the
    // final answer.
    EXPECT_EQ(get("/moved")->headers, "HTTP/1.1 200 OK\r\nContent-Length: 300000\r\n\r\n");
}

TEST_F(Http, AsksForTheRestOfAFile) {
    auto fromThree = [](HttpRequest& request) { request.startByte = 3; };
    EXPECT_EQ(get("/range", fromThree)->body, "def");
    // /echo sends the request's own headers back as the body, which shows what went over the wire.
    EXPECT_NE(get("/echo", [](HttpRequest& request) { request.headers = {"X-Mine: 5"}; })->body.find("X-Mine: 5\r\n"),
              std::string::npos);
    EXPECT_FALSE(
        // The server sends the whole file; joined to the first part it would be wrong.
        get("/big", fromThree)->succeeded);
}

TEST_F(Http, ASilentServerTimesOutAndHoldsUpNobody) {
    bool late = false;
    auto request = Ptr<HttpRequest>::take(new HttpRequest);
    request->url = server.url() + "/never";
    request->timeouts.read = 3;
    request->done = [&](HttpResponse& response) { late = !response.succeeded; };
    HttpClient::instance()->send(request);
    // Runs to its end while the first request is still waiting. The check of late after it proves
    // that the silent one had not been answered by then.
    EXPECT_TRUE(get("/big")->succeeded);
    EXPECT_FALSE(late);
    EXPECT_TRUE(deliverUntil([&] { return late; }, 20));  // with what a busy machine adds
}

TEST_F(Http, BlocksAreShownAsTheyComeUntilTheHandlerIsTakenOff) {
    size_t seen = 0, blocks = 0;
    auto response = get("/big", [&](HttpRequest& request) {
        request.setChunk([&](HttpRequest& self, const std::string& body, size_t newest) {
            // The handler gets the whole body so far, and newest is the length of the part just
            // added.
            EXPECT_EQ(body.size(), seen + newest);
            seen = body.size();
            // The handler takes itself off during its own call, so it touches nothing it captured
            // after this. Later blocks still reach the body but are no longer counted.
            if (++blocks == 2) self.setChunk(nullptr);
        });
    });
    EXPECT_TRUE(response->succeeded);
    EXPECT_EQ(blocks, 2u);
}

TEST_F(Http, TrustsWhomTheDeviceTrusts) {
    const TestFolder device, own;
    // The first folder does not exist, and the search must still go on to the second.
    authorityFolders = {own.path() + "missing", device.path()};
    // OpenSSL finds an authority in a folder by a file name made of a hash of the subject and a
    // counter, so another subject than /CN=a would need another file name here.
    const std::string key = own.path() + "key", certificate = device.path() + "5ed36f99.0";
    const std::string make =
        "openssl req -x509 -nodes -newkey ec -pkeyopt ec_paramgen_curve:prime256v1 -subj /CN=a "
        "-addext subjectAltName=IP:127.0.0.1 -out " +
        certificate + " -keyout " + key + " 2>&1";
    ASSERT_EQ(system(make.c_str()), 0);
    // Port 0 lets the system pick a free port, which the loop below reads from the ACCEPT line.
    // The process ends after one connection, or after 60 seconds if none comes, so pclose() does
    // not wait for ever.
    const std::string serve =
        "timeout 60 openssl s_server -accept 127.0.0.1:0 -naccept 1 -www -cert " + certificate + " -key " + key;
    FILE* said = popen(serve.c_str(), "r");
    int port = 0;
    for (char line[200]; !port && fgets(line, sizeof line, said);) sscanf(line, "ACCEPT 127.0.0.1:%d", &port);
    const auto response =
        get("", [&](HttpRequest& request) { request.url = "https://127.0.0.1:" + std::to_string(port); });
    EXPECT_EQ(response->error, "");
    pclose(said);
}

TEST_F(Http, TheTargetLivesUntilTheAnswer) {
    Ref* target = new Ref;
    get("/big", [&](HttpRequest& request) { request.target = target; });
    // A new Ref starts with the one reference that the test owns. Whatever the request held must
    // be given back once it is answered and gone.
    EXPECT_EQ(target->references(), 1);
    target->release();
}

}  // namespace
