#include "Classes/UI/Bag/ItemInfoPopFrame.h"

#include "engine/Log.h"

void ItemInfoPopFrame::Show(E_ItemInfoPopFrame, u16, int, const std::vector<int>&) {
    Unbuilt("ItemInfoPopFrame::Show");
}
