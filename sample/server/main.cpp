// server FOLDER [guide|busy]: listens on a free port of the loopback address and writes its number into FOLDER/port,
// which it keeps locked while it runs. It ends when no window holds FOLDER/windows any more. One that takes a dead
// server's place listens where that one did, so that open windows find it.
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <fstream>

#include "sample/server/Emergency.h"
#include "sample/server/LostLevels.h"
#include "sample/server/Newcomers.h"
#include "sample/server/Pace.h"
#include "sample/server/Published.h"
#include "sample/server/Referee.h"
#include "sample/server/Server.h"

static std::unique_ptr<sample::Server> listen(const std::string& folder) {
    const std::string note = folder + "/port.before";
    std::ifstream file(note);
    std::string fault;
    u16 before = 0;
    if (file.is_open() && !(file >> before)) {
        before = 0;
        fault = "names no port";
    }
    std::unique_ptr<sample::Server> server;
    try {
        server = std::make_unique<sample::Server>(folder, before);
    } catch (const std::runtime_error&) {  // another program has taken the port
        server = std::make_unique<sample::Server>(folder);
        fault = "names port " + std::to_string(before) + ", which is taken";
    }
    if (!fault.empty())
        fprintf(stderr, "server: %s %s; this time it is port %d, which stands there now\n", note.c_str(), fault.c_str(),
                server->port());
    std::ofstream(note) << server->port();
    return server;
}

static bool isClosed(sample::Server& server) {
    tinyxml2::XMLDocument configuration;
    sample::configure(server, configuration);
    return sample::textOf(configuration, "Update", "isMaintain") == "1";
}

int main(int count, char** arguments) {
    if (count != 2 && count != 3) {
        fprintf(stderr, "usage: server FOLDER [guide|busy]\n");
        return 2;
    }
    const std::string folder = arguments[1];
    const int port = open((folder + "/port").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    const int windows = open((folder + "/windows").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (port < 0 || windows < 0 || flock(port, LOCK_EX | LOCK_NB)) return 1;
    const std::unique_ptr<sample::Server> server = listen(folder);
    const std::string manner = count == 3 ? arguments[2] : "";
    server->guides = manner == "guide";
    constexpr int Hour = 3600, Busy = 21 * 60;  // from then on nearly all modes are open
    const i64 late = (time(nullptr) + Hour - Busy) % Hour;
    if (manner == "busy") server->now = [late] { return i64(time(nullptr)) - late; };
    sample::g_fillsBags = manner == "busy";
    sample::g_raisesAlarms = true;
    if (ftruncate(port, 0) || dprintf(port, "%d\n", server->port()) < 0) return 1;
    sample::Referee::load();
    sample::tellLostLevels(*server);
    while (flock(windows, LOCK_EX | LOCK_NB)) {
        sample::published(*server);  // whoever has just made a mistake hears it now
        server->step(sample::g_pause);
    }
    // Whoever meets a closed game may have left it for the community's page, which a browser has yet to fetch.
    constexpr int ForBrowsers = 5;
    const time_t end = time(nullptr) + ForBrowsers;
    while (isClosed(*server) && time(nullptr) < end) server->step(sample::g_pause);
}
