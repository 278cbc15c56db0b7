#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// Shows the two paid tracks of the season pass on any screen that has a "CanvasBP0" and a "CanvasBP1".
void BindPassOffers(BaseFrame& screen);
void ShowPassOffers(BaseFrame& screen);
// What the tracks give; for the screens' ScrollText.
constexpr std::pair<const char*, int> PassOfferTexts[] = {{"#CanvasBP0.LabelInfo", 128012},
                                                          {"#CanvasBP1.LabelInfo", 128042}};
