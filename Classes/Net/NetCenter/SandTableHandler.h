// The sand table: a map that the player's hero explores, and its battles.
#pragma once
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Net/NetCenter/BattleHero.h"

// ---- the map

void RequestSandTableInfo(u16 bossVersion);
void RequestMovePlotPoint(int plot, u32 steps);
void RequestSandTablePvpField(u8 again);
void RequestCollectPvpField(i64 field);
void RequestUpdatePvpField(i64 field, int plot);
void RequestSandTableOwnerInfo(int plot);
void RequestGainSandTableBuildRes(int plot);
void RequestUpgradeSandTableBuilding(int plot);
void RequestGetSandTableEvent();
// The value travels as the kind byte of 2136. There is no trigger 3.
enum E_SandTableTrigger : u8 { Trigger_Fixed = 0, Trigger_NewChest = 1, Trigger_OldChest = 2, Trigger_NewShop = 4 };
void RequestAdvancedEventTrigger(E_SandTableTrigger kind, int plot);
void RequestChestOpen(int slot);
void RequestRandomShopBuyItem(int goods);
void RequestSandTableSpNumByAds();

// ---- battles

void RequestSandTableBattle(int lineUp);
void RequestSandTablePlayer(i64 target, int isPlayer);  // target: a field, whose owner is attacked, or a player's id
void RequestSTBossAttack(u8 isPaid, i64 friendId, const std::vector<int>& skills);
void RequestSandTableBossHp(int left);
void RequestBossInviteFriend();
void RequestBossFriendLineUp(i64 friendId);
void RequestUnearthlyOpenBox(int kind, u16 box);

// ---- bought with credit

void RequestAddSpNum();               // buys energy
void RequestSandTableBattleSnatch();  // a lost battle counts as won
void RequestSandTableLvlQuickUp();

// ---- where the player stands

union MSG_RESP_SP_INFO {
    // Several requests wait for this one message: the info, a move, a video and bought energy. Its
    // fields start at byte 4, and a numbered filler is named after its offset, as filler14 at byte
    // 14.
    RECORD(36, 2113);
    static constexpr u8 OfVideo = 1;
    AT(4, i32 seconds; u32 bought; u16 stamina, filler14; u32 exp; u16 plot, filler22; u32 blueEssence, redEssence;
       u8 kind, result, videos, canQuickUp);
};

// Twelve bytes long; sixteen of them from byte 16 on fill 2116 up to its length of 208.
struct WIRE MSG_RESP_SANDTABLEBUILDINFO_TEMP {
    i16 plot;
    u8 level, filler3[5];
    i32 storage;
};
union MSG_RESP_SANDTABLEBUILDINFO {
    RECORD(208, 2116);
    AT(4, i16 count);
    // The array isn't tied to count as a LIST is, so a loop has to stop at count itself, and at 16
    // at the latest.
    AT(16, std::array<MSG_RESP_SANDTABLEBUILDINFO_TEMP, 16> entries);
};

// Shared by 2117 and 2118, which is why id has two meanings. The entries start at byte 24 in the
// former and at 16 in the latter.
struct WIRE MSG_RESP_SANDTABLEVENT_TEMP {
    i16 plot;
    u16 id;  // id of the event, or of the monsters
    u8 state, filler5;
    static constexpr u8 Done = 1;
};
union MSG_RESP_SANDTABLEVENT {
    RECORD(120, 2117);
    AT(8, i16 count);
    AT(24, std::array<MSG_RESP_SANDTABLEVENT_TEMP, 16> entries);
};
union MSG_RESP_SANDTABLEECTYPE {
    RECORD(112, 2118);
    AT(4, i16 count);
    AT(16, std::array<MSG_RESP_SANDTABLEVENT_TEMP, 16> entries);
};

union MSG_RESP_SAND_TABLE_LEVEL_QUICKUP {
    RECORD(8, 2172);
    AT(4, u32 result);
};

union MSG_RESP_GETCURRENTEVENT {
    struct WIRE Item {
        u16 id, count;
    };
    RECORD(128, 2131);
    AT(4, i16 count);
    // Thirty items of 4 bytes end at 126; the last two bytes of the record carry no field.
    LIST(6, Item, 30, items, count);
};

// ---- fields that one player holds at a time

struct WIRE MSG_RESP_SANDTABLEPVPFIELD_TEMP {
    i64 id, owner;
    u32 held;  // seconds
    i32 storage, exp, collectable;
    u16 filler32;
    u8 plot, filler35[13];
};
// Twenty-one fields of this size after the first 16 bytes make up the 1024 of 2102, and four other
// messages end with one. Another size would move every field of the list but the first.
static_assert(sizeof(MSG_RESP_SANDTABLEPVPFIELD_TEMP) == 48);

union MSG_RESP_SANDTABLEPVPFIELD {
    RECORD(1024, 2102);
    AT(5, u8 count);
    LIST(16, MSG_RESP_SANDTABLEPVPFIELD_TEMP, 21, fields, count);
};
union MSG_RESP_COLLECTPVPFIELD {
    RECORD(80, 2104);
    AT(4, i32 result);
    AT(32, MSG_RESP_SANDTABLEPVPFIELD_TEMP field);
};
union MSG_RESP_SANDTABLEOWNERINFO {
    RECORD(100, 2106);
    AT(16, i64 user);
    TEXT(24, 72, name);
    AT(96, HeadInfo avatar);
};
union MSG_RESP_FINISHPVPFIELD {
    RECORD(64, 2111);
    AT(16, MSG_RESP_SANDTABLEPVPFIELD_TEMP field);
};
// Tells only the collectable amount of one field, without the rest of its record.
union MSG_RESP_UPDATESANDTABLEESSENCE {
    RECORD(32, 2112);
    AT(4, i32 collectable);
    AT(16, i64 field, owner);
};
union MSG_RESP_UPDATESANDTABLEOWNERINFO {
    RECORD(72, 2133);
    AT(16, i32 kind);
    AT(24, MSG_RESP_SANDTABLEPVPFIELD_TEMP field);
};
union MSG_RESP_UPDATE_PVPFIELD {
    RECORD(88, 2155);
    AT(4, i32 result);
    AT(40, MSG_RESP_SANDTABLEPVPFIELD_TEMP field);
};

union MSG_RESP_GAINSANDTABLEBUILDRES {
    RECORD(12, 2128);
    AT(4, i32 plot, storage);
};
union MSG_RESP_UPGRADESANDTABLERESBUILD {
    RECORD(13, 2130);
    AT(4, i32 plot, storage; u8 level);
};

// ---- chests and shops that stay for a while

struct WIRE ChestInfo {
    struct WIRE Slot {
        u8 filler, isOpen;
        u16 item, count;
    };
    // The states count from 1, so a zeroed record matches none of them.
    enum E_State : u8 { Closed = 1, Gone = 2, Emptied = 3 };
    i16 plot;  // -1: there is no chest
    u8 state, filler3;
    // With one slot open the next opening costs prices[1]. With all three open GetOpened gives 3,
    // which is no valid index here.
    std::array<u32, 3> prices;  // of the first, second and third opening
    u32 seconds, filler20;
    std::array<Slot, 3> slots;
    u8 filler42[6];

    // Gives 0 to 3. Only an isOpen of exactly 1 counts, not any other nonzero value.
    int GetOpened() const {
        return int(std::ranges::count_if(slots, [](const Slot& slot) { return slot.isOpen == 1; }));
    }
};
static_assert(sizeof(ChestInfo) == 48);

struct WIRE RandomShopItem {
    u16 id, item, count, currency;
    u32 price;  // price of a single item
    u8 isSold, filler13[3];
    // A place with item 0 or count 0 counts as empty, so a loop over all six places of a shop can
    // skip it in the same way as sold goods.
    bool IsAvailable() const { return item && count && !isSold; }
};
static_assert(sizeof(RandomShopItem) == 16);

union MSG_RESP_SANDTABLEADVANCEDEVENT {
    // The groups lie far apart, and the bytes between them have no name: the chest ends at 76, and
    // the next field is at 160. The shop ends at 856, before the end of the record.
    RECORD(890, 2135);
    AT(8, i64 user; i16 fixedPlot; u16 isFixedDone);
    AT(24, u32 hasChest; ChestInfo chest);
    AT(160, u32 bossSeconds);
    AT(176, u32 recovery; u16 filler180, buff);
    AT(752, u32 shopSeconds, shopCount; std::array<RandomShopItem, 6> shop);
};
union MSG_RESP_SANDTABLEADVANCEDEVENT_TRIGGER {
    RECORD(6, 2137);
    // The values are powers of two, so one byte can report several things at once: 5 is a buff and
    // a boss.
    enum E_Flags : u8 { Buff = 1, Shop = 2, Boss = 4 };
    AT(4, u8 flags, value);
};
union MSG_RESP_UPDATECHESTINFO {
    RECORD(52, 2138);
    AT(4, ChestInfo chest);
};
union MSG_RESP_UPDATEADVANCEDEVENT {
    RECORD(7, 2139);
    AT(4, i16 plot; u8 isDone);
};
union MSG_RESP_UPDATERANDOMSHOPINFO {
    RECORD(108, 2140);
    // seconds stands behind all six places, at byte 104, whatever count says.
    AT(4, i32 count; std::array<RandomShopItem, 6> goods; u32 seconds);
};
union MSG_RESP_CHESTOPEN {
    RECORD(14, 2142);
    AT(4, i32 result; u8 slot, filler9; u16 item, count);
};

// ---- the boss

union MSG_RESP_ADDATTACKBOSSNUM {
    RECORD(12, 2146);
    AT(4, u8 attacks);
    AT(8, u32 recovery);
};
union MSG_RESP_UPDATESANDTABLEBOSSINFO {
    RECORD(55, 2147);
    // Nothing pads this record: the skills start at 24, the boxes at 44, and slots is the last
    // byte, 54.
    AT(4, u32 seconds, boss, maxHP, hp, points; std::array<u16, 10> skills; std::array<u8, 10> boxes; u8 slots);
};
struct WIRE InvitedFriend {
    std::array<char, 32> name;
    i64 user;
    i32 power;
    u32 wait;
    u16 filler48;
    HeadInfo avatar;
    u16 filler54;
};
static_assert(sizeof(InvitedFriend) == 56);
union MSG_RESP_SANDTABLEBOSSATTACKFRIENDINFO {
    RECORD(584, 2149);
    AT(16, i32 count);
    AT(24, std::array<InvitedFriend, 10> entries);
    // friends looks at the same bytes as entries but goes with count, so a change made through one
    // shows in the other.
    LIST(24, InvitedFriend, 10, friends, count);
};
union MSG_RESP_SAND_TABLE_BOSS_REWARD {
    struct WIRE Reward {
        u8 kind, filler;
        u16 id;
        u32 amount;
    };
    RECORD(1024, 2169);
    AT(4, u8 result, filler5, count, hasGone; std::array<u8, 10> boxes);  // hasGone: what the last boss has left
    // Forty rewards of 8 bytes end at 340; the rest of the record has no named field.
    LIST(20, Reward, 40, rewards, count);
};

// ---- battles: heroes and monsters stand where their records say

struct WIRE SandTableHero {
    u16 x, y, baseId, talent;
    std::array<u16, 4> runes;
    u8 id, filler17, level, skillLevel, inscriptionLevel, fateLevel, protectorLevel, campStarLevel;
    u16 topLevel, filler26;
    HeroBonus skin;
};
// Five heroes take 280 bytes, in 2121 from 116 to 396, where the pets begin. HeroBonus is part of
// this size, so a change to it stops the build here instead of shifting the heroes in the battle
// messages.
static_assert(sizeof(SandTableHero) == 56);

struct WIRE SandTablePet {
    u16 baseId, level, hero, talent;
    u8 skillLevel, grade;
    SUPER_PET_ATTR_INFO attributes;
    u16 filler18;
    std::array<u32, 4> add;
};
static_assert(sizeof(SandTablePet) == 36);

struct WIRE SandTableMonster {
    u16 x, y, talent, baseId;
    u8 id, level, skillLevel, filler11;  // skillLevel: from 0
};
// Nine monsters take 108 bytes, in 2121 from 8 to 116, where the heroes begin.
static_assert(sizeof(SandTableMonster) == 12);

union MSG_RESP_SANDTABLEPLAYER {
    RECORD(16, 2108);
    AT(4, i32 result; i64 owner);
};

union MSG_RESP_SAND_TABLE_BATTLE {
    RECORD(690, 2121);
    AT(4, u8 result, filler5, monsterCount, heroCount);
    LIST(8, SandTableMonster, 9, monsters, monsterCount);
    LIST(116, SandTableHero, 5, heroes, heroCount);
    // The count of this list stands behind it, at byte 577. When a message is filled or read by
    // hand, the count has to be looked up there and not in front of the list.
    LIST(396, SandTablePet, 5, pets, petCount);
    AT(576, u8 armsCount, petCount; u16 buff);
    LIST(580, EctypeSoulArms, 5, arms, armsCount);
};

// A battle for another player's field comes in two messages, the second of which starts it.
union MSG_RESP_SAND_TABLE_PVP {
    RECORD(980, 2132);
    AT(8, i64 opponent);
    TEXT(16, 32, name);
    AT(48, u8 defenderCount, attackerCount);
    // Each list of heroes starts where the one before it ends: 52 + 5 x 56 = 332, and 332 + 280 =
    // 612, where the counts of the pets stand.
    LIST(52, SandTableHero, 5, defenders, defenderCount);
    LIST(332, SandTableHero, 5, attackers, attackerCount);
    AT(612, u8 defenderPetCount, attackerPetCount);
    LIST(616, SandTablePet, 5, defenderPets, defenderPetCount);
    LIST(796, SandTablePet, 5, attackerPets, attackerPetCount);
    AT(976, HeadInfo avatar);
};
union MSG_RESP_SAND_TABLE_PVP_EX {
    RECORD(414, 2157);
    // There is room for nine arms on each side, though 2132 has room for only five heroes on each.
    AT(16, u8 defenderCount, attackerCount);
    LIST(18, EctypeSoulArms, 9, defenders, defenderCount);
    LIST(216, EctypeSoulArms, 9, attackers, attackerCount);
};

// A battle with the boss comes in three messages: the boss and the player, his friend, and what both carry.
union MSG_RESP_SAND_TABLE_BOSS {
    RECORD(605, 2144);
    // hp is signed and maxHP isn't. Comparing them directly turns a negative hp into a huge
    // number.
    AT(4, u8 heroCount, petCount; u16 buff; i64 team; u32 maxHP; i32 hp);
    LIST(24, SandTableMonster, 9, attendants, attendantCount);
    LIST(132, SandTableHero, 5, heroes, heroCount);
    LIST(412, SandTablePet, 5, pets, petCount);
    AT(592, SandTableMonster boss; u8 attendantCount);
};
union MSG_RESP_SAND_TABLE_BOSS_FRD {
    RECORD(508, 2173);
    AT(4, u8 heroCount, petCount);
    LIST(48, SandTableHero, 5, heroes, heroCount);
    LIST(328, SandTablePet, 5, pets, petCount);
};
union MSG_RESP_SAND_TABLE_BOSS_EX {
    RECORD(402, 2156);
    AT(4, u8 friendCount, attackerCount);
    LIST(6, EctypeSoulArms, 9, friends, friendCount);
    LIST(204, EctypeSoulArms, 9, attackers, attackerCount);
};

union MSG_RESP_SAND_TABLE_BOSS_NEW {
    RECORD(1024, 2168);
    // Here the heroes are MSG_BATTLE_HERO_INFO and not SandTableHero, and there is room for nine
    // instead of five, so code for the heroes of 2144 can't read them.
    AT(4, u8 result, attendantCount, heroCount, skillCount; u16 buff);
    LIST(12, u16, 10, skills, skillCount);
    AT(32, u32 maxHP; i32 hp; SandTableMonster boss);
    LIST(52, SandTableMonster, 9, attendants, attendantCount);
    LIST(160, MSG_BATTLE_HERO_INFO, 9, heroes, heroCount);
};

struct WIRE SandTableRewardResource {
    // The types count on from 1, so Second is 3 and Crystal is 5. 0 is no type.
    enum E_Type : u8 { RedEssence = 1, BlueEssence, Second, Money, Crystal };
    u8 type, filler;
    u16 amount;
};
// Shared by 2122 and 2124, and at byte 8 in both. That is why filler15 is named after its offset
// in the message and not in this struct.
struct WIRE SandTableReward {
    u32 item;
    u16 count;
    u8 resourceCount, filler15;
    std::array<SandTableRewardResource, 6> resources;
};
union MSG_RESP_SAND_TABLE_BATTLE_RESULT {
    RECORD(44, 2122);
    enum E_Kind : u8 { OfBoss = 2, Silent = 3 };
    AT(4, u16 monsters; u8 won, filler7; SandTableReward reward; u8 kind, leadsHome);
};
union MSG_RESP_SAND_TABLE_BATTLE_SNATCH {
    RECORD(40, 2124);
    AT(4, u8 result);
    AT(8, SandTableReward reward);
};

// A friend's line-up against the boss, in two messages.
struct WIRE FriendLineupHero {
    i32 exp;
    u32 skillExp, filler8;
    u16 baseId;
    u8 id, filler15;
    u16 talent;
    u8 filler18, place;
    u8 filler20[20];
};
struct WIRE FriendLineupPet {
    u16 baseId, filler2, hero;
    u8 filler6[30];
};

union MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO {
    RECORD(716, 2152);
    // count is the number of heroes alone; the pets have their own petCount behind the heroes.
    AT(16, i64 user; i32 count);
    LIST(28, FriendLineupHero, 9, heroes, count);
    AT(388, u8 petCount);
    LIST(392, FriendLineupPet, 9, pets, petCount);
};

// Each entry names its hero. The lists of 2158 have counts of their own, so the place of an entry
// doesn't tell which hero of 2152 it belongs to.
struct WIRE FriendLineupFate {
    u16 hero;
    u8 level, filler;
};
struct WIRE FriendLineupSkin {
    HeroBonus bonus;
    u16 hero, filler;
};
struct WIRE FriendLineupProtector {
    u16 hero;
    u8 level, filler3, campStarLevel, filler5;
};

union MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO_EX {
    RECORD(609, 2158);
    AT(16, i64 user);
    AT(224, u8 fateCount);
    LIST(226, FriendLineupFate, 9, fates, fateCount);
    // Nine skins of 32 bytes end at 552, exactly where skinCount stands.
    LIST(264, FriendLineupSkin, 9, skins, skinCount);
    AT(552, u8 skinCount);
    LIST(554, FriendLineupProtector, 9, protectors, protectorCount);
    AT(608, u8 protectorCount);
};

union MSG_REQUEST_SANDTABLEINFO {
    RECORD(24, 2153);
    // The fields of a request start at byte 8 or later, those of an answer can start at 4.
    AT(8, u64 me; u16 bossVersion);
};

union MSG_REQUEST_MOVEPLOTPOINT {
    RECORD(16, 2127);
    AT(8, i32 plot; u32 steps);
};

union MSG_REQUEST_SANDTABLEPVPFIELD {
    // The fields end at byte 24; the rest of the 216 bytes has no named value.
    RECORD(216, 2101);
    AT(8, u8 again, filler9[7]; u64 me);
};

union MSG_REQUEST_COLLECTPVPFIELD {
    RECORD(28, 2103);
    AT(8, u64 me; i64 field);
};

union MSG_REQUEST_UPDATEPVPFIELD {
    RECORD(36, 2154);
    AT(8, u64 me; i64 field; i32 plot);
};

union MSG_REQUEST_SANDTABLEOWNERINFO {
    RECORD(17, 2134);
    AT(8, u64 me; u8 plot);
};

union MSG_REQUEST_GAINSANDTABLEBUILDRES {
    RECORD(12, 2119);
    AT(8, i32 plot);
};

union MSG_REQUEST_UPGRADESANDTABLEBUILDING {
    RECORD(12, 2129);
    AT(8, i32 plot);
};

union MSG_REQUEST_ADVANCEDEVENTTRIGGER {
    RECORD(12, 2136);
    AT(8, u8 kind, filler9; i16 plot);
};

union MSG_REQUEST_CHESTOPEN {
    RECORD(9, 2141);
    AT(8, u8 slot);
};

union MSG_REQUEST_RANDOMSHOPBUYITEM {
    RECORD(12, 2143);
    AT(8, i32 goods);
};

union MSG_REQUEST_SANDTABLESPNUMBYADS {
    RECORD(9, 2167);
    AT(8, u8 videos);
};

union MSG_REQUEST_SANDTABLEBATTLE {
    RECORD(9, 2120);
    AT(8, u8 lineUp);
};

union MSG_REQUEST_SANDTABLEPLAYER {
    RECORD(28, 2107);
    // Both kinds of target share one field, so isPlayer has to match what target holds.
    AT(8, u64 me; i64 target; u8 isPlayer);
};

union MSG_REQUEST_STBOSSATTACK {
    RECORD(46, 2150);
    AT(16, i64 friendId; u8 isPaid, count);
    // Ten skills of 2 bytes end at 46, the length of the record, so an eleventh has no place.
    LIST(26, u16, 10, skills, count);
};

union MSG_REQUEST_SANDTABLEBOSSHP {
    RECORD(12, 2145);
    AT(8, i32 left);
};

union MSG_REQUEST_BOSSFRIENDLINEUP {
    RECORD(32, 2151);
    AT(24, i64 friendId);
};
