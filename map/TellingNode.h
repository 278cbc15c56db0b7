#pragma once
#include "map/INode.h"

// Tells when its play has ended and when it has arrived.
class TellingNode : public INode {
  public:
    void SetMoveEndEvent(Event event) override { m_moveEnd = event; }
    void SetPlayStopEvent(Event event) override { m_playStop = event; }

  protected:
    void _tellMoveEnd() {
        if (m_moveEnd) m_moveEnd(this);
    }
    void _tellPlayStop() {
        if (m_playStop) m_playStop(this);
    }

  private:
    Event m_moveEnd, m_playStop;
};

// For it both are the same moment; who asks last is told.
class OnceTellingNode : public TellingNode {
  public:
    void SetPlayStopEvent(Event event) override { SetMoveEndEvent(event); }
};
