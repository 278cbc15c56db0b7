#pragma once
#include "map/INode.h"

// One still picture a status. Without a description it shows nothing.
class StaticNode : public INode {
  public:
    StaticNode() : m_sprite(engine::Sprite::create()) { addChild(m_sprite); }
    engine::Sprite* GetTextureBase() override { return m_sprite; }

  protected:
    void _Play(int status, float duration, bool loop, float speedUp) override;

  private:
    engine::Sprite* m_sprite;
};
