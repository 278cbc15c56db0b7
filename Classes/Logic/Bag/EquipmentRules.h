// Pieces of equipment, for the game and for its server: the thousands of a piece's number are its slot.
#pragma once
#include "Classes/Logic/Tools/Percent.h"

namespace EquipmentRules {

constexpr int SlotOf(int piece) { return piece / 1000; }
constexpr bool IsJewel(int piece) { return SlotOf(piece) > 4; }

// Essences replace pieces when another is raised: one kind for armour, the other for jewels, each in five strengths.
constexpr int FirstEssence = 151, Strengths = 5, Kinds = 2;
constexpr int EssenceFor(int piece, int timesRaised) {
    return FirstEssence + timesRaised + (IsJewel(piece) ? Strengths : 0);
}

// Ordinary refining goes step by step; a special one takes the place of another.
constexpr bool IsSpecialRefinement(int id) { return id > 100; }

// What a piece adds to an attribute. Its refinement also raises what its stars add.
inline u32 ValueOf(u32 value, int starPercent, int refinePercent) {
    value += PercentOf(value, u32(starPercent));
    return value + PercentOf(value, u32(refinePercent));
}

}  // namespace EquipmentRules
