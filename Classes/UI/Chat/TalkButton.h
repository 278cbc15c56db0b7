#pragma once
#include "engine/Std.h"

class BaseFrame;
class D_Control;

// A button that is held to talk, released to send, and left to drop the clip; a tip over the screen says so.
//   m_talk.Bind(this, "#CanvasTop.CanvasRecord", "#CanvasVoiceTip", [this] { return _mayTalk(); });
class TalkButton {
  public:
    void Bind(BaseFrame* screen, std::string button, std::string tip, std::function<bool()> mayTalk);
    void Stop() { _finish(true); }  // a screen may close under the finger: nobody gets the clip
    void ShowError(int error);      // -2: too long, others: too short
    void SetVolume(int volume);
    bool IsRecording() const { return m_isRecording; }

  private:
    enum E_Tip { Tip_None, Tip_Recording, Tip_Cancel, Tip_Error };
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
    bool m_isRecording = false;
};

// What was silenced for a voice is heard again.
void RestoreMusic();
void SilenceForVoice();
