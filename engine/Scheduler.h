#pragma once
#include "engine/Handler.h"
#include "engine/Ref.h"

namespace engine {

// Calls members of counted objects at their times, on the main thread. An object is not kept alive by its callbacks:
// they end with it. Callbacks may add and remove any others, and themselves, while they run.
class Scheduler {
  public:
    static constexpr int Forever = -1;
    using Tick = Handler<void(float seconds)>;

    // interval 0: every frame. repeat: calls after the first one. delay: until the first call, else it is the interval.
    // Scheduling a known tick again only changes its interval.
    void schedule(Ref* target, Tick tick, float interval = 0, int repeat = Forever, float delay = 0,
                  bool paused = false);
    void unschedule(Ref* target, Tick tick);
    void scheduleUpdate(Ref* target, bool paused = false);  // target->update(dt) every frame
    void unscheduleUpdate(Ref* target);
    static void unscheduleAll(Ref* target);
    bool isScheduled(Ref* target, Tick tick) const;
    void pause(Ref* target);
    void resume(Ref* target);

    void step(float dt);

    Scheduler();
    ~Scheduler();

  private:
    static ScheduledCall* find(const Ref* target, const Tick& tick);
    std::vector<std::unique_ptr<ScheduledCall>> m_calls;  // in the order of scheduling
};

}  // namespace engine
