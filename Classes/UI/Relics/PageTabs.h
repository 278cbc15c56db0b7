// Tabs that stand beside other controls, so that no canvas holds them alone. Their tags are their pages.
#pragma once
#include <span>

#include "Classes/UI/Common/TabPictures.h"
#include "uitoolkit/D_Paths.h"

constexpr std::array PageTabs{"#PageCanvs1", "#PageCanvs2"};
constexpr TabNames PageNames{{255, 251, 226}, {127, 87, 59}};
constexpr TabPictures PoolTabs{"ImgBkg", "ui/res/btn/friend_sel.png", "ui/res/btn/friend_nor.png",
                               TabNames{PageNames.chosen, PageNames.other, true}};

constexpr int FirstOfPageTabs = 9;
void BindPageTabs(D_Paths& screen, const std::function<void(int page)>& open,
                  std::span<const char* const> tabs = PageTabs, int firstPage = FirstOfPageTabs);
// The open page's tab stands out.
void MarkPageTab(D_Paths& screen, int page, const TabPictures& look, std::span<const char* const> tabs = PageTabs);
