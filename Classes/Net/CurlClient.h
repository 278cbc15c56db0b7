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
    std::string body;                 // of Put
    std::string filePath, formField;  // of Upload: the file, and the field of the form that carries it
    std::vector<std::string> headers;
    std::string tag;                  // for the caller
    engine::Ptr<engine::Ref> target;  // kept alive until the answer
    engine::Handler<void(CurlResponse&)> done;
};

struct CurlResponse {
    engine::Ptr<CurlRequest> request;
    bool succeeded = false;  // status 200, whole body received
    int status = -1;         // -1: no transfer took place
    std::string body, headers, error;
};

// Sends and fetches saved files over HTTP: one at a time, in their order, on a thread of its own. The answers come on
// the main thread, one a frame.
class CurlClient : public engine::Ref {
  public:
    static CurlClient* getInstance();
    ~CurlClient() override;
    void send(CurlRequest* request);
    void setTimeout(int seconds) { m_timeout = seconds; }  // of whole transfers, from now on

  private:
    struct Transfer;
    using Transfers = std::deque<std::unique_ptr<Transfer>>;

    CurlClient() = default;
    void _work();
    void dispatchResponseCallbacks(float);

    int m_timeout = 60;
    int m_pending = 0;  // sent and not yet delivered
    std::mutex m_mutex;
    std::condition_variable m_wake;
    Transfers m_queue, m_finished;  // under the mutex
    std::atomic<bool> m_stopping = false;
    std::thread m_worker{[this] { _work(); }};
};
