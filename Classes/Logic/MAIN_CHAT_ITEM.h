#pragma once
#include "Classes/Logic/SnatchGiftBag.h"

enum E_ChatLine : u8 { ChatLine_SnatchGift = 6 };

// A line of the chat strip on the main screen.
struct MAIN_CHAT_ITEM {
    E_ChatLine kind;
    T_SnatchGiftBag gift;  // of such a line
};
