// What the player knows of his alliance. The server sends the whole record; news change parts of it.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Logic/Player/Player_Profile.h"

// An alliance's last battles against others. Places count from 1; below 1, there was no such battle.
struct WIRE ConsortiaLastBattleInfo {
    i32 league;  // 0: none yet
    u32 wins3;
    u8 unnamed8[5];
    i8 place3;
    u16 wins2;
    i16 place2, place5;
    u32 wins5;
    u32 gradePoints;
    i32 grade;  // 1 and above have a picture
    i32 place6, wins6;
};
static_assert(sizeof(ConsortiaLastBattleInfo) == 40);

// How far the defence of the alliance's city has come, and the last defence that can be watched.
struct WIRE ConsortiaDomainInfo {
    u16 defenceLevel;  // the next level to hold
    u16 rewardLevel;   // the level whose daily reward waits for the player; 0: none
    u16 challengesToday;
    u16 reportLevel;
    i32 reportTime, replayId;
    u32 unnamed504;
};

struct WIRE ConsortiaBossInfo {
    u32 phaseTime;    // seconds
    u32 attemptTime;  // seconds until another attempt
    u16 hp;           // in hundredths of a percent
    u8 taken;         // team rewards are taken up to this boss
    u8 earned;
    u8 boss;
    u8 state;
    u8 attempts;  // attempts left
    u8 unnamed523;
};

struct WIRE ConsortiaSkillInfo {
    u16 id, level;
    u32 value;
};

// Technology and the tasks that pay for it.
struct WIRE ConsortiaTechInfo {
    u8 boxReady, boxTaken;  // the tasks' rewards
    u8 taskCounter, tasksToday;
    u8 personSkillCount, skillCount;
    i16 published;  // the skill that the leader recommends; 0: none
    u32 personPoints, points;
    u32 taskPoints;
    u32 value552, unnamed556;
    u32 refreshTime;  // until the whole record is to be asked for again
    u32 state;        // 0: open, 5: without effect
    std::array<u32, 4> tasks;
    std::array<ConsortiaSkillInfo, 10> personSkills, skills;
};
static_assert(sizeof(ConsortiaTechInfo) == 212);

// Today's gift, the cheaper the more members bargain.
struct WIRE ConsortiaBargainInfo {
    u8 state, count, most, unnamed755;
    u32 price, fullPrice;
    u32 bought;
    u32 unnamed768;
    std::array<TypeResInfoBig, 4> gifts;
    u32 unnamed804, unnamed808;
};
static_assert(sizeof(ConsortiaBargainInfo) == 60);

enum E_ConsortiaPost : u8 { Post_Member = 0, Post_Leader = 1, Post_Deputy = 2 };

union MSG_RESP_CONSORTIAMYSELF {
    static constexpr i32 Awaited = -2, None = -1;  // in place of the alliance's id
    RECORD(812, 2207);
    AT(4, i32 consortiaId);
    AT(16, i64 leaderUserId; i64 power);  // without an alliance, `leaderUserId` is the seconds until he may join one
    TEXT(32, 32, name);
    TEXT(64, 256, notice);
    TEXT(320, 32, leaderName);
    AT(352, u32 unnamed352, wealth, joinPower; i16 memberCount, memberMax; u8 bannerId, level, post, buffCount;
       std::array<u8, 40> buffs);
    AT(412, u8 voteOpen, unnamed413, bossOpen);
    AT(420, u32 rank; i32 donation);  // the player's own donations
    AT(444, u32 eraseStock; ConsortiaLastBattleInfo lastBattle; ConsortiaDomainInfo domain; ConsortiaBossInfo boss;
       HeadInfo leaderHead; u8 needAudit);
    AT(532, ConsortiaTechInfo tech);
    AT(752, ConsortiaBargainInfo bargain);

    bool IsIn() const { return consortiaId >= 0; }
    bool Manages() const { return IsIn() && (post == Post_Leader || post == Post_Deputy); }

    void SetName(std::string_view text) { _set<32, 32>(text); }
    void SetNotice(std::string_view text) { _set<64, 256>(text); }
    void SetLeaderName(std::string_view text) { _set<320, 32>(text); }

  private:
    template <int Offset, int Size>
    void _set(std::string_view text) {
        std::fill_n(bytes + Offset, Size, 0);
        text.copy(reinterpret_cast<char*>(bytes) + Offset, Size - 1);
    }
};

// What changed about an alliance, by its kind.
enum E_ConsortiaNews : int {
    News_Joined = 0,
    News_Left = 1,
    News_Donated = 2,
    News_Settings = 3,
    News_Leader = 4,
    News_Research = 6,
    News_BossOpens = 7,
    News_BossCloses = 8,
    News_Post = 9,
    News_Building = 14,
    News_Erasers = 15,
    News_Name = 16,
    News_Treasury = 20,  // only the fields that all news have
    News_CityHero = 21,
    News_City = 22,
    News_Technology = 23,  // to 25
    News_Bargain = 27,
    News_Out = 256,  // the player left the alliance, or was removed
    News_Any = 257,  // any news; its listeners hear them after those of the single kinds
};

// News of the alliance for every member who is online. Each kind has fields of its own beside the common ones.
union MSG_RESP_CONSORTIACHATBRO {
    RECORD(760, 2257);
    AT(8, i64 user, newLeader);
    TEXT(24, 32, name);
    TEXT(56, 32, leaderName);
    TEXT(88, 256, notice);
    AT(344, i32 amount; u32 wealth, joinPower; u8 kind, bannerId, level);
    AT(360, u16 buff; u8 post);
    AT(364, u16 buildingA, buildingB, building; u8 buildingC, buildingD, operation, unnamed373; u16 buildingE);
    AT(376, u32 eraseStock);
    AT(382, u16 defenceLevel);
    AT(384, i32 buildingTime);
    AT(388, u16 rewardLevel, challengesToday; i32 reportTime, replayId);
    AT(400, std::array<u8, 24> cityHero);
    AT(440, u16 reportLevel; HeadInfo leaderHead; u8 needAudit);
    AT(448, ConsortiaTechInfo tech);
    AT(664, ConsortiaBargainInfo bargain; std::array<char, 32> bargainer; i32 bargained);
};
