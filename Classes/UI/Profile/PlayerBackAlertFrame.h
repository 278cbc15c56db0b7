#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/Net/Record.h"
#include "Classes/UI/Common/FormBase.h"

// Welcomes a player who has been away, with what the server has given him.
class PlayerBackAlertFrame : public FormBase {
  public:
    static inline Single<PlayerBackAlertFrame> m_pThis;
    PlayerBackAlertFrame() : FormBase("PlayerBackAlert.xml", Frame_Centred) {}
    bool CheckToShow();  // whether there was something to tell
    void Server_RespPushReward(const MSG_RESP_PUSHUSER_REWARD* message);

  private:
    void _initUI() override;
    void _initData() override;

    MSG_RESP_PUSHUSER_REWARD m_reward{};
    bool m_isPending = false;
};
