// The divinity of heroes: tiers of levels, and the effects that can be cast into their slots.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct T_DivinityDotInfo;

// The kinds of effects; an effect's number among a hero's attributes is 76 higher.
enum DivinityEffect : i32 {
    Divinity_God = 1,
    Divinity_Demon = 2,
    Divinity_GodPercent = 7,
    Divinity_DemonPercent = 8,
    Divinity_Protection = 11,
    Divinity_Effects
};

struct T_DivinityEffectInfo {
    i32 ID = xml("ID");
    i32 EffectID = xml("EffectID");  // a DivinityEffect
    u8 Rare = xml("Rare");
};

// The price of a cast in a tier, and its possible results.
struct T_DivinityEffectDotInfo {
    u8 DivinityLevel = xml("DivinityLevel");
    TypeResInfoBig Reinforce = xml("Reinforce").all();
    std::vector<T_DivinityEffectInfo> effects = kids();
};

struct T_DivinityLevelInfo {
    const T_DivinityDotInfo* tier = nullptr;
    i16 ID = xml("ID");
    u8 Level = xml("Level");
    u8 TagNum = xml("TagNum");  // open slots
    i32 GodDamage = xml("GodDamage");
    i32 DemonDamage = xml("DemonDamage");
    i32 GodDamagePercentage = xml("GodDamagePercentage");
    i32 DemonDamagePercentage = xml("DemonDamagePercentage");
    i32 DivinityProtection = xml("DivinityProtection");
    std::vector<TypeResInfoBig> Cost = xml("Cost").all();  // price of the level
};

struct T_DivinityDotInfo {
    u8 DivinityLevel = xml("DivinityLevel");  // the tier, from 1
    i16 TopLevel = xml("TopLevel");           // the top level that the hero needs
    std::vector<T_DivinityLevelInfo> levels = kids();

    u8 GetTopStep() const;
};

namespace StaticDB {

const T_DivinityEffectDotInfo* GetDivinityEffectDotInfo(int place);  // place: from 1
const T_DivinityEffectInfo* GetDivinityEffectInfo(int id);
const T_DivinityLevelInfo* GetDivinityLevelInfo(int id);
const T_DivinityDotInfo* GetDivinityInfo(int tier);

}  // namespace StaticDB
