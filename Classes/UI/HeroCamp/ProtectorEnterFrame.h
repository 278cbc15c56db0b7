#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// The protectors of the camps.
class ProtectorEnterFrame : public BaseFrame {
  public:
    static inline Single<ProtectorEnterFrame> m_pThis;
    void Update(float) { Unbuilt("ProtectorEnterFrame::Update"); }
    using BaseFrame::Show;
    void Show(bool) { UnbuiltScreen("ProtectorEnterFrame::Show"); }
};
