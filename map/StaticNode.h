#pragma once
#include "map/INode.h"

// A node with one still picture for each status. Without a description it shows nothing.
class StaticNode : public INode {
  public:
    StaticNode() : m_sprite(engine::Sprite::create()) { addChild(m_sprite); }
    engine::Sprite* GetTextureBase() override { return m_sprite; }

  protected:
    void _Play(int status, float duration, bool loop, float speedUp) override;

  private:
    engine::Sprite* m_sprite;
};
