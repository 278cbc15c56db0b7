#pragma once
#include "engine/Ref.h"
#include "engine/Std.h"

// A number that runs to its new value in about a second, whatever the difference.
class RunningNumber : public engine::Ref {
  public:
    struct Callbacks {
        std::function<int()> target;  // may change meanwhile
        std::function<void(int)> show;
        std::function<void()> arrived = {};
    };
    void Run(int from, Callbacks callbacks);
    void Stop();

  private:
    void _tick(float);
    Callbacks m_callbacks;
    int m_shown = 0, m_step = 0;  // 0: it stands still
};
