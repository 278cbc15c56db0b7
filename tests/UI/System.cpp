// Settings, and what the game asks and tells players besides the game itself.
#include <filesystem>
#include <fstream>

#include "Classes/Auth/AuthManager.h"
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_CashReward.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/City/Player_EditMap.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Role.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/Tool_File.h"
#include "Classes/Net/NetCenter/ResourceHandler.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/OpenScreen.h"
#include "Classes/UI/Main/NewSettingConfirmFrame.h"
#include "Classes/UI/System/AnnounceFrame.h"
#include "Classes/UI/System/CMPProtocolFrame.h"
#include "Classes/UI/System/CloudDataFrame.h"
#include "Classes/UI/System/CreateRoleFrame.h"
#include "Classes/UI/System/GuardianVerificationFrame.h"
#include "Classes/UI/System/SettingNewFrame.h"
#include "engine/Files.h"
#include "engine/Label.h"
#include "localdata/AssetsManagerEx.h"
#include "localdata/CloudDataManager.h"
#include "localdata/LocalFileManager.h"
#include "localdata/UserSettings.h"
#include "tests/support/Line.h"
#include "tests/support/Zip.h"
#include "uitoolkit/D_EditBox.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_UI.h"

namespace {

// Googletest builds this fixture anew for each test, so each starts with its own Game. The helpers
// only change the server's file or give the client orders. Their effect shows after game time has
// passed, which is why tests follow them with run, runUntil or enterCity.
struct SystemScreens : testing::Test {
    void tap(const std::string& screen, const std::string& path) { game.tap(screen, path, 0.6f); }
    bool isShown(const std::string& screen) { return std::ranges::count(game.screens(), screen); }
    // Changes the configuration that the game reads before its next login.
    void publish(const std::string& update) {
        // The unnamed stream is closed at the end of this statement, so the file is complete
        // before publish returns. It replaces the whole file: a setting that the next call leaves
        // out is gone, which is how a test ends maintenance. The update goes in unescaped and must
        // be well-formed XML by itself.
        std::ofstream(game.folder() + "/server/published.xml") << "<Config><Update>" << update << "</Update></Config>";
    }
    // Within the fixture this member hides the free function of the same name, so a test that
    // wants the other one writes ::logInAgain(game). The step goes back to idle before the
    // connection is asked for.
    void logInAgain() {
        GameLogic::m_pThis->SetConSrvStep(ConSrv_Idle, true);
        GameLogic::m_pThis->ConnectLoginSrv();
    }
    // A failed ASSERT in here leaves only this helper, and the calling test goes on with its next
    // line.
    void signInAgain() {
        game.enterCity();
        ASSERT_TRUE(game.runUntil([&] { return isShown("AlertSimpleFrame"); }));
        tap("AlertSimpleFrame", "CanvasBaseMain.CanvasButtons.ButtonOK");
        EXPECT_TRUE(isShown("NewSettingConfirmFrame"));
    }
    // A file that can't be read gives an empty text. A search in it then finds nothing, and the
    // test fails on its expectation instead of on a missing value.
    std::string saved() { return engine::Files::instance()->read("user.tp").value_or(""); }
    Game game;
};

}  // namespace

TEST_F(SystemScreens, SettingsWorkAtOnceAndStay) {
    game.platform.answers["IsMultidexLanguage"] = true;
    game.enterCity();
    OpenScreen("SettingNewFrame");
    tap("SettingNewFrame", "#CanvasTabs.TabBasic");
    tap("SettingNewFrame", "#CanvasBasic.CanvasMusic.CheckBoxMusic");
    EXPECT_FALSE(AudioManager::m_pThis->IsMusicOn());
    // The line above looks at the running game and this one at the file, as either could change
    // without the other. The search expects the key and its value without a space between them.
    EXPECT_NE(saved().find(R"("BackgroundMusic":0)"), std::string::npos);

    // The first tap forbids copying and the second allows it again. After each, the client's set
    // of closed cities and the server's isModel have to agree: the user is in the set exactly when
    // isModel is false.
    for (const bool mayBeCopied : {false, true}) {  // the second tap counts, too
        tap("SettingNewFrame", "#CanvasBasic.CanvasCopy.CheckBox");
        EXPECT_EQ(g_ClosedCities.contains(GetUserId()), !mayBeCopied);
        EXPECT_EQ(game.player()["isModel"].asBool(), mayBeCopied);
    }

    // The mark is set before the game leaves the city twice, for the picture quality and for the
    // language, and is asked for again at the end of the test.
    SettingNewFrame::m_pThis->SetQSRRedState(true);
    tap("SettingNewFrame", "#CanvasBasic.CanvasQuality.CanvasButtons.ButtonHigh");
    EXPECT_EQ(g_iConfigFps, 30) << "he was only asked";
    // Nothing runs between this click and the next two checks, so the new frame rate and the
    // departure from the city have to come from the click itself.
    AlertSimpleFrame::m_pThis->GetControl("CanvasBaseMain.CanvasButtons.ButtonOK")->TriggerClick();
    EXPECT_EQ(g_iConfigFps, 60);
    EXPECT_NE(GameLogic::m_pThis->GetState(), State_HomeCity);
    game.enterCity();

    OpenScreen("SettingNewFrame");
    tap("SettingNewFrame", "#CanvasTabs.TabLanguage");
    // This copy keeps the words of the old language, since the same number has to give another
    // text later on.
    const std::string before = GetTextInfo(1710);
    tap("SettingNewFrame", "#CanvasLanguage.ListBox[0].CanvasCell2");
    AlertSimpleFrame::m_pThis->GetControl("CanvasBaseMain.CanvasButtons.ButtonOK")->TriggerClick();
    game.enterCity();
    EXPECT_EQ(g_Lang, 15);
    EXPECT_NE(saved().find(R"("Language":15)"), std::string::npos);
    EXPECT_NE(GetTextInfo(1710), before);
    // The screen is opened anew after the return to the city, and its title has to come from the
    // texts of the new language.
    OpenScreen("SettingNewFrame");
    game.run(0.5f);
    EXPECT_EQ(game.text("SettingNewFrame", "TitleLabel"), GetTextInfo(1710));
    EXPECT_TRUE(SettingNewFrame::m_pThis->GetSettingAllRedState());
    SettingNewFrame::m_pThis->SetQSRRedState(false);
}

TEST_F(SystemScreens, LettersLookAsBeforeWhenTheLanguageComesBack) {
    constexpr u8 Arabic = 15;
    game.enterCity();
    const u8 before = g_Lang;
    // The way back proves something only if the game starts without the TTF font.
    ASSERT_FALSE(g_IsFontTTF);
    // The first round goes to Arabic and expects the TTF font, the second returns to the starting
    // language and expects it gone. LangChange is followed by a new entry into the city before the
    // font is looked at.
    for (u8 language : {Arabic, before}) {
        GameLogic::m_pThis->LangChange(language);
        game.enterCity();
        EXPECT_EQ(g_IsFontTTF, language == Arabic);
    }
}

TEST_F(SystemScreens, WhatStandsBehindATextFollowsItInTheDirectionOfReading) {
    constexpr u8 Arabic = 15;
    constexpr const char* Screen = "SettingNewFrame";
    game.enterCity();
    const u8 before = g_Lang;
    for (u8 language : {Arabic, before}) {
        GameLogic::m_pThis->LangChange(language);
        game.enterCity();
        OpenScreen(Screen);
        game.run(0.5f);
        // The cast gives null if the control is missing or isn't a label, and the ASSERT below
        // stops the test before either pointer is used.
        auto* player = dynamic_cast<D_Label*>(game.control(Screen, "#CanvasAccount.CanvasInfo.LabelKVOID"));
        const D_Control* button = game.control(Screen, "#AccountsDeleteCanvas");
        ASSERT_TRUE(player && button);
        // Both values measure how far the button stands from the edge where reading begins. Take a
        // label 300 wide, a button 40 wide and a text of 200. Read from the left, the button
        // stands at 205, and 205 - 200 leaves a gap of 5. Read from the right, it stands at 55,
        // and 300 - 40 - 55 = 205 leaves the same gap.
        const float toTheRight = button->getPositionX() - player->getPositionX(),
                    toTheLeft = float(player->_width() - button->_width()) - toTheRight;
        // The gap is 5 units of the layout, so it grows with the screen's scale. One unit of
        // difference is allowed for rounding.
        EXPECT_NEAR((language == Arabic ? toTheLeft : toTheRight) - player->getFontContentSize().width,
                    5 * D_UI::m_pThis->GetFixedScale(), 1);
    }
}

TEST_F(SystemScreens, ABoundAccountOpensTheCityElsewhere) {
    game.player()["name"] = "Wick";
    game.enterCity();
    const i64 user = GetMainPlayer()->GetUserId();
    // DoAccountBind isn't told whether to bind or to change the account. That is given to Show,
    // which therefore comes first.
    const auto chooseGoogle = [&](E_AccountMode why, const std::string& token) {
        NewSettingConfirmFrame::m_pThis->Show(why);
        NewSettingConfirmFrame::m_pThis->DoAccountBind("wick@vale", token);
    };
    chooseGoogle(Account_Bind, "token-1");
    ASSERT_TRUE(game.runUntil([] { return AuthManager::m_pThis->m_bound; }));
    AlertFrame::m_pThis->Close(false);

    // The platform's answer and the id that AuthManager already holds are changed together, so
    // that both name the same new device when the guest account is asked for.
    game.platform.answers["getMacAddressEx"] = std::string("device-2");
    AuthManager::m_pThis->m_deviceGuestId = "device-2";
    AuthManager::m_pThis->ChangeAccountByGuest(false);
    ASSERT_TRUE(game.runUntil([&] { return GetMainPlayer()->GetUserId() != user; }));
    game.enterCity();
    EXPECT_STRNE(GetMainPlayer()->GetName(), "Wick");

    // The second guest offers a token that already belongs to the first player. This has to be
    // refused, so the test waits for the end of the operation and not for a successful binding.
    chooseGoogle(Account_Bind, "token-1");
    ASSERT_TRUE(game.runUntil([] { return !AuthManager::m_pThis->m_operation; }));
    const std::string taken = game.text("MsgInfoFrame", "MsgInfoCanvas2.Label");
    // Without this check, a missing message and a missing entry in the text table would both be
    // empty and count as equal.
    EXPECT_FALSE(taken.empty());
    EXPECT_EQ(taken, GetTextInfo(34139));

    // The same token with the other mode leads back to the first player, whose id and name show
    // that it is the old city and not a new one.
    chooseGoogle(Account_Change, "token-1");
    ASSERT_TRUE(game.runUntil([&] { return GetMainPlayer()->GetUserId() == user; }));
    game.enterCity();
    EXPECT_STREQ(GetMainPlayer()->GetName(), "Wick");
}

TEST_F(SystemScreens, WhoseSignInHasRunOutIsToldInTheGuestsCity) {
    AuthManager::m_pThis->m_mail = "wick@vale";  // kept, but the key beside it was too old
    signInAgain();
}

TEST_F(SystemScreens, WhosePassportHasRunOutIsToldOnce) {
    constexpr i64 Left = 77;
    // The passport of user 77 is entered as the current one before the login. That the player is
    // told only once is seen from this entry, which has to be Bind_Other afterwards.
    g_UserThirdBindAllState[Left][Bind_Passport] = Bind_Current;
    signInAgain();
    EXPECT_EQ(g_UserThirdBindAllState[Left][Bind_Passport], Bind_Other);
}

TEST_F(SystemScreens, AnAccountsAnswerLeavesTheWayBackFromALostLine) {
    game.enterCity();
    NewSettingConfirmFrame::m_pThis->Show(Account_Bind);
    NewSettingConfirmFrame::m_pThis->DoAccountBind("wick@vale", "token-1");
    // The line is reported lost while the answer to the binding is still on its way. When that
    // answer comes, it must neither close this alert nor take its place, because its button is the
    // way back into the game.
    AlertFrame::m_pThis->Show(Alert_Disconnected, true);
    ASSERT_TRUE(game.runUntil([] { return AuthManager::m_pThis->m_bound; }));
    ASSERT_TRUE(AlertFrame::m_pThis->IsShown(Alert_Disconnected));
    tap("AlertFrame", "CanvasMain.SubMitCanvas");
    game.enterCity();
}

TEST_F(SystemScreens, NewPlayersNameThemselvesOnce) {
    game.player()["guide"][0] = Json::Int64(-1);  // the player has seen all of the guide
    game.player()["guide"][1] = Json::Int64(INT64_MAX);
    // Another player holds this name. The form is given "taken" below, so names that differ only
    // in capitals have to count as the same.
    game.server->player("77")["name"] = "Taken";
    game.server->player("77")["buildings"][0]["base"] = 1;
    game.enterCity();
    ASSERT_STREQ(GetMainPlayer()->GetName(), "");
    // CheckName does more than answer: for a player without a name it also brings up
    // CreateRoleFrame, which the next steps use without opening it themselves.
    EXPECT_FALSE(my<Player_Wealth>()->CheckName());
    game.run(0.5f);
    const auto give = [&](const char* name) {
        dynamic_cast<D_EditBox*>(game.control("CreateRoleFrame", "CanvasMain.NameEditBox"))->SetText(name);
        tap("CreateRoleFrame", "CanvasMain.CanvsOK");
    };
    // Refused are no name at all, another player's name in small letters, a character that is
    // drawn as a blank (U+3164), and a visible name with such a blank at its end (U+2800).
    for (const char* refused : {"", "taken", "\u3164", "Mira\u2800"}) {  // the last ones hide letters
        give(refused);
        EXPECT_TRUE(isShown("CreateRoleFrame")) << refused;
    }
    game.click("CreateRoleFrame", "ShadeBg");  // beside the window
    EXPECT_FALSE(isShown("CreateRoleFrame"));
    EXPECT_FALSE(my<Player_Wealth>()->CheckName()) << "he is asked again";
    game.run(0.5f);
    game.player()["alliance"] = 1;  // which he has joined without a name
    give("Mira");
    EXPECT_FALSE(isShown("CreateRoleFrame"));
    EXPECT_STREQ(GetMainPlayer()->GetName(), "Mira");
    // The alliance keeps its own copy of a member's name. A player who joined without one has to
    // be renamed there, too, not only in his own record.
    EXPECT_EQ(game.server->state["alliances"]["1"]["members"][game.server->player()->user]["name"], "Mira");
    EXPECT_TRUE(my<Player_Wealth>()->CheckName());
}

TEST_F(SystemScreens, ANameHasRoomForAllLettersThatArePromised) {
    constexpr const char *Screen = "CreateRoleFrame", *Box = "CanvasMain.NameEditBox";
    game.enterCity();
    const u8 before = g_Lang;
    // The Arabic letter takes two bytes in UTF-8 and the Latin one takes one, so a limit that
    // counted bytes would let in only half as many Arabic letters.
    for (const auto& [language, letter] : {std::pair(u8(Lang_Arabic), std::string("م")), {before, "m"}}) {
        GameLogic::m_pThis->LangChange(language);
        game.enterCity();
        CreateRoleFrame::m_pThis->Show(nullptr);
        game.run(0.5f);
        tap(Screen, Box);
        // The tap above gives the box the focus, without which there would be no text field to
        // ask. Its second child is the label that tells how many letters fit.
        const auto* promise = dynamic_cast<D_Label*>(engine::TextField::focused()->getChildren()[1]);
        for (int i = 0; i < 50; ++i) engine::TextField::insertText(letter.c_str());
        // GetText().size() counts bytes: 16 Arabic letters are 32 bytes, and 32 / 2 gives 16
        // again.
        const size_t letters = dynamic_cast<D_EditBox*>(game.control(Screen, Box))->GetText().size() / letter.size();
        // The space belongs to the comparison. Without it, a box that took 6 letters would also
        // match a promise of 16.
        EXPECT_TRUE(promise->GetText().ends_with(" " + std::to_string(letters))) << promise->GetText();
    }
}

TEST_F(SystemScreens, TheRatingsGiftIsWhatIsShownAndComesOnce) {
    game.enterCity();
    const std::vector<TypeResInfoBig>& rewards = StaticDB::GetRatingRewards();
    ASSERT_EQ(rewards.size(), 2);
    const int before = game.player()["honour"].asInt();
    // The gift is asked for twice, and the second request must add nothing to the honour or to the
    // items.
    for (int i = 0; i < 2; ++i) {
        RequestAppRatingReward();
        game.run(0.5f);
    }
    EXPECT_EQ(game.player()["honour"].asInt() - before, rewards[0].amount);
    // The whole number held is compared, not a difference, so the player must not own this item at
    // the start.
    EXPECT_EQ(CItemMgr::m_pThis->GetItemNumByID(rewards[1].id), rewards[1].amount);
    EXPECT_EQ(my<Player_Role>()->GetRole().rated, 1);
}

TEST_F(SystemScreens, ConsentComesBeforeTheLogin) {
    game.platform.consentsToSign = 1;
    ASSERT_TRUE(game.runUntil([] { return CMPProtocolFrame::m_pThis->IsShow(); }));
    // A further second passes with the form open, and still no message may have gone to the
    // server.
    game.run(1);
    EXPECT_EQ(game.sent(), std::vector<u16>{});
    tap("CMPProtocolFrame", "#BtnMore");
    tap("CMPProtocolFrame", "#BtnConfirm");  // the box isn't ticked
    game.enterCity();
    // Confirming without the tick lets the player in, but counts as a refusal of tracking.
    EXPECT_EQ(GameLogic::m_pThis->GetTrackingConsent(), false);
}

TEST_F(SystemScreens, NobodyPassesWithoutTheGuardianWhomHeNeeds) {
    game.enterCity();
    GuardianVerificationFrame* form = GuardianVerificationFrame::m_pThis;
    const auto mayConfirm = [&] { return form->GetControl("#BtnConfirm")->IsTouchEnable(); };
    form->setGuardianVerification(true, false, false);
    // checkShow returns false when it opens the form and also when an alert keeps the form
    // waiting. Only IsShow tells the two cases apart.
    EXPECT_FALSE(form->checkShow());
    ASSERT_TRUE(form->IsShow());
    game.run(0.5f);
    tap("GuardianVerificationFrame", "#AgreeAllCanvas.SelectCanvas");
    tap("GuardianVerificationFrame", "#ChooseCanvas1");
    EXPECT_TRUE(mayConfirm());
    // With the other choice the button is locked again, although the first one had already opened
    // it.
    tap("GuardianVerificationFrame", "#ChooseCanvas2");
    EXPECT_FALSE(mayConfirm());

    // An alert takes the form off the screen. While it is open checkShow leaves the form closed,
    // and once it is gone the same call brings the form back, so the question isn't lost.
    AlertFrame::m_pThis->Show(Alert_Bound, true);
    ASSERT_TRUE(game.runUntil([&] { return !form->IsShow(); }));
    EXPECT_FALSE(form->checkShow());
    EXPECT_FALSE(form->IsShow()) << "the alert comes first";
    AlertFrame::m_pThis->Close(false);
    EXPECT_FALSE(form->checkShow());
    EXPECT_TRUE(form->IsShow());
}

// ---- what the operators publish

TEST_F(SystemScreens, AResourcePackageIsUsedWholeOrNotAtAll) {
    // An ofstream doesn't create folders, so without this one the package would silently not be
    // written.
    std::filesystem::create_directory(game.folder() + "/server/published");
    const std::string package = zipOf({{"probe.txt", std::string(100000, 'p')}, {"ui/probe.txt", "second"}});
    const auto store = [&](const std::string& bytes) {
        std::ofstream(game.folder() + "/server/published/1.1.0.zip", std::ios::binary) << bytes;
    };
    // A zip keeps its list of contents at the end. Without the last 40 bytes that list is
    // incomplete, even though data of the first file is there and could be unpacked by a careless
    // reader.
    store(package.substr(0, package.size() - 40));
    publish("<package_url>http://127.0.0.1:" + std::to_string(game.server->port()) +
            "/published/1.1.0.zip</package_url><package_version>1.1.0</package_version>");
    ASSERT_TRUE(game.enter(State_Update));
    ASSERT_TRUE(game.runUntil([] { return AlertFrame::m_pThis->IsShown(Alert_UpdateFailed); }));
    EXPECT_FALSE(engine::Files::instance()->exists("probe.txt"));
    EXPECT_EQ(AssetsManagerEx::getVersion(), "");

    // The whole package has to lie on the server before the tap, because the tap starts the next
    // attempt.
    store(package);
    tap("AlertFrame", "CanvasMain.SubMitCanvas");
    game.enterCity();
    EXPECT_EQ(engine::Files::instance()->read("ui/probe.txt"), "second");
    EXPECT_EQ(AssetsManagerEx::getVersion(), "1.1.0");
    logInAgain();
    game.enterCity();  // the package isn't downloaded again
}

// The city's tables were read before, and are read once.
TEST_F(SystemScreens, APackageThatComesLaterAsksForANewStart) {
    // The city is entered before anything is published, so its tables are already in memory when
    // the package arrives with the second login.
    game.enterCity();
    std::filesystem::create_directory(game.folder() + "/server/published");
    std::ofstream(game.folder() + "/server/published/1.1.0.zip", std::ios::binary) << zipOf({{"probe.txt", "here"}});
    publish("<package_url>http://127.0.0.1:" + std::to_string(game.server->port()) +
            "/published/1.1.0.zip</package_url><package_version>1.1.0</package_version>");
    logInAgain();
    ASSERT_TRUE(game.runUntil([] { return AlertFrame::m_pThis->IsShown(Alert_RestartForData); }));
    AlertFrame::m_pThis->Close(true);
    game.enterCity();  // who doesn't want to is not held up
}

TEST_F(SystemScreens, APackageWithoutAnAddressKeepsNobodyOut) {
    publish("<package_version>1.1.0</package_version>");
    // Reaching the city is the whole check: a version without an address must not stop the login.
    game.enterCity();
}

TEST_F(SystemScreens, APackageThatOthersOnTheLineCouldChangeIsNotTaken) {
    publish("<package_url>http://localhost/1.1.0.zip</package_url><package_version>1.1.0</package_version>");
    game.enterCity();
}

TEST_F(SystemScreens, AnInstalledPackageIsStillUsedInTheNextRun) {
    // The folder and the recorded version together stand for what an earlier run has left. Nothing
    // is published here, so the file can only be found if the game looks in this folder at its
    // start.
    const std::string folder = GetWritablePath() + "Kq_Res_Dir";
    std::filesystem::create_directory(folder);
    std::ofstream(folder + "/probe.txt") << "here";
    AssetsManagerEx::setVersion("1.1.0");
    game.enterCity();
    EXPECT_EQ(engine::Files::instance()->read("probe.txt"), "here");
}

TEST_F(SystemScreens, APackageThatAnEarlierGameInstalledIsNoLongerUsed) {
    const std::string folder = GetWritablePath() + "Kq_Res_Dir";
    std::filesystem::create_directory(folder);
    std::ofstream(folder + "/probe.txt") << "old";
    AssetsManagerEx::setVersion("1.1.0");
    // The game is now newer than the package, 1.2.0 against 1.1.0. The old files must no longer be
    // found, and the recorded version must not remain, or the package would still pass for
    // installed.
    game.platform.answers["GetGameVersion"] = std::string("1.2.0");
    game.enterCity();
    EXPECT_FALSE(engine::Files::instance()->exists("probe.txt"));
    EXPECT_NE(AssetsManagerEx::getVersion(), "1.1.0");
}

TEST_F(SystemScreens, WhatWasClosedIsAskedItselfOnceNobodyTellsOfIt) {
    publish("<isMaintain>1</isMaintain>");
    ASSERT_TRUE(game.runUntil([&] { return AnnounceFrame::m_pThis->IsShow(); }));
    // With an empty page the tap brings no new settings. The maintenance that was read before must
    // not count as lasting, so the login has to go on to the server.
    game.server->pages["/server_config"] = "";
    tap("AnnounceFrame", "FrameCanvs.FuncBtn3");
    game.enterCity();  // with the copy that the device has kept
}

TEST_F(SystemScreens, AnnouncementsAppearWhenTheServerHasThem) {
    publish("<isMaintain>1</isMaintain><Message>Sweeping</Message>");
    ASSERT_TRUE(game.runUntil([&] { return AnnounceFrame::m_pThis->IsShow(); }));
    EXPECT_EQ(game.sent(), std::vector<u16>{}) << "nobody gets in";

    // This text has no isMaintain any more, which opens the game again. The tap makes the client
    // read it.
    publish("<version>1.5.0</version><VersionReward>4,2</VersionReward>");
    tap("AnnounceFrame", "FrameCanvs.FuncBtn3");
    ASSERT_TRUE(game.runUntil([&] { return isShown("UpdateRewardFrame"); }));

    publish("<showLoginTips>1</showLoginTips><bulletin_content>Lights tonight</bulletin_content>");
    tap("UpdateRewardFrame", "FrameCanvs.FuncBtn3");
    game.enterCity();
    EXPECT_TRUE(game.runUntil([&] { return AnnounceFrame::m_pThis->IsShow(); }));
}

// ---- layouts kept elsewhere

TEST_F(SystemScreens, ANewDeviceOffersTheLayoutsOfTheOldOne) {
    // The first number is the backup's day, as the next test reads it back, so the order of the
    // two matters.
    for (int part : {20250131, 60}) game.player()["backup"].append(part);
    game.enterCity();
    my<Player_EditMap>()->CreateEditMap();
    ASSERT_TRUE(game.runUntil([&] { return isShown("CloudDataFrame"); }));
    tap("CloudDataFrame", "DownloadCanvs");
    // If the download has already ended, the second half isn't evaluated. Otherwise the frame has
    // to take the back key for itself, so that the player can't return to editing while his
    // layouts are being replaced.
    EXPECT_TRUE(CloudDataManager::m_pThis->GetCurState() == Cloud_Idle || CloudDataFrame::m_pThis->KeyBackClick())
        << "what he moved meanwhile would be lost";
}

TEST_F(SystemScreens, ABackupOfAnotherDeviceIsSeenAfterANewLogin) {
    game.enterCity();
    CloudDataManager::m_pThis->AskBackup();
    game.run(0.5f);
    // Day 0 means that there is no backup. The entry made next must be seen after the new login,
    // so this answer may not be kept across logins.
    EXPECT_EQ(CloudDataManager::m_pThis->GetBackup().day, 0);
    for (int part : {20250131, 60}) game.player()["backup"].append(part);
    ::logInAgain(game);
    CloudDataManager::m_pThis->AskBackup();
    game.run(0.5f);
    EXPECT_EQ(CloudDataManager::m_pThis->GetBackup().day, 20250131);
}

TEST_F(SystemScreens, LayoutsComeBackOnAnotherDevice) {
    game.enterCity();
    LocalFileManager* files = LocalFileManager::s_pInstance;
    CloudDataManager* cloud = CloudDataManager::m_pThis;
    // A user without stored layouts gives null, which counts as a mismatch. Otherwise exactly one
    // layout with this text is expected.
    const auto layoutsAre = [&](const char* text) {
        const UserXmlStrData* own = files->GetUserXmlStrData(GetUserId());
        return own && own->vecStr == std::vector<std::string>{text};
    };
    const auto finish = [&] { return game.runUntil([&] { return cloud->GetCurState() == Cloud_Idle; }); };
    files->UpdateUserBuildingPosStr(GetUserId(), {"1,1201,30,30;"});
    ASSERT_TRUE(cloud->RequestUpload());
    ASSERT_TRUE(finish());
    game.run(0.5f);
    // The day is written as year, month and day in one number, like 20250131, so any date from
    // 2020 on passes.
    EXPECT_GT(cloud->GetBackup().day, 20200000);

    // The layout is changed after the upload, so that the download has something to undo: 10,10
    // has to become 30,30 again.
    files->UpdateUserBuildingPosStr(GetUserId(), {"1,1201,10,10;"});
    ASSERT_TRUE(cloud->RequestDownload());
    ASSERT_TRUE(finish());
    EXPECT_TRUE(layoutsAre("1,1201,30,30;"));

    // Each stored file is cut to half its length. The layout set next, 20,20, differs from the
    // uploaded one, so it shows whether anything of the damaged copy was taken. The manager must
    // still become idle, or no further transfer could begin.
    for (const auto& file : std::filesystem::directory_iterator(game.folder() + "/server/videos"))
        std::filesystem::resize_file(file.path(), file.file_size() / 2);
    files->UpdateUserBuildingPosStr(GetUserId(), {"1,1201,20,20;"});
    ASSERT_TRUE(cloud->RequestDownload());
    ASSERT_TRUE(finish());
    EXPECT_TRUE(layoutsAre("1,1201,20,20;")) << "a damaged copy changes nothing";
}
