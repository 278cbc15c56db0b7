#pragma once
#include "engine/Geometry.h"

class D_Control;

// Touches as a player's finger makes them, through the dispatcher: what lies under another control gets none.
class Finger {
  public:
    virtual ~Finger() = default;
    virtual void frame();  // while the finger moves

    void press(engine::Point at);
    void move(engine::Point to);  // within a frame
    void lift();
    void tap(engine::Point at);
    void tap(const D_Control* control) { tap(middle(control)); }
    void drag(engine::Point from, engine::Point by, int steps = 10);
    static engine::Point middle(const D_Control* control);  // in the window

  private:
    engine::Point m_place;
};
