#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "engine/Geometry.h"
#include "engine/Ref.h"

namespace engine {
class Layer;
class Node;
class Scene;
}  // namespace engine

engine::Point MiddleOf(const engine::Node& shown);  // the node's middle on the screen

// Darkens the screen except for what the guide points at. Owns the guide's layers, above all screens.
class PlayerGuide {
  public:
    static inline Single<PlayerGuide> m_pThis;
    bool Init(engine::Scene* scene);
    engine::Layer* GetTopLayer() const { return m_topLayer; }
    static constexpr u8 Dark = 102, Dusk = 64;
    // shape: a GuideFocusShape; rise: how far above the target the light stands; scale: of a copy of the target
    void Light(engine::Node& target, int shape, u8 darkness = Dark, float rise = 0, float scale = 1);
    void SetVisible(bool visible, bool = false) { _shade(visible ? Dark : 0); }  // darkens the whole screen, or nothing

  private:
    void _shade(u8 darkness, engine::Node* over = nullptr);

    engine::Layer *m_maskLayer = nullptr, *m_topLayer = nullptr;
    engine::Node* m_dark = nullptr;
};
