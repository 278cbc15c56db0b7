#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// The two paid tracks of the pass, on any screen that has a "CanvasBP0" and a "CanvasBP1".
void BindPassOffers(BaseFrame& screen);
void ShowPassOffers(BaseFrame& screen);
