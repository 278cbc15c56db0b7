/*
 * Shows the outcome of a stage and leads on to the next stage or out of the battle. Show stores
 * the report, _initData resets the state and paints it, and from then on _wait runs once a second
 * and drives both countdowns. When m_seconds runs out, or on a click, _goOn asks for the next
 * stage and locks the buttons. _rest leaves the battle and closes the form.
 */
#include "Classes/UI/Journey/EndlessJourneyReportFrame.h"

#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Towers/TowerEvents.h"
#include "Classes/Stage.h"
#include "Classes/UI/Battle/Outcome.h"
#include "Classes/UI/Journey/JourneyTexts.h"
#include "Classes/UI/Towers/TowerDefenseMainFrame.h"
#include "uitoolkit/D_Canvas.h"

constexpr int Pause = 10, Patience = 10;

static const MSG_RESP_GCS_EL_INFO& info() { return my<Player_Journey>()->GetInfo(); }
static bool isWon(const MSG_RESP_GCS_BATTLE_REPORT& report) { return report.result == 1; }

// Until there is news, the record may not know yet that the journey has begun.
bool EndlessJourneyReportFrame::_isUnderWay() const {
    return !info().closed && (!m_hasNews || my<Player_Journey>()->GetRunEntrance());
}

void EndlessJourneyReportFrame::Show(const MSG_RESP_GCS_BATTLE_REPORT& report) {
    // A report that comes while the form is open is dropped, so the shown result and its countdown
    // stay together.
    if (IsShow()) return;
    m_report = report;
    Show(true);
}

void EndlessJourneyReportFrame::_initUI() {
    Click("#BtnList.BtnNext", &EndlessJourneyReportFrame::_goOn);
    Click("#BtnList.BtnClose", &EndlessJourneyReportFrame::_rest);
}

// Keeps the result, because the journey's record changes soon.
void EndlessJourneyReportFrame::_initData() {
    constexpr int Rest = 182113, End = 182112;
    const bool won = isWon(m_report);
    Listen(SecondPassed, &EndlessJourneyReportFrame::_wait);
    Listen(JourneyChanged, &EndlessJourneyReportFrame::_showButtons);
    Listen(TowerHeroesChanged, [this] {  // comes with the journey's record, but not with its materials
        m_hasNews = true;
        _showButtons();
    });
    Stage::m_pThis->SetSpeedUp(1, false);
    m_goesOn = won;
    // The form is reused, so the flags of the previous stage must go. Without news, _isUnderWay
    // looks at closed alone.
    m_isWaiting = m_hasNews = false;
    m_seconds = Pause;
    Visible("#ImgLamp", won);
    Grey("#ImgSword", !won);
    Grey("#imgBg", !won);
    ShowOutcome(*this, "#%sResult", won);
    Text("#CanvasGet.LabelAdd", "%d", m_report.score);
    // A score equal to bestIntegral isn't new. This is decided once and not in _showButtons, where
    // the record may already contain this score.
    Visible("#CanvasGet.LabelNew", m_report.score > info().bestIntegral);
    Text("#LabelLv", GetJourneyStage());
    TextId("#BtnList.BtnClose.Label", won ? Rest : End);
    Text("#BtnList.BtnNext.LabelTime", "(%d)", m_seconds);
    _lock(false);
    _showButtons();
}

void EndlessJourneyReportFrame::_showButtons() {
    constexpr float Gap = 150;
    Visible("#BtnList.BtnNext", isWon(m_report) && _isUnderWay());
    CentreRow(Get<D_Canvas>("#BtnList"), Gap);
}

void EndlessJourneyReportFrame::_lock(bool isLocked) {
    for (const char* button : {"#BtnList.BtnNext", "#BtnList.BtnClose"}) Get(button)->SetTouchEnable(!isLocked);
}

void EndlessJourneyReportFrame::_wait() {
    constexpr int Failed = 972200;
    m_seconds = std::max(m_seconds - 1, 0);
    Text("#BtnList.BtnNext.LabelTime", "(%d)", m_seconds);
    // m_patience only counts down while an answer is awaited. From 10, the tenth tick unlocks the
    // buttons; m_goesOn is false by then, so another try needs a click.
    if (m_isWaiting && --m_patience <= 0) {
        m_isWaiting = false;
        _lock(false);
        ShowMsg(Failed);
    } else if (!m_isWaiting && m_goesOn && _isUnderWay() && !m_seconds) {
        // One more than Pause, because the next tick subtracts first and then shows 10.
        m_seconds = Pause + 1;
        return _goOn();
    }
    _showButtons();
}

void EndlessJourneyReportFrame::_goOn() {
    m_goesOn = false;
    // The season may have closed since the button was shown.
    if (!_isUnderWay()) return _rest();
    m_isWaiting = true;
    m_patience = Patience;
    _lock(true);
    TowerDefenseMainFrame::m_pThis->LeaveBattle(true);
}

void EndlessJourneyReportFrame::_rest() {
    TowerDefenseMainFrame::m_pThis->LeaveBattle();
    Close(true);
}
