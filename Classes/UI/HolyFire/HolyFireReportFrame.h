#pragma once
#include "Classes/UI/Common/FormBase.h"

struct MSG_GVG_FLAME_REPORT_TEMP;

// The attacks on the player's fires. He can watch each as a video, and attack in return.
class HolyFireReportFrame : public FormBase {
  public:
    static inline Single<HolyFireReportFrame> m_pThis;
    HolyFireReportFrame() : FormBase("HolyFireReport.xml", Frame_Centred | Frame_Mutex) {}
    void ReplayBack(int problem);  // problem: 0 if the video was seen

  private:
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;
    void _initList();
    void _fill(D_Canvas& item, const MSG_GVG_FLAME_REPORT_TEMP& report);
    void _play(u32 report);

    u32 m_watched = 0;
};
