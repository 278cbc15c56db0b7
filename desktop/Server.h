#pragma once
#include "engine/Std.h"

// The stand-in server, a process that ends with this one: `server PORTFILE DATAFOLDER` listens on a free port of the
// loopback address and writes its number into the file once it does.
class Server {
  public:
    ~Server();
    int start(const std::string& program, const std::string& data);  // the port; 0: it did not start

  private:
    int m_process = 0;
};
