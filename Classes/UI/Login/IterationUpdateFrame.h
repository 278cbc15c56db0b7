#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The new-style update screen.
class IterationUpdateFrame : public BaseFrame {
  public:
    static inline Single<IterationUpdateFrame> m_pThis;
    using BaseFrame::Show;
    void Show(const std::string&, const std::string&) { Unbuilt("IterationUpdateFrame::Show"); }
};
