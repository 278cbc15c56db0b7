#include "desktop/Server.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <filesystem>
#include <thread>

namespace {

constexpr int Patience = 3000;  // number of rests: half a minute, for a busy machine

void rest() { std::this_thread::sleep_for(std::chrono::milliseconds(10)); }

int openFile(const std::string& path) { return open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600); }

// The server's port; 0: no server holds the file, or the server hasn't written its port yet.
int portOfRunning(const std::string& path) {
    const int file = openFile(path);
    char text[16] = {};
    const bool runs = flock(file, LOCK_SH | LOCK_NB) != 0;
    const ssize_t size = runs ? read(file, text, sizeof text - 1) : 0;
    close(file);
    return size > 0 && text[size - 1] == '\n' ? atoi(text) : 0;
}

}  // namespace

// The last window waits for the server's end, since the caller may delete the folder then.
Server::~Server() {
    if (m_window < 0) return;
    const bool isLast = flock(m_window, LOCK_EX | LOCK_NB) == 0;
    close(m_window);
    for (int tries = 0; isLast && tries < Patience && portOfRunning(m_data + "/port"); ++tries) rest();
}

int Server::start(const std::string& program, const std::string& data, const std::string& manner) {
    std::error_code failure;
    std::filesystem::create_directories(data, failure);
    if (failure) return 0;
    // The folder holds the players' keys.
    std::filesystem::permissions(data, std::filesystem::perms::owner_all, failure);
    m_program = program;
    m_data = data;
    m_manner = manner;
    m_window = openFile(data + "/windows");
    flock(m_window, LOCK_SH);  // waits for a server that is just ending
    return _join();
}

void Server::keepRunning() {
    if (m_window >= 0 && !portOfRunning(m_data + "/port")) _join();
}

int Server::_join() {
    const int starting = openFile(m_data + "/starting");
    flock(starting, LOCK_EX);  // one window starts the server, the others join it
    int port = portOfRunning(m_data + "/port");
    std::error_code failure;
    if (!port) std::filesystem::resize_file(m_data + "/port", 0, failure);  // the port of an earlier server
    pid_t process = port ? 0 : fork();
    if (!port && process == 0) {
        setsid();  // a Ctrl+C must end only the window
        execl(m_program.c_str(), m_program.c_str(), m_data.c_str(), m_manner.empty() ? nullptr : m_manner.c_str(),
              nullptr);
        _exit(127);
    }
    for (int tries = 0; !port && tries < Patience && waitpid(process, nullptr, WNOHANG) == 0; ++tries) {
        rest();
        port = portOfRunning(m_data + "/port");
    }
    close(starting);
    return port;
}
