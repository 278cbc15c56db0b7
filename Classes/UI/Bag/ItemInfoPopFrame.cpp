#include "Classes/UI/Bag/ItemInfoPopFrame.h"

#include "engine/Log.h"

void ItemInfoPopFrame::Show(u16, int) { Unbuilt("ItemInfoPopFrame::Show"); }
