/*
 * Runs the recording of a voice clip from the touches on one button. A permitted press makes this
 * button the owner of the shared s_recording, silences the game and starts the platform's
 * recorder; letting go gives the ownership up and ends the recording, sent or dropped. Sliding off
 * and back changes the tip alone. Bind has to come first, because the other steps use the screen,
 * the paths and the callback that it stores.
 */
#include "Classes/UI/Chat/TalkButton.h"

#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Action.h"
#include "platform/PlatformImpl.h"
#include "uitoolkit/D_ProgressEx.h"

using namespace engine;

enum : int {
    HoldToTalk = 34379,
    Recording = 34380,
    ReleaseToCancel = 34381,
    TooShort = 34382,
    ReleaseToSend = 34386,
    TooLong = 34387
};

void SilenceForVoice() {
    AudioManager::m_pThis->SilenceBackground();
    AudioManager::m_pThis->StopAllEffectAudio();
}

void RestoreMusic() {
    if (!TalkButton::IsAnyRecording()) AudioManager::m_pThis->RestoreBackground();
}

void TalkButton::Bind(BaseFrame* screen, std::string button, std::string tip, std::function<bool()> mayTalk) {
    m_screen = screen;
    m_button = std::move(button);
    m_tip = std::move(tip);
    m_mayTalk = std::move(mayTalk);
    // A cancelled touch counts as a release outside, so it drops the clip. Moving out merely
    // warns, because the finger may still come back.
    constexpr std::pair<D_UI_EvtType, void (TalkButton::*)(D_Control*)> Touches[] = {
        {Evt_Down, &TalkButton::_press},
        {Evt_Click, &TalkButton::_release},
        {Evt_UpOutside, &TalkButton::_releaseOutside},
        {Evt_Cancel, &TalkButton::_releaseOutside},
        {Evt_MoveOut, &TalkButton::_leave},
        {Evt_MoveIn, &TalkButton::_return}};
    for (auto [touch, method] : Touches) m_screen->Get(m_button)->AppendEvent(touch, {this, method});
}

void TalkButton::_press(D_Control*) {
    if (!m_mayTalk()) return;
    // Set before the tip is shown, because SetVolume ignores a button that is not recording.
    s_recording = this;
    SilenceForVoice();
    _showTip(Tip_Recording, Recording);
    PlatformImpl::Start_Record_Voice();
}

void TalkButton::_leave(D_Control*) {
    if (_isRecording()) _showTip(Tip_Cancel, ReleaseToCancel);
}
void TalkButton::_return(D_Control*) {
    if (_isRecording()) _showTip(Tip_Recording, Recording);
}

void TalkButton::_finish(bool cancels) {
    // A release after a refused press or after Stop ends here, so the recorder is not ended a
    // second time.
    if (!_isRecording()) return;
    // Cleared before RestoreMusic, which would otherwise still see a recording and leave the
    // background silent.
    s_recording = nullptr;
    RestoreMusic();
    _showTip(Tip_None, 0);
    PlatformImpl::End_Record_Voice(cancels);
}

void TalkButton::_showTip(E_Tip tip, int text) {
    constexpr float ErrorSeconds = 0.8f;
    constexpr int Quiet = 10;
    D_Control* canvas = m_screen->Get(m_tip);
    // Drops the timer of an earlier error, which could otherwise hide a newer tip too soon.
    canvas->stopAllActions();
    canvas->setVisible(tip != Tip_None);
    // Set before the early return, so that the button asks to be held again once the tip is gone.
    m_screen->TextId(m_button + ".Label", tip == Tip_Recording || tip == Tip_Cancel ? ReleaseToSend : HoldToTalk);
    if (tip == Tip_None) return;
    m_screen->Visible(m_tip + ".ImgTip_1", tip == Tip_Error);
    m_screen->Visible(m_tip + ".CanvasTip_2", tip == Tip_Recording);
    m_screen->Visible(m_tip + ".ImgTip_3", tip == Tip_Cancel);
    m_screen->TextId(m_tip + ".LabelTip", text);
    // Gives the meter a low start until real volumes come in. The tip must be visible by now, or
    // SetVolume would do nothing.
    if (tip == Tip_Recording) SetVolume(Quiet);
    if (tip == Tip_Error)
        canvas->runAction(act::sequence({act::delay(ErrorSeconds), act::call([this, canvas] {
                                             if (!_isRecording()) canvas->setVisible(false);
                                         })}));
}

void TalkButton::ShowError(int error) { _showTip(Tip_Error, error == -2 ? TooLong : TooShort); }

// Volumes that arrive after the release are ignored.
void TalkButton::SetVolume(int volume) {
    if (_isRecording() && m_screen->Get(m_tip)->isVisible())
        m_screen->Get<D_ProgressEx>(m_tip + ".CanvasTip_2.ProgressVolume")->SetContentValue(volume);
}
