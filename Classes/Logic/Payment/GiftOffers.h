#pragma once
#include "Classes/Net/NetCenter/GiftTaskHandler.h"

// An offer in the gift bag, with its gifts in their order.
struct T_GetGiftTaskCommentInfo {
    double seconds;  // seconds left; a float of weeks loses the time of a frame
    GiftOffer offer;
    std::vector<MSG_RESP_GIFTTASK_SUBCOMMENT_TEMP> gifts{};
};

// The last digit of an offer's mark.
enum E_GiftKind { Gift_Series = 1, Gift_Diamonds, Gift_Spent, Gift_First, Gift_Credit };
enum E_GiftMark { Mark_Week = 10, Mark_Month = 100, Mark_Subscription = 200 };
constexpr int KindOf(int mark) { return mark % 10; }
constexpr bool IsDaily(int mark) { return mark > Mark_Subscription && KindOf(mark) == Gift_Series; }
