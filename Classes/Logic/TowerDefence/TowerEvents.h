// What happens to the heroes of the newer tower defence.
#pragma once
#include "Classes/Logic/Game/CmdMgr.h"

inline constexpr NC::Event<> TowerHeroesChanged{4313};
inline constexpr NC::Event<> TowerHeroRaised{4314};
inline constexpr NC::Event<> JourneyTasksChanged{4404};  // and those of the pass
