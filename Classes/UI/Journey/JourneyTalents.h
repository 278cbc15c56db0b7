#pragma once
#include "Classes/DBC/StaticDB_EndlessTalent.h"

constexpr u16 TalentStone = 30008;

bool IsTalentOpen(const T_EndlessTalent& talent);  // true if the talents before it are high enough
int HeldForTalents(const TypeResInfoBig& cost);
