#pragma once
#include "engine/Handler.h"
#include "engine/Ref.h"

namespace engine {

// Calls members of counted objects at their times, on the main thread. An object with callbacks is not kept alive by
// them: it takes them out before it dies (nodes do so by themselves).
class Scheduler {
  public:
    static constexpr int Forever = -1;
    using Tick = Handler<void(float seconds)>;

    // interval 0: every frame. repeat: calls after the first one. Scheduling a known tick again changes its interval.
    void schedule(Ref* target, Tick tick, float interval = 0, int repeat = Forever, float delay = 0,
                  bool paused = false);
    void unschedule(Ref* target, Tick tick);
    void scheduleUpdate(Ref* target, bool paused = false);  // target->update(dt) every frame
    void unscheduleUpdate(Ref* target);
    void unscheduleAll(Ref* target);
    bool isScheduled(Ref* target, Tick tick) const;
    void pause(Ref* target);
    void resume(Ref* target);

    void step(float dt);

  private:
    struct Entry;
    struct Target;
    std::vector<Target*> m_targets;
    // the implementation's own state follows
  public:
    Scheduler();
    ~Scheduler();
};

}  // namespace engine
