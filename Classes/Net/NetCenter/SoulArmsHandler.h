// Soul arms, which heroes carry: their levels, refined attributes, skills and souls.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Logic/Hero/HeroRecords.h"
#include "Classes/Net/Record.h"

// ---- requests that a screen fills

union MSG_REQUEST_UPGRADE_SOULARMS {
    // 100 items of 4 bytes from 20 on make the 420 bytes of the record; a screen must not fill in
    // more.
    static constexpr size_t Room = 100;
    RECORD(420, 3757);
    // itemCount has to match the items that were filled in.
    AT(8, i32 points; u16 arms; u8 kind, level, automatic, itemCount);  // level: the one to reach
    LIST(20, ItemInfo, Room, items, itemCount);
};

union MSG_REQUEST_ADVANCE_SOULARMS {
    RECORD(44, 3759);
    // Up to ten heroes fit, in bytes 14 to 23; the card and its count follow at 24.
    AT(8, u16 arms; u8 heroesForItems, heroCount, cards, filler; std::array<u8, 10> heroes; u16 card, cardCount);
};

union MSG_REQUEST_SOULARMS_REFRESH_SKILL_SKIP {
    RECORD(216, 3767);
    AT(8, u16 arms; u8 byItem, skillCount; u16 item, count);
    // 100 skills of 2 bytes end at 216, the end of the record.
    LIST(16, u16, 100, skills, skillCount);
};

enum E_SoulArmsUpgrade : u8 { SoulArmsUpgrade_Level, SoulArmsUpgrade_Breach, SoulArmsUpgrade_Soul };
// Sent as one byte, so the order of these values is part of the protocol; a new one in between
// would shift the later ones.
enum E_SoulArmsRefresh : int {
    SoulArmsRefresh_Merit,
    SoulArmsRefresh_Credit,
    SoulArmsRefresh_Top,
    SoulArmsRefresh_TopByItem,
};
enum E_SoulArmsSkillReset : int { SoulArmsSkill_Draw, SoulArmsSkill_Keep };

void RequestSoulArmsInfo();
void RequestActivateSoulArms(u16 arms);
void RequestEquipSoulArms(u16 mark, u16 arms);
void RequestUpgradeSoulArms(int arms, u8 kind, u8 automatic, u8 level);
// Sets `automatic` in the record it is given, then sends it.
void RequestAutoUpgradeSoulArms(MSG_REQUEST_UPGRADE_SOULARMS& request);
void RequestAdvanceSoulArms(MSG_REQUEST_ADVANCE_SOULARMS& request);
// `count` limits how many entries of `locked` are sent; one larger than the vector is cut to its
// size. The record has room for seven.
void RequestSoulArmsRefreshAttribute(int arms, int kind, int count, const std::vector<int>& locked);
void RequestSoulArmsRefreshAttributeByItem(int arms, u16 item);
void RequestSoularmsActiveTopAttribute(int arms);
void RequestSoulArmsResetSkill(int arms, int reset);
void RequestSoulArmsResetSkillSkip(MSG_REQUEST_SOULARMS_REFRESH_SKILL_SKIP* request);

// ---- answers

union MSG_RESP_SOULARMS_INFO {
    RECORD(996, 3751);
    AT(4, u32 points; i64 owner);
    LIST(24, SoulArmsInfoNode, 30, arms, count);
    // The count follows its list: 24 + 30 * 32 = 984, with 32 bytes for each of the soul arms.
    AT(984, i16 count);
    AT(988, u16 drawnSkill, drawnFor; u32 gains);
};

union MSG_UPDATE_SOULARMS_INFO {
    RECORD(49, 3752);
    // A single entry takes the place of the list, and the drawn skill and gains come along, so one
    // change needs no full list.
    AT(4, u32 points; SoulArmsInfoNode arms; u16 drawnSkill, drawnFor; u32 gains; u8 kind);
};

union MSG_RESP_ACTIVATE_SOULARMS {
    RECORD(37, 3754);
    // The entry takes bytes 4 to 35, which puts the result at 36. The other answers about one of
    // the soul arms begin in the same way.
    AT(4, SoulArmsInfoNode arms; u8 result);
};

union MSG_RESP_EQUIP_SOULARMS {
    RECORD(37, 3756);
    AT(4, SoulArmsInfoNode arms; u8 result);
};

union MSG_RESP_UPGRADE_SOULARMS {
    RECORD(38, 3758);
    AT(4, SoulArmsInfoNode arms; u8 result, kind);
};

union MSG_RESP_ADVANCE_SOULARMS {
    RECORD(81, 3760);
    AT(4, SoulArmsInfoNode arms; u32 count);
    // The ten places are 4 bytes wide and end at 80, where the result stands, behind the list and
    // not before it as in the similar records.
    LIST(40, u32, 10, consumed, count);
    AT(80, u8 result);
};

union MSG_RESP_SOULARMS_REFRESH_ATTRIBUTE {
    RECORD(38, 3762);
    AT(4, SoulArmsInfoNode arms; u8 result, formerTier);
};

union MSG_RESP_SOULARMS_RESET_SKILL {
    RECORD(38, 3764);
    AT(4, SoulArmsInfoNode arms; u8 result, kind);
};

union MSG_RESP_SOULARMS_REFRESH_SKILL_SKIP {
    RECORD(52, 3768);
    // byItem and the skill lie at 37 and 38, directly behind the result.
    AT(4, SoulArmsInfoNode arms; u8 result, byItem; u16 skill);
    AT(48, u16 asked, done);
};

union MSG_REQUEST_ACTIVATESOULARMS {
    RECORD(12, 3753);
    AT(8, u16 arms);
};

union MSG_REQUEST_EQUIPSOULARMS {
    RECORD(12, 3755);
    AT(8, u16 mark, arms);
};

union MSG_REQUEST_SOULARMSREFRESHATTRIBUTE {
    RECORD(21, 3761);
    AT(8, u16 arms, item; u8 kind, count);
    // Seven locks of one byte each fill 14 to 20, the end of the record.
    LIST(14, u8, 7, locked, count);
};

union MSG_REQUEST_SOULARMSACTIVETOPATTRIBUTE {
    RECORD(10, 3766);
    AT(8, u16 arms);
};

union MSG_REQUEST_SOULARMSRESETSKILL {
    RECORD(12, 3763);
    AT(8, u16 arms; u8 reset);
};
