#include "desktop/Server.h"

#include <sys/stat.h>

#include <chrono>
#include <thread>

#include "Folders.h"
#include "engine/Files.h"
#include "tests/support/Package.h"

namespace {

// The server of these tests is a shell script, made of `commands`; $1 is its folder.
struct StandInServer : testing::Test {
    int start(Server& server, const std::string& commands) {
        engine::Files::instance()->write(program, "#!/bin/sh\n" + commands);
        chmod(program.c_str(), 0700);
        return server.start(program, folder + "data");
    }

    Package package;
    const std::string folder = engine::Files::instance()->getWritablePath(), program = folder + "program";
};

TEST_F(StandInServer, IsSharedByAllWindowsAndEndsWithTheLast) {
    // Descriptor 3 stays open, so the script keeps its lock on port until it exits.
    const std::string serve =
        "exec 3<>$1/port; flock 3; echo x >>$1/starts; echo 4711 >&3\n"
        "until flock -xn $1/windows true; do sleep 0.01; done\n";
    {
        Server second;
        {
            Server first;
            EXPECT_EQ(start(first, serve), 4711);
            EXPECT_EQ(start(second, serve), 4711);
        }
        Server third;
        EXPECT_EQ(start(third, serve), 4711) << "it still runs for the second";
    }
    EXPECT_EQ(engine::Files::instance()->read("data/starts"), "x\n");
    Server later;
    EXPECT_EQ(start(later, serve), 4711);
    // All earlier windows are gone, so this one needed a second process.
    EXPECT_EQ(engine::Files::instance()->read("data/starts"), "x\nx\n");
}

TEST_F(StandInServer, ThatDiedIsStartedAgain) {
    Server window;
    EXPECT_EQ(start(window,
                    "exec 3<>$1/port; flock 3; echo x >>$1/starts; echo 4711 >&3\n"
                    "until [ -e $1/dies ] || flock -xn $1/windows true; do sleep 0.01; done\n"),
              4711);
    // The window still lives, so only this file can end the script.
    engine::Files::instance()->write(folder + "data/dies", "");
    for (int tries = 0; tries < 3000 && engine::Files::instance()->read("data/starts") != "x\nx\n"; ++tries) {
        window.keepRunning();
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    // A restarted script finds dies too and ends at once, so more than two lines may follow.
    EXPECT_TRUE(engine::Files::instance()->read("data/starts").value_or("").starts_with("x\nx\n"));
}

TEST_F(StandInServer, ListensWhereTheOneBeforeDid) {
    int ports[2];
    // Each temporary Server is destroyed at the end of its statement, before the next one starts.
    for (int& port : ports) port = Server().start(BUILD_DIR "/bin/server", folder + "data");
    EXPECT_GT(ports[0], 0);
    EXPECT_EQ(ports[1], ports[0]);
}

TEST_F(StandInServer, ThatDoesNotStartIsToldAtOnce) {
    Server failing, missing;
    EXPECT_EQ(start(failing, "exit 3\n"), 0);
    EXPECT_EQ(missing.start("/no/such/program", folder + "data"), 0);
}

}  // namespace
