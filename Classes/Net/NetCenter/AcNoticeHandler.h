// The lantern days: what a notice in the event hub opens or gives.
#pragma once
#include "Classes/Net/Record.h"

enum E_NoticeWay : u8 { Notice_Plain, Notice_Gift, Notice_Screen, Notice_Page, Notice_Browser, Notice_OwnPage };

union MSG_RESP_AC_TAG_NOTICE {
    RECORD(160, 6054);
    AT(20, u32 amount);  // the gift's credit
    TEXT(24, 128, address);
    AT(152, u8 activity; E_NoticeWay way; u8 screen, isClaimed, isSeen);
};

union MSG_RESP_AC_NOTICE_GAIN {
    RECORD(7, 6067);
    AT(4, u8 result, activity, isSeen);
};

void RequestAcNotticeReward(int activity);

union MSG_REQUEST_ACNOTTICEREWARD {
    RECORD(17, 6066);
    AT(16, u8 activity);
};
