// The endless journey, and the pass of Towers of the pass.
#include "Classes/Logic/Journey/Player_Journey.h"
#include "Classes/Logic/Towers/Player_TowerDefence.h"
#include "Classes/UI/Journey/EndlessJourneyHeroInfoFrema.h"
#include "Classes/UI/Journey/EndlessJourneyIllustrateFrame.h"
#include "Classes/UI/Journey/EndlessJourneyMagicFrame.h"
#include "Classes/UI/Journey/EndlessJourneyMainFrame.h"
#include "Classes/UI/Journey/EndlessJourneyRankFrame.h"
#include "Classes/UI/Journey/EndlessJourneyRankRewardFrame.h"
#include "Classes/UI/Journey/EndlessJourneyResonanceFrame.h"
#include "Classes/UI/Journey/EndlessJourneyRuneFrame.h"
#include "Classes/UI/Journey/EndlessJourneyRuneUseFrame.h"
#include "Classes/UI/Journey/EndlessJourneyTalentFrame.h"
#include "Classes/UI/Journey/EndlessJourneyTalentInfoFrame.h"
#include "Classes/UI/Journey/EndlessJourneyTaskFrame.h"
#include "Classes/UI/Towers/TowerDefenseBPBuyFrame.h"
#include "Classes/UI/Towers/TowerDefenseBPFrame.h"
#include "Classes/UI/Towers/TowerDefenseBPGetFrame.h"
#include "Classes/UI/Towers/TowerDefenseBuyLvFrame.h"
#include "Classes/UI/Towers/TowerDenfenBPTaskFrame.h"
#include "desktop/shots/Towers.h"
#include "desktop/studio/Shots.h"
#include "uitoolkit/D_ListBox.h"

// onStage fights on this number and report sends it as the battle's instance, so the two stay
// about one stage. The illustration window gets Road + 2, which is 30002.
constexpr int Road = 30000;

// Starts from a copy of what the player already holds and overwrites some fields, so the rest keep
// their values. The copy then goes back through the handler for the server's answer. With runType
// 0 the run has no points and stage 0; other values give 1320 points and stage 6.
static void tellStand(u8 runType, bool isClosed) {
    alignas(4) MSG_RESP_GCS_EL_INFO info = my<Player_Journey>()->GetInfo();
    info.bestIntegral = 1480;
    info.runIntegral = runType ? 1320 : 0;
    info.stage = runType ? 6 : 0;
    info.runType = runType;
    info.closed = isClosed;
    info.strength = 4;
    info.spells = {3, 2, 5, 1};
    // Levels go round from 1 to 3: rune 1 gets 2, rune 2 gets 3, rune 3 gets 1. Entry 0 isn't
    // touched, since the runes count from 1 here.
    for (size_t rune = 1; rune <= 30; ++rune) info.runeLevels[rune] = u8(1 + rune % 3);
    my<Player_Journey>()->Server_RespGCSELInfo(&info);
}

static void tell(u8 runType) {
    shots::towers::enter();
    tellStand(runType, false);
}

// Sends the data after the screen has opened: the server answers its question without them.
static void showRoads(u8 runType, bool isClosed) {
    tell(runType);
    EndlessJourneyMainFrame::m_pThis->Show(false);
    shots::play(0.5f);
    // tell passes false for isClosed, so even showRoads(0, true) opens the window on an open
    // journey. The closed state arrives with this second message, while the window is already up.
    tellStand(runType, isClosed);
}

// The order matters: first a run of type 1, then its battle data, and the fight last, so that it
// begins with both in place. The fields of the battle data that aren't set here are zero.
static void onStage(float seconds) {
    tell(1);
    alignas(4) MSG_RESP_GCS_BATTLE_DATA_EX stage{};
    stage.seed = 5;
    stage.runKind = 1;
    stage.spellCharges = {3, 2, 5, 1};
    stage.runes = {2, 0, 1, 0, 0, 1, 3, 0, 1};
    // Three numbers share one value: 21 in the highest byte, 7 in the second lowest and 3 in the
    // lowest, together 0x15000703. The byte between 21 and 7 stays 0.
    stage.heroRunes = {21u << 24 | 7 << 8 | 3};
    stage.awardBoxes = 2;
    my<Player_Journey>()->Server_RespEndlessBattleEx(&stage);
    shots::towers::fight(Road, seconds);
}

// For windows whose Show takes a single bool, with no run under way. Those that need other
// arguments have a lambda of their own in the table.
template <class Screen>
static void show() {
    tell(0);
    Screen::m_pThis->Show(false);
    shots::play(0.5f);
}

// Like show, but over a fight that has gone on for 20 seconds, for windows that belong to a
// running stage.
template <class Screen>
static void showOnStage() {
    onStage(20);
    Screen::m_pThis->Show(false);
    shots::play(0.5f);
}

// Fights for 4 seconds and then hands over the server's report. Nothing here calls Show for a
// report window: the message alone has to bring it up. The two shots differ in the result, 1 or
// 13, and share the score.
static void report(u8 result) {
    onStage(4);
    alignas(4) MSG_RESP_GCS_BATTLE_REPORT message{};
    message.instance = Road;
    message.result = result;
    message.score = 2610;
    my<Player_TowerDefence>()->Server_RespTDBattleReport(&message);
    shots::play(0.5f);
}

static const Shot s_shots[] = {
    {"EndlessJourneyMainFrame", show<EndlessJourneyMainFrame>},
    {"EndlessJourneyMainFrame.run", [] { showRoads(1, false); }},
    {"EndlessJourneyMainFrame.closed", [] { showRoads(0, true); }},
    {"TowerDefenseMainFrame.journey", [] { onStage(30); }},
    {"EndlessJourneyIllustrateFrame",
     [] {
         tell(0);
         EndlessJourneyIllustrateFrame::m_pThis->Show(Road + 2);
     }},
    {"EndlessJourneyMagicFrame",
     [] {
         tell(0);
         EndlessJourneyMagicFrame::m_pThis->Show(1);
     }},
    {"EndlessJourneyRuneFrame", show<EndlessJourneyRuneFrame>},
    {"EndlessJourneyResonanceFrame", show<EndlessJourneyResonanceFrame>},
    {"EndlessJourneyRankFrame", show<EndlessJourneyRankFrame>},
    {"EndlessJourneyRankRewardFrame", show<EndlessJourneyRankRewardFrame>},
    {"EndlessJourneyTaskFrame", show<EndlessJourneyTaskFrame>},
    {"EndlessJourneyTalentFrame", show<EndlessJourneyTalentFrame>},
    {"EndlessJourneyTalentInfoFrame",
     [] {
         tell(0);
         EndlessJourneyTalentInfoFrame::m_pThis->Show(3);
     }},
    {"EndlessJourneyHeroInfoFrema", showOnStage<EndlessJourneyHeroInfoFrema>},
    {"EndlessJourneyRuneUseFrame", showOnStage<EndlessJourneyRuneUseFrame>},
    {"EndlessJourneyReportFrame", [] { report(1); }},
    {"EndlessJourneyReportFrame.lost", [] { report(13); }},
    {"TowerDefenseBPFrame", show<TowerDefenseBPFrame>},
    {"TowerDefenseBPFrame.end",
     [] {
         show<TowerDefenseBPFrame>();
         auto* levels = TowerDefenseBPFrame::m_pThis->Get<D_ListBox>("#ListViewItems");
         // Scrolls to the far end of the list, which is where its container has the smallest
         // offset. This has to follow show, since the offset depends on the rows the opened window
         // has put into the list.
         levels->AdjustViewOffset(levels->GetTableView()->minContainerOffset());
         shots::play(1);
     }},
    {"TowerDefenseBPBuyFrame", show<TowerDefenseBPBuyFrame>},
    {"TowerDefenseBuyLvFrame", show<TowerDefenseBuyLvFrame>},
    {"TowerDenfenBPTaskFrame", show<TowerDenfenBPTaskFrame>},
    {"TowerDefenseBPGetFrame",
     [] {
         tell(0);
         TowerDefenseBPGetFrame::m_pThis->SetItems({{43, 0, 40}, {5, 30002, 6}}, {{10, 0, 30}, {5, 30001, 2}});
     }},
};
