#pragma once
#include <atomic>
#include <condition_variable>
#include <mutex>
#include <thread>

#include "engine/Handler.h"
#include "engine/Ref.h"

struct CurlResponse;

struct CurlRequest : engine::Ref {
    enum Kind { Get, Upload, Put, Delete };
    Kind kind = Get;
    std::string url;
    std::string body;                 // for Put
    std::string filePath, formField;  // for Upload: the file, and the form's field that carries it
    std::vector<std::string> headers;
    int seconds = 60;                 // the longest that the transfer may take
    std::string tag;                  // free for the caller's use
    engine::Ptr<engine::Ref> target;  // kept alive until the answer
    engine::Handler<void(CurlResponse&)> done;
};

struct CurlResponse {
    engine::Ptr<CurlRequest> request;
    bool succeeded = false;  // status 200, whole body received
    int status = -1;         // -1: no transfer took place
    std::string body, headers, error;
};

// Sends and fetches saved files over HTTP, one after another, on a thread of its own. Answers are handed over on the
// main thread, one a frame.
class CurlClient : public engine::Ref {
  public:
    static CurlClient* getInstance();
    ~CurlClient() override;
    void send(CurlRequest* request);
    static bool isBusy() { return m_pending > 0; }

  private:
    struct Transfer;
    using Transfers = std::deque<std::unique_ptr<Transfer>>;

    CurlClient() = default;
    void _work();
    void dispatchResponseCallbacks(float);

    static inline int m_pending = 0;  // requests without a delivered answer
    std::mutex m_mutex;
    std::condition_variable m_wake;
    Transfers m_queue, m_finished;  // guarded by the mutex
    std::atomic<bool> m_stopping = false;
    std::thread m_worker{[this] { _work(); }};
};
