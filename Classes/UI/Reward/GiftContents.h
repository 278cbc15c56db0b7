#pragma once
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"

union MSG_RESP_GETITEM_GIFT;

// What gifts hold, as cells show it.
std::vector<T_ItemCustomData> GiftContents(const MSG_RESP_GETITEM_GIFT& message);
T_ItemCustomData GiftCell(const T_GiftItem& content);  // one that a gift offers
