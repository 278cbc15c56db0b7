// Letters: reports of battles, notices, and goods sent along.
#pragma once
#include "Classes/Logic/Mail/Player_Email.h"

void RequestEmailInfo(int page);
void RequestDeleteEmailInfo(int kind, int notice = 0);  // deletes all opened letters, or a notice that was shown
void RequestReadEmail(int mail);
void RequestEmailGoods(int mail, int kind);
void RequestGoodsEmailInfo();
void RequestAuto_EmailGoods(int kind);  // takes the goods of all letters
void RequestLinkEmailInfo();

struct WIRE NoticeEmail {
    char text[256];
    i32 id;
    u8 filler[8];
};

union MSG_RESP_NOTICEEMAIL {
    RECORD(1024, 1116);
    AT(4, i32 count);
    LIST(8, NoticeEmail, 3, letters, count);
};

// ---- letters

struct WIRE EmailGoods {
    i32 amount;
    u16 id;
    u8 kind, filler;
};

union MSG_RESP_GOODSEMAILINFO {
    RECORD(728, 1118);
    AT(6, u16 total);
    TEXT(8, 32, title);
    TEXT(40, 592, body);
    AT(632, u32 time; i32 id; u8 isOpened);
    AT(642, u8 goodsCount);
    LIST(644, EmailGoods, 10, goods, goodsCount);
    AT(724, u16 hours, type);
};

union MSG_RESP_LINKEMAILINFO {
    RECORD(772, 1141);
    AT(6, u16 total);
    TEXT(8, 32, title);
    TEXT(40, 592, body);
    TEXT(632, 128, address);
    AT(760, u32 time; i32 id; u8 isOpened);
    AT(770, u16 hours);
};

union MSG_RESP_EMAILGOODS {
    RECORD(13, 1108);
    AT(4, u32 result; i32 id; u8 kind);
};

// The ids of all letters whose goods were taken, or which were deleted.
union MSG_RESP_AUTO_EMAILGOODS {
    RECORD(407, 1133, 1142);
    AT(404, u8 count, error, kind);
    LIST(4, i32, 100, ids, count);
};

union MSG_REQUEST_EMAILINFO {
    RECORD(12, 1102);
    AT(8, i32 page);
};

union MSG_REQUEST_DELETEEMAILINFO {
    RECORD(13, 1104);
    AT(8, i32 notice; u8 kind);
};

union MSG_REQUEST_READEMAIL {
    RECORD(12, 1105);
    AT(8, i32 mail);
};

union MSG_REQUEST_EMAILGOODS {
    RECORD(13, 1107);
    AT(8, i32 mail; u8 kind);
};

union MSG_REQUEST_AUTO_EMAILGOODS {
    RECORD(9, 1132);
    AT(8, u8 kind);
};
