#pragma once
#include "engine/Std.h"

class D_Control;

// A hero stands in a cell of a team, with his pet beside him. 0: nobody, or none.
void ShowHeroFigure(D_Control* holder, u16 hero, u16 pet);
