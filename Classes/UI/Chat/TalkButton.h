#pragma once
#include "engine/Std.h"

class BaseFrame;
class D_Control;

// A button for voice clips: the player holds it to talk, releases it to send, and slides off it to drop the clip. A tip
// over the screen says so.
//   m_talk.Bind(this, "#CanvasTop.CanvasRecord", "#CanvasVoiceTip", [this] { return _mayTalk(); });
class TalkButton {
  public:
    void Bind(BaseFrame* screen, std::string button, std::string tip, std::function<bool()> mayTalk);
    void Stop() { _finish(true); }  // drops the clip, because a screen may close under the finger
    void ShowError(int error);      // -2: the clip is too long, others: too short
    void SetVolume(int volume);
    static bool IsAnyRecording() { return s_recording; }

  private:
    enum E_Tip { Tip_None, Tip_Recording, Tip_Cancel, Tip_Error };
    bool _isRecording() const { return s_recording == this; }
    void _press(D_Control*);
    void _release(D_Control*) { _finish(false); }
    void _releaseOutside(D_Control*) { _finish(true); }
    void _leave(D_Control*);
    void _return(D_Control*);
    void _finish(bool cancels);
    void _showTip(E_Tip tip, int text);

    BaseFrame* m_screen = nullptr;
    std::string m_button, m_tip;
    std::function<bool()> m_mayTalk;
    static inline const TalkButton* s_recording = nullptr;  // there is one microphone
};

void SilenceForVoice();
void RestoreMusic();  // unless somebody talks
