/*
 * Covers the screen while the player waits for a battle, with changing pictures, moving dots and a
 * count of seconds. PlayStart shows the frame and schedules _updateTimer, which drives all of
 * these until PlayEnd. PlayEnd fades the curtain out, and the end of that fade closes the frame
 * and pops it. TurnBack takes the same way out after showing the championship screen.
 */
#include "Classes/UI/Battle/InterludeBattleFrame.h"

#include <cmath>

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/UI/Arena/HeroChampionshipFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "engine/Action.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Image.h"

using namespace engine;

constexpr int Waiting = 117037;
constexpr const char* Ground = "BkImg";
constexpr const char* Picture = "LogoImg";

void InterludeBattleFrame::_initUI() {
    GetRoot()->ZOrder(9);
    GetRoot()->SetEvtPriority(-3);
    Click("CanvasBack", &InterludeBattleFrame::TurnBack);
}

void InterludeBattleFrame::PlayStart(InterludeBattleType type) {
    if (IsShow()) return;
    Show();
    // Show may not succeed; then no timer or action may start.
    if (!IsShow()) return;
    m_type = type;
    m_pictureTimer.Startup(0.15f);
    m_dotsTimer.Startup(0.3f);
    if (type == InterludeBattle_Championship) m_backTimer.Startup(3);
    m_elapsed = 0;
    // Close doesn't stop these actions. A fade left over from PlayEnd could otherwise reach
    // _playStopCallback and close the new curtain.
    for (const char* path : {Ground, Picture}) Get(path)->stopAllActions();
    Get(Picture)->setOpacity(255);
    Get(Ground)->setOpacity(255);
    Get(Ground)->runAction(act::fadeIn(0.15f));
    Image(Picture, "ui/res/interlude/001.png");
    TextId("LoadLabel", Waiting);
    Visible("CanvasBack", false);
    GetRoot()->GetRoot()->schedule({this, &InterludeBattleFrame::_updateTimer}, 0);
    // Fills the labels at once. It must follow schedule: if an alert is up, this call runs
    // PlayEnd, which has to find the timer scheduled to remove it.
    _updateTimer(0);
}

void InterludeBattleFrame::_updateTimer(float seconds) {
    constexpr const char* Dots[] = {"", ".", "..", "..."};
    if (!IsShow()) return _stopTimer();
    if (AlertFrame::m_pThis.Shown()) return PlayEnd();  // the connection is lost, and the player must see the alert
    // The remainder keeps the number from 1 to 6: a counter of 7 gives 002.png.
    if (m_pictureTimer.ToNextTime(seconds)) Image(Picture, "ui/res/interlude/00%d.png", m_picture++ % 6 + 1);
    if (m_dotsTimer.ToNextTime(seconds)) Text("LoadLabel", "%s%s", GetTextInfo(Waiting), Dots[m_dots++ % 4]);
    if (m_backTimer.TimeOver(seconds)) {
        Visible("CanvasBack");
        Get("CanvasBack.Img")->setOpacity(0);
        Get("CanvasBack.Img")->runAction(act::fadeIn(0.3f));
    }
    m_elapsed += seconds;
    // Begun seconds count as full, so 0.1 shows 01s; there are no minutes, so 75 shows 75s.
    Text("LabelTime", "%02ds", int(std::ceil(m_elapsed)));
}

void InterludeBattleFrame::_stopTimer() {
    Text("LabelTime", "");
    GetRoot()->GetRoot()->unschedule({this, &InterludeBattleFrame::_updateTimer});
}

void InterludeBattleFrame::TurnBack() {
    if (!IsShow() || m_type != InterludeBattle_Championship) return;
    // Shown before the fade, so that the screen is already there when the curtain disappears.
    HeroChampionshipFrame::m_pThis->Show(true);
    PlayEnd();
}

// The frame stays shown during the fade, so PlayStart does nothing until it is over. A second call
// starts the fade again and drops the earlier callback with it.
void InterludeBattleFrame::PlayEnd() {
    if (!IsShow()) return;
    for (const char* path : {Ground, Picture}) {
        Get(path)->stopAllActions();
        Get(path)->setOpacity(255);
    }
    // Only the ground carries the callback, so the frame closes once; the picture fades for the
    // same time.
    Get(Ground)->runAction(
        act::sequence({act::fadeOut(0.3f), act::call(this, &InterludeBattleFrame::_playStopCallback)}));
    Get(Picture)->runAction(act::fadeOut(0.3f));
    Text("LoadLabel", "");
    Visible("CanvasBack", false);
    _stopTimer();
}

void InterludeBattleFrame::_playStopCallback() {
    Close(false);
    FrameManager::m_pThis->PopFrame(this, false, true);
}

void InterludeBattleFrame::Close(bool) {
    if (!IsShow()) return;
    _stopTimer();
    // A curtain can be closed before the 3 seconds are over, and the next one must not inherit the
    // rest.
    for (CMyTimer* timer : {&m_pictureTimer, &m_dotsTimer, &m_backTimer}) timer->Clear();
    BaseFrame::Close(false);
}
