// The Racing Ladder, with the server's data.
#include "Classes/Logic/Arena/Player_Racing.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Arena/ArenaFrame.h"
#include "Classes/UI/Arena/RacingAlertReplayFrame.h"
#include "Classes/UI/Arena/RacingAlertRewardFrame.h"
#include "Classes/UI/Arena/RacingNewFrame.h"
#include "desktop/studio/Shots.h"
#include "localdata/UserLocalData.h"

// Asks for the ladder's data and waits until the frame is on screen, which happens only once the
// request has been dealt with.
static void showLadder() {
    RacingNewFrame::m_pThis->DoRequest();
    shots::waitFor([] { return RacingNewFrame::m_pThis.Shown() != nullptr; });
    shots::play(0.5f);
}
static const Shot s_ladder("RacingNewFrame", showLadder);

static const Shot s_replays("RacingAlertReplayFrame", [] {
    std::vector<NewRacingReportInfo> reports(3);
    for (NewRacingReportInfo& report : reports) {
        // copy writes at most name.size() characters and adds no terminator.
        std::string_view("Old Harrow").copy(report.name.data(), report.name.size());
        report.seconds = 4000;
        // The reports are told apart by address: the first is an attack won for +3, the second an
        // attack lost for -2, the third a defence lost for -2.
        report.attacked = &report != &reports[2];
        report.won = &report == &reports[0];
        report.change = &report == &reports[0] ? 3 : -2;
    }
    RacingAlertReplayFrame::m_pThis->Show(reports, false);
});

static const Shot s_reward("RacingAlertRewardFrame", [] {
    MSG_RESP_NEW_RACING_REWARD_INFO reward{};
    reward.rank = 5;
    my<Player_Racing>()->Server_RespRacinReward(&reward);
    RacingAlertRewardFrame::m_pThis->Show(false);
});

static void prepare() {
    showLadder();
    UserLocalData::s_pInstance->LoadUserLocalData(ULD_RACING);
    LocalData_Racing& places = UserLocalData::s_pInstance->GetRacingHeroInfo();
    // Drops the loaded lineup, so that the one built below depends only on the hero list.
    places = {};
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList()) {
        places.firstLineup.push_back(id);
        // The size is read before the push, so the heroes get the sites 0, 1, 2, 0, 1 and so on.
        places.sites.push_back(i32(places.sites.size() % 3));
        places.attackers.push_back(u8(id));
    }
    // Takes the first enemy from the ladder's data, which is why showLadder runs first. The lineup
    // has to be filled in by now as well.
    my<Player_Racing>()->RacingBattle(my<Player_Racing>()->GetRacingInfo().enemies()[0].user);
    shots::waitFor([] { return ArenaFrame::m_pThis.Shown() != nullptr; });
    shots::play(2);
}
static const Shot s_attack("ArenaFrame", prepare);

// The seconds count from the moment the battle has begun, not from the tap on the start button.
static void fight(float seconds) {
    prepare();
    shots::tap(ArenaFrame::m_pThis->GetControl("CanvasStart"));
    shots::waitFor([] { return ArenaFrame::m_pThis->GetStatus() == Arena_Battle; });
    shots::play(seconds);
}
static const Shot s_fight("ArenaFrame.fight", [] { fight(12); });
static void fightToTheEnd() {
    fight(1);
    // Plays in steps of one second and stops at the first step that finds the battle over, or
    // after 200 steps if it goes on.
    for (int i = 0; i < 200 && ArenaFrame::m_pThis->GetStatus() == Arena_Battle; ++i) shots::play(1);
    shots::play(1);
}
static const Shot s_result("ArenaFrame.result", fightToTheEnd);
// Fights a battle to its end first, so that the ladder's report list has one to play, then leaves
// the arena and starts the replay from that list.
static void watch() {
    fightToTheEnd();
    shots::tap(ArenaFrame::m_pThis->GetControl("CanvasWinFlag.CanvasReportExit"));
    showLadder();
    shots::tap(RacingNewFrame::m_pThis->GetControl("ButtonReport"));
    shots::play(1);
    shots::tap(RacingAlertReplayFrame::m_pThis->GetControl("CanvasMain.CanvasCell1.ButtonPlay"));
    shots::waitFor([] { return GameLogic::m_pThis->GetState() == State_RacingVideo; });
    shots::play(1);
}
static const Shot s_replay("ArenaFrame.replay", watch, {6, 5});
static const Shot s_friend("ArenaFrame.friend", [] {
    // Needs neither the ladder nor a saved lineup from prepare: the request names the friend
    // directly.
    RequestRacingFriendBattle(9010);
    shots::waitFor([] { return ArenaFrame::m_pThis.Shown() != nullptr; });
    shots::play(1);
});
