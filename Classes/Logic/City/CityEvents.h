// What happens in the home city.
#pragma once
#include "Classes/Logic/Game/CmdMgr.h"

inline constexpr NC::Event<> CityMapTouched{4257};
inline constexpr NC::Event<bool> CityCenterRisen{4258};  // whether the city may be laid out anew
inline constexpr NC::Event<> NewPlayerBonusChanged{4274};
inline constexpr NC::Event<> HeroTowersChanged{4296};
inline constexpr NC::Event<> BuildingSkinsChanged{4386};
inline constexpr NC::Event<> SoldiersChanged{4387};
