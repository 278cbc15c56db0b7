#pragma once
#include "Classes/Net/NetCenter/NGBHandler.h"
#include "Classes/UI/Common/BaseFrame.h"

// The result of an attack in the season battle of two alliances.
class NGBBattleReportFrame : public BaseFrame {
  public:
    static inline Single<NGBBattleReportFrame> m_pThis;
    NGBBattleReportFrame() : BaseFrame("NGBBattleReportFrame.xml", Frame_Centred) {}
    void Show(const MSG_RESP_NGB_ATTACK_BUILDING& attack);

  private:
    using BaseFrame::Show;
    void _initUI() override;
    void _showDetail();
    void _leave();

    bool m_isWon = false;
    std::string m_other;  // the defender's name
    HeadInfo m_otherHead{};
};
