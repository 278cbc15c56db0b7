#pragma once
#include "Classes/Net/Record.h"

enum E_EmailKind : u8 { EmailKind_Notice = 0 };

void RequestDeleteEmailInfo(E_EmailKind kind);  // the one that was shown

struct WIRE NoticeEmail {
    char text[256];
    i32 id;
    u8 filler[8];
};

union MSG_RESP_NOTICEEMAIL {
    RECORD(1024);
    AT(4, i32 count);
    LIST(8, NoticeEmail, 3, letters, count);
};
