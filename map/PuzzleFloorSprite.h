#pragma once
#include "engine/Sprite.h"

// A picture on a floor plate; both are tinted as one.
class PuzzleFloorSprite : public engine::Node {
  public:
    static PuzzleFloorSprite* create(const std::string& file);
    static PuzzleFloorSprite* create(const std::string& file, engine::Rect rect);
    void setImgColor(engine::Color color);

  private:
    static PuzzleFloorSprite* _create(engine::Sprite* picture);
    engine::Sprite *m_picture = nullptr, *m_floor = nullptr;
};
