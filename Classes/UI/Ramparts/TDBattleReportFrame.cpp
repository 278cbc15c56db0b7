/*
 * Shows how a battle ended and leads the player out of it. Show takes the result message, keeps
 * whether it was won and arranges title, ribbon, flag, music and buttons to match. From there the
 * buttons leave the battle, go home to the reward frame or open the detailed report. Close also
 * ends the battle frame and clears the battle data, so both ways out go through it first.
 */
#include "Classes/UI/Ramparts/TDBattleReportFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Battle/Player_BattleStatic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Game/ResultMusic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/NetCenter/TowerDefenseHandler.h"
#include "Classes/UI/Battle/BattleReportDetailFrame.h"
#include "Classes/UI/Battle/Outcome.h"
#include "Classes/UI/Ramparts/TDBattleFrame.h"
#include "Classes/UI/Reward/CashRewardFrame.h"
#include "uitoolkit/D_Control.h"

constexpr const char *Exit = "ExitBtn", *ExitLost = "StrongCanvs.ExitBtn", *Strong = "StrongCanvs.StrongBtn",
                     *Detail = "BtnReportDetail.ImageReportDetail";

void TDBattleReportFrame::_initUI() {
    for (const char* button : {Exit, ExitLost})
        Click(button, [this] {
            Close(true);
            TDBattleFrame::Leave();
        });
    Click(Strong, [this] {
        Close(true);
        GetChoosePlayer()->ResetAll();
        GameStateMgr::GoHome();
        CashRewardFrame::m_pThis->Show(CashReward_Strong);
    });
    // The player's own name and head are passed twice, for both of the places that the detailed
    // report takes.
    Click(Detail, [this] {
        const std::string name = GetMainPlayer()->GetName();
        const HeadInfo head = my<Player_Profile>()->GetHeadInfo();
        BattleReportDetailFrame::m_pThis->Show({m_isWon, name, head, name, head}, false, false);
    });
}

void TDBattleReportFrame::_setText() {
    constexpr int Won = 131006, Stronger = 34929;
    for (const char* button : {Exit, ExitLost}) TextId(std::string(button) + ".Label", Phrase::Leave);
    TextId("CanvasCenter.LabelTitle", Won);
    TextId(std::string(Strong) + ".Label", Stronger);
}

void TDBattleReportFrame::Show(const MSG_RESP_TD_BATTLE_RESULT* result) {
    constexpr int WonX = 600, LostX = 730, Farthest = 896;
    const u8 amount = result->amount;
    BaseFrame::Show();
    m_isWon = result->result == 1;
    Visible({{Exit, m_isWon}, {"StrongCanvs", !m_isWon}});
    HideLeftovers({"CanvasWon", "CanvasLost"});
    if (D_Control* ribbon = GetControl(m_isWon ? "CanvasWon" : "CanvasLost")) ribbon->setVisible(true);
    _stopUIEffect("CanvasWinFlag");
    m_isWon ? PlayVictory(*Get("CanvasWinFlag")) : _playUIEffect("CanvasWinFlag", {12});
    PlayResultMusic(m_isWon);
    // Where IsArial() holds, the place is mirrored within 896: a won battle's 600 becomes 296, a
    // lost one's 730 becomes 166.
    const int detailX = m_isWon ? WonX : LostX;  // behind the buttons
    Get(Detail)->setPositionX(GetFixedSize(IsArial() ? Farthest - detailX : detailX));
    Text("CanvasCenter.LabelNum", "x%d", amount);
}

void TDBattleReportFrame::Close(bool) {
    // A second call does nothing, so the battle data is cleared once for each time the frame is
    // shown.
    if (!IsShow()) return;
    // The argument is ignored: this frame closes without animation.
    BaseFrame::Close(false);
    _stopUIEffect("CanvasWinFlag");
    if (TDBattleFrame* battle = TDBattleFrame::m_pThis.existing()) battle->Close(true);
    Player_BattleStatic::m_pThis->Clear();
}
