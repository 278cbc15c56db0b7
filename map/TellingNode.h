#pragma once
#include "map/INode.h"

// Tells when its play has ended and when it has arrived.
class TellingNode : public INode {
  public:
    void SetMoveEndEvent(Event event) override { m_moveEnd = event; }
    void SetPlayStopEvent(Event event) override { m_playStop = event; }
    void onEnter() override {
        const engine::Busy keep(this);  // what was on its way has arrived, and may be removed for it
        INode::onEnter();
        if (m_updates && isRunning()) scheduleUpdate();
    }

  protected:
    // A node that leaves with its map or screen loses its updates: they go on when it comes back.
    void scheduleUpdate() {
        m_updates = true;
        INode::scheduleUpdate();
    }
    void unscheduleUpdate() {
        m_updates = false;
        INode::unscheduleUpdate();
    }
    void _tellMoveEnd() {
        if (m_moveEnd) m_moveEnd(this);
    }
    void _tellPlayStop() {
        if (m_playStop) m_playStop(this);
    }

  private:
    Event m_moveEnd, m_playStop;
    bool m_updates = false;
};

// For it both are the same moment; who asks last is told.
class OnceTellingNode : public TellingNode {
  public:
    void SetPlayStopEvent(Event event) override { SetMoveEndEvent(event); }
};
