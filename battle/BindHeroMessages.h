// Messages about heroes who strengthen buildings of the opposing side.
#pragma once
#include "Classes/Net/Record.h"

union MSG_RESP_BUILDINGBINDHERO {
    RECORD(104, 1336);
    struct WIRE Binding {
        u16 building, filler;
        u8 count;
        std::array<u8, 3> heroes;
    };
    AT(4, i32 count; i64 owner);
    LIST(24, Binding, 10, bindings, count);
};

// In dungeons only the levels of the buildings are known.
union MSG_RESP_ECTYPE_BUILDING_PLUS {
    RECORD(306, 1809);
    struct WIRE Levels {
        u16 building;
        std::array<u8, 3> byType;
        u8 filler;
    };
    AT(4, u16 count);
    LIST(6, Levels, 50, buildings, count);
};
