#pragma once

namespace sanitizers {

inline bool allowOverflow = false;  // set by tests whose server sends absurd numbers, since sums of them may overflow

}

// The undefined-behaviour sanitizer keeps 100 MB of notes among the program's variables, and the leak check after each
// test read all of them. After this call it reads the variables alone.
void quickenLeakChecks();
