#pragma once
#include "Classes/UI/Common/BaseFrame.h"

class Hero;

// What both pages for a hero's top levels share: the levels of the present star, and the automatic rise, which goes
// back and forth between the pages.
int LitTopLevels(const Hero& hero);
void ShowTopLevels(D_Paths& page, int lit);
void AskForTopLevelRun(std::function<void()> begin);  // begins at once if the player doesn't want to be asked
