#pragma once
#include "Classes/DBC/StaticDB_Divinity.h"
#include "Classes/Logic/Tools/Single.h"

class Hero;
struct T_HeroProperty;
union MSG_RESP_DIVINITY_INFO;
union MSG_RESP_DIVINITY_OPERATE;

// A hero's divinity: its level, and the effects in the slots of each tier.
struct MsgHeroDivinityInfo {
    static constexpr size_t Slots = 5;
    struct Effect {
        u16 unnamed, id;  // id 0: the slot is empty
        i32 value;
    };
    struct Tier {
        Effect cast;  // the last drawn effect, until it is taken over
        std::array<Effect, Slots> slots;
    };
    u16 hero, level;  // level: the id of the level's row; 0: none
    std::array<Tier, 5> tiers;
};
static_assert(sizeof(MsgHeroDivinityInfo) == 244);

// The divinity of the player's heroes.
class Player_Divinity {
  public:
    static inline Single<Player_Divinity> m_pThis;
    void Clear() { m_heroes.clear(); }
    const MsgHeroDivinityInfo* GetHeroDivinityInfo(int hero) const;
    void Bind(Hero* hero) const;  // gives the hero the effects that are known
    void GetHeroDivinityProperty(const Hero* hero, std::vector<T_HeroProperty>& rows) const;

    // The number under which screens show an effect.
    static constexpr int AttributeOf(i32 effect) { return effect + 76; }
    static constexpr const char* UnitOf(i32 effect) {
        return effect == Divinity_GodPercent || effect == Divinity_DemonPercent ? "%" : "";
    }

    void Server_RespDivinityInfo(MSG_RESP_DIVINITY_INFO* message);
    void Server_RespDivinityOperate(MSG_RESP_DIVINITY_OPERATE* message);

  private:
    using Sums = std::array<i32, Divinity_Effects>;
    static Sums _sum(const MsgHeroDivinityInfo& info);  // sums by DivinityEffect
    void _setDivinityInfo(const MsgHeroDivinityInfo& info);

    std::map<int, MsgHeroDivinityInfo> m_heroes;
};
