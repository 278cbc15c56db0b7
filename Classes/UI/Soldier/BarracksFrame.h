#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Trains soldiers.
class BarracksFrame : public BaseFrame {
  public:
    static inline Single<BarracksFrame> m_pThis;
    void Update(float) { Unbuilt("BarracksFrame::Update"); }
    void Refresh(bool) { Unbuilt("BarracksFrame::Refresh"); }
    using BaseFrame::Show;
    void Show(int) { Unbuilt("BarracksFrame::Show"); }
};
