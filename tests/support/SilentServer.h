#pragma once
#include "engine/Std.h"

// A listener on the loopback address whose queue is full: it answers nobody, as a network that loses all packets.
class SilentServer {
  public:
    SilentServer();
    ~SilentServer();
    int port() const { return m_port; }

  private:
    int m_listener, m_port = 0;
    std::vector<int> m_waiting;  // fill the queue
};
