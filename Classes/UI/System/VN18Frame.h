#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The age notice that one edition keeps over all screens.
class VN18Frame : public BaseFrame {
  public:
    static inline Single<VN18Frame> m_pThis;
    void SetVisiblePosition(int) { Unbuilt("VN18Frame::SetVisiblePosition"); }
};
