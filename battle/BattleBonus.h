#pragma once
#include "engine/Log.h"
#include "engine/Std.h"

class CBaseObject;

struct Kq_Scene_Addtional;

struct SrtHolySpiritAttribute {
    i32 hp = 0, attack = 0, tenacity = 0, critDamage = 0, dodge = 0, roquet = 0, crit = 0;
};

// Buffer types and the value of each. Type 255 stands for a whole buffer, whose id is the value.
struct SrtHolySpiritBuffer {
    std::vector<u8> types;
    std::vector<i32> values;
};

struct SrtHolyFoundryInfo : SrtHolySpiritBuffer {
    std::map<u16, i16> skills;  // with their values
};

using GodDemonInfo = std::array<i32, 13>;

struct DivinityBattleHeroData {
    i32 hero;
    GodDemonInfo attributes;
};

// What modes and players' relics add to the objects of a battle.
class BattleBonus {
  public:
    bool SetSceneAddtional(const Kq_Scene_Addtional*) { return Unbuilt("BattleBonus::SetSceneAddtional"); }
    void DelSceneAddtional(const Kq_Scene_Addtional*) { Unbuilt("BattleBonus::DelSceneAddtional"); }
    void CalcAddtional(CBaseObject*) { Unbuilt("BattleBonus::CalcAddtional"); }

    void SetHolySpiritAttribute(i64, const std::array<u32, 7>&) { Unbuilt("BattleBonus::SetHolySpiritAttribute"); }
    SrtHolySpiritAttribute GetHolySpiritAttribute(i64) const { return Unbuilt("BattleBonus::GetHolySpiritAttribute"); }
    void SetHolySpiritBuffer(i64, u16, i32) { Unbuilt("BattleBonus::SetHolySpiritBuffer"); }
    const SrtHolySpiritBuffer* GetHolySpiritBuffer(i64) const { return Unbuilt("BattleBonus::GetHolySpiritBuffer"); }
    void SetHolyFoundry(i64, u16, u16, i32) { Unbuilt("BattleBonus::SetHolyFoundry"); }
    const SrtHolyFoundryInfo* GetHolyFoundry(i64, u16) const { return Unbuilt("BattleBonus::GetHolyFoundry"); }
    void SetHolyFoundrySkill(i64, u16, u16, i32) { Unbuilt("BattleBonus::SetHolyFoundrySkill"); }
    const std::map<u16, i16>* GetHolyFoundrySkill(i64, u16) const {
        return Unbuilt("BattleBonus::GetHolyFoundrySkill");
    }
    void SetGodDemonData(i64, const DivinityBattleHeroData*) { Unbuilt("BattleBonus::SetGodDemonData"); }
    const GodDemonInfo* GetGodDemonData(i64, i32) const { return Unbuilt("BattleBonus::GetGodDemonData"); }
    void DelGodDemonData(i64, i32) { Unbuilt("BattleBonus::DelGodDemonData"); }
    void ClearBonus() { Unbuilt("BattleBonus::ClearBonus"); }
};
