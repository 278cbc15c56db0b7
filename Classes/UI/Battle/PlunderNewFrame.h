#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Where the user looks for somebody to plunder.
class PlunderNewFrame : public BaseFrame {
  public:
    static inline Single<PlunderNewFrame> m_pThis;
    bool IsUseItem() { return Unbuilt("PlunderNewFrame::IsUseItem"); }  // one that spares his troops
};
