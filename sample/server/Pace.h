#pragma once

namespace sample {

// Milliseconds that the server sleeps while nobody writes to it; less while it counts the frames of a battle.
inline int g_pause = 200;

}  // namespace sample
