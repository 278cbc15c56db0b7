#include "Classes/UI/CampDungeon/CampBattleReportFrame.h"

#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/Player_BattleStatic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Battle/BattleReportDetailFrame.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "uitoolkit/D_ListBox.h"

constexpr const char *Own = "CanvasLeft.ListBoxBattle", *Others = "CanvasRight.ListBoxBattle",
                     *Effect = "WinEffectCanvas";

void CampBattleReportFrame::_initUI() {
    BaseFrame::_initUI();
    Click("ExitBtn", [this] {
        Close(true);
        BattleScreen::Leave();
    });
    Click("BtnReportDetail.ImageReportDetail", [this] {
        const BattleReportDetailFrame::Sides sides{m_isWon, GetMainPlayer()->GetName(),
                                                   my<Player_Profile>()->GetHeadInfo()};
        BattleReportDetailFrame::m_pThis->Show(sides, false, false);
    });
}

void CampBattleReportFrame::Show(MSG_RESP_FINISHBATTLE* message) {
    constexpr int Won = 80, All = 100;
    BaseFrame::Show();
    if (!IsShow()) return;
    for (const char* list : {Own, Others}) Get<D_ListBox>(list)->RemoveAll();
    m_isWon = Player_Attack::GetWinFlag(message->result).percent == All;
    BattleScreen::PlayEnding(*GetControl(Effect), m_isWon, Won);
    BattleScreen::FillLosses(*Get<D_ListBox>(Own), *Get<D_ListBox>(Others), message->battleInfo());
    _updateReward(*message);
}

void CampBattleReportFrame::_updateReward(const MSG_RESP_FINISHBATTLE& message) {
    Visible("CanvasWin", m_isWon);
    if (!m_isWon) return;
    Text("CanvasWin.LabelContent", "%s", GetDungePlayer()->GetName());
    const auto rewards = message.rewards();
    auto* cells = Get<D_Canvas>("CanvasWin.Canvas");
    cells->ForEach("RewardCanvs%d", 1, 3, [&](D_Canvas& cell, int n) {
        cell.setVisible(n <= int(rewards.size()));
        if (!cell.isVisible()) return;
        const TypeResInfoBig reward = rewards[n - 1];
        cell.Get<D_ItemNewCanvas>("ItemNewCanvas")->SetRewardResInfo({reward.kind, reward.id, reward.amount});
    });
    Tool_forceDoLayoutCenter(cells, 24);
}

void CampBattleReportFrame::Close(bool animated) {
    if (!IsShow()) return;
    BaseFrame::Close(animated);
    _stopUIEffect(Effect);
    Player_BattleStatic::m_pThis->Clear();
}
