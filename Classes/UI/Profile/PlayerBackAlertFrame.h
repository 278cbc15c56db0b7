#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Net/Record.h"
#include "Classes/UI/Common/FormBase.h"

struct WIRE PushReward {
    u16 count, id;
    u8 kind, filler;
};
static_assert(sizeof(PushReward) == 6);

union MSG_RESP_PUSHUSER_REWARD {
    RECORD(448);
    AT(4, u8 count);
    AT(8, i32 tag);
    TEXT(16, 128, title);
    TEXT(144, 256, comment);
    LIST(400, PushReward, 8, rewards, count);
};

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
