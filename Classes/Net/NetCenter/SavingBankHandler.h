/*
 * Lays out the messages of the saving bank. 6105 lists the levels and their rewards, 6083 gives
 * the full state of a bank, 6085 answers the request to collect, and 6087 reports a changed
 * status. Apart from 6105, each of them names its activity.
 */
#pragma once
#include "Classes/Net/NetCenter/EventReward.h"

// A level of the saving bank.
struct WIRE SavingRewardInfo {
    std::array<u8, 4> unnamed;
    u8 level, rewardCount, picture, filler;
    std::array<EventReward, 6> rewards;
    // The comparison takes in the filler and unnamed bytes too, and also the rewards beyond
    // rewardCount.
    bool operator==(const SavingRewardInfo&) const = default;
};

union MSG_RESP_AC_TAG_SAVINGBANK_REWARD_INFO {
    RECORD(856, 6105);
    AT(5, u8 levelCount, reached);
    LIST(16, SavingRewardInfo, 15, levels, levelCount);
};

enum E_BankStatus : u8 { Bank_Locked, Bank_ForSale, Bank_Ready, Bank_Finished };

union MSG_RESP_AC_TAG_SAVINGBANK_INFO {
    RECORD(760, 6083);
    AT(4, u32 seconds; u64 owner);
    TEXT(144, 256, text);
    TEXT(400, 256, hint);
    AT(656, u8 activity, state, isSeen, filler, picture, filler2, rewardCount, status);
    AT(664, u32 saved, room, filler3, diamonds; std::array<EventReward, 6> rewards);
};

union MSG_RESP_AC_SAVINGBANK_GAIN {
    RECORD(325, 6085);
    AT(4, u8 result, activity, filler, isSeen);
    AT(16, u8 picture, status, rewardCount, filler2; u32 saved, room, filler3, diamonds);
    AT(244, std::array<EventReward, 6> rewards);
    AT(324, u8 level);
};

union MSG_RESP_AC_SAVINGBANK_UPDATESTATUS {
    RECORD(20, 6087);
    AT(16, u8 activity, isSeen, status, result);
};

void RequestAcSavingBankGain(int activity);

union MSG_REQUEST_ACSAVINGBANKGAIN {
    RECORD(24, 6084);
    AT(16, u8 activity);
};
