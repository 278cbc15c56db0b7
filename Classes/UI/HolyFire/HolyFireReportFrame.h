#pragma once
#include "Classes/UI/Common/FormBase.h"

struct MSG_GVG_FLAME_REPORT_TEMP;

// Who has come for the user's fires. He can watch that, and pay a visit himself.
class HolyFireReportFrame : public FormBase {
  public:
    static inline Single<HolyFireReportFrame> m_pThis;
    HolyFireReportFrame() : FormBase("HolyFireReport.xml", Frame_Centred | Frame_Mutex) {}
    void ReplayBack(int problem);  // 0: it was seen

  private:
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;
    void _initList();
    void _fill(D_Canvas& item, const MSG_GVG_FLAME_REPORT_TEMP& report);
    void _play(u32 report);

    u32 m_watched = 0;
};
