#pragma once
#include "Classes/DBC/ResInfo.h"

class D_Canvas;
class D_Control;

// Shows a reward in its place, as the cell that the layout has there shows rewards. Null: hides the place.
void ShowReward(D_Control* place, const TypeResInfoBig* reward);

// Shows rewards in the places that a row has in its layout, and in no others: from the first on, or up to the last one.
void FillRewardPlaces(D_Canvas& row, const std::vector<TypeResInfoBig>& rewards, bool atEnd = false);
