// Three events that take turns: the world tree, the relics' guardians, and enemies at the gates. Their goals, ranks,
// packs and goods are alike.
#pragma once
#include "Classes/DBC/EventShopGoods.h"

enum T_ThemeActivityMode : u8 { Theme_WorldTree = 1, Theme_Bosses, Theme_Enemies };

// The reward for a goal or a rank.
struct T_WorldTreeReward {
    u16 Points = xml("Points");       // the entry's number
    i32 TypeFirst = xml("Type")[0];   // the goal, or the first rank
    i32 TypeSecond = xml("Type")[1];  // the last rank; 0: the reward is only for the first
    std::vector<TypeResInfoBig> Reward = xml("Reward").of(3);
};

struct T_WorldTreeGift {
    u16 Points = xml("Points");  // the pack's number
    u8 Icon = xml("Icon", 1);
    i32 Type = xml("Type");  // price in starlight; 0: the pack costs diamonds, and the server tells how many
    i32 TextId = xml("TextId"), BuyNum = xml("BuyNum");
    std::vector<TypeResInfoBig> Reward = xml("Reward").of(3);
};

// A boss's gauge, and the pools of rewards for filling it.
struct T_ThemeActivity_BingoPoolId {
    u16 most = 0;
    std::vector<u8> pools;
};

struct T_ThemeActivity {
    enum E_Rewards { Goals, AllianceGoals, Ranks, AllianceRanks };
    // free, limit: waterings; bonus: a player's every bonus-th watering brings more.
    int free = 0, limit = 0, bonus = 0;
    std::vector<T_ThemeActivity_BingoPoolId> bosses;
    std::vector<std::vector<u16>> pools;  // by boss
    std::vector<TypeResInfoBig> prizes;
    std::array<std::vector<T_WorldTreeReward>, 4> rewards;
    std::vector<T_WorldTreeGift> gifts;
    std::vector<T_WorldTreeShopData> shop;

    void readTree(XmlRow root);
    void readTreeShop(XmlRow root);  // a file of its own
    void readTheme(XmlRow row);

  private:
    void _readSection(XmlRow section);
};

namespace StaticDB {
const T_ThemeActivity& GetThemeActivity(T_ThemeActivityMode mode);
const T_WorldTreeGift* GetWorldTreeGiftById(u16 id);
const T_WorldTreeGift* GetTAGiftById(T_ThemeActivityMode mode, u16 id);
}  // namespace StaticDB
