#pragma once
#include "Classes/Logic/Goblin.h"

union MSG_RESP_GOBLIN_EVENT_INFO {
    RECORD(69);
    AT(68, u8 count);
    LIST(4, GoblinEventInfo, 5, events, count);
};
