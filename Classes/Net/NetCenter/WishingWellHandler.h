// The wishing well. ActivityHandler.h asks for its theme.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Net/Record.h"

// Both are u16, so the compiler does not notice swapped arguments: mark comes first here, but
// theme comes first in the record.
void RequestWishingWellWishing(u16 mark, u16 theme);
void RequestWishingWellRewards();

struct WIRE WishingWellReward {
    u16 id, type, count;  // type: E_WishType
    TypeResInfoBig Reward() const;
};

union MSG_RESP_WISHING_WELL_THEME {
    static constexpr size_t Box = 5;
    RECORD(176, 3601);
    AT(4, u32 ripeIn);  // until the box can be claimed
    AT(12, u32 seconds, opensIn; std::array<u16, 10> following, leading;
       u8 followingCount, leadingCount, theme, wishes);
    TEXT(64, 32, title);
    TEXT(96, 32, subtitle);
    // Five rewards of 6 bytes from 136 end at 166; state and boxCount follow, and owner fills 168
    // to 175. A larger Box would move all three and lengthen the record.
    AT(128, u32 begin, end; std::array<WishingWellReward, Box> box; u8 state, boxCount; i64 owner);
};

struct WIRE WishingWellGift {
    u32 id;
    u8 type, amount, gifts, multiplier;
    // Uses amount alone; gifts and multiplier are left to the caller.
    TypeResInfoBig Reward() const;  // one of the gifts
};

union MSG_RESP_WISHING {
    RECORD(17, 3603);
    AT(4, WishingWellGift gift; u32 ripeIn; u8 result);
};

union MSG_RESP_WISHING_WELL_REWARDS {
    RECORD(5, 3605);
    AT(4, u8 result);
};

union MSG_REQUEST_WISHINGWELLWISHING {
    RECORD(32, 3602);
    // filler16 puts theme at 20, and here it takes four bytes although the caller passes a u16.
    AT(8, u64 me; u8 filler16[4]; u32 theme; u16 mark, version);
};
