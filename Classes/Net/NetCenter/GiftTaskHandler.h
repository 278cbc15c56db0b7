// Gift bags: offers with a time of their own, the gifts in each offer, and the player's progress with them. The last
// digit of an offer's mark tells its kind.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Net/Record.h"

struct WIRE GiftReward {
    i32 amount;
    u16 id;
    u8 kind, filler;
};

struct WIRE GiftOffer {
    u32 seconds;
    u8 mark, filler0, isHot, filler1[9];
    std::array<char, 32> title;
    std::array<char, 256> description;
    std::string Title() const { return TextOf(title); }
    std::string Description() const { return TextOf(description); }
};
static_assert(sizeof(GiftOffer) == 304);

// One gift of an offer.
struct WIRE MSG_RESP_GIFTTASK_SUBCOMMENT_TEMP {
    float price;   // in the store's currency; if the gift isn't sold for money, its value
    i32 diamonds;  // 0: free
    i32 value;     // the price in credit, the goal, or the store's product
    u16 task;
    u16 isBundle;  // 1: all of a day's packs together
    u8 order, mark, currency, rewardCount, limit, moreCount, filler0[2];
    std::array<char, 32> name;
    std::array<GiftReward, 15> rewards;  // from the tenth on: daily rewards
    i32 filler1, product;                // product 180: sold without a subscription
    u8 counts, filler2[3];               // what a goal counts

    std::string Name() const { return TextOf(name); }
    std::vector<TypeResInfoBig> Rewards() const { return _from(0, rewardCount); }
    std::vector<TypeResInfoBig> MoreRewards() const { return _from(10, moreCount); }

  private:
    std::vector<TypeResInfoBig> _from(size_t first, size_t count) const;
};
static_assert(sizeof(MSG_RESP_GIFTTASK_SUBCOMMENT_TEMP) == 188);

// The player's progress with a gift.
struct WIRE GiftTask {
    i32 value;  // purchases, progress, or the seconds that a subscription still runs
    u16 id;
    u8 filler0;
    u8 isOpen;     // can be bought or claimed now
    u8 isDone;     // was bought, or its goal is reached
    u8 isClaimed;  // today's part is claimed
    u8 filler1[2];
};
static_assert(sizeof(GiftTask) == 12);

union MSG_RESP_GIFTTASKCOMMENT {
    RECORD(920, 1930);
    AT(4, i32 count);
    LIST(8, GiftOffer, 3, offers, count);
};

union MSG_RESP_GIFTTASKSUBCOMMENT {
    RECORD(948, 1931);
    AT(4, i32 count);
    LIST(8, MSG_RESP_GIFTTASK_SUBCOMMENT_TEMP, 5, gifts, count);
};

union MSG_RESP_GIFTTASKINFO {
    RECORD(1024, 1932);
    AT(16, u8 isLast, filler, count);
    LIST(20, GiftTask, 83, tasks, count);
};

union MSG_RESP_UPDATEGIFTTASKINFO {
    RECORD(1024, 1933);
    AT(4, u8 count);
    LIST(8, GiftTask, 84, tasks, count);
};

union MSG_RESP_GIFTTASKDETAILCOMMENT {
    RECORD(805, 1944);
    TEXT(4, 800, text);
    AT(804, u8 mark);
};

union MSG_RESP_GIFTTASK_EXTENDURLINFO {
    RECORD(522, 1957);
    AT(6, u16 discount);  // in percent
    TEXT(8, 512, url);
    AT(520, u16 task);
};

struct WIRE GiftTabName {
    std::array<char, 32> text;
    u8 tab, filler;
};

union MSG_RESP_GIFTTASK_MAINTEXT {
    RECORD(685, 1977);
    LIST(4, GiftTabName, 20, names, count);
    AT(684, u8 count);
};

enum E_GiftStatus : u8 { Gifts_None, Gifts_Open, Gifts_Stale, Gifts_Ended };

union MSG_RESP_GIFTTASKSTATUS {
    RECORD(19, 1928);
    AT(4, u8 status, count);
    LIST(6, u8, 10, marks, count);
    AT(16, u8 icon, hasFreeGift, activityIcon);
};

union MSG_RESP_NP_GIFTSTATUS {
    RECORD(8, 1969);
    AT(4, u8 isOpen, icon);
};

union MSG_RESP_GAINGIFTTASKREWARD {
    RECORD(8, 1937);
    AT(4, u8 result);
    AT(6, u16 task);
};

union MSG_RESP_BUYGIFT {
    RECORD(13, 1935);
    AT(4, i32 isPaid);
    AT(8, u16 gift, shopMarks; u8 result);
};

union MSG_RESP_SUBSCRIBE_INFO {
    RECORD(1024, 1962);
    AT(4, i32 task);
    TEXT(8, 384, terms);
    TEXT(392, 632, privacy);
};

struct WIRE HeroGift {
    u16 hero, count;
};

union MSG_RESP_GIFTTASK_HEROES {
    RECORD(1024, 1949);
    AT(4, i32 count);
    LIST(8, HeroGift, 254, gifts, count);
};

// ---- gifts for watching videos

struct WIRE VD_Reward_Info {
    u16 count, item;
    u8 kind;
    u8 level;  // above 0: for watching a video; above 1: the reward shines
    u8 isClaimed, filler;
    TypeResInfoBig Reward() const { return {kind, item, count}; }
};

union MSG_RESP_VDTASKINFO {
    RECORD(377, 1986);
    TEXT(56, 256, title);
    AT(312, std::array<VD_Reward_Info, 8> rewards; u8 count);
};

union MSG_RESP_VDTASKREWARD_GAIN {
    RECORD(16, 1989);
    AT(4, u8 result, index);
    AT(8, VD_Reward_Info reward);
};

void RequestGiftTaskInfo();
void RequestGainGiftTaskReward(int task);
void RequestBuyGift(int gift);  // gift 0: the free one
void RequestGiftAdsListInfo();
void RequestGiftAdsItem(int index);

union MSG_REQUEST_GIFTTASKINFO {
    RECORD(12, 1938);
    AT(8, i32 edition);
};

union MSG_REQUEST_GAINGIFTTASKREWARD {
    RECORD(10, 1936);
    AT(8, u16 task);
};

union MSG_REQUEST_BUYGIFT {
    RECORD(10, 1934);
    AT(8, u16 gift);
};

union MSG_REQUEST_GIFTADSLISTINFO {
    RECORD(24, 1985);
    AT(8, i32 edition; u8 filler12[4]; u64 me);
};

union MSG_REQUEST_GIFTADSITEM {
    RECORD(9, 1988);
    AT(8, u8 index);
};
