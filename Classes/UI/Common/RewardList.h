#pragma once
#include "Classes/DBC/ResInfo.h"

class BaseFrame;
class D_ListBox;

// Shows rewards side by side in a list of a screen, however many there are. The list's rows hold an item cell each.
void ShowRewardList(BaseFrame& screen, const std::string& list, const std::vector<TypeResInfoBig>& rewards);

// Lets a tap on each of the list's rewards tell what it is, whether or not the layout lets the cells take taps.
void ExplainRewards(D_ListBox& list);

// A list that scrolls sideways begins where reading begins if it stands in the middle of its canvas. Others begin on
// the left, beside what tells of them: no language moves lists.
void TurnList(D_ListBox& list);
