#pragma once
#include "engine/ScrollView.h"

// The scrolling view of a map. It springs back when the player zooms in too far, and can be locked.
class IScrollView : public engine::ScrollView {
  public:
    static IScrollView* create(engine::Size viewSize);

    engine::Point GetTouchePoint(engine::Point screen) const;  // on the map
    engine::Point GetScenePoint(engine::Point map) const;      // on the screen
    void StopScrolling();
    void SotpScroll() { m_releaseWithoutInertia = true; }  // the map stops when the finger is lifted
    void MultiTouchEnable(bool accepts) { m_acceptsTouches = accepts; }
    size_t TouchedCount() const { return m_touches.size(); }
    bool IsPinching() const;  // two fingers are down and have come nearer or moved apart

    bool onTouchBegan(engine::Touch* touch) override;
    void onTouchEnded(engine::Touch* touch) override;

    float zoomCeiling = 0.7f;

  private:
    float _spread() const { return m_touches[0]->location.distance(m_touches[1]->location); }
    float m_firstSpread = 0;  // as the second finger landed
    bool m_releaseWithoutInertia = false, m_acceptsTouches = true;
};
