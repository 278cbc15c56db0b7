#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// An alliance in the guild war.
class GVGConsortiaFrame : public BaseFrame {
  public:
    static inline Single<GVGConsortiaFrame> m_pThis;
    void MyRequestGVGPrivilege(int) { Unbuilt("GVGConsortiaFrame::MyRequestGVGPrivilege"); }
};
