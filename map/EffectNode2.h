#pragma once
#include "map/TellingNode.h"

// A node that plays the effect file of its own id, with the effect's own pictures or on its logical parent.
class EffectNode2 : public TellingNode {
  public:
    ~EffectNode2() override;
    void stop() override;  // pauses the effect until ResumeActions
    void ResumeActions() override;
    void onExit() override;

  protected:
    void _Play(int status, float, bool, float) override;

  private:
    void _drop();
    void _ended(int, engine::Node*) { _tellPlayStop(); }
    engine::Ptr<engine::Node> m_effect;
    engine::Weak<engine::Node> m_onParent;
    int m_pausedStatus = -1;
};
