#pragma once
#include "map/TellingNode.h"

class ParticleTool;

// A fountain of drops, as many as its status says.
class FountainNode : public TellingNode {
  protected:
    void _Play(int count, float, bool, float) override;

  private:
    void _ended(ParticleTool* tool);
};
