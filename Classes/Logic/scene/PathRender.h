/*
 * A touch layer whose owner switches the drawing on and off and hears of it through two handlers.
 * The layer holds m_picture as a child, but m_brush by its own Ptr, since the brush is never added
 * to a node.
 */
#pragma once
#include "engine/Handler.h"
#include "engine/Targets.h"

// Draws a glowing trail behind the finger, and tells the trail's points.
class PathRender : public engine::Layer {
  public:
    static PathRender* create();
    void StartRender() { m_draws = true; }
    // Keeps m_last and the picture, so drawing can go on from the old point unless StopRender
    // comes between.
    void PauseRender() { m_draws = false; }
    void StopRender();
    bool IsRending() const { return m_draws; }
    void SetRendMoveEvent(engine::Handler<void(float x, float y)> moved) { m_moved = moved; }
    void SetRendMoveEndEvent(engine::Handler<void()> ended) { m_ended = ended; }

    void registerWithTouchDispatcher() override;
    bool onTouchBegan(engine::Touch* touch) override;
    void onTouchMoved(engine::Touch* touch) override;
    void onTouchEnded(engine::Touch* touch) override;
    void onTouchCancelled(engine::Touch* touch) override { onTouchEnded(touch); }

  private:
    void _stamp(engine::Point from, engine::Point to);
    engine::RenderTexture* m_picture = nullptr;
    engine::Ptr<engine::Sprite> m_brush;
    bool m_draws = false;
    int m_finger = 0;  // the one that draws
    std::optional<engine::Point> m_last;
    engine::Handler<void(float, float)> m_moved;
    engine::Handler<void()> m_ended;
};
