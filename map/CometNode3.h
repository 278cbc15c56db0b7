#pragma once
#include "map/ParticleTool.h"
#include "map/TellingNode.h"

// A comet with one trail that hangs on its head and fades once the comet has arrived. Nodes added to the comet ride on
// its head.
class CometNode3 : public OnceTellingNode {
  public:
    CometNode3() { moveType = 1; }
    float MoveTo(float speedFactor, float x, float y) override;
    void ResumeActions() override;
    void update(float dt) override;
    using INode::addChild;
    void addChild(engine::Node* child, int z, int tag) override;

  protected:
    void _Play(int status, float, bool, float) override { statusId = status; }
    bool _makeHead(const CometData& comet);
    void CreateFrag();
    engine::Ptr<INode> m_head;
    const CometData* m_comet = nullptr;

  private:
    bool _headArrived(INode*);
    void _end();
    void _trailEnded(ParticleTool*);
    engine::Ptr<ParticleTool> m_trail;
    int m_fadeLeft = 0;  // milliseconds
};
