/*
 * Sends the request for a gift's reward and routes the answer to Player_Plunder.
 */
#include "Classes/Net/NetCenter/PlunderHandler.h"

#include "Classes/Logic/Battle/Player_Plunder.h"
#include "Classes/Net/Message.h"

void RequestPlunderReward(int gift) { send(MSG_REQUEST_PLUNDERREWARD{.gift = gift}); }

RESP(2325, PlunderReward, Player_Plunder);
