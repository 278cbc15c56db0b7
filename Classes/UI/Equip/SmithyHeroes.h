// Who may go on the smithy's tasks, and who is fit for one.
#pragma once
#include "engine/Std.h"

class Hero;
struct T_SmithyTaskData;

namespace SmithyHeroes {

constexpr size_t Needed = 3;  // for each task, who together meet its conditions

u8 MetConditions(const T_SmithyTaskData& task, const Hero& hero);  // a bit for each
bool MeetAll(const T_SmithyTaskData& task, const std::vector<u32>& heroes);
std::vector<u32> GetFree(const std::set<u32>& busy);                                    // the best first
std::vector<u32> Choose(const T_SmithyTaskData& task, const std::vector<u32>& heroes);  // none: they don't suffice

}  // namespace SmithyHeroes
