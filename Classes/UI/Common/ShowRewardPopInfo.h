#pragma once
#include "Classes/DBC/ResInfo.h"

class BaseFrame;

// Tells what an entry of a reward is, over a screen. itemKind: the form in which items are explained.
void ShowRewardPopInfo(const TypeResInfoBig& reward, BaseFrame* owner, int itemKind);
