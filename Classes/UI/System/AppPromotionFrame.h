#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Another app that the operators promote.
class AppPromotionFrame : public BaseFrame {
  public:
    static inline Single<AppPromotionFrame> m_pThis;
    void DownImg() { Unbuilt("AppPromotionFrame::DownImg"); }
    void SetAutoShow(bool) { Unbuilt("AppPromotionFrame::SetAutoShow"); }
};
