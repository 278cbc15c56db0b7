/*
 * Shows how an attack on a building ended and leads back to the city map. Show fills the screen
 * from the server's answer and keeps the outcome, the defender's name and his head, which the
 * detailed report needs later. Leaving closes the screens of the battle before the map is opened
 * again.
 */
#include "Classes/UI/SeasonCities/NGBBattleReportFrame.h"

#include "Classes/Logic/Battle/Player_BattleStatic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/UI/Arena/Best3TeamFrame.h"
#include "Classes/UI/Battle/BattleReportDetailFrame.h"
#include "Classes/UI/Battle/Outcome.h"
#include "Classes/UI/SeasonCities/NGBCityMapFrame.h"

void NGBBattleReportFrame::_initUI() {
    Click("#BtnCloss", &NGBBattleReportFrame::_leave);
    Click("#BtnReportDetail", &NGBBattleReportFrame::_showDetail);
}

void NGBBattleReportFrame::Show(const MSG_RESP_NGB_ATTACK_BUILDING& attack) {
    constexpr int Summary = 190132, Rounds = 3;
    BaseFrame::Show();
    int won = 0;
    for (int round = 0; round < Rounds; ++round) {
        won += attack.HasWon(size_t(round));
        // Rounds count from 0 but cups from 1, so round 0 colours Cup1.
        Grey(FormatText("#CanvasCup.Cup%d", {round + 1}), !attack.HasWon(size_t(round)));
    }
    // One round won out of three is enough for a victory; only 0 of 3 is a defeat.
    m_isWon = won > 0;
    m_other = attack.defender < 0 ? "" : PlainText(attack.name());
    m_otherHead = attack.defenderHead;
    TextId("#labelTip", Summary, won, i32(attack.damage));
    ShowOutcome(*this, "#CanvasBg.%sResult", m_isWon);
    // GetControl with a test, because a layout may lack some of these pictures.
    for (const char* part : {"imgBg", "ImgSword", "ImgLamp"})
        if (D_Control* picture = GetControl(std::string("#CanvasBg.") + part)) picture->SetGray(!m_isWon);
    const std::vector<TypeResInfoBig> rewards = AllOf(attack.rewards());
    Visible("#CanvasReward", !rewards.empty());
    if (!rewards.empty()) Rewards("#CanvasReward", rewards, {.gap = 16, .centred = true});
}

void NGBBattleReportFrame::_showDetail() {
    const BattleReportDetailFrame::Sides sides{m_isWon, GetMainPlayer()->GetName(), my<Player_Profile>()->GetHeadInfo(),
                                               m_other, m_otherHead};
    BattleReportDetailFrame::m_pThis->Show(sides, false, false);
}

void NGBBattleReportFrame::_leave() {
    Close(false);
    Best3TeamFrame::m_pThis->Close(false);
    GameStateMgr::GoHome();
    Player_BattleStatic::m_pThis->Clear();
    // Comes last, because it opens the main screen, the battlefield and the city on top of each
    // other, and they have to end up above what GoHome leaves.
    NGBCityMapFrame::m_pThis->ShowAgain();
}
