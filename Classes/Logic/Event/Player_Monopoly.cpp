/*
 * Takes the server's answers about the board game's teams, and starts with an empty
 * Player_Monopoly at each login.
 */
#include "Classes/Logic/Event/Player_Monopoly.h"

#include "Classes/Logic/Event/TimedEvents.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "engine/Log.h"

static const AtLogin s_clear([] { *Player_Monopoly::m_pThis = {}; });

void Player_Monopoly::Server_RespAcMonopolyBattleInfo(MSG_RESP_MONOPOLY_BATTLE_INFO* message) {
    // When closed is 1 or 2, the stored teams stay as they were.
    if (message->closed == 1 || message->closed == 2) return NC::Notify(EventChanged);
    // Index 1 holds the attacking team; an isAttacking other than 1 goes to index 0.
    m_teams[message->isAttacking == 1] = *message;
    if (message->isAttacking == 1) Unbuilt("MonopolyFightFrame::Server_RespAcMonopolyBattleInfo");
}

void Player_Monopoly::Server_RespAcMonopolyUpdateHero(MSG_RESP_MONOPOLY_UPDATE_HERO* message) {
    constexpr int Saved = 34442;
    if (!message->result && m_tellsUpdate) ShowMsg(Saved);
}
