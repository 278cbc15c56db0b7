#pragma once
#include "Classes/Logic/Player/My.h"

// Countdowns of features in the player's update; 0: idle. Seconds, unless said otherwise.
struct PlayerTimers {
    float consortiaJoin = 0;          // until the player may join an alliance again
    float consortiaMySelf = 0;        // until the server is asked for the player's alliance
    float consortiaRecruit = 0;       // until the alliance's notice may be sent again
    int consortiaRecommendation = 0;  // updates since the login; -1: an alliance was recommended
    float taskCollection = 0;
    float smithyTask = 0;
    std::array<int, 2> endlessTower{};

    struct Lock {
        bool locked = false;
        float time = 0;
    };
    Lock gatherMoney, gatherCrystal;  // several taps on a mine's sign send one request, after the last tap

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
