#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/ResourceHandler.h"

// The reward for telling friends about the game.
class Player_Share {
  public:
    static inline Single<Player_Share> m_pThis;
    const MSG_RESP_SHAREINFOSTATUS& GetShareInfoMsg() const { return m_info; }
    void Server_RespShareInfoStatus(const MSG_RESP_SHAREINFOSTATUS* message);

  private:
    MSG_RESP_SHAREINFOSTATUS m_info{};
};
