#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Pictures to send to the world chat.
class EmojiWorldFrame : public BaseFrame {
  public:
    static inline Single<EmojiWorldFrame> m_pThis;
    void SendEmoji() { Unbuilt("EmojiWorldFrame::SendEmoji"); }
};
