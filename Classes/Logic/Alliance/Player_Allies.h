/*
 * Keeps a set of user ids, so that Has finds a member in logarithmic time and a repeated id is
 * stored once.
 */
#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "engine/Std.h"

union MSG_RESP_CONSORTIA_MEMBERUSERID;

// The members of the player's alliance.
class Player_Allies {
  public:
    static inline Single<Player_Allies> m_pThis;
    void Clear() { m_users.clear(); }
    bool Has(i64 user) const { return m_users.contains(user); }
    void Server_RespConsortiaAllMemberId(MSG_RESP_CONSORTIA_MEMBERUSERID* message);

  private:
    std::set<i64> m_users;
};
