#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// Chooses the skill that the skins of buildings give.
class ManualBuildSkillChangeFrame : public BaseFrame {
  public:
    static inline Single<ManualBuildSkillChangeFrame> m_pThis;
    void Show() override { UnbuiltScreen("ManualBuildSkillChangeFrame::Show"); }
};
