// server FOLDER [guide]: listens on a free port of the loopback address and writes its number into FOLDER/port, which
// it keeps locked while it runs. It ends when no window holds FOLDER/windows any more.
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include "sample/server/Server.h"

int main(int count, char** arguments) {
    if (count != 2 && count != 3) {
        fprintf(stderr, "usage: server FOLDER [guide]\n");
        return 2;
    }
    const std::string folder = arguments[1];
    const int port = open((folder + "/port").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    const int windows = open((folder + "/windows").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (port < 0 || windows < 0 || flock(port, LOCK_EX | LOCK_NB)) return 1;
    sample::Server server(folder);
    server.guides = count == 3;
    if (ftruncate(port, 0) || dprintf(port, "%d\n", server.port()) < 0) return 1;
    while (flock(windows, LOCK_EX | LOCK_NB)) server.step(200);
}
