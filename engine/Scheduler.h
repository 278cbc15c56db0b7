#pragma once
#include "engine/Handler.h"
#include "engine/Ref.h"

namespace engine {

// Timed calls of members of counted objects, on the main thread. Callbacks don't keep their object alive: they end with
// it. While they run, callbacks may add and remove others, and themselves.
class Scheduler {
  public:
    static constexpr int Forever = -1;
    using Tick = Handler<void(float seconds)>;

    // interval 0: every frame. repeat: calls after the first one. delay: time until the first call, or else the
    // interval. Scheduling a tick again only changes its interval.
    void schedule(Ref* target, Tick tick, float interval = 0, int repeat = Forever, float delay = 0,
                  bool paused = false);
    void unschedule(Ref* target, Tick tick);
    void scheduleUpdate(Ref* target, bool paused = false);  // calls target->update(dt) every frame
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
    std::vector<std::unique_ptr<ScheduledCall>> m_calls;  // in the order in which they were scheduled
};

}  // namespace engine
