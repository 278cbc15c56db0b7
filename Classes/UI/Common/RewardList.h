#pragma once
#include "Classes/DBC/ResInfo.h"

class BaseFrame;

// Rewards side by side in a list of a screen, however many there are. Its rows hold an "ItemNewCanvas" each.
void ShowRewardList(BaseFrame& screen, const std::string& list, const std::vector<TypeResInfoBig>& rewards);
