#include "Classes/UI/Bag/ItemInfoPopFrame.h"

#include "Classes/UI/Common/UnbuiltScreen.h"

void ItemInfoPopFrame::Show(E_ItemInfoPopFrame, u16, int, const std::vector<int>&) {
    UnbuiltScreen("ItemInfoPopFrame::Show");
}
