/*
 * Works out a personal and an alliance price for the same argument, from two attributes that
 * differ in whether they hold semicolons.
 */
#include "Classes/DBC/StaticDB_GuildTechnology.h"

#include "tests/support/Package.h"

TEST(AllianceTechnology, PricesStandBehindASemicolon) {
    Package package;
    package.write("kq_data/GuildTechnology.xml",
                  R"(<t Consume1="1,0,1000,1000,0" Consume2="1;0,1000,1000,0,2000;7"/>)");
    EXPECT_EQ(StaticDB::CalcConsortiaTechPersonConsume(3), 0) << "without one, only the first number counts";
    EXPECT_EQ(StaticDB::CalcConsortiaTechConsume(3), 6);
}
