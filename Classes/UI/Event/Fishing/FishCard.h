#pragma once
#include "Classes/DBC/StaticDB_Fishing.h"

class D_Canvas;

std::string FishPicture(const T_MiniGame_FishingElement& fish);

// Shows a fish's picture, and its stars in "S". A kind that was never caught is a shadow.
void ShowFish(D_Canvas& card, const char* picture, const T_MiniGame_FishingElement& fish, bool isCaught);
bool IsFishCaught(const T_MiniGame_FishingElement& fish);

// The kinds of reward in the fishing game.
enum E_FishingReward : int {
    Fishing_Play = 68,
    Fishing_PremiumPlay,
    Fishing_Guard,  // two more touches of fish that do no harm
    Fishing_Scout,  // tells of rare fish
    Fishing_Light,
    Fishing_Currency,
    Fishing_Horn,  // calls a fish
    Fishing_Ticket,
    Fishing_Points,
};
int FishingHeld(E_FishingReward reward);  // how many the player has, without free uses
std::string GearLevelText(int gear, int level);
int GearEffect(int gear, int centimetres);  // the gear's effect as texts tell it: depths in metres
