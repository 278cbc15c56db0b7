/*
 * Tests reading the settings file into globals, the player and the account, and writing it back.
 * Opening comes first, since it sets the user id that decides whose entries are used. The fixture
 * fixes the clock, which the age of the stored key depends on.
 */
#include "localdata/UserSettings.h"

#include "Classes/Auth/AuthManager.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "tests/support/ApplicationLayerDouble.h"
#include "tests/support/Package.h"

namespace {

struct Settings : testing::Test {
    Settings() {
        engine::Director::instance()->setClock([] { return engine::TimeStamp{30000000, 0}; });
    }
    WritableFolder folder;
    ApplicationLayerDouble layer;
    AuthManager* account = AuthManager::m_pThis;
};

}  // namespace

TEST_F(Settings, ComeBackAfterARestart) {
    folder.write("user.tp", R"({"UserID":"77","AccessKeyTime":29999999,"ConfigFPS":20,"BackgroundMusic":"no",
        "IsOptswitch":0,"HolyLotteryCheck":1,"SkipHolyAnimation":0,"GMail":"a@b",
        "HeroLock":[{"UserID":"5","Hero":"12;0;-3;40;"},{"UserID":"0","Hero":"1;"}],
        "NGBData":[{"UserID":"76","NGBVSTime":1},{"UserID":"77","NGBVSTime":2}],
        "UserThirdBind":[{"UserID":"77","bindState":"1,2;3;3,0"}]})");
    ASSERT_TRUE(_openLocalFile());
    EXPECT_EQ(GetMainPlayer()->GetUserId(), 77);
    // The file says 20, which isn't taken over.
    EXPECT_EQ(g_iConfigFps, 30);
    EXPECT_EQ(g_ClosedCities, std::set<i64>{77});
    EXPECT_EQ(g_ScreenMarks.holyLottery, 0);
    EXPECT_EQ(account->m_mail, "a@b");
    EXPECT_EQ(*g_nNGBVSTime, 2);

    SaveLocalFile();
    const std::string saved = folder.read("user.tp");
    // Saving drops what made no sense: hero ids 0 and -3, the entry of user 0, and the "3" without
    // a second number. The text given for the music becomes 1.
    for (const char* part : {R"("HeroLock":[{"Hero":"12;40;","UserID":"5"}])", R"("BackgroundMusic":1)",
                             R"("UserThirdBind":[{"UserID":"77","bindState":"1,2;3,0"}])",
                             R"("NGBData":[{"NGBVSTime":2,"UserID":"77"}])", R"("UserID":"77")"})
        EXPECT_NE(saved.find(part), std::string::npos) << part << "\n" << saved;
    GetMainPlayer()->SetUserId(76);
    EXPECT_EQ(*g_nNGBVSTime, 0) << "it was shown to the other account";
    SaveLocalFile();
    // The set is emptied so that the file alone can fill it again. It must bring back 77 and not
    // add 76, who was the one saving.
    g_ClosedCities.clear();
    ASSERT_TRUE(_openLocalFile());
    EXPECT_EQ(g_ClosedCities, std::set<i64>{77}) << "the other account has chosen nothing";
}

TEST_F(Settings, LeaveTheAccessKeyToTheProtectedStorage) {
    folder.write("user.tp", R"({"UserID":"77","AccessKeyTime":29999999,"Access":"s3cret"})");
    ASSERT_TRUE(_openLocalFile());
    EXPECT_EQ(account->m_accessKey, "s3cret");
    // Opening hands a key found in the file on to the platform's storage, and the next save leaves
    // it out of the file.
    EXPECT_EQ(std::get<std::string>(layer.answers["getKey"]), "s3cret");
    SaveLocalFile();
    EXPECT_EQ(folder.read("user.tp").find("s3cret"), std::string::npos);
}

TEST_F(Settings, ForgetAnAccountAfter27Days) {
    // 27 days are 27 * 86400 = 2,332,800 seconds. At exactly that age the account is kept, and one
    // second more gives user 0.
    for (const auto& [time, user] : {std::pair(30000000 - 2332800, 77), std::pair(30000000 - 2332801, 0)}) {
        folder.write("user.tp", R"({"UserID":"77","AccessKeyTime":)" + std::to_string(time) + "}");
        _openLocalFile();
        EXPECT_EQ(GetMainPlayer()->GetUserId(), user) << time;
    }
    EXPECT_EQ(account->m_accessKey, "");
}

TEST_F(Settings, KeepADamagedFileAside) {
    // The closing brace is missing. The text moves to a second file, so a later save can't destroy
    // it.
    folder.write("user.tp", R"({"UserID":"77")");
    EXPECT_FALSE(_openLocalFile());
    EXPECT_EQ(folder.read("user.tp.bad"), R"({"UserID":"77")");
    SaveLocalFile();  // no account yet
    EXPECT_EQ(folder.read("user.tp"), "");
}
