#pragma once
#include "Classes/Net/Record.h"

void RequestGainAchieveAward(int achievement, int box);  // box 0: the achievement's own reward
void RequestGainActiveTaskAward(int task);

constexpr u16 Achievement_Boxes = 63;  // the achievement whose levels are the chests that all others fill

// The player's progress in an achievement or a daily task.
struct WIRE AchievementTask {
    i32 progress;
    u8 id, level;  // level: the current one, from 0
    u8 done, taken;
    bool IsClaimable() const { return done && !taken; }
};

union MSG_RESP_ACHIEVEMENTINFO {
    RECORD(980, 1901);
    AT(4, i32 count);
    AT(976, u32 boxes);  // a bit for each opened box
    LIST(16, AchievementTask, 120, tasks, count);
};

union MSG_RESP_UPDATEACHIEVEMENT {
    RECORD(16, 1904);
    AT(4, AchievementTask task; u32 boxes);
};

union MSG_RESP_DELETEACHIEVEMENT {
    RECORD(5, 1940);
    AT(4, u8 task);
};

union MSG_RESP_ACTIVETASKINFO {
    RECORD(1024, 1907);
    AT(4, i32 count);
    LIST(16, AchievementTask, 126, tasks, count);
};

union MSG_RESP_UPDATEACTIVETASK {
    RECORD(12, 1909);
    AT(4, AchievementTask task);
};

enum E_ActiveTask : u8 { Active_Go = 1, Active_Notice = 10, Active_FromTheSecondOn = 13, Active_DoubleYield = 21 };

// A daily task: its goal and its rewards.
struct WIRE MSG_RESP_ACTIVETASKCOMMENT_TEMP {
    u8 before[32];
    char text[128];
    u32 goal;
    i32 credit, heroClips, honour;
    u8 isHidden, order, id;
    E_ActiveTask kind;
    i32 blueEssence, redEssence;
    u8 after[12];
    std::string GetText() const { return TextOf(text); }
};
static_assert(sizeof(MSG_RESP_ACTIVETASKCOMMENT_TEMP) == 200);

union MSG_RESP_ACTIVETASKCOMMENT {
    RECORD(1008, 1910);
    AT(4, i32 count);
    LIST(8, MSG_RESP_ACTIVETASKCOMMENT_TEMP, 5, comments, count);
};

union MSG_REQUEST_GAINACHIEVEAWARD {
    RECORD(16, 1902);
    AT(8, i32 achievement; u8 box);
};

union MSG_REQUEST_GAINACTIVETASKAWARD {
    RECORD(12, 1908);
    AT(8, i32 task);
};
