#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The campaign's chapters.
class DungenMainNewFrame : public BaseFrame {
  public:
    static inline Single<DungenMainNewFrame> m_pThis;
    void Refresh(bool) { Unbuilt("DungenMainNewFrame::Refresh"); }
};
