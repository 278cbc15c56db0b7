/*
 * Keeps the attack notices of the server's latest message: a new message replaces the whole list,
 * even with an empty one, and a login empties it.
 */
#include "Classes/Logic/Battle/Player_BattleNotice.h"

#include "Classes/Logic/Player/Moments.h"
#include "Classes/Net/Message.h"

static const AtLogin s_clear([] { Player_BattleNotice::m_pThis->Clear(); });

HANDLER(1114, RespBattleEmailNotice, MSG_RESP_BATTLEEMAILNOTICE) {
    Player_BattleNotice::m_pThis->Server_RespBattleEmailNotice(m);
}

void Player_BattleNotice::Server_RespBattleEmailNotice(const MSG_RESP_BATTLEEMAILNOTICE* message) {
    m_notices.clear();
    for (const BattleNotice& notice : message->notices()) m_notices.push_back(notice);
}
