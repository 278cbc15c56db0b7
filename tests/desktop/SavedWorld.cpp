/*
 * Checks that the sample server's saved state survives damage, lost table rows and a disk that
 * can't be written, and that goods are given and taken whole. The first tests write files into a
 * folder of their own and start a bare server on it; the others play a whole game.
 */
#include <filesystem>
#include <fstream>

#include "Classes/Logic/Player/PlayerBase.h"
#include "sample/server/Goods.h"
#include "sample/server/LostLevels.h"
#include "sample/server/Purse.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Control.h"

namespace fs = std::filesystem;

namespace {

struct SavedWorld : testing::Test {
    // mkdtemp() replaces the X's in the string itself, so `folder` is the real path from here on.
    SavedWorld() { mkdtemp(folder.data()); }
    ~SavedWorld() override { fs::remove_all(folder); }

    // Each call starts a new server on the same folder and destroys it on return, so it reads only
    // what the files hold.
    int moneyAfterRestart() {
        sample::Server server(folder);
        return server.player("1001")["money"].asInt();
    }
    // The temporary stream closes at the end of the statement, so the text is in the file before a
    // server reads it.
    void write(const std::string& name, const std::string& text) { std::ofstream(folder + "/" + name) << text; }

    std::string folder = (fs::temp_directory_path() / "world.XXXXXX").string();
};

TEST_F(SavedWorld, StartsFromTheLastFileThatIsWhole) {
    write("state.json.before", R"({"players": {"1001": {"money": 5}}})");
    EXPECT_EQ(moneyAfterRestart(), 5) << "killed between two files";
    write("state.json", "");
    EXPECT_EQ(moneyAfterRestart(), 5) << "an empty file";
    write("state.json", R"({"players": {"1001": {"money": 7)");
    EXPECT_EQ(moneyAfterRestart(), 5) << "half a file";
    EXPECT_TRUE(fs::exists(folder + "/state.json.damaged")) << "somebody may mend it";
    write("state.json", R"({"players": [{"money": 7}]})");
    EXPECT_EQ(moneyAfterRestart(), 5) << "a whole file of something else";
    // This is the third file that couldn't be used, after the empty one and the half one.
    EXPECT_TRUE(fs::exists(folder + "/state.json.damaged3")) << "each is kept";
    write("state.json", R"({"players": {"1001": {"money": 7}}})");
    EXPECT_EQ(moneyAfterRestart(), 7);
}

TEST_F(SavedWorld, LevelsWithoutARowAreToldAndStay) {
    write("state.json", R"({"players": {"1001": {"buildings": [{"base": 3, "level": 99}, {"base": 3, "level": 1}],
                                                "soldierLevels": {"2": 98, "1": 1}}}})");
    const sample::Server server(folder);
    // A copy, so that the comparison at the end notices any change to the state.
    const Json::Value before = server.state;
    testing::internal::CaptureStderr();
    sample::tellLostLevels(server);
    const std::string told = testing::internal::GetCapturedStderr();
    // One line each for levels 99 and 98. The two entries with level 1 have their rows and aren't
    // mentioned.
    EXPECT_EQ(std::ranges::count(told, '\n'), 2) << told;
    for (const char* level : {"level 99", "level 98"}) EXPECT_NE(told.find(level), told.npos) << told;
    EXPECT_EQ(server.state, before);
}

TEST(StandInWorld, AFullDiskIsToldAndKeepsTheLastFile) {
    Game game;
    game.server->isKept = true;
    game.enterCity();
    const fs::path file = game.folder() + "/server/state.json";
    const auto read = [&] { return (std::stringstream() << std::ifstream(file).rdbuf()).str(); };
    const std::string kept = read();
    fs::create_directories(file.string() + ".new/in the way");  // a folder in the file's place, which can't be written
    game.player()["money"] = 77;
    game.run(1);
    EXPECT_EQ(read(), kept);
    EXPECT_TRUE(game.control("MsgInfoFrame", "BulletinCanvas")->isVisible());
    fs::remove_all(file.string() + ".new");
    // Nothing changes the money again: the state that couldn't be written before is written once
    // the way is free.
    game.run(1);
    EXPECT_NE(read(), kept);
}

TEST(StandInWorld, GivesAndTakesByTheNumbersOfRewards) {
    Game game;
    game.enterCity();
    sample::Client& client = *game.server->player();
    game.player()["money"] = 100;
    game.player()["items"]["112"] = 1;
    // Each price of 60 could be paid from 100, but the two make 120. The check must add up equal
    // goods before it takes any.
    EXPECT_FALSE(sample::take(client, sample::goods("1,0,60;1,0,60"))) << "both together are too dear";
    EXPECT_FALSE(sample::take(client, sample::goods("1,0,60;5,112,2")));
    // The refusal for the missing second item left the money alone, so nothing is taken in part.
    // The purchase that follows leaves 100 - 60 = 40.
    EXPECT_EQ(game.player()["money"], 100);
    EXPECT_TRUE(sample::take(client, sample::goods("1,0,60;5,112,1")));
    EXPECT_TRUE(sample::give(client, {10, 0, 3}));
    EXPECT_FALSE(sample::give(client, {9999, 0, 3}));
    game.run(0.2f);
    EXPECT_EQ(GetMainPlayer()->GetMoney(), 40);
    EXPECT_EQ(GetMainPlayer()->GetCredit(), game.player()["credit"].asInt());
}

}  // namespace
