/*
 * Passes late heroes and the end of a battle on to its processor; without a processor, no hero is
 * created and null comes back.
 */
#include "battle/SceneBattleProcessor.h"

CBaseSoldier* BattleListener::CreateHero(SceneBattleProcessor* battle, const Kq_Hero_Data& data,
                                         const Kq_Hero_Position& position, CBaseSoldier* summoner,
                                         CBaseSoldier* captive) {
    return battle ? battle->CreateHero(data, position, nullptr, summoner, captive) : nullptr;
}

void BattleListener::EndBattle(SceneBattleProcessor& battle) { battle.EndBattle(); }
