#pragma once
#include "engine/Std.h"

struct GuildBossHero;
class Hero;

// The Bone King, an undead boss whom the player calls.
namespace UndeadBoss {

bool IsCalled();
GuildBossHero Fighter();  // the boss as battles take him; his level may lie above the highest of the table
// Calls `visit` with a hero object of the boss, which is valid only during the call; does nothing before the boss is
// called.
void Visit(const std::function<void(Hero& boss)>& visit);

}  // namespace UndeadBoss
