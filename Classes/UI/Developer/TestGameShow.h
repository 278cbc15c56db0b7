#pragma once
#include <optional>

#include "Classes/UI/Common/BaseFrame2.h"
#include "map/NormalMap.h"

// A test game for nodes, a small tower defence: the player places buildings and heroes on the cells of a map, monsters
// come from its edges, and buildings and heroes shoot at them.
class TestGameShow : public BaseFrame2 {
  public:
    static inline Single<TestGameShow> m_pThis;
    TestGameShow() : BaseFrame2("TestGameShow.xml", Frame_Centred) {}
    void Update(float seconds);
    void MapTouched(int area, int x, int y, INode* node);

    NormalMap* GetMap() const { return m_map; }
    int GetGold() const { return m_gold; }
    int GetPlacedCount() const { return int(m_placed.size()); }
    int GetMonsterCount() const { return int(m_monsters.size()); }

  private:
    struct Placed {
        engine::Ptr<INode> node;
        int kind = 0, level = 1;
        float coolDown = 1;                 // seconds
        INode* target = nullptr;            // the monster that it shot at last, while that lives
        std::optional<engine::Point> goal;  // the place to which the player has sent the hero
        bool isHero() const { return kind > 1000; }
    };
    struct Monster {
        engine::Ptr<INode> node;
        bool isSent = false;
    };
    struct Shot {
        engine::Ptr<INode> node;
        INode* monster;
        int hit;  // the effect that is shown at the hit
    };
    void _initUI() override;
    void initMap();
    void _addGround();

    // ---- placing and choosing
    void _showBar(bool shown);
    void toudchJZ(int slot);
    void _place(int kind, int level, engine::Point at);
    void _choose(Placed* one);
    Placed* _chosen();  // null: nothing is chosen
    void _sendHero(Placed& hero, int x, int y);
    void refreshSJView();
    void _upgrade();
    void _clear();
    void _earn(int gold);

    // ---- the fight
    void chkAttack(Placed& attacker);
    bool TDattack(Placed& attacker, int shot, int hit);
    bool playAttackEnd(INode* shot);
    void deadMonster(INode* monster);
    static void _walk(const Placed& hero, int x, int y);
    void onHeroAutoLookForEnemies(Placed& hero);
    void addMonsterList(int count);
    void delMonsterList(int count);
    void _forget(INode* monster);  // nobody aims at this monster any more
    void _showFor(int node, engine::Point at, float seconds);

    engine::Ptr<NormalMap> m_map;
    std::vector<Placed> m_placed;
    std::vector<Monster> m_monsters;  // the oldest first
    std::vector<Shot> m_shots;
    engine::Node *m_free = nullptr, *m_cleared = nullptr;  // pictures of the ground; one of them shows
    int m_kind = -1;                                       // the kind that a touch places; -1: none
    INode* m_chosen = nullptr;
    engine::Ptr<INode> m_marker;  // marks the place to which the hero goes
    int m_gold = 0, m_count = 5;
};
