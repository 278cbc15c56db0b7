#pragma once
#include "map/TellingNode.h"

// A node that shows another one and plays the effect file of its own id on it.
class EffectNode_Action : public OnceTellingNode {
  public:
    ~EffectNode_Action() override { stop(); }
    void stop() override;
    float MoveTo(float, float x, float y) override;
    void onEnter() override;
    void onExit() override;

  protected:
    void _Play(int status, float, bool, float) override;

  private:
    void _ended(int, engine::Node*) { _tellMoveEnd(); }
    engine::Ptr<INode> m_inner;
};
