// The long journey, a board game: its ring, what the places bring, and what is sold and won there.
#pragma once
#include "Classes/DBC/EventShopGoods.h"
#include "Classes/DBC/Table.h"

struct T_MonopolyGridLv {
    i32 LatticeID = xml("LatticeID");  // the level
    std::vector<TypeResInfoBig> rewards = xml("Reward").of(3);
    i32 TextID = xml("TextID"), BufferValue = xml("BufferValue");
    std::string CardIcon = xml("CardIcon");
};

struct T_MonopolyGrideType {
    u16 ID = xml("ID");
    std::string LatticeIcon =
        xml.has("LatticeIcon") ? std::string(xml("LatticeIcon")) : "ui/res/common/head_bk2_quest.png";
    Table<&T_MonopolyGridLv::LatticeID> levels = {};
};

struct T_MonopolyRank {
    i32 P1 = xml("P1");  // the first rank for this reward
    std::vector<TypeResInfoBig> rewards = xml("Reward").of(3);
};

struct T_MonopolyGift {
    u16 ID = xml("ID");
    u8 Icon = xml("Icon");
    i32 Crystal = xml("Crystal");  // the price in diamonds; 0: a video
    i32 Discount = xml("Discount"), TextId = xml("TextId");
    i32 BuyNum = xml("BuyNum");  // 0: any number
    std::vector<TypeResInfoBig> rewards = xml("Reward").of(3);
};

struct T_MonopolyConfig {
    i32 FreeNum = xml("FreeNum");                 // free rolls a day
    std::array<i32, 2> BuyDice = xml("BuyDice");  // the price of a die in starlight, and how many can be bought a day
    i32 RoleID = xml("RoleID");                   // the figure's node
    i32 Quick = xml("Quick");                     // with more dice than this the player can roll ten at once
    std::vector<i32> Hero = xml("Hero");          // heroes whom the event lends
    // Consume: the price of a relic; Discount: percent of it for each of ten.
    i32 Consume = xml("Consume"), Discount = xml("Discount");
    std::vector<i32> HolySpirit = xml("HolySpirit");  // the pools of relics
    Table<&T_MonopolyGrideType::ID> types = {};
    std::vector<i32> grids = {};
    std::vector<T_WorldTreeShopData> shop = {};
    std::vector<T_MonopolyGift> gifts = {};
    std::vector<T_MonopolyRank> groupRanks = {}, turnsRanks = {};  // ordered from the last rank to the first

    static T_MonopolyConfig Of(XmlRow root);
    int PriceOf(int draws) const;
    int TypeAt(u32 index) const;  // 0: beyond the ring
    const T_MonopolyGrideType* Type(u16 type) const;
    const T_MonopolyGridLv* Level(u16 type, u16 level) const;
    static const T_MonopolyRank* RankIn(const std::vector<T_MonopolyRank>& ranks, u32 rank);
};

namespace StaticDB {

const T_MonopolyConfig& GetMonopolyConfig();
const T_MonopolyGrideType* GetMonopolyGridTypeConfig(u16 type);
const T_MonopolyGridLv* GetMonopolyGridLvConfig(u16 type, u16 level);
int GetMonopolyGridsConfig(u32 index);  // the type of the place; 0: beyond the ring
const T_MonopolyRank* GetMonopolyGroupRank(u32 rank);
const T_MonopolyRank* GetMonopolyTurnsRank(u32 rank);
const T_MonopolyGift* GetMonopolyGift(u16 id);

}  // namespace StaticDB
