/*
 * Runs the countdowns of several features, all kept in one file-wide PlayerTimers that GetTimers
 * hands out for other code to set. Each update method takes the seconds passed and sends its
 * request when a countdown runs out, except _updatePowerWar, which compares server times.
 */
#include "Classes/Logic/Player/Player_Timers.h"

#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/CountDown.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/PowerWarHandler.h"
#include "Classes/Net/NetCenter/SmithyHandler.h"
#include "Classes/Net/NetCenter/TowerDefenseHandler.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"

template Player_Timers* my();

static PlayerTimers s_timers;

PlayerTimers& Player_Timers::GetTimers() { return s_timers; }

void Player_Timers::_updateConsortiaTimes(float seconds) {
    CountDown(s_timers.consortiaJoin, seconds);
    if (CountDown(s_timers.consortiaMySelf, seconds)) RequestConsortiaMySelf();
    CountDown(s_timers.consortiaRecruit, seconds);
}

void Player_Timers::_updateTaskTimes(float seconds) {
    constexpr float Day = 86400;
    // The test comes before the countdown, so the frame is also updated in the step that ends it.
    if (s_timers.taskCollection > 0) {
        CountDown(s_timers.taskCollection, seconds);
        TaskCollectionFrame::m_pThis->Update();
    }
    if (CountDown(s_timers.smithyTask, seconds)) {
        // Starts the next day's wait, so the request repeats daily while the player stays.
        s_timers.smithyTask = Day;
        RequSmithyTaskInfo();
    }
}

void Player_Timers::_updateEndlessTowerCounters(float seconds) {
    for (int& counter : s_timers.endlessTower)
        if (CountDown(counter, seconds)) RequestGCSELInfo();
}

void Player_Timers::_updateGatherLocks(float seconds) {
    constexpr float Wait = 2.5f;
    for (PlayerTimers::Lock* lock : {&s_timers.gatherMoney, &s_timers.gatherCrystal}) {
        // The time also grows while a lock is open. With steps of 1 it reads 1, 2, 3, and the
        // fourth update resets the lock.
        if (lock->time > Wait)
            *lock = {};
        else
            lock->time += seconds;
    }
}

void Player_Timers::_updatePowerWar() {
    constexpr int Pause = 3;
    const double now = my<Player>()->GetServerTime();
    if (!s_timers.powerWarPolls || s_timers.powerWarNextPoll > now) return;
    // The fraction is dropped: a poll at 100.7 allows the next from 103.
    s_timers.powerWarNextPoll = static_cast<int>(now + Pause);
    RequestPWInfo();
}
