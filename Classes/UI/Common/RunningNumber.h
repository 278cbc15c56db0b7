#pragma once
#include "engine/Node.h"

// A number that runs to its new value in about a second, whatever the difference. The icon beside it beats meanwhile.
class RunningNumber : public engine::Ref {
  public:
    struct Callbacks {
        std::function<int()> target;  // may change while the number runs
        std::function<void(int)> show;
        engine::Ptr<engine::Node> icon = nullptr;
        float beat = 1.3f;      // how much the icon grows
        float grows = 0.2f;     // the seconds that this takes
        bool roundsUp = false;  // larger steps: never more than a second
    };
    void Run(int from, Callbacks callbacks);
    void Stop();

  private:
    void _tick(float);
    void _rest();
    Callbacks m_callbacks;
    int m_shown = 0, m_step = 0;  // m_step 0: the number stands still
};
