#pragma once
#include "map/INode.h"

// A node that tells its listeners when its play has ended, and when it has arrived.
class TellingNode : public INode {
  public:
    void SetMoveEndEvent(Event event) override { m_moveEnd = event; }
    void SetPlayStopEvent(Event event) override { m_playStop = event; }
    void onEnter() override {
        const engine::Busy keep(this);  // a node that was on its way has arrived now, and its listener may remove it
        INode::onEnter();
        if (m_updates && isRunning()) scheduleUpdate();
    }

  protected:
    // A node that leaves the scene loses its updates. They go on when the node comes back.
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

// A node whose play ends when it arrives. It has one listener for both: the last one set.
class OnceTellingNode : public TellingNode {
  public:
    void SetPlayStopEvent(Event event) override { SetMoveEndEvent(event); }
};
