// What happens in the Towers of the pass, mostly to the heroes.
#pragma once
#include "Classes/Logic/Game/CmdMgr.h"

inline constexpr NC::Event<> TowerHeroesChanged{4313};
inline constexpr NC::Event<> TowerHeroRaised{4314};
inline constexpr NC::Event<> JourneyTasksChanged{4404};  // tasks of the journey or of the pass
inline constexpr NC::Event<> TowerCardTaken{4408};       // in the running battle
