// The horn of plenty: boxes that are bought first, and hold more the more the player does before opening them.
#pragma once
#include "Classes/Net/Record.h"

struct WIRE CornucopiaTask {
    u8 before[2], type, filler;
};
struct WIRE CornucopiaStage {
    i32 amount;
    u8 filler[4];
};
enum E_BoxState : u8 { Box_Offered, Box_Filling, Box_Opened };

struct WIRE CornucopiaBox {
    u32 price;
    u16 bonus;               // in percent
    u8 id, currency, level;  // level: how full it is, in percent
    E_BoxState state;
    u8 taskCount, filler;
    std::array<CornucopiaTask, 9> tasks;
    std::array<CornucopiaStage, 3> stages;

    int GetStage() const { return state == Box_Offered ? -1 : level >= 100 ? 2 : level >= 50; }
    bool HasTask(int type) const {
        return std::ranges::any_of(tasks.begin(), tasks.begin() + std::min<int>(taskCount, 9),
                                   [=](auto& task) { return task.type == type; });
    }
};
static_assert(sizeof(CornucopiaBox) == 72);

union MSG_RESP_AC_TAG_CORNUCOPIA_INFO {
    RECORD(624, 6573);
    AT(4, u32 seconds);
    TEXT(16, 384, name);
    AT(400, std::array<CornucopiaBox, 3> boxes; u8 count, activity, isSeen, state, lock);  // lock: a mark on the bar
};

enum E_BoxAction : u8 { BoxAction_Buy, BoxAction_Open };

union MSG_RESP_CORNUCOPIA_BUY {
    RECORD(33, 6575);
    AT(29, u8 action, box, result, level);
};

void RequestCornucopiaBuy(int activity, E_BoxAction action, u8 box);

union MSG_REQUEST_CORNUCOPIABUY {
    RECORD(28, 6574);
    AT(16, u8 activity, action, box);
};
