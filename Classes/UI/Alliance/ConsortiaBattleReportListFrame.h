#pragma once
#include "Classes/Net/NetCenter/AllianceBattleHandler.h"
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

// Attacks on the player in the Alliance Battle, and how his city held out.
class ConsortiaBattleReportListFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<ConsortiaBattleReportListFrame> m_pThis;
    ConsortiaBattleReportListFrame() : AlertSimpleEmptyFrame("ConsortiaBattleReportFrame.xml") {}

  private:
    void _initUI() override;
    void _initData() override;
    void _updateTime(float seconds);
    void _updateReportListUI();
    void _fill(D_Canvas& cell, const ConsortiaBattleReport& report);

    float m_untilNext = 0;  // seconds until the list is asked for again
};
