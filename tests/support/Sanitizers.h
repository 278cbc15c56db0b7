#pragma once

namespace sanitizers {

inline bool allowOverflow = false;  // where a server tells absurd numbers, sums may be absurd, too

}

// The undefined-behaviour sanitizer keeps 100 MB of notes among the program's variables. Reading through them after
// each test took longer than most tests do; once this was called, the leak check reads the variables alone.
void quickenLeakChecks();
