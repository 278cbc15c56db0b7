// Voices: held to speak, released to send, and dropped when the finger has left.
#include "Classes/Logic/AudioManager.h"
#include "Classes/Logic/Player.h"
#include "Classes/Logic/ToastFor.h"
#include "Classes/UI/Chat/ChatTabs.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "engine/Action.h"
#include "platform/PlatformImpl.h"
#include "uitoolkit/D_Image.h"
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

void ChatFrame::_bindRecording() {
    D_Control* area = GetControl("#CanvasTop.CanvasRecord");
    const auto on = [&](D_UI_EvtType event, void (ChatFrame::*method)(D_Control*)) {
        area->AppendEvent(event, {this, method});
    };
    on(Evt_Down, &ChatFrame::_recordBtnDown);
    on(Evt_Click, &ChatFrame::_recordBtnUp);
    on(Evt_UpOutside, &ChatFrame::_recordBtnUpOut);
    on(Evt_Cancel, &ChatFrame::_recordBtnUpOut);
    on(Evt_MoveOut, &ChatFrame::_recordBtnMoveOut);
    on(Evt_MoveIn, &ChatFrame::_recordBtnMoveIn);
}

void ChatFrame::_recordBtnDown(D_Control*) {
    if (!_checkPrivateOnline() || (m_tab == ChatTab_Private && m_partner < 0)) return;
    PlatformImpl::checkVoicePermission();
    _setRecordStart(true);
    _setVoiceTip(VoiceTip_Recording, Recording);
    PlatformImpl::Start_Record_Voice();
    if (m_tab == ChatTab_Private) m_voiceChannel = Voice_Private;
    if (m_tab == ChatTab_Alliance) m_voiceChannel = Voice_Alliance;
    if (m_tab == ChatTab_Room) m_voiceChannel = TeamDefendFrame::m_pThis.Shown() ? Voice_TeamDefend : Voice_TeamDungeon;
}

void ChatFrame::_recordBtnUp(D_Control*) { _endRecord(false); }
void ChatFrame::_recordBtnUpOut(D_Control*) { _endRecord(true); }
void ChatFrame::_recordBtnMoveOut(D_Control*) {
    if (m_isRecording) _setVoiceTip(VoiceTip_Cancel, ReleaseToCancel);
}
void ChatFrame::_recordBtnMoveIn(D_Control*) {
    if (m_isRecording) _setVoiceTip(VoiceTip_Recording, Recording);
}

void ChatFrame::_endRecord(bool cancels) {
    if (!m_isRecording) return;
    _setVoiceTip(VoiceTip_None, 0);
    PlatformImpl::End_Record_Voice(cancels);
}

static void restoreMusic() {
    AudioManager* audio = AudioManager::m_pThis;
    audio->SetPlayBackgroundAudio(audio->IsMusicOn(), false);
}

void ChatFrame::_setRecordStart(bool starts) {
    if (std::exchange(m_isRecording, starts) == starts) return;
    if (!starts) return restoreMusic();
    AudioManager::m_pThis->StopAllBackgroundAudio();
    AudioManager::m_pThis->StopAllEffectAudio();
}

void ChatFrame::_setVoiceTip(E_ChatVoiceTip tip, int text) {
    constexpr float ErrorSeconds = 0.8f;
    constexpr int Quiet = 10;
    D_Control* canvas = GetControl("#CanvasVoiceTip");
    canvas->stopAllActions();
    canvas->setVisible(tip != VoiceTip_None);
    TextId("#CanvasTop.CanvasRecord.Label",
           tip == VoiceTip_Recording || tip == VoiceTip_Cancel ? ReleaseToSend : HoldToTalk);
    if (tip == VoiceTip_None) return _setRecordStart(false);
    Visible({{"#CanvasVoiceTip.ImgTip_1", tip == VoiceTip_Error},
             {"#CanvasVoiceTip.CanvasTip_2", tip == VoiceTip_Recording},
             {"#CanvasVoiceTip.ImgTip_3", tip == VoiceTip_Cancel}});
    TextId("#CanvasVoiceTip.LabelTip", text);
    if (tip == VoiceTip_Recording) SetVoiceVolume(Quiet);
    if (tip == VoiceTip_Error)
        canvas->runAction(act::sequence({act::delay(ErrorSeconds), act::call([this, canvas] {
                                             if (!m_isRecording) canvas->setVisible(false);
                                         })}));
}

void ChatFrame::SetVoiceErr(int error) {
    if (GetRoot()) _setVoiceTip(VoiceTip_Error, error == -2 ? TooLong : TooShort);
}

void ChatFrame::SetVoiceVolume(int volume) {
    if (m_isRecording && GetControl("#CanvasVoiceTip")->isVisible())
        Get<D_ProgressEx>("#CanvasVoiceTip.CanvasTip_2.ProgressVolume")->SetContentValue(volume);
}

// ---- listening

void ChatFrame::_voiceBtnPlay(D_Canvas& line) {
    constexpr int Lost = 38070;
    _setVoicePlayBtn(nullptr, 0);
    const auto* said = line.GetData<ChatLine>();
    if (!said || Refuse(said->voice == ChatLine::LostVoice, Lost)) return;
    const auto voice = GetMainPlayer()->GetVoiceChat(said->voice);
    const std::string file = voice ? voice->GetVoiceFile() : "";
    if (Refuse(file.empty() || !voice->seconds, Lost)) return;
    AudioManager::m_pThis->StopAllBackgroundAudio();
    AudioManager::m_pThis->StopAllEffectAudio();
    PlatformImpl::Play_VoiceFile(file);
    _setVoicePlayBtn(&line, voice->seconds);
}

// The sign beside the clip moves as long as it is heard.
void ChatFrame::_setVoicePlayBtn(D_Canvas* line, int seconds) {
    constexpr float FrameSeconds = 0.3f;
    constexpr const char *Sign = "CanvasContent.CanvasVoice.ImgVoice", *Frame = "ui/res/chatnew/play_%d.png";
    if (m_playing) {
        m_playing->Get(Sign)->stopAllActions();
        m_playing->Image(Sign, "ui/res/chatnew/play_3.png");
    }
    m_playing = line;
    if (!line || seconds <= 0) return;
    std::vector<IntervalAction*> frames;
    for (int frame = 1; frame <= 3; ++frame) {
        frames.push_back(act::call([line, file = FormatText(Frame, {frame})] { line->Image(Sign, file); }));
        frames.push_back(act::delay(FrameSeconds));
    }
    line->Get(Sign)->runAction(act::repeat(act::sequence(frames), int(float(seconds) / (3 * FrameSeconds) + 1)));
}

void ChatFrame::PlayVoiceEndCallback() {
    if (!m_isRecording) restoreMusic();
}
