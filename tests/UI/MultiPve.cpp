// Battle for two, by touches: finding a partner, five rounds, the cards, and the room for invited friends.
#include "Classes/DBC/StaticDB_TeamPve.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Friends/Player_Invitations.h"
#include "Classes/Logic/scene/MagicPlayer.h"
#include "Classes/Net/NetCenter/InvitationHandler.h"
#include "Classes/Net/NetCenter/MultiPveHandler.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Coop/InviteMultiPveFrame.h"
#include "Classes/UI/Coop/MultiBattleFrame.h"
#include "Classes/UI/Coop/MultiPveReportFrame.h"
#include "Classes/UI/Friends/FriendFrame.h"
#include "battle/SceneBattleProcessor.h"
#include "sample/server/Alliance.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Purse.h"
#include "sample/server/SlowLine.h"
#include "tests/UI/BattlesByTouch.h"
#include "tests/support/Friend.h"
#include "tests/support/Heroes.h"
#include "tests/support/Visitor.h"

namespace {

constexpr const char *Match = "#CanvasAutoMatch.ImageButtom", *MakeRoom = "#CanvasTeamMode.ImageButtom";

// A free function, since games outside the fixture need a line-up too. It saves ten heroes and
// goes back to the first view, where the buttons for a partner and a room are. Its assertions
// leave only this function, so callers wrap it in ASSERT_NO_FATAL_FAILURE.
void chooseTen(Game& game) {
    MultiBattleFrame::m_pThis->Show(false);
    game.run(0.5f);
    game.tap("MultiBattleFrame", "#CanvasFromation.FromationBtn");
    game.run(0.5f);
    for (int n = 0; n < 10; ++n) {
        // Eight cells to a row, rows from 0 and cells from 1: n = 7 taps row 0, cell 8, and n = 8
        // taps row 1, cell 1.
        game.tap("MultiBattleFrame", FormatText("#HeroListBox[%d].CanvasCell%d", {n / 8, n % 8 + 1}));
        game.run(0.1f);
    }
    ASSERT_TRUE(MultiBattleFrame::m_pThis->HasLineUp());
    game.tap("MultiBattleFrame", "#CanvasSave");
    game.run(0.2f);
    game.tap("MultiBattleFrame", "BackImg");
    game.run(0.5f);
}

// Tests begin in the city with ten heroes. From there findPartner() leads into a battle with a
// partner from the server, fightWithMira() into one with a friend whose requests the test sends by
// way of makeRoomFor(), and playOn() fights a battle through to its report.
struct MultiPve : BattlesByTouch {
    void SetUp() override {
        // Comes before enter(), so that the client hears of these heroes when it logs in.
        arm(game.player(), {1, 2, 3, 4, 5, 6, 7, 8, 9, 10});
        ASSERT_NO_FATAL_FAILURE(enter());
    }
    void findPartner() {
        ASSERT_NO_FATAL_FAILURE(chooseTen(game));
        tap("MultiBattleFrame", Match);
        ASSERT_NO_FATAL_FAILURE(arrive(State_MultiPve));
    }
    void makeRoomFor(Friend& mira) {
        arm(game.server->player(mira.user()), {1, 2, 3, 4, 5, 6, 7, 8, 9, 10});
        ASSERT_NO_FATAL_FAILURE(chooseTen(game));
        tap("MultiBattleFrame", MakeRoom);
        // The join below needs the room's number, so it waits until this screen shows that the
        // room is there.
        ASSERT_TRUE(game.runUntil([] { return InviteMultiPveFrame::m_pThis.Shown() != nullptr; }));
        sample::Filled<MSG_REQUEST_MPVE_JOIN> joins({.room = MultiBattleFrame::m_pThis->GetRoomId()});
        joins->heroes(std::array{1, 2, 3, 4, 5, 6, 7, 8, 9, 10});
        mira.asks(joins);
        mira.asks(sample::Filled<MSG_REQUEST_MPVE_READY>({.isReady = true}));
    }
    // Mira comes into his room, and loses her line once they fight.
    void fightWithMira(std::string& user) {
        // Her line is lost when this object goes at the end of the method. Her account's name is
        // handed out through user, so that a test can still find it.
        Friend mira(game, "Mira");
        user = mira.user();
        ASSERT_NO_FATAL_FAILURE(makeRoomFor(mira));
        tap("InviteMultiPveFrame", "#StartCanvas");
        ASSERT_NO_FATAL_FAILURE(arrive(State_MultiPve));
    }
    size_t attackers() { return SceneBattleProcessor::Instance()->GetAttackHeroList().size(); }
    // Sends heroes until eight stand on the field, so that the partner can send the rest. Ends with the round's report.
    bool playOn() {
        return game.runUntil([&] {
            if (!isShown("MultiPveReportFrame") && isShown("BattleFrame") && attackers() < 8 &&
                !GetDungePlayer()->GetMultiPveRoundEndTag())
                if (const engine::Point at = landing(); at != engine::Point()) game.tap(at);
            game.run(0.3f);
            return isShown("MultiPveReportFrame");
        });
    }
};

}  // namespace

TEST_F(MultiPve, APartnerIsFoundAndFiveRoundsBringCards) {
    ASSERT_NO_FATAL_FAILURE(findPartner());
    // Waits until the server's frames are running, as a hero lands only when the server says so.
    ASSERT_TRUE(game.runUntil([] { return GetDungePlayer()->GetMultiBattleCurServerFps() > 30; }));
    const size_t before = attackers();
    ASSERT_NE(landing(), engine::Point());
    game.tap(landing());
    ASSERT_TRUE(game.runUntil([&] { return attackers() > before; })) << "he lands when the server says so";
    ASSERT_TRUE(playOn());
    EXPECT_EQ(GetDungePlayer()->GetMultiPveCurRound(), 5);
    game.run(8);
    ASSERT_TRUE(game.control("MultiPveReportFrame", "#ExitBtn")->isVisible());
    const i64 credit = sample::amount(*game.server->player(), sample::Credit);
    tap("MultiPveReportFrame", "#CanvasItem_2");
    game.run(1);
    EXPECT_TRUE(game.control("MultiPveReportFrame", "#CanvasItem_2.RewardCanvas")->isVisible());
    EXPECT_EQ(sample::amount(*game.server->player(), sample::Credit), credit) << "the first card is free";
    tap("MultiPveReportFrame", "#ExitBtn");
    EXPECT_EQ(Game::state(), State_HomeCity);
    EXPECT_TRUE(isShown("MultiBattleFrame"));
    EXPECT_FALSE(isShown("BattleFrame"));
}

TEST_F(MultiPve, HeWaitsForAPartnerAsLongAsHeLikes) {
    constexpr const char* Curtain = "InterludeFrame";
    ASSERT_NO_FATAL_FAILURE(chooseTen(game));
    // No other player looks for a partner.
    game.server->answer(4100, [](sample::Client& client, const sample::Message&) {
        client.send(sample::Message(4101, 20).set<i64>(8, GetUserId()).set<u8>(5, 1).set<i32>(16, 7));
    });
    tap("MultiBattleFrame", Match);
    game.run(60);
    ASSERT_TRUE(isShown(Curtain));
    tap(Curtain, "CanvasMultiPveBack");
    EXPECT_TRUE(game.runUntil([&] { return !isShown(Curtain); }));
    EXPECT_TRUE(isShown("MultiBattleFrame"));
}

TEST_F(MultiPve, WhoeverHasTooFewHeroesIsToldAndAsksForNothing) {
    MultiBattleFrame::m_pThis->Show(false);
    game.run(0.5f);
    // Reading the list empties it, so the count below covers this tap alone.
    game.sent();
    tap("MultiBattleFrame", Match);
    EXPECT_TRUE(game.runUntil([] { return AlertFrame::m_pThis->IsShown(Alert_MultiBattle); }));
    EXPECT_EQ(std::ranges::count(game.sent(), 4100), 0);
}

TEST_F(MultiPve, ARoomFillsWithWhomHeInvitesAndBegins) {
    ASSERT_NO_FATAL_FAILURE(chooseTen(game));
    tap("MultiBattleFrame", MakeRoom);
    ASSERT_TRUE(game.runUntil([&] { return isShown("InviteMultiPveFrame"); }));
    tap("InviteMultiPveFrame", "#StartCanvas");
    EXPECT_NE(Game::state(), State_MultiPve) << "nobody is there";
    MultiPve_RequestInviteFriend(MultiBattleFrame::m_pThis->GetRoomId(), std::stoi(sample::neighbours(*game.server)[0]),
                                 "", 0, 0);
    // Time for the neighbour to come in and be ready. The same button that did nothing before then
    // begins the battle.
    game.run(8);
    tap("InviteMultiPveFrame", "#StartCanvas");
    ASSERT_TRUE(game.enter(State_MultiPve));
}

TEST_F(MultiPve, AnAllyWhomNobodyPlaysComesWhenHeIsInvited) {
    const std::vector<std::string> allies = sample::alliances(*game.server)["1"]["members"].getMemberNames();
    ASSERT_NO_FATAL_FAILURE(chooseTen(game));
    tap("MultiBattleFrame", MakeRoom);
    ASSERT_TRUE(game.runUntil([&] { return isShown("InviteMultiPveFrame"); }));
    // The last argument is 1 for an ally, where the other invitations here pass 0.
    MultiPve_RequestInviteFriend(MultiBattleFrame::m_pThis->GetRoomId(), std::stoll(allies.back()), "", 0, 1);
    EXPECT_TRUE(
        game.runUntil([&] { return game.control("InviteMultiPveFrame", "#CanvasRightButtomInfo")->isVisible(); }));
}

TEST_F(MultiPve, WhoeverClosesARoomsLineUpHasLeftTheRoom) {
    ASSERT_NO_FATAL_FAILURE(chooseTen(game));
    tap("MultiBattleFrame", MakeRoom);
    ASSERT_TRUE(game.runUntil([&] { return isShown("InviteMultiPveFrame"); }));
    // Opens the line-up from within the room. Its close button leaves the room with one 4104 and
    // shuts both screens, whereas BackImg would lead back into the room.
    tap("InviteMultiPveFrame", "#FormationCanvas");
    game.sent();
    tap("MultiBattleFrame", "FormBaseMain.ButtonClose");
    EXPECT_EQ(std::ranges::count(game.sent(), 4104), 1);
    EXPECT_FALSE(isShown("MultiBattleFrame"));
    EXPECT_FALSE(isShown("InviteMultiPveFrame"));
}

// He hears of it when he comes back from his line-up.
TEST_F(MultiPve, AGuestsReminderEndsWhenHeIsntReadyAnyMore) {
    Friend mira(game, "Mira");
    ASSERT_NO_FATAL_FAILURE(makeRoomFor(mira));
    // First she stays ready, and the reminder's effect must still run on the button. Then she
    // takes her readiness back, and it must be gone.
    for (const bool staysReady : {true, false}) {
        tap("InviteMultiPveFrame", "#FormationCanvas");
        mira.asks(sample::Message(4145, 16));
        if (!staysReady) mira.asks(sample::Filled<MSG_REQUEST_MPVE_READY>({.isReady = false}));
        tap("MultiBattleFrame", "BackImg");
        ASSERT_TRUE(isShown("InviteMultiPveFrame"));
        // A tag of 0 or more means that an effect runs on the button.
        EXPECT_EQ(game.control("InviteMultiPveFrame", "#StartCanvas")->getEffectTag(0) >= 0, staysReady);
    }
}

TEST_F(MultiPve, ALostAnswerKeepsNobodyInTheReport) {
    // The report is opened without a battle, and the server stays silent on 4147, so the first tap
    // on the way out leads nowhere.
    game.server->answer(4147, nullptr);
    MultiPveReportFrame::m_pThis->SetRestarts(true);
    MultiPveReportFrame::m_pThis->ShowResult();
    game.run(0.5f);
    tap("MultiPveReportFrame", "#ExitBtn");
    ASSERT_TRUE(isShown("MultiPveReportFrame"));
    game.server->answer(4147, sample::answers().at(4147));
    NC::Notify(SessionResumed);
    // Taps anew on every pass, because the way out opens only some time after the session has
    // resumed.
    EXPECT_TRUE(game.runUntil([&] {
        game.tap("MultiPveReportFrame", "#ExitBtn");
        game.run(0.5f);
        return !isShown("MultiPveReportFrame");
    }));
}

TEST_F(MultiPve, WhoeverLeavesBeforeHisCardsFindsOneInTheMail) {
    ASSERT_NO_FATAL_FAILURE(findPartner());
    ASSERT_TRUE(playOn());
    // A copy from before the cards. Writing it back restores the account but not what the server
    // holds beside it, so the second pass has to find the card that is owed from the account
    // alone.
    const Json::Value won = game.player();
    for (const char* how : {"he logs in anew", "the server, too, has begun anew, and knows of no room"}) {
        game.player() = won;
        ASSERT_NO_FATAL_FAILURE(reconnect(game));
        game.run(1);
        EXPECT_EQ(game.player()["letters"].size(), won["letters"].size() + 1) << how;
    }
}

TEST_F(MultiPve, WhoeverPlaysAgainBeforeHisCardsFindsOneInTheMail) {
    ASSERT_NO_FATAL_FAILURE(findPartner());
    ASSERT_TRUE(playOn());
    const size_t letters = game.player()["letters"].size();
    // Asks for a battle directly, without touching the cards. Exactly one letter must come for the
    // card that was left.
    MultiPve_RequestJoinBattleRoom(0, false);
    game.run(0.5f);
    EXPECT_EQ(game.player()["letters"].size(), letters + 1);
}

TEST_F(MultiPve, WhoLosesTheLineInABattleHasHisShareIfItIsWon) {
    std::string user;
    ASSERT_NO_FATAL_FAILURE(fightWithMira(user));
    // Waits until the server has only this player left, so that the next object is a new login and
    // not her old line.
    ASSERT_TRUE(game.runUntil([&] { return game.server->players().size() == 1; }));
    // The same name leads to the same account, and the object keeps her there until the battle is
    // won.
    const Friend mira(game, "Mira");
    ASSERT_TRUE(playOn());
    EXPECT_EQ(game.server->player(user)["letters"].size(), 1u);
}

TEST_F(MultiPve, WhoIsAwayWhenABattleIsWonHasHisShareLater) {
    std::string user;
    ASSERT_NO_FATAL_FAILURE(fightWithMira(user));
    ASSERT_TRUE(playOn());
    Json::Value& mira = game.server->player(user);
    const Json::Value won = mira;
    for (const char* how : {"she logs in anew", "the server, too, has begun anew, and knows of no room"}) {
        mira = won;
        // Runs the login step twice. The first brings the letter and the second must not bring
        // another, so one in all is expected.
        for (int login = 0; login < 2; ++login) game.server->with(user, sample::greetings().at("multiPve"));
        EXPECT_EQ(mira["letters"].size(), 1u) << how;
    }
}

TEST_F(MultiPve, WhoWasSentOutComesBackOnlyWhenHeIsInvited) {
    Friend mira(game, "Mira");
    arm(game.server->player(mira.user()), {1, 2, 3, 4, 5, 6, 7, 8, 9, 10});
    ASSERT_NO_FATAL_FAILURE(chooseTen(game));
    tap("MultiBattleFrame", MakeRoom);
    ASSERT_TRUE(game.runUntil([] { return InviteMultiPveFrame::m_pThis.Shown() != nullptr; }));
    const int room = MultiBattleFrame::m_pThis->GetRoomId();
    const i64 user = std::stoll(mira.user());
    // Sends the same join each time, and tells by the partner's panel whether she was let in. That
    // makes the three calls comparable: before the kick, after it, and after an invitation.
    const auto isInAfterJoining = [&] {
        sample::Filled<MSG_REQUEST_MPVE_JOIN> joins({.room = room});
        joins->heroes(std::array{1, 2, 3, 4, 5, 6, 7, 8, 9, 10});
        mira.asks(joins);
        game.run(0.5f);
        return game.control("InviteMultiPveFrame", "#CanvasRightButtomInfo")->isVisible();
    };
    ASSERT_TRUE(isInAfterJoining());
    MultiPve_RequestKick(user);
    game.run(0.5f);
    EXPECT_FALSE(isInAfterJoining());
    MultiPve_RequestInviteFriend(room, user, "", 0, 0);
    game.run(0.5f);
    EXPECT_TRUE(isInAfterJoining());
}

TEST_F(MultiPve, WhatDoesNotFitHarmsNothing) {
    ASSERT_NO_FATAL_FAILURE(findPartner());
    game.run(1);
    const size_t before = attackers();
    // In FightForTwo a hero sent with 201, 1408 and 4 does land. Each row here strays from that:
    // object 9999, an x of 65535, object 211, and object 7 with kind 5. They are sent directly,
    // past the checks of a touch.
    for (const auto& [object, x, kind] :
         {std::tuple(9999, 1408, 4), std::tuple(201, 65535, 4), std::tuple(211, 1408, 4), std::tuple(7, 1408, 5)}) {
        BattleOperationPlace place{};
        place.object = u16(object);
        place.x = u16(x);
        place.y = 300;
        place.kind = u8(kind);
        MultiPve_RequestBattlePlaceObject(place);
    }
    game.run(0.5f);
    // The partner may land one hero within the half second, so one more is allowed and two are
    // not.
    EXPECT_LE(attackers(), before + 1) << "only the partner sends his";
    tap("BattleFrame", "CanvasCenter.BtnEndBattle");
    ASSERT_TRUE(game.runUntil([&] { return isShown("MultiPveReportFrame"); }));
    tap("MultiPveReportFrame", "#ExitBtn");
    EXPECT_TRUE(isShown("MultiBattleFrame"));
}

// Or heroes who still stand would tear down a dungeon that counts as lost. The server settles when a round ends: here
// the game's clock is faster.
TEST_F(MultiPve, NobodyFightsOnWhenTheTimeIsUp) {
    // The settings are shared and read-only, so the cast changes them in place. It has to come
    // before the battle, so that the rounds are played with the short time.
    const_cast<T_MultiPveSettings&>(StaticDB::GetMultiPveSettings()).time = 20;
    ASSERT_NO_FATAL_FAILURE(findPartner());
    const BattleFrame* battle = BattleFrame::m_pThis;
    ASSERT_TRUE(game.runUntil([&] { return attackers() > 0; }));
    ASSERT_TRUE(game.runUntil([=] { return battle->GetStatus() == BattleStatus_Finishing; }));
    EXPECT_EQ(attackers(), 0u);

    ASSERT_TRUE(game.runUntil([] { return GetDungePlayer()->GetMultiPveCurRound() == 2; }));
    ASSERT_TRUE(game.runUntil([&] { return attackers() > 0; })) << "the first round was won";
    EXPECT_EQ(battle->GetStatus(), BattleStatus_Fight);
    ASSERT_TRUE(game.runUntil([=] { return battle->IsRoundsTimeUp(); }));
    // Makes sure that heroes still stand when the loss arrives. With an empty field the rest would
    // prove nothing.
    ASSERT_GT(attackers(), 0u);
    game.receive(sample::Filled<MSG_RESP_MPVE_BATTLE_END>({.kind = MSG_RESP_MPVE_BATTLE_END::Lost2}));
    game.run(1.5f);
    EXPECT_TRUE(isShown("MultiPveReportFrame"));
}

// No hero stands on the field, but the next round may bring heroes. Only the server ends a round.
TEST_F(MultiPve, ABattleGoesOnWhileNobodyStandsThere) {
    ASSERT_NO_FATAL_FAILURE(chooseTen(game));
    tap("MultiBattleFrame", Match);
    ASSERT_TRUE(game.enter(State_MultiPve));
    ASSERT_TRUE(game.runUntil([] { return SceneBattleProcessor::Instance()->GetCurrFPS() > 0; }));
    game.sent();
    // Called while the field is empty, when a finish could be reported by mistake. The frames up
    // to 90 give such a request time to show, and no 1019 may have gone out.
    player->CheckFinishAttack();
    ASSERT_TRUE(game.runUntil([] { return SceneBattleProcessor::Instance()->GetCurrFPS() > 90; }));
    EXPECT_EQ(std::ranges::count(game.sent(), 1019), 0);
    EXPECT_EQ(BattleFrame::m_pThis->GetStatus(), BattleStatus_Fight);
}

// Each device and the server cast it in the frame that the server has named, without waiting for any gesture.
TEST_F(MultiPve, ASpellTakesEffectAtOnce) {
    constexpr int Fireflies = 1;
    ASSERT_NO_FATAL_FAILURE(findPartner());
    // There is no game.run() between the cast and the check: the spell has to play within this
    // very call.
    SceneManager::GetInstance()->GetBattleScene()->AddMagic(Fireflies, 1, 1408, 300);
    EXPECT_TRUE(MagicPlayer::GetInstance()->IsPlaying());
}

TEST_F(MultiPve, APartnerSaysOnlyWhatTheGameOffers) {
    constexpr int AnotherText = 34058;
    ASSERT_NO_FATAL_FAILURE(findPartner());
    // The text that isn't offered comes first. The other way round, the bubble of the offered one
    // could still be up and spoil the check.
    for (const int text : {AnotherText, int(StaticDB::GetMultiPveShortCut().shortcutIds[0])}) {
        BattleFrame::m_pThis->UpdateMultiPveChatContent(false, false, text);
        const D_Control* bubble = game.control("BattleFrame", "CanvasMultiPveChat.CanvasMultiPveQuickFriendMsg");
        EXPECT_EQ(bubble->isVisible(), text != AnotherText);
    }
}

// ---- accepting an invitation

namespace {

constexpr auto Ten = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10};

size_t attackersIn(Game&) { return SceneBattleProcessor::Instance()->GetAttackHeroList().size(); }

// The invited side of a battle, used by the fixture and by the visiting player alike. It needs a
// line-up first, then takes the first invitation by way of the main screen's button. The last tap
// says that he is ready; the one who invited him begins.
void accept(Game& game) {
    ASSERT_NO_FATAL_FAILURE(chooseTen(game));
    MultiBattleFrame::m_pThis->Close(false);
    ASSERT_TRUE(game.runUntil([] { return !my<Player_Invitations>()->GetMultiPveInvitations().empty(); }));
    game.run(0.5f);
    game.tap("MainUIStyle1", "#FightingInviteBtn");
    game.run(0.5f);
    game.tap("InvitationNotifysFrame", "CanvasInvitation.InvitationListBox[0].CanvasCell1.YesCanvs");
    ASSERT_TRUE(game.runUntil([&] { return InviteMultiPveFrame::m_pThis.Shown() != nullptr; }));
    game.run(0.5f);
    game.tap("InviteMultiPveFrame", "#StartCanvas");
}

// The other player: sends no heroes, and sees the partner's heroes land.
void fightAlong(Game& game) {
    game.enterCity();
    accept(game);
    ASSERT_TRUE(game.enter(State_MultiPve));
    ASSERT_TRUE(game.runUntil([&] { return attackersIn(game) > 0; }));
}

}  // namespace

TEST_F(MultiPve, ANeighbourWhoInvitesHimBeginsOnceHeIsReady) {
    game.player()["multiPve"]["asks"] = 1;  // the neighbour asks at once
    accept(game);
    EXPECT_TRUE(game.enter(State_MultiPve));
}

TEST_F(MultiPve, ARefusedInvitationStaysForAnotherTry) {
    game.player()["multiPve"]["asks"] = 1;
    const auto& invitations = my<Player_Invitations>()->GetMultiPveInvitations();
    ASSERT_TRUE(game.runUntil([&] { return !invitations.empty(); }));
    // The room is copied when the lambda is made, so each refusal names the same room without
    // reading the list again.
    const auto refuse = [&, room = i32(invitations[0].room)] {
        constexpr u8 IsFull = 3;
        game.receive(sample::Message(4101, 20).set<u8>(4, IsFull).set<i64>(8, GetUserId()).set<i32>(16, room));
    };
    refuse();
    EXPECT_EQ(invitations.size(), 1u);
    FriendFrame::m_pThis->Show(true);
    refuse();
    EXPECT_TRUE(invitations.empty()) << "only the friends' screen drops it";
}

TEST(MultiPveOfNewcomers, WhoeverIsInvitedComesInAndHisLettersBringTenDifferentHeroes) {
    // There is no arm() here: he has just a newcomer's heroes and no line-up, which is why the
    // start button ends in an alert.
    Game game;
    game.enterCity();
    game.player()["multiPve"]["asks"] = 1;
    ASSERT_TRUE(game.runUntil([] { return !my<Player_Invitations>()->GetMultiPveInvitations().empty(); }));
    const size_t letters = game.player()["letters"].size();
    // Joins with the number from the invitation, without the taps of accept(), which would need a
    // line-up of ten.
    MultiPve_RequestJoinBattleRoom(my<Player_Invitations>()->GetMultiPveInvitations()[0].room, true);
    ASSERT_TRUE(game.runUntil([] { return InviteMultiPveFrame::m_pThis.Shown() != nullptr; }));
    game.run(0.5f);
    // Looks into the line-up and returns by BackImg, which must not cost him his place in the
    // room.
    game.tap("InviteMultiPveFrame", "#FormationCanvas");
    game.run(0.5f);
    game.tap("MultiBattleFrame", "BackImg");
    game.run(0.5f);
    EXPECT_TRUE(game.control("InviteMultiPveFrame", "#CanvasRightButtomInfo")->isVisible()) << "his partner waits";
    game.tap("InviteMultiPveFrame", "#StartCanvas");
    EXPECT_TRUE(AlertFrame::m_pThis->IsShown(Alert_MultiBattleReady)) << "which leads to his heroes";
    EXPECT_GT(game.player()["letters"].size(), letters);
}

TEST(TwoGames, FightForTwo) {
    Visitor visitor(fightAlong);
    Game game;
    std::string other;
    // Makes the second player's account on the server and gives back its user number, so that both
    // can be armed before either enters the city.
    game.server->account("device-2", &other);
    arm(game.player(), Ten);
    arm(game.server->player(other), Ten);
    game.enterCity();
    ASSERT_NO_FATAL_FAILURE(chooseTen(game));
    game.tap("MultiBattleFrame", MakeRoom);
    ASSERT_TRUE(game.runUntil([] { return InviteMultiPveFrame::m_pThis.Shown() != nullptr; }));
    visitor.come(game);
    ASSERT_TRUE(game.runUntil([&] { return game.server->online(other); }));
    ASSERT_TRUE(game.runUntil([&] {  // an invitation is lost until the other player is in the city
        MultiPve_RequestInviteFriend(MultiBattleFrame::m_pThis->GetRoomId(), std::stoll(other), "", 0, 0);
        game.run(3);
        return MultiBattleFrame::m_pThis->GetOtherPlayerInfo().user != 0;
    }));
    ASSERT_TRUE(game.runUntil([&] {
        // Taps until the other player is ready.
        if (InviteMultiPveFrame::m_pThis.Shown()) game.tap("InviteMultiPveFrame", "#StartCanvas");
        game.run(1);
        return Game::state() == State_MultiPve;
    }));
    ASSERT_TRUE(game.runUntil([] { return GetDungePlayer()->GetMultiBattleCurServerFps() > 30; }));
    // Taken from the line's clock and not the game's, so the 0.3 seconds below bound the true
    // delay between the request and the landing.
    const double asked = sample::SlowLine::now();
    BattleOperationPlace place{};
    place.object = 201;
    place.x = 1408;
    place.y = 300;
    place.kind = 4;
    MultiPve_RequestBattlePlaceObject(place);
    // Messages take real time, so the game's clock goes no faster here.
    while (!attackersIn(game) && sample::SlowLine::now() - asked < 0.3) game.step(0.001f);
    EXPECT_GT(attackersIn(game), 0) << "he stands there soon";
    // The visitor is done only once he has seen a hero land, so this game has to run on until
    // then.
    ASSERT_TRUE(game.runUntil([&] { return visitor.hasLeft(); }));
}
