// The events that take turns with the world tree as pictures show them: a player who has taken part for a while.
#pragma once
#include "Classes/DBC/StaticDB_WorldTree.h"

namespace shots {

void beginTurn(T_ThemeActivityMode turn);

}  // namespace shots
