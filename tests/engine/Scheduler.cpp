/*
 * Drives a Scheduler by hand with fixed steps and records the calls it makes. Clock is both the
 * target and the receiver: note() stores the time passed to each call, and its other methods
 * change the schedule or end the object from inside a call. The step lengths can be held exactly
 * as floats, so the recorded times are compared without tolerance.
 */
#include "engine/Scheduler.h"

using namespace engine;

namespace {

struct Clock : Ref {
    explicit Clock(Scheduler& scheduler) : scheduler(scheduler) {}
    void note(float dt) { calls.push_back(dt); }
    void other(float) { ++others; }
    void stopsItself(float dt) {
        note(dt);
        scheduler.unschedule(this, {this, &Clock::stopsItself});
        // Added during a step, so it is first called in the next one.
        scheduler.schedule(this, {this, &Clock::other});
    }
    void againLater(float dt) {
        note(dt);
        // The running call is a single one with no repeats. Scheduling the same method again from
        // inside it must count as a new call and not end with the old one.
        scheduler.schedule(this, {this, &Clock::againLater}, 0, 0, 1);
    }
    void dies(float) {
        release();
        ++others;  // the object lives until the call returns
        diedAt = others;
    }
    Scheduler& scheduler;
    std::vector<float> calls;
    int others = 0;
    // Static, because the object is gone when the test reads it.
    static inline int diedAt = 0;
};

using Calls = std::vector<float>;

}  // namespace

TEST(Scheduler, KeepsIntervalsDelaysAndRepeats) {
    struct Case {
        const char* name;
        float interval;
        int repeat;
        float delay;
        Calls calls;  // the calls in 6 steps of 0.5 s each
    };
    // The time passed is that since the last call. An interval of 0.75 is due at 0.75, 1.5, 2.25
    // and 3, which steps of 0.5 meet at 1, 1.5, 2.5 and 3, hence 1, 0.5, 1, 0.5. The repeat count
    // leaves out the first call, so 1 means two calls, and a delay takes the place of the first
    // interval.
    const Case cases[] = {
        {"every frame", 0, Scheduler::Forever, 0, {0.5, 0.5, 0.5, 0.5, 0.5, 0.5}},
        {"every second", 1, Scheduler::Forever, 0, {1, 1, 1}},
        {"keeps its beat", 0.75, Scheduler::Forever, 0, {1, 0.5, 1, 0.5}},
        {"once, later", 0, 0, 1, {1}},
        {"twice", 0.5, 1, 0, {0.5, 0.5}},
        {"first later, then at its interval", 0.5, 2, 1.5, {1.5, 0.5, 0.5}},
    };
    for (const Case& c : cases) {
        Scheduler scheduler;
        Clock clock(scheduler);
        scheduler.schedule(&clock, {&clock, &Clock::note}, c.interval, c.repeat, c.delay);
        for (int i = 0; i < 6; ++i) scheduler.step(0.5f);
        EXPECT_EQ(clock.calls, c.calls) << c.name;
    }
}

TEST(Scheduler, CallsChangeTheScheduleWhileTheyRun) {
    Scheduler scheduler;
    Clock clock(scheduler), later(scheduler);
    scheduler.schedule(&clock, {&clock, &Clock::stopsItself});
    scheduler.schedule(&later, {&later, &Clock::againLater}, 0, 0, 1);
    scheduler.step(1);
    EXPECT_EQ(clock.others, 0);
    scheduler.step(1);
    EXPECT_EQ(clock.others, 1);
    EXPECT_EQ(clock.calls, Calls{1});
    EXPECT_EQ(later.calls, (Calls{1, 1}));
}

TEST(Scheduler, ATargetMayDieInItsOwnCall) {
    Scheduler scheduler;
    // Made with new and not held elsewhere, as dies() gives up this one reference.
    auto* clock = new Clock(scheduler);
    scheduler.schedule(clock, {clock, &Clock::dies});
    scheduler.schedule(clock, {clock, &Clock::other});
    scheduler.step(1);
    scheduler.step(1);
    // dies() was scheduled first and counts to 1. Had other() run before it, this would be 2.
    EXPECT_EQ(Clock::diedAt, 1);
}

TEST(Scheduler, PausedCallsWaitAndKnownOnesOnlyChangeTheirInterval) {
    Scheduler scheduler;
    Clock clock(scheduler);
    const Scheduler::Tick tick(&clock, &Clock::note);
    scheduler.schedule(&clock, tick, 1, Scheduler::Forever, 0, true);
    // Time that passes while paused is not counted later.
    scheduler.step(5);
    EXPECT_EQ(clock.calls, Calls{});
    scheduler.resume(&clock);
    scheduler.step(0.5f);
    // Changes the interval but keeps the 0.5 s already waited. After the next step 1.5 s have
    // passed, enough for the old interval of 1 but not for 2, and the call comes at exactly 2.
    scheduler.schedule(&clock, tick, 2);
    scheduler.step(1);
    EXPECT_EQ(clock.calls, Calls{});
    scheduler.step(0.5f);
    EXPECT_EQ(clock.calls, Calls{2});
    scheduler.unscheduleAll(&clock);
    EXPECT_FALSE(scheduler.isScheduled(&clock, tick));
}
