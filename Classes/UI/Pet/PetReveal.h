// The box to tick with which pets come out of their eggs without a show, on the screens that offer it.
#pragma once
#include "uitoolkit/D_Paths.h"

void BindPetReveal(D_Paths& screen, const std::string& box);
void ShowPetReveal(D_Paths& screen, const std::string& box);
bool IsPetRevealQuick();

void PivotAtMiddle(D_Control& control);  // it turns and grows around its middle then, and stays where it is
