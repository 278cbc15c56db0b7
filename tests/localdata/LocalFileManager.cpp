/*
 * Saves the small per-account files through one manager and loads them through another or the same
 * one, comparing what comes back. A second manager shares no entries with the first, so it sees
 * just what reached the disk. The later tests damage the files or disturb the writing: broken XML,
 * a process killed while saving and a limit on file size. In each disturbed save, a complete
 * earlier or later text must remain readable.
 */
#include "localdata/LocalFileManager.h"

#include <signal.h>
#include <sys/resource.h>
#include <sys/wait.h>

#include "tests/support/Package.h"

namespace {

struct LocalFiles : testing::Test {
    WritableFolder folder;
    LocalFileManager* files = LocalFileManager::s_pInstance;
};

}  // namespace

TEST_F(LocalFiles, KeepEveryAccountsEntriesBetweenRuns) {
    // These characters have a meaning in XML and come back intact just if they are escaped.
    const std::string text = "a<b & \"c\"";
    // Account numbers can be negative, and the empty layout in the middle must keep its place.
    files->UpdateTeamDefendStr(-5, {text, "", "7,1,2,3;"}, -1);
    files->UpdateRacingStr(9, text);
    files->UpdateRacingStr(-5, "1,2");
    files->UpdatePTerrTime(9, -3);
    files->UpdateMultiPveMagicId(9, 5);
    files->UpdatePushConfigData(9, {{{3, true, false}, {7, false, true}}});
    EXPECT_TRUE(files->SaveTeamDefendFile() && files->SaveRacingFile() && files->SavePTerrTimeFile());
    EXPECT_TRUE(files->SaveMultiPveHeroFile() && files->SavePushConfigData());
    // No save follows here: this update has to reach the file by itself.
    files->UpdateCommonLocalData("AppRating9", "1");

    LocalFileManager next;
    EXPECT_TRUE(next.LoadTeamDefendFile());
    EXPECT_EQ(next.GetTeamDefend(-5)->vecStr, (std::vector<std::string>{text, "", "7,1,2,3;"}));
    EXPECT_EQ(next.GetTeamDefend(-5)->nIndex, -1);
    next.LoadRacingFile();
    EXPECT_EQ(*next.GetRacingStr(9), text);
    next.LoadPTerrTimeFile();
    EXPECT_EQ(next.GetPTerrTime(9), -3);
    next.LoadMultiPveHeroFile();
    EXPECT_EQ(next.GetMultiPveMagicId(9), 5);
    // An account without an entry gets the default, 12.
    EXPECT_EQ(next.GetMultiPveMagicId(10), 12);
    next.LoadPushConfigData();
    EXPECT_EQ(next.getPushConfigData(9)->vecInfo, (std::vector<PushConfigInfo>{{3, true, false}, {7, false, true}}));
    next.LoadCommonLoaclData();
    EXPECT_EQ(*next.GetCommonLocalData("AppRating9"), "1");
}

TEST_F(LocalFiles, JoinRepeatedLayoutsAndTakeTheFirstText) {
    // The layouts of both elements are joined in order, with an empty one for the B without a
    // position, while the index stays that of the first element.
    folder.write("TeamDefend.tmp",
                 "<L><U UserId='5' HomeLayoutIndex='1' DefaultIndex='2'><B BuildingPos='a'/></U>"
                 "<U UserId='5'><B/><B BuildingPos='b'/></U></L>");
    folder.write("RacingHero.tmp", "<L><U UserId='5'/><U UserId='5' Heros='1'/><U UserId='5' Heros='2'/></L>");
    EXPECT_TRUE(files->LoadTeamDefendFile());
    EXPECT_EQ(files->GetTeamDefend(5)->vecStr, (std::vector<std::string>{"a", "", "b"}));
    EXPECT_EQ(files->GetTeamDefend(5)->nIndex, 1);
    files->SaveTeamDefendFile();
    // DefaultIndex isn't part of the other checks, yet loading and saving must not lose it.
    EXPECT_NE(folder.read("TeamDefend.tmp").find("DefaultIndex=\"2\""), std::string::npos);
    files->LoadRacingFile();
    EXPECT_EQ(*files->GetRacingStr(5), "1");
}

TEST_F(LocalFiles, ReadDamagedOrMissingFilesAsEmpty) {
    // This entry is just in memory. A failed load must drop it instead of leaving old data in
    // place.
    files->UpdateBest3Str(5, {"x"});
    folder.write("best3.tmp", "<List><User UserId='5'");
    EXPECT_FALSE(files->LoadBest3File());
    EXPECT_EQ(files->GetBest3Data(5), nullptr);
    // A missing file is no failure, since nothing may have been saved yet.
    EXPECT_TRUE(files->LoadHeroFile());
    EXPECT_EQ(files->GetHeroStr(5), nullptr);
}

// The process is ended in the middle of many writes. The file then holds the old or the new text, never half of each.
TEST_F(LocalFiles, SurviveTheEndOfTheProcess) {
    // A long text makes each write last longer, so the kill is more likely to fall into one.
    const std::string longText(200000, 'x');
    files->UpdateHeroStr(1, longText);
    ASSERT_TRUE(files->SaveHeroFile());
    for (int round = 0; round < 10; ++round) {
        const pid_t writer = fork();
        if (writer == 0) {
            // The child never leaves this loop, so it can't run the rest of the tests a second
            // time.
            for (int i = 0;; ++i) {
                files->UpdateHeroStr(1, std::to_string(i) + longText);
                files->SaveHeroFile();
            }
        }
        // Waits from 20 to 47 milliseconds, so that the rounds end at different points of a write.
        usleep(20000 + round * 3000);
        kill(writer, SIGKILL);
        // Once the child is gone, nothing changes the file while it is read.
        waitpid(writer, nullptr, 0);
        files->LoadHeroFile();
        ASSERT_NE(files->GetHeroStr(1), nullptr);
        // The number in front differs between writes; the long end shows that the text is whole.
        EXPECT_TRUE(files->GetHeroStr(1)->ends_with(longText));
    }
}

TEST_F(LocalFiles, KeepTheOldFileWhenTheDiskIsFull) {
    files->UpdateHeroStr(1, "old");
    ASSERT_TRUE(files->SaveHeroFile());
    // Just the soft limit is lowered, so the process may raise it again afterwards.
    const rlimit full{100, RLIM_INFINITY};  // like a full disk: files can't grow past 100 bytes
    // By default this signal would end the process; ignored, it lets the write fail with an error
    // instead.
    signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &full);
    files->UpdateHeroStr(1, std::string(5000, 'n'));
    const bool saved = files->SaveHeroFile();
    const rlimit free{RLIM_INFINITY, RLIM_INFINITY};
    // Lifted before the checks, so that the limit can't disturb the loading or the test's own
    // output.
    setrlimit(RLIMIT_FSIZE, &free);
    EXPECT_FALSE(saved);
    files->LoadHeroFile();
    EXPECT_EQ(*files->GetHeroStr(1), "old");
}
