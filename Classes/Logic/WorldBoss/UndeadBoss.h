#pragma once
#include "engine/Std.h"

struct GuildBossHero;
class Hero;

// The undead boss, once the user has called him.
namespace UndeadBoss {

bool IsCalled();
GuildBossHero Fighter();                                   // as battles take him; he keeps his level beyond the highest
void Visit(const std::function<void(Hero& boss)>& visit);  // him alone, for that moment; not before he is called

}  // namespace UndeadBoss
