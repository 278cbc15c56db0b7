// The box that skips the reveal of hatched pets, on all screens that offer it.
#pragma once
#include "uitoolkit/D_Paths.h"

void BindPetReveal(D_Paths& screen, const std::string& box);
void ShowPetReveal(D_Paths& screen, const std::string& box);
bool IsPetRevealQuick();

// Lets the control turn and grow around a point of it, without moving it.
void PivotAt(D_Control& control, engine::Point anchor);
inline void PivotAtMiddle(D_Control& control) { PivotAt(control, {0.5f, 0.5f}); }
