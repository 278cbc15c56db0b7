#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Reports another player.
class ChatAcusationFrame : public BaseFrame {
  public:
    static inline Single<ChatAcusationFrame> m_pThis;
    void SetPending(bool) { Unbuilt("ChatAcusationFrame::SetPending"); }
};
