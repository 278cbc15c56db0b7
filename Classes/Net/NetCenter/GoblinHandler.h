#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Logic/City/Goblin.h"

void RequestGoblinEventInfo();
// What a goblin offers is accepted: the work of an event, or a hut at a place of the city.
void RequestGoblinWork(const Goblin& goblin);
void RequestGoblinHut(const Goblin& goblin, int x, int y, bool paid);
void RequestGoblinReceive(int building, u8 times, u8 slot, u8 isHut);  // times 2: doubled, for credit
void RequestGoblinSpeed(int slot);

union MSG_RESP_GOBLIN_EVENT_INFO {
    RECORD(69, 1342);
    AT(64, u32 seconds; u8 count);  // until the goblins' offers change
    LIST(4, GoblinEventInfo, 5, events, count);
};

union MSG_RESP_GOBLIN_EVENT_UPDATA {
    RECORD(16, 1343);
    AT(4, GoblinEventInfo event);
};

union MSG_RESP_GOBLIN_EVENT_TRIGGER {
    RECORD(28, 1345);
    AT(8, i32 building, seconds);
    AT(20, u8 slot);
    AT(26, u8 result, isHut);  // 0: done
};

union MSG_RESP_GOBLIN_RECEIVE {
    RECORD(39, 1347);
    AT(4, i32 building, amount);
    LIST(12, ItemInfo, 5, items, itemCount);
    AT(32, u16 type; u8 itemCount, result, filler, slot, isHut);
};

union MSG_REQUEST_GOBLINEVENTTRIGGER {
    RECORD(24, 1344);
    AT(8, i32 baseId; u16 one; u8 slot, paid; u16 x, y; u8 isHut);  // one: always 1
};

union MSG_REQUEST_GOBLINRECEIVE {
    RECORD(16, 1346);
    AT(8, i32 building; u8 times, slot, isHut);
};

union MSG_REQUEST_GOBLINSPEED {
    RECORD(13, 1350);
    AT(8, i32 building; u8 slot);
};
