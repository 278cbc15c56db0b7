#pragma once
#include "Classes/UI/HeroRecruit/ChancesFrame.h"

// The chances of the pool that is always open.
class HeroRecruitPreviewFrame : public ChancesFrame {
  public:
    static inline Single<HeroRecruitPreviewFrame> m_pThis;
    HeroRecruitPreviewFrame() : ChancesFrame("HolyRewardInfo.xml") {}

  private:
    void _initUI() override { HideLeftovers({"#PageCanvs2", "#InfoList2"}); }
    void _setText() override;
    void _initData() override;
};
