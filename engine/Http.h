#pragma once
#include <mutex>

#include "engine/Ref.h"

namespace engine {

struct HttpResponse;

struct Timeouts {
    int connect = 30, read = 60;  // seconds; read: as long as no data comes
};

struct HttpRequest : Ref {
    std::string url, tag;
    std::vector<std::string> headers;
    Timeouts timeouts;
    i64 startByte = 0;                        // above 0: asks for the bytes from there to the end
    size_t mostBytes = 1 << 20;               // a longer answer counts as failed; JSON takes 60 times as much memory
    Ptr<Ref> target;                          // kept alive until the answer comes
    std::function<void(HttpResponse&)> done;  // called on the main thread

    // Called on the transfer's thread for every block, with all bytes so far and the length of the newest block.
    using Chunk = std::function<void(HttpRequest&, const std::string& body, size_t newest)>;
    // Also works on a running request: when this returns, the old function isn't called any more.
    void setChunk(Chunk chunk);

  private:
    friend class HttpClient;
    std::recursive_mutex m_mutex;
    Chunk m_chunk;
};

struct HttpResponse {
    Ptr<HttpRequest> request;
    bool succeeded = false;  // status 200 to 299, whole body received
    int status = 0;
    std::string body, headers, error;  // header lines end with "\r\n"
};

// For logs: what follows "?" may be an account's key.
std::string WithoutQuery(const std::string& url);

// A client for HTTP GET requests, several at once. Certificates are checked.
class HttpClient {
  public:
    static HttpClient* instance();
    void send(HttpRequest* request);
    // The usual case: a member function of a counted object gets the answer.
    //   HttpClient::instance()->get(url, this, &LoginFrame::_arrived, {.connect = 3, .read = 3});
    template <class T>
    void get(const std::string& url, T* target, void (T::*done)(HttpResponse&), Timeouts timeouts = {},
             std::vector<std::string> headers = {}) {
        auto request = Ptr<HttpRequest>::take(new HttpRequest);
        request->url = request->tag = url;
        request->headers = std::move(headers);
        request->timeouts = timeouts;
        request->target = target;
        request->done = [target, done](HttpResponse& response) { (target->*done)(response); };
        send(request);
    }
    void deliver();  // called by the director each frame; runs the `done` functions
    void stop();     // ends all transfers, without calling their `done` functions
    bool isBusy() const { return m_pending > 0; }

  private:
    HttpClient() = default;
    struct Transfer;
    struct Impl;
    std::shared_ptr<Impl> m_impl;
    int m_pending = 0;  // requests without a delivered answer
};

}  // namespace engine
