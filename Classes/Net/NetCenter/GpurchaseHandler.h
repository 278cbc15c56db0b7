// Bought together: a pack brings more, the more players buy it.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Net/Record.h"

struct WIRE GPurchaseReward {
    u16 kind, id;
    i32 amount;
    TypeResInfoBig Reward() const { return {kind, id, amount}; }
};

struct WIRE GPurchaseTier {
    GPurchaseReward bonus;
    u32 buyers;  // number of buyers from which the tier counts
};

struct WIRE GPurchaseInfo {
    u8 id, tierCount, rewardCount, isBought;
    u32 filler, diamonds;
    std::array<GPurchaseReward, 6> rewards;
    std::array<GPurchaseTier, 10> tiers;
    u32 claimed;  // the last claimed tier, by its number of buyers
    u32 buyers;

    // The server's count is held to the ten places of the array, so a tierCount of 12 gives 10.
    // Loops over tiers should end here, not at tierCount.
    size_t Tiers() const { return std::min<size_t>(tierCount, tiers.size()); }
    // tier is an index below Tiers(); it goes straight into the array.
    bool IsReached(size_t tier) const { return buyers >= tiers[tier].buyers; }
    // claimed is a number of buyers, not an index. With tiers at 5, 10 and 20, 12 buyers and
    // claimed 5, the first tier is already claimed, the second can be claimed and the third isn't
    // reached. This relies on tiers that rise.
    bool IsClaimable(size_t tier) const { return isBought == 1 && IsReached(tier) && claimed < tiers[tier].buyers; }
};
static_assert(sizeof(GPurchaseInfo) == 188);

union MSG_RESP_AC_TAG_GPURCHASE_INFO {
    RECORD(960, 6623);
    AT(4, u32 seconds; u64 owner; std::array<GPurchaseInfo, 5> packs; u8 count, activity, isSeen, state);
};

struct WIRE GPurchaseName {
    u8 pack, filler[3];
    std::array<char, 64> name;
    std::string Name() const { return TextOf(name); }
};

union MSG_RESP_AC_TAG_GPURCHASE_TEXT {
    RECORD(745, 6622);
    TEXT(16, 384, text);
    LIST(400, GPurchaseName, 5, names, count);
    AT(740, u8 count);
};

union MSG_RESP_GPURCHASE_BUY {  // also answers a claim
    RECORD(205, 6625, 6627);
    AT(16, GPurchaseInfo pack; u8 result);
};

void RequestGpurchaseBuy(int activity, int pack);
void RequestGpurchaseReward(int activity, int pack);

// The fillers put pack on byte 20 and activity on byte 22, just as in the claim's record below.
union MSG_REQUEST_GPURCHASEBUY {
    RECORD(24, 6624);
    AT(8, u64 me; u8 filler16[4], pack, filler21, activity);
};

union MSG_REQUEST_GPURCHASEREWARD {
    RECORD(24, 6626);
    AT(8, u64 me; u8 filler16[4], pack, filler21, activity);
};
