#pragma once
#include "Classes/DBC/ResInfo.h"

class BaseFrame;
class D_Paths;

// Shows the season tournament's rewards in a row's places "Item_1" and on. What isn't an item, a hero's cards or a pet
// is a plain picture of its kind, with a number.
void ShowSeasonRewards(D_Paths& row, const std::vector<TypeResInfoBig>& rewards, BaseFrame* screen);
