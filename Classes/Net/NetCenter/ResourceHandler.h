#pragma once
#include "Classes/Net/Record.h"

enum E_CrystalDiamondType : int;

union MSG_RESP_SYNC_VIDEO {
    RECORD(12);
    AT(4, i32 kind, count);
};

void RequesGainCashAward(u8 kind, i8 claims);  // 0: it was done, 1: its gift is claimed
void RequestGainNobilityAward();
void RequestBuyNobilityGift(u8 gift);
void RequestNobilityUpgrade(u8 first, u8 second, int third);
void RequestGainDailyAward();
void RespCrystalDiamondBuy(E_CrystalDiamondType kind, int second, int third);  // a request, whatever its name says
void RequestAppRatingReward();
