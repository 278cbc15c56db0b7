/*
 * Checks how a layer is found from battle power and how the lists of events, goods and rewards are
 * read. Both tests write XML into a Package first and then query StaticDB, so the expected numbers
 * can be traced to the text above them.
 */
#include "Classes/DBC/StaticDB_InfinityRealm.h"

#include "tests/support/Package.h"

TEST(InfinityRealmTables, LayersGoByBattlePower) {
    Package package;
    package.write("kq_data/InfinityRealm.xml", R"(<r PowerMax="90" HelpReward="5,112,1">
        <b Fighting="0"><l Layer="1" Stamina="5"><e EventID="1" Reward1="1,0,5"/></l><l Layer="2" Stamina="6"/></b>
        <b Fighting="1000"><l Layer="1" Stamina="7" Drop="9"><e EventID="2"/><e EventID="3"/></l></b>
        <b Fighting="5000"><l Layer="1" Stamina="8"/></b><b Fighting="-1"><l Layer="1"/><l Layer="3"/></b></r>)");
    struct Case {
        int power, layer, stamina;
    };
    // The highest band that the power reaches is asked first. With 9999 that is 5000, which has no
    // layer 2, and neither has 1000, so the 6 comes from band 0. A stamina of 0 stands for a
    // missing layer as well as for one without Stamina.
    for (auto [power, layer, stamina] : {Case{0, 1, 5},
                                         {999, 1, 5},
                                         {1000, 1, 7},
                                         {4999, 1, 7},
                                         {5000, 1, 8},
                                         {9999, 2, 6},
                                         {9999, 3, 0},
                                         {-1, 1, 0}}) {
        const T_InfinityRealmInfo* info = StaticDB::GetInfinityRealmInfo(power, layer);
        EXPECT_EQ(info ? info->Stamina : 0, stamina) << power << " on layer " << layer;
    }
    std::vector<const T_InfinityEvent*> events;
    StaticDB::PrepareLayerEvents(4000, 1, events);
    EXPECT_EQ(events.size(), 2u);
    // A lone number is taken as the amount.
    EXPECT_EQ(StaticDB::GetInfinityRealmInfo(1000, 1)->drop.amount, 9);
    EXPECT_EQ(StaticDB::GetInfinityRealmEventInfo(1)->Reward1[0].amount, 5);
    EXPECT_EQ(StaticDB::GetInfinityRealmConfig().HelpReward[0].id, 112);
}

TEST(InfinityRealmTables, OfSeveralPiecesTheLastOneCounts) {
    Package package;
    package.write("kq_data/InfinityRealm_Event.xml", R"(<r><g EventType="2"><l LibraryID="1">
        <s ID="7" Value="10,30;27,5" ItemID="5,1,1;5,112,3"/></l></g><g EventType="3"><l LibraryID="4">
        <i ItemID="1,0,5;2,0,6"/><i ItemID="5,1,1"/></l></g><g EventType="4"><l LibraryID="6"><i ItemID="40"/></l></g></r>)");
    const T_InfinityRealmShop* goods = StaticDB::GetInfinityRealShopItem(7);
    ASSERT_TRUE(goods);
    EXPECT_EQ(goods->Value.kind, 27);
    EXPECT_EQ(goods->Value.amount, 5);
    EXPECT_EQ(goods->ItemID.id, 112);
    std::vector<TypeResInfoBig> rewards;
    for (int library : {4, 6, 99}) StaticDB::PushEventReward2(library, rewards);
    // Each call appends: library 4 gives 2 + 1 rewards from its two rows, 6 gives one and the
    // unknown 99 none, which makes 4.
    EXPECT_EQ(rewards.size(), 4u);
    EXPECT_EQ(rewards.back().amount, 40);
}
