#pragma once
#include "Classes/Net/NetCenter/BountyHandler.h"

enum E_MainTaskClaim : int { Claim_Task = 0, Claim_Chapter = 1 };

void RequesCompleteActiveTask(int task);  // for tasks that only the client can see done
void RequestMainTaskAward(E_MainTaskClaim kind, int id);

union MSG_RESP_MAIN_TASK_INFO {
    RECORD(1024, 1745);
    AT(4, u16 chapter; u8 isTaken, count);  // isTaken: the chapter's own reward
    LIST(16, ExtBattleTask, 126, tasks, count);
};

union MSG_RESP_MAIN_TASK_REWARD {
    RECORD(10, 1747);
    AT(4, i32 id; u8 result, kind);
};

union MSG_REQUEST_COMPLETEACTIVETASK {
    RECORD(12, 1911);
    AT(8, i32 task);
};

union MSG_REQUEST_MAINTASKAWARD {
    RECORD(13, 1746);
    AT(8, i32 id; u8 kind);
};
