#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// A chat that lies over a screen, as a strip or a handle until it is expanded. The screen below hears of everything on
// the stack through the panel, and rests only while the panel is expanded.
class ChatPanel : public BaseFrame {
  public:
    using BaseFrame::BaseFrame;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    bool FallToBottom(BaseFrame* above, BaseFrame* pushed) override;
    void SetChatEnabled(bool enabled) { m_isBanned = !enabled; }
    void setChatEditIMBOffset(int keyboard);
    virtual void TranslateResult(i64 key, const std::string& text) = 0;  // key: the line that was translated

  protected:
    BaseFrame* _screenBelow() const;
    void _translate(D_Canvas& line);  // a second tap shows the original text, a third the translation again

    bool m_isExpanded = false, m_isBanned = false;
    int m_offsetL = 0;  // left edge of the display's cut-out
    float m_topY = 0;
};
