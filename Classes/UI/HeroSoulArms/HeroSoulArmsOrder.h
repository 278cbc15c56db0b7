// The player's soul arms that have a skill, in the order in which the arrows of screens lead through them.
#pragma once
#include "engine/Std.h"

struct SoulArmsBaseInfo;

std::vector<const SoulArmsBaseInfo*> SoulArmsWithSkills();
// Around the ends; null: the one is not among them.
const SoulArmsBaseInfo* NextSoulArms(const std::vector<const SoulArmsBaseInfo*>& all, u16 arms, int step);
