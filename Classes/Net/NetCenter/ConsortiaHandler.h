#pragma once
#include "Classes/Net/Record.h"

void RequestConsortiaMySelf();
void RequestEditConsortiaName(const std::string& name);
void RequestConsortiaPresent(int kind, int amount);  // kind 1: hero shards, 2: items
void RequestConsortiaDelMember(i64 member);          // the user himself: leaves the alliance
void RequestConsortiaGiven(i64 member);              // hands him the leadership

// The user's own alliance.
void RequestJoinConsortia(int alliance, int mode);

union MSG_RESP_CONSORTIAMYSELF {
    static constexpr i32 Awaited = -2, None = -1;  // in place of the alliance's id
    RECORD(812);
    AT(4, i32 alliance);
    TEXT(32, 32, name);
    AT(368, u8 banner);
    AT(521, u8 bossState);
    AT(528, u8 unnamed528);
    AT(540, i32 memberValueB, memberValueA);
};
