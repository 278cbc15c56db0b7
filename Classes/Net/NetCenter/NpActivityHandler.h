// An event's offers: marks, each with its gifts.
#pragma once
#include "Classes/Net/NetCenter/GiftTaskHandler.h"

// Mirrors the bytes of the message, so order and sizes of the fields are fixed: 32 + 256 + 4 make
// the 292 checked below. Read the texts through Title and Text.
struct WIRE NP_MarkInfo {
    std::array<char, 32> title;
    std::array<char, 256> text;
    u8 id, isHot, order, filler;
    std::string Title() const { return TextOf(title); }
    std::string Text() const { return TextOf(text); }
};
static_assert(sizeof(NP_MarkInfo) == 292);

// Also a fixed layout: 288 bytes of text, 80 of rewards and 24 of numbers make 392.
struct WIRE NP_GiftInfo {
    std::array<char, 32> title;
    std::array<char, 256> url;
    std::array<GiftReward, 10> rewards;
    u32 seconds, progress;
    u32 goal;  // the goal of a free gift; otherwise the price in credit
    u32 diamonds;
    u16 bonus;  // in percent
    u8 id, filler, order, limit, bought, rewardCount;
    std::string Title() const { return TextOf(title); }
    std::string Url() const { return TextOf(url); }
    std::vector<TypeResInfoBig> Rewards() const;
};
static_assert(sizeof(NP_GiftInfo) == 392);

enum E_NpPart : u8 { NpPart_Last = 1, NpPart_First = 2 };

// Three marks of 292 bytes fill bytes 4 to 879, which puts count at 880. A longer list needs
// several messages, told apart by part.
union MSG_RESP_NP_MARKINFO {
    RECORD(882, 1971);
    LIST(4, NP_MarkInfo, 3, marks, count);
    AT(880, u8 count, part);
};

// Holds two gifts, 4 + 2 * 392 = 788, where count follows. The mark tells whose gifts these are.
union MSG_RESP_NP_GIFTINFO {
    RECORD(791, 1973);
    LIST(4, NP_GiftInfo, 2, gifts, count);
    AT(788, u8 count, part, mark);
};

union MSG_RESP_NP_GIFTBUY {
    RECORD(90, 1975);
    AT(4, u8 gift, result, limit, bought);
    AT(89, u8 lacksDiamonds);
};

union MSG_RESP_NP_GIFTGAIN {
    RECORD(6, 1991);
    AT(4, u8 gift, result);
};

void RequestNpMarkInfo();
void RequestNpGiftInfo(int mark);
void RequestNpGiftBuy(int gift);
void RequestNpGiftGain(int gift);

union MSG_REQUEST_NPGIFTINFO {
    RECORD(9, 1972);
    AT(8, u8 mark);
};

union MSG_REQUEST_NPGIFTBUY {
    RECORD(9, 1974);
    AT(8, u8 gift);
};

union MSG_REQUEST_NPGIFTGAIN {
    RECORD(9, 1990);
    AT(8, u8 gift);
};
