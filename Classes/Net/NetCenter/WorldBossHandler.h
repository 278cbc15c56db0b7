/*
 * Declares the requests of the world boss event and lays out its messages. The state comes in two
 * records, one about the event and one about the player, and in both a userId of 0 means that
 * nothing has arrived yet. Smaller answers then bring single changes, such as a score or the
 * numbers of challenges. Arrays of WB_Count entries are indexed by WB_ActivityType, while battles
 * are numbered by WB_Battle. The structs used inside records are part of the wire layout, so their
 * sizes must not change.
 */
#pragma once
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Net/Record.h"

// WB_Count is the length of several arrays in the records, so a new activity would shift the
// fields behind them: isComplete, for one, takes bytes 23 to 27, right before completeRate at 28.
enum WB_ActivityType : u8 { WB_One, WB_Trick, WB_Donate, WB_Legion, WB_Undead, WB_Count };

// ---- questions

void RequestWorldBossInfo(u8 asks, u8 summons);  // summons 1: calls the Bone King
void RequestChallengeTrick();
void RequestGetTrickEvent();
void RequestDealTrickEvent(u8 kind, u32 first, u32 second);
void RequestDonateres(u8 resource, u32 amount);
void RequestWorldBossRank(int page, int kind);
void RequestWorldGainReward(int activity);

struct WIRE WBBuildingPosInfo {
    u16 building;
    u8 x, y;
};
void RequestWorldBossBuildingPosInfo(u8 batch, u8 batches, const std::vector<WBBuildingPosInfo>& places);

// Eight bytes each, so the eighty bindings of a request take 10 to 649.
struct WIRE WBBuildingBindHero {
    u16 building;
    u8 count;
    std::array<u8, 5> heroes;
};
void RequestWorldBossBuildingBindHero(const std::vector<WBBuildingBindHero>& bindings);

void RequestWorldBossLegionStart(int kind);  // with the saved line-up; kind: WB_Battle
void RequestWorldBossUnDeadStart(const std::vector<i32>& heroes);
void RequestWorldBossLegionAttackHP(i64 damage, u8 reserved);
void RequestWorldBossLeaderAttackHP(i64 damage, u16 revivals);

// Four single bytes need no padding, so the struct fits its 4-byte slot in the request without
// WIRE.
struct WBUnDeadBossBallCount {
    std::array<u8, 4> counts;  // the last one is 0
};
void RequestWorldBossUnDeadAttackHP(int left, int full, int energy, u16 bosses, u8 fallenHero,
                                    const std::vector<WBUnDeadBossBallCount>& balls);  // of five vortices at most

// ---- answers

union MSG_RESP_WORLDBOSS_INFO {
    RECORD(316, 3301);
    AT(8, i64 userId);        // 0: no answer yet
    AT(16, u32 openLeftTime;  // until the event opens; 0: unknown
       u8 isOpen,
       legionState;  // 0: not yet, 1: open, else over
       u8 legionBossNo; std::array<u8, WB_Count> isComplete);
    AT(28, std::array<float, WB_Count> completeRate);  // percent
    AT(48, std::array<u32, WB_Count> rewardLeftTime);
    // There are four names for five activities, because the leader of the undead battle stands
    // apart in undeadRankName.
    AT(68, std::array<std::array<char, 32>, 4> rankNames);  // the leaders' names
    AT(196, u32 legionLeftTime);
    AT(200, std::array<char, 32> undeadRankName);
    // For example, WB_Donate is 2 and arrives as 3, so subtract 1 before using it as a
    // WB_ActivityType.
    AT(232, std::array<u8, 3> bossPos);  // the activity on each place of the hub, plus 1
    AT(236, std::array<u16, 8> summonHeroIds, summonSoulArmsSkillIds, summonTalentIds, summonRune1Ids, summonRune2Ids);
};

// The Bone King that the player has called: a hero with his attributes.
struct WIRE WB_UndeadBoss {
    // The eight u16 up to soulArmsId take 16 bytes, seven values 28 and the score 4. These 48
    // bytes are embedded in both the player's state and the start of the undead battle.
    u16 heroId, level, topLevel, skillLevel, talentId;
    std::array<u16, 2> runeIds;
    u16 soulArmsId;
    std::array<u32, 7> soulArmsValues;
    u32 score;
};

union MSG_RESP_WORLDBOSS_SELF {
    RECORD(152, 3302);
    AT(4, u16 legionLevel);
    AT(8, i64 userId);  // 0: no answer yet
    AT(16, i64 oneLastScore, oneScore, legionScore);
    AT(40, u32 trickLastScore, trickScore, donateScore);
    // Four ranks, as there are four rankNames in the event's state.
    AT(52, std::array<u32, 4> ranks);  // 0: the player has no rank
    AT(68, std::array<u32, 4> donatedRes);
    AT(84, u16 rewardGotMask);
    // One number for each activity, in bytes 87 to 91, with undeadSummoned right behind them.
    AT(87, std::array<u8, WB_Count> challengeNum; u8 undeadSummoned);
    AT(96, u32 undeadScore, undeadLastScore);
    AT(104, WB_UndeadBoss boss);
};

union MSG_RESP_WORLDBOSS_CHALLENGETRICK {
    RECORD(8, 3305);
    AT(4, u8 result, eventCount; u16 gainScore);
};

// Starts at 1, so a zeroed record names none of these events.
enum WB_TrickEvent : u8 { Trick_LuckCard = 1, Trick_PaidChance, Trick_HeroMemory, Trick_Question };

union MSG_RESP_WORLDBOSS_GETTRICKEVENT {
    RECORD(36, 3307);
    AT(4, u8 result, eventNo);
    AT(8, std::array<u32, 6> values; u8 eventKind);
};

union MSG_RESP_WORLDBOSS_DEALTRICKEVENT {
    RECORD(16, 3309);
    AT(4, u32 points, trickScore; u8 eventKind, outcome, result);
};

union MSG_RESP_WORLDBOSS_DONATERES {
    RECORD(32, 3311);
    AT(8, u32 donateScore; std::array<u32, 4> donatedRes; u8 donateRate, result; u16 boostValue);
};

// Not the same numbers as WB_ActivityType: the legion is 1 here and 3 there, the undead battle 2
// here and 4 there. Convert between the two instead of casting.
enum WB_Battle : u8 { WBBattle_One, WBBattle_Legion, WBBattle_Undead };

union MSG_RESP_WORLDBOSS_LEGIONSTART {
    RECORD(6, 3315);
    AT(4, u8 kind, result);
};

union MSG_RESP_WORLDBOSS_LEGIONATTACKRESULT {
    RECORD(24, 3317);
    AT(4, u16 revivals, kills; i64 damage);
    AT(16, u8 kind, isHeroDead);  // kind: WB_Battle
    AT(20, u32 score);
};

struct WIRE WB_UserRankInfo {
    std::array<char, 32> name;
    i64 userId, score;
    i32 rank;
    u16 level, filler;
    HeadInfo head;
    u32 filler2;
    // Two entries are equal if the same player holds the same rank; a new name, score, level or
    // head alone does not make them differ.
    bool operator==(const WB_UserRankInfo& other) const { return userId == other.userId && rank == other.rank; }
};

union MSG_RESP_WORLDBOSS_RANKINFO {
    RECORD(688, 3319);
    AT(4, i32 rankKind);
    AT(16, i64 selfScore; i32 page, total, selfRank, count);
    // Ten entries of 64 bytes take 40 to 679, which puts selfLevel at 680. An entry that changes
    // its size breaks both.
    LIST(40, WB_UserRankInfo, 10, entries, count);
    AT(680, u16 selfLevel);
};

union MSG_RESP_WORLDBOSS_GAINREWARD {
    RECORD(26, 3321);
    // The answer does not name the activity, so its handler has to know which reward was asked
    // for.
    AT(25, u8 result);
};

union MSG_RESP_WORLDBOSS_CHALLENGENUM {
    RECORD(19, 3324);
    // Renews three of the five numbers in challengeNum; donating and the undead battle are not
    // among them.
    AT(16, u8 one, trick, legion);
};

union MSG_RESP_WORLDBOSS_UNDEAD_BATTLE_BOSS {
    RECORD(60, 3326);
    AT(4, WB_UndeadBoss boss; i32 x, y);
};

union MSG_REQUEST_WORLDBOSSINFO {
    RECORD(18, 3300);
    AT(16, u8 asks, summons);
};

union MSG_REQUEST_DEALTRICKEVENT {
    // Needs no player id field, unlike the rank and reward requests; its own fields start at 8.
    RECORD(17, 3308);
    AT(8, u32 first, second; u8 kind);  // first, second: what the player chose, as the kind of event has it
};

union MSG_REQUEST_DONATERES {
    RECORD(13, 3310);
    AT(8, u32 amount; u8 resource);
};

union MSG_REQUEST_WORLDBOSSRANK {
    RECORD(24, 3318);
    AT(8, u64 me; i32 kind, page);
};

union MSG_REQUEST_WORLDGAINREWARD {
    RECORD(24, 3320);
    AT(8, u64 me; i32 activity);
};

union MSG_REQUEST_WORLDBOSSLEGIONSTART {
    RECORD(9, 3314);
    AT(8, u8 battle);  // WB_Battle
};

union MSG_REQUEST_WORLDBOSSBUILDINGPOSINFO {
    RECORD(820, 3312);
    AT(8, u64 me; u8 batch, batches; u16 count);
    // Two hundred places of 4 bytes from 20 end at 820, the request's length.
    LIST(20, WBBuildingPosInfo, 200, places, count);
};

union MSG_REQUEST_WORLDBOSSBUILDINGBINDHERO {
    RECORD(650, 3313);
    AT(8, u8 count);
    LIST(10, WBBuildingBindHero, 80, bindings, count);
};

union MSG_REQUEST_WORLDBOSSLEGIONATTACKHP {
    RECORD(25, 3316);
    AT(8, u64 me; i64 damage; u8 reserved);
};

union MSG_REQUEST_WORLDBOSSLEADERATTACKHP {
    RECORD(26, 3325);
    AT(8, u64 me; i64 damage; u16 revivals);
};

union MSG_REQUEST_WORLDBOSSUNDEADATTACKHP {
    RECORD(52, 3327);
    // count fills byte 31, so the list starts at 32 and its five entries of 4 bytes end at 52.
    AT(8, u64 me; i32 left, full, energy; u16 bosses; u8 fallenHero, count);
    LIST(32, WBUnDeadBossBallCount, 5, balls, count);
};
