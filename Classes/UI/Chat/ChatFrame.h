#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The chat.
class ChatFrame : public BaseFrame {
  public:
    static inline Single<ChatFrame> m_pThis;
    bool IsQuickMode() { return Unbuilt("ChatFrame::IsQuickMode"); }
    void DoExpand(bool, bool, int) { Unbuilt("ChatFrame::DoExpand"); }
    void RespUpdateItem(u16, int) { Unbuilt("ChatFrame::RespUpdateItem"); }
};
