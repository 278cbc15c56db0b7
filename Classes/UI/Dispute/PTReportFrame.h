#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/Dispute/PTBattleFrame.h"

// The result of a battle in the territorial dispute. Closing it leads back to the map.
class PTReportFrame : public FormBase2 {
  public:
    static inline Single<PTReportFrame> m_pThis;
    PTReportFrame() : FormBase2("PTReportFrame.xml", Frame_Centred) {}
    void Show(const E_PTBattleFrame_Report& report);
    bool KeyBackClick() override;

  private:
    using FormBase2::Show;
    void _initUI() override;
    void _leave();
};
