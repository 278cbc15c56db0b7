#pragma once
#include "Classes/Net/NetCenter/TopRaceHandler.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The race's tasks for a season.
class TopTaskFrame : public FormBase {
  public:
    static inline Single<TopTaskFrame> m_pThis;
    TopTaskFrame() : FormBase("TopTaskFrame.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show() override { Show(true); }
    void PlayGetReward();  // the one that was asked for has come

  private:
    void _initData() override;
    void _refresh();

    int m_claimed = 0;  // a task
};
