// What the screens of the campaign have in common.
#pragma once
#include "Classes/DBC/ResInfo.h"

class BaseFrame;
struct T_DungenInfo;

// Shows in a canvas: "4/10", the time until the next attempt, and a button for more attempts once none is left.
void ShowDungenAttempts(BaseFrame& screen, const std::string& canvas);
bool OfferDungenTicket(BaseFrame& screen);        // an item for another attempt; false: the player has none
void AddDungenAttempts(BaseFrame* screen);        // for an item or for starlight
void AttackDungen(BaseFrame* screen, u16 stage);  // offers to revive fallen heroes first
int SweepPrice(const T_DungenInfo& stage);        // in coins
