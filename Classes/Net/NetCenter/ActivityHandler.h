// Running events: their list, and the requests of their pages.
#pragma once
#include "Classes/Net/Record.h"

// Groups of events
enum E_ActivityExNew_Type : u8 {
    Events_News = 1,
    Events_Markets = 2,
    Events_OldNews = 4,
    Events_OwnTitle = 5,  // the server gives it
};

struct WIRE AC_Outline_Info {
    char name[64];
    u8 type, id;
    u8 isSeen;  // 0: there is something to collect or to do
    u8 variant;
    u32 start, end;
    u8 state, filler[3];
    std::string Name() const { return TextOf(name); }
    bool operator==(const AC_Outline_Info& other) const { return id == other.id && start == other.start; }
};
static_assert(sizeof(AC_Outline_Info) == 80);

union MSG_RESP_AC_INFO {
    RECORD(184, 6051);
    AT(4, u32 coins);
    TEXT(16, 128, notice);            // address of the notice's document
    AT(144, u8 theme, unused, icon);  // icon: the entrance on the main screen
    TEXT(147, 37, title);             // title of the fifth type of events
};

union MSG_RESP_AC_OUTLINE {
    RECORD(980, 6052);
    AT(16, u8 count, isLast);
    LIST(20, AC_Outline_Info, 12, outlines, count);
};

union MSG_CHARGESERVER_UPDATE_ACCOINS {
    RECORD(24, 610);
    AT(16, u32 value; u8 kind);
};

union MSG_RESP_AC_CONTENT {
    RECORD(784, 3863, 6098, 6112, 6120, 6130, 6137, 6151, 6160, 6188, 6512, 6518, 6527, 6529, 6572);
    AT(4, u8 activity, part);
    TEXT(16, 768, text);
    AT(16, char piece[768]);
};

union MSG_RESP_AC_LONG_CONTENT {  // the same for the oldest events
    RECORD(786, 6055, 6061, 6077, 6082, 6088);
    AT(16, u8 activity);
    TEXT(17, 768, text);
    AT(17, char piece[768]);
    AT(785, u8 part);
};

void RequestAcInfo();
void RequestAcTag(int type, int activity, u8 isBrief);
void RequestWishingWellTheme();

union MSG_REQUEST_ACTAG {
    RECORD(32, 6053);
    AT(20, u8 type, activity, filler22, isBrief);  // isBrief: without what the page has already
};

union MSG_REQUEST_WISHINGWELLTHEME {
    RECORD(34, 3600);
    AT(8, u64 me; u8 filler16[8]; u16 version);
};
