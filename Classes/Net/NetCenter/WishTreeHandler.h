// The wish tree: wishes hang on it, and when it is shaken, one of them is granted.
#pragma once
#include "Classes/Net/NetCenter/EventReward.h"

// The pair of group and wish names a wish, since the wish's number is looked up within its group.
struct WIRE WishTreeWish {
    u8 group, wish;  // wish: 0 while its ribbon is empty
    u8 isGranted, filler;
    // Compares all four bytes, so a wish that has been granted differs from the same wish before.
    bool operator==(const WishTreeWish&) const = default;
};

// Forty wishes of 8 bytes and two single bytes make 322; three groups from offset 16 end at 982,
// within the record's 984.
struct WIRE WishTreeGroup {
    std::array<EventReward, 40> wishes;  // number: the wish, as ribbons name it
    u8 count, id;
};

union MSG_RESP_AC_TAG_WISHTREE_INFO {
    static constexpr size_t Ribbons = 12;
    RECORD(460, 6153);
    AT(4, u32 seconds);
    // Twelve ribbons of 4 bytes take 408 to 455, which puts count at 456.
    AT(400, u8 activity, state, isSeen, granted; u16 price, renewalPrice; std::array<WishTreeWish, Ribbons> wishes;
       u8 count);
};

union MSG_RESP_AC_TAG_WISHTREE_GROUPINFO {
    RECORD(984, 6152);
    AT(5, u8 count);
    AT(16, std::array<WishTreeGroup, 3> groups);
};

union MSG_RESP_WISHTREE_SELECT {
    RECORD(64, 6155);
    AT(4, u8 result, activity, count);
    AT(16, std::array<WishTreeWish, 12> wishes);
};

union MSG_RESP_WISHTREE_GET {
    RECORD(160, 6157);
    AT(4, u8 result, activity, granted, ribbon);
    AT(156, u16 price, renewalPrice);
};

union MSG_RESP_WISHTREE_REFRESH {
    RECORD(22, 6159);
    AT(16, u16 price, renewalPrice; u8 result, activity);
};

void RequestWishTreeSelect(int activity, const std::vector<WishTreeWish>& wishes);
void RequestWishTreeGet(int activity);
void RequestWishTreeRefresh(int activity);

union MSG_REQUEST_WISHTREESELECT {
    RECORD(66, 6154);
    AT(16, u8 activity, count);
    // Twelve wishes from 18 end at 66, the request's length, so this limit has to change together
    // with Ribbons and the answers.
    LIST(18, WishTreeWish, 12, wishes, count);
};

union MSG_REQUEST_WISHTREEGET {
    RECORD(27, 6156);
    AT(26, u8 activity);
};

union MSG_REQUEST_WISHTREEREFRESH {
    RECORD(21, 6158);
    AT(20, u8 activity);
};
