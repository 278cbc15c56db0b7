// Pack your own: the player chooses what is in a pack. Some packs have a discount that is drawn.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Net/Record.h"

struct WIRE OptionalReward {
    u16 amount, id;
    u16 key;  // the reward's number in requests; of a discount: the percentage
    u8 kind, filler;
    TypeResInfoBig Reward() const { return {kind, id, amount}; }
};

struct WIRE Optional_GroupInfo {
    u32 credit, diamonds;
    u16 wait;  // seconds until the pack can be bought again
    char name[16];
    u8 id, isForDiamonds, limit, bought;
    u8 choices, offered;  // the player takes `choices` of the `offered` rewards
    std::array<OptionalReward, 30> rewards;
    std::string Name() const { return TextOf(name); }
};
static_assert(sizeof(Optional_GroupInfo) == 272);

struct WIRE Optional_DiscountInfo {
    OptionalReward drawn, before;  // before: the last draw's discount; amount 0: none
    u16 price;                     // price of another draw, in credit
    u8 group, limit, used, filler;
};
static_assert(sizeof(Optional_DiscountInfo) == 22);

enum E_OptionalKind : u8 { Optional_Discount = 2 };  // other kinds have no discount

union MSG_RESP_AC_TAG_OPTIONAL_INFO {
    RECORD(408, 6132);
    AT(4, u32 seconds);
    AT(400, u8 activity, state, isSeen, kind);
};

union MSG_RESP_AC_TAG_OPTIONAL_GROUPINFO {
    RECORD(832, 6131);
    AT(4, u8 activity, filler, count);
    LIST(16, Optional_GroupInfo, 3, groups, count);
};

union MSG_RESP_AC_TAG_OPTIONAL_DISCOUNTINFO {
    RECORD(236, 6181);
    AT(4, u8 activity, count);
    LIST(16, Optional_DiscountInfo, 10, discounts, count);
};

union MSG_RESP_AC_OPTIONAL_GET {
    RECORD(30, 6134);
    AT(4, u8 result, activity, group);
    AT(26, u8 bought, filler; u16 wait);
};

union MSG_RESP_AC_OPTIONAL_UPDATE {
    RECORD(258, 6135);
    AT(4, u8 activity, group, bought);
    AT(224, Optional_DiscountInfo discount);
    AT(256, u8 result, kind);
};

union MSG_RESP_AC_OPTIONAL_CHOOSE {
    RECORD(7, 6185);
    AT(4, u8 result, activity, group);
};

union MSG_RESP_AC_OPTIONAL_REFRESH {
    RECORD(40, 6183);
    AT(16, Optional_DiscountInfo discount; u8 activity, result);
};

union MSG_REQUEST_AC_OPTIONAL_GET {
    RECORD(29, 6133);
    AT(16, u8 activity, group, count; std::array<u8, 10> keys);
};

void RequestAcOptionalGet(MSG_REQUEST_AC_OPTIONAL_GET request);
void RequestAcDiscountInfo(int activity, int group, int discount);  // discount 0: the drawn one, 1: the one before
void RequestRefreshGift(int activity, int group);
void RequestBuyDiscountGift(int activity, int group);

union MSG_REQUEST_ACDISCOUNTINFO {
    RECORD(19, 6184);
    AT(8, u64 me; u8 activity, group, discount);
};

union MSG_REQUEST_REFRESHGIFT {
    RECORD(24, 6182);
    AT(8, u64 me; u8 activity, group);
};

union MSG_REQUEST_BUYDISCOUNTGIFT {
    RECORD(24, 6186);
    AT(8, u64 me; u8 activity, group);
};
