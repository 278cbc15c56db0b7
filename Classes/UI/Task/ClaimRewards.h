#pragma once
#include "Classes/DBC/ResInfo.h"

class BaseFrame;

// Claims what there is room for, and says what is full. When only the stacks of some items are, the player decides: the
// screen goes away, and comes back after that.
void ClaimRewards(const std::vector<TypeResInfoBig>& rewards, BaseFrame* screen, std::function<void()> claim);
