#pragma once
#include "Classes/Logic/scene/IScene.h"

struct T_SoldierInfo;

// Monsters storm a gate, and the player's blows strike them down. This is only a show: the scene decides nothing.
class EnemyGatesScene : public IScene {
  public:
    void InitMap(int);
    // Sends several waves at once: a plain blow strikes one wave. New waves wait until the last monster has fallen.
    void CreateMonster(int waves);
    void PlayMagick(int kind);  // 1: a plain blow; any other kind strikes all monsters
    void ClearALlEff();
    void ResetAll() override;

  private:
    struct Monster {
        const T_SoldierInfo* kind;
        bool isStruck = false;  // true: the monster falls in a moment
    };
    void _createMonster();
    bool MonsterMove(INode* monster);
    void MonsterAttack(INode* monster);
    void _shootOrHit(INode* monster);
    bool _PlayBulletEnd(INode* missile);
    void _strike(INode* monster, bool isPlain);
    void MonsterDead(INode* monster);
    INode* _play(int id, engine::Point at, int layer);
    void _playHit(int id, engine::Point at);
    bool _RemoveEffctINode(INode* effect);
    void _take(INode* node);

    INode* m_gate = nullptr;
    int m_waves = 0, m_nextWaves = 0;
    std::map<INode*, Monster> m_monsters;
    std::map<INode*, int> m_missiles;  // missiles, and the effect that is shown where they land
    std::set<INode*> m_effects;
};
