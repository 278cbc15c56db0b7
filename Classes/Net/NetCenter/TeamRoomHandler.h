// Rooms for teams of four: what dungeons and the Night Watch have in common.
#pragma once
#include "Classes/Net/Record.h"

void RequestTeamHeroMarkInfo();
void RequestRoomBattleAuto(int on, int mode);  // on 1: starts from the queue without a full team; mode: an E_CoopMode

// The end of a battle in either mode.
union MSG_RESP_ROOM_DUNGEON_RESULT {
    RECORD(82, 2630);
    AT(4, u16 stage; u8 won, hasFirstReward);
    AT(48, u32 item; u16 itemCount, points);
    AT(64, u16 firstReward, firstCount; u8 isSoul);
    AT(72, std::array<u32, 2> claimed; u8 isMarked, isDefence);  // claimed: by E_CoopMode
};

union MSG_RESP_ROOM_BATTLE_AUTO {
    RECORD(20, 2641);
    AT(16, u8 result, on, filler, count);
};

union MSG_RESP_ROOM_ENTRIES {
    RECORD(10, 2633, 2733);
    AT(4, u32 seconds; u8 count, isElite);
};

// Heroes with these marks count double in battles of the two modes.
union MSG_RESP_TEAM_HEROMARK_INFO {
    RECORD(28, 2646);
    AT(16, std::array<u16, 3> dungeon, defence);
};

union MSG_REQUEST_ROOMBATTLEAUTO {
    RECORD(18, 2640);
    AT(16, u8 on, mode);
};
