#include "desktop/Server.h"

#include <sys/stat.h>

#include "engine/Files.h"
#include "tests/support/Package.h"

namespace {

TEST(StandInServer, IsStartedOnceItTellsItsPortAndEndsWithItsObject) {
    Package package;
    const std::string folder = engine::Files::instance()->getWritablePath(), program = folder + "program";
    auto start = [&](Server& server, const char* commands) {
        engine::Files::instance()->write(program, std::string("#!/bin/sh\n") + commands);
        chmod(program.c_str(), 0700);
        return server.start(program, folder + "data");
    };
    pid_t process = 0;
    {
        Server server;
        EXPECT_EQ(start(server, "echo $$ >$2/process; echo 4711 >$1; exec sleep 60\n"), 4711);
        process = atoi(engine::Files::instance()->read("data/process").value_or("").c_str());
        EXPECT_EQ(kill(process, 0), 0);
    }
    EXPECT_NE(kill(process, 0), 0);
    Server failing;
    EXPECT_EQ(start(failing, "exit 3\n"), 0);
    EXPECT_EQ(failing.start("/no/such/program", folder + "data"), 0);
}

}  // namespace
