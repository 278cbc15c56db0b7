#pragma once
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "uitoolkit/D_Paths.h"

// The buttons above each page of the training hall that lead to the other pages: "#Btn0" and so on, in the order of
// TrainTab.
void ShowTrainTabs(D_Paths& page, TrainTab shown);
