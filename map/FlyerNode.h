#pragma once
#include "map/TellingNode.h"

// A shot that flies to its target, straight or in an arc.
class FlyerNode : public TellingNode {
  public:
    FlyerNode() { moveType = 1; }
    float MoveTo(float, float x, float y) override;
    bool IsMoving() override { return m_isFlying; }
    void MoveEndCallback() override;
    void stop() override;
    void ResumeActions() override;
    void PlayEndCallback() override { _tellPlayStop(); }
    engine::Sprite* GetTextureBase() override { return m_sprite; }

  protected:
    void _Play(int status, float, bool, float) override;

  private:
    void _playFrames(NodeStatus& status);
    void _playNode(int nodeId);
    engine::Sprite* m_sprite = nullptr;  // the shot's own sprite, or that of the node inside
    INode* m_inner = nullptr;
    bool m_isFlying = false;
};
