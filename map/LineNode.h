#pragma once
#include "map/TellingNode.h"

// A beam: a row of nodes from this node to its target.
class LineNode : public TellingNode {
  public:
    LineNode();
    const std::vector<INode*>* GetNodeList() override { return &m_segments; }
    float MoveTo(float speedFactor, float x, float y) override;
    void update(float dt) override;

  protected:
    void _Play(int status, float, bool, float) override { statusId = status; }

  private:
    std::vector<INode*> m_segments;
    float m_lifeLeft = 0;
};
