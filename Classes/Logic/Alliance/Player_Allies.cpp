/*
 * Gathers the ids of the alliance's members: each message of the server's list adds to the same
 * set, and the news that the player is out empties it.
 */
#include "Classes/Logic/Alliance/Player_Allies.h"

#include "Classes/Logic/Alliance/ConsortiaNews.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/Record.h"

static const OnConsortiaNews s_out({News_Out}, [](const auto&) { Player_Allies::m_pThis->Clear(); });

// The list of a large alliance comes in several messages.
void Player_Allies::Server_RespConsortiaAllMemberId(MSG_RESP_CONSORTIA_MEMBERUSERID* message) {
    for (i64 user : message->users()) m_users.insert(user);
}

RESP(2323, ConsortiaAllMemberId, Player_Allies);
