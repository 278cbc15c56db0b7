// The world tree, and the events that take turns with it, for pictures: a player who has taken part for a while.
#pragma once
#include "Classes/DBC/StaticDB_WorldTree.h"

namespace shots {

void beginTurn(T_ThemeActivityMode turn);

}  // namespace shots
