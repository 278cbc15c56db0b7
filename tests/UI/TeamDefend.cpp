// The Night Watch, a base that four players defend: from its plan to the reward, and once more. By touches.
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_TeamDefend.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Coop/GuardPlayer.h"
#include "Classes/Logic/Coop/Player_Coop.h"
#include "Classes/Logic/Friends/Player_Invitations.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/scene/GuardScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Net/NetCenter/InvitationHandler.h"
#include "Classes/Net/NetCenter/TeamDefendHandler.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "Classes/UI/Friends/FightingInvitationFrame.h"
#include "localdata/UserLocalData.h"
#include "sample/server/Fights.h"
#include "sample/server/Purse.h"
#include "sample/server/SlowLine.h"
#include "sample/server/TeamRooms.h"
#include "tests/UI/BattlesByTouch.h"
#include "tests/UI/CoveredRoom.h"
#include "tests/UI/NightWatchPlan.h"
#include "tests/support/Friend.h"
#include "tests/support/Heroes.h"
#include "tests/support/Visitor.h"

using sample::Message;

namespace {

// Each test starts in the city with a player whose heroes are ready, opens the Night Watch and
// drives it by taps. The results are read in three places: the frame's controls, the client's
// GuardPlayer and Player_Coop, and the sample server's own record of the player. Tests that need a
// finished base call planNightWatch before they open the frame. Time passes only while the game is
// run, so a test that waits for the server must run the game first.
struct TeamDefend : BattlesByTouch {
    void SetUp() override {
        // The record is prepared before the player enters, so that he finds these heroes when he
        // comes in. The macro is needed because a fatal failure inside enter() would end only that
        // function and not SetUp.
        arm(game.player());
        ASSERT_NO_FATAL_FAILURE(enter());
    }
    // The half second lets the frame and its scene settle before a test reads or taps anything.
    void open() {
        TeamDefendFrame::m_pThis->Show(nullptr);
        game.run(0.5f);
    }
    // Buildings stand in the scene and aren't controls, so the tap goes to a point that the map
    // works out from a cell. It is one cell further than the building's own position on both axes:
    // a building at 10, 7 is tapped at 11, 8. The guard scene must exist, so open() comes first.
    void touch(const Building& building) {
        const SelfScene& scene = *SceneManager::GetInstance()->GetGuardScene();
        game.tap(scene.GetMap()->GetScenePoint(building.x + 1, building.y + 1));
        game.run(0.5f);
    }
    // Tests compare this number before and after a step and don't rely on how many entries a day
    // begins with.
    int entries() { return Player_Coop::m_pThis->GetEntries(Coop_Defence, false); }
    bool isVisible(std::string_view path) { return game.control("TeamDefendFrame", path)->isVisible(); }
    // The frame is asked first, so the canvas isn't looked up while the frame is away. Both must
    // hold: the canvas alone doesn't say whether its frame is on the screen.
    bool isInRoom() { return isShown("TeamDefendFrame") && isVisible("RoomCanvas"); }
    // Seats count from 0, as the members of the server's room do: seat 1 belongs to members[1]. So
    // a head at seat 2 means that a third player has come.
    bool isHere(int seat) {
        return game.control("TeamDefendFrame", "#PlayerCanvas.Player_" + std::to_string(seat) + ".CanvasHead")
            ->isVisible();
    }
};

}  // namespace

// No plan is prepared here, because the editor must open by itself for a player without one. After
// that the test follows the save button through every change: touchable while there is something
// to save, not touchable when the ground equals the kept plan.
TEST_F(TeamDefend, APlanIsMadeAndKept) {
    open();
    ASSERT_TRUE(isVisible("EditCanvas")) << "who has none begins with it";
    GuardPlayer* guard = GetGuardPlayer();
    // Cell 1 is tapped twice, so one kind may stand more than once, and five taps make five
    // buildings.
    for (int cell : {0, 1, 1, 2, 3}) tap("TeamDefendFrame", "#CanvasBuild.ItemCanvas" + std::to_string(cell));
    ASSERT_EQ(guard->GetBuildingList().size(), 5u);
    EXPECT_FALSE(isVisible("#ButtomCanvas"));
    // Which building is touched doesn't matter, since the checks that follow only count what is
    // left: five less one is four.
    touch(*guard->GetBuildingList().rbegin()->second);
    ASSERT_TRUE(isVisible("#ButtomCanvas")) << "only a touch chooses a building";
    tap("TeamDefendFrame", "#DelBtn");
    EXPECT_EQ(guard->GetBuildingList().size(), 4u);
    for (const auto& [id, building] : guard->GetBuildingList())
        if (building->Is(Building_HeroPost)) guard->Post(id, 1);
    // This is a copy, so turning, clearing and switching plans later can't change what they are
    // compared with.
    const BuildingLayout laid = guard->GetLayout();
    // A full circle needs no expected cells for the single quarters: whatever one turn does to a
    // place or a direction, four of them must undo exactly.
    for (int quarter = 0; quarter < 4; ++quarter) tap("TeamDefendFrame", "EditCanvas.BtnCanvas.BtnRotate");
    EXPECT_EQ(guard->GetLayout(), laid) << "four quarters are a whole turn";
    // The control is looked up at each call, so one lambda serves for all the states of the
    // button.
    const auto maySave = [&] { return game.control("TeamDefendFrame", "#BtnSave")->IsTouchEnable(); };
    EXPECT_TRUE(maySave());
    tap("TeamDefendFrame", "#BtnSave");
    EXPECT_FALSE(maySave());
    // The pointer is null as long as nothing is kept, so it is checked before the layouts are
    // compared.
    const BuildingLayout* kept = TeamDefendFrame::m_pThis->GetPlan();
    ASSERT_TRUE(kept);
    EXPECT_EQ(*kept, laid);

    // The next plan is still empty. Coming back must bring the saved buildings again, and loading
    // them must not count as a change, so the button stays off.
    tap("TeamDefendFrame", "#NextImg");
    EXPECT_TRUE(guard->GetBuildingList().empty());
    tap("TeamDefendFrame", "#PreImg");
    EXPECT_EQ(guard->GetLayout(), laid);
    EXPECT_FALSE(maySave());
    BuildingLayout reversed;
    // Negative keys turn the order round: 1, 2, 3 become -1, -2, -3, which sort as -3, -2, -1. The
    // buildings themselves stay as they were, so only a comparison that ignores keys and order
    // finds both plans alike.
    for (const auto& [key, building] : laid) reversed[-key] = building;
    guard->SetLayout(reversed);
    // SetLayout goes to the guard directly and not through a tap, so the frame is told by hand
    // before its button is read.
    TeamDefendFrame::m_pThis->ChangeSaveBtnState(false);
    EXPECT_FALSE(maySave()) << "the same buildings, laid in another order";
    tap("TeamDefendFrame", "EditCanvas.BtnCanvas.BtnRest");
    EXPECT_TRUE(guard->GetBuildingList().empty());
    EXPECT_TRUE(maySave()) << "it says why nothing is saved";
    // The frame closes in steps: first from the editor to the choice of stages, then out into the
    // city.
    tap("TeamDefendFrame", "BtnClose");
    EXPECT_TRUE(isVisible("DungeonSelectCanvas"));
    tap("TeamDefendFrame", "BtnClose");
    EXPECT_FALSE(isShown("TeamDefendFrame"));
    EXPECT_EQ(Game::state(), State_HomeCity);
}

// The way back depends on where the player came from. Here he came from an invitation, so closing
// the editor brings up his friends and not the choice of stages.
TEST_F(TeamDefend, WhoeverHadNoPlanForAnInvitationComesBackToHisFriends) {
    FightingInvitationFrame::m_pThis->Show(false);
    // The question is raised directly, with the invitation frame as its owner. So the test needs
    // neither a room nor anybody who invites.
    AlertFrame::m_pThis->Show(Alert_JoinTeamDefence, {}, FightingInvitationFrame::m_pThis);
    tap("AlertFrame", "CanvasMain.SubMitCanvas");
    ASSERT_TRUE(isShown("TeamDefendFrame"));
    EXPECT_FALSE(isShown("FightingInvitationFrame"));
    tap("TeamDefendFrame", "BtnClose");
    EXPECT_TRUE(game.runUntil([this] { return isShown("FriendFrame"); }));
    EXPECT_FALSE(isShown("FightingInvitationFrame"));
}

// The new day arrives while a building is placed but not saved, and the frame asks about it. The
// player began without a plan, so a plan at the end can only come from his answer.
TEST_F(TeamDefend, ANewDayLetsHimSaveHisPlan) {
    open();
    tap("TeamDefendFrame", "#CanvasBuild.ItemCanvas1");
    TeamDefendFrame::m_pThis->RespInitdailyData();
    game.run(0.5f);
    ASSERT_TRUE(isShown("FormationAlertFrame"));
    tap("FormationAlertFrame", "CanvasMain.SubMitCanvas");
    EXPECT_TRUE(TeamDefendFrame::m_pThis->GetPlan());
}

// The player leaves a room and opens the editor before the server has answered. The late answer
// must not move him to the screen that follows a room.
TEST_F(TeamDefend, WhoeverHasLeftARoomIsNotTakenFromHisPlan) {
    planNightWatch();
    open();
    tap("TeamDefendFrame", "#CreateCanvs");
    ASSERT_TRUE(isInRoom());
    // The line becomes slow only now, after the room has been made, so that only the leaving is
    // answered late.
    sample::SlowLine::seconds = 2;
    tap("TeamDefendFrame", "BtnClose");
    tap("TeamDefendFrame", "#HeroTeamCanvs");
    EXPECT_TRUE(isVisible("EditCanvas"));
    // Four seconds are twice the delay. The look before this shows that he got to his plan, the
    // look after it that the late answer left him there.
    game.run(4);
    sample::SlowLine::seconds = 0;
    EXPECT_TRUE(isVisible("EditCanvas"));
}

// There is no expectation after the taps: the test holds if the game survives them and still
// reaches the city.
TEST_F(TeamDefend, ItsGroundTakesNoTouchesDuringANewLogin) {
    planNightWatch();
    open();
    tap("TeamDefendFrame", "#CreateCanvs");
    ASSERT_TRUE(isInRoom());
    loadAnew(game);
    // Without the team's scene the taps would hit nothing and prove nothing, so it must still
    // exist at this point of the login.
    ASSERT_TRUE(SceneManager::GetInstance()->GetTeamSceneInstance());
    // Three points in a row, 140 apart, so that the taps don't depend on one exact spot of the
    // ground.
    for (float x : {500.f, 640.f, 780.f}) game.tap(engine::Point(x, 400));
    game.enterCity();
}

// An unsaved change stops him on his way to the next plan with a question. Agreeing must do both:
// save the plan he leaves and then go on.
TEST_F(TeamDefend, WhoSavesAPlanOnHisWayToTheNextOneGetsThere) {
    planNightWatch();
    open();
    tap("TeamDefendFrame", "#HeroTeamCanvs");
    GuardPlayer* guard = GetGuardPlayer();
    const size_t before = guard->GetBuildingList().size();
    tap("TeamDefendFrame", "#CanvasBuild.ItemCanvas4");
    ASSERT_EQ(guard->GetBuildingList().size(), before + 1);
    tap("TeamDefendFrame", "#NextImg");
    tap("FormationAlertFrame", "CanvasMain.SubMitCanvas");
    ASSERT_TRUE(isVisible("EditCanvas"));
    EXPECT_TRUE(guard->GetBuildingList().empty()) << "nothing stands on the second one yet";
    // Going back shows where the building was saved: the first plan has one more than before,
    // while the second was empty.
    tap("TeamDefendFrame", "#PreImg");
    EXPECT_EQ(guard->GetBuildingList().size(), before + 1);

    tap("TeamDefendFrame", "BtnClose");
    ASSERT_TRUE(isShown("TeamDefendFrame"));
    EXPECT_TRUE(isVisible("DungeonSelectCanvas")) << "it leads one step back";
}

// The fixture enters the game during SetUp, which would be too late here: the pet has to be in the
// record before the player comes in. So this test makes its own game, and so does the next one.
TEST(TeamDefence, APetStandsBesideItsHero) {
    Game game;
    arm(game.player());
    Json::Value& ram = game.player()["pets"]["40001"];
    ram["level"] = 5;
    // This ties the pet to hero 1, the one who is looked up on the ground below.
    ram["hero"] = 1;
    game.enterCity();
    game.run(0.5f);
    planNightWatch();
    TeamDefendFrame::m_pThis->Show(nullptr);
    TeamDefendFrame::m_pThis->ChangeTab(3);
    const Hero* hero = GetGuardPlayer()->GetHeroById(1);
    ASSERT_TRUE(hero && hero->pet);
    // A pet known only as data would pass the check above. The node shows that it is also part of
    // the scene.
    EXPECT_TRUE(hero->pet->node);
}

// The list of heroes repeats its first entry as its fourth, so heroes 1 and 4 are of one kind and
// share a Mark, though their ids differ.
TEST(TeamDefence, OfTwoLikeHeroesOnlyOneStandsAtAPost) {
    constexpr int First = 1, Twin = 4;
    Game game;
    arm(game.player(), {1, 4, 6, 1});
    game.enterCity();
    game.run(0.5f);
    planNightWatch();
    TeamDefendFrame::m_pThis->Show(nullptr);
    TeamDefendFrame::m_pThis->ChangeTab(3);
    GuardPlayer* guard = GetGuardPlayer();
    // The twin takes every hero post in the plan, so the first hero finds no post without him.
    for (const auto& [id, building] : guard->GetBuildingList())
        if (building->Is(Building_HeroPost)) guard->Post(id, Twin);
    const Hero* first = guard->GetHeroById(First);
    ASSERT_TRUE(first);
    // The second argument names whose place would be taken. With 0 nobody goes and the twin is in
    // the way; with the Mark that both share, the twin himself would make room.
    EXPECT_FALSE(guard->MayServe(*first, 0));
    EXPECT_TRUE(guard->MayServe(*first, first->info->Mark)) << "he may take the other's place";
}

// The client has already asked to leave when the messages of a battle reach it. It must ignore
// them, or it would load a battle without its player.
TEST_F(TeamDefend, WhoeverHasJustLeftTheRoomIsNotTakenIntoItsBattle) {
    // They are static so that the lambda can use them without capturing them.
    static constexpr u16 Leave = 2711, Start = 2724, Begin = 2725;
    planNightWatch();
    open();
    game.server->answer(Leave, [](sample::Client& client, const Message& request) {
        client.send(Message(Start, 16));  // the server sent these before it heard that the player leaves
        client.send(Message(Begin, 20));
        // The usual answer still follows, so the server really takes him out of the room.
        sample::answers().at(Leave)(client, request);
    });
    tap("TeamDefendFrame", "#CreateCanvs");
    ASSERT_TRUE(isInRoom());
    tap("TeamDefendFrame", "BtnClose");
    game.run(1);
    ASSERT_TRUE(isShown("TeamDefendFrame"));
    EXPECT_TRUE(isVisible("DungeonSelectCanvas"));
}

// Only the start is received, without the message that begins the battle in the test above. The
// client sets off and must find its way home when nothing follows.
TEST_F(TeamDefend, ABattleThatIsLostOnItsWayLeadsHome) {
    constexpr u16 Start = 2724;
    planNightWatch();
    open();
    tap("TeamDefendFrame", "#CreateCanvs");
    ASSERT_TRUE(isInRoom());
    game.receive(Message(Start, 16));
    ASSERT_TRUE(game.enter(State_HomeCity));
    // The state alone doesn't show that the city can be used again; its main frame has to be there
    // too.
    EXPECT_TRUE(game.runUntil([&] { return isShown("GameFrame"); }));
}

// The whole way with a room of his own. Entries are read from the client and the reward from the
// server, so both sides have to agree that the battle took place.
TEST_F(TeamDefend, AMadeRoomFillsAndBringsAReward) {
    planNightWatch();
    open();
    const int before = entries(), fame = sample::amount(*game.server->player(), sample::Reputation);
    tap("TeamDefendFrame", "#CreateCanvs");
    ASSERT_TRUE(isInRoom());
    tap("TeamDefendFrame", "RoomCanvas.BtnCanvas.BtnRotate");
    ASSERT_TRUE(game.runUntil([&] { return isHere(2); })) << "neighbours come";
    tap("TeamDefendFrame", "#BeginBattleCanvs");
    ASSERT_TRUE(game.enter(State_TeamDefendBattle));
    // The battle costs the entry, not the room: making one leaves the number as it is, as the test
    // of refusals below shows.
    EXPECT_EQ(entries(), before - 1);
    ASSERT_TRUE(game.runUntil([&] { return isShown("TeamDungeonBattleReportFrame"); }));
    game.run(1);
    EXPECT_GT(sample::amount(*game.server->player(), sample::Reputation), fame);

    tap("TeamDungeonBattleReportFrame", "#ReBtn");
    ASSERT_TRUE(game.runUntil([&] { return isInRoom(); })) << "the same stage once more";
    tap("TeamDefendFrame", "BtnClose");
    EXPECT_TRUE(isVisible("DungeonSelectCanvas"));
    tap("TeamDefendFrame", "BtnClose");
    EXPECT_FALSE(isShown("TeamDefendFrame"));
    EXPECT_EQ(Game::state(), State_HomeCity);
}

// The finger goes down on the cross of seat 1, its player leaves, the next one moves up, and then
// the finger lifts. Nobody may be removed by that, because the press was meant for someone who is
// gone.
TEST_F(TeamDefend, APressRemovesNobodyWhoMovesUpUnderIt) {
    constexpr const char* Cross = "#PlayerCanvas.Player_1.CanvasBattePower.ImgClose";
    constexpr u16 Left = 2712, Remove = 2720;
    planNightWatch();
    open();
    tap("TeamDefendFrame", "#CreateCanvs");
    // With seat 2 taken there is someone who can move up to seat 1.
    ASSERT_TRUE(game.runUntil([&] { return isHere(2); })) << "neighbours come";
    tap("TeamDefendFrame", "#PlayerCanvas.Player_1.CanvasOpen");
    const Json::Value* room = sample::TeamRooms::of(true).roomOf(*game.server, game.server->player()->user);
    ASSERT_TRUE(room);
    // Takes away what has been sent so far, so that the counts below begin at zero.
    game.sent();
    game.press(game.middle(game.control("TeamDefendFrame", Cross)));
    // Only the client hears that this member has left. The server keeps users as text, while the
    // message carries a 64-bit number at byte 16.
    game.receive(Message(Left, 32).set<i64>(16, std::stoll((*room)["members"][1]["user"].asString())));
    game.lift();
    game.run(0.1f);
    EXPECT_EQ(std::ranges::count(game.sent(), Remove), 0);
    tap("TeamDefendFrame", Cross);
    EXPECT_EQ(std::ranges::count(game.sent(), Remove), 1) << "a new press means who is there now";
}

TEST_F(TeamDefend, ALineTakenUpUnderAnotherScreenLeavesItOpen) {
    planNightWatch();
    open();
    tap("TeamDefendFrame", "#CreateCanvs");
    ASSERT_TRUE(game.runUntil([&] { return isInRoom(); }));
    ASSERT_NO_FATAL_FAILURE(takeUpLineUnderTheMap(game));
    EXPECT_TRUE(isInRoom());
}

// Four places, a leader and an invited friend who is there but doesn't answer. Two of the three
// neighbours may come in, which makes 3 members, and the fourth place stays free for the friend.
TEST_F(TeamDefend, NeighboursLeaveAPlaceForAFriendWhoIsInvited) {
    planNightWatch();
    open();
    tap("TeamDefendFrame", "#CreateCanvs");
    ASSERT_TRUE(isInRoom());
    sample::Client& leader = *game.server->player();
    const Friend guest(game, "Guest");
    // True stands for the rooms of the Night Watch; the Team Dungeon's tests use false.
    sample::TeamRooms& rooms = sample::TeamRooms::of(true);
    for (const std::string& user : {guest.user(), std::string("9001"), std::string("9004"), std::string("9007")})
        rooms.invite(leader, user);
    game.run(12);
    const Json::Value* room = rooms.roomOf(*game.server, leader.user);
    ASSERT_TRUE(room);
    EXPECT_EQ((*room)["members"].size(), 3u);
}

TEST_F(TeamDefend, WhatIsRefusedCostsNothingAndCanBeTriedAgain) {
    planNightWatch();
    const int before = entries();
    open();
    // Each row holds a request, the message that answers it and the code of the refusal: 2713
    // makes a room and is refused by 2714 with 6, and 2700 joins the queue and is refused by 2701
    // with 8.
    for (const auto& [id, at, code] : {std::tuple(2713, 2714, 6), {2700, 2701, 8}}) {
        SCOPED_TRACE(id);
        game.server->answer(u16(id), [=](sample::Client& client, const Message&) {
            client.send(Message(u16(at), 956).set<u8>(4, u8(code)).set<i64>(8, std::stoll(client.user)));
        });
        tap("TeamDefendFrame", id == 2713 ? "#CreateCanvs" : "#JionCanvs");
        EXPECT_FALSE(isInRoom());
        // The usual answer is put back, because the same button has to work once the refusals are
        // over.
        game.server->answer(u16(id), sample::answers().at(u16(id)));
    }
    // From here on come numbers that no button would send: stages, areas and kinds out of range, a
    // room of -1, and the player removing himself. None of them may bring him into a room.
    for (int stage : {0, 9, 65535}) RequestTeamDefendCreateRoom(stage, {}, false);
    for (int area : {0, 16, 255}) RequestTeamDefendChangePosition(area);
    RequestTeamDefendAgreeInvitePlayer(-1, 11, {});
    RequestTeamDefendKickPlayer(GetUserId());
    RequestTeamDefendBuildingLevelUp(200, 0);
    game.run(1);
    EXPECT_FALSE(isInRoom());
    sample::SlowLine::seconds = 2;
    tap("TeamDefendFrame", "#CreateCanvs");
    ASSERT_TRUE(game.runUntil([&] { return isInRoom(); }));
    sample::SlowLine::seconds = 0;
    // Two refusals, the odd requests and a room that was made have all cost nothing.
    EXPECT_EQ(entries(), before);
    game.receive(Message(2721, 24).set<i64>(16, GetUserId()));
    game.run(0.1f);
    EXPECT_FALSE(isInRoom()) << "whoever is removed has left";
}

TEST_F(TeamDefend, WhoDoesntWantToWaitGoesAtOnceAlsoFromTheAlliancesDomain) {
    planNightWatch();
    game.player()["money"] = 1'000'000;
    // The server's own handler is called as if the player had sent the request, which spares the
    // test the way through the alliance's screens. The client learns of it a little later, hence
    // the wait for IsMember.
    sample::answers().at(2204)(*game.server->player(),
                               Message(2204, 310).text(16, 31, "Lamp Lighters").text(48, 255, "Hello").set<u8>(308, 1));
    ConsortiaPlayer* domain = GetConsortiaPlayer();
    ASSERT_TRUE(game.runUntil([=] { return domain->IsMember(); }));
    domain->GoToDomain(domain->GetConsortiaMySelf());
    ASSERT_TRUE(game.runUntil([=] { return domain->IsLoaded(); }));
    game.run(1);
    open();
    tap("TeamDefendFrame", "#JionCanvs");
    ASSERT_FALSE(isInRoom());
    // Joining alone leaves him waiting. The tick brings him into a room at once, without any time
    // passing between the tap and the check.
    tap("TeamDefendFrame", "#CanvasBattleAuto.CheckBtn");
    EXPECT_TRUE(isInRoom());
    ASSERT_TRUE(game.enter(State_TeamDefendBattle));
    ASSERT_TRUE(game.runUntil([&] { return isShown("TeamDungeonBattleReportFrame"); }));
    tap("TeamDungeonBattleReportFrame", "#ExitBtn");
    // He came from the alliance's domain, so that is where the battle must lead back to, and not
    // to the city.
    EXPECT_EQ(Game::state(), State_AllianceDomain);
}

TEST_F(TeamDefend, WhoLeavesForGoodFindsHisRewardInTheMailAndGoesAgain) {
    planNightWatch();
    open();
    tap("TeamDefendFrame", "#JionCanvs");
    ASSERT_TRUE(game.enter(State_TeamDefendBattle));
    game.run(2);
    // Counted after the battle has begun, so that the difference shows only what leaving it
    // brings.
    const size_t letters = game.player()["letters"].size();
    ASSERT_NO_FATAL_FAILURE(reconnect(game));
    game.run(1);
    EXPECT_EQ(game.player()["letters"].size(), letters + 1);
    open();
    tap("TeamDefendFrame", "#JionCanvs");
    ASSERT_TRUE(game.enter(State_TeamDefendBattle));
    ASSERT_TRUE(game.runUntil([&] { return isShown("TeamDungeonBattleReportFrame"); }));
    // The second battle ends before his eyes and pays in the report, so no further letter may
    // come.
    EXPECT_EQ(game.player()["letters"].size(), letters + 1);
}

// Some battles lead straight home. The next one must begin all the same.
TEST_F(TeamDefend, BeginsAlsoAfterABattleElsewhere) {
    planNightWatch();
    my<Player_Attack>()->VisitPlayer(9001, Entrance_None);
    ASSERT_TRUE(game.enter(State_Visit));
    GameStateMgr::GoHome();
    game.run(1);
    // The server says that the player is still in a battle.
    game.receive(Message(4602, 12).set<u8>(8, 1).set<u8>(10, sample::SceneBattle));
    open();
    tap("TeamDefendFrame", "#JionCanvs");
    EXPECT_TRUE(game.enter(State_TeamDefendBattle));
    // The message above spoke of a scene battle. That mode must be over when the defence begins.
    EXPECT_FALSE(SceneBattleInterface::Instance()->GetSceneBattleMode());
}

// No plan is needed for this: a kind of building is improved, not one that stands on the ground.
TEST_F(TeamDefend, ABetterBuildingCostsWhatIsShownAndTakesItsTime) {
    constexpr u16 Arrows = 8;
    for (sample::E_Kind kind : {sample::Money, sample::Crystal}) sample::change(*game.server->player(), kind, 50'000);
    // The purse was changed on the server, and the client needs a moment to hear of it before it
    // judges what he can pay.
    game.run(0.1f);
    open();
    // Read after the gift and before the tap, so that the difference is the price alone. It must
    // equal the gold that the table names for level 2.
    const i64 before = sample::amount(*game.server->player(), sample::Money);
    tap("TeamDefendFrame", "#CanvasBuild.ItemCanvas0.LvlUpImg");
    game.run(0.5f);
    tap("BuildUpgradeFrame", "CanvasMain.CanvasDefen.CanvasUp");
    EXPECT_EQ(before - sample::amount(*game.server->player(), sample::Money),
              StaticDB::GetTeamDefendBuildingLvlUp(Arrows, 2)->gold);
    ASSERT_TRUE(GetGuardPlayer()->GetImproved());
    const auto timeLeft = [this] {
        return game.text("BuildUpgradeFrame",
                         "CanvasMain.CanvasProperty.HeroPropertyListBox.CanvasContent.CanvasCell3.Label");
    };
    const std::string atFirst = timeLeft();
    game.run(3);
    // The label must count down while the frame stays open, so the same text after 3 seconds would
    // mean that it stands still.
    EXPECT_NE(timeLeft(), atFirst);
    // With the 3 seconds from before, 68 have passed, and the work on level 2 must be done by
    // then.
    game.run(65);
    EXPECT_FALSE(GetGuardPlayer()->GetImproved());
    EXPECT_EQ(GetGuardPlayer()->GetKinds().at(Arrows)->level, 2);
}

TEST_F(TeamDefend, NeighboursAskAVictorAlong) {
    planNightWatch();
    game.player()["teamDefend"]["claimed"] = 1;
    game.player()["teamDefend"]["stage"] = 11;
    Player_Invitations* invitations = my<Player_Invitations>();
    const auto isAsked = [&] { return !invitations->GetTeamDefendInvitations().empty(); };
    // Neighbours ask at a time of their own. The loop gives them up to 8 minutes of game time and
    // stops at the first invitation.
    for (int minute = 0; minute < 8 && !isAsked(); ++minute) game.run(60);
    ASSERT_TRUE(isAsked());
    EXPECT_TRUE(FightingInvitationFrame::JoinDefence(invitations->GetTeamDefendInvitations()[0], nullptr));
    ASSERT_TRUE(game.runUntil([&] { return isInRoom(); }));
    game.run(0.5f);
    EXPECT_FALSE(isAsked()) << "it has been answered";
    EXPECT_TRUE(game.enter(State_TeamDefendBattle));
}

// After the reward the line breaks, and the client reports the end of the battle again. The server
// must not pay a second time, and the report must still lead back to the frame.
TEST_F(TeamDefend, ALineTakenUpAfterTheBattleBringsNothingTwice) {
    planNightWatch();
    open();
    tap("TeamDefendFrame", "#JionCanvs");
    ASSERT_TRUE(game.enter(State_TeamDefendBattle));
    ASSERT_TRUE(game.runUntil([&] { return isShown("TeamDungeonBattleReportFrame"); }));
    const i64 fame = sample::amount(*game.server->player(), sample::Reputation);
    ASSERT_NO_FATAL_FAILURE(missHeartbeat(game));
    RequestFinishBattle(0, 0);
    game.run(1);
    EXPECT_EQ(sample::amount(*game.server->player(), sample::Reputation), fame) << "rewards come once";
    tap("TeamDungeonBattleReportFrame", "#ExitBtn");
    EXPECT_TRUE(isShown("TeamDefendFrame"));
    EXPECT_FALSE(isShown("TeamDungeonBattleReportFrame"));

    tap("TeamDefendFrame", "#JionCanvs");
    ASSERT_TRUE(game.enter(State_TeamDefendBattle)) << "once more";
    // Player_Battle outlives a single battle, so heroes left over from the first one would make
    // this number larger than 1.
    EXPECT_EQ(my<Player_Battle>()->GetBattleHeroes().size(), 1u) << "those of the last base are gone";
}

// ---- two games

static void defendAlong(Game& game) {
    // This is the second player's side, which runs in a game of its own. He follows the first
    // invitation, waits until the room counts him in, and needs no further tap to come into the
    // battle.
    game.enterCity();
    planNightWatch();
    Player_Invitations* invitations = my<Player_Invitations>();
    ASSERT_TRUE(game.runUntil([&] { return !invitations->GetTeamDefendInvitations().empty(); }));
    EXPECT_TRUE(FightingInvitationFrame::JoinDefence(invitations->GetTeamDefendInvitations()[0], nullptr));
    ASSERT_TRUE(game.runUntil([] { return TeamDefendFrame::m_pThis->IsJion(GetUserId()); }));
    ASSERT_TRUE(game.enter(State_TeamDefendBattle));
    ASSERT_TRUE(game.runUntil([&] { return std::ranges::count(game.screens(), "TeamDungeonBattleReportFrame") > 0; }));
}

TEST(TwoGames, DefendOneBase) {
    Visitor visitor(defendAlong);
    Game game;
    std::string other;
    // The account is made before its player comes, so that his heroes can be prepared as well. Its
    // id is written to `other`.
    game.server->account("device-2", &other);
    arm(game.player());
    arm(game.server->player(other));
    game.enterCity();
    planNightWatch();
    TeamDefendFrame::m_pThis->Show(nullptr);
    game.run(0.5f);
    game.tap("TeamDefendFrame", "#CreateCanvs");
    game.run(0.5f);
    visitor.come(game);
    // The counter lives in the lambda, which is why it is mutable. The first call invites, and
    // then every thousandth does, until the other player is in the room.
    ASSERT_TRUE(game.runUntil([&, frames = 0]() mutable {
        if (frames++ % 1000 == 0)  // invitations are lost while the other player is on the way into the city
            my<Player_Invitations>()->InviteTeamDefend(std::stoll(other));
        return TeamDefendFrame::m_pThis->IsJion(std::stoll(other));
    }));
    game.tap("TeamDefendFrame", "#BeginBattleCanvs");
    ASSERT_TRUE(game.enter(State_TeamDefendBattle));
    // The server belongs to this game, so the game has to go on until the visitor is through with
    // his part.
    ASSERT_TRUE(game.runUntil([&] { return visitor.hasLeft(); }));
}
