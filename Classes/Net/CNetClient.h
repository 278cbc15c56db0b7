#pragma once
#include "Classes/Net/Connector.h"
#include "Classes/Net/Record.h"

constexpr size_t LongestMessage = 1024;
constexpr u16 ConnectionClosed = 11;  // the message that follows a connection's last one

// A connection to a server: a socket that is polled once a frame, and the messages that have arrived.
class CNetClient {
  public:
    enum Status { Created, Connected, Closed };

    ~CNetClient() { DisConnect(); }
    // In networks with IPv6 alone, dotted addresses become host names of this domain.
    void SetIPv6DomainName(const std::string& domain) { m_ipv6Domain = domain; }
    void SetHost(const std::string& host, int port);
    // False if that fails at once. If it takes longer, Process goes on with it while IsConnecting.
    bool Connect(int timeoutSeconds);
    bool IsConnecting() const { return m_connector != nullptr; }
    void DisConnect();
    Status GetStatus() const { return m_status; }

    bool SendMsg(const void* data, size_t size);
    void Process();  // reads everything that has arrived
    int GetMsgCount() const { return m_waiting; }
    // Takes the oldest message, with zeros up to the buffer's end. False if there is no message.
    bool PickMsg(char (&message)[LongestMessage]);

  private:
    void _take(const char* data, size_t size);
    void _close();
    void _finishConnecting(int milliseconds = 0);

    std::string m_host, m_ipv6Domain;
    int m_port = 0, m_socket = -1, m_waiting = 0;
    Status m_status = Created;
    std::unique_ptr<Connector> m_connector;
    std::vector<char> m_stream;      // whole messages, then the start of the next one
    size_t m_next = 0, m_whole = 0;  // where the oldest message begins, and where the last whole one ends
};
