#pragma once
#include "map/TellingNode.h"

class ParticleTool;

// A node that bursts into pieces, of one kind or two.
class ExplodeNode : public OnceTellingNode {
  public:
    float MoveTo(float, float x, float y) override;

  protected:
    void _Play(int status, float, bool, float) override;

  private:
    void _ended(ParticleTool* tool);
    int m_running = 0;
};
