#pragma once
#include "Classes/Net/NetCenter/MineCaveHandler.h"
#include "Classes/UI/Event/ActivityExIllustrationSubFrame.h"

// The mine cave's page in the hub. It keeps the event's state, which the event's screens read here.
class ActivityExMineCaveSubFrame : public ActivityExIllustrationSubFrame {
  public:
    static inline Single<ActivityExMineCaveSubFrame> m_pThis;
    const MSG_RESP_AC_TAG_MINECAVE_INFO& GetMineCaveInfo() const { return m_info; }
    bool IsOpen() const;
    i64 GetEndTime() const { return m_end; }

    void Server_RespMineCaveInfo(const MSG_RESP_AC_TAG_MINECAVE_INFO* message);
    void Server_RespMineCaveDig(const MSG_RESP_AC_MINECAVE_DIG* message);
    void Server_RespMineCaveBoxBuy(const MSG_RESP_AC_MINECAVE_BOX_BUY* message);
    void Server_RespMineCaveReward(const MSG_RESP_AC_MINECAVE_CUM_REWARD* message);

  private:
    void _onClickButtonGo() override;
    bool _isDone(u8 result);
    void _tellNews();

    MSG_RESP_AC_TAG_MINECAVE_INFO m_info{};
    i64 m_end = 0;  // in server time
};
