/*
 * Translates the tables of the dragons' event into the rows that the mini-games' screens show:
 * pass levels, the repeating level after them, the purchase, gifts and ranks. The result is built
 * anew at each call. Which list of pass levels goes in depends on the last event record from the
 * server, so a result made before a new record may show the wrong pass.
 */
#include "Classes/Logic/Event/Dragons/DragonFunctions.h"

#include "Classes/DBC/StaticDB_Evolution.h"
#include "Classes/Logic/Event/Dragons/Player_Evolution.h"
#include "Classes/Net/NetCenter/EvolutionHandler.h"

using Row = T_MiniGame_CommonFunctionsData;

// The first free reward, then those of the paid track. A level without a free reward keeps an empty first place.
static std::vector<TypeResInfoBig> ofLevel(const std::vector<TypeResInfoBig>& free,
                                           const std::vector<TypeResInfoBig>& paid) {
    // At most two paid rewards follow the free one, so a row has one to three entries and place 0
    // belongs to the free track even when it is empty.
    constexpr size_t Shown = 2;
    std::vector<TypeResInfoBig> rewards{free.empty() ? TypeResInfoBig{} : free[0]};
    rewards.insert(rewards.end(), paid.begin(), paid.begin() + i64(std::min(paid.size(), Shown)));
    return rewards;
}

static Row giftOf(const T_EvolutionGift& gift) {
    constexpr int Videos = 20;
    Row row;
    row.ID = u8(gift.ID);
    row.Text = gift.Name;
    row.Icon = gift.Icon;
    // Only free gifts and those for a film keep their own type; all others are shown as bought
    // with diamonds, with Crystal as the price.
    row.BuyType =
        gift.BuyType == BuyFor_Nothing || gift.BuyType == BuyFor_Film ? E_GiftBuyType(gift.BuyType) : BuyFor_Diamonds;
    row.Price = gift.Crystal;
    row.Discount = gift.Discount;
    row.Accumulate = gift.BuyNum;
    row.AdsScene = Videos;
    row.rewards = gift.Award;
    return row;
}

T_MiniGame_CommonFunctions DragonFunctions() {
    const EvolutionPass& pass = StaticDB::GetDragonPass();
    T_MiniGame_CommonFunctions functions;
    // An odd passClass picks list 1 and an even one list 2. Player_Evolution chooses by the same
    // formula, and the two must agree, or the rows won't match the player's level.
    for (const T_EndlessBp& level :
         StaticDB::GetDragonBpReward(2 - (my<Player_Evolution>()->GetEvolutionInfo().passClass & 1))) {
        Row& row = functions.levels.emplace_back();
        row.ID = u8(level.Level);
        row.Accumulate = level.Integral;
        row.rewards = ofLevel(level.RewardElementary, level.RewardHigh);
    }
    // LoopReward[0] is the highest level that can be claimed, and LoopReward[1] the points that
    // each level beyond the list costs.
    functions.nextLevel.Target = {0, i16(pass.LoopReward[0])};
    functions.nextLevel.Accumulate = pass.LoopReward[1];
    functions.nextLevel.rewards = ofLevel(pass.LoopRewardNormal, pass.LoopRewardSenior);
    functions.purchase.rewards = pass.Gift;
    for (const auto& [id, gift] : StaticDB::GetAllEvolutionGift()) functions.gifts.push_back(giftOf(gift));
    for (const T_EndlessRank& rank : StaticDB::GetDragonSettings().ranks) {
        Row& row = functions.ranks.emplace_back();
        row.Target = {i16(rank.first), i16(rank.last)};
        row.rewards = rank.rewards;
    }
    return functions;
}
