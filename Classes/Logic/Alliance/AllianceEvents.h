// What happens in the player's alliance.
#pragma once
#include "Classes/Logic/Game/CmdMgr.h"

// Declarations are enough, since the event below only names these types; whoever handles their
// content includes the full definitions.
struct ConsortiaLastBattleInfo;
struct MSG_RESP_RANKCONSORTIA_TEMP;

inline constexpr NC::Event<MSG_RESP_RANKCONSORTIA_TEMP, ConsortiaLastBattleInfo, i64> AllianceRecommended{4286};
inline constexpr NC::Event<> AllianceHallChanged{4287};
inline constexpr NC::Event<> AllianceChanged{4322};
inline constexpr NC::Event<> AllianceSkillDonated{4323};
