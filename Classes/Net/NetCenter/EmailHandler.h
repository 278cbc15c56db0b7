// The mail: reports of battles, notices, and what is sent along.
#pragma once
#include "Classes/Net/Record.h"

enum E_EmailKind : u8 { EmailKind_Notice = 0 };

void RequestEmailInfo(int page);
void RequestDeleteEmailInfo(E_EmailKind kind);  // the one that was shown
void RequestReadEmail(int mail);
void RequestEmailGoods(int mail, int tab);
void RequestGoodsEmailInfo();
void RequestAuto_EmailGoods(int tab);  // of all mails
void RequestLinkEmailInfo();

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
