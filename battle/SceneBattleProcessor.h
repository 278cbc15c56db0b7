#pragma once
#include "battle/IBaseProcessor.h"
#include "engine/Log.h"

enum E_Game_Camp_State : int { Camp_Defender = 0, Camp_Attacker = 1 };

// Attacks on cities, and most other battles.
class SceneBattleProcessor : public IBaseProcessor {
  public:
    static SceneBattleProcessor* Instance() {
        static SceneBattleProcessor processor;
        return &processor;
    }
    void Run() override { Unbuilt("SceneBattleProcessor::Run"); }
    int GetCurrFPS() override { return Unbuilt("SceneBattleProcessor::GetCurrFPS"); }
    int GameObjectNum(E_Game_Camp_State) { return Unbuilt("SceneBattleProcessor::GameObjectNum"); }
    int GetBuildingNum(E_Game_Camp_State, bool) { return Unbuilt("SceneBattleProcessor::GetBuildingNum"); }
};
