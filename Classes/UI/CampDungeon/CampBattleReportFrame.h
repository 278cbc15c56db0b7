#pragma once
#include "Classes/UI/Common/BaseFrame.h"

union MSG_RESP_FINISHBATTLE;

// How a battle of the camp's towers ended.
class CampBattleReportFrame : public BaseFrame {
  public:
    static inline Single<CampBattleReportFrame> m_pThis;
    CampBattleReportFrame() : BaseFrame("CampBattleReportNew.xml") {}
    virtual void Show(MSG_RESP_FINISHBATTLE* message);
    void Close(bool animated) override;

  private:
    using BaseFrame::Show;
    void _initUI() override;
    void _updateReward(const MSG_RESP_FINISHBATTLE& message);

    bool m_isWon = false;
};
