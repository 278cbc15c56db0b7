// What happens to the heroes of the Towers of the pass.
#pragma once
#include "Classes/Logic/Game/CmdMgr.h"

inline constexpr NC::Event<> TowerHeroesChanged{4313};
inline constexpr NC::Event<> TowerHeroRaised{4314};
inline constexpr NC::Event<> JourneyTasksChanged{4404};  // tasks of the journey or of the pass
