// Tabs that stand beside other controls, so that no canvas holds them alone. Their tags tell what they show.
#pragma once
#include <span>

#include "uitoolkit/D_Paths.h"

constexpr std::array PageTabs{"#PageCanvs1", "#PageCanvs2"};

void BindPageTabs(D_Paths& screen, const std::function<void(int page)>& open,
                  std::span<const char* const> tabs = PageTabs);
// the open page's tab stands out
void MarkPageTab(D_Paths& screen, int page, std::span<const char* const> tabs = PageTabs);
