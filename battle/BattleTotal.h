#pragma once
#include "Classes/Net/Record.h"

class CBaseObject;

enum E_BattleTotalType : u8 { Total_DamageDealt = 0, Total_DamageTaken = 1, Total_Healing = 2 };

struct T_BattleTotalInfo {
    i64 owner = 0;
    u16 baseId = 0;
    u8 camp = 0, type = 0;
    std::array<i64, 3> counts{};  // by E_BattleTotalType
};

// The statistics as they are sent and replayed: the heroes of each camp, the most dangerous ones first.
union MSG_REQUEST_BATTLE_STATIC {
    RECORD(676, 1084);
    static constexpr size_t Room = 18;
    enum Unit : u8 { Ones = 0, Millions = 1, MillionMillions = 3 };
    struct Entry {
        u32 dealt, healed, taken;
        u8 dealtUnit, healedUnit, takenUnit, filler;
    };
    struct Side {
        std::array<Entry, Room> entries;
    };
    using BaseIds = std::array<u16, Room>;
    AT(4, u32 sequence; i64 user);
    AT(24, Side attackers; Side defenders; BaseIds attackerIds; BaseIds defenderIds; u8 attackerCount;
       u8 defenderCount);
};

// The statistics of a battle: the damage that each hero dealt and took, and his healing. Pets and summoned heroes count
// for their masters.
class BattleTotal {
  public:
    void BattleCompleted();
    void ModifyTotal(const CBaseObject* object, E_BattleTotalType type, i32 amount);  // of healing a negative amount
    i64 GetTotal(u16 primaryID, E_BattleTotalType type) const;
    const T_BattleTotalInfo* GetHeroTotalData(u16 primaryID) const;
    const std::map<u16, T_BattleTotalInfo>& GetTotalData() const { return m_heroes; }
    bool empty() const { return m_heroes.empty(); }

    // With a player's id, only his own heroes stand for his camp.
    MSG_REQUEST_BATTLE_STATIC GetTotalMsg(i64 user) const;
    static u32 GetRound465(i64 value, i64 divisor);  // to even at five

    bool isEnabled = true;

  private:
    std::map<u16, T_BattleTotalInfo> m_heroes;  // by their primary ids
};
