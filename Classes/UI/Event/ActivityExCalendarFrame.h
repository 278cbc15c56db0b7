#pragma once
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The events' calendar for the next seven days: a bar for each event, from the day on which it begins.
class ActivityExCalendarFrame : public FormBase2 {
  public:
    static inline Single<ActivityExCalendarFrame> m_pThis;
    ActivityExCalendarFrame() : FormBase2("ActivityExCalendarFrame.xml", Frame_Centred) {}

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh();
    void _fill(D_Canvas& cell, const AC_Outline_Info& outline);
    void _open(const AC_Outline_Info& outline);

    D_ListBox_Binder<AC_Outline_Info> m_events;
    i64 m_today = 0;  // when today began, in event time
};
