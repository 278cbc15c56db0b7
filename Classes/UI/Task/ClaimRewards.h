#pragma once
#include "Classes/DBC/ResInfo.h"

class BaseFrame;
class D_ListBox;

// Claims what there is room for, and says what is full. When only the stacks of some items are, the player decides: the
// screen goes away, and comes back after that. True: claimed at once.
bool ClaimRewards(const std::vector<TypeResInfoBig>& rewards, BaseFrame* screen, std::function<void()> claim);
// What is claimed sparkles where it stood.
void PlayRewardFlyEffect(D_ListBox& list, int row);
