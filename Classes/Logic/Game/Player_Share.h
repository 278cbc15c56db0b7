#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/Record.h"

union MSG_RESP_SHAREINFOSTATUS {
    RECORD(517, 1939);
    AT(4, u8 isOffered);
    TEXT(5, 512, text);  // the text for friends
};

// The reward for telling friends about the game.
class Player_Share {
  public:
    static inline Single<Player_Share> m_pThis;
    const MSG_RESP_SHAREINFOSTATUS& GetShareInfoMsg() const { return m_info; }
    void Server_RespShareInfoStatus(const MSG_RESP_SHAREINFOSTATUS* message);

  private:
    MSG_RESP_SHAREINFOSTATUS m_info{};
};
