/*
 * Stores the attacking and the defending team side by side in m_teams, where a bool picks the one
 * to read. The server's messages overwrite them in place, so a reference that was handed out shows
 * the newer team.
 */
#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/MonopolyHandler.h"
#include "engine/Log.h"

union MSG_RESP_AC_MONOPOLY_INFO;

// The teams with which the user attacks in the board game, and defends himself.
class Player_Monopoly {
  public:
    static inline Single<Player_Monopoly> m_pThis;
    const MSG_RESP_AC_MONOPOLY_INFO* GetMonopolyInfo() { return Unbuilt("Player::GetMonopolyInfo"); }
    const MSG_RESP_MONOPOLY_BATTLE_INFO& GetMonopolyBattleInfo(bool isAttacking) const { return m_teams[isAttacking]; }
    void SetMonopolyRqauestIsNeedTip(bool tells) { m_tellsUpdate = tells; }

    void Server_RespAcMonopolyBattleInfo(MSG_RESP_MONOPOLY_BATTLE_INFO* message);
    void Server_RespAcMonopolyUpdateHero(MSG_RESP_MONOPOLY_UPDATE_HERO* message);

  private:
    std::array<MSG_RESP_MONOPOLY_BATTLE_INFO, 2> m_teams{};
    // Decides whether a successful hero update is told to the user; it holds until it is set again
    // or a login resets it.
    bool m_tellsUpdate = false;
};
