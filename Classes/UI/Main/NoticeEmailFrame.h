#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// A letter that comes up by itself.
class NoticeEmailFrame : public BaseFrame {
  public:
    static inline Single<NoticeEmailFrame> m_pThis;
    void Show() override { Unbuilt("NoticeEmailFrame::Show"); }
};
