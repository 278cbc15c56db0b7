/*
 * Keeps the number of raids and a bit mask of claimed gifts; changes go through SetProgress, which
 * stores both values before it notifies listeners.
 */
#include "Classes/Logic/Battle/Player_Plunder.h"

#include "Classes/Logic/Battle/BattleEvents.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Net/NetCenter/PlunderHandler.h"

void Player_Plunder::SetProgress(int times, u8 taken) {
    m_times = times;
    m_taken = taken;
    NC::Notify(RaidResultsChanged);
}

void Player_Plunder::Server_RequestGetPlunderReward(int gift) { RequestPlunderReward(gift); }

void Player_Plunder::Server_RespPlunderReward(MSG_RESP_PLUNDER_REWARD* message) {
    // A refused claim leaves both values alone and notifies nobody.
    if (message->state != message->Refused) SetProgress(message->times, message->taken);
}
