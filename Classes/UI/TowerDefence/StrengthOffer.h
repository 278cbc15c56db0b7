#pragma once
#include "engine/Std.h"

// Asks whether the user pays for strength. A video does as well, and those with the towers' privilege needn't watch it.
struct StrengthOffer {
    std::string question, tip{};
    int price;
    bool isInDiamonds = false, isLeft = true;  // else there is only the video
    int placement;
    int kind, flag;  // as RequestBuyStrength takes them
};
void OfferStrength(const StrengthOffer& offer);
