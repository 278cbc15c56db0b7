#pragma once
#include "Classes/UI/Common/BaseFrame.h"

class D_Label;

// Short messages, each of which replaces the one before, and a line of text that runs across the screen.
class MsgInfoFrame : public BaseFrame {
  public:
    static inline Single<MsgInfoFrame> m_pThis;
    MsgInfoFrame() : BaseFrame("MsgInfo.xml") {}
    void Close(bool animated) override;

    void ShowMsg(const std::string& text);  // "": removes the present message
    void ShowMsgWithTextID(u32 textId);
    void ShowBulletin(const std::string& text, int passes, int pause);  // pause: seconds between two passes
    bool IsBulletinShown() const { return m_playing; }
    void ReFlashBulletin();  // called when the player's notices have changed

  private:
    void _initUI() override;
    void _initData() override;
    void _setText() override;

    void _hideToast();
    void _fadeToast();

    void _stopBulletin();
    void _bulletinPlay();
    void _bulletinPlayCompleted();
    void _playNextNotice();

    // Null if the layout lacks the part.
    D_Canvas *m_toast = nullptr, *m_bulletin = nullptr;
    D_Control *m_ground = nullptr, *m_box = nullptr;
    D_Label *m_text = nullptr, *m_line = nullptr, *m_running = nullptr;

    int m_passes = 0, m_pause = 0;
    bool m_playing = false;
    std::optional<i32> m_notice;  // id of the player's notice that runs now
};
