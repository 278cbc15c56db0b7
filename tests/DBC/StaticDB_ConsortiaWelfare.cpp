/*
 * Reads the alliance welfare table, whose sections are told apart by TypeID: gifts, chests,
 * personal chests and the sources with their order. Lookups go to the list of their own section,
 * so the same ChestsID can mean different chests.
 */
#include "Classes/DBC/StaticDB_ConsortiaWelfare.h"

#include "tests/support/Package.h"

TEST(Welfare, ChestsAndWhatCountsForThem) {
    Package package;
    package.write("kq_data/ConsortiaWelfare.xml",
                  R"(<w><s TypeID="1"><g GiftsID="7" GiftsQuota="2"/><g GiftsID="7" GiftsQuota="9"/></s>
                        <s TypeID="2"><c ChestsID="1" ItemID="2001,5;2002" RequiredActivity="300"/></s>
                        <s TypeID="3"><c ChestsID="2" ItemID="1,1"/></s>
                        <s TypeID="4" Unlimited="8"><o SourceType="5" Skip="3,4" Order="3"/><o Order="1"/><o Skip="7" Order="2"/><o Skip="15" Order="2"/></s>
                        <s TypeID="5"><c ChestsID="1" ItemID="2001,5;2002,1"/></s></w>)");
    EXPECT_EQ(StaticDB::GetDomainWelfareInfo(7)->GiftsQuota, 9) << "the later one counts";
    const DomainWelfareChestsInfo* chest = StaticDB::GetDomainWelfareChestsInfo(1);
    ASSERT_TRUE(chest);
    // Pairs in this section get kind 5 in front and a missing amount becomes 0. Personal chests
    // take the same pairs as kind and id.
    EXPECT_EQ(chest->rewards, (std::vector<TypeResInfoBig>{{5, 2001, 5}, {5, 2002, 0}}));
    EXPECT_EQ(chest->RequiredActivity, 300);
    EXPECT_FALSE(StaticDB::GetDomainWelfareChestsInfo(2));
    EXPECT_EQ(StaticDB::GetDomainWelfarePersonalChestInfo(1)->rewards,
              (std::vector<TypeResInfoBig>{{2001, 5, 0}, {2002, 1, 0}}));
    EXPECT_EQ(StaticDB::GetDomainWelfareUnlimited(), 8);
    int order = 0;
    for (const auto& [key, source] : StaticDB::GetDomainWelfareSources()) EXPECT_EQ(source.Order, ++order);
    EXPECT_EQ(order, 3);
    // Two sources have Order 2; the later one stays, with its single Skip filled up by 0.
    EXPECT_EQ(StaticDB::GetDomainWelfareSources().at(2).Skip, (std::array<u16, 2>{15, 0}));
}
