/*
 * Shows the damage of a finished battle and leads back to the screen of the boss who was fought.
 * ShowWorldBossBattleResult keeps the kind of battle, opens the screen and fills it from the
 * message; _leave later picks the next screen by that kind.
 */
#include "Classes/UI/WorldBoss/WorldBossBattleReportFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Battle/Player_BattleStatic.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Game/ResultMusic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/BattleReportDetailFrame.h"
#include "Classes/UI/Battle/Outcome.h"
#include "Classes/UI/WorldBoss/WorldBossActivityLeaderFrame.h"
#include "Classes/UI/WorldBoss/WorldBossActivityOneFrame.h"
#include "Classes/UI/WorldBoss/WorldBossFrame.h"

constexpr const char *Banner = "CanvasWinFlag.CanvasPlay", *Head = "CanvasCenter.BossHead",
                     *Details = "BtnReportDetail.ImageReportDetail";

void WorldBossBattleReportFrame::_initUI() {
    Click("ExitBtn", &WorldBossBattleReportFrame::_leave);
    Click(Details, [] {
        const BattleReportDetailFrame::Sides sides{true, GetMainPlayer()->GetName(),
                                                   my<Player_Profile>()->GetHeadInfo()};
        BattleReportDetailFrame::m_pThis->Show(sides, false, false);
    });
}

void WorldBossBattleReportFrame::_setText() {
    constexpr int WellFought = 110095;
    TextId("ExitBtn.Label", Phrase::Leave);
    TextId("CanvasCenter.LabelTitle", WellFought);
}

void WorldBossBattleReportFrame::ShowWorldBossBattleResult(const MSG_RESP_WORLDBOSS_LEGIONATTACKRESULT* result) {
    // Kept in a member because _leave runs at a later tap and does not get the message.
    m_kind = result->kind;
    Show();
    if (!IsShow()) return;
    if (BattleFrame* battle = BattleFrame::m_pThis.Shown()) battle->Close(false);
    const bool isLegion = m_kind == WBBattle_Legion;
    Visible({{"CanvasWinFlag.ImageWinBkg", false}, {Banner, true}, {Details, isLegion}});
    Visible({{Head, isLegion}, {"CanvasCenter.BossHead.Count", isLegion}});
    // Victory is played for every result, as no win or loss is read from the message.
    PlayVictory(*Get(Banner));
    PlayResultMusic(true);
    Text("CanvasCenter.LabelContent", std::to_string(i64(result->damage)));
    Text("CanvasCenter.BossHead.Count", "X%d", int(result->revivals));
}

void WorldBossBattleReportFrame::Close(bool) {
    // A call while the screen is not shown must not clear the battle data. The argument is
    // ignored: the base always closes with false.
    if (!IsShow()) return;
    _stopUIEffect(Banner);
    Player_BattleStatic::m_pThis->Clear();
    BaseFrame::Close(false);
}

// Leads back to the boss's screen.
void WorldBossBattleReportFrame::_leave() {
    // Copied first, so that nothing after Close reads a member of this frame.
    const u8 kind = m_kind;
    Close(false);
    GameStateMgr::GoHome();
    WorldBossFrame::m_pThis->Show();
    // The hub is already open here, and a battle of any other kind ends there.
    if (kind == WBBattle_Legion) WorldBossActivityLeaderFrame::m_pThis->Show(true);
    if (kind == WBBattle_One) WorldBossActivityOneFrame::m_pThis->Show(true);
}
