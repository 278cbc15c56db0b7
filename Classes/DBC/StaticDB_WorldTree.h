// Three events that take turns: the world tree, an event of three bosses, and enemies at the gates. Their goals, ranks,
// packs and goods are alike.
#pragma once
#include "Classes/DBC/StaticDB_DreamLand.h"

enum T_ThemeActivityMode : u8 { Theme_WorldTree = 1, Theme_Bosses, Theme_Enemies };

// What a goal or a rank brings.
struct T_WorldTreeReward {
    u16 Points = xml("Points");                // its number
    i32 TypeFirst = xml("Type")[0];            // the goal, or the first rank
    i32 TypeSecond = xml("Type")[1];           // the last rank; 0: there is only the first
    std::vector<TypeResInfoBig> Reward = xml("Reward").of(3);
};

struct T_WorldTreeGift {
    u16 Points = xml("Points");  // its number
    u8 Icon = xml("Icon", 1);
    i32 Type = xml("Type");  // its price in credit; 0: it costs diamonds, and the server tells how many
    i32 TextId = xml("TextId"), BuyNum = xml("BuyNum");
    std::vector<TypeResInfoBig> Reward = xml("Reward").of(3);
};

// A boss's gauge, and the pools of what it brings when it is full.
struct T_ThemeActivity_BingoPoolId {
    u16 most = 0;
    std::vector<u8> pools;
};

struct T_ThemeActivity {
    enum E_Rewards { Goals, AllianceGoals, Ranks, AllianceRanks };
    int free = 0, limit = 0, bonus = 0;  // waterings; each bonus-th one of all brings more
    std::vector<T_ThemeActivity_BingoPoolId> bosses;
    std::vector<std::vector<u16>> pools;  // of each boss
    std::vector<TypeResInfoBig> prizes;
    std::array<std::vector<T_WorldTreeReward>, 4> rewards;
    std::vector<T_WorldTreeGift> gifts;
    std::vector<T_WorldTreeShopData> shop;
};

namespace StaticDB {
const T_ThemeActivity& GetThemeActivity(T_ThemeActivityMode mode);
const T_WorldTreeGift* GetWorldTreeGiftById(u16 id);
const T_WorldTreeGift* GetTAGiftById(T_ThemeActivityMode mode, u16 id);
}  // namespace StaticDB
