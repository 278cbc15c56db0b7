#include "Classes/Logic/Player/Player_Wealth.h"
#include "tests/support/Package.h"

TEST(Prices, OfResourcesAndTime) {
    Package package;
    Player_Wealth* player = my<Player_Wealth>();
    const auto produce = [&](int shortfall) { return player->ProduceExchange(shortfall, E_PayInfoType()); };
    EXPECT_EQ(produce(0), 0);
    EXPECT_EQ(produce(1), 1);
    EXPECT_EQ(produce(100'000), 46);
    EXPECT_EQ(player->TimeExchange(300), 0);
    EXPECT_EQ(player->TimeExchange(301), 1);
    EXPECT_EQ(player->TimeExchange(3900), 10);
    EXPECT_EQ(player->TimeExchange(86'700), 202);
    EXPECT_EQ(player->SoldierTimeExchange(0), 1);
    EXPECT_EQ(player->SoldierTimeExchange(3600), 20);
}
