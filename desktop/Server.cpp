#include "desktop/Server.h"

#include <signal.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <filesystem>
#include <fstream>
#include <thread>

Server::~Server() {
    if (!m_process) return;
    kill(m_process, SIGTERM);
    waitpid(m_process, nullptr, 0);
}

int Server::start(const std::string& program, const std::string& data) {
    const std::string portFile = data + "/port";
    std::error_code failure;
    std::filesystem::create_directories(data, failure);
    if (failure) return 0;
    std::filesystem::permissions(data, std::filesystem::perms::owner_all, failure);  // it holds the players' keys
    std::filesystem::remove(portFile, failure);
    m_process = fork();
    if (m_process == 0) {
        prctl(PR_SET_PDEATHSIG, SIGTERM);
        execl(program.c_str(), program.c_str(), portFile.c_str(), data.c_str(), nullptr);
        _exit(127);
    }
    for (int tries = 0; tries < 500; ++tries) {
        std::ifstream file(portFile);
        int port = 0;
        if (file >> port && file.get() == '\n') return port;
        if (waitpid(m_process, nullptr, WNOHANG) != 0) {
            m_process = 0;
            return 0;
        }
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    return 0;
}
