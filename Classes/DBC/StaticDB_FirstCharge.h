// What the first purchase at the store brings.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct T_FirstChargeReward {
    u16 kind, id;
    i32 amount;
    i32 power;  // the battle power that earns the reward
    TypeResInfoBig Reward() const { return {kind, id, amount}; }
};

struct T_FirstCharge {
    struct Rewards {
        std::vector<TypeResInfoBig> Reward1 = xml("Reward1").from(1);  // for the first purchase
        std::vector<T_FirstChargeReward> Reward2 = xml("Reward2").from(1);
        std::vector<TypeResInfoBig> Reward3 = xml("Reward3").from(1);  // for the tiers
        std::vector<TypeResInfoBig> Reward4 = xml("Reward4").from(1);
        std::vector<TypeResInfoBig> Reward5 = xml("Reward5").from(1);
    };
    u8 Dividend = xml("Dividend");
    i32 HeroID = xml("HeroID");
    i32 Text1 = xml("Text1");
    i32 Text2 = xml("Text2");
    i32 Privilege1 = xml("Privilege1");
    i32 Privilege2 = xml("Privilege2");  // percent by which buildings are done sooner
    Rewards rewards{};

    const std::vector<TypeResInfoBig>& OfTier(int tier) const {
        return tier == 1 ? rewards.Reward4 : tier == 2 ? rewards.Reward5 : rewards.Reward3;
    }
};

namespace StaticDB {

const T_FirstCharge& GetFirstCharge();

}  // namespace StaticDB
