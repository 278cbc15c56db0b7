/*
 * Defines the errands as they travel in both directions. The full list and the updates share one
 * 16-byte entry, while requests use a shorter one with the heroes to send, or bare slot numbers.
 */
#pragma once
#include "Classes/Net/Record.h"

// Errands of the smithy, on which heroes are sent.

enum E_SmithyTask : u8 { SmithyTask_New, SmithyTask_Running, SmithyTask_Done, SmithyTask_Claimed };

// Entries are read in place from a list, so the size must stay 16: 4 + 2 + 3 + 7 bytes, without
// padding.
struct BlacksmithShopTaskInfo {
    u32 seconds;  // until the errand is done
    u16 task;
    u8 slot, state, heroCount;
    std::array<u8, 7> heroes;
};
static_assert(sizeof(BlacksmithShopTaskInfo) == 16);

struct BlacksmithshopTaskImplementInfo {
    u8 slot, heroCount;
    // Room for six heroes here, against seven in the entry that comes back.
    std::array<u8, 6> heroes;
};

union MSG_RESP_BLACKSMITHSHOP_TASK_INFO {
    RECORD(344, 6303);
    // The count lies behind its list: 16 + 20 * 16 = 336.
    AT(336, i16 count);
    AT(340, u32 renewal);  // seconds until the next errands
    LIST(16, BlacksmithShopTaskInfo, 20, tasks, count);
};

union MSG_UPDATE_BLACKSMITHSHOP_TASK_INFO {
    enum : u8 { Renewed = 3, Sent = 4, Claimed = 5 };
    RECORD(328, 6315);
    AT(4, u8 kind, result, count);
    LIST(8, BlacksmithShopTaskInfo, 20, tasks, count);
};

void RequSmithyTaskInfo();
void RequuSmithyTaskRefresh();
void RequestSmithyTaskImplement(const std::vector<BlacksmithshopTaskImplementInfo>& tasks);
void RequestSmithyAllTaskRewards(const std::vector<int>& slots);

union MSG_REQUEST_SMITHYTASKIMPLEMENT {
    RECORD(172, 6316);
    AT(8, u8 count);
    // 12 + 20 * 8 = 172, the size of the whole record.
    LIST(12, BlacksmithshopTaskImplementInfo, 20, tasks, count);
};

union MSG_REQUEST_SMITHYALLTASKREWARDS {
    RECORD(29, 6317);
    AT(8, u8 count);
    LIST(9, u8, 20, slots, count);
};
