#pragma once
#include "engine/Std.h"

// The stand-in server, a process of its own: `server FOLDER`. All game windows that use the same folder share the
// server, which ends with the last of them.
class Server {
  public:
    ~Server();
    // Returns the port; 0: the server didn't start. manner: "guide" leads new players by the guide, "busy" begins at a
    // minute of the hour when nearly all modes are open.
    int start(const std::string& program, const std::string& data, const std::string& manner = "");
    void keepRunning();  // starts the server again if it has died

  private:
    int _join();

    int m_window = -1;  // a shared file lock, which tells the server that a window is open
    std::string m_program, m_data, m_manner;
};
