#pragma once
#include "Classes/Logic/scene/SelfScene.h"

// The Domain, the alliance's city. Its leader moves the buildings; a gate leads to the city's defence.
class ConsortiaScene : public SelfScene {
  public:
    static constexpr int Map = 18;
    ConsortiaScene() : SelfScene(Owner_Alliance) {}
    void InitAlliance(int map);
    void ResetAll() override { BaseScene::ResetAll(); }
    void OnFrame(float) override {}  // the walls don't move
    void MapTouched(int area, int x, int y, INode* node);

  private:
    bool OnMapTouchDown(int, int);
};
