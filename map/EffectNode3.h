#pragma once
#include "map/TellingNode.h"

// A node that plays the effect file of its own id on the pictures of another effect, which plays, too.
class EffectNode3 : public TellingNode {
  public:
    ~EffectNode3() override;
    void stop() override;  // pauses the effect until ResumeActions
    void ResumeActions() override;
    void onExit() override;

  protected:
    void _Play(int status, float, bool, float) override;
    virtual engine::Node* _makeInner(int status);  // null if there is no such status
    virtual void _restInner(bool rests);
    virtual void _ended(int, engine::Node*) { _tellPlayStop(); }
    engine::Ptr<engine::Node> m_inner;

  private:
    void _drop();
    engine::Ptr<engine::Node> m_holder;  // the effect moves it
    int m_pausedStatus = -1;
};
