#pragma once
#include "Classes/Logic/Payment/SnatchGiftBag.h"

enum E_ChatLine : u8 {
    ChatLine_Text = 0,
    ChatLine_Emoji = 1,  // the text is the emoji's number
    ChatLine_Hero = 2,   // a hero whom somebody shows off
    ChatLine_StripVoice = 3,
    ChatLine_Voice = 5,
    ChatLine_SnatchGift = 6,
    ChatLine_Emergency = 7,  // an event that others may join
};

// A line of the chat strip on the main screen.
struct MAIN_CHAT_ITEM {
    i64 user = 0;
    i64 value = 0;  // a hero's index, a gift's id, or a clip's seconds
    u8 channel = 0;
    E_ChatLine kind = ChatLine_Text;
    std::string name, text;  // passed through PlainText
    T_SnatchGiftBag gift;    // only for lines with a gift
    bool operator==(const MAIN_CHAT_ITEM&) const = default;
};
