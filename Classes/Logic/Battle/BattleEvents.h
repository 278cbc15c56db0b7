// What a battle tells the screens over it.
#pragma once
#include "Classes/Logic/Game/CmdMgr.h"

// Pairs the numbers of battle events with the types of the values they carry, on which sender and
// listener must agree; empty brackets carry none.
inline constexpr NC::Event<u32, i32> HeroHpBegun{3000};
inline constexpr NC::Event<u32, i32, i32, i32> HeroHpChanged{3001};
inline constexpr NC::Event<i32> ProtectorRageChanged{3002};
inline constexpr NC::Event<> ProtectorSkillCast{3003};
inline constexpr NC::Event<i32, int> BossHpChanged{3006};
inline constexpr NC::Event<> BattleCansChanged{4265};
inline constexpr NC::Event<> RaidResultsChanged{4308};
