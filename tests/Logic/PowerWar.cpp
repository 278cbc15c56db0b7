// The War of the camps at the server, from the choice of a side to what an attack brings.
#include "Classes/Logic/PowerWar/Player_PowerWar.h"
#include "Classes/Net/NetCenter/ChatHandler.h"
#include "Classes/UI/Alliance/ConsortiaBattleReportFrame.h"
#include "Classes/UI/Alliance/ConsortiaBattleWatchFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Common/OpenScreen.h"
#include "Classes/UI/PowerWar/PW_MainFrame.h"
#include "Classes/UI/PowerWar/PW_RankFrame.h"
#include "Classes/UI/PowerWar/PW_SelFrame.h"
#include "Classes/UI/PowerWar/PW_VsFrame.h"
#include "tests/Logic/Fight.h"
#include "tests/support/Line.h"
#include "uitoolkit/D_Control.h"

using sample::Message;

namespace {

struct PowerWar : Fight {
    static constexpr i64 Fighting = 540;
    // The clock stands still between the phases. This early in the fighting, no castle has fallen by chance yet.
    void SetUp() override {
        constexpr i64 Hour = 3600;
        game.server->now = [this] { return Hour * 480'012 + 60 + later; };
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
    void openChoice() {
        OpenScreen("PW_MainFrame");
        ASSERT_TRUE(game.runUntil([] { return PW_VsFrame::m_pThis->IsShow(); }));
        game.run(2);  // the sides' entrance has played
    }
    void lookAtACastle() {  // a castle of the other side, in the middle of the war
        choose(1);
        later = Fighting;
        ask();
        OpenScreen("PW_MainFrame");
        game.tap("PW_MainFrame", "#R.A1");
        ASSERT_TRUE(game.runUntil([] { return PW_SelFrame::m_pThis->IsShow(); }));
    }
    Json::Value& mine() { return game.server->state["powerWar"]["users"][game.server->player()->user]; }
    static Player_PowerWar* war() { return Player_PowerWar::m_pThis; }
    i64 later = 0;
};

}  // namespace

TEST_F(PowerWar, AChangeOfSidesIsPaidAndOnlyInTime) {
    game.player()["credit"] = 170;
    choose(1);
    EXPECT_EQ(std::pair(war()->GetCamp(), game.player()["credit"].asInt()), std::pair(1, 170));
    const int price = war()->GetChangePrice();
    choose(2);
    EXPECT_EQ(std::pair(war()->GetCamp(), game.player()["credit"].asInt()), std::pair(2, 170 - price));
    EXPECT_GT(war()->GetChangePrice(), price);
    choose(1);
    EXPECT_EQ(std::pair(war()->GetCamp(), game.player()["credit"].asInt()), std::pair(2, 170 - price))
        << "he can't pay";
    later = Fighting;
    game.player()["credit"] = 1000;
    choose(1);
    EXPECT_EQ(war()->GetStage(), PowerWar_Running);
    EXPECT_EQ(std::pair(war()->GetCamp(), game.player()["credit"].asInt()), std::pair(2, 1000));
}

// By touches: the choice of a side, a castle, and what a victory brings.
TEST_F(PowerWar, AWonAttackCountsForHisSide) {
    openChoice();
    game.tap("PW_VsFrame", "#D_R.Btn");
    ASSERT_TRUE(game.runUntil([] { return war()->GetCamp() == 2; }));
    EXPECT_FALSE(game.control("PW_VsFrame", "#D_R.Btn")->IsTouchEnable());
    later = Fighting;
    ASSERT_TRUE(game.runUntil([] { return !PW_VsFrame::m_pThis->IsShow(); })) << "he is told of the new stage";
    ASSERT_TRUE(PW_MainFrame::m_pThis->IsShow());
    EXPECT_FALSE(game.control("PW_MainFrame", "#R.A9")->IsTouchEnable()) << "his own side's";
    game.tap("PW_MainFrame", "#L.A9");
    ASSERT_TRUE(game.runUntil([] { return PW_SelFrame::m_pThis->IsShow(); }));
    ASSERT_TRUE(player->CheckBattle());
    giveRelics();
    game.tap("PW_SelFrame", "#Players.b1");
    const std::string beaten = game.text("PW_SelFrame", "#Players.b1.Name");
    game.tap("PW_SelFrame", "#Btn");
    ASSERT_TRUE(game.enter(State_PowerWar));
    ASSERT_TRUE(game.runUntil([] { return ConsortiaBattleWatchFrame::m_pThis->IsShow(); }));
    game.run(1);
    const MSG_RESP_POWERWAR_BATTLE battle = war()->GetBattle();
    landing = {33, 60};  // beyond the city's buildings
    for (int i = 0; i < 300; ++i) {
        int x = edge().x, y = edge().y;
        ConsortiaBattleWatchFrame::m_pThis->SendSoldier(&x, &y);
    }
    expectTheirRelics();
    ASSERT_TRUE(game.runUntil([] { return ConsortiaBattleReportFrame::m_pThis->IsShow(); }));
    EXPECT_EQ(war()->GetInfo().grade, 3u);
    EXPECT_EQ(mine()["points"].asInt(), battle.points);
    EXPECT_EQ(game.text("ConsortiaBattleReportFrame", "CanvasCenter.CanvasIntegra.LabelNum"),
              "+" + std::to_string(battle.points));
    game.receive(Message(4462, 32).set<u8>(16, 1).set<u8>(17, 1).set<u32>(24, 99));
    EXPECT_EQ(war()->GetInfo().grade, 3u) << "a repeated result";
    game.tap("ConsortiaBattleReportFrame", "ExitBtn");
    ASSERT_TRUE(game.enter(State_HomeCity));
    game.run(1);
    ASSERT_TRUE(PW_SelFrame::m_pThis->IsShow()) << "others still hold the castle";
    EXPECT_NE(game.text("PW_SelFrame", "#Players.b1.Name"), beaten);
    game.tap("PW_SelFrame", "Close");
    EXPECT_TRUE(PW_MainFrame::m_pThis->IsShow());
    EXPECT_EQ(war()->GetAttacksLeft(), Player_PowerWar::GetMostAttacks() - 1);
    war()->AttackPW(battle.user, false);
    game.run(1);
    EXPECT_EQ(Game::state(), State_HomeCity) << "he has left his castle";
}

TEST_F(PowerWar, ItsScreensFollowTheWarAndTheLogin) {
    choose(1);
    later = Fighting;
    ask();
    for (int login = 0; login < 2; ++login) {
        OpenScreen("PW_MainFrame");
        game.tap("PW_MainFrame", "Rank");
        ASSERT_TRUE(game.runUntil([&] { return game.control("PW_RankFrame", "Base.CanvasMain.L")->isVisible(); }));
        PW_RankFrame::m_pThis->Close(false);
        game.tap("PW_MainFrame", "#R.A1");
        ASSERT_TRUE(game.runUntil([] { return PW_SelFrame::m_pThis->IsShow(); }));
        if (login) break;
        reconnect(game);
        game.run(1);
    }
    later = 3400;
    ASSERT_TRUE(game.runUntil([] { return war()->GetStage() == PowerWar_Over; }));
    game.run(0.5f);
    EXPECT_TRUE(PW_SelFrame::m_pThis->IsShow()) << "it only takes no attack any more";
    game.tap("PW_SelFrame", "Close");
    game.run(0.5f);
    EXPECT_FALSE(PW_SelFrame::m_pThis->IsShow() || PW_MainFrame::m_pThis->IsShow());
}

// A second tap would ask for a change of sides, which costs money.
TEST_F(PowerWar, NobodyChoosesTwiceBeforeTheAnswer) {
    openChoice();
    game.server->answer(4452, nullptr);
    game.tap("PW_VsFrame", "#D_L.Btn");
    EXPECT_FALSE(game.control("PW_VsFrame", "#D_R.Btn")->IsTouchEnable());
}

TEST_F(PowerWar, BeginsAlsoUnderAnOpenWindow) {
    openChoice();
    game.tap("PW_VsFrame", "Rank");
    ASSERT_TRUE(game.runUntil([] { return PW_RankFrame::m_pThis->IsShow(); }));
    later = Fighting;
    ASSERT_TRUE(game.runUntil([] { return war()->GetStage() == PowerWar_Running; }));
    PW_RankFrame::m_pThis->Close(false);
    EXPECT_TRUE(PW_MainFrame::m_pThis->IsShow());
    EXPECT_FALSE(PW_VsFrame::m_pThis->IsShow());
}

TEST_F(PowerWar, WhoeverLeavesABattleAfterTheWarIsAtHome) {
    for (const auto& [time, stage] : {std::pair(3400, PowerWar_Over), {3600, PowerWar_Enrolling}}) {
        SCOPED_TRACE(stage);
        later = 0;
        ask();
        ASSERT_NO_FATAL_FAILURE(lookAtACastle());
        game.tap("PW_SelFrame", "#Players.b1");
        game.tap("PW_SelFrame", "#Btn");
        ASSERT_TRUE(game.enter(State_PowerWar));
        ASSERT_TRUE(game.runUntil([] { return ConsortiaBattleWatchFrame::m_pThis->IsShow(); }));
        game.run(1);
        later = time;
        ASSERT_TRUE(game.runUntil([stage] { return war()->GetStage() == stage; }));
        game.tap("ConsortiaBattleWatchFrame", "CanvasCenter.BtnEndBattle");
        ASSERT_TRUE(game.enter(State_HomeCity));
        EXPECT_TRUE(game.runUntil([] { return GameFrame::m_pThis->IsShow(); }));
        EXPECT_FALSE(PW_MainFrame::m_pThis->IsShow());
    }
}

// The last page of opponents becomes empty while the player looks at it.
TEST_F(PowerWar, AnEmptyPageLeadsBackAndAnEmptyCastleIsLeft) {
    ASSERT_NO_FATAL_FAILURE(lookAtACastle());
    game.sent();
    const auto page = [](u8 page, u8 all) {
        return Message(4455, 504).set<u8>(16, 1).set<u8>(17, page).set<u8>(18, all);
    };
    game.receive(page(1, 10));
    EXPECT_EQ(std::ranges::count(game.sent(), 4454), 1);
    game.run(0.5f);
    EXPECT_TRUE(PW_SelFrame::m_pThis->IsShow());
    game.receive(page(0, 0));
    EXPECT_FALSE(PW_SelFrame::m_pThis->IsShow());
    EXPECT_TRUE(PW_MainFrame::m_pThis->IsShow());
}

TEST_F(PowerWar, ALateAnswerDoesNotReopenACastle) {
    ASSERT_NO_FATAL_FAILURE(lookAtACastle());
    RequestPWEnterCastle(1, 0);
    PW_SelFrame::m_pThis->Close(false);
    game.run(1);
    EXPECT_FALSE(PW_SelFrame::m_pThis->IsShow());
}

TEST_F(PowerWar, EachSideTalksByItself) {
    choose(1);
    const auto heard = [&](int channel) {
        game.requests();
        RequestChat(channel, "To the bridge!", 0, 0);
        game.run(0.5f);
        return game.server->state["chats"][std::to_string(channel)]["count"].asInt();
    };
    EXPECT_EQ(heard(11), 1);
    EXPECT_EQ(heard(12), 0);
}
