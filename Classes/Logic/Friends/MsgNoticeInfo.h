#pragma once
#include "Classes/Net/Record.h"

// A text that the operators let run over the screen.
union MsgNoticeInfo {
    RECORD(624);
    AT(12, u32 start, end; i32 id);
    AT(36, u32 interval; i32 plays; u32 lastPlay);  // interval: seconds; plays: how many are left; lastPlay 0: never
    TEXT(112, 512, text);
};
