#pragma once
#include "map/ActionNode.h"

// A gun on a turntable: it turns to its target by the shorter way, and looks around when it is idle. Its frames cover
// half a turn; the other half is mirrored.
class RevolveNode : public Kq_SAME_NAME::ActionNode {
  public:
    RevolveNode() { moveType = 2; }
    float MoveTo(float, float x, float y) override;
    void PlayEndCallback() override;
    void update(float dt) override;
    void onEnter() override;

  private:
    enum E_Doing { Doing_Nothing, Doing_Turning, Doing_LookingAround, Doing_Firing };
    int _frameTowards(float x, float y) const;
    void _grow(float scale);
    void _rest(float seconds);
    E_Doing m_doing = Doing_Nothing;
    int m_ring = 0;  // number of directions
    float m_timer = 0;
};
