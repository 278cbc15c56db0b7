// Which heroes can go on the smithy's tasks, and which suit a task.
#pragma once
#include "Classes/Logic/City/SmithyErrands.h"

class Hero;
struct T_SmithyTaskData;

namespace SmithyHeroes {

constexpr size_t Needed = SmithyHero::Needed;

u8 MetConditions(const T_SmithyTaskData& task, const Hero& hero);  // a bit for each condition
bool MeetAll(const T_SmithyTaskData& task, const std::vector<u32>& heroes);
std::vector<u32> GetFree(const std::set<u32>& busy);  // heroes who aren't busy, the best first
std::vector<u32> Choose(const T_SmithyTaskData& task, const std::vector<u32>& heroes);  // empty: they don't suffice

}  // namespace SmithyHeroes
