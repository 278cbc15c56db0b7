/*
 * Lays out the records for the targets of the first seven days: the whole state, an update of some
 * tasks, and the answer to a claim.
 */
#pragma once
#include "Classes/Net/NetCenter/AchievementHandler.h"

// What is claimed of the first seven days.
enum E_TargetAward : int { TargetAward_Day = 0, TargetAward_Task = 1, TargetAward_Box = 2 };

void RequestTargetTaskInfo();
void RequestGainTargetTaskAward(int kind, int id);

union MSG_RESP_TARGETTASKINFO {
    RECORD(1024, 1945);
    AT(4, i32 day);
    AT(16, u32 seconds; u8 isOpen, dayValue, flag, count; i32 finished; std::array<u8, 10> boxes; u8 boxCount);
    // With 8 bytes for a task, 40 + 123 * 8 = 1024 fills the record exactly.
    LIST(40, AchievementTask, 123, tasks, count);
};

union MSG_RESP_UPDATETARGETTASK {
    RECORD(1024, 1946);
    AT(4, i32 day; u32 seconds; u8 dayValue, flag, count);
    LIST(16, AchievementTask, 126, tasks, count);
};

union MSG_RESP_GAINTARGETTASKAWARD {
    RECORD(41, 1948);
    AT(4, i32 day; u32 seconds; i32 finished; std::array<u8, 10> boxes;
       u8 boxCount, result, kind, task, dayValue, flag);
    // The claimed entry ends at byte 40, where isOpen is the 41st and last byte.
    AT(32, AchievementTask entry; u8 isOpen);
};

union MSG_REQUEST_GAINTARGETTASKAWARD {
    RECORD(10, 1947);
    AT(8, u8 kind, id);
};
