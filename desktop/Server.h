#pragma once
#include "engine/Std.h"

// The stand-in server, a process of its own: `server FOLDER`. All windows that play on one folder share it, and it ends
// with the last of them.
class Server {
  public:
    ~Server();
    // The port; 0: it did not start. Guided, new players are led by the hand.
    int start(const std::string& program, const std::string& data, bool guided = false);
    void keepRunning();  // starts it again when it has died

  private:
    int _join();

    int m_window = -1;  // the shared lock by which the server knows that somebody plays
    std::string m_program, m_data;
    bool m_isGuided = false;
};
