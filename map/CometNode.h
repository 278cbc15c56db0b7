#pragma once
#include "map/TellingNode.h"

class ParticleTool;

// A comet: a node that flies to its target and throws off particles on its way.
class CometNode : public TellingNode {
  public:
    CometNode() { moveType = 1; }
    float MoveTo(float speedFactor, float x, float y) override;
    void ResumeActions() override;
    void update(float dt) override;

  protected:
    void _Play(int status, float, bool, float) override { statusId = status; }
    virtual float _lifeBonus() const { return 0; }  // seconds that particles live longer
    INode* _sendHead(const CometData& comet);
    engine::Ptr<INode> m_head;
    const CometData* m_comet = nullptr;

  private:
    bool _headArrived(INode*);
    void CreateFrag(const CometData& comet, int count);
    void _fragEnded(ParticleTool* tool);
    float m_burstTimer = 0;
};
