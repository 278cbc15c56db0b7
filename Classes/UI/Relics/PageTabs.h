// Two pages under "#PageCanvs1" and "#PageCanvs2", whose tags tell what they show.
#pragma once
#include "uitoolkit/D_Paths.h"

void BindPageTabs(D_Paths& screen, const std::function<void(int page)>& open);
void MarkPageTab(D_Paths& screen, int page);  // the open page's tab stands out, and takes no taps
