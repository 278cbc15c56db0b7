#pragma once
#include "Classes/Logic/PlayerBase.h"

union MSG_RESP_PETINFO {
    RECORD(1016);
    AT(4, i16 count);
    LIST(16, MSG_RESP_PETINFO_TEMP, 25, pets, count);
};

union MSG_RESP_UPDATE_PETINFO {
    RECORD(44);
    AT(4, MSG_RESP_PETINFO_TEMP pet);
};

union MSG_RESP_PET_UPGRADE {
    RECORD(48);
    AT(4, u8 result);
    AT(8, MSG_RESP_PETINFO_TEMP pet);
};

union MSG_RESP_PET_SKILL_UPGRADE {
    RECORD(72);
    AT(4, u32 count);
    LIST(8, u32, 5, consumed, count);
    AT(28, u8 result);
    AT(32, MSG_RESP_PETINFO_TEMP pet);
};

union MSG_RESP_UPGRADE_PETSKILLEXP {
    RECORD(12);
    AT(4, u32 pet, exp);
};

union MSG_RESP_PET_POSSESSION_HERO {
    RECORD(1008);
    AT(4, u8 result, count);
    LIST(8, MSG_RESP_PETINFO_TEMP, 25, pets, count);
};

union MSG_RESP_PET_EGG_PUBLISH_SPEEDHELP {
    RECORD(31);
    AT(8, i64 user, owner);
    AT(30, u8 result);
};
