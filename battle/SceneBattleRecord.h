#pragma once
#include "Classes/Logic/Hero/HeroRecords.h"
#include "battle/EctypeBuilding.h"
#include "battle/Kq_Point_.h"
#include "battle/RelicRecords.h"

class CBaseObject;
class IBaseProcessor;
struct Kq_Scene_Addtional;
struct srt_BattleFunction;
union MSG_RESP_BUILDINGBINDHERO;
union MSG_RESP_ECTYPE_BUILDING_PLUS;

// The facts about a battle at its start. The server gets them, too.
struct WIRE BattleClientInfo {
    i64 opponent;
    u32 seed;
    u8 state, map;
    i16 frame;
    u32 power[2];  // by camp
    u32 attackerHeroPower;
    i32 attackerHeroLevel;
    i32 function1, function3;
    i32 serverTime;
    u32 filler;
};
static_assert(sizeof(BattleClientInfo) == 48);

struct WIRE BattleIdentity {
    i64 user, opponent;
    u32 seed;
    i32 opponentValue;
    u8 state, map;
    u16 plunderScale;
    i16 frame;
    u16 filler;
    u32 power[2];
    u32 attackerHeroPower;
    i32 attackerHeroLevel;
};
static_assert(sizeof(BattleIdentity) == 48);

enum E_RecordEvent : u8 {
    Event_Building = 1,
    Event_BindHero = 2,
    Event_BuildingPlus = 3,
    Event_Addition = 4,
    Event_Cast = 5,
    Event_MoveMagic = 6,
    Event_Soldier = 7,
    Event_Hero = 8
};

enum E_RecordHero : u8 {
    RecordHero_BindBuild = 1,
    RecordHero_Defender = 2,
    RecordHero_DefenderProtector = 3,
    RecordHero_AttackerProtector = 4,
    RecordHero_Pet = 5,
    RecordHero_Attacker = 6,
    RecordHero_Summoned = 7
};

enum E_RecordNumber : u8 { RecordNumber_Nobility = 4, RecordNumber_DefendersRage = 5, RecordNumber_AttackersRage = 6 };

// Everything that went into a battle, in its order, and marks: the state of the random numbers, hit points and blows.
// By the marks the server finds the frame in which two runs of the battle begin to differ.
struct Kq_Battlefield_Record {
    struct Event {
        E_RecordEvent kind;
        std::string bytes;
        bool operator==(const Event&) const = default;
    };
    struct Object {
        u32 random;
        u16 id, frame;
        i32 attack, hp;
    };
    struct Damage {
        u16 random, damage;  // the last four digits of each
        u16 attacker, target;
        Kq_Point_ attackerAt, targetAt;
        u16 frame, value;
    };
    struct HolyFoundry {
        i64 owner;
        u16 part, id;
        i32 value;
        u8 kind;
        std::array<u8, 7> filler;
    };
    using Pieces = std::vector<std::string>;  // each piece is a number of bytes with a size of its own

    u16 eventSequence = 0;
    BattleClientInfo clientInfo{};
    BattleIdentity identity{};
    std::array<i32, 3> function{};
    std::vector<Event> events;
    std::vector<Object> objects;
    std::vector<Damage> damages;
    Pieces holySpirits;
    std::vector<HolyFoundry> holyFoundry;
    std::map<i64, Pieces> equipEffects, godDemons;  // by the heroes' owners
    std::vector<u32> frameRandoms, clientRandoms;
    std::vector<u16> bag;
    std::vector<i32> serials;
};

// The recorder of a battle, which works while the server wants it. God-demon data are always kept.
class SceneBattleRecord : public Kq_Battlefield_Record {
  public:
    static void SetWritablePath(const std::string& path);  // the records' folder lies under this path
    static bool ReadFile(Kq_Battlefield_Record& record, const std::string& path);

    void SetWriteable(bool on) { m_isWriteable = on; }
    bool IsWriteable() const { return m_isWriteable; }
    void R_SetRandomSeed(u32 seed);  // begins the record of a new battle
    void End();
    // Returns the file's name under the writable path, or "" if nothing was written.
    std::string SaveFile(int mode, i32 serverTime);

    // ---- the battle
    void R_SetPlayerId(i64 user, i64 opponent, u8 state, i32 opponentValue);
    void R_InitRegionInfo(u8 map) { identity.map = map; }
    void R_SetAttackBattlePower(u8 camp, u32 power, u32 heroPower, i32 heroLevel);
    void R_SetDefenderBattlePower(u32 power, u16 plunderScale);
    void R_BattlePlus(const srt_BattleFunction& function);
    void R_BattlePlus(i32 a, i32 b, i32 c, i32 d);
    void R_PushSN(E_RecordNumber kind, i32 number);
    void R_PushClientFPS(i16 frame) { identity.frame = frame; }
    const BattleClientInfo& R_Client_SendInfo(i32 serverTime);

    // ---- objects that take part, and what the player does
    void R_PushDefenderBuilding(const EctypeBuilding& building);
    void R_Server_RespBuildingBindHero(const MSG_RESP_BUILDINGBINDHERO& m);
    void R_AddBuildingBindHeroLevel(const MSG_RESP_ECTYPE_BUILDING_PLUS& m);
    void R_SetSceneAddtional(const Kq_Scene_Addtional& addition);
    void R_CastMagicFromPlayer(u32 spell, Kq_Point_ at, u8 camp, u8 value, const IBaseProcessor& battle);
    void R_SetMagicPosition(u16 slot, u16 x, u16 y, const IBaseProcessor& battle);
    void R_PushSoldier(i16 site, i16 soldier, u8 level, bool isAttacker, Kq_Point_ at, const IBaseProcessor& battle);
    void R_PushHero(E_RecordHero kind, u8 camp, const Kq_Hero_Data& data, const IBaseProcessor& battle,
                    std::array<u16, 3> values = {});

    // ---- marks
    void R_BattleObject(const IBaseProcessor& battle, u16 id, i32 attack, i32 hp);
    void R_BattleDamage(const IBaseProcessor& battle, const CBaseObject* attacker, const CBaseObject* target,
                        i64 damage, u16 value);
    void SetHolySpirit(const IBaseProcessor& battle, const HolyBattleData& data);
    void SetHolyFoundry(i64 owner, u16 part, u16 id, i32 value, u8 kind);
    void SetHolyFoundry(i64 owner, const EquipEffectBattleHeroData& equipment);
    void R_GodDemonData(i64 owner, const DivinityBattleHeroData& data);
    void R_PushFpsRand(u16 frame, u32 total);

  private:
    template <class Entry>
    void add(E_RecordEvent kind, const Entry& entry);

    bool m_isWriteable = false;
};
