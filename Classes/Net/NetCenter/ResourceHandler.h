#pragma once
#include "engine/Std.h"

enum E_CrystalDiamondType : int;

void RequesGainCashAward(u8 second, i8 first);
void RequestGainNobilityAward();
void RequestBuyNobilityGift(u8 gift);
void RequestNobilityUpgrade(u8 first, u8 second, int third);
void RequestGainDailyAward();
void RespCrystalDiamondBuy(E_CrystalDiamondType kind, int second, int third);  // a request, whatever its name says
void RequestAppRatingReward();
