// server PORTFILE DATAFOLDER: listens on a free port and writes its number into the file.
#include <fstream>

#include "sample/server/Server.h"

int main(int count, char** arguments) {
    if (count != 3) {
        fprintf(stderr, "usage: server PORTFILE DATAFOLDER\n");
        return 2;
    }
    sample::Server server(arguments[2]);
    std::ofstream(arguments[1]) << server.port() << "\n";
    while (true) server.step(200);
}
