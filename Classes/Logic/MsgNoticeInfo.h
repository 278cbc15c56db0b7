#pragma once
#include "Classes/Net/Record.h"

// A text that the operators let run over the screen.
union MsgNoticeInfo {
    RECORD(624);
    AT(20, i32 id);
    TEXT(112, 512, text);
};
