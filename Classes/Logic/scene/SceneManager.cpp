/*
 * Makes scenes on demand and finds them again by kind. _make fills an empty slot of m_scenes, runs
 * the scene's init function and shows its map; if the slot is taken, it returns what is there.
 * GetCurScene turns the game state into a kind and a map through StateViews and asks GetScene,
 * which makes some kinds and merely looks up the others. _delete empties a slot, so that the next
 * call of its maker starts afresh.
 */
#include "Classes/Logic/scene/SceneManager.h"

#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/Scenes.h"
#include "Classes/Logic/scene/TestScene.h"
#include "map/NodeManager.h"

// Allocated once and never deleted, so the scenes aren't torn down with the static objects when
// the program ends.
SceneManager* SceneManager::GetInstance() {
    static auto* manager = new SceneManager;
    return manager;
}

// ---- making and deleting

template <class S>
S* SceneManager::_get(E_Scene kind) const {
    // The cast is unchecked: S must be the class with which _make filled this slot. An empty slot
    // gives null.
    return static_cast<S*>(m_scenes[kind].get());
}

void SceneManager::_show(IScene* scene, bool plays) {
    if (scene->GetMapLayer()) scene->GetMapLayer()->ShowMapNode();
    // Without this callback ActionPlayer isn't driven by the scene's frames.
    if (plays) scene->SetEnterFrameCallback({ActionPlayer::GetInstance(), &ActionPlayer::OnSchedule});
}

// The parameter types come from init alone; type_identity_t keeps the arguments out of the
// deduction, so they are converted to what init takes. C is separate from S because init may be
// inherited from a base class.
template <class S, class C, class... A>
S* SceneManager::_make(E_Scene kind, void (C::*init)(A...), std::type_identity_t<A>... arguments) {
    // Neither init nor _show runs again here, so the arguments have no effect on a scene that
    // exists.
    if (m_scenes[kind]) return _get<S>(kind);
    auto* scene = new S;
    // The slot is filled before init runs, so code called from init already finds the scene and
    // doesn't make a second one.
    m_scenes[kind] = engine::Ptr<IScene>::take(scene);
    (scene->*init)(arguments...);
    // The worlds of both wars stay on the stage under a replay. They must not count as battles, or the replay would run
    // twice as fast.
    const bool isPeaceful = kind == Scene_Edit || kind == Scene_Guard || kind == Scene_Team || kind == Scene_Alliance ||
                            kind == Scene_WorldBoss || kind == Scene_EnemyGates || kind == Scene_GuildWar ||
                            kind == Scene_Nations;
    _show(scene, !isPeaceful);
    return scene;
}

void SceneManager::_delete(E_Scene kind) {
    // Emptying the slot first makes the getters return null during the teardown, while the local
    // Ptr keeps the scene alive until it is done.
    engine::Ptr<IScene> scene = std::exchange(m_scenes[kind], nullptr);
    if (!scene) return;
    if (NormalMap* map = scene->GetMapLayer()) map->removeFromParent();
    scene->ResetAll();
    // Let go before the textures are released, or those that the scene still holds would count as
    // used.
    scene = nullptr;
    if (g_RemoveUnusedTextures) NodeManager::GetInstance()->ReleaseUnusedTexture();
}

// ---- the scenes

SelfScene* SceneManager::GetSelfScene() {
    // Made without an init function or _show, unlike the scenes from _make. No Delete method
    // covers this kind, so it stays once made.
    if (!m_scenes[Scene_City]) m_scenes[Scene_City] = engine::Ptr<IScene>::take(new SelfScene);
    return _get<SelfScene>(Scene_City);
}
SelfScene* GetSelfScene() { return SceneManager::GetInstance()->GetSelfScene(); }

BattleScene* SceneManager::InitBattleScene(int map) {
    return _make<BattleScene>(Scene_Battle, &BattleScene::Init, map);
}
EditScene* SceneManager::InitEditScene(int map) { return _make<EditScene>(Scene_Edit, &EditScene::Init, map); }
ArenaScene* SceneManager::GetArenaScene(int map) { return _make<ArenaScene>(Scene_Arena, &ArenaScene::Init, map); }
// The same class as the arena's but in a slot of its own, so both can exist at once with different
// maps.
ArenaScene* SceneManager::GetTerritoryScene(int map) {
    return _make<ArenaScene>(Scene_Territory, &ArenaScene::Init, map);
}
GuardScene* SceneManager::GetGuardScene() { return _make<GuardScene>(Scene_Guard, &GuardScene::InitGuard); }
TeamScene* SceneManager::GetTeamScene(int map) { return _make<TeamScene>(Scene_Team, &TeamScene::Init, map); }
TorchScene* SceneManager::GetTorchScene(int map) { return _make<TorchScene>(Scene_Torch, &TorchScene::Init, map); }
PuzzleScene* SceneManager::GetPuzzleScene() { return _make<PuzzleScene>(Scene_Puzzle, &PuzzleScene::Init, 9); }
BattlePalacesMap* SceneManager::GetBattlePalacesScene() {
    return _make<BattlePalacesMap>(Scene_GuildWar, &BattlePalacesMap::Init);
}
ConsortiaScene* SceneManager::GetConsortiaScene(int map) {
    return _make<ConsortiaScene>(Scene_Alliance, &ConsortiaScene::InitAlliance, map);
}
// Not kept in m_scenes: neither made nor deleted here.
TestScene* SceneManager::GetTestScene() { return TestScene::m_pThis; }
WorldBossOneScene* SceneManager::InitWorldBossOneScene(int map) {
    return _make<WorldBossOneScene>(Scene_WorldBoss, &WorldBossOneScene::InitBoss, map);
}
TowerDefenceScene* SceneManager::InitTowerDefenceScene(int map) {
    return _make<TowerDefenceScene>(Scene_TowerDefence, &TowerDefenceScene::Init, map);
}
UnearthlyBattleScene* SceneManager::InitUnearthlyBattleScene(int map) {
    return _make<UnearthlyBattleScene>(Scene_CardBattle, &UnearthlyBattleScene::Init, map);
}
EnemyGatesScene* SceneManager::GetEnemyGates() {
    return _make<EnemyGatesScene>(Scene_EnemyGates, &EnemyGatesScene::InitMap, 1);
}
TerritorialDisputeScene* SceneManager::ShowTerritorialDisputeScene() {
    return _make<TerritorialDisputeScene>(Scene_Dispute, &TerritorialDisputeScene::InitDispute);
}
TerritorialDisputeMainScene* SceneManager::ShowTerritorialDisputeMainScene() {
    return _make<TerritorialDisputeMainScene>(Scene_DisputeMap, &TerritorialDisputeMainScene::Init);
}

NewTDBaseScene* SceneManager::ShowTDBaseScene(int map) {
    // Must be read before _make, which fills the slot. A new scene has been through InitMap and
    // _show there, so it returns early; an old one needs both again to load the other map.
    const bool isNew = !m_scenes[Scene_NewTowerDefence];
    auto* scene = _make<NewTDBaseScene>(Scene_NewTowerDefence, &NewTDBaseScene::InitMap, map);
    if (isNew) return scene;
    scene->InitMap(map);
    _show(scene, true);
    return scene;
}

ThornsScene* SceneManager::ShowThornsScene(const char* map) {
    const bool isNew = !m_scenes[Scene_Nations];
    auto* scene = _make<ThornsScene>(Scene_Nations, &ThornsScene::InitMap, map);
    if (isNew) return scene;
    scene->InitMap(map);
    // False as in _make, where Scene_Nations is one of the peaceful kinds.
    _show(scene, false);
    return scene;
}

BattleScene* SceneManager::GetBattleScene() const { return _get<BattleScene>(Scene_Battle); }
EditScene* SceneManager::GetEditScene() const { return _get<EditScene>(Scene_Edit); }
TowerDefenceScene* SceneManager::GetTowerDefenceScene() const { return _get<TowerDefenceScene>(Scene_TowerDefence); }
NewTDBaseScene* SceneManager::GetTDBaseScene() const { return _get<NewTDBaseScene>(Scene_NewTowerDefence); }
ThornsScene* SceneManager::GetThornsScene() const { return _get<ThornsScene>(Scene_Nations); }
WorldBossOneScene* SceneManager::GetWorldBossOneScene() const { return _get<WorldBossOneScene>(Scene_WorldBoss); }
GuardScene* SceneManager::GetGuardSceneInstance() const { return _get<GuardScene>(Scene_Guard); }
TeamScene* SceneManager::GetTeamSceneInstance() const { return _get<TeamScene>(Scene_Team); }
TerritorialDisputeScene* SceneManager::GetTerritorialDisputeScene() const {
    return _get<TerritorialDisputeScene>(Scene_Dispute);
}
TerritorialDisputeMainScene* SceneManager::GetTerritorialDisputeMainScene() const {
    return _get<TerritorialDisputeMainScene>(Scene_DisputeMap);
}

// ---- the present scene

IScene* SceneManager::GetScene(E_Scene kind, int map) {
    switch (kind) {
        case Scene_City:
            return GetSelfScene();
        case Scene_Arena:
            return GetArenaScene(map);
        case Scene_Torch:
            return GetTorchScene(map);
        case Scene_Puzzle:
            return GetPuzzleScene();
        case Scene_GuildWar:
            return GetBattlePalacesScene();
        case Scene_EnemyGates:
            return GetEnemyGates();
        case Scene_CardBattle:
            return GetUnearthlyBattleScene();
        case Scene_Territory:
            return GetTerritoryScene(map);
        case Scene_Alliance:
            return GetConsortiaScene(map);
        default:
            // These kinds are not made here, even where a maker exists, as for Scene_Guard and
            // Scene_Team. Callers must expect null.
            return m_scenes[kind];
    }
}

// May make the scene as a side effect, and so may GetCurMap: for a state whose view names
// Scene_Puzzle, the first call builds the whole board.
IScene* SceneManager::GetCurScene() {
    constexpr int Duels = 8;  // a duel's scene was made when the mode was entered, with the mode's own map
    const StateView& view = StateViews::Of(GameLogic::m_pThis->GetState());
    return GetScene(view.scene, view.scene == Scene_Torch ? Duels : view.map);
}

NormalMap* SceneManager::GetCurMap() {
    IScene* scene = GetCurScene();
    return scene ? scene->GetMapLayer() : nullptr;
}

// Goes by which scenes exist, not by the game state, and the order decides: with both a battle and
// a territory scene present, the battle's map is returned. If the first scene found has no map,
// the result is null and the later kinds aren't tried.
NormalMap* SceneManager::GetMagicMap() {
    for (E_Scene kind : {Scene_Battle, Scene_Torch, Scene_TowerDefence, Scene_NewTowerDefence, Scene_EnemyGates,
                         Scene_CardBattle, Scene_Territory, Scene_Dispute})
        if (m_scenes[kind]) return m_scenes[kind]->GetMapLayer();
    return nullptr;
}
