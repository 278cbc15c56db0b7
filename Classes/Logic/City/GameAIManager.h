#pragma once
#include "Classes/Logic/Game/GameState.h"
#include "engine/Ref.h"
#include "map/INode.h"

class BaseScene;
class Building;
class GameObject;
class Hero;
class NormalMap;
class PlayerBase;

// Brings the city on the screen to life: villagers visit its buildings, soldiers stroll around their barracks, heroes
// around their posts, pets follow their heroes, and a goblin waits to be tapped. This class also knows which states are
// battles, and starts and ends them.
class GameAIManager {
  public:
    static GameAIManager* Instance();
    void SetPlayer(PlayerBase* player) { m_player = player; }
    void setCurrHome(PlayerBase* home);                        // the city on the screen; null: none
    void initNPC();
    void AI(float seconds);
    void terminateAI();
    void barrackTouched(Building* building);
    void SetLastMovedBuilding(int id) { m_movedBuilding = id; }

    static bool IsSceneBattle(E_Game_State state);
    void startBattle();
    void endBattle();

    void StopNpcGoblinMove();
    bool ContinueNpcGoblinMove();
    INode* GetNpcGoblin() const { return m_goblin; }  // null: no goblin has news

  private:
    // A villager on the way to a building, waiting there, or going home.
    struct Walker {
        enum State { ToBuilding, Waiting, GoingHome };
        engine::Weak<INode> node;
        int target = None;
        State state = ToBuilding;
        int timer = 0;       // ms
        int reroutings = 0;  // since a building was last reached
    };
    static constexpr int None = -1;

    bool setCurrMap();
    void getBuildingFromHome();
    Building* getRandBuilding();
    INode* _nodeOf(int building) const;
    bool _isFree(const Building* building) const;

    // ---- paths, as move points. False: there is none.
    bool _search(engine::Point from, engine::Point to, int tolerance = 0);  // from, to, tolerance: in cells
    engine::Point _cellOf(const INode* node) const;
    // Follows the path that was found, without its last cells.
    void _walkAlong(INode* node, size_t leaveOut, float speed);
    bool appendPath(engine::Point to, INode* node, float speed = 0);
    void _halt(INode* node);
    static bool _isResting(INode* node);

    // ---- villagers
    using Walkers = std::vector<Walker>;
    void autoNPC_WalkAI(int ms);
    void _turnToMoved(Walkers& walkers);
    bool _goOn(Walker& walker, int ms);  // false: the villager has left
    bool nextBuilding(Walker& walker);
    void createNPCFromCityCenter();
    void hideNPC();
    void _remove(Walkers& walkers, size_t index);

    // ---- soldiers, heroes, pets
    void autoWalkAI();
    void _stroll(GameObject* soldier, INode* barracks);
    void hero_walk(Hero* hero, int chance);
    void PetWalk();

    // ---- the goblin
    void npcGoblinWalk(float seconds);
    void autoCreateNpcGolbin();
    bool nextGoblinPoint();

    PlayerBase *m_player = nullptr, *m_home = nullptr;
    engine::Weak<NormalMap> m_map;  // weak, because a city's scene may go before the next one is shown
    engine::Weak<BaseScene> m_scene;
    Building* m_center = nullptr;
    Walkers m_ownWalkers, m_visitWalkers;
    Walkers* m_walkers = &m_ownWalkers;
    std::vector<int> m_buildings;  // ids of buildings that villagers may visit
    int m_buildingCount = 0;
    int m_tick = 0;
    E_Game_State m_battle = State_None;
    int m_movedBuilding = None;  // the building that was moved since the last pass

    engine::Weak<INode> m_goblin;
    bool m_goblinWaits = false, m_goblinIsFar = false;
    float m_goblinWait = 0;
};
