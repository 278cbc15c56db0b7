// The war of two powers at the server, from the choice of a side to what an attack brings.
#include "Classes/Logic/PowerWar/Player_PowerWar.h"
#include "Classes/UI/Alliance/ConsortiaBattleReportFrame.h"
#include "Classes/UI/Alliance/ConsortiaBattleWatchFrame.h"
#include "tests/Logic/Fight.h"

using sample::Message;

namespace {

struct PowerWar : Fight {
    void SetUp() override {
        constexpr i64 Hour = 3600;
        const i64 begun = time(nullptr) / Hour * Hour + 60;
        game.server->now = [this, begun, first = time(nullptr)] { return begun + later + time(nullptr) - first; };
        Fight::SetUp();
        for (const Message& troops : game.server->greeting(game.server->player()->user, {"troops"}))
            game.receive(troops);
        ask();
        ASSERT_EQ(war()->GetStage(), PowerWar_Enrolling);
    }
    void ask() {
        RequestPWInfo();
        game.run(0.5f);
    }
    void choose(u8 side) {
        RequestPWApply(side);
        game.run(0.5f);
    }
    static Player_PowerWar* war() { return Player_PowerWar::m_pThis; }
    i64 later = 0;
};

}  // namespace

TEST_F(PowerWar, AChangeOfSidesIsPaidAndOnlyInTime) {
    game.player()["credit"] = 70;
    choose(1);
    EXPECT_EQ(std::pair(war()->GetCamp(), game.player()["credit"].asInt()), std::pair(1, 70));
    choose(2);
    EXPECT_EQ(std::pair(war()->GetCamp(), game.player()["credit"].asInt()), std::pair(2, 20));
    choose(1);
    EXPECT_EQ(std::pair(war()->GetCamp(), game.player()["credit"].asInt()), std::pair(2, 20)) << "he can't pay";
    later = 900;
    game.player()["credit"] = 70;
    choose(1);
    EXPECT_EQ(war()->GetStage(), PowerWar_Running);
    EXPECT_EQ(std::pair(war()->GetCamp(), game.player()["credit"].asInt()), std::pair(2, 70));
}

TEST_F(PowerWar, AWonAttackCountsForHisSide) {
    constexpr i64 Weakest = 9001;  // on the first side
    choose(2);
    later = 900;
    ask();
    ASSERT_TRUE(player->CheckBattle());
    war()->AttackPW(Weakest, false);
    ASSERT_TRUE(game.enter(State_AttackCityType30));
    ASSERT_TRUE(game.runUntil([] { return ConsortiaBattleWatchFrame::m_pThis->IsShow(); }));
    game.run(1);
    landing = {33, 60};  // beyond his buildings
    for (int i = 0; i < 300; ++i) {
        int x = edge().x, y = edge().y;
        ConsortiaBattleWatchFrame::m_pThis->SendSoldier(&x, &y);
    }
    ASSERT_TRUE(game.runUntil([] { return ConsortiaBattleReportFrame::m_pThis->IsShow(); }));
    EXPECT_EQ(war()->GetInfo().grade, 3u);
    const int points = war()->GetBattle().points;
    EXPECT_EQ(game.server->state["powerWar"]["scores"]["2"].asInt(), points);
    EXPECT_EQ(game.text("ConsortiaBattleReportFrame", "CanvasCenter.CanvasIntegra.LabelNum"),
              "+" + std::to_string(points));
    game.tap("ConsortiaBattleReportFrame", "ExitBtn");
    ASSERT_TRUE(game.enter(State_HomeCity));
    war()->AttackPW(Weakest, false);
    game.run(1);
    EXPECT_EQ(Game::state(), State_HomeCity) << "he has left his castle";
}
