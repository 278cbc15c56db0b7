// Entries of rewards and costs, as files and messages hold them.
#pragma once
#include "engine/Std.h"

struct TypeResInfoBig {
    u16 kind;  // 5: an item
    u16 id;
    i32 amount;
    bool operator==(const TypeResInfoBig&) const = default;
};

struct TypeResInfo {
    i16 kind, id, amount;
};

struct T_ResourcesItem {
    i32 kind, id, amount;
};

struct ItemInfo {
    u16 id, count;
};

struct RewardInfo {
    i32 amount;
    u16 id;
    u8 kind;
};

struct AC_Reward_Info {
    u16 amount, id;
    u8 kind;
};

// What a gift holds.
struct T_GiftItem {
    u16 id, count, probability;
    i32 kind;
};

struct RewardResInfo {
    u16 kind, id;
    i32 amount;
};
