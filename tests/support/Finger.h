#pragma once
#include "engine/Geometry.h"

class D_Control;

// Touches like those of a player's finger. They go through the dispatcher, so a control under another one gets none.
class Finger {
  public:
    virtual ~Finger() = default;
    virtual void frame();  // called while the finger moves

    void press(engine::Point at);
    void move(engine::Point to);  // moves the finger within one frame
    void lift();
    void tap(engine::Point at);
    void tap(const D_Control* control) { tap(middle(control)); }
    void drag(engine::Point from, engine::Point by, int steps = 10);
    static engine::Point middle(const D_Control* control);  // the control's middle, in the window

  private:
    engine::Point m_place;
};
