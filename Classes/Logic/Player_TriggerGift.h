#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"

// Packs that are offered for a while when something is lacking.
class Player_TriggerGift {
  public:
    static inline Single<Player_TriggerGift> m_pThis;
    void Server_RespTriggerGiftInfo(const char*) { Unbuilt("Player_TriggerGift::Server_RespTriggerGiftInfo"); }
    void Server_RespTriggerGiftBuy(const char*) { Unbuilt("Player_TriggerGift::Server_RespTriggerGiftBuy"); }
    void Server_RespTriggerGiftUpdate(const char*) { Unbuilt("Player_TriggerGift::Server_RespTriggerGiftUpdate"); }
};
