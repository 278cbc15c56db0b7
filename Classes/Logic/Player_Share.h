#pragma once
#include "Classes/Logic/Single.h"
#include "Classes/Net/Record.h"

union MSG_RESP_SHAREINFOSTATUS {
    RECORD(517);
    AT(4, u8 isOffered);
    TEXT(5, 512, text);
};

// Whether the user gets something for telling his friends of the game, and what he tells them.
class Player_Share {
  public:
    static inline Single<Player_Share> m_pThis;
    const MSG_RESP_SHAREINFOSTATUS& GetShareInfoMsg() const { return m_share; }
    void Server_RespShareInfoStatus(const MSG_RESP_SHAREINFOSTATUS* share);

  private:
    MSG_RESP_SHAREINFOSTATUS m_share{};
};
