#pragma once
#include "Classes/Net/NetCenter/TopRaceHandler.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The season's tasks in the race for the top.
class TopTaskFrame : public FormBase {
  public:
    static inline Single<TopTaskFrame> m_pThis;
    TopTaskFrame() : FormBase("TopTaskFrame.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show() override { Show(true); }
    void Refresh();
    void PlayGetReward();  // after the claimed reward has come

  private:
    void _initData() override;
    void _refresh();

    int m_claimed = 0;  // the claimed task
};
