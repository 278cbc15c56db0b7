#pragma once
#include "Classes/Logic/scene/IScene.h"

struct T_SoldierInfo;

// Monsters storm a gate, and the user's blows strike them down. It is only a show: nothing is decided here.
class EnemyGatesScene : public IScene {
  public:
    void InitMap(int);
    // So many waves come at once: each plain blow is for one of them. New ones wait until the last monster has fallen.
    void CreateMonster(int waves);
    void PlayMagick(int kind);  // 1: a plain blow; any other strikes all
    void ClearALlEff();
    void ResetAll() override;

  private:
    struct Monster {
        const T_SoldierInfo* kind;
        bool isStruck = false;  // and falls in a moment
    };
    void _createMonster();
    bool MonsterMove(INode* monster);
    void MonsterAttack(INode* monster);
    void _shootOrHit(INode* monster);
    bool _PlayBulletEnd(INode* missile);
    void _strike(INode* monster, bool isPlain);
    void MonsterDead(INode* monster);
    INode* _play(int id, engine::Point at, int layer);
    bool _RemoveEffctINode(INode* effect);
    void _take(INode* node);

    INode* m_gate = nullptr;
    int m_waves = 0, m_nextWaves = 0;
    std::map<INode*, Monster> m_monsters;
    std::map<INode*, int> m_missiles;  // and what is seen where they land
    std::set<INode*> m_effects;
};
