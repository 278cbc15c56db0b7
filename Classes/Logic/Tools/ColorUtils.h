#pragma once
#include "engine/Geometry.h"

namespace engine {
class Node;
class Sprite;
}  // namespace engine

// Draws nodes in grey or as a shape of one colour.
class ColorUtils {
  public:
    static void AddColorGray(engine::Node* node);
    static void RemoveColorGray(engine::Node* node);
    // Only one colour for all nodes at a time.
    static void AddColorCover(engine::Node* node, float red, float green, float blue);
    static void RemoveColorCover(engine::Node* node) { RemoveColorGray(node); }
};

bool CheckAlphaTouch(engine::Point location, engine::Sprite* sprite);  // true: the picture is transparent at this point
