#pragma once
#include "Classes/UI/Common/BaseFrame.h"

class Hero;

// What both pages of the levels at the top share: the levels of the present star, and the automatic rise, which goes
// from one page to the other and back.
int LitTopLevels(const Hero& hero);
void ShowTopLevels(D_Paths& page, int lit);
void AskForTopLevelRun(std::function<void()> begin);  // at once when the player doesn't want to be asked
