#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Sets the three teams of the best-of-three mode.
class Best3TeamFrame : public BaseFrame {
  public:
    static inline Single<Best3TeamFrame> m_pThis;
    void SaveFormation() { Unbuilt("Best3TeamFrame::SaveFormation"); }
    void BackFrame() { Unbuilt("Best3TeamFrame::BackFrame"); }
};
