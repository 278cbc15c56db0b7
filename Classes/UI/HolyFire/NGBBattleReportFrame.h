#pragma once
#include "Classes/Net/NetCenter/NGBHandler.h"
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// How an attack in the alliances' season battle ended.
class NGBBattleReportFrame : public FormBase {
  public:
    static inline Single<NGBBattleReportFrame> m_pThis;
    void Show(const MSG_RESP_NGB_ATTACK_BUILDING&) { UnbuiltScreen("NGBBattleReportFrame::Show"); }
};
