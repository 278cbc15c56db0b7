#pragma once
#include "Classes/Net/NetCenter/GuildWarHandler.h"
#include "Classes/UI/Common/BaseFrame.h"

// A battle of the war: both line-ups, and the losses of both and of the plot.
class GVGBattleReportPopFrame : public BaseFrame {
  public:
    static inline Single<GVGBattleReportPopFrame> m_pThis;
    GVGBattleReportPopFrame() : BaseFrame("gvg_battlereportpop.xml", Frame_Centred) {}
    using BaseFrame::Show;
    void Show(const GVGBattleReport& report);

  private:
    void _initUI() override;
    void _initData() override;
    void _showPlot();
    void _showSide(const char* canvas, bool isDefender);

    GVGBattleReport m_report{};
};
