#pragma once
#include "map/INode.h"

// A node whose statuses are of different kinds: each status is shown by a node of its own.
class DataNode : public INode {
  public:
    DataNode();
    const std::vector<INode*>* GetNodeList() override { return &m_shown; }
    void PlayAndStop(int status, int stopFrame, bool loop) override;
    void stop() override {
        if (m_current) m_current->stop();
    }
    void stopAt(int frame) override {
        if (m_current) m_current->stopAt(frame);
    }
    void ResumeActions() override {
        if (m_current) m_current->ResumeActions();
    }
    bool IsMoving() override { return m_current && m_current->IsMoving(); }
    float MoveTo(float speedFactor, float x, float y) override;
    void MoveEndCallback() override { _tellMoveEnd(this); }
    void RunFlashing() override {
        if (m_current) m_current->RunFlashing();
    }
    void StopFlashing() override {
        if (m_current) m_current->StopFlashing();
    }
    bool NodeTouched(engine::Point point) override { return m_current && m_current->NodeTouched(point); }
    void SetMoveEndEvent(Event event) override { m_moveEnd = event; }
    void SetPlayStopEvent(Event event) override { m_playStop = event; }

  protected:
    void _Play(int status, float duration, bool loop, float speedUp) override;

  private:
    bool SetCurNode(int status);
    INode* _nodeFor(int statusKind);
    bool _tellMoveEnd(INode*) { return m_moveEnd ? m_moveEnd(this) : true; }
    bool _tellPlayStop(INode*) { return m_playStop ? m_playStop(this) : true; }

    std::map<int, engine::Ptr<INode>> m_nodes;  // by the kind of status that each node shows
    INode* m_current = nullptr;
    std::vector<INode*> m_shown;  // only the current node, for the frame animations
    Event m_moveEnd, m_playStop;
};
