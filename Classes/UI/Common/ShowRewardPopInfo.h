#pragma once
#include "Classes/DBC/ResInfo.h"

class BaseFrame;

// Explains a reward, over a screen. itemKind: the form in which items are explained.
void ShowRewardPopInfo(const TypeResInfoBig& reward, BaseFrame* owner, int itemKind);
