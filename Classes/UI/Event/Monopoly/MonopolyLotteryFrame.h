#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Net/NetCenter/MonopolyHandler.h"
#include "Classes/Net/PendingAnswer.h"
#include "Classes/UI/Common/BaseFrame.h"

// Draws relics for dumplings, one or ten at a time.
class MonopolyLotteryFrame : public BaseFrame {
  public:
    static inline Single<MonopolyLotteryFrame> m_pThis;
    MonopolyLotteryFrame() : BaseFrame("MonopolyLotteryFrame.xml", Frame_Centred | Frame_Mutex | Frame_HoldsNotices) {}
    bool KeyBackClick() override { return _isBusy(); }

    void Server_RespRefreshHolyLotteryInfo(const MSG_RESP_MONOPOLY_HOLY_GET& message);
    void Server_RespRefreshHolyLotteryInfo2();  // the server refused the draw

  private:
    void _initUI() override;
    void _initData() override;
    bool _isBusy() const { return m_isAsked || IsEffectPlaying(); }
    bool _mayTick(D_Control*) { return !_isBusy(); }
    void _refreshButtonInfo();
    void _offer(int place, int draws);  // draws: 0 for the button that closes the result
    void _draw(int draws);
    void _endResult();

    std::vector<TypeResInfoBig> m_result;
    PendingAnswer m_isAsked;
};
