#pragma once
#include <atomic>
#include <mutex>
#include <thread>

#include "engine/Std.h"

// A small HTTP server on the loopback address. The test makes its answers, right or wrong.
class HttpServer {
  public:
    // Returns the bytes to send for a request; then the connection is closed. Runs on the server's threads. `request`
    // is all that was received: first line, headers and body.
    using Handler = std::function<std::string(const std::string& target, const std::string& request)>;

    explicit HttpServer(Handler handler);
    ~HttpServer();
    std::string url() const;              // "http://127.0.0.1:PORT"
    std::vector<std::string> requests();  // the requested targets in their order: "/public/kvo_login?m_name=a"

    static std::string ok(const std::string& body);
    static std::string never();  // in place of an answer: the request stays unanswered

  private:
    void accept();
    void answer(int connection);
    Handler m_handler;
    int m_listener, m_port = 0;
    std::atomic<bool> m_stopping = false;
    std::mutex m_mutex;
    std::vector<std::string> m_requests;
    std::vector<std::thread> m_connections;
    std::thread m_thread;
};

// Lets the engine's client deliver its answers until the condition holds; false if that takes too long, also for a busy
// machine.
bool deliverUntil(const std::function<bool()>& condition, int seconds = 60);
bool deliverAll();  // until nothing is under way, also nothing that an answer has led to
