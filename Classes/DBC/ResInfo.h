// Entries of rewards and costs, as files and messages hold them.
#pragma once
#include "engine/Std.h"

// What an entry's id names. All other kinds are counted resources (RewardTypeChangeResType in Player_Res.h).
namespace GoodsKind {
enum : u16 {
    Resource = 0,  // by the player's resource type
    Item = 5,
    Credit = 10,    // counted, but asked for by name, as the diamonds are
    HeroSoul = 11,  // cards of a hero
    Hero = 12,
    Pet = 13,
    Equipment = 19,
    Avatar = 20,
    RelicChip = 22,
    Relic = 23,
    Diamonds = 27,
    ForgeDrawing = 29,
    FateDie = 36,
    GreedChips = 37,
    TowerItem = 39,
    TowerHero = 40,
    TowerExp = 42,
    DreamPuzzle = 61,
    DreamTreasure = 62,
};
}  // namespace GoodsKind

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
