#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The rewards of an arena in another world, by rank. The opener fills both lists.
class AnotherWorldArenaRewardForm : public FormBase2 {
  public:
    static inline Single<AnotherWorldArenaRewardForm> m_pThis;
    AnotherWorldArenaRewardForm() : FormBase2("AnotherWorldArenaRewardForm.xml", Frame_Centred) {}
    D_ListBox_Binder<int> ranks, sections;

  private:
    void _initUI() override;
    void _fillRank(D_Canvas& cell, int& value, int place);
    void _fillSection(D_Canvas& cell, int& value, int place);
};
