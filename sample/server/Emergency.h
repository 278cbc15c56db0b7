#pragma once

namespace sample {

// Whether bosses turn up by themselves. In tests they would open a window over what is tested.
inline bool g_raisesAlarms = false;

}  // namespace sample
