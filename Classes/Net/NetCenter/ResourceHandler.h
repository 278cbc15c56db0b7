#pragma once
#include "Classes/Net/Record.h"

enum E_CrystalDiamondType : int;

union MSG_RESP_SYNC_VIDEO {
    RECORD(12, 1082);
    AT(4, i32 kind, count);
};

union MSG_RESP_UPDATEMONEY {
    RECORD(12, 1006);
    AT(4, u8 kind);
    AT(8, i32 value);
};

union MSG_RESP_CHARGESUCCEED {
    RECORD(26, 1007);
    AT(4, i32 second);
    AT(16, float first; u32 silent; u16 shopMarks);
};

union MSG_RESP_GAINCASHAWARD {
    RECORD(16, 1906);
    AT(4, u32 first; u16 amount; u8 left, kind; u32 second);
};

union MSG_RESP_NOBILITYUPGRADE {
    RECORD(7, 1071);
    AT(4, u8 result, level, ladder);  // ladder 0: nobility, otherwise the ranks of the War of Alliances
};

union MSG_RESP_GAINNOBILITYAWARD {
    RECORD(5, 1038);
    AT(4, i8 state);
};

union MSG_RESP_APPRATINGREWARD {
    RECORD(6, 1967);
    AT(5, u8 known);
};

union MSG_RESP_CPEEVENT {
    RECORD(8, 6202);
    AT(4, u16 kind, filler);
};

void RequesGainCashAward(u8 kind, i8 claims);  // claims 0: reports the deed, 1: claims its gift
void RequestGainNobilityAward();
void RequestBuyNobilityGift(u8 gift);
void RequestNobilityUpgrade(u8 level, u8 ladder, int extra);
void RequestGainDailyAward();
void RespCrystalDiamondBuy(E_CrystalDiamondType kind, int id, int part);  // despite its name, this sends a request
void RequestAppRatingReward();

union MSG_RESP_SHAREINFOSTATUS {
    RECORD(517, 1939);
    AT(4, u8 isOffered);
    TEXT(5, 512, text);  // the text for friends
};

// For diamonds.
union MSG_REQUEST_CRYSTALDIAMONDBUY {
    RECORD(36, 6526);
    AT(16, i32 kind, id, part);  // id: of the pack, or of its activity or group, in which it is the part
};

union MSG_REQUEST_GAINCASHAWARD {
    RECORD(10, 1905);
    AT(8, i8 claims; u8 kind);
};

union MSG_REQUEST_BUYNOBILITYGIFT {
    RECORD(9, 1065);
    AT(8, u8 gift);
};

union MSG_REQUEST_NOBILITYUPGRADE {
    RECORD(12, 1070);
    AT(8, u8 level, ladder, extra);
};
