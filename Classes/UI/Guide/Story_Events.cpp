// Stories about what comes later: nobility, the season pass, bounties and festivals.
#include "Classes/DBC/StaticDB_BattlePass.h"
#include "Classes/Logic/BattlePass/Player_BattlePass.h"
#include "Classes/Logic/Event/Festival/PlayerFestival.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/BattlePassHandler.h"
#include "Classes/UI/BattlePass/BPSubFrame.h"
#include "Classes/UI/Guide/GuideRows.h"
#include "uitoolkit/D_Canvas.h"

namespace {

const GuideStory s_nobility(Guide_Nobility, {.begins = [] { return WhenFree(false); },
                                             .rows = {{.says = 45275, .at = "GameFrame:#ForceCanvs.CanvasNobility"},
                                                      Note(45276, "NobilityNewFrame:CanvasMain.CanvasGuide"),
                                                      Note(45277, "NobilityNewFrame:CanvasMain.CanvasTalents")},
                                             .pauseFinishesFrom = 0});

const GuideStory s_bounties(Guide_RewardTask, {.begins = [] { return WhenShown("TaskCollectionFrame", false); },
                                               .rows = {Note(40902, "TaskCollectionFrame:MainCanvas"),
                                                        Note(40903, "TaskCollectionFrame:MainCanvas"),
                                                        Note(40905, "TaskCollectionFrame:MainCanvas"),
                                                        Note(40908, "TaskCollectionFrame:MainCanvas")}});

engine::Node* rewardTab() { return IfVisible(BPSubFrame::m_pThis->GetTabCanvasByType(BPTab_Rewards)); }

E_GuideStart whenPassIsOpen() {
    const MSG_RESP_NEW_BATTLE_PASS_INFO& pass = Player_BattlePass::m_pThis->GetBPInfo();
    const bool isStrong = int(GetMainPlayer()->GetBattlePower()) >= StaticDB::GetBattlePassGSLimit();
    const bool isRunning = pass.user == GetUserId() && !pass.state && pass.seconds;
    return isStrong && isRunning && !pass.isGuideDone ? WhenFree(false) : Story_NotNow;
}

const GuideStory s_pass(Guide_BattlePass,
                        {.begins = whenPassIsOpen,
                         .rows = {{.says = 45357},
                                  {.at = "GameFrame:#BattlePassCanvas", .shape = GUIDE_FOCUS_CIRCLE},
                                  Note(45361, "BPRewardFrame:#CanvasBadge0"),
                                  Note(45362, "BPRewardFrame:#CanvasBadge1"),
                                  Note(45503, "BPRewardFrame:#CanvasBadge2"),
                                  {.at = "BPSubFrame:CanvasLeft.CanvasGuide"},
                                  {.begins = [] { BPSubFrame::m_pThis->Sel(BPTab_Tasks); }, .says = 45358},
                                  Note(45504, "BPTaskFrame:#CanvasTabs.BtnStage0"),
                                  Note(45505, "BPTaskFrame:#CanvasTabs.BtnStage1"),
                                  Note(45506, "BPTaskFrame:#CanvasTabs.BtnStage2"),
                                  {.says = 45359, .at = ListCell("BPTaskFrame:#ListViewReward0", 0, "BtnGet")},
                                  {.says = 45360, .at = rewardTab},
                                  Note(45422, "BPRewardFrame:#BtnGetAll"),
                                  Note(45423, "BPRewardFrame:#BtnUp"),
                                  Note(45507, "BPRewardFrame:#BtnBuy"),
                                  Note(45508, "BPRewardFrame:#BtnAdv")},
                         .ends = [] { Player_BattlePass::m_pThis->EndGuide(); },
                         .pauseFinishesFrom = 0});

const GuideStory s_passRank(Guide_BattlePassRank,
                            {.begins = [] { return WhenShown("TopCompetFrame", false); },
                             .rows = {{.says = 45424},
                                      FramedNote(45426,
                                                 "TopCompetFrame:CanvasMain.CanvasTop.CanvasSeasonInfo.GuideCanvs"),
                                      FramedNote(45427, "TopCompetFrame:#CanvasGuide4")},
                             .pauseFinishesFrom = 0});

E_GuideStart whenFestivalIsOpen() {
    constexpr GameFeatureUIType Festivals{4};
    const bool isOpen =
        PlayerFestival::m_pThis->IsOpen() && Player_Power::m_pThis->CheckFeatureUIOpen(Festivals, false);
    return isOpen ? WhenFree(false) : Story_NotNow;
}

// The festival has its own invitation; the way ends at its booth.
std::vector<GuideRow> wayToFestival() {
    constexpr int Booth = 150;
    const MSG_RESP_FESTIVAL_INFO* festival = PlayerFestival::m_pThis->GetFestivalInfoOpen();
    if (!festival) return {};
    std::vector<GuideRow> rows = VisitPlace(festival->version, Place_Festival, Booth, 0);
    rows.pop_back();
    rows.front().begins = [] { PlayerFestival::m_pThis->KeepInvitation(); };
    return rows;
}

const GuideStory s_festival(Guide_Festival, {.begins = whenFestivalIsOpen, .retells = wayToFestival});

}  // namespace
