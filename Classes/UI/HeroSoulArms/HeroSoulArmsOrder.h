// The player's soul arms that have a skill, in the order in which the arrows of screens lead through them.
#pragma once
#include "engine/Std.h"

struct SoulArmsBaseInfo;

std::vector<const SoulArmsBaseInfo*> SoulArmsWithSkills();
// The soul arm `step` places after `arms`; the list begins again after its end. Null: `arms` isn't in the list.
const SoulArmsBaseInfo* NextSoulArms(const std::vector<const SoulArmsBaseInfo*>& all, u16 arms, int step);
