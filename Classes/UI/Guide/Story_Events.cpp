// Stories about what comes later: nobility, the season pass, bounties and festivals.
#include "Classes/DBC/StaticDB_BattlePass.h"
#include "Classes/Logic/BattlePass/Player_BattlePass.h"
#include "Classes/Logic/Event/Festival/PlayerFestival.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/BattlePassHandler.h"
#include "Classes/UI/BattlePass/BPSubFrame.h"
#include "Classes/UI/Guide/GuideRows.h"
#include "uitoolkit/D_Canvas.h"

namespace {

// Sets up guide stories as constant objects, each made from a guide id and a bundle of start
// check, rows and flags. A start check answers Story_NotNow or passes on to WhenFree or WhenShown,
// and the rows then pair text numbers with the controls to point at. The objects are built during
// static initialization, so player, pass and festival data is read only inside callbacks that run
// later. The pass story also reports its end back to the player's pass data, and the festival
// story builds its rows at run time.
const GuideStory s_nobility(Guide_Nobility, {.begins = [] { return WhenFree(false); },
                                             .rows = {{.says = 45275, .at = "GameFrame:#ForceCanvs.CanvasNobility"},
                                                      Note(45276, "NobilityNewFrame:CanvasMain.CanvasGuide"),
                                                      Note(45277, "NobilityNewFrame:CanvasMain.CanvasTalents")},
                                             .pauseFinishesFrom = 0});

// The bounty rows differ only in their text; target, speaker and flags are kept here so that they
// stay the same from step to step.
GuideRow aboutBounties(int says) {
    return {.says = says, .at = "TaskCollectionFrame:MainCanvas", .npc = GUIDE_NPC_LEFT, .isShown = true};
}

const GuideStory s_bounties(Guide_RewardTask, {.begins = [] { return WhenShown("TaskCollectionFrame", false); },
                                               .rows = {aboutBounties(40902), aboutBounties(40903),
                                                        aboutBounties(40905), aboutBounties(40908)}});

// Given to a row as a function, so the tab is looked up while the story runs and not when the
// story object is built.
engine::Node* rewardTab() { return IfVisible(BPSubFrame::m_pThis->GetTabCanvasByType(BPTab_Rewards)); }

E_GuideStart whenPassIsOpen() {
    const MSG_RESP_NEW_BATTLE_PASS_INFO& pass = Player_BattlePass::m_pThis->GetBPInfo();
    // Power equal to the limit is enough. The cast keeps the comparison between signed numbers.
    const bool isStrong = int(GetMainPlayer()->GetBattlePower()) >= StaticDB::GetBattlePassGSLimit();
    // The pass data must belong to the current user, have a zero state and have seconds left; data
    // held for another user starts nothing.
    const bool isRunning = pass.user == GetUserId() && !pass.state && pass.seconds;
    return isStrong && isRunning && !pass.isGuideDone ? WhenFree(false) : Story_NotNow;
}

// The order of rows follows the pages: the BPTaskFrame rows come after the row that selects
// BPTab_Tasks, and the last BPRewardFrame rows after the one that points at rewardTab. A row moved
// across these switches would point into a page that isn't the selected one.
const GuideStory s_pass(Guide_BattlePass,
                        {.begins = whenPassIsOpen,
                         .rows = {{.begins = PickBuilding(0), .says = 45357},
                                  {.at = "GameFrame:#BattlePassCanvas", .shape = GUIDE_FOCUS_CIRCLE},
                                  Explain(45361, "BPRewardFrame:#GuideCanvs1"),
                                  Explain(45362, "BPRewardFrame:#GuideCanvs2"),
                                  Explain(45503, "BPRewardFrame:#GuideCanvs3"),
                                  {.at = "BPSubFrame:CanvasLeft.CanvasGuide"},
                                  {.begins = [] { BPSubFrame::m_pThis->Sel(BPTab_Tasks); }, .says = 45358},
                                  Explain(45504, "BPTaskFrame:#CanvasTabs.BtnStage0"),
                                  Explain(45505, "BPTaskFrame:#CanvasTabs.BtnStage1"),
                                  Explain(45506, "BPTaskFrame:#CanvasTabs.BtnStage2"),
                                  {.says = 45359, .at = ListCell("BPTaskFrame:#ListViewReward0", 0, "BtnGet")},
                                  {.says = 45360, .at = rewardTab},
                                  Note(45422, "BPRewardFrame:#BtnGetAll"),
                                  Note(45423, "BPRewardFrame:#BtnUp"),
                                  Note(45507, "BPRewardFrame:#BtnBuy"),
                                  Note(45508, "BPRewardFrame:#BtnAdv")},
                         .ends = [] { Player_BattlePass::m_pThis->EndGuide(); },
                         .pauseFinishesFrom = 0});

const GuideStory s_passRank(
    Guide_BattlePassRank,
    {.begins = [] { return WhenShown("TopCompetFrame", false); },
     .rows = {{.says = 45424},
              {.says = 45426,
               .at = "TopCompetFrame:CanvasMain.CanvasTop.CanvasSeasonInfo.GuideCanvs",
               .npc = GUIDE_NPC_LEFT,
               .isShown = true,
               .isFramed = true},
              {.says = 45427, .at = "TopCompetFrame:#CanvasGuide4", .isFramed = true, .touch = [] {}}},
     .pauseFinishesFrom = 0});

E_GuideStart whenFestivalIsOpen() {
    // Both the festival itself and its entry in the interface have to be open.
    const bool isOpen =
        PlayerFestival::m_pThis->IsOpen() && Player_Power::m_pThis->CheckFeatureUIOpen(Entry_Festival, false);
    return isOpen ? WhenFree(false) : Story_NotNow;
}

// The festival has its own invitation; the way ends at its booth.
std::vector<GuideRow> wayToFestival() {
    // Being constexpr, it can be used by the lambda below without a capture, even after this
    // function has returned.
    constexpr int Booth = 150;
    const MSG_RESP_FESTIVAL_INFO* festival = PlayerFestival::m_pThis->GetFestivalInfoOpen();
    // Without an open festival the list of rows is empty, and the version below is not read
    // through a null pointer.
    if (!festival) return {};
    // The festival's version serves directly as the text number: a version of 1234 shows text
    // 1234. KeepInvitation runs as this first row begins.
    return {{.begins = [] { PlayerFestival::m_pThis->KeepInvitation(); }, .says = int(festival->version)},
            {.at = [] { return ShowPlace(Booth); },
             .rise = 60,
             .touch = [] { GetSelfScene()->VisitPlace(Place_Festival); }}};
}

// Uses retells in place of fixed rows, because the text number is known only once the festival
// data is there.
const GuideStory s_festival(Guide_Festival, {.begins = whenFestivalIsOpen, .retells = wayToFestival});

}  // namespace
