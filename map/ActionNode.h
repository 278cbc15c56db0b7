#pragma once
#include "map/INode.h"

namespace Kq_SAME_NAME {

// One sprite that plays its statuses: buildings, decorations, hit marks.
class ActionNode : public INode {
  public:
    ActionNode();
    engine::Sprite* GetTextureBase() override { return m_sprite; }
    void PlayEndCallback() override;
    void SetPlayStopEvent(Event event) override { m_playStop = event; }

  protected:
    void _Play(int status, float duration, bool loop, float speedUp) override;

  private:
    engine::Sprite* m_sprite;
    Event m_playStop;
};

}  // namespace Kq_SAME_NAME
