#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// The chat.
class ChatFrame : public BaseFrame {
  public:
    static inline Single<ChatFrame> m_pThis;
    void ResetAll() { Unbuilt("ChatFrame::ResetAll"); }
    void Clear() { Unbuilt("ChatFrame::Clear"); }
    void setChatEditIMBOffset(int) { Unbuilt("ChatFrame::setChatEditIMBOffset"); }
    bool IsExpanded() { return Unbuilt("ChatFrame::IsExpanded"); }
    void TranslateResult(i64, const std::string&) { Unbuilt("ChatFrame::TranslateResult"); }
    void SetVoiceVolume(int) { Unbuilt("ChatFrame::SetVoiceVolume"); }
    void PlayVoiceEndCallback() { Unbuilt("ChatFrame::PlayVoiceEndCallback"); }
    bool IsQuickMode() { return Unbuilt("ChatFrame::IsQuickMode"); }
    void DoExpand(bool expands, bool, int) {
        if (expands) UnbuiltScreen("ChatFrame::DoExpand");
    }
    void RespUpdateItem(u16, int) { Unbuilt("ChatFrame::RespUpdateItem"); }
    void SendWorldChat() { Unbuilt("ChatFrame::SendWorldChat"); }
    void Show() override { Unbuilt("ChatFrame::Show"); }  // with the city, unasked
};
