/*
 * Opens the Alliance Battle's screens one by one and brings them into the state to be pictured.
 * The table at the end pairs a picture's name with the function that prepares it. Most of these
 * functions start with takePart, which joins an alliance and waits for the battle's data; the
 * watch and report pictures skip it and feed the frames made-up values instead. Screens that ask
 * the server for more get a fixed wait through settle before the picture.
 */
#include "Classes/Logic/Alliance/Player_ConsortiaBattle.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Alliance/ConsortiaBattleFrame.h"
#include "Classes/UI/Alliance/ConsortiaBattleMainFrame.h"
#include "Classes/UI/Alliance/ConsortiaBattleMemberFrame.h"
#include "Classes/UI/Alliance/ConsortiaBattleMemberNewFrame.h"
#include "Classes/UI/Alliance/ConsortiaBattleRankFrame.h"
#include "Classes/UI/Alliance/ConsortiaBattleReportFrame.h"
#include "Classes/UI/Alliance/ConsortiaBattleReportListFrame.h"
#include "Classes/UI/Alliance/ConsortiaBattleWatchFrame.h"
#include "desktop/studio/Shots.h"

static Player_ConsortiaBattle* battle() { return Player_ConsortiaBattle::m_pThis; }

// Enters the Alliance Battle, also while it is closed at the server.
static void takePart() {
    shots::joinAlliance();
    ConsortiaBattleMainFrame::m_pThis->Show();
    shots::waitFor([] { return battle()->IsConsortiaBattleInit(); });
    // Gives up on the 61st check, so a battle that never becomes valid can't hold up the picture.
    shots::waitFor([frames = 0]() mutable { return battle()->IsConsortiaBattleValid() || ++frames > 60; });
}

// Waits for the data that a screen asks for when it opens.
static void settle() {
    shots::waitFor([frames = 0]() mutable { return ++frames > 60; });
}

template <class Dialog>
static void over() {
    takePart();
    Dialog::m_pThis->Show(true);
    settle();
}

template <E_CiaBattleTab Tab>
static void window() {
    over<ConsortiaBattleFrame>();
    ConsortiaBattleFrame::m_pThis->ChangeTab(Tab);
    settle();
}

static void watch() {
    ConsortiaBattleWatchFrame* watch = ConsortiaBattleWatchFrame::m_pThis;
    // The cast picks BaseFrame's Show(), which takes no arguments.
    static_cast<BaseFrame*>(watch)->Show();
    watch->SetDamageStar(0, 0);
}

static void end(u8 stars, u8 counts) {
    watch();
    MSG_RESP_CONSORTIA_BATTLE_RESULT result{};
    result.stars = stars;
    result.counts = counts;
    // 35 points a star: two stars give 70, none gives 0.
    result.points = 35 * stars;
    ConsortiaBattleReportFrame::m_pThis->ShowConsortiaBattleResult(result);
}

static const Shot s_shots[] = {
    {"ConsortiaBattleMainFrame", takePart},
    {"ConsortiaBattleMemberNewFrame",
     [] {
         takePart();
         // Reads the first opponent from the info that takePart waited for, so takePart has to
         // come first. The entry is copied, and later answers can't change foe.id.
         const ConsortiaBattleOpponentConsortia foe = battle()->GetInfo().opponents()[0];
         ConsortiaBattleMemberNewFrame::m_pThis->Show(foe.id);
         settle();
     }},
    {"ConsortiaBattleMemberFrame",
     [] {
         takePart();
         const ConsortiaBattleOpponentConsortia foe = battle()->GetInfo().opponents()[0];
         ConsortiaBattleMemberFrame::m_pThis->Show(foe.id);
         settle();
     }},
    {"ConsortiaBattleFrame", window<CiaBattle_Opponents>},
    {"ConsortiaBattleFrame.rank",
     [] {
         over<ConsortiaBattleFrame>();
         shots::tap(ConsortiaBattleFrame::m_pThis->GetControl("CanvasTab_2"));  // asks for the members
         settle();
     }},
    {"ConsortiaBattleFrame.reports", window<CiaBattle_Report>},
    {"ConsortiaBattleFrame.help", window<CiaBattle_Help>},
    {"ConsortiaBattleRankFrame", over<ConsortiaBattleRankFrame>},
    {"ConsortiaBattleReportListFrame", over<ConsortiaBattleReportListFrame>},
    {"ConsortiaBattleWatchFrame",
     [] {
         watch();
         ConsortiaBattleWatchFrame::m_pThis->SetStatus(Sending_Fight);
         ConsortiaBattleWatchFrame::m_pThis->SetDamageStar(62, 1);
     }},
    {"ConsortiaBattleReportFrame", [] { end(2, 1); }},
    {"ConsortiaBattleReportFrame.lost", [] { end(0, 1); }},
    {"ConsortiaBattleReportFrame.late", [] { end(1, 0); }},
};
