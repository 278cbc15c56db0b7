#pragma once
#include "map/TellingNode.h"

// A node that scatters copies of another one over a place and a short time.
class MixActionNode : public TellingNode {
  public:
    void stop() override;
    void update(float dt) override;
    void PlayEndCallback() override { _tellPlayStop(); }

  protected:
    void _Play(int status, float duration, bool loop, float) override;

  private:
    struct Spawn {
        float time;
        engine::Point place;
    };
    void _spawn(engine::Point at);
    bool _copyEnded(INode* node);
    std::vector<Spawn> m_pending;
    const MixActionInfo* m_info = nullptr;
    float m_elapsed = 0, m_duration = 0;
    bool m_loops = false;
    int m_remaining = 0;
};
