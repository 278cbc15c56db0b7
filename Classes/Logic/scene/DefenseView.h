#pragma once
#include "engine/Sprite.h"

struct AreaInfo;

// Shows on the ground where no troops may be sent: the cells around buildings. The zone fades in and out by itself.
class DefenseView : public engine::SpriteBatch {
  public:
    enum E_Kind { View_Own, View_Battle };  // white, red
    // grid: a byte for each cell of the area; values from 1 to 100 belong to the zone.
    static DefenseView* create(E_Kind kind, const std::vector<u8>& grid, const AreaInfo& area);

    void SetFadeOutCallback(float seconds, engine::Handler<void()> faded, int startAlpha);
    bool IsFading() const { return m_speed != 0; }
    void update(float dt) override;

  private:
    void _addCells(const std::vector<u8>& grid, const AreaInfo& area);
    float m_alpha = 0, m_speed = 0;  // m_speed: change in a second
    engine::Handler<void()> m_faded;
};
