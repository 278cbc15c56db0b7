#pragma once
#include "Classes/Logic/scene/SceneKind.h"
#include "engine/Ref.h"

class ArenaScene;
class BattlePalacesMap;
class BattleScene;
class ConsortiaScene;
class EditScene;
class EnemyGatesScene;
class GuardScene;
class IScene;
class NewTDBaseScene;
class NormalMap;
class PuzzleScene;
class SelfScene;
class TeamScene;
class TerritorialDisputeMainScene;
class TerritorialDisputeScene;
class TestScene;
class ThornsScene;
class TorchScene;
class TowerDefenceScene;
class UnearthlyBattleScene;
class WorldBossOneScene;

// Owns one scene of each kind, from its first use until its feature deletes it. A scene keeps the arguments with which
// it was made.
class SceneManager {
  public:
    static SceneManager* GetInstance();

    IScene* GetCurScene();                    // the scene of the present game state; may be null
    NormalMap* GetCurMap();                   // the present scene's map; null: none
    NormalMap* GetMagicMap();                 // the map on which the player's spells fall
    IScene* GetScene(E_Scene kind, int map);  // null: its feature hasn't made it; the map counts for new ones only

    // ---- made on first use
    SelfScene* GetSelfScene();
    BattleScene* InitBattleScene(int map);
    EditScene* InitEditScene(int map);
    ArenaScene* GetArenaScene(int map);
    ArenaScene* GetTerritoryScene(int map);
    GuardScene* GetGuardScene();
    TeamScene* GetTeamScene(int map);
    TorchScene* GetTorchScene(int map);
    PuzzleScene* GetPuzzleScene();
    BattlePalacesMap* GetBattlePalacesScene();
    ConsortiaScene* GetConsortiaScene(int map);
    WorldBossOneScene* InitWorldBossOneScene(int map);
    TowerDefenceScene* InitTowerDefenceScene(int map);
    UnearthlyBattleScene* InitUnearthlyBattleScene(int map);
    UnearthlyBattleScene* GetUnearthlyBattleScene() { return InitUnearthlyBattleScene(45); }
    EnemyGatesScene* GetEnemyGates();
    TerritorialDisputeScene* ShowTerritorialDisputeScene();
    TerritorialDisputeMainScene* ShowTerritorialDisputeMainScene();
    TestScene* GetTestScene();
    // These two load another map each time.
    NewTDBaseScene* ShowTDBaseScene(int map);
    ThornsScene* ShowThornsScene(const char* map);

    // ---- null while the scene doesn't exist
    BattleScene* GetBattleScene() const;
    EditScene* GetEditScene() const;
    TowerDefenceScene* GetTowerDefenceScene() const;
    NewTDBaseScene* GetTDBaseScene() const;
    ThornsScene* GetThornsScene() const;
    WorldBossOneScene* GetWorldBossOneScene() const;
    bool HasWorldBossOneScene() const { return m_scenes[Scene_WorldBoss]; }
    GuardScene* GetGuardSceneInstance() const;
    TeamScene* GetTeamSceneInstance() const;
    TerritorialDisputeScene* GetTerritorialDisputeScene() const;
    TerritorialDisputeMainScene* GetTerritorialDisputeMainScene() const;

    void DeleteArenaScene() { _delete(Scene_Arena); }
    void DeleteBattlePalacesScene() { _delete(Scene_GuildWar); }
    void DeleteBattleScene() { _delete(Scene_Battle); }
    void DeleteConsortiaScene() { _delete(Scene_Alliance); }
    void DeleteEditScene() { _delete(Scene_Edit); }
    void DeleteEnemyGates() { _delete(Scene_EnemyGates); }
    void DeleteGuardScene() { _delete(Scene_Guard); }
    void DeletePuzzleScene() { _delete(Scene_Puzzle); }
    void DeleteTDBaseScene() { _delete(Scene_NewTowerDefence); }
    void DeleteTeamScene() { _delete(Scene_Team); }
    void DeleteTerritorialDisputeMainScene() { _delete(Scene_DisputeMap); }
    void DeleteTerritorialDisputeScene() { _delete(Scene_Dispute); }
    void DeleteTerritoryScene() { _delete(Scene_Territory); }
    void DeleteThornsScene() { _delete(Scene_Nations); }
    void DeleteTorchScene() { _delete(Scene_Torch); }
    void DeleteTowerDefenceScene() { _delete(Scene_TowerDefence); }
    void DeleteUnearthlyBattleScene() { _delete(Scene_CardBattle); }
    void DeleteWorldBossOneScene() { _delete(Scene_WorldBoss); }

  private:
    template <class S>
    S* _get(E_Scene kind) const;
    template <class S, class C, class... A>
    S* _make(E_Scene kind, void (C::*init)(A...), std::type_identity_t<A>... arguments);
    void _show(IScene* scene, bool plays);
    void _delete(E_Scene kind);
    engine::Ptr<IScene> m_scenes[Scene_Count];
};

SelfScene* GetSelfScene();
