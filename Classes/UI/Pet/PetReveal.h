// The box that skips the reveal of hatched pets, on all screens that offer it.
#pragma once
#include "uitoolkit/D_Paths.h"

void BindPetReveal(D_Paths& screen, const std::string& box);
void ShowPetReveal(D_Paths& screen, const std::string& box);
bool IsPetRevealQuick();

void PivotAtMiddle(D_Control& control);  // lets the control turn and grow around its middle, without moving it
