// The points for attacks between members of alliances or sides.
#pragma once
#include "engine/Std.h"

namespace sample {

inline int stakeOf(int power) { return std::clamp(power / 20, 20, 500); }

}  // namespace sample
