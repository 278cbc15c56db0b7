#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/BattleNotice.h"

// Opponents who have attacked the player lately, until the player has been told.
class Player_BattleNotice {
  public:
    static inline Single<Player_BattleNotice> m_pThis;
    const std::vector<BattleNotice>& Get() const { return m_notices; }
    void Clear() { m_notices.clear(); }
    void Server_RespBattleEmailNotice(const MSG_RESP_BATTLEEMAILNOTICE* message);

  private:
    std::vector<BattleNotice> m_notices;
};
