#pragma once
#include "Classes/DBC/ResInfo.h"

class BaseFrame;

// Shows rewards side by side in a list of a screen, however many there are. The list's rows hold an "ItemNewCanvas"
// each.
void ShowRewardList(BaseFrame& screen, const std::string& list, const std::vector<TypeResInfoBig>& rewards);
