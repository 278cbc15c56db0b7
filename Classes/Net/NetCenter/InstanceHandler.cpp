/*
 * Passes the heroes, pets and soldiers of attackers on to GameInstanceManager as they arrive,
 * without keeping them.
 */
#include "Classes/Net/NetCenter/InstanceHandler.h"

#include "Classes/Net/Message.h"

HANDLER(1833, RespInstanceHero, MSG_RESP_INSTANCE_HERO) { GameInstanceManager::m_pThis->PushGameHero(m); }
// The layout differs from 1833, so the message's type tells PushGameHero how to read it.
HANDLER(1847, RespHeroInvadeHero, MSG_RESP_HERO_INVADE_HERO) { GameInstanceManager::m_pThis->PushGameHero(m); }
RESP_TO(1858, RespInstancePet, GameInstanceManager, PushGamePet);
RESP_TO(1832, RespInstanceSoldier, GameInstanceManager, PushGameSoldier);
