#pragma once
#include "engine/Std.h"

class D_Canvas;
class D_Control;
class INode;

constexpr float FigureInCell = 0.55f;

// Shows a hero in a cell of a team, with his pet beside him. 0: no hero, or no pet. size: in parts of the figure's own.
// petHeight: above the hero's feet. isLit: he has the light of his quality in place of a shadow. Returns the figure, or
// null.
INode* ShowHeroFigure(D_Control* holder, u16 hero, u16 pet, float size = FigureInCell, float petHeight = 40,
                      bool isLit = false);
void LetFigureStrike(D_Control* holder);  // the hero that is shown there, once
// The ground of a cell where somebody stands is x_d.png, where x.png lies under the empty one.
void ShowInCell(D_Canvas& cell, u16 hero, u16 pet);
