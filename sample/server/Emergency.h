#pragma once

namespace sample {

// Whether bosses turn up by themselves. Tests switch that off, as a boss opens a window over the game.
inline bool g_raisesAlarms = false;

}  // namespace sample
