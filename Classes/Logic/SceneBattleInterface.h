#pragma once
#include "battle/SceneBattleProcessor.h"

class Hero;

// Sets up battles in which heroes and troops fight on a map.
class SceneBattleInterface {
  public:
    static SceneBattleInterface* Instance() {
        static SceneBattleInterface battles;
        return &battles;
    }
    // The camp protector that these heroes have earned joins their side.
    void PushProtector(E_Game_Camp_State, i64, const std::vector<Hero*>&) {
        Unbuilt("SceneBattleInterface::PushProtector");
    }
    void SetDefenderBattlePower(u32, u16) { Unbuilt("SceneBattleInterface::SetDefenderBattlePower"); }
    void ReSetTeamId(i64) { Unbuilt("SceneBattleInterface::ReSetTeamId"); }
    void SetBattleBaseHero(const char*) { Unbuilt("SceneBattleInterface::SetBattleBaseHero"); }
};
