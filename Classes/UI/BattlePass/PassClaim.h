#pragma once
#include "Classes/DBC/ResInfo.h"

// Claims rewards of a pass if there is room for all. Otherwise it asks the player first whether he accepts that some
// are lost.
void ClaimPass(const std::vector<TypeResInfoBig>& rewards, void (*claim)());
