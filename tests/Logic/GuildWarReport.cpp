// A battle of the War of Alliances that the player watches again from its report.
#include "Classes/Logic/Battle/GVGReport.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/GVGReportHandler.h"
#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/GuildWar/GVGBattleReportFrame.h"
#include "battle/SceneBattleProcessor.h"
#include "sample/server/Referee.h"
#include "tests/support/Game.h"

using sample::Message;

static Message side(bool attacks, int level) {
    constexpr size_t First = 56, Size = 96;
    Message message(4355, 640);
    for (size_t i = 0; i < 2; ++i) {
        const std::string hero = sample::monster(17, int(i) + 1, level, 1, int(i) + 1);
        message.bytes().replace(First + Size * i, 26, hero, 0, 26);
        message.set<u16>(First + Size * i + 2, 100);  // the hero's strength
    }
    message.set<u32>(4, 5).set<i64>(16, 9002).set<u8>(633, 1).set<u8>(634, 2);
    return message.set<u8>(638, attacks).set<u8>(639, !attacks);
}

TEST(GuildWarReport, ShowsBothSidesAndLeadsBackToTheWorld) {
    constexpr int AlliancesWar = 34, HearthAndHome = 2;
    Game game;
    game.server->now = [clock = game.server->now] { return clock() + 2400; };  // the alliances' war has begun
    game.enterCity();
    RequestJoinConsortia(HearthAndHome, 0);
    ASSERT_TRUE(game.runUntil([] { return Player_GVG::m_pThis->GetSeason(GVG_Present).hasSignedUp; }));
    Entrance::Enter(*Entrance::Get(AlliancesWar));
    ASSERT_TRUE(game.runUntil([] { return GetGVGPlayer()->CanMsgExcute() && GetGVGPlayer()->GetGuildByID(2); }));
    game.run(1);
    const auto tell = [&] {
        for (bool attacks : {true, false}) game.receive(side(attacks, attacks ? 1 : 60));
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
    ASSERT_TRUE(game.runUntil([&] { return policy.GetHeroList(Camp_Attacker).size() == 2; }));
    EXPECT_EQ(policy.GetHeroList(Camp_Defender).size(), 2u);
    EXPECT_EQ(policy.GetHeroList(Camp_Attacker).front()->owner, 9002) << "he defends himself";
    ASSERT_TRUE(game.runUntil([&] { return std::ranges::count(game.screens(), "LDBattleReportFrame") > 0; }));
    EXPECT_EQ(GVGReport::Shown().defenders[0].level, 60);
    game.run(1);
    game.tap("LDBattleReportFrame", "ExitBtn");
    EXPECT_TRUE(game.enter(State_GuildWarWorld));
}
