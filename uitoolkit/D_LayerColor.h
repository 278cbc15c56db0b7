/*
 * Keeps colour and opacity in the engine's rectangle alone, so that the getters, the setters and
 * Clone share one state and no copy of it can go stale.
 */
#pragma once
#include "uitoolkit/D_Control.h"

// A rectangle of one colour.
class D_LayerColor : public D_Control {
  public:
    D_LayerColor(engine::Size size, engine::Color color, u8 opacity);
    D_Control* Clone() override;
    u8 getOpacity() const override { return m_rect->getOpacity(); }
    void setOpacity(u8 opacity) override { m_rect->setOpacity(opacity); }
    engine::Color getColor() const override { return m_rect->getColor(); }
    void setColor(engine::Color color) override { m_rect->setColor(color); }

  private:
    engine::ColorRect* m_rect;
};
