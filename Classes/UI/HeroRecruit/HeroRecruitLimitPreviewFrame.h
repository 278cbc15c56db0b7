#pragma once
#include "Classes/UI/HeroRecruit/ChancesFrame.h"
#include "Classes/UI/HeroRecruit/HeroDraws.h"

// The chances of a pool that is open for a limited time, as the server told them.
class HeroRecruitLimitPreviewFrame : public ChancesFrame {
  public:
    static inline Single<HeroRecruitLimitPreviewFrame> m_pThis;
    HeroRecruitLimitPreviewFrame() : ChancesFrame("HeroRecruitLimitPreviewFrame.xml", 0) {}
    using FormBase::Show;
    void Show(E_HeroFrameRecruitNewTab pool);  // pool: the limited one or the extraction

  private:
    void _initData() override;
    E_HeroFrameRecruitNewTab m_pool = Recruit_Limited;
};
