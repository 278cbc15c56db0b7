/*
 * Each scheduled call sits in two structures at once. m_calls owns it, in the order of scheduling,
 * and a linked list headed by its target leads to it, so that work on one target doesn't walk all
 * calls. Unscheduling unlinks a call and clears its target; the object itself stays in m_calls
 * until step, which runs the due calls, sweeps it out at its end. That is why callbacks may remove
 * calls while step runs.
 */
#include "engine/Scheduler.h"

namespace engine {

struct ScheduledCall {
    Ref* target;  // null: unscheduled, swept out later
    ScheduledCall* next;
    Scheduler::Tick tick;
    float interval, wait;
    int repeat;
    bool paused;
    float elapsed = 0;  // since the last call
};

Scheduler::Scheduler() = default;

Scheduler::~Scheduler() {
    // A target may outlive the scheduler, so its list is emptied before the calls in it are freed.
    for (auto& call : m_calls)
        if (call->target) unscheduleAll(call->target);
}

ScheduledCall* Scheduler::find(const Ref* target, const Tick& tick) {
    ScheduledCall* call = target->m_calls;
    while (call && !(call->tick == tick)) call = call->next;
    return call;
}

void Scheduler::schedule(Ref* target, Tick tick, float interval, int repeat, float delay, bool paused) {
    if (ScheduledCall* known = find(target, tick)) {
        // The time already waited counts: with 0.5 s of 2 s left, a new interval of 3 s leaves 1.5
        // s.
        known->wait += interval - known->interval;
        known->interval = interval;
        return;
    }
    const float wait = delay > 0 ? delay : interval;
    m_calls.emplace_back(new ScheduledCall{target, target->m_calls, tick, interval, wait, repeat, paused});
    target->m_calls = m_calls.back().get();
}

void Scheduler::unschedule(Ref* target, Tick tick) {
    ScheduledCall* gone = find(target, tick);
    if (!gone) return;
    ScheduledCall** link = &target->m_calls;
    while (*link != gone) link = &(*link)->next;
    *link = gone->next;
    gone->target = nullptr;
}

void Scheduler::unscheduleAll(Ref* target) {
    while (ScheduledCall* call = target->m_calls) {
        target->m_calls = call->next;
        call->target = nullptr;
    }
}

void Scheduler::scheduleUpdate(Ref* target, bool paused) {
    schedule(target, {target, &Ref::update}, 0, Forever, 0, paused);
}

void Scheduler::unscheduleUpdate(Ref* target) { unschedule(target, {target, &Ref::update}); }

bool Scheduler::isScheduled(Ref* target, Tick tick) const { return find(target, tick); }

void Scheduler::pause(Ref* target) {
    for (ScheduledCall* call = target->m_calls; call; call = call->next) call->paused = true;
}

void Scheduler::resume(Ref* target) {
    for (ScheduledCall* call = target->m_calls; call; call = call->next) call->paused = false;
}

void Scheduler::step(float dt) {
    const size_t count = m_calls.size();  // calls that are scheduled meanwhile start with the next step
    for (size_t i = 0; i < count; ++i) {
        // Refers to the object and not to its slot, since m_calls may grow and move its slots
        // during a callback.
        ScheduledCall& call = *m_calls[i];
        if (!call.target || call.paused) continue;
        call.elapsed += dt;
        call.wait -= dt;
        if (call.wait > 0) continue;

        // With interval 1, a wait of -0.25 becomes 0.75; one of -3 becomes 0, so the next step
        // calls just once.
        call.wait = std::max(call.wait + call.interval, 0.f);  // keeps the rhythm, but doesn't make up for missed calls
        const float elapsed = std::exchange(call.elapsed, 0.f);
        const Tick tick = call.tick;
        Busy busy(call.target);
        // A last call is removed before it runs, so its callback can schedule the same tick
        // afresh. Repeat 2 gives three calls: it counts down to 1, then 0, and the third call
        // removes it.
        if (call.repeat == 0)
            unschedule(call.target, tick);
        else if (call.repeat > 0)
            --call.repeat;
        tick(elapsed);
    }
    std::erase_if(m_calls, [](const auto& call) { return !call->target; });
}

}  // namespace engine
