#pragma once
#include <mutex>

#include "engine/Ref.h"

namespace engine {

struct HttpResponse;

struct HttpRequest : Ref {
    std::string url, tag;
    std::vector<std::string> headers;
    i64 startByte = 0;                        // above 0 asks for the range from there to the end
    Ptr<Ref> target;                          // kept alive until the answer
    std::function<void(HttpResponse&)> done;  // on the main thread
    void* userData = nullptr;

    // On the transfer's thread, for every block: all bytes so far and the length of the newest block.
    using Chunk = std::function<void(HttpRequest&, const std::string& body, size_t newest)>;
    void setChunk(Chunk chunk);  // also takes it off a running request

  private:
    friend class HttpClient;
    std::mutex* mutex();
    std::shared_ptr<struct HttpRequestState> m_state;

  public:
    HttpRequest();
    ~HttpRequest() override;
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
    // Seconds, for all requests from now on. Reading times out when no data comes for so long.
    void setTimeoutForConnect(int seconds) { m_connect = seconds; }
    void setTimeoutForRead(int seconds) { m_read = seconds; }
    int getTimeoutForConnect() const { return m_connect; }
    int getTimeoutForRead() const { return m_read; }
    void deliver();  // by the director, each frame: runs the completions
    void stop();     // ends all transfers

  private:
    HttpClient();
    int m_connect = 30, m_read = 60;
    struct Impl;
    std::shared_ptr<Impl> m_impl;
};

}  // namespace engine
