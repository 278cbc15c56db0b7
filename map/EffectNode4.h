#pragma once
#include "map/EffectNode3.h"

// A node that plays the effect file of its own id on another node, and turns towards its target.
class EffectNode4 : public EffectNode3 {
  public:
    float MoveTo(float, float x, float y) override;

  protected:
    engine::Node* _makeInner(int status) override;
    void _restInner(bool rests) override;
    void _ended(int, engine::Node*) override;
    virtual int _innerStatus(int status) const { return status; }
};
