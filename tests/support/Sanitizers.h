#pragma once

namespace sanitizers {

inline bool allowOverflow = false;  // where a server tells absurd numbers, sums may be absurd, too

}
