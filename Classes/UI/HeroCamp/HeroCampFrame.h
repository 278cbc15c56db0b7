#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The heroes' camp.
class HeroCampFrame : public BaseFrame {
  public:
    static inline Single<HeroCampFrame> m_pThis;
    void Show() override { Unbuilt("HeroCampFrame::Show"); }
};
