#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// Short messages that float by.
class MsgInfoFrame : public BaseFrame {
  public:
    static inline Single<MsgInfoFrame> m_pThis;
    void ShowMsg(const std::string& text);
    void ShowMsgWithTextID(u32 textId);
};
