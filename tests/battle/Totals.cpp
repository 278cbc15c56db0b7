/*
 * Checks how a battle's damage and healing are added up for each hero and packed into the message
 * that shows them. ModifyTotal decides whom an amount belongs to, GetTotal reads one sum by the
 * hero's primaryID, and GetTotalMsg sorts, shortens and filters the sums for one user. Large sums
 * go out as a rounded number and a unit.
 */
#include "battle/BattleTotal.h"
#include "battle/CBaseSoldier.h"

namespace {

struct TotalsTest : testing::Test {
    CBaseSoldier& hero(u16 id, u8 camp = Attackers, i64 owner = 7) {
        // Each hero is allocated on its own, so the references handed out and the links between
        // heroes stay valid while the vector grows.
        CBaseSoldier& hero = *heroes.emplace_back(std::make_unique<CBaseSoldier>());
        hero.type = Object_Hero;
        hero.primaryID = id;
        hero.baseId = id + 1000;
        hero.camp = camp;
        hero.owner = owner;
        return hero;
    }

    enum { Defenders, Attackers };
    BattleTotal total;
    std::vector<std::unique_ptr<CBaseSoldier>> heroes;
};

}  // namespace

TEST(Totals, LargeNumbersAreRoundedToEven) {
    constexpr i64 Million = 1000000;
    // When the first dropped digit is 5, the even neighbour is taken: 1.5 becomes 2, 3.5 becomes
    // 4, and 2.5 stays at 2. The last line shows a small number returned undivided.
    EXPECT_EQ(BattleTotal::GetRound465(1500000, Million), 2u);
    EXPECT_EQ(BattleTotal::GetRound465(2500000, Million), 2u);
    EXPECT_EQ(BattleTotal::GetRound465(2510000, Million), 2u) << "only the first dropped digit counts";
    EXPECT_EQ(BattleTotal::GetRound465(2600000, Million), 3u);
    EXPECT_EQ(BattleTotal::GetRound465(3500000, Million), 4u);
    EXPECT_EQ(BattleTotal::GetRound465(77, 10), 77u);
}

TEST_F(TotalsTest, PetsAndSummonedHeroesCountForTheirMasters) {
    CBaseSoldier &master = hero(51), &pet = hero(52), &summoned = hero(53), &soldier = hero(54);
    pet.type = Object_Pet;
    pet.link = summoned.link = &master;
    summoned.bossClass = CBaseObject::SummonClass;
    soldier.type = Object_Soldier;
    total.ModifyTotal(&pet, Total_DamageDealt, 10);
    total.ModifyTotal(&summoned, Total_DamageDealt, 20);
    total.ModifyTotal(&soldier, Total_DamageDealt, 40);
    total.ModifyTotal(&master, Total_Healing, -5);
    // The pet's 10 and the summoned hero's 20 go to the master, while the soldier's 40 is dropped.
    // Healing comes in as a negative amount and is stored without its sign.
    EXPECT_EQ(total.GetTotal(51, Total_DamageDealt), 30);
    EXPECT_EQ(total.GetTotal(51, Total_Healing), 5);
    EXPECT_EQ(total.GetTotalData().size(), 1u);
    // A pet without a master has nobody to count for, so its damage is lost.
    pet.link = nullptr;
    total.ModifyTotal(&pet, Total_DamageDealt, 10);
    EXPECT_EQ(total.GetTotal(51, Total_DamageDealt), 30);
}

TEST_F(TotalsTest, TheMostDangerousHeroesComeFirst) {
    for (u16 id = 51; id < 71; ++id) total.ModifyTotal(&hero(id), Total_DamageDealt, 100);
    // Hero 55 now has 2500000, which is sent as 2 with the unit for millions. Damage taken counts
    // for the order too, so the single point puts hero 60 before those with 100, who keep the
    // order of their ids.
    total.ModifyTotal(heroes[4].get(), Total_DamageDealt, 2499900);
    total.ModifyTotal(heroes[9].get(), Total_DamageTaken, 1);
    total.ModifyTotal(&hero(80, Defenders), Total_DamageDealt, 999999);

    const MSG_REQUEST_BATTLE_STATIC message = total.GetTotalMsg(0);
    EXPECT_EQ(message.head.length, 676);
    // Twenty attackers have sums, but the message takes no more than 18 of a camp.
    EXPECT_EQ(message.attackerCount, 18);
    EXPECT_EQ(message.defenderCount, 1);
    EXPECT_EQ(message.bytes[24], 2) << "millions";
    EXPECT_EQ(message.bytes[24 + 12], 1) << "their unit";
    const MSG_REQUEST_BATTLE_STATIC::BaseIds ids = message.attackerIds;
    EXPECT_EQ((std::vector<u16>(ids.begin(), ids.begin() + 4)), (std::vector<u16>{1055, 1060, 1051, 1052}));
}

TEST_F(TotalsTest, AUserSeesOnlyHisOwnHeroesOfHisCamp) {
    total.ModifyTotal(&hero(51, Attackers, 7), Total_DamageDealt, 1);
    total.ModifyTotal(&hero(52, Attackers, 8), Total_DamageDealt, 1);
    total.ModifyTotal(&hero(53, Defenders, 9), Total_DamageDealt, 1);
    total.ModifyTotal(&hero(54, Defenders, 10), Total_DamageDealt, 1);
    const auto counts = [&](i64 user) {
        const MSG_REQUEST_BATTLE_STATIC message = total.GetTotalMsg(user);
        return std::pair<int, int>(message.attackerCount, message.defenderCount);
    };
    // User 8 owns one attacker and sees only him, but both defenders. For user 9 it's the other
    // way round.
    EXPECT_EQ(counts(8), std::pair(1, 2));
    EXPECT_EQ(counts(9), std::pair(2, 1));
    EXPECT_EQ(counts(99), std::pair(2, 2)) << "he has none";
    EXPECT_EQ(counts(0), std::pair(2, 2));
}
