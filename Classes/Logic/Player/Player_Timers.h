#pragma once
#include "Classes/Logic/Player/My.h"

// What the player's update counts down for features; 0 is idle. Seconds, unless said.
struct PlayerTimers {
    float consortiaJoin = 0;          // until the user may join an alliance again
    float consortiaMySelf = 0;        // until his own alliance is asked for
    float consortiaRecruit = 0;       // of his alliance's notice
    int consortiaRecommendation = 0;  // updates since the login; -1: one was recommended
    float taskCollection = 0;
    float smithyTask = 0;
    std::array<int, 2> endlessTower{};

    struct Lock {
        bool locked = false;
        float time = 0;
    };
    Lock gatherMoney, gatherCrystal;  // taps on a mine's sign wait for the last one

    bool powerWarPolls = false;
    int powerWarNextPoll = 0;  // server time
};

class Player_Timers {
  public:
    PlayerTimers& GetTimers();
    void _updateConsortiaTimes(float seconds);
    void _updateTaskTimes(float seconds);
    void _updateEndlessTowerCounters(float seconds);
    void _updateGatherLocks(float seconds);
    void _updatePowerWar();
};
