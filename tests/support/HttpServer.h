#pragma once
#include <atomic>
#include <mutex>
#include <thread>

#include "engine/Std.h"

// A small HTTP server on the loopback address whose answers are made by the test, right or wrong.
class HttpServer {
  public:
    // Gives the bytes to send for a request; then the connection is closed. Runs on the server's threads. The request
    // is all that was received: its first line, the headers and the body.
    using Handler = std::function<std::string(const std::string& target, const std::string& request)>;

    explicit HttpServer(Handler handler);
    ~HttpServer();
    std::string url() const;              // "http://127.0.0.1:PORT"
    std::vector<std::string> requests();  // the targets asked for, in their order: "/public/kvo_login?m_name=a"

    static std::string ok(const std::string& body);
    static std::string never();  // the request stays without an answer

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

// Lets the engine's client deliver its answers until the condition holds; false when that takes too long.
bool deliverUntil(const std::function<bool()>& condition, int seconds = 10);
