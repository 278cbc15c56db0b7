#pragma once
#include "Classes/Logic/scene/TDBaseScene.h"

// Where the classic tower defence is fought.
class TowerDefenceScene : public TDBaseScene {
  public:
    void Init(int stage);
};
