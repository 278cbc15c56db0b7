#pragma once
#include "map/TellingNode.h"

class ParticleTool;

// Throws up as many drops as its status says.
class FountainNode : public TellingNode {
  protected:
    void _Play(int count, float, bool, float) override;

  private:
    void _ended(ParticleTool* tool);
};
