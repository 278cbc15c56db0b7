// Records that only come with another player's city.
#pragma once
#include "Classes/Net/Record.h"

union MSG_RESP_HERO_STATIONED_INFO {
    RECORD(1024, 4211);
    struct WIRE Stationed {
        u16 host;
        std::array<u16, 3> heroes;
        u8 count, filler;
    };
    AT(5, u8 count);
    AT(8, i64 owner);
    LIST(24, Stationed, 100, hosts, count);
};

union MSG_RESP_CHOOSEPLAYER_HEROINFO {
    RECORD(1024, 3622);
    struct WIRE Fate {
        u8 filler, level;
        u16 baseId, filler2;
    };
    AT(5, u8 count);
    LIST(16, Fate, 168, fates, count);
};

// The stars of the five camps.
union MSG_RESP_CHOOSE_PROTECTORS_INFO {
    RECORD(76, 4206);
    struct WIRE Stars {
        u8 level;
        std::array<u8, 7> points;
    };
    AT(24, std::array<Stars, 5> stars);  // the last camp's last point lies at 63
    AT(64, std::array<u16, 5> protectors; u8 nobility);
};
