#pragma once
#include "Classes/Net/Record.h"

// A level of the saving bank.
struct WIRE SavingRewardInfo {
    struct WIRE Reward {
        u16 amount, id;
        std::array<u8, 2> filler;
        u8 kind, filler2;
        bool operator==(const Reward&) const = default;
    };
    std::array<u8, 4> unnamed;
    u8 level, rewardCount, picture, filler;
    std::array<Reward, 6> rewards;
    bool operator==(const SavingRewardInfo&) const = default;
};

union MSG_RESP_AC_TAG_SAVINGBANK_REWARD_INFO {
    RECORD(856);
    AT(5, u8 levelCount, reached);
    LIST(16, SavingRewardInfo, 15, levels, levelCount);
};
