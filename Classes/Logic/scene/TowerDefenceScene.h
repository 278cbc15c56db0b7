#pragma once
#include "Classes/Logic/scene/TDBaseScene.h"

// Where the Ramparts are fought over.
class TowerDefenceScene : public TDBaseScene {
  public:
    void Init(int stage);
};
