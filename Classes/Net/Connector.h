#pragma once
#include <chrono>
#include <future>

#include "engine/Std.h"

struct addrinfo;

// Connects to a server while the game goes on: a thread looks up names, and the socket is polled.
class Connector {
  public:
    Connector(const std::string& host, int port, int timeoutSeconds);  // the time begins when the address is known
    ~Connector();
    Connector(const Connector&) = delete;
    // nullopt: it is still under way; -1: it failed; else the socket, now the caller's.
    std::optional<int> Poll(int milliseconds = 0);

  private:
    using Addresses = std::unique_ptr<addrinfo, void (*)(addrinfo*)>;
    static Addresses _find(const std::string& probe, const std::string& host, int port, int flags);
    void _begin(const addrinfo& address);

    std::future<Addresses> m_addresses;  // valid while they are being looked up
    const std::chrono::seconds m_patience;
    std::chrono::steady_clock::time_point m_end;
    int m_socket = -1;
};

std::optional<std::array<u8, 4>> DottedNumbers(const std::string& host);  // nullopt: a host's name
