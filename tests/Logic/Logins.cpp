// What opens while the game logs in, and what a login must not leave of the session before.
#include "Classes/Logic/Battle/Player_BattleNotice.h"
#include "Classes/Logic/Battle/VideoFileManager.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/Friends/Player_Chat.h"
#include "Classes/Logic/Friends/Player_Invitations.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Payment/Player_Charge.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Net/NetCenter/ChatHandler.h"
#include "Classes/Net/NetCenter/InvitationHandler.h"
#include "Classes/Net/NetCenter/LoginHandler.h"
#include "Classes/UI/Building/BuildUpgradeFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/System/AnnounceFrame.h"
#include "sample/server/Role.h"
#include "tests/support/Game.h"

using sample::Message;

namespace {

// Starts in a city that has run for a second, so each test has a former session for the next login
// to clean up after.
struct Logins : testing::Test {
    Logins() {
        game.enterCity();
        game.run(1);
    }
    static bool isShown(const char* screen) { return FrameManager::m_pThis->GetShown(screen); }
    // The order matters: the old session is reloaded away first, then the connection step is set
    // back to idle, and then the login server is called. The caller still has to run the game,
    // since this returns before the login has gone anywhere.
    static void logInAgain() {
        GameLogic::m_pThis->ReloadGame();
        GameLogic::m_pThis->SetConSrvStep(ConSrv_Idle, true);
        GameLogic::m_pThis->ConnectLoginSrv();
    }
    // Checks that the loading and login screens are gone, and then that the city answers a touch,
    // because a screen can be shown and still be covered by something that swallows input. It
    // leaves the shop open.
    void expectCityWorks() {
        game.run(1);
        EXPECT_TRUE(isShown("GameFrame"));
        EXPECT_FALSE(isShown("LoadFrame") || isShown("LoginFrame"));
        game.tap("MainUIStyle1", "#ShopCanvs");
        game.run(1);
        EXPECT_TRUE(isShown("ShopFrame"));
    }
    Game game;
};

}  // namespace

TEST_F(Logins, TheBackKeyMeanwhileLeadsIntoTheCityAllTheSame) {
    for (E_Game_State state : {State_Login, State_Loading}) {
        logInAgain();
        ASSERT_TRUE(game.enter(state));
        // Gives the screen of this state two frames to come up, so that the key meets it and not
        // the screen before.
        for (int frames = 0; frames < 2; ++frames) game.step();
        engine::Director::instance()->keys().back();
        game.enterCity();
        game.run(1);
        // The key may have brought up the question whether to leave, depending on the state. It is
        // cancelled, or it would cover the city.
        if (isShown("ExitFrame")) game.tap("ExitFrame", "CancelCanvs");
        game.run(1);
        expectCityWorks();
    }
}

TEST_F(Logins, AnAlertThatReplacesAQuestionDoesNotAnswerIt) {
    // Counts both ways in which the first alert could answer, the plain callback and the one that
    // takes a bool. Either of them running would make the count differ from 0.
    int answers = 0;
    AlertFrame* alert = AlertFrame::m_pThis;
    alert->Show(Alert_DeleteFriend, {}, AnnounceFrame::m_pThis, "", [&] { ++answers; });
    alert->setAlertBoolCallBack([&](bool) { ++answers; });
    game.server->disconnect();
    ASSERT_TRUE(game.runUntil([=] { return alert->IsShown(Alert_Disconnected); }));
    // This button now belongs to the alert about the lost connection. If the callbacks of the
    // replaced question were still attached, pressing it would delete a friend nobody agreed to
    // delete.
    game.tap("AlertFrame", "CanvasMain.SubMitCanvas");
    game.enterCity();
    EXPECT_EQ(answers, 0);
    expectCityWorks();
}

TEST_F(Logins, TheDaysNewsTakeTheTouchesOfAnAlertThatComesUpBelowThem) {
    AnnounceFrame::m_pThis->Show(Announce_Bulletin);
    game.server->disconnect();
    ASSERT_TRUE(game.runUntil([] { return AlertFrame::m_pThis->IsShown(Alert_Disconnected); }));
    // The alert came up later but lies below the news, so the touch has to close the news and
    // leave the alert unanswered.
    game.tap("AnnounceFrame", "FrameCanvs.FuncBtn");
    EXPECT_FALSE(AnnounceFrame::m_pThis->IsShow());
    EXPECT_TRUE(AlertFrame::m_pThis->IsShown(Alert_Disconnected));
}

TEST_F(Logins, MaintenanceHasItsOwnButtonsOverTheDaysNews) {
    AnnounceFrame::m_pThis->Show(Announce_Bulletin);
    const std::string before = game.text("AnnounceFrame", "FrameCanvs.TitleLabel");
    // The same frame is shown a second time without being closed in between, so title and buttons
    // must be set anew and not kept from the bulletin.
    AnnounceFrame::m_pThis->Show(Announce_Maintenance);
    EXPECT_NE(game.text("AnnounceFrame", "FrameCanvs.TitleLabel"), before);
    EXPECT_FALSE(game.control("AnnounceFrame", "FrameCanvs.FuncBtn")->IsVisibleEx());
    EXPECT_TRUE(game.control("AnnounceFrame", "FrameCanvs.FuncBtn3")->IsVisibleEx());
}

TEST_F(Logins, LoadingHasItsMusicTheSecondTimeToo) {
    AudioManager::m_pThis->SetPlayBackgroundAudio(true, false);
    // Two rounds, because the first login could succeed with a state that it leaves wrong for the
    // second.
    for (int i = 0; i < 2; ++i) {
        logInAgain();
        // The city's music has to stop at once with the reload. Otherwise the check in the loading
        // state would pass on music that was playing already.
        EXPECT_FALSE(AudioManager::m_pThis->IsMusicPlaying());
        ASSERT_TRUE(game.enter(State_Loading));
        EXPECT_TRUE(AudioManager::m_pThis->IsMusicPlaying()) << i;
    }
}

TEST_F(Logins, ABuildingOfBeforeIsNotReadAgain) {
    // The frame gets to know a building of this session and is closed again. The login then
    // replaces the buildings, so a pointer kept in the frame would be stale.
    BuildUpgradeFrame::m_pThis->Show(GetMainPlayer()->GetBuildingByBaseId(1), true);
    game.run(0.5f);
    BuildUpgradeFrame::m_pThis->Close(false);
    logInAgain();
    game.enterCity();
    game.run(1);
    // Nothing is expected of the result: the test passes if the call gets through without touching
    // the former building.
    BuildUpgradeFrame::m_pThis->Reflash(1);  // a soldier was trained
}

TEST_F(Logins, TheBuildingsStandInASceneThatIsToldAfterThem) {
    constexpr int Winter = 8;
    logInAgain();
    // True when there are buildings and each has its node in the scene. The check for an empty
    // list is needed because all_of is true for no elements.
    const auto stand = [] {
        const auto& buildings = GetMainPlayer()->GetBuildingList();
        return !buildings.empty() && std::ranges::all_of(buildings, [](auto& entry) { return entry.second->node; });
    };
    // Waits for the moment in loading when the buildings already have nodes, so that the change of
    // scene comes after them. The nodes must survive it or be made again.
    ASSERT_TRUE(game.runUntil([&] { return Game::state() == State_Loading && stand(); }));
    my<Player>()->SetSceneSkinId(Winter);
    game.enterCity();
    game.run(1);
    EXPECT_TRUE(stand());
}

TEST_F(Logins, NoBattleBeginsAndNoRoomOpensMeanwhile) {
    logInAgain();
    ASSERT_TRUE(game.enter(State_Loading));
    // These messages are all zeros apart from their ids and arrive while the game is still
    // loading. They must neither start a battle nor open a room in place of the city.
    for (int id : {2603, 2703, 2725, 2626, 4131}) game.server->player()->send(Message(u16(id), 1024));
    game.server->player()->send(Message(2625, 1024).set<u16>(16, 1));
    game.enterCity();
    game.run(1);
    expectCityWorks();
    const auto& buildings = GetMainPlayer()->GetBuildingList();
    EXPECT_FALSE(buildings.empty());
    // A battle begun by mistake could have taken the nodes from the city, even if the city's
    // screen looks right.
    for (const auto& [id, building] : buildings) EXPECT_TRUE(building->node) << id;
}

TEST_F(Logins, ASceneThatOnlyANewerVersionHasLeavesTheCityInItsValley) {
    constexpr int Unknown = 7777, Valley = 7;
    // Both an id without a scene and 0 fall back to 7, so the getter never hands on a number that
    // can't be loaded here.
    for (int scene : {Unknown, 0}) {
        my<Player>()->SetSceneSkinId(scene);
        EXPECT_EQ(my<Player>()->GetSceneSkinId(), Valley) << scene;
    }
}

TEST_F(Logins, NothingIsToldToSomebodyElse) {
    // Two purchases, a battle notice and a terms notice wait to be told. The reload alone must
    // drop them, before another account could log in and see them.
    Player_Charge::m_pThis->Add(100, 0);
    Player_Charge::m_pThis->Add(200, 0);
    MSG_RESP_BATTLEEMAILNOTICE told{};
    told.count = 1;
    Player_BattleNotice::m_pThis->Server_RespBattleEmailNotice(&told);
    my<Player_Role>()->GetRole().versionNotice = 3;
    GameLogic::m_pThis->ReloadGame();
    EXPECT_FALSE(Player_Charge::m_pThis->Announce());
    EXPECT_TRUE(Player_BattleNotice::m_pThis->Get().empty());
    EXPECT_EQ(my<Player_Role>()->GetRole().versionNotice, 0);
}

TEST(FriendsOfWhoIsOnHisWay, AreHeardInTheCity) {
    constexpr i64 Friend = 9007;
    Game game;
    // Takes the place of the server's answer to entering the game, in order to send an invitation
    // and a private chat line ahead of it. Both therefore arrive before the game has its city.
    game.server->answer(MSG_REQUEST_ENTERGAME::kIds[0], [](sample::Client& client, const Message& request) {
        client.send(Message(2616, 88).set<i64>(16, Friend).text(24, 31, "Mira").set<i32>(56, 1).set<u16>(60, 11));
        client.send(Message(1121, 204)
                        .set<i64>(8, Friend)
                        .set<i64>(16, std::stoll(client.user))
                        .set<u8>(28, Chat_Private)
                        .text(62, 127, "Are you coming?"));
        // Then the usual answer follows, without which the login would not go on.
        sample::answers().at(request.id())(client, request);
    });
    game.enterCity();
    game.run(1);
    EXPECT_EQ(my<Player_Invitations>()->GetRoomInvitations().size(), 1u);
    EXPECT_TRUE(my<Player_Chat>()->GetUserChatList(Friend));
}

TEST(Consent, ToChangedTermsIsGivenBeforeTheCityOpens) {
    constexpr const char* Notice = "NoticeVersionFrame";
    Game game;
    sample::roleTellers()["~"] = [](sample::Client&, MSG_DBSERVER_ROLEINFO& role) { role.versionNotice = 1; };
    ASSERT_TRUE(game.runUntil([&] { return std::ranges::count(game.screens(), Notice) > 0; }))
        << "the platform can't ask, so the game does";
    game.run(1);
    // A second has passed and the game still waits in loading, so the notice holds back the city
    // and doesn't just lie over it.
    EXPECT_EQ(Game::state(), State_Loading);
    game.tap(Notice, "#BtnSubmit");
    EXPECT_TRUE(std::ranges::count(game.screens(), Notice)) << "the box isn't ticked yet";
    game.tap(Notice, "#PrivacyCanvas.SelectCanvas");
    game.tap(Notice, "#BtnSubmit");
    game.enterCity();
}

TEST(Consent, IsAskedForAgainWhenItCouldNotBePassedOn) {
    Game game;
    const auto isAsked = [&] { return std::ranges::count(game.screens(), "CMPProtocolFrame") > 0; };
    // Two consents have to be signed, so the question must come up twice, and the city opens after
    // the second answer.
    game.platform.consentsToSign = 2;
    for (int tries = 0; tries < 2; ++tries) {
        ASSERT_TRUE(game.runUntil(isAsked)) << tries;
        game.run(1);
        game.tap("CMPProtocolFrame", "#BtnAgreeAll");
    }
    game.enterCity();
}

TEST(Consent, WhoCannotBeAskedPlaysAllTheSame) {
    Game game;
    game.platform.consentsToSign = -1;
    game.enterCity();
    // Going on without an answer must not count as a yes.
    EXPECT_FALSE(GameLogic::m_pThis->GetTrackingConsent()) << "he has agreed to nothing";
}
