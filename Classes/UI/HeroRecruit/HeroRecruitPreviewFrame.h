#pragma once
#include "Classes/UI/HeroRecruit/ChancesFrame.h"

// The chances of the pool that is always open.
class HeroRecruitPreviewFrame : public ChancesFrame {
  public:
    static inline Single<HeroRecruitPreviewFrame> m_pThis;
    HeroRecruitPreviewFrame() : ChancesFrame("HeroRecruitPreviewFrame.xml") {}

  private:
    void _initData() override;
};
