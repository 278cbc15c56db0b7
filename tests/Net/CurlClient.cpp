/*
 * Sends requests of several kinds through the HTTP client to a small local server and checks both
 * what went over the wire and what came back. The server answers with the text of the request as
 * the body, so a test reads in the response exactly what the client had sent. Responses reach the
 * caller while the scheduler steps, which is why the waiting conditions run frames. The caller
 * collects the responses in one list that all helpers and tests share.
 */
#include "Classes/Net/CurlClient.h"

#include <fstream>

#include "Classes/Logic/Game/Configuration.h"
#include "engine/Director.h"
#include "tests/support/HttpServer.h"

using engine::Director;

namespace {

struct Caller : engine::Ref {
    std::vector<CurlResponse> responses;
    // Moves the response out of the client's hands, so the body is not copied. The request is let
    // go first because the stored response would otherwise hold the request, which in turn holds
    // this caller, and none of them would be freed.
    void take(CurlResponse& response) {
        response.request = nullptr;  // the request holds on to whoever asked
        responses.push_back(std::move(response));
    }
};

struct Transfers : testing::Test {
    HttpServer server{[](const std::string& target, const std::string& request) -> std::string {
        if (target == "/empty") return "HTTP/1.1 204 No\r\n\r\n";
        return HttpServer::ok(request);
    }};
    engine::Ptr<Caller> caller = engine::Ptr<Caller>::take(new Caller);

    engine::Ptr<CurlRequest> request(CurlRequest::Kind kind, const std::string& target) {
        auto request = engine::Ptr<CurlRequest>::take(new CurlRequest);
        request->kind = kind;
        request->url = server.url() + target;
        request->target = caller.get();
        request->done = {caller.get(), &Caller::take};
        return request;
    }
    static void frame() { Director::instance()->scheduler().step(1 / 30.0f); }
    // Returns a reference into the caller's list. It holds only until the next response is
    // appended, so a test copies the body or finishes its checks before it asks again.
    const CurlResponse& answer(CurlRequest* request) {
        CurlClient::getInstance()->send(request);
        const size_t before = caller->responses.size();
        // The comma runs a frame before each comparison. Only a response beyond those already in
        // the list ends the wait.
        const auto isAnswered = [&] { return frame(), caller->responses.size() > before; };
        EXPECT_TRUE(deliverUntil(isAnswered));
        return caller->responses.back();
    }
};

TEST_F(Transfers, SendsFilesAndBodies) {
    const std::string path = testing::TempDir() + "upload.gz";
    // The unnamed stream closes at the end of this statement, so the bytes are in the file before
    // the upload reads it.
    std::ofstream(path) << "the file";
    g_GameID = 77;
    auto upload = request(CurlRequest::Upload, "/up");
    upload->filePath = path;
    upload->formField = "video";
    const std::string form = answer(upload).body;
    EXPECT_EQ(form.find("POST /up "), 0);
    for (const char* part :
         {"name=\"g_id\"\r\n\r\n77\r\n", "name=\"video\"; filename=\"upload.gz\"", "\r\n\r\nthe file\r\n"})
        EXPECT_NE(form.find(part), form.npos) << part;

    auto put = request(CurlRequest::Put, "/put");
    // The length is given because the literal alone would end at the zero byte. The check for the
    // ending below then covers all three bytes.
    put->body = std::string("a\0b", 3);
    put->headers = {"X-Mine: 5"};
    const std::string stored = answer(put).body;
    EXPECT_EQ(stored.find("PUT /put "), 0);
    EXPECT_NE(stored.find("X-Mine: 5\r\n"), stored.npos);
    EXPECT_TRUE(stored.ends_with(put->body));
    EXPECT_EQ(answer(request(CurlRequest::Delete, "/old")).body.find("DELETE /old "), 0);
}

TEST_F(Transfers, OnlyStatus200Succeeds) {
    EXPECT_TRUE(answer(request(CurlRequest::Get, "/")).succeeded);
    // A 204 is a success in HTTP, but not for this client. The status is still passed on.
    EXPECT_FALSE(answer(request(CurlRequest::Get, "/empty")).succeeded);
    EXPECT_EQ(caller->responses.back().status, 204);

    auto nowhere = request(CurlRequest::Get, "");
    nowhere->url = "http://127.0.0.1:1/";
    const CurlResponse& failure = answer(nowhere);
    EXPECT_EQ(failure.status, -1);
    EXPECT_NE(failure.error, "");

    auto missing = request(CurlRequest::Upload, "/up");
    missing->filePath = "/no/such/file";
    EXPECT_FALSE(answer(missing).succeeded);
}

TEST_F(Transfers, AnswersInOrderOneAFrame) {
    for (const char* target : {"/1", "/2"}) CurlClient::getInstance()->send(request(CurlRequest::Get, target));
    // This condition runs no frame and only waits until both requests have reached the server.
    ASSERT_TRUE(deliverUntil([&] { return server.requests().size() == 2; }));
    // Gives both replies time to get back. Without the pause the second might just be late, and
    // the check for a single response would also hold for a client that delivers everything at
    // once.
    std::this_thread::sleep_for(std::chrono::milliseconds(200));
    ASSERT_TRUE(deliverUntil([&] { return frame(), !caller->responses.empty(); }));
    ASSERT_EQ(caller->responses.size(), 1);
    EXPECT_EQ(caller->responses[0].body.find("GET /1 "), 0);
    EXPECT_TRUE(deliverUntil([&] { return frame(), caller->responses.size() == 2; }));
}

}  // namespace
