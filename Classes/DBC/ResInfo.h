// Entries of rewards and costs, as files and messages hold them.
#pragma once
#include "engine/Std.h"

// What an entry's id names. Kinds that aren't named here are counted resources, too (RewardTypeChangeResType in
// Player_Res.h).
namespace GoodsKind {
enum : u16 {
    Resource = 0,  // by the player's resource type
    Money = 1,
    Crystal = 2,
    Honour = 3,
    HeroClips = 4,
    Item = 5,
    Merit = 6,
    RedEssence = 7,
    BlueEssence = 8,
    Credit = 10,
    HeroSoul = 11,  // cards of a hero
    Hero = 12,
    Pet = 13,
    Reputation = 17,
    RuneMoney = 18,
    Equipment = 19,
    Avatar = 20,
    RelicChip = 22,
    Relic = 23,
    Diamonds = 27,
    ForgeDrawing = 29,
    FateDie = 36,
    GreedChips = 37,
    TowerHero = 40,
    TowerExp = 42,
};
}  // namespace GoodsKind

// The player's counted resources, which have numbers of their own.
namespace ResourceType {
enum : u16 {
    Money = 1,
    Crystal = 2,
    Credit = 3,
    Honour = 4,
    HeroClips = 5,
    Merit = 6,
    BlueEssence = 7,
    RedEssence = 8,
    DungeonStars = 13,
    Reputation = 56,
    RuneMoney = 136,
    Diamonds = 142,
};
}  // namespace ResourceType

struct TypeResInfoBig {
    u16 kind;  // GoodsKind::Item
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
