#pragma once
#include "battle/Kq_Scene_Addtional.h"
#include "battle/RelicRecords.h"

class CBaseObject;

struct SrtHolySpiritAttribute {
    i32 hp = 0, attack = 0, tenacity = 0, critDamage = 0, dodge = 0, roquet = 0, crit = 0;
};

// The buffs of relics: buffer types and the value of each. Type 255 stands for a whole buffer, whose id is the value.
struct SrtHolySpiritBuffer {
    std::vector<u8> types;
    std::vector<i32> values;
};

struct SrtHolyFoundryInfo : SrtHolySpiritBuffer {
    std::map<u16, i16> skills;  // with their values
};

// Bonuses that the game's modes and the players' relics give to the objects of a battle.
class BattleBonus {
  public:
    void ClearBonus() { *this = {}; }

    // ---- from modes
    bool SetSceneAddtional(const Kq_Scene_Addtional* bonus);  // false if the bonus makes no sense
    void DelSceneAddtional(const Kq_Scene_Addtional* bonus);
    void CalcAddtional(CBaseObject* object);  // once, as a hero or building enters

    // ---- from relics, for each owner. Null for owners without relics.
    void SetHolySpiritAttribute(i64 owner, const std::array<u32, 7>& values);
    SrtHolySpiritAttribute GetHolySpiritAttribute(i64 owner) const;
    void SetHolySpiritBuffer(i64 owner, u16 id, i32 value);
    const SrtHolySpiritBuffer* GetHolySpiritBuffer(i64 owner) const;
    void SetHolyFoundry(i64 owner, u16 part, u16 id, i32 value);
    const SrtHolyFoundryInfo* GetHolyFoundry(i64 owner, u16 part) const;
    void SetHolyFoundrySkill(i64 owner, u16 part, u16 skill, i32 value);
    const std::map<u16, i16>* GetHolyFoundrySkill(i64 owner, u16 part) const;
    void SetGodDemonData(i64 owner, const DivinityBattleHeroData* data);
    const GodDemonInfo* GetGodDemonData(i64 owner, i32 hero) const;
    void DelGodDemonData(i64 owner, i32 hero) { m_godDemons.erase({owner, hero}); }

  private:
    struct Amount {
        i32 value = 0, percent = 0;  // per ten thousand
    };
    struct Key {
        i64 owner;
        u8 camp, objects;
        u16 id;
        u8 attribute;
        auto operator<=>(const Key&) const = default;
    };
    static Key keyOf(const Kq_Scene_Addtional& bonus);
    void addTo(CBaseObject* object, u8 objects, u16 id) const;
    static i64 plus(i64 figure, Amount amount);
    static void raise(CBaseObject* object, int attribute, Amount amount);

    std::map<Key, Amount> m_amounts;
    bool m_hasForHeroes = false, m_hasForBuildings = false;  // bonuses for all heroes or buildings of a camp
    std::map<i64, SrtHolySpiritAttribute> m_spiritAttributes;
    std::map<i64, SrtHolySpiritBuffer> m_spiritBuffers;
    std::map<std::pair<i64, u16>, SrtHolyFoundryInfo> m_foundry;  // by owner and part
    std::map<std::pair<i64, i32>, GodDemonInfo> m_godDemons;      // by owner and hero
};
