#pragma once
#include "map/CometNode3.h"

// A comet without a body that keeps its length.
class CometNode4 : public CometNode3 {
  protected:
    void _Play(int, float, bool, float) override { Unbuilt("CometNode4::Play"); }
};
