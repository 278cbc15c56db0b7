#pragma once
#include "Classes/Logic/Single.h"

class MsgInfoFrame {
  public:
    static inline Single<MsgInfoFrame> m_pThis;
    void ShowMsg(const char* text);
};
