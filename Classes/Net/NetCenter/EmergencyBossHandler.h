#pragma once
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Net/NetCenter/CampBossHandler.h"

void RequestRespEmergencyTrigger(u8 trigger);  // 1: the event's screen asks; 0: the player has entered his city
void RequestEmergencyBossInfo(u32 boss, u8 joins);
void RequestEmergencyBossSelect(u32 boss, u8 kind, bool paid);
enum E_EmergencyChannel : u8 { Emergency_InWorld = 1, Emergency_InAlliance = 2 };
void RequestEmergencyBossPublish(u32 boss, u8 channels);
void RequestEmergencyBossReward(u32 boss, bool isOwn);
void RequestEmergencyBossBattle(u32 boss);  // with the saved line-up
void RequestEmergencyBossAttackHp(u32 boss, u32 left, u32 full);

// A boss of the night alarm that the player knows of.
struct WIRE EmergencyBossEvent {
    u32 boss;
    u32 end;  // seconds from now; server time once the client keeps it; 0: the boss is gone
    u8 grade, isOwn, lowestGrade, filler11;
};

union MSG_RESP_EMERGENCY_TRIGGER {
    RECORD(92, 6601);
    AT(8, i64 owner; u8 isTold, filler17, count, filler19; u32 toldBoss);  // isTold 0: toldBoss is new
    AT(28, EmergencyBossEvent slots[5]);
    LIST(28, EmergencyBossEvent, 5, bosses, count);
    AT(88, u8 joinedRewards, ownRewards);  // both: taken today
};

struct WIRE EmergencyBossMember {
    i64 user;
    HeadInfo head;
    u32 damage;
    std::array<char, 32> name;
    u8 rewardCount, filler49[3];
    std::array<TypeResInfoBig, 3> rewards;
    u32 filler76;
    std::vector<TypeResInfoBig> Rewards() const;  // without empty places
};
static_assert(sizeof(EmergencyBossMember) == 80);

union MSG_RESP_EMERGENCY_BOSS_INFO {
    RECORD(848, 6603);
    AT(20, u32 boss; u8 result, grade, isOpen, memberCount);
    AT(32, EmergencyBossMember slots[10]);
    LIST(32, EmergencyBossMember, 10, members, memberCount);
    AT(832, u32 hp, maxHP; u8 operation, joinedRewards, ownRewards, isTaken, detail);
};

union MSG_RESP_EMERGENCY_BOSS_BATTLE {
    RECORD(88, 6608);
    AT(16, u32 opponent);
    AT(21, u8 result);
    AT(24, GuildBossHero boss);  // with the hit points that he has left
};

union MSG_REQUEST_RESPEMERGENCYTRIGGER {
    RECORD(60, 6600);
    AT(16, u8 trigger);
};

union MSG_REQUEST_EMERGENCYBOSSINFO {
    RECORD(64, 6602);
    AT(16, u32 boss; u8 joins);
};

union MSG_REQUEST_EMERGENCYBOSSPUBLISH {
    RECORD(21, 6605);
    AT(16, u32 boss; u8 channels);
};

union MSG_REQUEST_EMERGENCYBOSSREWARD {
    RECORD(28, 6606);
    AT(20, u32 boss; u8 isOwn);
};

union MSG_REQUEST_EMERGENCYBOSSSELECT {
    RECORD(24, 6604);
    AT(16, u32 boss; u8 kind, paid);
};

union MSG_REQUEST_EMERGENCYBOSSBATTLE {
    RECORD(20, 6607);
    AT(16, u32 boss);
};

union MSG_REQUEST_EMERGENCYBOSSATTACKHP {
    RECORD(32, 6609);
    AT(16, u32 boss, left, full);
};
