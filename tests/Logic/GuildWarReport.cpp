// A battle of the War of Alliances that the player watches again from its report.
#include "Classes/Logic/Battle/GVGReport.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/GVGReportHandler.h"
#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/GuildWar/GVGBattleReportFrame.h"
#include "battle/SceneBattleProcessor.h"
#include "sample/server/Alliance.h"
#include "tests/Logic/WarReport.h"

// A pair of war reports takes the player into the replay only when he has asked for report 7 and
// the report frame is open. The first two rounds each leave one of these conditions unmet.
TEST(GuildWarReport, ShowsBothSidesAndLeadsBackToTheWorld) {
    constexpr int AlliancesWar = 34, HearthAndHome = 2;
    Game game;
    // The lambda's capture copies the old clock before the assignment replaces it, so the new
    // clock calls the old one and not itself.
    game.server->now = [clock = game.server->now] { return clock() + 2400; };  // the alliances' war has begun
    game.enterCity();
    RequestJoinConsortia(HearthAndHome, 0);
    ASSERT_TRUE(game.runUntil([] { return Player_GVG::m_pThis->GetSeason(GVG_Present).hasSignedUp; }));
    Entrance::Enter(*Entrance::Get(AlliancesWar));
    ASSERT_TRUE(game.runUntil([] { return GetGVGPlayer()->CanMsgExcute() && GetGVGPlayer()->GetGuildByID(2); }));
    game.run(1);
    // Delivers both halves of one battle, the attacker's with 1 and then the defender's with 60.
    // That 60 is the level expected later of defenders[0].
    const auto tell = [&] {
        for (bool attacks : {true, false}) game.receive(WarReport(attacks, attacks ? 1 : 60));
    };
    tell();
    EXPECT_EQ(Game::state(), State_GuildWarWorld) << "nobody has asked for it";
    RequestGVGBattleReportInfo(7);
    tell();
    EXPECT_EQ(Game::state(), State_GuildWarWorld) << "he has closed the reports meanwhile";
    GVGBattleReportFrame::m_pThis->Show(true);
    RequestGVGBattleReportInfo(7);
    tell();
    ASSERT_TRUE(game.enter(State_GuildWarReport));
    auto& policy = SceneBattleProcessor::Instance()->policy;
    // The state is entered before the heroes are in place, so the lists are polled until the
    // attacker has both of his.
    ASSERT_TRUE(game.runUntil([&] { return policy.GetHeroList(Camp_Attacker).size() == 2; }));
    EXPECT_EQ(policy.GetHeroList(Camp_Defender).size(), 2u);
    EXPECT_EQ(policy.GetHeroList(Camp_Attacker).front()->owner, 9002) << "he defends himself";
    ASSERT_TRUE(game.runUntil([&] { return std::ranges::count(game.screens(), "LDBattleReportFrame") > 0; }));
    EXPECT_EQ(GVGReport::Shown().defenders[0].level, 60);
    game.run(1);
    game.tap("LDBattleReportFrame", "ExitBtn");
    EXPECT_TRUE(game.enter(State_GuildWarWorld));

    GVGBattleReportFrame::m_pThis->Show(true);
    RequestGVGBattleReportInfo(7);
    tell();
    ASSERT_TRUE(game.enter(State_GuildWarReport));
    sample::Client& own = *game.server->player();
    // He loses his alliance while the replay is running, before the closing frame appears. The
    // same tap on ExitBtn must therefore lead to the city this time.
    sample::dismiss(*game.server, *sample::allianceOf(own), own.user, sample::Log_Removed, "Moth");
    ASSERT_TRUE(game.runUntil([&] { return std::ranges::count(game.screens(), "LDBattleReportFrame") > 0; }));
    game.run(1);
    game.tap("LDBattleReportFrame", "ExitBtn");
    EXPECT_TRUE(game.enter(State_HomeCity)) << "without an alliance he has nothing to do in the world";
}
