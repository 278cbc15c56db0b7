#pragma once
#include "Classes/Net/NetCenter/EndlessTowerHandler.h"
#include "Classes/UI/Common/BaseFrame.h"

// The result of a level in the Towers of the pass: the heroes' experience, the rewards, and the buttons to go on.
class TowerDefenseReportFrame : public BaseFrame {
  public:
    static inline Single<TowerDefenseReportFrame> m_pThis;
    TowerDefenseReportFrame() : BaseFrame("TowerDefenseReportFrame.xml", Frame_Centred) {}
    using BaseFrame::Show;
    void Show(const MSG_RESP_GCS_BATTLE_REPORT& report);

  private:
    void _initUI() override;
    void _initData() override;
    void _showHeroes();
    void _leave(bool goesOn);
    alignas(4) MSG_RESP_GCS_BATTLE_REPORT m_report{};
};
