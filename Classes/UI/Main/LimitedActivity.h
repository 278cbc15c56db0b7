#pragma once
#include "Classes/Logic/Game/CmdMgr.h"

// A mode that opens and closes by itself. The main screen lists those that run.
struct LimitedActivity {
    int function;
    const char* screen;  // its class; null: a tap opens nothing
    bool (*runs)();
    u32 (*left)() = nullptr;  // seconds; null: it shows no time
    bool needsTime = false;   // it isn't listed before its end is known
    NC::Event<> event = {};   // tells of a tap

    bool IsListed() const { return runs() && (!needsTime || left()); }
    void Open() const;
};

const LimitedActivity* GetLimitedActivity(int function);  // null: nothing that runs for a time
