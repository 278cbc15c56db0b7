#pragma once
#include "map/TellingNode.h"

// A node that grows to its target, or reaches it at once and stays for a while.
class StretchingNode2 : public TellingNode {
  public:
    StretchingNode2() { moveType = 1; }
    float MoveTo(float speedFactor, float x, float y) override;
    void MoveEndCallback() override;
    void stop() override;

  protected:
    void _Play(int status, float, bool, float) override;

  private:
    engine::Ptr<INode> m_inner;
};
