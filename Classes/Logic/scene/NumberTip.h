#pragma once
#include "engine/Sprite.h"

// Holds the digits that fly up from a unit.
class NumberTip : public engine::SpriteBatch {
  public:
    static NumberTip* create(engine::Texture* texture);
    void onExit() override;  // ends the digits' flight
};
