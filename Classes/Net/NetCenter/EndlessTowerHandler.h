// Towers of the pass, the newer tower defence, and the endless journey, which uses the same battles.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Net/NetCenter/TowerDefenseHandler.h"

struct MSG_GCS_HERO_DATA {
    u16 id;
    u16 talentPoints;            // spent
    std::array<u16, 8> talents;  // learned talents, by their place in the tree
    i32 exp;
    // A talent's last digit is its level. A hero with a higher level knows the lower ones, too.
    bool knows(int talent) const {
        return std::ranges::any_of(talents, [=](u16 own) { return own >= talent && own / 10 == talent / 10; });
    }
};
static_assert(sizeof(MSG_GCS_HERO_DATA) == 24);

union MSG_REQUEST_GCS_LINE_UP {
    RECORD(48, 3947);
    struct WIRE Place {
        u16 hero, site;
    };
    AT(16, u32 instance; u16 begins);  // begins 0: gives the run up
    AT(24, std::array<Place, 6> places);
};

void RequestNewTDInfo();
void RequestTDHeroActiveTalent(int hero, int talent);
void RequestTDHeroUpgrade(int hero);
void RequestTDHeroFormation(MSG_REQUEST_GCS_LINE_UP& lineUp);

union MSG_RESP_GCS_DATA {
    RECORD(408, 3940);
    AT(4, i32 strengthSeconds);  // until the next point of strength
    AT(16, i32 runeMaterial, talentMaterial);
    AT(24, i32 heroExp, level, idleSeconds, strength; u16 purchasesLeft, fastRewardsLeft; i32 fastRewardExp);
    AT(52, i32 privilegeSeconds; u8 freeBoxes, gifts, daily; std::array<u8, 21> talents);
    AT(120, std::array<u32, 4> branches, lastBranches);
    ROWS(208, TypeResInfoBig, 20, fastRewards, 20);  // the list ends at the first reward without an id
    AT(400, i32 privilegePrice);
};

union MSG_RESP_GCS_HERO_DATA {
    RECORD(1024, 3941);
    AT(4, u16 count);
    LIST(16, MSG_GCS_HERO_DATA, 42, heroes, count);
};

// What a battle, a hero's growth or the journey has changed.
union MSG_RESP_SYS_GCS_DATA {
    RECORD(296, 3946);
    AT(4, i32 privilegeSeconds; u16 challenge; u8 stars, freeBoxes, gifts, daily);
    AT(15, u8 heroCount; std::array<u32, 4> branches);
    LIST(32, MSG_GCS_HERO_DATA, 10, heroes, heroCount);
    AT(272, i32 bestIntegral, runIntegral; std::array<u8, 4> spells);
    AT(286, u16 stage; u8 runType, strengthPriceKind);
    AT(292, i32 strength);
};

union MSG_RESP_GCS_BUY_STRENGTH {
    RECORD(8, 3943);
    AT(4, u8 result);
    AT(6, u8 kind);  // 1: strength for the journey
};

union MSG_RESP_GCS_HERO_UPGRADE {
    RECORD(8, 3945);
    AT(6, u8 result);
};

union MSG_RESP_GCS_BATTLE_DATA {
    RECORD(248, 3949);
    struct Fighter {
        u16 objectId, hero;
        std::array<u16, 10> values;  // the hero's site from 1, his level, his talents' levels
        u32 repress;
    };
    AT(17, u8 lordRefreshes, lordItems; std::array<u8, 21> legacies; std::array<u8, 40> runes);  // runes from 1
    ROWS(80, Fighter, 6, heroes, 6);
};

// The start of a stage of the journey.
union MSG_RESP_GCS_BATTLE_DATA_EX {
    RECORD(636, 3957);
    AT(4, u32 seed);
    AT(16, std::array<u32, 100> cards);  // the list ends at the first 0
    AT(420, std::array<u32, 39> runes);  // runes that the player carries
    AT(576, std::array<u32, 6> heroRunes; i32 lordExp; u8 lordLevel);
    AT(606, u16 wavesStarted; std::array<u8, 4> spellCharges, spellCDs; std::array<u8, 5> challengeUses, challengeCDs;
       u8 runKind, lordRefreshes; u16 refreshLevel; u8 awardBoxes);
};

union MSG_RESP_GCS_AFK_REWARD {
    RECORD(176, 3950);
    enum E_Kind : u8 { Idle = 0, FirstGranted = 3 };
    AT(4, u8 result, kind, count);
    AT(8, i32 exp, seconds);
    LIST(16, TypeResInfoBig, 20, rewards, count);
};

union MSG_RESP_GCS_SIGN {
    RECORD(180, 3953);
    AT(8, i32 privilegeSeconds; u16 exp; u8 type, result, freeBoxes, gifts, daily, count);
    LIST(20, TypeResInfoBig, 20, rewards, count);
};

union MSG_RESP_GCS_BATTLE_REPORT {
    RECORD(280, 3951);
    AT(4, u32 instance);
    AT(16, i32 heroExp, exp);
    AT(30, u8 result, count1, count2, count3; u16 monsters; i32 score);
    LIST(40, TypeResInfoBig, 10, rewards1, count1);
    LIST(120, TypeResInfoBig, 10, rewards2, count2);
    LIST(200, TypeResInfoBig, 10, rewards3, count3);
};

// The player's moves in some frames of a battle. With the seed and the line-up, the server computes the same battle
// from them.
union MSG_REQUEST_TOWER_BATTLE {
    RECORD(72, 4610);  // only as long as its operations
    static constexpr int Room = 10, MostFrames = 120;
    struct towerOperation {
        enum E_Kind : u8 {
            AwardBox = 1,
            LordCard = 2,
            LordRefresh = 3,
            Challenge = 4,
            Rune = 5,
            Spell = 6,
            Partner = 14
        };
        static constexpr u8 Kind = 0x0f, LastOfFrame = 0x10;
        u8 third, first, second, flags;
    };
    AT(4, u32 sequence; std::array<u32, 4> framesWithOperations);
    AT(28, u16 randomSum; u8 frameCount, count; std::array<towerOperation, Room> operations);
};

// What the player does in a battle that the server drives.
union MSG_REQUEST_TOWER_ACTION {
    RECORD(12, 4611);
    AT(8, u8 kind, first);
};

// Frames of such a battle.
union MSG_RESP_TOWER_BATTLE {
    RECORD(40, 4612);
    struct MSG_TOWER_ACTION {
        u8 slot, first, second, flags;
    };
    AT(4, u8 framesWithActions, frameCount, frame, count; std::array<MSG_TOWER_ACTION, 8> actions);
};
