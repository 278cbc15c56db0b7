/*
 * Offers one shared object for the home city's people, reached through Instance(). Its operations
 * leave their arguments unread and pass their own names to Unbuilt, whose result also serves as
 * IsSceneBattle's answer.
 */
#pragma once
#include "Classes/Logic/GameState.h"
#include "engine/Log.h"
#include "engine/Std.h"

class Building;
class PlayerBase;

// Moves the people of the home city, and knows which states are battles.
class GameAIManager {
  public:
    static GameAIManager* Instance() {
        // Built at the first call and kept until the program ends; callers share it and must not
        // delete it.
        static GameAIManager object;
        return &object;
    }
    void AI(float) { Unbuilt("GameAIManager::AI"); }
    void barrackTouched(Building*) { Unbuilt("GameAIManager::barrackTouched"); }
    void initNPC() { Unbuilt("GameAIManager::initNPC"); }
    void SetPlayer(PlayerBase*) { Unbuilt("GameAIManager::SetPlayer"); }
    void setCurrHome(PlayerBase*) { Unbuilt("GameAIManager::setCurrHome"); }
    void terminateAI() { Unbuilt("GameAIManager::terminateAI"); }
    bool IsSceneBattle(E_Game_State) { return Unbuilt("GameAIManager::IsSceneBattle"); }
    void SetLastMovedBuilding(int) { Unbuilt("GameAIManager::SetLastMovedBuilding"); }
};
