// What timed events tell the hub that shows them.
#pragma once
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Player/ServerTime.h"

inline constexpr NC::Event<int, int, std::string> EventTextArrived{4316};
inline constexpr NC::Event<u8, u8> EventNewsTold{4317};
inline constexpr NC::Event<u8, u32> EventEndTold{4318};
inline constexpr NC::Event<u8, u32> EventNextTold{4319};  // when the event's goods change
inline constexpr NC::Event<> EventChanged{4320};          // the hub asks the server for the event again
inline constexpr NC::Event<> PandoraDrawn{4380};
inline constexpr NC::Event<> PandoraRewarded{4381};
inline constexpr NC::Event<> PandoraChanged{4382};
