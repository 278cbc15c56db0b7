#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// A full screen that is only hidden by another full screen: it comes back as it was, without _initData.
class BaseFrame2 : public BaseFrame {
  public:
    using BaseFrame::BaseFrame;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    bool FallToBottom(BaseFrame* above, BaseFrame* pushed) override;
};
