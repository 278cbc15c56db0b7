#pragma once
#include <mutex>

#include "engine/Ref.h"

namespace engine {

struct HttpResponse;

struct HttpRequest : Ref {
    std::string url, tag;
    std::vector<std::string> headers;
    i64 startByte = 0;                        // above 0 asks for the range from there to the end
    size_t mostBytes = 16 << 20;              // a longer answer fails
    Ptr<Ref> target;                          // kept alive until the answer
    std::function<void(HttpResponse&)> done;  // on the main thread
    void* userData = nullptr;

    // On the transfer's thread, for every block: all bytes so far and the length of the newest block.
    using Chunk = std::function<void(HttpRequest&, const std::string& body, size_t newest)>;
    // Also takes it off a running request: once this returns, the old one is not called again.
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
    std::string body, headers, error;  // header lines are parted by "\r\n"
};

// GET requests, several at once. Certificates are checked.
class HttpClient {
  public:
    static HttpClient* instance();
    void send(HttpRequest* request);
    // The plain case: the answer goes to a member of a counted object.
    template <class T>
    void get(const std::string& url, T* target, void (T::*done)(HttpResponse&), std::vector<std::string> headers = {}) {
        auto request = Ptr<HttpRequest>::take(new HttpRequest);
        request->url = request->tag = url;
        request->headers = std::move(headers);
        request->target = target;
        request->done = [target, done](HttpResponse& response) { (target->*done)(response); };
        send(request);
    }
    // Seconds, for all requests from now on. Reading times out when no data comes for so long.
    void setTimeouts(int connectSeconds, int readSeconds) { m_connect = connectSeconds, m_read = readSeconds; }
    void setTimeoutForConnect(int seconds) { m_connect = seconds; }
    void setTimeoutForRead(int seconds) { m_read = seconds; }
    int getTimeoutForConnect() const { return m_connect; }
    int getTimeoutForRead() const { return m_read; }
    void deliver();  // by the director, each frame: runs the completions
    void stop();     // ends all transfers; their completions don't run

  private:
    HttpClient() = default;
    int m_connect = 30, m_read = 60;
    struct Transfer;
    struct Impl;
    std::shared_ptr<Impl> m_impl;
};

}  // namespace engine
