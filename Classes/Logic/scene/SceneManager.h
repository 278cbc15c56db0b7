#pragma once
#include "Classes/Logic/scene/SelfScene.h"

// Owns one scene of each kind.
class SceneManager {
  public:
    static SceneManager* GetInstance() {
        static SceneManager manager;
        return &manager;
    }
    SelfScene* GetSelfScene() { return &m_city; }
    BaseScene* GetBattleScene() { return Unbuilt("SceneManager::GetBattleScene"); }
    BaseScene* GetArenaScene(int) { return Unbuilt("SceneManager::GetArenaScene"); }
    BaseScene* GetTorchScene(int) { return Unbuilt("SceneManager::GetTorchScene"); }
    BaseScene* GetTeamScene(int) { return Unbuilt("SceneManager::GetTeamScene"); }
    BaseScene* GetTerritoryScene(int) { return Unbuilt("SceneManager::GetTerritoryScene"); }
    BaseScene* GetConsortiaScene(int) { return Unbuilt("SceneManager::GetConsortiaScene"); }
    BaseScene* GetEditScene() { return Unbuilt("SceneManager::GetEditScene"); }
    BaseScene* GetPuzzleScene() { return Unbuilt("SceneManager::GetPuzzleScene"); }
    BaseScene* GetGuardScene() { return Unbuilt("SceneManager::GetGuardScene"); }
    BaseScene* GetTowerDefenceScene() { return Unbuilt("SceneManager::GetTowerDefenceScene"); }
    BaseScene* GetUnearthlyBattleScene() { return Unbuilt("SceneManager::GetUnearthlyBattleScene"); }
    BaseScene* GetEnemyGates() { return Unbuilt("SceneManager::GetEnemyGates"); }
    BaseScene* GetBattlePalacesScene() { return Unbuilt("SceneManager::GetBattlePalacesScene"); }
    BaseScene* GetThornsScene() { return Unbuilt("SceneManager::GetThornsScene"); }
    BaseScene* GetTDBaseScene() { return Unbuilt("SceneManager::GetTDBaseScene"); }
    BaseScene* GetWorldBossOneScene() { return Unbuilt("SceneManager::GetWorldBossOneScene"); }
    BaseScene* ShowTerritorialDisputeMainScene() { return Unbuilt("SceneManager::ShowTerritorialDisputeMainScene"); }
    BaseScene* ShowTerritorialDisputeScene() { return Unbuilt("SceneManager::ShowTerritorialDisputeScene"); }
    void ShowThornsScene(const char*) { Unbuilt("SceneManager::ShowThornsScene"); }
    void ShowTDBaseScene(int) { Unbuilt("SceneManager::ShowTDBaseScene"); }
    void InitWorldBossOneScene(int) { Unbuilt("SceneManager::InitWorldBossOneScene"); }
    void InitCurScene() { Unbuilt("SceneManager::InitCurScene"); }
    void DeleteArenaScene() { Unbuilt("SceneManager::DeleteArenaScene"); }
    void DeleteBattleScene() { Unbuilt("SceneManager::DeleteBattleScene"); }
    void DeleteConsortiaScene() { Unbuilt("SceneManager::DeleteConsortiaScene"); }
    void DeleteEditScene() { Unbuilt("SceneManager::DeleteEditScene"); }
    void DeleteEnemyGates() { Unbuilt("SceneManager::DeleteEnemyGates"); }
    void DeletePuzzleScene() { Unbuilt("SceneManager::DeletePuzzleScene"); }
    void DeleteTDBaseScene() { Unbuilt("SceneManager::DeleteTDBaseScene"); }
    void DeleteTerritorialDisputeMainScene() { Unbuilt("SceneManager::DeleteTerritorialDisputeMainScene"); }
    void DeleteTerritorialDisputeScene() { Unbuilt("SceneManager::DeleteTerritorialDisputeScene"); }
    void DeleteTerritoryScene() { Unbuilt("SceneManager::DeleteTerritoryScene"); }
    void DeleteTowerDefenceScene() { Unbuilt("SceneManager::DeleteTowerDefenceScene"); }
    void DeleteUnearthlyBattleScene() { Unbuilt("SceneManager::DeleteUnearthlyBattleScene"); }
    void DeleteWorldBossOneScene() { Unbuilt("SceneManager::DeleteWorldBossOneScene"); }

  private:
    SelfScene m_city;
};

inline SelfScene* GetSelfScene() { return SceneManager::GetInstance()->GetSelfScene(); }
