#pragma once
#include "engine/Sprite.h"
#include "engine/Touch.h"

// A stretched background that keeps its touches from controls below it.
class D_Scale9Sprite : public engine::NineSlice, public engine::TouchDelegate {
  public:
    void onEnter() override;
    void onExit() override;
    bool onTouchBegan(engine::Touch* touch) override;
};
