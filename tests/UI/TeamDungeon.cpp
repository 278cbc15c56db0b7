// The Team Dungeon, for four players: from the battle hall to the reward, and once more. By touches.
#include <regex>

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Coop/Player_Coop.h"
#include "Classes/Logic/Friends/Player_Invitations.h"
#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Net/NetCenter/InvitationHandler.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/Net/NetCenter/TeamDungeonHandler.h"
#include "Classes/UI/Campaign/DungenMainNewFrame.h"
#include "Classes/UI/Chat/ChatTabs.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "Classes/UI/Coop/TeamDungeonBattleReportFrame.h"
#include "Classes/UI/Coop/TeamDungeonFrame.h"
#include "Classes/UI/Friends/FightingInvitationFrame.h"
#include "battle/SceneBattleProcessor.h"
#include "engine/Files.h"
#include "sample/server/Purse.h"
#include "sample/server/SlowLine.h"
#include "sample/server/TeamRooms.h"
#include "tests/UI/BattlesByTouch.h"
#include "tests/UI/CoveredRoom.h"
#include "tests/UI/NightWatchPlan.h"
#include "tests/support/Cover.h"
#include "tests/support/Friend.h"
#include "tests/support/Heroes.h"
#include "tests/support/Package.h"
#include "tests/support/Visitor.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ScrollViewEx.h"

using sample::Message;

namespace {

// Puts all heroes of the player into the first of three teams. The resize gives each team its full
// length: free positions become 0, and heroes beyond the last position drop out. UpdateTeam gets a
// bare pointer, so all three teams must be there, even the empty ones. It reads the hero list of
// the main player and therefore works only after the login.
void chooseTeam() {
    std::array<CHeroTeamMgr::Team, 3> teams;
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList()) teams[0].push_back(int(id));
    for (CHeroTeamMgr::Team& team : teams) team.resize(CHeroTeamMgr::Positions);
    CHeroTeamMgr::m_pThis->UpdateTeam(Team_Dungeon, teams.data(), true);
    CHeroTeamMgr::m_pThis->SetTeamDungeonTeam(1);
}

// Each test starts in the city with heroes and a chosen team, since the battles here are fought
// with that team. Two ways lead into a room: by taps, where the sample server's neighbours fill
// it, or by meetMira, which seats a second connected player on the server's side. The server's
// rooms are at hand in `rooms`, so a test can compare what the client shows with what the server
// holds, or let something happen that no tap causes.
struct TeamDungeon : BattlesByTouch {
    void SetUp() override {
        arm(game.player());
        ASSERT_NO_FATAL_FAILURE(enter());
        chooseTeam();
    }
    void open() {
        TeamDungeonFrame::m_pThis->Show();
        game.run(0.5f);
    }
    int entries() { return Player_Coop::m_pThis->GetEntries(Coop_Dungeon, false); }
    bool isVisible(std::string_view path) { return game.control("TeamDungeonFrame", path)->isVisible(); }
    // Takes the last control in the room's tab of the chat and reads the label inside it. There
    // has to be at least one line already.
    std::string newestLine() {
        const std::string view = std::string("#CanvasChat.") + InfoOf(ChatTab_Room).view;
        const auto* lines = dynamic_cast<D_ScrollViewEx*>(game.control("ChatFrame", view));
        auto* line = dynamic_cast<D_Canvas*>(lines->GetContent()->GetControls().back().get());
        return line->Get<D_Label>("CanvasContent.LabelContent")->GetText();
    }
    // As in the other mode, the frame is asked before the canvas, and both have to be visible.
    bool isInRoom() { return isShown("TeamDungeonFrame") && isVisible("RoomCanvas"); }
    sample::Client& own() { return *game.server->player(); }
    // Makes a room and seats both players in it by calling the server directly, so neither needs a
    // tap or an invitation. The flag decides who leads. What comes back is Mira's record on the
    // server, which stays readable after her connection is gone.
    Json::Value& meetMira(bool sheLeads = false) {  // in a room of theirs
        constexpr int Stage = 11;
        // A Mira from an earlier round is replaced, so a test may call this in a loop.
        mira.emplace(game, "Mira");
        Json::Value& hers = game.server->player(mira->user());
        arm(hers);
        Json::Value team;
        // Each entry is a pair of hero and position: hero 1 at 0, hero 2 at 1, up to hero 5 at 4.
        // Both players bring the same team.
        for (int hero = 0; hero < 5; ++hero) {
            team[hero][0] = hero + 1;
            team[hero][1] = hero;
        }
        sample::Client &leader = sheLeads ? mira->client() : own(), &guest = sheLeads ? own() : mira->client();
        EXPECT_EQ(rooms.create(leader, Stage, team), sample::TeamRooms::Fine);
        // The guest needs the number of the room, which is looked up through its leader.
        EXPECT_EQ(rooms.agree(guest, (*rooms.roomOf(*game.server, leader.user))["id"].asInt(), team),
                  sample::TeamRooms::Fine);
        // The client hears of its room only while the game runs.
        game.run(0.5f);
        return hers;
    }
    // Ends her connection and waits until the server counts one player. Without the wait, a test
    // would go on while the server still takes her for present.
    void loseMira() {
        mira->heard();
        mira.reset();
        ASSERT_TRUE(game.runUntil([&] { return game.server->players().size() == 1; }));
    }
    sample::TeamRooms& rooms = sample::TeamRooms::of(false);
    std::optional<Friend> mira;
};

}  // namespace

// The whole way by touches: a room, neighbours, the battle, the reward, and the same room again.
// Entries come from the client and the reward from the server's record.
TEST_F(TeamDungeon, AMadeRoomFillsAndBringsAReward) {
    open();
    const int before = entries(), fame = sample::amount(*game.server->player(), sample::Reputation);
    tap("TeamDungeonFrame", "#CreateCanvs");
    ASSERT_TRUE(isInRoom());
    ASSERT_TRUE(game.runUntil([&] {
        return game.control("TeamDungeonFrame", "#PlayerCanvas.Player_2.CanvasHead")->isVisible();
    })) << "neighbours come";
    tap("ChatFrame", "#Handle.Tip");
    EXPECT_TRUE(ChatFrame::m_pThis->IsTabShown(ChatTab_Room));
    // The chat is folded again and gets a second to move away before the next tap goes to the
    // frame beneath.
    ChatFrame::m_pThis->DoExpand(false);
    game.run(1);
    tap("TeamDungeonFrame", "#BeginBattleCanvs");
    ASSERT_TRUE(game.enter(State_TeamDungeon));
    EXPECT_EQ(entries(), before - 1);
    // A set keeps equal places once: if two of ten heroes stood on the same point, it would hold
    // nine and differ from the number of heroes.
    std::set<std::pair<int, int>> places;
    const auto heroes = SceneBattleProcessor::Instance()->GetAttackHeroList();
    for (const CBaseObject* hero : heroes) places.emplace(hero->getPosition().x, hero->getPosition().y);
    EXPECT_EQ(places.size(), heroes.size()) << "nobody hides another";
    game.run(3);
    EXPECT_GT(SceneBattleProcessor::Instance()->GetAttackHeroList().size(), 10u);
    ASSERT_TRUE(game.runUntil([&] { return isShown("TeamDungeonBattleReportFrame"); }));
    game.run(1);
    EXPECT_TRUE(game.control("TeamDungeonBattleReportFrame", "RewardCanvas.FirstReward")->isVisible());
    EXPECT_GT(sample::amount(*game.server->player(), sample::Reputation), fame);

    tap("TeamDungeonBattleReportFrame", "#ReBtn");
    ASSERT_TRUE(game.runUntil([&] { return isInRoom(); })) << "the same room once more";
    EXPECT_EQ(Game::state(), State_HomeCity);
    // The first touch leaves the room for the choice of stages, and only the second closes the
    // frame.
    tap("TeamDungeonFrame", "BtnClose");
    EXPECT_TRUE(isVisible("DungeonSelectCanvas"));
    tap("TeamDungeonFrame", "BtnClose");
    EXPECT_FALSE(isShown("TeamDungeonFrame"));
}

// The room is covered twice. The first time nothing happens to it, and its chat must still work;
// the second time he is sent out while he can't see it, and the frame must not come back with the
// old room.
TEST_F(TeamDungeon, ARoomIsUpToDateAfterAnotherScreenHasCoveredIt) {
    open();
    tap("TeamDungeonFrame", "#CreateCanvs");
    ASSERT_TRUE(game.runUntil([&] { return isVisible("#PlayerCanvas.Player_2.CanvasHead"); })) << "nobody else comes";
    DungenMainNewFrame::m_pThis->Show();
    game.run(0.5f);
    DungenMainNewFrame::m_pThis->Close(false);
    game.run(0.5f);
    tap("ChatFrame", "#Handle.Tip");
    EXPECT_TRUE(ChatFrame::m_pThis->IsTabShown(ChatTab_Room));
    const Hero* hero = GetMainPlayer()->GetHeroList().begin()->second;
    // The line carries only the hero's id and is marked as a hero. The chat has to turn the number
    // into the name in brackets.
    RequestChat(Chat_TeamDungeon, std::to_string(hero->id), -1, ChatLine_Hero);
    game.run(0.5f);
    EXPECT_EQ(newestLine(), "[" + std::string(GetTextInfo(hero->info->NameID)) + "]");
    ChatFrame::m_pThis->DoExpand(false);
    game.run(1);

    DungenMainNewFrame::m_pThis->Show();
    // This arrives while the other screen is on top, so the frame has to take note of it without
    // being visible.
    game.receive(Message(2611, 32).set<i64>(16, GetUserId()).set<u32>(28, 1));  // the room's leader sends him out
    game.run(0.5f);
    DungenMainNewFrame::m_pThis->Close(false);
    game.run(0.5f);
    EXPECT_TRUE(isVisible("DungeonSelectCanvas"));
}

// The ring is an effect on the list and not a control, so it is found by its tag; -1 means that
// there is none.
TEST_F(TeamDungeon, TheRingOfStagesIsThereAgainAfterAnotherScreen) {
    open();
    const auto isThere = [this] {
        return game.control("TeamDungeonFrame", "#DungeonGroupListCanvas")->getEffectTag(0) != -1;
    };
    ASSERT_TRUE(isThere());
    coverForAMoment(game);
    EXPECT_TRUE(isThere());
}

// First he leaves the queue and must not be seated, then he joins again and must be. A queue that
// simply never worked would pass the first half but not the second.
TEST_F(TeamDungeon, TheQueueFillsWithinSecondsAndCanBeLeft) {
    open();
    tap("TeamDungeonFrame", "#JionCanvs");
    EXPECT_TRUE(isVisible("#WaitingCanvas"));
    tap("TeamDungeonFrame", "#CancelJionCanvs");
    EXPECT_FALSE(isVisible("#WaitingCanvas"));
    // Long enough for a queue to find a room, so staying outside means that he was really taken
    // off it.
    game.run(6);
    ASSERT_FALSE(isInRoom()) << "he has left it";
    tap("TeamDungeonFrame", "#JionCanvs");
    ASSERT_TRUE(game.runUntil([&] { return isInRoom(); }));
    // Without a leader there is no button to begin with, so the battle must start when the room is
    // full.
    EXPECT_FALSE(isVisible("#BeginBattleCanvs")) << "nobody leads it";
    EXPECT_TRUE(game.runUntil(
        [&] { return game.control("TeamDungeonFrame", "#PlayerCanvas.Player_3.CanvasHead")->isVisible(); }));
    EXPECT_TRUE(game.enter(State_TeamDungeon)) << "so it begins by itself";
}

// The first round leaves the tick set when it closes the frame. The second round is the one that
// proves something: its queue must open without that tick. So `true` has to come first.
TEST_F(TeamDungeon, ANewQueueBeginsWithoutTheTickOfTheLastOne) {
    for (bool wasTicked : {true, false}) {
        open();
        tap("TeamDungeonFrame", "#JionCanvs");
        ASSERT_TRUE(isVisible("#WaitingCanvas"));
        EXPECT_FALSE(isVisible("#CanvasBattleAuto.CheckBtn.ImgChk"));
        TeamDungeonFrame::m_pThis->SetBattleAuto(wasTicked, 1);
        TeamDungeonFrame::m_pThis->Close(false);
        game.run(0.5f);
    }
}

// The map moves up and down all the time, so its height is compared with a margin of 2. Five
// visits make a small error visible: if each moved it by 1, it would be 5 away at the end.
TEST_F(TeamDungeon, TheMapFloatsInItsPlaceHoweverOftenHeComes) {
    const auto height = [this] { return game.control("TeamDungeonFrame", "RoomCanvas.MapCanvas")->getPositionY(); };
    open();
    const float first = height();
    for (int visit = 0; visit < 5; ++visit) {
        TeamDungeonFrame::m_pThis->Close(false);
        open();
    }
    EXPECT_NEAR(height(), first, 2);
}

// Messages may cross: the server has sent something about the queue before it hears that he
// leaves. Both answers here send such a message first and then do the usual thing.
TEST_F(TeamDungeon, WhoeverHasLeftTheQueueHearsNoMoreOfIt) {
    open();
    game.server->answer(2602, [](sample::Client& client, const Message& request) {
        client.send(Message(2601, 17).set<u8>(5, 2));  // the server sent this before it heard that the player leaves
        sample::answers().at(2602)(client, request);
    });
    tap("TeamDungeonFrame", "#JionCanvs");
    ASSERT_TRUE(isVisible("#WaitingCanvas"));
    tap("TeamDungeonFrame", "#CancelJionCanvs");
    EXPECT_FALSE(isVisible("#WaitingCanvas"));

    game.server->answer(2610, [](sample::Client& client, const Message& request) {
        // A room with number 7 for stage 11, offered to someone who is already on his way out.
        client.send(Message(2603, 266).set<i32>(16, 7).set<u16>(264, 11));  // the server sent this, too
        sample::answers().at(2610)(client, request);
    });
    // With a slow line he closes the frame before the server has answered that he is in the queue.
    sample::SlowLine::seconds = 2;
    tap("TeamDungeonFrame", "#JionCanvs");
    tap("TeamDungeonFrame", "BtnClose");
    game.run(10);
    sample::SlowLine::seconds = 0;
    EXPECT_FALSE(isShown("TeamDungeonFrame")) << "no room is found for him any more";
}

// A new day closes the frame even from inside a room, and with another player's view open on top
// of it.
TEST_F(TeamDungeon, ANewDayLeavesNobodyInARoom) {
    open();
    tap("TeamDungeonFrame", "#CreateCanvs");
    ASSERT_TRUE(isInRoom());
    RequesetRoomPlayerLineup(GetUserId());
    ASSERT_TRUE(game.runUntil([&] { return isVisible("LookPlayerCanvas"); }));
    // Clears what was sent before, so that the count at the end covers only what the new day
    // causes.
    game.sent();
    TeamDungeonFrame::m_pThis->RespInitdailyData();
    game.run(0.5f);
    EXPECT_FALSE(isShown("TeamDungeonFrame"));
    // Exactly one: with none the server would keep him in the room, and a second would ask to
    // leave a room he is no longer in.
    EXPECT_EQ(std::ranges::count(game.sent(), 2610), 1);
}

TEST_F(TeamDungeon, WhoeverLosesTheLineLeavesTheQueue) {
    open();
    tap("TeamDungeonFrame", "#JionCanvs");
    ASSERT_TRUE(isVisible("#WaitingCanvas"));
    game.server->answer(2602, nullptr);  // a device that is switched off doesn't tell the server that its player leaves
    // The client begins anew while the server has heard no farewell, so the lost line alone must
    // take him off the queue.
    ASSERT_NO_FATAL_FAILURE(reconnect(game));
    game.run(5);
    EXPECT_FALSE(isShown("TeamDungeonFrame")) << "no room is found for him any more";
}

TEST_F(TeamDungeon, WhatIsRefusedCostsNothingAndCanBeTriedAgain) {
    const int before = entries();
    open();
    // Each row holds the request, its answer and the code of the refusal: 2612 makes a room and is
    // refused by 2613 with 10, and 2600 joins the queue and is refused by 2601 with 8.
    for (const auto& [id, at, code] : {std::tuple(2612, 2613, 10), {2600, 2601, 8}}) {
        SCOPED_TRACE(id);
        game.server->answer(u16(id), [=](sample::Client& client, const Message&) {
            client.send(Message(u16(at), 32).set<u8>(4, u8(code)));
        });
        tap("TeamDungeonFrame", id == 2612 ? "#CreateCanvs" : "#JionCanvs");
        EXPECT_FALSE(isInRoom());
        // Puts the usual answer back, since the same buttons must work after a refusal.
        game.server->answer(u16(id), sample::answers().at(u16(id)));
    }
    sample::SlowLine::seconds = 2;
    // Emptied here, so that only the two taps below are counted.
    game.sent();
    tap("TeamDungeonFrame", "#CreateCanvs");
    tap("TeamDungeonFrame", "#CreateCanvs");
    EXPECT_EQ(std::ranges::count(game.sent(), 2612), 1) << "a second tap waits for the answer";
    ASSERT_TRUE(game.runUntil([&] { return isInRoom(); }));
    sample::SlowLine::seconds = 0;
    EXPECT_EQ(entries(), before);
}

// While a request is under way the screen must not change what was asked for: the stage stays, the
// tabs are gone and the button rests. Both ways out are tried, a refusal and closing the frame.
TEST_F(TeamDungeon, TheStageThatHeAskedForStaysInSightUntilTheAnswer) {
    open();
    const auto stage = [&] { return game.text("TeamDungeonFrame", "#DungeonNameCanvas.LabelDungeonName"); };
    const std::string asked = stage();
    const auto mayCreate = [&] { return game.control("TeamDungeonFrame", "#CreateCanvs")->IsTouchEnable(); };
    // This answer stays in force for the whole test, so he never gets into a room.
    game.server->answer(2612, [](sample::Client& client, const Message&) {
        client.send(sample::Filled<MSG_RESP_ROOM_CREATE_ROOM>({.result = 9}));
    });
    sample::SlowLine::seconds = 2;
    tap("TeamDungeonFrame", "#CreateCanvs");
    // A tap on another stage during the wait must have no effect, or the screen would show a stage
    // that he didn't ask for.
    tap("TeamDungeonFrame", "#Dungeon_2");
    EXPECT_EQ(stage(), asked);
    EXPECT_FALSE(isVisible("#CanvasTabs"));
    EXPECT_FALSE(mayCreate());
    ASSERT_TRUE(game.runUntil(mayCreate)) << "he was refused";
    EXPECT_TRUE(isVisible("#CanvasTabs"));

    tap("TeamDungeonFrame", "#CreateCanvs");
    ASSERT_FALSE(mayCreate());
    // The answer is still on its way. A frame that remembered the wait would come back with a
    // button that can't be touched.
    TeamDungeonFrame::m_pThis->Close(false);
    open();
    EXPECT_TRUE(mayCreate()) << "he came back before the answer";
}

// The numbers go straight to the request functions, past the buttons that would never send them.
// The refusals come first, then the same functions with numbers that fit, so the test also shows
// that they work at all.
TEST_F(TeamDungeon, NumbersThatDoNotFitAreRefused) {
    const Json::Value before = game.player()["teamDungeon"];
    open();
    for (int dungeon : {0, 9, 65535}) RequestCreateRoom(dungeon, false);
    // 36 lies just above 35, which is accepted further down once he is in a room.
    for (int place : {1, 36, 255}) RequestTeamDungeonChangePos(place);
    RequestTeamDungeonAgreeInvite(-1, 11);
    RequestRoomKickPlayer(GetUserId());
    RequesetRoomPlayerLineup(77);
    game.run(1);
    EXPECT_FALSE(isInRoom());
    RequestCreateRoom(11, false);
    game.run(0.5f);
    ASSERT_TRUE(isInRoom());
    RequestTeamDungeonChangePos(1);  // the room has no such place
    // Sent right after the place that doesn't exist, so it also shows that the refusal doesn't
    // spoil the next request.
    RequestTeamDungeonChangePos(35);
    game.run(0.5f);
    EXPECT_EQ(game.text("TeamDungeonFrame", "RoomCanvas.MapCanvas.AttackCell35.LabelName"), GetMainPlayer()->GetName());
}

// The layout decides which control takes a tap on a place of the map. This test rewrites the file
// so that the cells do it and not the area around them, and moving must work all the same.
TEST_F(TeamDungeon, InALayoutTheCellsThemselvesMayTakeTheTaps) {
    constexpr const char *File = "ui/ui_1024_768/TeamDungeonNew.xml", *Cell = "RoomCanvas.MapCanvas.AttackCell35";
    std::string layout = engine::Files::instance()->read(File).value();
    // Takes the touch from the area and keeps everything that stands before it in the tag.
    layout = std::regex_replace(layout, std::regex(R"((Name="TouchArea"[^>]*) Touch="1")"), "$1");
    // Gives the touch to every cell with a number, such as AttackCell35.
    layout = std::regex_replace(layout, std::regex(R"((Name="AttackCell\d+"))"), "$1 Touch=\"1\"");
    const TestFolder other;
    other.write(File, layout);
    // The folder has to be searched before the frame opens, because that is when the layout is
    // read. It is taken out again right afterwards, so that other screens don't look there.
    engine::Files::instance()->addSearchPath(other.path());
    open();
    engine::Files::instance()->removeSearchPath(other.path());
    RequestCreateRoom(11, false);
    game.run(0.5f);
    ASSERT_TRUE(isInRoom());
    // The cell must be empty at first, or his name in it would say nothing about the tap.
    EXPECT_EQ(game.text("TeamDungeonFrame", std::string(Cell) + ".LabelName"), "");
    tap("TeamDungeonFrame", Cell);
    game.run(0.5f);
    EXPECT_EQ(game.text("TeamDungeonFrame", std::string(Cell) + ".LabelName"), GetMainPlayer()->GetName());
}

// The line breaks while the report is open, and the end of the battle is reported once more. The
// reward must stay the same, and the exit must still lead to the frame.
TEST_F(TeamDungeon, ALineTakenUpAfterTheBattleBringsNothingTwice) {
    open();
    tap("TeamDungeonFrame", "#JionCanvs");
    ASSERT_TRUE(game.enter(State_TeamDungeon));
    ASSERT_TRUE(game.runUntil([&] { return isShown("TeamDungeonBattleReportFrame"); }));
    // Read once the report is there, so it already contains the reward of this battle.
    const i64 fame = sample::amount(*game.server->player(), sample::Reputation);
    ASSERT_NO_FATAL_FAILURE(missHeartbeat(game));
    RequestFinishBattle(0, 0);
    game.run(1);
    EXPECT_EQ(sample::amount(*game.server->player(), sample::Reputation), fame) << "rewards come once";
    tap("TeamDungeonBattleReportFrame", "#ExitBtn");
    EXPECT_EQ(Game::state(), State_HomeCity);
    EXPECT_TRUE(isShown("TeamDungeonFrame"));
    EXPECT_FALSE(isShown("TeamDungeonBattleReportFrame"));
}

// He drops out in the middle of a battle, gets its reward as a letter and must be able to fight
// again at once. The second battle ends in a report, so the number of letters stays at one more.
TEST_F(TeamDungeon, WhoLeavesForGoodFindsHisRewardInTheMailAndGoesAgain) {
    open();
    tap("TeamDungeonFrame", "#JionCanvs");
    ASSERT_TRUE(game.enter(State_TeamDungeon));
    game.run(2);
    const size_t letters = game.player()["letters"].size();
    ASSERT_NO_FATAL_FAILURE(reconnect(game));
    game.run(1);
    EXPECT_EQ(game.player()["letters"].size(), letters + 1);
    EXPECT_EQ(entries(), 7);
    // The client has started over, so the team has to be chosen anew before the frame is opened.
    chooseTeam();
    open();
    tap("TeamDungeonFrame", "#JionCanvs");
    ASSERT_TRUE(game.enter(State_TeamDungeon));
    ASSERT_TRUE(game.runUntil([&] { return isShown("TeamDungeonBattleReportFrame"); }));
    EXPECT_EQ(game.player()["letters"].size(), letters + 1);
}

// Two ways to miss the end of one battle: Mira has lost her connection, and he walks out. Each
// must get exactly one letter.
TEST_F(TeamDungeon, WhoIsAwayOrLeavesFindsHisRewardInTheMail) {
    const Json::Value &hers = meetMira(), &his = own().player();
    const Json::Value& room = *rooms.roomOf(*game.server, own().user);
    rooms.ready(own());
    // The server notes when a battle begins, so a value above 0 means that it is running. Leaving
    // earlier would only be leaving a room.
    ASSERT_TRUE(game.runUntil([&] { return room["begun"].asInt64() > 0; }));
    ASSERT_NO_FATAL_FAILURE(loseMira());
    // The records are references that change with the server, so the numbers are copied before
    // anything happens.
    const size_t letters = hers["letters"].size(), hisLetters = his["letters"].size();
    rooms.leave(own());
    EXPECT_EQ(hers["letters"].size(), letters + 1);
    EXPECT_EQ(his["letters"].size(), hisLetters + 1);
}

// Mira loses the line, something happens or doesn't, and she comes back. If nothing did, she hears
// of the room and pays nothing; if the leader left, she hears that it is over, also for nothing;
// if the battle began, she hears of it and it costs her 1 entry.
TEST_F(TeamDungeon, WhoIsBackHearsWhatHasBecomeOfHisRoomAndPaysForItsBattle) {
    constexpr u16 TheRoom = 2603, HasLeft = 2611, Begins = 2623;
    const struct {
        std::function<void()> happens;
        u16 heard;
        int costs;
    } cases[] = {
        {[] {}, TheRoom, 0}, {[&] { rooms.leave(own()); }, HasLeft, 0}, {[&] { rooms.ready(own()); }, Begins, 1}};
    for (const auto& [happens, heard, costs] : cases) {
        meetMira();
        // Read while she is still connected. Her entries are looked up through her client, which
        // is a new one after her return.
        const int entries = rooms.entries(mira->client(), false);
        ASSERT_NO_FATAL_FAILURE(loseMira());
        happens();
        game.run(8);
        mira.emplace(game, "Mira");
        game.run(0.5f);
        // Exactly once: a message that came twice would be as wrong as one that is missing.
        EXPECT_EQ(std::ranges::count(mira->heard(), heard), 1) << heard;
        EXPECT_EQ(rooms.entries(mira->client(), false), entries - costs) << heard;
    }
}

TEST_F(TeamDungeon, ALineTakenUpUnderAnotherScreenLeavesItOpen) {
    meetMira(true);
    ASSERT_NO_FATAL_FAILURE(takeUpLineUnderTheMap(game));
    EXPECT_TRUE(isInRoom());
}

// A leader who is away keeps the room for a while, since a line may come back. Only after a long
// absence does the server close it for those who wait.
TEST_F(TeamDungeon, ARoomClosesWhenItsLeaderStaysAway) {
    meetMira(true);
    ASSERT_TRUE(isInRoom());
    ASSERT_NO_FATAL_FAILURE(loseMira());
    game.run(5);
    EXPECT_TRUE(isInRoom()) << "she may have lost the line for a moment";
    // Puts the server's clock 200 ahead without running the game that long. The old clock is
    // copied into the lambda; if it called `now` itself, it would call itself without end.
    game.server->now = [clock = game.server->now] { return clock() + 200; };
    EXPECT_TRUE(game.runUntil([&] { return !isInRoom(); }));
    EXPECT_FALSE(rooms.roomOf(*game.server, own().user));
    // Being thrown out would leave him without a room as well, so the text has to be checked to
    // tell the two apart.
    EXPECT_EQ(game.text("MsgInfoFrame", "MsgInfoCanvas2.Label"), GetTextInfo(34308)) << "nobody has thrown him out";
}

// The same invitation is sent twice and only the block differs, so the second round shows that
// nothing else held back the first. Kept away comes first, because an invitation that had arrived
// would still lie in the list.
TEST_F(TeamDungeon, NobodyIsInvitedByWhomHeKeepsAway) {
    auto* invitations = my<Player_Invitations>();
    meetMira(true);
    rooms.leave(own());
    for (bool isKeptAway : {true, false}) {
        Json::Value& kept = game.player()["blocked"];
        // The cast makes both branches void, as the two sides need one type.
        isKeptAway ? void(kept[mira->user()] = 1) : kept.removeMember(mira->user());
        rooms.invite(mira->client(), own().user);
        game.run(0.5f);
        EXPECT_EQ(invitations->GetRoomInvitations().empty(), isKeptAway);
    }
}

// Who goes again is told by another message who leads now. Until then the former leader does.
TEST_F(TeamDungeon, WhoGoesAgainDoesntMakeHimselfTheLeader) {
    constexpr i64 Leader = 9001;
    constexpr u16 Dungeon = 11;
    open();
    // The room is made up of messages alone, so the test decides who leads: 9001, while the player
    // himself is only a member.
    sample::Filled<MSG_RESP_ROOM_ENTER_ROOM> room({.room = 1});
    room->master = Leader;
    room->dungeon = Dungeon;
    room->members({.user = GetUserId(), .position = 1, .state = 1, .hero = 11});
    game.receive(room);
    ASSERT_EQ(TeamDungeonFrame::m_pThis->GetRoomMasterId(), Leader);
    // The report has to be open, because the answer to going again is what closes it.
    TeamDungeonBattleReportFrame::m_pThis->Show(MSG_RESP_ROOM_DUNGEON_RESULT{.stage = Dungeon});
    // The same message normally tells someone that he has made a room, and so leads it. With
    // isAgain set, it must leave the leader as he was.
    sample::Filled<MSG_RESP_ROOM_CREATE_ROOM> again({.isAgain = 1});
    again->room = 2;
    again->dungeon = Dungeon;
    game.receive(again);
    ASSERT_FALSE(isShown("TeamDungeonBattleReportFrame"));
    EXPECT_EQ(TeamDungeonFrame::m_pThis->GetRoomMasterId(), Leader);
    EXPECT_FALSE(isVisible("#BeginBattleCanvs"));
}

TEST_F(TeamDungeon, NeighboursAskAVictorAlongIntoARoomThatFillsAndBegins) {
    game.player()["teamDungeon"]["claimed"] = 1;
    game.player()["teamDungeon"]["stage"] = 11;
    Player_Invitations* invitations = my<Player_Invitations>();
    const auto isAsked = [&] { return !invitations->GetRoomInvitations().empty(); };
    // Up to 8 minutes in steps of one, since the neighbours choose their own time to ask.
    for (int minute = 0; minute < 8 && !isAsked(); ++minute) game.run(60);
    ASSERT_TRUE(isAsked());
    // The frame is already open at the choice of stages when he accepts, and it has to change to
    // the room.
    TeamDungeonFrame::m_pThis->Show();
    game.run(1);
    EXPECT_TRUE(FightingInvitationFrame::JoinTeamDungeon(invitations->GetRoomInvitations()[0], nullptr));
    ASSERT_TRUE(game.runUntil([&] { return isInRoom(); }));
    EXPECT_TRUE(game.enter(State_TeamDungeon));
}

// Also where the server of the other mode doesn't hear that he waits no more.
TEST_F(TeamDungeon, WhoFollowsAnInvitationIsInOneTeamOnly) {
    // Neighbours ask only victors along, so he gets a victory in both modes to be asked to both.
    for (const char* mode : {"teamDungeon", "teamDefend"}) {
        game.player()[mode]["claimed"] = 1;
        game.player()[mode]["stage"] = 11;
    }
    planNightWatch();
    Player_Invitations* invitations = my<Player_Invitations>();
    // Both must have arrived before he joins the queue, because each is used later to move him
    // from one mode to the other.
    ASSERT_TRUE(game.runUntil([&] {
        return !invitations->GetRoomInvitations().empty() && !invitations->GetTeamDefendInvitations().empty();
    }));
    open();
    // The dungeon's server stays unaware that he gives up waiting, so its queue goes on and finds
    // him a room. The client must turn that down by itself.
    game.server->answer(2602, nullptr);
    tap("TeamDungeonFrame", "#JionCanvs");
    ASSERT_TRUE(isVisible("#WaitingCanvas"));
    ASSERT_TRUE(FightingInvitationFrame::JoinDefence(invitations->GetTeamDefendInvitations()[0], nullptr));
    EXPECT_FALSE(isVisible("#WaitingCanvas"));
    ASSERT_TRUE(game.runUntil([] { return TeamDefendFrame::m_pThis->IsJion(GetUserId()); }));
    game.run(6);
    EXPECT_FALSE(TeamDungeonFrame::m_pThis->IsJion(GetUserId())) << "the queue would be full by now";
    EXPECT_TRUE(TeamDefendFrame::m_pThis->IsJion(GetUserId()));

    // Now the other way round: from a room of the Night Watch into one of the dungeon.
    ASSERT_TRUE(FightingInvitationFrame::JoinTeamDungeon(invitations->GetRoomInvitations()[0], nullptr));
    ASSERT_TRUE(game.runUntil([&] { return isInRoom(); }));
    EXPECT_FALSE(TeamDefendFrame::m_pThis->IsJion(GetUserId()));
    EXPECT_TRUE(game.enter(State_TeamDungeon));
}

// ---- two games

namespace {

// Both games call this with the other player's id. Each goes again from its report and waits for
// the other to be in the same room. The state is checked too, so that it counts only once the
// battle has been left for the city.
void meetAgain(Game& game, i64 other) {
    game.run(1);
    game.tap("TeamDungeonBattleReportFrame", "#ReBtn");
    EXPECT_TRUE(game.runUntil([=] {
        return Game::state() == State_HomeCity && TeamDungeonFrame::m_pThis->IsJion(other);
    })) << "whoever goes again comes into the same room";
}

// The second player's side, run in a game of its own: he accepts the first invitation, fights and
// goes again with his host.
void follow(Game& game) {
    game.enterCity();
    chooseTeam();
    Player_Invitations* invitations = my<Player_Invitations>();
    ASSERT_TRUE(game.runUntil([&] { return !invitations->GetRoomInvitations().empty(); }));
    EXPECT_TRUE(FightingInvitationFrame::JoinTeamDungeon(invitations->GetRoomInvitations()[0], nullptr));
    ASSERT_TRUE(game.runUntil([] { return TeamDungeonFrame::m_pThis->IsJion(GetUserId()); }));
    // Kept before the battle, as he needs to know afterwards whom to look for in the new room.
    const i64 host = TeamDungeonFrame::m_pThis->GetRoomMasterId();
    ASSERT_TRUE(game.enter(State_TeamDungeon));
    ASSERT_TRUE(game.runUntil([&] { return std::ranges::count(game.screens(), "TeamDungeonBattleReportFrame") > 0; }));
    EXPECT_GT(game.control("TeamDungeonBattleReportFrame", "RewardCanvas.IntegralReawrd")->isVisible(), 0);
    meetAgain(game, host);
}

}  // namespace

// This game makes the room, invites the visitor and begins. Both then go again on their own, in
// whatever order, and must meet in one room.
TEST(TwoGames, GoDownTogether) {
    Visitor visitor(follow);
    Game game;
    std::string other;
    game.server->account("device-2", &other);
    arm(game.player());
    // The visitor's record is filled before he comes, so that he has heroes when he chooses his
    // team.
    arm(game.server->player(other));
    game.enterCity();
    chooseTeam();
    TeamDungeonFrame::m_pThis->Show();
    game.run(0.5f);
    game.tap("TeamDungeonFrame", "#CreateCanvs");
    game.run(0.5f);
    visitor.come(game);
    // Invites at the first call and at every thousandth after it until he has joined. The counter
    // belongs to the lambda, hence mutable.
    ASSERT_TRUE(game.runUntil([&, frames = 0]() mutable {
        if (frames++ % 1000 == 0)  // invitations are lost while the other player is on the way into the city
            my<Player_Invitations>()->InviteTeamDungeon(std::stoll(other), 0);
        return TeamDungeonFrame::m_pThis->IsJion(std::stoll(other));
    }));
    game.tap("TeamDungeonFrame", "#BeginBattleCanvs");
    ASSERT_TRUE(game.enter(State_TeamDungeon));
    ASSERT_TRUE(game.runUntil([&] { return std::ranges::count(game.screens(), "TeamDungeonBattleReportFrame") > 0; }));
    meetAgain(game, std::stoll(other));
    // The visitor plays on this game's server and still has to find his host in the new room, so
    // this game must not end before he does.
    ASSERT_TRUE(game.runUntil([&] { return visitor.hasLeft(); }));
}
