/*
 * Runs the course of a battle screen: its clock, speed and protector. A function called each frame
 * finds the open battle screen and passes the time to Update, which counts the phase down and
 * calls _timeOver at its end. The habits name the controls, and some of these may be absent from a
 * mode's layout. The chosen speed is kept apart from the stage's speed, which returns to 1
 * whenever the button isn't offered.
 */
#include "Classes/UI/Battle/BattleCourseFrame.h"

#include "Classes/Logic/Battle/BattleEvents.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Stage.h"
#include "Classes/UI/Common/FrameManager.h"
#include "uitoolkit/D_Control.h"

using namespace BattleScreen;

static const EachFrame s_update([](float seconds) {
    for (BaseFrame* screen : FrameManager::m_pThis->GetShowFrames())
        if (auto* battle = dynamic_cast<BattleCourseFrame*>(screen); battle && battle->IsShow())
            return battle->Update(seconds);  // only one battle runs at a time
});

void BattleCourseFrame::_beginUI() {
    BaseFrame::_beginUI();
    Click(m_habits.endButton, &BattleCourseFrame::_end);
    if (GetControl(m_habits.speedButton)) Click(m_habits.speedButton, &BattleCourseFrame::_changeSpeed);
    // Layouts without a protector don't listen for its events, so the handlers can count on the
    // control.
    if (!GetControl(m_habits.protector)) return;
    NC::AddListener(ProtectorRageChanged, this, &BattleCourseFrame::_modifyProtector);
    NC::AddListener(ProtectorSkillCast, this, &BattleCourseFrame::_playProtectorSkill);
}

void BattleCourseFrame::_beginData() {
    BaseFrame::_beginData();
    ActionPlayer::GetInstance()->SetEnterEffNode(GetControl("#UIEffect"));
    Visible(m_habits.endButton);
    Enable(m_habits.endButton);
    const std::string end = std::string(m_habits.endButton) + ".Label";
    if (GetControl(end)) TextId(end, m_habits.endText);
    HideBigClock(*this, m_habits.clock);
    const bool isFast = GetControl(m_habits.speedButton) && Stage::m_pThis->IsSpeedUpConfig();
    // Just stored here: the next line sets the stage to 1 and hides the button. m_speed takes
    // effect once the speed is offered.
    m_speed = isFast ? Stage::m_pThis->GetSpeedUp(true) : 1;
    _offerSpeed(false);
}

// Returns early if the screen isn't shown, so a second call can't reset the stage again. The stage
// goes back to normal speed before the screen itself closes.
void BattleCourseFrame::Close(bool animated) {
    if (!IsShow()) return;
    _stopClock();
    _offerSpeed(false);
    ActionPlayer::GetInstance()->ClearEnterEffect(true);
    Stage::m_pThis->ReSetBattleFrameCount();
    BaseFrame::Close(animated);
}

// ---- the clock

void BattleCourseFrame::_startClock(float seconds, int text) {
    const std::string phase = std::string(m_habits.clock) + ".LabelTip";
    if (text && GetControl(phase)) TextId(phase, text);
    m_left = seconds;
    m_isRunning = true;
    m_isPause = false;
    // Draws the clock at once instead of a frame later. The qualified name runs this version even
    // if a subclass has its own Update.
    BattleCourseFrame::Update(0);
}

// A pause counts down like a phase and also ends in _timeOver, but its clock stays hidden.
void BattleCourseFrame::_startPause(float seconds) {
    _stopClock();
    m_left = seconds;
    m_isRunning = m_isPause = true;
}

void BattleCourseFrame::_stopClock() {
    m_isRunning = false;
    HideBigClock(*this, m_habits.clock);
}

// The battle runs in fixed steps, and a phase may have to wait for them.
void BattleCourseFrame::Update(float seconds) {
    if (!IsShow() || !m_isRunning) return;
    _eachFrame();
    const float step = seconds * float(m_speed);
    // At speed 2, a frame of 0.1 seconds takes 0.2 from the phase. If the time is up while the
    // stage still counts battle frames, m_left stays at 0 and this is tested again in the next
    // frame.
    if (m_left <= step && Stage::m_pThis->GetBattleFrameCount() < 1) {
        // Stops first, so that _timeOver can start the next phase without having it stopped again.
        _stopClock();
        return _timeOver();
    }
    m_left = std::max(m_left - step, 0.f);
    if (!m_isPause) ShowClock(*this, m_left, m_habits.clock, m_habits.style);
}

// ---- the speed

void BattleCourseFrame::_offerSpeed(bool isOffered) {
    D_Control* button = GetControl(m_habits.speedButton);  // some modes have none
    // Passes false, so this switch isn't remembered as the player's choice. m_speed keeps its
    // value for the next offer.
    Stage::m_pThis->SetSpeedUp(isOffered && button ? m_speed : 1, false);
    if (!button) return;
    button->setVisible(isOffered);
    _showSpeed();
}

void BattleCourseFrame::_changeSpeed() {
    constexpr int Faster = 34838;
    // Goes from 1 to 2 to 4 and back to 1; any other value also leads to 1.
    m_speed = m_speed == 1 || m_speed == 2 ? m_speed * 2 : 1;
    Stage::m_pThis->SetSpeedUp(m_speed, m_habits.remembersSpeed);
    _showSpeed();
    // With a quietSpeed of 2, the text appears at 4 but not at 2.
    if (m_speed > m_habits.quietSpeed) ShowMsg(Faster);
}

void BattleCourseFrame::_showSpeed() { Text(std::string(m_habits.speedButton) + ".Label", "%d", m_speed); }

// ---- the protector

void BattleCourseFrame::_modifyProtector(i32 energy) {
    // The events can come while the screen is hidden, and are then ignored.
    if (IsShow()) ShowProtectorEnergy(*this, energy, m_habits.protector);
}

void BattleCourseFrame::_playProtectorSkill() {
    if (IsShow()) PlayProtectorSkill(*this, m_habits.protector);
}
