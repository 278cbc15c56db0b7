#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/Net/Record.h"
#include "Classes/UI/Common/FormBase.h"

// Welcomes back a player who has been away, and shows the server's gifts for him.
class PlayerBackAlertFrame : public FormBase {
  public:
    static inline Single<PlayerBackAlertFrame> m_pThis;
    PlayerBackAlertFrame() : FormBase("PlayerBackAlert.xml", Frame_Centred) {}
    bool CheckToShow();  // false: there are no gifts
    void Server_RespPushReward(const MSG_RESP_PUSHUSER_REWARD* message);

  private:
    void _initUI() override;
    void _initData() override;

    MSG_RESP_PUSHUSER_REWARD m_reward{};
    bool m_isPending = false;
};
