#pragma once
#include "Classes/Logic/scene/EditScene.h"

// Where the player lays out a copy of the city against a world boss.
class WorldBossOneScene : public EditScene {
  public:
    WorldBossOneScene() : EditScene(Owner_WorldBoss) {}
    void InitBoss(int map);

  private:
    void _touched(int area, int x, int y, INode* node);
    void _moves(INode* node, bool valid);

    engine::Handler<void(int, int, int, INode*)> m_touched;  // the handler of EditScene, which the own handler calls
};
