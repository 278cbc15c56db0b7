/*
 * Lays the hero messages over their raw bytes as unions. RECORD gives the size and the message
 * ids, AT places fields from a byte offset, and LIST and ROWS place repeated entries, with their
 * capacity and the field that counts them. Fields of requests start at byte 8 or later, those of
 * answers at byte 4 or later. Both ends must agree on these offsets, so a changed type or order
 * shifts whatever follows it in the same group. The senders fill the requests, and the handlers
 * read the answers through typed pointers.
 */
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Logic/Hero/HeroRecords.h"
#include "Classes/Net/Record.h"

// ---- requests that a screen fills

union MSG_REQUEST_REFRESHHEROTALENT2_SKIP {
    RECORD(223, 1572);
    AT(8, u32 paidByItem, hero; u16 item, count);
    // Lies right behind the list: 100 talents of 2 bytes from byte 20 end at 220.
    AT(220, u8 talentCount);
    LIST(20, u16, 100, talents, talentCount);
};

union MSG_REQUEST_HERO_AWAKE {
    RECORD(26, 1544);
    // The filler at byte 21 puts card on byte 22 and cards on 24, which ends the record at 26.
    AT(8, u8 hero, clips, heroCount; std::array<u8, 10> heroes; u8 filler; u16 card, cards);
};

// Automatic upgrade of a hero: what may be spent, with up to 30 items.
union MSG_REQUEST_AUTOHEROUPGRADE {
    RECORD(141, 1570);
    AT(8, u32 hero, money, honour);
    AT(140, u8 itemCount);
    LIST(20, ItemInfo, 30, items, itemCount);
};

union MSG_REQUEST_HEROTOPLV_AUTOUPGRADE {
    RECORD(144, 6216);
    AT(8, u32 hero, honour, essence);
    // 30 items of 4 bytes from byte 20 end here. The filler then keeps lastRow on an even byte,
    // 142.
    AT(140, u8 itemCount, filler; u16 lastRow);
    LIST(20, ItemInfo, 30, items, itemCount);
};

// The filler makes an entry 4 bytes long, so 20 of them take the 80 bytes that both the request
// and its answer set aside.
struct WIRE LineupHero {
    u8 hero, position;
    u16 filler;
};

union MSG_REQUEST_SETHEROLINEUP {
    RECORD(90, 1526);
    AT(8, u8 number, count);
    LIST(10, LineupHero, 20, heroes, count);
};

// ---- senders

void RequestHeroInfo();
void RequestCreateHero(u8 kind, u8 draws);
void RequestCreateHeroEx(u8 kind, u8 draws);
void RequestSetHeroBase(int post, int hero);
void RequestUpgradeHero(u32 hero, const u32* consumed, u8 count);
void RequestUpgradeHeroStar(int hero);
void RequestExchangeHeroChip(int baseId);
void RequestExchangeHeroChipEx(int baseId);
void RequestBatchExchangeHeroChip(u8 asCards, int hero, int count);
void RequestAddHeroGrid(int count);
void RequestRefreshHeroTalent(u32 hero, int mode);
void RequestUpgradeHeroTalent(u32 hero);
void RequestRefreshHeroTalentSkip(MSG_REQUEST_REFRESHHEROTALENT2_SKIP* request);
void RequestActiveTalentSkill(u32 hero, int slot);
void RequestResetHeroSkill(u32 hero);
void RequestReviveHero(u32 hero);
void RequestBuildingBindHero(u32 building, const u32* heroes, u8 count);
void RequestUseConsumeItem(u32 target, const ItemInfo* items, i16 count);
void RequestHeroAwake(MSG_REQUEST_HERO_AWAKE* request);
void RequestAutoHeroUpgrade(MSG_REQUEST_AUTOHEROUPGRADE* request);
void RequestSetHeroLineup(MSG_REQUEST_SETHEROLINEUP* request);
void RequestSetHeroTotemBase(int totem, int hero, int value);
void RequestHeroManualExchange(int hero, u16 count);
void RequestHeroTopLvUpgrade(int hero);
void RequestHeroTopLvAutoUpgrade(MSG_REQUEST_HEROTOPLV_AUTOUPGRADE* request);
void RequestStationedHero(int station, const std::vector<int>& heroes);
void RequestHeroTrain(u16 slot, const std::vector<u16>& heroes, const std::vector<u16>& items);
bool RequestHeroTrainReward(u16 slot);  // false: he is asked for already

// ---- answers about talents and training

union MSG_RESP_REFRESHHEROTALENT2 {
    RECORD(20, 1521);
    AT(4, i32 kind; u32 hero; u16 talent; u8 ignored);
    AT(16, i32 freeTime);
};

union MSG_RESP_REFRESHHEROTALENT2_SKIP {
    RECORD(222, 1573);
    AT(4, i32 byItem);
    AT(14, u16 asked, done);
    AT(218, u16 talent);
    AT(221, u8 result);
};

union MSG_RESP_HERO_TALENT_LEVEL_UP {
    RECORD(8, 1543);
    AT(4, u8 result, hero; u16 talent);
};

union MSG_RESP_ACTIVATE_TALENT2 {
    RECORD(14, 1558);
    AT(4, u32 hero; u16 talent, other; u8 silent, result);
};

struct TrainingSlot {
    i32 slot, seconds;
};

union MSG_RESP_HERO_TRAIN_DB {
    RECORD(1024, 1422);
    AT(4, i32 count);
    // A slot takes 8 bytes, so 126 of them from byte 16 fill the record exactly to 1024.
    LIST(16, TrainingSlot, 126, slots, count);
};

union MSG_RESP_HERO_TRAIN {
    RECORD(1016, 1424);
    // count is a single byte, so an answer can announce at most 255 consumed entries, although the
    // list has room for 500.
    AT(4, u8 result, count);
    AT(8, i32 slot, seconds);
    LIST(16, u16, 500, consumed, count);
};

union MSG_RESP_HERO_TRAIN_REWARD {
    RECORD(8, 1426);
    AT(4, u8 result);
    AT(6, u16 item);
};

// ---- answers

struct WIRE MSG_RESP_HEROINFO_TEMPEX {
    u32 exp, skillExp;
    u16 reviveTime, talent, talent2, baseId;
    i32 topExp;
    u16 topLevel;
    u8 id, flags;  // bit 0: marked in the territory season
};

union MSG_RESP_HEROINFOEX {
    RECORD(984, 1559);
    AT(4, i16 count);
    AT(8, i64 owner);
    LIST(24, MSG_RESP_HEROINFO_TEMPEX, 40, heroes, count);
};

struct WIRE ExtendHeroInfo {
    u8 id, isSpent, teamSlot, inscriptionLevel;  // isSpent: the hero fell in the league today
    std::array<u16, 4> runes;
};

union MSG_RESP_EXTENDHEROINFOEX {
    RECORD(984, 1535, 1560);
    AT(4, u8 last);
    AT(15, u8 count);
    LIST(16, ExtendHeroInfo, 80, heroes, count);
    // Placed behind the list, not at byte 8 as in MSG_RESP_HEROINFOEX: 16 + 80 * 12 = 976.
    AT(976, i64 owner);
};

union MSG_RESP_ADDHEROGRID {
    RECORD(6, 1513);
    AT(4, u8 unlocked, added);
};

union MSG_RESP_TAKEHERO {
    RECORD(16, 1517);
    // The same three values as in MSG_RESP_GAINVIPAWARD but in another order, as hero comes first
    // there; one record can't stand in for the other.
    AT(4, u32 baseId, talent, hero);
};

union MSG_RESP_GAINVIPAWARD {
    RECORD(20);
    AT(8, u32 hero, baseId, talent);
};

union MSG_RESP_RELIVEHERO {
    RECORD(8, 1519);
    AT(4, u32 hero);
};

union MSG_RESP_HERO_AUTORELIVE {
    RECORD(518, 1067);
    // A one-byte count can't exceed the 255 entries of the list, so even its largest value stays
    // within the 518 bytes.
    AT(6, u8 result, count);
    LIST(8, u16, 255, heroes, count);
};

union MSG_RESP_UPGRADEHERO {
    RECORD(52, 1507);
    AT(4, u32 count);
    LIST(8, u32, 5, consumed, count);
    AT(28, u32 exp, skillExp);
    // Starting at 42 puts topExp on byte 44, a multiple of 4, and hero on byte 50.
    AT(42, u16 baseId; i32 topExp; u16 topLevel; u8 hero);
};

union MSG_RESP_UPGRADEHEROSTAR {
    RECORD(1016, 1509);
    AT(4, u32 hero, baseId, count);
    LIST(16, u32, 250, consumed, count);
};

union MSG_RESP_HERO_AWAKE {
    RECORD(263, 1545);
    AT(4, u8 result, hero);
    AT(7, u8 count);
    // The consumed heroes are single bytes here, but u32 in the star answer, so the two lists
    // can't be read by the same code.
    LIST(8, u8, 255, consumed, count);
};

union MSG_RESP_AUTOHEROUPGRADE {
    RECORD(17, 1571);
    AT(4, u32 exp, hero, baseId; u8 result);
};

union MSG_RESP_HEROTOPLV_UPGRADE {
    // Serves the answers to both the single and the automatic upgrade, so a change of layout
    // touches both handlers.
    RECORD(15, 6201, 6217);
    AT(4, u32 hero; i32 topExp; u16 topLevel; u8 result);
};

union MSG_RESP_UPGRADE_HEROEXP {
    RECORD(20, 2503);
    AT(4, u32 hero, exp; i32 topExp; u32 kind);
};

union MSG_RESP_UPGRADE_HEROSKILLEXP {
    RECORD(12, 2507);
    AT(4, u32 hero, exp);
};

// At 12 bytes each, 84 awards take 1008 bytes and fill the record from byte 8 to 1016.
struct WIRE HeroExpAward {
    u32 hero;
    i32 exp, topExp;
};

union MSG_RESP_MOSTERAWARDHEROEXP {
    RECORD(1016, 1522);
    AT(4, i32 count);
    LIST(8, HeroExpAward, 84, awards, count);
};

union MSG_RESP_SETHEROLINEUP {
    RECORD(88, 1527);
    AT(4, u8 result, number, count);
    LIST(8, LineupHero, 20, heroes, count);
};

union MSG_RESP_SETHEROBASE {  // heroes posted to houses and totems
    RECORD(12, 1505, 1551);
    AT(4, u32 building, hero);
};

union MSG_RESP_HERO_STATIONED {
    RECORD(14, 4210);
    AT(4, u16 host; std::array<u16, 3> heroes; u8 count, result);
};

struct UnchartedHero {
    i16 hero;
    u8 position;  // from 1
};

union MSG_RESP_UNCHARTED_SYNC_LINEUP {
    RECORD(841);
    // This byte lies within the span of the ninth entry, 760 to 848. heroes() reads only bytes 0,
    // 1 and 5 of an entry, so it gets no further than byte 765.
    AT(840, u8 count);
    std::vector<UnchartedHero> heroes() const;  // records of 88 bytes each
};

union MSG_REQUEST_CREATEHERO {
    RECORD(13, 1502);
    AT(8, u32 kind; u8 draws);
};

union MSG_REQUEST_CREATEHEROEX {
    // The fields are those of MSG_REQUEST_CREATEHERO; only the id tells the two requests apart.
    RECORD(13, 1538);
    AT(8, u32 kind; u8 draws);
};

union MSG_REQUEST_EXCHANGEHEROCHIP {
    RECORD(12, 1510);
    AT(8, i32 baseId);
};

union MSG_REQUEST_EXCHANGEHEROCHIPEX {
    RECORD(12, 1540);
    AT(8, i32 baseId);
};

union MSG_REQUEST_BATCHEXCHANGEHEROCHIP {
    RECORD(20, 1548);
    AT(8, u32 asCards; i32 hero, count);
};

union MSG_REQUEST_ADDHEROGRID {
    RECORD(12, 1512);
    AT(8, u8 count);
};

union MSG_REQUEST_HEROMANUALEXCHANGE {
    RECORD(12, 1554);
    AT(8, u16 hero, count);
};

union MSG_REQUEST_UPGRADEHERO {
    RECORD(36, 1506);
    AT(8, u32 hero, count);
    // The capacity of five is repeated as Most in RequestUpgradeHero, so the two must change
    // together.
    LIST(16, u32, 5, heroes, count);
};

union MSG_REQUEST_UPGRADEHEROSTAR {
    // Larger than its one field needs: bytes 12 to 36 have no name but still count towards the
    // size.
    RECORD(36, 1508);
    AT(8, i32 hero);
};

union MSG_REQUEST_HEROTOPLVUPGRADE {
    RECORD(12, 6200);
    AT(8, i32 hero);
};

union MSG_REQUEST_REVIVEHERO {
    RECORD(12, 1518);
    AT(8, u32 hero);
};

union MSG_REQUEST_USECONSUMEITEM {
    RECORD(814, 2502);
    AT(8, u32 target; u16 count);
    // 200 items of 4 bytes from byte 14 end at 814, the record's size.
    LIST(14, ItemInfo, 200, used, count);
};

union MSG_REQUEST_REFRESHHEROTALENT {
    RECORD(16, 1520);
    AT(8, i32 mode; u32 hero);
};

union MSG_REQUEST_UPGRADEHEROTALENT {
    RECORD(9, 1542);
    AT(8, u8 hero);
};

union MSG_REQUEST_ACTIVETALENTSKILL {
    RECORD(16, 1557);
    AT(8, u32 hero; u8 slot);
};

union MSG_REQUEST_SETHEROBASE {
    RECORD(16, 1504);
    AT(8, i32 post, hero);
};

union MSG_REQUEST_SETHEROTOTEMBASE {
    RECORD(20, 1550);
    AT(8, i32 totem, hero; u8 value);
};

union MSG_REQUEST_BUILDINGBINDHERO {
    RECORD(16, 1335);
    AT(8, u16 building; u8 filler10[2], count);
    LIST(13, u8, 3, bound, count);
};

union MSG_REQUEST_STATIONEDHERO {
    RECORD(17, 4209);
    // filler10 covers bytes 10 to 16, where the list below puts its three heroes, and so moves
    // count to byte 16.
    AT(8, u16 station; u8 filler10[6], count);
    LIST(10, u16, 3, heroes, count);
};

union MSG_REQUEST_HEROTRAIN {
    RECORD(312, 1423);
    AT(8, u16 slot; u8 heroCount, itemCount);  // itemCount: before equal ones are put together
    ROWS(12, u16, 50, heroes, heroCount);
    // Starts where 50 heroes of 2 bytes end, 12 + 100 = 112. Merging can leave fewer rows filled
    // than itemCount says, so a reader can't take that number as the number of entries.
    ROWS(112, ItemInfo, 50, used, itemCount);
};

union MSG_REQUEST_HEROTRAINREWARD {
    RECORD(12, 1425);
    AT(8, u16 slot);
};
