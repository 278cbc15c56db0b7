#pragma once
#include "Classes/DBC/ResInfo.h"

const char* GetRewardName(const TypeResInfoBig& reward);  // also of a cost
