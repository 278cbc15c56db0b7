/*
 * Checks the tables of the single mini games and the one file of tasks, gifts and purchases they
 * share. Each test writes one small XML file and looks up rows by id, by place or by card. What a
 * lookup gives for unknown keys differs: some return null, others an empty text or an empty
 * record.
 */
#include "Classes/DBC/StaticDB_MiniGame.h"

#include "tests/support/Package.h"

TEST(MiniGameTables, ACardOfTheArmsRaceLiesInAStage) {
    Package package;
    package.write("kq_data/ArmsRace.xml", R"(<a PowerMax="5"><g Type="2">
        <r ID="2" BonusStage="0;0;1;300;1200" Stage1="2;1;4;1500;2000" Stage2="2;0;5;1;1" Stage4="9;9;9;9;9"/></g></a>)");
    // Stage3 is missing, so reading stops there and Stage4 is never reached.
    ASSERT_EQ(StaticDB::GetMiniGameArmsRaceData(2)->stages.size(), 2u) << "they end at the first that is missing";
    // The first two numbers of a stage add up to its cards: 2 + 1 = 3 for cards 0 to 2, then 2 + 0
    // = 2 for cards 3 and 4. Card 5 lies past both stages.
    for (const auto& [card, open] : {std::pair(0, 4), {2, 4}, {3, 5}, {4, 5}})
        EXPECT_EQ(StaticDB::GetMiniGameArmsRaceStage(2, u8(card))->cards, open) << card;
    EXPECT_FALSE(StaticDB::GetMiniGameArmsRaceStage(2, 5));
    EXPECT_FALSE(StaticDB::GetMiniGameArmsRaceStage(1, 0));
    EXPECT_EQ(StaticDB::GetMiniGameArmsRaceData(2)->BonusStage.interval, 300);
    EXPECT_EQ(StaticDB::GetMiniGameArmsRaceIcon(9), "");
}

TEST(MiniGameTables, BatBoardsHavePointsAndStories) {
    Package package;
    package.write("kq_data/ThreeTile.xml", R"(<a><g Type="3">
        <r ID="7" CardGroupNum="2" StakeZone="3,4,5" RemovePoint="10" ClearPoint="50"/></g>
        <g Type="5"><s ID="1" Data="5,112,3;5,17"/><s ID="2" Data=""/></g></a>)");
    // The total fits (2 + 3 + 4 + 5) * 10 + 50 = 190, with ClearPoint added once.
    EXPECT_EQ(StaticDB::GetMiniGameBatInfo().points.at(7), 190);
    // "5,17" lacks its third number and is dropped.
    EXPECT_EQ(StaticDB::GetMiniGameBatStroyInfo(1)->Data, (std::vector<TypeResInfoBig>{{5, 112, 3}}));
    EXPECT_EQ(StaticDB::GetMiniGameBatStroyInfo(2)->ID, 2);
    for (int page : {-1, 0, 3}) EXPECT_FALSE(StaticDB::GetMiniGameBatStroyInfo(page)) << page;
}

TEST(MiniGameTables, DishesOfAKindHaveAHighestLevel) {
    Package package;
    package.write("kq_data/Carnival.xml", R"(<a Max_Energy="60"><g Type="1"><d Dish_ID="9"/></g><g Type="2">
        <d Dish_ID="1" Category="1" Dish_Type="2" Dish_Level="1"/><d Dish_ID="2" Category="1" Dish_Type="2" Dish_Level="3"/>
        <d Dish_ID="3" Category="1" Dish_Type="2" Dish_Level="2"/><d Dish_ID="4" Category="2" Dish_Type="2"/></g></a>)");
    // Dishes 1 to 3 share Category and Dish_Type. The highest level, 3, belongs to the middle one,
    // so neither the dish asked for nor the last one read decides.
    EXPECT_EQ(StaticDB::GetMiniGameCarnivalMaxLvl(StaticDB::GetMiniGameCarnivalDish(1)), 3);
    EXPECT_EQ(StaticDB::GetMiniGameCarnivalMaxLvl(StaticDB::GetMiniGameCarnivalDish(9)), 0);
}

TEST(MiniGameTables, WhatAllHaveInCommonStandsInOneFile) {
    Package package;
    package.write("kq_data/ActivityCenterFunctions.xml", R"(<a>
        <m ActivityID="5"><g TypeID="1"><t ID="1" Target="4,10" Accumulate="3" Group="3" Reward="5,1,2" Reward2="5,2,1;5,3,1"/></g>
            <g TypeID="5"><s Type="1"><l ID="1" Accumulate="10"/></s><s Type="2"><p Reward="5,1,1"/><p Reward="5,9,1"/></s></g></m>
        <m ActivityID="5"><g TypeID="4"><t ID="1" Target="5" BuyType="2" AdsScene="7"/></g></m></a>)");
    // Two elements have ActivityID 5, and their parts end up in one record.
    const T_MiniGame_CommonFunctions* bats = StaticDB::GetMiniGameCommonFunctions(Activity_Bat);
    ASSERT_EQ(bats->tasks.size(), 1u);
    EXPECT_EQ(bats->tasks[0].Target, (std::array<i16, 2>{4, 10}));
    // Reward gives one and Reward2 two, in a single list.
    EXPECT_EQ(bats->tasks[0].rewards.size(), 3u);
    ASSERT_EQ(bats->gifts.size(), 1u) << "a game's parts may stand apart";
    EXPECT_EQ(bats->gifts[0].Target, (std::array<i16, 2>{5, 0}));
    EXPECT_EQ(bats->purchase.rewards[0].id, 9) << "the last one counts";
    // A game without an entry still gets a record with empty lists, so the result is used without
    // a null check.
    EXPECT_TRUE(StaticDB::GetMiniGameCommonFunctions(Activity_Fishing)->gifts.empty());
}
