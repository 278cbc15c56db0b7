#pragma once
#include "map/INode.h"

// A node made of other nodes, which play and move as one: a building with its flag, a rider with his mount. A child
// added without a place in the order of drawing becomes a part; other children only hang on the node.
class MixNode : public INode {
  public:
    const std::vector<INode*>* GetNodeList() override { return &m_parts; }
    using INode::addChild;
    void addChild(engine::Node* child) override;
    void removeChild(engine::Node* child, bool cleanup = true) override;

    void PlayAndStop(int status, int stopFrame, bool loop) override;
    void stop() override;
    void stopAt(int frame) override;
    void ResumeActions() override;
    void RunFlashing() override;
    void StopFlashing() override;

    float MoveTo(float speedFactor, float x, float y) override;
    void SetMoveEndEvent(Event event) override;
    void SetPlayStopEvent(Event event) override { m_playStop = event; }

    bool NodeTouched(engine::Point point) override;
    engine::Point GetTipPoint() override;
    bool GetAttackPoint(int& x, int& y) override;

  protected:
    void _Play(int status, float duration, bool loop, float speedUp) override;

  private:
    void _measure();  // the size of all parts; it never shrinks
    bool _partArrived(INode*) { return m_moveEnd ? m_moveEnd(this) : true; }
    bool _partEnded(INode*);

    std::vector<INode*> m_parts;
    int m_ended = 0;  // parts that have ended since the last play
    struct {
        float left = 999999, bottom = 9999, right = 0, top = 0;
        bool isEmpty() const { return left > right; }
    } m_bounds;
    Event m_moveEnd, m_playStop;
};
