#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The alliance's boss.
class ConsortiaBossFrame : public BaseFrame {
  public:
    static inline Single<ConsortiaBossFrame> m_pThis;
    bool IsPanelShown() { return Unbuilt("ConsortiaBossFrame::IsPanelShown"); }
    void HidePanel() { Unbuilt("ConsortiaBossFrame::HidePanel"); }
    void DoRequestConsortiaBossInfo() { Unbuilt("ConsortiaBossFrame::DoRequestConsortiaBossInfo"); }
    void Update(float) { Unbuilt("ConsortiaBossFrame::Update"); }
};
