// The endless journey, for the messages that it shares with the newer tower defence.
#pragma once
#include "Classes/Net/NetCenter/EndlessTowerHandler.h"
#include "sample/server/Purse.h"

namespace sample::journey {

// The currencies for runes and talents.
constexpr E_Kind Dust{40}, Silver{41};

void fillPurse(Client& client, MSG_RESP_GCS_DATA& towers);            // Dust, Silver and the player's talents
void fillStand(Client& client, MSG_RESP_SYS_GCS_DATA& news);          // how far the player has come
void fillStrength(Client& client, MSG_RESP_GCS_BATTLE_DATA& battle);  // the player's talents and runes
void setOut(Client& client, const MSG_REQUEST_GCS_LINE_UP& request);
void buyStrength(Client& client, int way);
void follow(Client& client, const MSG_REQUEST_TOWER_BATTLE& batch);  // the player's moves in a stage
void claimTask(Client& client, int task, int way);

}  // namespace sample::journey
