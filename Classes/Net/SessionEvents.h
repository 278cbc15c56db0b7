#pragma once
#include "Classes/Logic/Game/CmdMgr.h"

// A connection that fell silent is taken up again. What the server has answered meanwhile may be lost.
inline constexpr NC::Event<> SessionResumed{4388};
