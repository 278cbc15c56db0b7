/*
 * Gives the event the server's answer with various points and checks the level of the pass, the
 * points left over and the rewards that can be claimed. A small table written for the test keeps
 * the numbers known.
 */
#include "Classes/Logic/Event/Dragons/Player_Evolution.h"
#include "Classes/Net/NetCenter/EvolutionHandler.h"
#include "tests/support/Package.h"

// The table has three levels; each level after them takes 200 points.
TEST(DragonEvent, ThePassGoesOnAfterItsTable) {
    Package package;
    package.write("kq_data/Evolution_BP.xml",
                  R"(<Pass LoopReward="20,200" LoopRewardNormal="1,0,7"><Levels Class="1">
                         <Level Level="1" Integral="100" RewardElementary="1,0,10"/>
                         <Level Level="2" Integral="300" RewardElementary="1,0,5;2,0,9"/>
                         <Level Level="3" Integral="600"/>
                     </Levels></Pass>)");
    auto* event = my<Player_Evolution>();
    MSG_RESP_AC_EVOLUTION_INFO info{};
    info.passClass = 1;
    // With 599 points the level is still 2, and 599 - 300 = 299 are left. 1050 is 450 beyond the
    // last row: two more levels of 200 make level 5 and leave 50.
    for (const auto& [points, level, rest] : {std::tuple(50, 0, 0), {100, 1, 0}, {599, 2, 299}, {1050, 5, 50}}) {
        info.points = points;
        event->Server_RespEvolutionInfo(&info);
        EXPECT_EQ(event->GetEvolutionBpLv(), level) << points;
        EXPECT_EQ(event->GetEvolutionBpRest(), rest) << points;
    }
    EXPECT_TRUE(event->GetEvolutionBPRed());
    info.normalClaimed = 5;
    event->Server_RespEvolutionInfo(&info);
    EXPECT_FALSE(event->GetEvolutionBPRed());
    const auto rewards = event->GetVazeriVizuruvirBPReward(0, 5);
    // Levels 1 and 2 give 10 and 5, level 3 gives nothing, and levels 4 and 5 give 7 each from
    // LoopRewardNormal. They are added up in one entry.
    EXPECT_EQ(rewards.normal, (std::vector<TypeResInfoBig>{{1, 0, 10 + 5 + 7 + 7}}));
}
