// Modes in which teams fight side by side.
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Coop/GuardPlayer.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/MultiPveHandler.h"
#include "Classes/Net/NetCenter/TeamDungeonHandler.h"
#include "Classes/Net/NetCenter/TeamRoomHandler.h"
#include "Classes/UI/Coop/InviteMultiPveFrame.h"
#include "Classes/UI/Coop/MultiBattleFrame.h"
#include "Classes/UI/Coop/MultiPveReportFrame.h"
#include "Classes/UI/Coop/MultiPveRewardFrame.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "Classes/UI/Coop/TeamDungeonBattleReportFrame.h"
#include "Classes/UI/Coop/TeamDungeonFrame.h"
#include "desktop/studio/Shots.h"
#include "uitoolkit/D_Control.h"
#include "uitoolkit/D_ListBox.h"

// Sets up the dungeon teams and opens the frame. The other dungeon pictures build on this in a
// chain: makeRoom() starts from here, fightForDungeon() from the room, and the report from the
// battle.
static void showDungeons() {
    std::array<CHeroTeamMgr::Team, 3> teams;
    // Takes the first five heroes in the order of the list; with fewer, the team is just smaller.
    // The other two teams stay without heroes.
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        if (teams[0].size() < 5) teams[0].push_back(int(id));
    // Brings each team to the same length, with 0 in the places that have no hero.
    for (CHeroTeamMgr::Team& team : teams) team.resize(CHeroTeamMgr::Positions);
    // Only a pointer to the first team is passed, without a count, so the size of the array has to
    // match what UpdateTeam reads for Team_Dungeon.
    CHeroTeamMgr::m_pThis->UpdateTeam(Team_Dungeon, teams.data(), true);
    CHeroTeamMgr::m_pThis->SetTeamDungeonTeam(1);
    TeamDungeonFrame::m_pThis->Show();
    shots::play(0.5f);
}
static const Shot s_dungeons("TeamDungeonFrame", showDungeons);

static const Shot s_turning("TeamDungeonFrame.turned", [] {
    showDungeons();
    shots::tap(TeamDungeonFrame::m_pThis->GetControl("#Dungeon_1"));
    shots::play(1.5f);
});

// Creates a room with a tap and returns only after two waits, so that callers start from a room
// which a second player has joined.
static void makeRoom() {
    showDungeons();
    shots::tap(TeamDungeonFrame::m_pThis->GetControl("#CreateCanvs"));
    const auto isVisible = [](const char* path) {
        return shots::need(TeamDungeonFrame::m_pThis->GetControl(path))->isVisible();
    };
    shots::waitFor([=] { return isVisible("RoomCanvas"); });
    // The room shows up before the partner does, so the head of the second player needs a wait of
    // its own.
    shots::waitFor([=] { return isVisible("#PlayerCanvas.Player_2.CanvasHead"); });
}
static const Shot s_room("TeamDungeonFrame.room", makeRoom);

static const Shot s_team("TeamDungeonFrame.team", [] {
    makeRoom();
    // Asks for the line-up of the player's own user id. The canvas appears only when the answer
    // has come, hence the wait.
    RequesetRoomPlayerLineup(GetUserId());
    shots::waitFor([] { return shots::need(TeamDungeonFrame::m_pThis->GetControl("LookPlayerCanvas"))->isVisible(); });
    shots::play(0.5f);
});

// A room's countdown takes longer than an answer.
static void waitForBattle(E_Game_State state) {
    // Three waits in a row give the state three times as long as a single one. Once it is reached,
    // the remaining waits find their condition already met.
    for (int waits = 0; waits < 3; ++waits) shots::waitFor([=] { return GameLogic::m_pThis->GetState() == state; });
}

static void fightForDungeon() {
    makeRoom();
    shots::tap(TeamDungeonFrame::m_pThis->GetControl("#BeginBattleCanvs"));
    waitForBattle(State_TeamDungeon);
    shots::play(6);
}
static const Shot s_battle("BattleFrame.teamDungeon", fightForDungeon);

static const Shot s_report("TeamDungeonBattleReportFrame", [] {
    // The battle is really started, so that the report lies over it, but it isn't fought to the
    // end: the result below is made up and goes straight to the frame.
    fightForDungeon();
    MSG_RESP_ROOM_DUNGEON_RESULT result{};
    result.stage = 31;
    result.won = result.hasFirstReward = result.isMarked = 1;
    result.firstReward = 1;
    result.firstCount = 12;
    result.item = 4;
    result.itemCount = 2;
    result.points = 42;
    TeamDungeonBattleReportFrame::m_pThis->Show(result);
    shots::play(0.5f);
});

// ---- a base for a team

static D_Control* inDefence(const char* path) { return shots::need(TeamDefendFrame::m_pThis->GetControl(path)); }

// Plans a base the way a player would, by tapping entries of the build list, and then posts a
// hero. It is the starting point for all the pictures of this mode.
static void plan() {
    GameStateMgr::m_pThis->Init();  // clears what earlier pictures have left
    TeamDefendFrame::m_pThis->Show(nullptr);
    TeamDefendFrame::m_pThis->ChangeTab(3);
    shots::play(0.5f);
    for (const char* kind :
         {"ItemCanvas4", "ItemCanvas4", "ItemCanvas3", "ItemCanvas2", "ItemCanvas0", "ItemCanvas1"}) {
        shots::tap(inDefence(FormatText("#CanvasBuild.%s", {kind}).c_str()));
        // A pause after each tap lets the frame deal with one building before the next is asked
        // for. There are six taps, two of them for the same kind.
        shots::play(0.3f);
    }
    // The posts are found by type, as their ids are known only after the taps. Each post gets the
    // same first hero, so the player must own at least one.
    for (const auto& [id, building] : GetGuardPlayer()->GetBuildingList())
        if (building->Is(Building_HeroPost))
            GetGuardPlayer()->Post(id, shots::need(my<Player_Hero>()->GetFirstHero())->id);
    shots::play(0.5f);
}
static const Shot s_plan("TeamDefendFrame.plan", plan);

static const Shot s_moving("TeamDefendFrame.folded", [] {
    plan();
    TeamDefendFrame::m_pThis->ShowBuildList(false);
    shots::play(0.5f);
});

// Goes on from the plan to a room with a second player, as makeRoom() does for dungeons.
static void makeDefence() {
    plan();
    // The formation is saved before the plan is closed and the room created, so that the room is
    // made with this plan in place.
    TeamDefendFrame::m_pThis->SaveFormation();
    shots::tap(inDefence("BtnClose"));
    shots::play(0.5f);
    shots::tap(inDefence("#CreateCanvs"));
    shots::waitFor([] { return inDefence("RoomCanvas")->isVisible(); });
    shots::waitFor([] { return inDefence("#PlayerCanvas.Player_2.CanvasHead")->isVisible(); });
    shots::play(0.5f);
}
static const Shot s_defence("TeamDefendFrame.room", makeDefence);

static const Shot s_siege("BattleFrame.teamDefend", [] {
    makeDefence();
    shots::tap(inDefence("#BeginBattleCanvs"));
    waitForBattle(State_TeamDefendBattle);
    shots::play(9);
});

// ---- battles for two

static void showRooms() {
    MultiBattleFrame::m_pThis->Show(false);
    shots::play(0.5f);
}
static const Shot s_rooms("MultiBattleFrame", showRooms);

static const Shot s_lineUp("MultiBattleFrame.heroes", [] {
    showRooms();
    MultiBattleFrame::m_pThis->SetFrameTab(MultiBattle_Heroes);
    shots::play(0.5f);
    const auto* heroes = shots::need(MultiBattleFrame::m_pThis->Get<D_ListBox>("#HeroListBox"));
    // Taps cells 1 to 8 of the first row only. The count is checked before each tap, so an empty
    // list gives no taps, and the row is fetched anew each time, so that a list changed by a tap
    // is read as it then stands.
    for (int n = 1; n <= 8 && heroes->Count(); ++n)
        shots::tap(shots::need(heroes->Data(0))->GetControl(FormatText("CanvasCell%d", {n})));
    shots::play(0.5f);
});
static const Shot s_spells("MultiBattleFrame.spells", [] {
    showRooms();
    MultiBattleFrame::m_pThis->SetFrameTab(MultiBattle_Magics);
    shots::play(0.5f);
});
static const Shot s_spell("MultiBattleFrame.spell", [] {
    showRooms();
    MultiBattleFrame::m_pThis->SetFrameTab(MultiBattle_MagicInfo);
    shots::play(0.5f);
});
static const Shot s_rewards("MultiPveRewardFrame", [] {
    MultiPveRewardFrame::m_pThis->Show(true);
    shots::play(0.5f);
});
static const Shot s_invite("InviteMultiPveFrame", [] {
    InviteMultiPveFrame::m_pThis->Show(nullptr);
    // Hands the open frame an answer about a friend directly, without a request.
    InviteMultiPveFrame::m_pThis->RespFriendJoinRoom(false, 2002, "Pebble of Mill", 1250);
    shots::play(0.5f);
});

// Builds the reward list as the server would send it, lets the player take it in, and only then
// shows the result, since ShowResult gets no data itself.
static void win() {
    MSG_RESP_MPVE_REWARD_LIST list{};
    list.count = MSG_RESP_MPVE_REWARD_LIST::Room;
    const MultiPveReward rewards[] = {{4000, 0, 1, 0}, {2, 1, 5, 0},   {20, 0, 6, 0},
                                      {2, 11, 11, 1},  {3, 111, 5, 1}, {1, 3, 5, 0}};
    // The rewards are copied as raw bytes, starting at offset 18 of the buffer, so the layout of
    // MultiPveReward must be the one the handler reads. The message was zeroed, so whatever isn't
    // written stays 0.
    std::memcpy(list.bytes + 18, rewards, sizeof rewards);
    GetDungePlayer()->Server_MultiPve_RespRewardList(&list);
    MultiPveReportFrame::m_pThis->ShowResult();
}
static const Shot s_cards("MultiPveReportFrame", [] {
    win();
    shots::play(2);
});
// The same win as in s_cards, only seen later: after 7 instead of 2.
static const Shot s_covered("MultiPveReportFrame.covered", [] {
    win();
    shots::play(7);
});
