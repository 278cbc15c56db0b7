#include "Classes/UI/Common/ShowRewardPopInfo.h"

#include "engine/Log.h"

void ShowRewardPopInfo(const TypeResInfoBig&, BaseFrame*, int) { Unbuilt("ShowRewardPopInfo"); }
