#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The mail.
class EmailFrame : public BaseFrame {
  public:
    static inline Single<EmailFrame> m_pThis;
    void Update(float) { Unbuilt("EmailFrame::Update"); }
    using BaseFrame::Show;
    void Show(bool);
    void ReplayBack(int) { Unbuilt("EmailFrame::ReplayBack"); }
};
