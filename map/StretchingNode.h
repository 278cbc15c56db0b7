#pragma once
#include "map/TellingNode.h"

// A picture that grows from this node to its target.
class StretchingNode : public TellingNode {
  public:
    StretchingNode();
    engine::Sprite* GetTextureBase() override { return m_sprite; }
    float MoveTo(float speedFactor, float x, float y) override;
    void MoveEndCallback() override { _tellMoveEnd(); }

  protected:
    void _Play(int status, float, bool, float) override;

  private:
    engine::Sprite* m_sprite;
};
