// Handlers for messages about a city: the record goes to the player's own data, or to those of the player he is
// viewing.
//   RESP_BY_OWNER(1401, SoldierInfo, MSG_RESP_SOLDIERINFO);
#pragma once
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Net/Message.h"

#define RESP_BY_OWNER(Id, Message, Record)              \
    HANDLER(Id, Resp##Message, Record) {                \
        if (m->owner == GetUserId())                    \
            my<Player>()->Server_Resp##Message(m);      \
        else                                            \
            GetChoosePlayer()->Server_Resp##Message(m); \
    }                                                   \
    static_assert(true)
