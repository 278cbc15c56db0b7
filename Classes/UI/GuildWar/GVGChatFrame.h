#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The chat of the alliance war.
class GVGChatFrame : public BaseFrame {
  public:
    static inline Single<GVGChatFrame> m_pThis;
    void setChatEditIMBOffset(int) { Unbuilt("GVGChatFrame::setChatEditIMBOffset"); }
    bool IsExpanded() { return Unbuilt("GVGChatFrame::IsExpanded"); }
    void SetChatEnabled(bool) { Unbuilt("GVGChatFrame::SetChatEnabled"); }
    void TranslateResult(i64, const std::string&) { Unbuilt("GVGChatFrame::TranslateResult"); }
};
