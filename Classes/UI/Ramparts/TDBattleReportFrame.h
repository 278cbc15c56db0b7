/*
 * Declares the frame for a battle's result; Show(result) sets m_isWon, which a later tap on the
 * detail button hands to the detailed report.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"

union MSG_RESP_TD_BATTLE_RESULT;

// The result of a battle of the Ramparts.
class TDBattleReportFrame : public BaseFrame {
  public:
    static inline Single<TDBattleReportFrame> m_pThis;
    TDBattleReportFrame() : BaseFrame("TDBattleReport.xml", Frame_Centred | Frame_Mutex) {}
    using BaseFrame::Show;
    void Show(const MSG_RESP_TD_BATTLE_RESULT* result);
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _setText() override;

    bool m_isWon = false;
};
