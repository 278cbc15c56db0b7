#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Packs of the user's choice.
class OptionalFrame : public BaseFrame {
  public:
    static inline Single<OptionalFrame> m_pThis;
    void Update(float) { Unbuilt("OptionalFrame::Update"); }
};
