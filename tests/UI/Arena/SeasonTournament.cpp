// The Season tournament, from the enrolment to the roll of honour.
#include "sample/server/SeasonTournament.h"
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/SeasonTournament/Player_Season.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/UI/Arena/Best3TeamFrame.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Main/MainUIResTipInfoPopFrame.h"
#include "Classes/UI/SeasonTournament/PvpHeroTeamFrame.h"
#include "Classes/UI/SeasonTournament/PvpHistoryFrame.h"
#include "Classes/UI/SeasonTournament/PvpMainFrame.h"
#include "Classes/UI/SeasonTournament/PvpPrivilegeFrame.h"
#include "Classes/UI/SeasonTournament/PvpQuizFrame.h"
#include "Classes/UI/SeasonTournament/PvpSeasonFrame.h"
#include "Classes/UI/SeasonTournament/PvpTeamViewFrame.h"
#include "tests/UI/Arena/Contest.h"
#include "tests/support/Heroes.h"
#include "tests/support/Line.h"
#include "tests/support/Visitor.h"

using sample::Message;

namespace {

// Session is not a screen but a path inside Hub, the button of the first session. The other four
// are names from game.screens(), which is what isShown() looks through.
constexpr const char *Hub = "PvpMainFrame", *Teams = "PvpHeroTeamFrame", *Versus = "PvpVsFrame",
                     *Tree = "PvpSeasonFrame", *Session = "SelCanvas.A_1.Item.Btn";
// Moments in seconds from the start of a season. A season takes 3600 of them, so 3600 + Enrolment
// = 3660 is the enrolment of the next one. Their order matters: tests move from one to a later one
// and expect what lies between to have happened.
enum When : i64 {
    Enrolment = 60,
    Preliminaries = 660,
    GroupTeams = 1900,
    GroupsOver = 2300,
    FinalTeams = 2650,
    Bets = 2750,
    FinalsFirst = 2950,
    FinalsSecond = 3010,
    FinalsOver = 3150,
    Settled = 3350
};

// Plays the tournament through its screens and messages against a server whose clock the tests
// set. A test writes what the player has stored, calls enter() with a moment and then taps. It
// checks what the server keeps, kept(), and what the client was last told, info(). Whoever reads
// info() after moving the clock asks anew with RequestPvpSeasonInfo(0) first.
struct SeasonTournament : Contest {
    void SetUp() override { arm(game.player(), {1, 4, 6, 7}, 8'000); }
    // The clock is set before the player enters the city, so that everything he is sent on
    // entering already belongs to that moment.
    void enter(i64 seconds) {
        at(seconds);
        game.enterCity();
        hub();
    }
    // The season is asked for first and gets half a second to arrive, so that the frame opens with
    // its data. The longer wait lets the frame settle before the first touch.
    void hub() {
        RequestPvpSeasonInfo(0);
        game.run(0.5f);
        PvpMainFrame::m_pThis->Show();
        game.run(1.5f);
    }
    // Writes straight into the stored player, without a request or a price, and therefore comes
    // before enter(). 480'000 is the number of the season that starts at 3600 * 480'000 seconds.
    // The places {1, 5, 1}, {2, 5, 2} and {3, 5, 3} give each of the three teams one hero. They
    // are appended, so a second call would leave six.
    void enrolled() {  // the player has enrolled before
        Json::Value& own = game.player()["tournament"];
        own["season"] = 480'000;
        own["session"] = 1;
        for (int hero = 1; hero <= 3; ++hero) {
            Json::Value& place = game.player()["tournamentTeams"].append(Json::arrayValue);
            for (int value : {hero, 5, hero}) place.append(value);
        }
    }
    // Enrols the player itself, so a test that uses it must not call enrolled() as well. The
    // result is null if the control isn't a wheel; the callers assert that, because ASSERT_TRUE
    // can't be used in a function that returns a value.
    RoundMoveCanvas* phases() {  // the wheel of phases, in a session whose groups are over
        enrolled();
        enter(GroupsOver);
        game.tap(Hub, Session);
        game.run(1.5f);
        return dynamic_cast<RoundMoveCanvas*>(game.control(Hub, "SeasonCanvas.Round"));
    }
    // A failed ASSERT_TRUE leaves only this method. The callers wrap it in ASSERT_NO_FATAL_FAILURE
    // so that the test stops too.
    void meetRivals() {  // in the preliminaries
        enrolled();
        enter(Preliminaries);
        game.tap(Hub, Session);
        game.run(1.5f);
        game.tap(Hub, "#BtnEnter");
        ASSERT_TRUE(isShown(Versus));
        game.run(1);
    }
    // Doesn't look just once but lets the game run until the screen is there, so it can follow a
    // tap directly.
    bool isShown(const char* screen) {
        return game.runUntil([&] { return std::ranges::count(game.screens(), screen) > 0; });
    }
    // A reference into the stored player: what a test writes here is what the server reckons with
    // from then on, while info() stays as it is until the next answer.
    Json::Value& kept() { return game.player()["tournament"]; }
    const MSG_RESP_PVP_SEASON_INFO& info() { return season->GetInfo(); }

    // Also used after reconnect(), so it has to remain the same object for a whole test.
    Player_Season* season = Player_Season::m_pThis;
};

}  // namespace

TEST_F(SeasonTournament, TheWayOutChangesItsSideWithTheLanguage) {
    constexpr u8 Arabic = 15;
    enter(Enrolment);
    const auto side = [this] { return game.control(Hub, "Back")->getPositionX(); };
    const float before = side();
    // The language changes between closing and showing, so the frame is laid out anew with it. The
    // button must then stand at less than half of its former distance from the left.
    PvpMainFrame::m_pThis->Close(false);
    g_Lang = Arabic;
    hub();
    EXPECT_LT(side(), before / 2);
}

TEST_F(SeasonTournament, WhoeverEnrolsNeedsThreeTeams) {
    enter(Enrolment);
    game.tap(Hub, Session);
    ASSERT_TRUE(isShown(Teams));
    game.run(1);
    // When the button is touched in the three passes, 0, 1 and 2 teams are filled, and none of
    // these attempts may store anything. The one after the loop has all three.
    for (int hero = 0; hero < 3; ++hero) {
        game.tap(Teams, "SettingCanvas.BtnSave");
        game.run(0.3f);
        EXPECT_TRUE(game.player()["tournamentTeams"].empty()) << "a team is empty";
        game.tap(Teams, FormatText("SettingCanvas.ListBoxHero[%d].CanvasCell1", {hero}));
        // The touch on the wheel puts the chosen hero into the team in front. In the first pass
        // that is Item3, so its power is no longer 0 from then on. The turn afterwards brings the
        // next empty team to the front.
        game.tap(Teams, "HeroTeamListCanvas.TeamRound");
        EXPECT_NE(game.text(Teams, "HeroTeamListCanvas.TeamRound.Item3.TeamCanvas.LabelPower"), "0")
            << "the first team was in front";
        game.tap(Teams, "#BtnRightRotate");
        game.run(1);
    }
    game.tap(Teams, "SettingCanvas.BtnSave");
    game.run(0.5f);
    // The list has an entry for each hero, not for each team. It is three here because every team
    // has a single hero.
    EXPECT_EQ(game.player()["tournamentTeams"].size(), 3u);
    EXPECT_EQ(info().session, 1);
    game.tap(Teams, "Back");
    game.run(1);
    EXPECT_EQ(game.text(Hub, "SelCanvas.A_1.Item.Btn.T_1.L_1"), "My teams");
}

// And a touch on a place of the team in front chooses that place.
TEST_F(SeasonTournament, ATouchOnAnyPlaceOfAnotherTeamBringsItToTheFront) {
    const auto touchAll = [this](const char* screen) {
        game.run(1);
        const auto* wheel = dynamic_cast<RoundMoveCanvas*>(game.control(screen, "HeroTeamListCanvas.TeamRound"));
        ASSERT_TRUE(wheel);
        // The teams change in the inner loop, so that each first touch meets a team that isn't in
        // front: Item3 at place 0 is followed by Item1 at place 1. With the places inside, the
        // same team would stay in front for nine touches.
        for (int place = 0; place < 9; ++place)
            for (int item = 1; item <= 3; ++item) {
                const std::string team = FormatText("HeroTeamListCanvas.TeamRound.Item%d", {item}),
                                  cell = team + FormatText(".CellCanvas.Cell%d", {place});
                game.tap(screen, cell, 1);
                EXPECT_EQ(wheel->GetTopChild(), game.control(screen, team)) << screen << ", place " << place;
                // The team is in front by now, so the second touch on the same cell has the other
                // meaning and selects the place.
                game.tap(screen, cell, 0.3f);
                EXPECT_TRUE(game.control(screen, cell + ".SelectImg")->isVisible()) << screen << ", place " << place;
            }
    };
    enter(Enrolment);
    PvpHeroTeamFrame::m_pThis->Show(1);
    touchAll(Teams);
    // Both frames give their wheel and cells the same paths, so the same touches serve for both.
    // The first is closed before the second opens, to leave the touches to that one.
    PvpHeroTeamFrame::m_pThis->Close(false);
    Best3TeamFrame::m_pThis->Show(Best3Tab_Edit, nullptr, 0);
    touchAll("Best3TeamFrame");
}

TEST_F(SeasonTournament, ChangesWhileAnotherScreenCoversTheTeams) {
    enter(Enrolment);
    PvpHeroTeamFrame::m_pThis->Show(1);
    game.run(0.5f);
    BaseFrame* other = Screens::Get("ShopFrame");
    other->Show();
    // The shop hides the frame without closing it, so the notice is sent while the frame still
    // exists but isn't shown. Closing the shop must bring it back.
    EXPECT_FALSE(PvpHeroTeamFrame::m_pThis->IsShow());
    NC::Notify(SeasonChanged);
    other->Close(false);
    EXPECT_TRUE(PvpHeroTeamFrame::m_pThis->IsShow());
}

// The referee has decided the rounds before the game shows them, and the game must show the same rounds.
TEST_F(SeasonTournament, APreliminaryBattleIsShownAsItWasDecided) {
    ASSERT_NO_FATAL_FAILURE(meetRivals());
    // Kept by value, because the rival is replaced as soon as Btn_2 asks for another.
    const i64 rival = season->GetRival().user;
    game.tap(Versus, "Btn_2");
    game.run(1);
    EXPECT_NE(season->GetRival().user, rival);
    game.tap(Versus, "Btn_1");
    ASSERT_TRUE(isShown(Teams));
    game.run(1);
    game.tap(Teams, "SettingCanvas.BtnAttack");
    ASSERT_TRUE(game.enter(State_SeasonBattle));
    EXPECT_EQ(game.text("Best3BattleFrame", "LeftCanvs.NameLabel"), season->GetRival().rival.Name());
    // A copy of the decisions, taken before the first round is shown, so nothing that is stored
    // during the battle can change what the rounds are compared with.
    const Json::Value rounds = game.player()["tournamentDuel"]["won"];
    // Each call of isWonAsShown() stands for the next round, so the calls must follow the order of
    // the list.
    for (const Json::Value& won : rounds) EXPECT_EQ(isWonAsShown(), won.asBool());
    ASSERT_TRUE(isShown("Best3BattleReportFrame"));
    EXPECT_GT(kept()["points"].asInt(), 0);
    EXPECT_EQ(info().battlesLeft, 5);
    game.tap("Best3BattleReportFrame", "ExitBtn");
    ASSERT_TRUE(game.enter(State_HomeCity));
    EXPECT_TRUE(isShown(Versus)) << "where he came from";
}

TEST_F(SeasonTournament, ARivalsHeroesCountLikeTheSameOnesOfThePlayer) {
    // The talent is set before the player enters, so the client's heroes have it too. The server's
    // powerOfHero() and the client's GetPower() are separate calculations, which may differ by 1
    // at most.
    game.player()["heroes"][0]["talent"] = 15;
    game.enterCity();
    for (const Json::Value& hero : game.player()["heroes"])
        EXPECT_NEAR(sample::tournament::powerOfHero(hero), GetMainPlayer()->GetHeroById(hero["id"].asInt())->GetPower(),
                    1)
            << "hero " << hero["id"];
}

TEST_F(SeasonTournament, ARivalIsAboutAsStrongHoweverManyPointsHeHas) {
    enrolled();
    kept()["points"] = 500;
    enter(Preliminaries);
    ASSERT_TRUE(game.runUntil([&] { return season->GetRival().user != 0; }));
    // The sum covers heroes 1 to 3, the ones enrolled() puts into the teams. With a sum of 3000,
    // for example, a rival of 5999 would pass and one of 6000 would not.
    i64 own = 0;
    for (int hero = 1; hero <= 3; ++hero) own += i64(GetMainPlayer()->GetHeroById(hero)->GetPower());
    EXPECT_LT(i64(season->GetRival().rival.power), 2 * own);
}

TEST_F(SeasonTournament, ADragBringsAnotherPhase) {
    RoundMoveCanvas* wheel = phases();
    ASSERT_TRUE(wheel);
    const D_Control* before = wheel->GetTopChild();
    game.drag(Finger::middle(wheel), {-200, 0});
    // Time for the wheel to come to rest; the child on top is compared after that.
    game.run(1.5f);
    EXPECT_NE(wheel->GetTopChild(), before);
    EXPECT_TRUE(game.control(Hub, "BtCanvas")->isVisible());
}

// The player returns to the sessions while the wheel still turns.
TEST_F(SeasonTournament, ThePhaseInFrontIsEntered) {
    RoundMoveCanvas* wheel = phases();
    ASSERT_TRUE(wheel);
    // At this moment the wheel begins with the groups, whose button opens PvpRomViewFrame. One
    // turn brings the preliminaries, whose button opens PvpVsFrame. The turn must count although
    // the player leaves the wheel before it is over.
    wheel->AnticlockwiseRotate();
    game.run(0.6f);
    game.tap(Hub, "Back");
    game.run(0.5f);
    ASSERT_TRUE(isShown(Hub));
    game.tap(Hub, Session);
    game.run(0.5f);
    game.tap(Hub, "#BtnEnter");
    EXPECT_TRUE(isShown(Versus)) << "the preliminaries are over, but he can see how he did";
}

TEST_F(SeasonTournament, ThePhaseInFrontShowsWhetherThePlayerIsEnrolledByItself) {
    game.player()["tournamentPass"]["owned"] = true;
    RoundMoveCanvas* wheel = phases();
    ASSERT_TRUE(wheel);
    auto* front = dynamic_cast<D_Canvas*>(wheel->GetTopChild());
    // The pointer is tested first, so a failed cast ends the test instead of being followed. Tag 0
    // belongs to the preliminaries.
    ASSERT_TRUE(front && front->getTag() > 0) << "not the preliminaries";
    EXPECT_FALSE(front->Get("Auto.Check.Chk")->isVisible());
    // Nothing is closed or reopened between the two checks: the answer to this request must
    // refresh the canvas that is already in front.
    RequestPvpApplyChange(true, 1);
    game.run(0.5f);
    EXPECT_TRUE(front->Get("Auto.Check.Chk")->isVisible());
}

TEST_F(SeasonTournament, WhoeverLeavesTheRivalsComesBackToTheSessions) {
    ASSERT_NO_FATAL_FAILURE(meetRivals());
    game.tap(Versus, "Back");
    ASSERT_TRUE(isShown(Hub));
    // SelCanvas holds the sessions and SeasonCanvas the wheel of phases. The player came through
    // the wheel, but the way back skips it.
    EXPECT_TRUE(game.control(Hub, "SelCanvas")->isVisible());
    EXPECT_FALSE(game.control(Hub, "SeasonCanvas")->isVisible());
}

TEST_F(SeasonTournament, ABracketShowsWhoHasWonAndItsBattlesCanBeSeenAgain) {
    enrolled();
    // 500 points make him the best of the preliminaries. That puts him into group 1, so the mark
    // is expected on the first cell of the list.
    kept()["points"] = 500;
    enter(GroupsOver);
    ASSERT_EQ(info().group, 1) << "the best one leads the first group";
    game.tap(Hub, Session);
    game.run(1.5f);
    game.tap(Hub, "#BtnEnter");
    ASSERT_TRUE(isShown("PvpRomViewFrame"));
    game.run(0.5f);
    EXPECT_TRUE(game.control("PvpRomViewFrame", "Main.List[0].CanvasCell1.AImg")->isVisible()) << "he is in it";
    game.tap("PvpRomViewFrame", "Main.List[0].CanvasCell1");
    game.run(1);
    EXPECT_FALSE(game.text(Tree, "Main.Ct.Name").empty());
    EXPECT_TRUE(game.control(Tree, "#L.b.7")->isVisible());
    game.tap(Tree, "#L.a1");
    ASSERT_TRUE(isShown("PvpTeamViewFrame"));
    game.run(0.5f);
    EXPECT_TRUE(game.control("PvpTeamViewFrame", "Main.D1.c0.HeroNewCanvas")->isVisible());
    // The teams lie over the tree, so they are closed before the next touch, which is meant for
    // the tree.
    PvpTeamViewFrame::m_pThis->Close(false);
    game.run(0.5f);
    game.tap(Tree, "#L.b.7");
    ASSERT_TRUE(isShown("PvpReportViewFrame"));
    game.run(0.5f);
    game.tap("PvpReportViewFrame", "Main.D1.Btn");
    // The old battle runs in a state of its own and ends with the same report as one just fought.
    ASSERT_TRUE(game.enter(State_PvpReport));
    ASSERT_TRUE(isShown("Best3BattleReportFrame"));
}

// Who changes his teams after the groups keeps what they have won, also if the server has started anew since then.
TEST_F(SeasonTournament, ABracketOutlivesTheServersRestart) {
    enrolled();
    kept()["points"] = 500;
    enter(GroupsOver);
    // Copies the users, their first teams and the winner out of the bracket. The reference itself
    // would be of no use for the comparison, since the server drops the bracket in between.
    const auto result = [this] {
        const sample::tournament::Bracket& all = sample::tournament::bracket(*game.server, {1, 1, 1});
        std::vector<std::pair<i64, sample::tournament::Team>> players;
        for (const auto& one : all.players) players.emplace_back(one.user, one.teams[0]);
        return std::pair(players, all.best());
    };
    const auto before = result();
    // The client has the user as text and the bracket as a number, hence the conversion. The
    // player must be in his group exactly once.
    EXPECT_EQ(
        std::ranges::count(before.first, std::stoll(game.server->player()->user), [](auto& one) { return one.first; }),
        1);
    // Weakens the heroes after the rounds are decided. A bracket rebuilt from the present heroes
    // would have other teams, so it would not equal the first result.
    for (Json::Value& hero : game.player()["heroes"]) hero["exp"] = 0;
    at(3600 + Enrolment);  // another season: the last one's brackets aren't in memory any more
    // Called for its effect, not its value: the server has to bring back a bracket of a past
    // season. Afterwards the clock returns and the same question must have the same answer.
    result();
    at(GroupsOver);
    EXPECT_EQ(result(), before);
}

TEST_F(SeasonTournament, NobodyInABracketIsCalledLikeAnother) {
    enter(FinalsOver);
    for (const sample::tournament::Where& where :
         {sample::tournament::Where{1, 1, 1}, {1, 2, 1}, {1, 2, sample::tournament::Finals}}) {
        // A new set for each bracket: a name may occur in two brackets, but not twice in one.
        std::set<std::string> names;
        for (const auto& one : sample::tournament::bracket(*game.server, where).players)
            EXPECT_TRUE(names.insert(one.name).second) << one.name << " in group " << where.group;
    }
}

TEST_F(SeasonTournament, ABattleThatEndsLatePutsNobodyIntoTwoGroups) {
    enrolled();
    enter(GroupTeams);  // the player has asked in which group he is
    // The points arrive after the groups are formed. With 500 he would now belong at the head of
    // group 1, so groups drawn up again would hold him there and in his first group as well.
    kept()["points"] = 500;
    // insert() reports false for a user already seen in another group. Robots are let through
    // before that, so their numbers don't count.
    std::set<i64> users;
    for (int group = 1; group <= sample::tournament::RealGroups; ++group)
        for (const auto& one : sample::tournament::bracket(*game.server, {1, 1, group}).players)
            EXPECT_TRUE(one.isRobot() || users.insert(one.user).second) << one.name;
}

TEST_F(SeasonTournament, ABracketFollowsItsRounds) {
    enter(FinalsFirst);
    game.tap(Hub, Session);
    game.run(1.5f);
    // In the finals the button leads straight to the tree, without the list of groups in between.
    game.tap(Hub, "#BtnEnter");
    ASSERT_TRUE(isShown(Tree));
    ASSERT_TRUE(game.runUntil([&] { return game.control(Tree, "#L.b.1")->isVisible(); }));
    EXPECT_FALSE(game.control(Tree, "#L.b.5")->isVisible());
    // The tree stays open while the clock moves on. The new season info alone must make it show
    // the second round, whose first battle is #L.b.5.
    at(FinalsSecond);
    RequestPvpSeasonInfo(0);
    EXPECT_TRUE(game.runUntil([&] { return game.control(Tree, "#L.b.5")->isVisible(); }));
}

TEST_F(SeasonTournament, WhoeverOrdersHisTeamsTooLateIsTold) {
    enrolled();
    enter(FinalTeams);
    PvpHeroTeamFrame::m_pThis->Show(1);
    game.run(1);
    game.tap(Teams, "#OrderBtn");
    game.run(0.5f);
    EXPECT_EQ(game.text(Teams, "#Name"), GetTextInfo(34482));
    game.tap(Teams, "OrderCanvas.BtnCanvas.BtnSave", 0.3f);
    EXPECT_EQ(game.text(Teams, "#Name"), GetTextInfo(34529)) << "without an order he is back at his teams";
    game.tap(Teams, "#OrderBtn", 0.5f);
    const D_Control* number = game.control(Teams, "HeroTeamListCanvas.TeamRound.Item2.TeamCanvas.LabelOrder");
    // Counted before the teams are touched, because giving them an order adds lights to the label;
    // saving must remove them again.
    const size_t parts = number->getChildrenCount();
    for (int item : {2, 3}) game.tap(Teams, FormatText("HeroTeamListCanvas.TeamRound.Item%d.TeamCanvas", {item}));
    game.run(0.5f);
    game.tap(Teams, "OrderCanvas.BtnCanvas.BtnSave");
    game.run(0.5f);
    EXPECT_EQ(number->getChildrenCount(), parts) << "the lights around it are out";
    at(Bets);
    RequestPvpSeasonInfo(0);
    // The screen decides by the stage the client knows, so the test waits until the new one has
    // arrived before it touches the button.
    ASSERT_TRUE(game.runUntil([&] { return info().stage == PvpStage_Bets; }));
    game.tap(Teams, "SettingCanvas.BtnSave", 0.3f);
    EXPECT_EQ(game.text("MsgInfoFrame", "MsgInfoCanvas2.Label"), GetTextInfo(44035));
    EXPECT_EQ(kept()["session"], 1);
}

TEST_F(SeasonTournament, ABetOnTheWinnerBringsItsBag) {
    enter(Bets);
    PvpQuizFrame::m_pThis->Show(1);
    game.run(1);
    const int credit = game.player()["credit"].asInt();
    game.tap("PvpQuizFrame", "#CanvasPlayers.c4");
    ASSERT_TRUE(isShown("PvpQuizGiftBagFrame"));
    game.run(0.5f);
    game.tap("PvpQuizGiftBagFrame", "#CanvasGiftBags.CanvasGiftBag1.ButtonGuess");
    game.run(0.5f);
    // The cells count from 0 and the positions from 1, so c4 is position 5.
    EXPECT_EQ(kept()["bets"]["1"]["position"], 5);
    EXPECT_EQ(game.player()["credit"].asInt(), credit - 20);
    EXPECT_FALSE(game.control("PvpQuizGiftBagFrame", "#CanvasGiftBags.CanvasGiftBag1.ButtonGuess")->IsTouchEnable());
    EXPECT_EQ(info().hasBet[0], 1);
    at(FinalsOver);
    RequestPvpGroupInfo(PvpGroup_Quiz, 1, 1, 200, 0);
    game.run(0.5f);
    const auto& players = PvpQuizFrame::m_pThis->GetGuessInfo().players;
    // Looks for the player whose isMarked() gives 1, which after the finals is the winner.
    const auto winner = std::ranges::find(players, 1, &MsgPVPPlayer::isMarked);
    ASSERT_NE(winner, players.end());
    // The stored bet is moved to the winner, so the test doesn't depend on how the finals went.
    // This has to happen before the clock reaches Settled, when bets are paid.
    kept()["bets"]["1"]["position"] = winner->position;
    const auto letters = game.player()["letters"].size();
    at(Settled);
    game.run(1);
    EXPECT_GT(game.player()["letters"].size(), letters);
}

TEST_F(SeasonTournament, ABetThatCannotBePaidIsNone) {
    enter(Bets);
    // Takes the credit away on the server after the player has entered. The bet then goes out as a
    // message, past the screen, so the refusal must come from the server.
    game.player()["credit"] = 0;
    RequestPvpGroupInfo(PvpGroup_Bet, 1, 1, 5, 1);
    RequestPvpSeasonInfo(0);
    game.run(0.5f);
    EXPECT_EQ(info().hasBet[0], 0);
}

TEST_F(SeasonTournament, ASeasonIsPaidAndWrittenDown) {
    enrolled();
    enter(Settled);
    game.run(0.5f);
    EXPECT_FALSE(game.player()["letters"].empty()) << "for the preliminaries, and more";
    PvpHistoryFrame::m_pThis->Show();
    game.run(1);
    EXPECT_FALSE(game.text("PvpHistoryFrame", "#CanvasRank.CanvasNo1.Canvas.LabelName").empty());
}

TEST_F(SeasonTournament, ASeasonWithoutPlayersHasItsWinners) {
    enter(Enrolment);
    // The whole season passes in one step with nobody enrolled, so its winners must come from the
    // server's own players.
    at(3600 + Enrolment);
    RequestPvpSeasonInfo(0);
    ASSERT_TRUE(game.runUntil([&] { return info().season == 2; }));
    PvpHistoryFrame::m_pThis->Show();
    EXPECT_TRUE(
        game.runUntil([&] { return !game.text("PvpHistoryFrame", "#CanvasRank.CanvasNo1.Canvas.LabelName").empty(); }));
}

TEST_F(SeasonTournament, ASeasonIsPaidThatEndsWhileNobodyPlays) {
    enrolled();
    at(3600 + Enrolment);
    // Enters the city without opening the tournament: the payment for the missed season must not
    // wait for that.
    game.enterCity();
    game.run(3);  // letters of other modes come first
    ASSERT_FALSE(game.player()["letters"].empty());
    // By now all letters should be there. If the season were paid again with a later message, the
    // number would grow in the next three seconds.
    const auto letters = game.player()["letters"].size();
    game.run(3);
    EXPECT_EQ(game.player()["letters"].size(), letters) << "once";
}

TEST_F(SeasonTournament, ThePassEnrolsInTheNextSeason) {
    enrolled();
    game.player()["diamonds"] = 100;
    enter(Enrolment);
    game.tap(Hub, "Vip");
    game.run(1);
    game.tap("PvpPrivilegeFrame", "Main.R.Items.Item_1.Icon");
    game.run(0.5f);
    ASSERT_TRUE(isShown("MainUIResTipInfoPopFrame")) << "explains a gift without a cell";
    MainUIResTipInfoPopFrame::m_pThis->Close(false);
    game.tap("PvpPrivilegeFrame", "Main.R.Btn");
    ASSERT_TRUE(isShown("PayAlertFrame"));
    game.run(2);
    game.tap("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas");
    game.run(1);
    ASSERT_TRUE(info().hasPrivilege);
    // The same button first buys the pass and, once it is owned, takes its gifts.
    game.tap("PvpPrivilegeFrame", "Main.R.Btn");
    game.run(1);
    EXPECT_TRUE(info().isPrivilegeTaken);
    // Asks for enrolment by itself in session 1 while the old season still runs. In season 2
    // nobody enrols by hand, so session 1 there can only come from this.
    RequestPvpApplyChange(true, 1);
    game.run(0.5f);
    at(3600 + Enrolment);
    RequestPvpSeasonInfo(0);
    game.run(0.5f);
    EXPECT_EQ(info().season, 2);
    EXPECT_EQ(info().session, 1);
}

TEST_F(SeasonTournament, ABattleCountsOnceThatIsCutOff) {
    enrolled();
    enter(Preliminaries);
    MSG_REQUEST_PVP_APPLY_UPDATE_LINE_UP teams{};
    // The same three teams that enrolled() has stored, with heroes 1, 2 and 3.
    for (u8 i = 0; i < 3; ++i) teams.heroes({u16(i + 1), 5, u8(i + 1)});
    season->AttackPvp(teams);
    ASSERT_TRUE(game.enter(State_SeasonBattle));
    // The connection ends in the middle of the battle. The battle must be neither forgotten nor
    // counted again on return: one is stored and 5 are left, as after a finished one.
    reconnect(game);
    RequestPvpSeasonInfo(0);
    game.run(0.5f);
    EXPECT_EQ(kept()["battles"].size(), 1u);
    EXPECT_EQ(info().battlesLeft, 5);
}

TEST_F(SeasonTournament, RefusalsCostNothing) {
    enrolled();
    enter(Enrolment);
    const int credit = game.player()["credit"].asInt();
    MSG_REQUEST_PVP_APPLY_UPDATE_LINE_UP request{};
    request.operation = PvpApply_Change;
    request.session = 7;  // there is no such session
    RequestPvpApply(&request);
    MSG_REQUEST_PVP_APPLY_UPDATE_LINE_UP unpaid{};
    unpaid.operation = PvpApply_Enrol;
    // Enrolling in another session while the player is in session 1 must neither move him nor take
    // credit. The balance was read before the first request, so one comparison covers all of them.
    unpaid.session = 2;
    for (u8 i = 0; i < 3; ++i) unpaid.heroes({u16(i + 1), 5, u8(i + 1)});
    RequestPvpApply(&unpaid);
    game.run(0.5f);
    at(Settled);
    request.session = 2;  // the enrolment is over
    RequestPvpApply(&request);
    game.run(0.5f);
    EXPECT_EQ(kept()["session"], 1);
    EXPECT_EQ(game.player()["credit"].asInt(), credit);
    // An attack outside the preliminaries. Besides staying at home, the player must not be left
    // with a pending attack, which is why the mode is checked too.
    season->AttackPvp(request);
    game.run(0.5f);
    EXPECT_EQ(Game::state(), State_HomeCity) << "the preliminaries are over";
    EXPECT_EQ(my<Player_Attack>()->GetAttackMode(), Pending_None);
}

// ---- from the hall

TEST(Contests, ABeginnerCanEnterThemOnHisFirstDay) {
    Game game;
    // Set before the player enters. 480'000 whole hours give the start of a season, and the offset
    // leads into its preliminaries.
    game.server->now = [] { return i64(3600) * 480'000 + Preliminaries; };
    game.enterCity();
    RequestCreateBuilding(11, 12, 12, 0);  // the arena, which the first city centre allows
    game.run(1);
    for (const auto& [tab, function, screen] : {std::tuple(EntraceTab_Duels, 6, "TopCompetFrame"),
                                                {EntraceTab_Duels, 19, "HeroChampionshipFrame"},
                                                {EntraceTab_Seasons, 39, "PvpMainFrame"}}) {
        BattleEntraceFrame* hall = BattleEntraceFrame::m_pThis;
        hall->Show(tab, false);
        game.run(2);
        // The card may need a second touch. It is looked up anew each time, and the loop ends as
        // soon as the screen is open, so that no further touch lands on it. The count of 1 below
        // also rules out a screen that opened twice.
        for (int tap = 0; tap < 2; ++tap) {
            const D_Control* card = hall->TouchActivity(function);
            ASSERT_TRUE(card) << function;
            game.run(0.3f);
            game.tap(card);
            game.run(1);
            if (std::ranges::count(game.screens(), screen)) break;
        }
        EXPECT_EQ(std::ranges::count(game.screens(), screen), 1) << screen;
        FrameManager::m_pThis->GetShown(screen)->Close(false);
        hall->Close(false);
        game.run(0.5f);
    }
}

// ---- two players

static void enrol(Json::Value& player, int exp) {
    player["heroes"] = player["tournamentTeams"] = Json::Value(Json::arrayValue);
    for (int id = 1; id <= 3; ++id) {
        Json::Value& hero = player["heroes"].append(Json::objectValue);
        hero["id"] = id;
        // Gives 17 for hero 1, 10 * 4 + 7 = 47 for hero 2 and 10 * 5 + 7 = 57 for hero 3.
        hero["base"] = 10 * (id == 1 ? 1 : 2 + id) + 7;
        hero["exp"] = exp;
        Json::Value& place = player["tournamentTeams"].append(Json::arrayValue);
        for (int value : {id, 5, id}) place.append(value);
    }
    player["tournament"]["season"] = 480'000;
    player["tournament"]["session"] = 1;
}

// The visitor's part, played in his own game: he waits for a rival, attacks and stays until the
// report is shown.
static void meet(Game& game) {
    Player_Season* season = Player_Season::m_pThis;
    game.enterCity();
    RequestPvpSeasonInfo(0);
    ASSERT_TRUE(game.runUntil([&] { return season->GetRival().user != 0; }));
    // The accounts are made one right after the other, so the first player's number is one below
    // the visitor's.
    EXPECT_EQ(season->GetRival().user, GetUserId() - 1) << "whoever plays comes before the neighbours";
    MSG_REQUEST_PVP_APPLY_UPDATE_LINE_UP teams{};
    for (u8 i = 0; i < 3; ++i) teams.heroes({u16(i + 1), 5, u8(i + 1)});
    season->AttackPvp(teams);
    ASSERT_TRUE(game.enter(State_SeasonBattle));
    EXPECT_TRUE(game.runUntil([&] { return std::ranges::count(game.screens(), "Best3BattleReportFrame") > 0; }));
}

TEST(TwoGames, MeetAsSeasonRivals) {
    Visitor visitor(meet);
    Game game;
    game.server->now = [] { return i64(3600) * 480'000 + Preliminaries; };
    std::string own, other;
    game.server->account(std::get<std::string>(game.platform.answers["getMacAddressEx"]), &own);
    game.server->account("device-2", &other);
    // Both are enrolled before either enters, and the visitor gets far more exp, so that his
    // victory and its points can be expected.
    enrol(game.server->player(own), 0);
    enrol(game.server->player(other), 100'000);
    // The first player must already be in his city when the visitor comes, because the visitor's
    // search prefers someone who is playing.
    game.enterCity();
    visitor.come(game);
    ASSERT_TRUE(game.runUntil([&] { return visitor.hasLeft(); }));
    EXPECT_GE(game.server->player(other)["tournament"]["points"].asInt(), 20) << "he was the stronger one";
}
