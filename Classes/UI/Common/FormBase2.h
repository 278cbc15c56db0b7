#pragma once
#include "Classes/UI/Common/FormBase.h"

// A window that is only hidden by a full screen: it comes back as it was, without _initData.
class FormBase2 : public FormBase {
  public:
    using FormBase::FormBase;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    bool FallToBottom(BaseFrame* above, BaseFrame* pushed) override;
};
