#pragma once
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"

union MSG_RESP_GETITEM_GIFT;

// The content of gifts, as cells of a list.
std::vector<T_ItemCustomData> GiftContents(const MSG_RESP_GETITEM_GIFT& message);
T_ItemCustomData GiftCell(const T_GiftItem& content);  // an item that a gift offers for choice
