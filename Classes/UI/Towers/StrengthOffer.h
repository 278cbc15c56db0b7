#pragma once
#include "engine/Std.h"

// Asks whether the player buys strength for his tower heroes. He can also get it for a video, which players with the
// towers' privilege needn't watch.
struct StrengthOffer {
    std::string question, tip{};
    int price;
    bool isInDiamonds = false, isLeft = true;  // isLeft false: only the video is offered
    int placement;
    int kind, flag;  // arguments of RequestBuyStrength
};
void OfferStrength(const StrengthOffer& offer);
