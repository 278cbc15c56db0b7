// Invitations by other players: to a team dungeon, a defence, an expedition or a purchase.
#pragma once
#include "Classes/Logic/Player/Player_Profile.h"

enum E_RoomKind : u16 { Room_TeamDungeon = 0, Room_InfinityRealm = 1, Room_GroupConsumption = 2 };

union MSG_RESP_ROOM_INVITATION {
    RECORD(88, 2616);
    AT(16, i64 user);
    TEXT(24, 32, name);
    AT(56, i32 room; u16 dungeon; E_RoomKind kind; i32 power; u32 expires);  // expires: by the device's clock
    AT(74, HeadInfo avatar);
    AT(80, u32 consumption, consumption2);
};

union MSG_RESP_TEAM_DEFEND_INVITATION {
    RECORD(78, 2717);
    AT(16, i64 user);
    TEXT(24, 32, name);
    AT(56, i32 room; u16 level);
    AT(64, i32 power; u32 expires);
    AT(74, HeadInfo avatar);
};

union MSG_RESP_MPVE_INVATION {
    RECORD(69, 4123);
    AT(16, i64 user);
    TEXT(24, 32, name);
    AT(56, i32 room);
    AT(64, i32 power);
};

union MSG_REQUEST_TEAMDUNGEONINVITEPLAYER {
    RECORD(72, 2614);
    AT(54, E_RoomKind kind);
};

void RequestTeamDungeonInvitePlayer(E_RoomKind kind);  // invites the whole alliance
void RequestDealConsortiaInvite(int refuses, int key);

union MSG_REQUEST_DEALCONSORTIAINVITE {
    RECORD(28, 2300);
    AT(8, i32 refuses; u8 filler12[4]; u64 me; i32 alliance);
};
