// Battles as a player fights them: by touches alone, from the Fight button to the loot.
#include "Classes/UI/Campaign/Campaign.h"
#include "Classes/DBC/StaticDB_Dungen.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Logic/scene/BattleScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/BattleNoticeFrame.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "battle/SceneBattleProcessor.h"
#include "map/NormalMap.h"
#include "sample/server/Purse.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Canvas.h"

namespace {

constexpr const char* Barracks = "3";
constexpr const char* Militia = "1";
constexpr const char* Rewards = "CanvasCenter.CanvasRes.";

struct BattlesByTouch : testing::Test {
    void enter() {
        game.player()["troops"][Barracks]["ready"][Militia] = 60;
        game.player()["protected"] = 0;
        ASSERT_NO_FATAL_FAILURE(game.enterCity());
        game.run(0.5f);
    }
    void tap(const std::string& screen, std::string_view path) {
        ASSERT_NO_FATAL_FAILURE(game.tap(screen, path));
        game.run(0.6f);
    }
    bool isShown(const std::string& screen) { return std::ranges::count(game.screens(), screen) > 0; }
    int number(const std::string& screen, const std::string& path) { return std::stoi(game.text(screen, path)); }

    // A first tap chooses a card, a second one enters its mode.
    void openMode(const std::string& card) {
        tap("MainUIStyle1", "#AttackImg");
        for (int taps = 0; taps < 2; ++taps) tap("BattleEntraceFrame", "#ListActivity[0]." + card + ".CanvsOne");
    }
    void openChapter() {
        openMode("CanvasCell1");
        tap("DungenMainNewFrame", "CanvasMain.ListBox[0].CanvasCell1");
        ASSERT_TRUE(isShown("DungenMapNewFrame"));
    }

    // In the middle of the window, on ground where troops can land.
    engine::Point landing() {
        BattleScene* scene = SceneManager::GetInstance()->GetBattleScene();
        for (int y = 4; y < 90; ++y)
            for (int x = 4; x < 90; ++x) {
                const engine::Point at = scene->GetMapLayer()->GetScenePoint(x, y);
                const bool isFree = at.x > 300 && at.x < 900 && at.y > 200 && at.y < 520;
                if (isFree && !scene->GetCellValue(x, y)) return at;
            }
        return {};
    }
    void fight(E_Game_State battle) {
        ASSERT_TRUE(game.enter(battle));
        ASSERT_TRUE(game.runUntil([] { return !InterludeFrame::m_pThis->IsShow(); }));
        const engine::Point at = landing();
        ASSERT_NE(at, engine::Point());
        for (int taps = 0; taps < 70 && !BattleFrame::m_pThis->CheckUnPlaceSolfier(); ++taps) {
            game.tap(at);
            game.run(0.1f);
        }
        EXPECT_TRUE(BattleFrame::m_pThis->CheckUnPlaceSolfier()) << "all have been sent";
        ASSERT_TRUE(game.runUntil([this] { return isShown("BattleReportFrame"); }));
        game.run(1);
    }

    Game game;
    Player* player = my<Player>();
};

}  // namespace

TEST_F(BattlesByTouch, AStageIsPlayedFromTheButtonToTheLoot) {
    ASSERT_NO_FATAL_FAILURE(enter());
    ASSERT_NO_FATAL_FAILURE(openChapter());
    const int money = player->GetMoney(), attempts = player->GetEctypeNum();
    ASSERT_NO_FATAL_FAILURE(tap("DungenMapNewFrame", "CanvasButtons.ButtonBattle"));
    ASSERT_NO_FATAL_FAILURE(fight(State_DungeonSideBattle));
    EXPECT_EQ(player->GetDungensStar(1), 3);
    const int won = number("BattleReportFrame", std::string(Rewards) + "CanvasMoney.LabelNum");
    EXPECT_EQ(won, int(StaticDB::GetDungenInfo(1)->Gold));
    EXPECT_EQ(player->GetMoney(), money + won);
    EXPECT_EQ(player->GetEctypeNum(), attempts - 1);

    ASSERT_NO_FATAL_FAILURE(tap("BattleReportFrame", "ExitBtn"));
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    ASSERT_TRUE(isShown("DungenMapNewFrame"));
    EXPECT_EQ(game.text("DungenMapNewFrame", "CanvasInfo.LabelStage"), StaticDB::GetDungenInfo(2)->GetName())
        << "the next stage is offered";
}

TEST_F(BattlesByTouch, AHeldFingerSendsOneAfterTheOther) {
    ASSERT_NO_FATAL_FAILURE(enter());
    ASSERT_NO_FATAL_FAILURE(openChapter());
    ASSERT_NO_FATAL_FAILURE(tap("DungenMapNewFrame", "CanvasButtons.ButtonBattle"));
    ASSERT_TRUE(game.enter(State_DungeonSideBattle));
    ASSERT_TRUE(game.runUntil([] { return !InterludeFrame::m_pThis->IsShow(); }));
    const auto army = [] { return SceneBattleProcessor::Instance()->policy.GetHumanList(Camp_Attacker).size(); };
    game.press(landing());
    game.run(3);
    game.lift();
    const size_t sent = army();
    EXPECT_GT(sent, 10);
    game.run(1);
    EXPECT_LE(army(), sent);
}

TEST_F(BattlesByTouch, ASweepGivesItsLootAtOnceForThePriceOnItsButton) {
    game.player()["campaign"]["stars"]["1"] = 3;
    ASSERT_NO_FATAL_FAILURE(enter());
    ASSERT_NO_FATAL_FAILURE(openChapter());
    ASSERT_NO_FATAL_FAILURE(tap("DungenMapNewFrame", "#CanvasTowers.1"));
    const int money = player->GetMoney(), attempts = player->GetEctypeNum();
    const int price = number("DungenMapNewFrame", "CanvasButtons.ButtonSweep.Canvas.Label");
    ASSERT_NO_FATAL_FAILURE(tap("DungenMapNewFrame", "CanvasButtons.ButtonSweep"));
    ASSERT_NO_FATAL_FAILURE(tap("HeroTeamSettingForm", "CanvasMain.#CanvasLeft.ButtonAuto"));
    ASSERT_NO_FATAL_FAILURE(tap("HeroTeamSettingForm", "#ButtonBattle"));
    ASSERT_TRUE(game.runUntil([this] { return isShown("BattleReportFrame"); }));
    const int gold = int(StaticDB::GetDungenInfo(1)->Gold);
    EXPECT_EQ(number("BattleReportFrame", std::string(Rewards) + "CanvasMoney.LabelNum"), gold);
    EXPECT_EQ(player->GetMoney(), money - price + gold);

    game.run(1);
    const int five = number("BattleReportFrame", "CleanCanvs.BtnRepeat.NumLabel");
    ASSERT_NO_FATAL_FAILURE(tap("BattleReportFrame", "CleanCanvs.BtnRepeat"));
    EXPECT_EQ(player->GetMoney(), money - price - five + 6 * gold);
    EXPECT_EQ(player->GetEctypeNum(), attempts - 6);
    ASSERT_NO_FATAL_FAILURE(tap("BattleReportFrame", "CleanCanvs.ExitBtn"));
    EXPECT_TRUE(isShown("DungenMapNewFrame"));
}

TEST_F(BattlesByTouch, WhatASweepLacksComesFromThingsAlone) {
    constexpr const char *Supplies = "SupplyResFrame", *Purses = "CanvasMain.CanvasList.ListBox[0].ItemCanvas.";
    game.player()["campaign"]["stars"]["1"] = 3;
    game.player()["items"]["1"] = 1;
    ASSERT_NO_FATAL_FAILURE(enter());
    sample::change(*game.server->player(), sample::Money, -player->GetMoney());
    game.run(0.5f);
    ASSERT_NO_FATAL_FAILURE(openChapter());
    ASSERT_NO_FATAL_FAILURE(tap("DungenMapNewFrame", "#CanvasTowers.1"));
    const int price = number("DungenMapNewFrame", "CanvasButtons.ButtonSweep.Canvas.Label");
    ASSERT_NO_FATAL_FAILURE(tap("DungenMapNewFrame", "CanvasButtons.ButtonSweep"));
    EXPECT_FALSE(game.control(Supplies, std::string(Purses) + "BuyBtn")->isVisible());
    ASSERT_NO_FATAL_FAILURE(tap(Supplies, std::string(Purses) + "MultipleCanvas.BtnUseMultiple"));
    const int money = player->GetMoney();
    ASSERT_NO_FATAL_FAILURE(tap(Supplies, "FormBaseMain.ButtonClose"));
    ASSERT_NO_FATAL_FAILURE(tap("DungenMapNewFrame", "CanvasButtons.ButtonSweep"));
    ASSERT_NO_FATAL_FAILURE(tap("HeroTeamSettingForm", "CanvasMain.#CanvasLeft.ButtonAuto"));
    ASSERT_NO_FATAL_FAILURE(tap("HeroTeamSettingForm", "#ButtonBattle"));
    ASSERT_TRUE(game.runUntil([this] { return isShown("BattleReportFrame"); }));
    EXPECT_EQ(player->GetMoney(), money - price + int(StaticDB::GetDungenInfo(1)->Gold));
}

TEST_F(BattlesByTouch, AttemptsAreBoughtForThePriceOnTheButton) {
    game.player()["campaign"]["left"] = 0;
    game.player()["campaign"]["since"] = Json::Int64(game.server->now());
    ASSERT_NO_FATAL_FAILURE(enter());
    ASSERT_NO_FATAL_FAILURE(openChapter());
    ASSERT_EQ(player->GetEctypeNum(), 0);
    ASSERT_NO_FATAL_FAILURE(tap("DungenMapNewFrame", "CanvasButtons.ButtonBattle"));
    const int credit = player->GetCredit();
    const int price = number("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas.Canvas.NumLabel");
    ASSERT_NO_FATAL_FAILURE(tap("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas"));
    EXPECT_EQ(player->GetEctypeNum(), PlayerBase::GetEctypeMaxNum());
    EXPECT_EQ(player->GetCredit(), credit - price);
    EXPECT_TRUE(isShown("DungenMapNewFrame"));
}

TEST_F(BattlesByTouch, AChallengeBringsItsRewardsOnceADay) {
    constexpr i64 Noon = 20000 * i64(86400) + 43200;
    constexpr const char* First = "#CanvasRandom.CanvasCell1";
    game.server->now = [] { return Noon; };
    for (int stage = 1; stage < 7; ++stage) game.player()["campaign"]["stars"][std::to_string(stage)] = 3;
    ASSERT_NO_FATAL_FAILURE(enter());
    ASSERT_NO_FATAL_FAILURE(openMode("CanvasCell1"));
    ASSERT_NO_FATAL_FAILURE(tap("DungenMainNewFrame", "CanvasMain.Tabs.Tab4"));
    const int attempts = player->GetEctypeNum();
    ASSERT_NO_FATAL_FAILURE(tap("DungenMainNewFrame", First));
    ASSERT_NO_FATAL_FAILURE(fight(State_DungeonSideBattle));
    EXPECT_EQ(number("BattleReportFrame", std::string(Rewards) + "RewardCanvas2.Num"), 3);
    EXPECT_EQ(player->GetEctypeNum(), attempts);
    ASSERT_NO_FATAL_FAILURE(tap("BattleReportFrame", "ExitBtn"));
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    EXPECT_TRUE(game.control("DungenMainNewFrame", std::string(First) + ".LabelTip")->IsVisibleEx());
    game.tap("DungenMainNewFrame", First);
    game.run(1);
    EXPECT_EQ(Game::state(), State_HomeCity);
}

TEST_F(BattlesByTouch, APetGoesAlongWithItsHero) {
    Json::Value& ram = game.player()["pets"]["40001"];
    ram["level"] = 5;
    ram["hero"] = 1;
    ASSERT_NO_FATAL_FAILURE(enter());
    ASSERT_NO_FATAL_FAILURE(openChapter());
    ASSERT_NO_FATAL_FAILURE(tap("DungenMapNewFrame", "CanvasButtons.ButtonBattle"));
    ASSERT_TRUE(game.enter(State_DungeonSideBattle));
    ASSERT_TRUE(game.runUntil([] { return !InterludeFrame::m_pThis->IsShow(); }));
    const engine::Point at = landing();
    const auto& pets = SceneBattleProcessor::Instance()->region.GetPetList();
    for (int taps = 0; taps < 70 && pets.empty(); ++taps) {
        game.tap(at);
        game.run(0.1f);
    }
    ASSERT_EQ(pets.size(), 1u);
    const CBaseObject* pet = pets.front();
    const Kq_Point_ start = pet->getPosition();
    EXPECT_TRUE(pet->GetINode() && pet->GetINode()->isVisible());
    EXPECT_TRUE(game.runUntil([&] { return pets.empty() || pet->getPosition() != start; }));
}

TEST_F(BattlesByTouch, AStrangersCityIsFoundAndRobbed) {
    ASSERT_NO_FATAL_FAILURE(enter());
    ASSERT_NO_FATAL_FAILURE(openMode("CanvasCell2"));
    const int money = player->GetMoney(), price = number("PlunderNewFrame", "#LabelMoney");
    ASSERT_NO_FATAL_FAILURE(tap("PlunderNewFrame", "#ButtonSearch"));
    ASSERT_TRUE(game.enter(State_AttackCity));
    EXPECT_EQ(player->GetMoney(), money - price);
    EXPECT_EQ(game.text("BattleFrame", "CanvasRightTop.LabelName"), GetChoosePlayer()->GetName());
    ASSERT_NO_FATAL_FAILURE(fight(State_AttackCity));
    const int robbed = number("BattleReportFrame", std::string(Rewards) + "CanvasMoney.LabelNum");
    const int bonus = number("BattleReportFrame", std::string(Rewards) + "LabelMoneyAdd");
    EXPECT_GT(robbed, 0);
    EXPECT_EQ(player->GetMoney(), std::min(money - price + robbed + bonus, player->GetMaxMoney())) << "more isn't kept";

    ASSERT_NO_FATAL_FAILURE(tap("BattleReportFrame", "NextCanvs.ExitBtn"));
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    EXPECT_TRUE(isShown("PlunderNewFrame")) << "another one can be looked for";
}

TEST_F(BattlesByTouch, FallenHeroesWakeForThePriceOnTheButton) {
    ASSERT_NO_FATAL_FAILURE(enter());
    int fallen = 0;
    for (const auto& [id, hero] : player->GetHeroList()) {
        if (!hero->GetHeroSiteID()) continue;
        hero->reviveTime = 600;
        for (Json::Value& kept : game.player()["heroes"])
            if (kept["id"].asUInt() == id) kept["revives"] = Json::Int64(game.server->now() + 600);
        ++fallen;
    }
    ASSERT_GT(fallen, 0);
    ASSERT_NO_FATAL_FAILURE(openChapter());
    ASSERT_NO_FATAL_FAILURE(tap("DungenMapNewFrame", "CanvasButtons.ButtonBattle"));
    const int credit = player->GetCredit(), price = number("ReviveHeroFrame", "PopFrame.ReviveCanvs.NumLabel");
    EXPECT_EQ(price, Prices::OfRevivals(fallen));
    ASSERT_NO_FATAL_FAILURE(tap("ReviveHeroFrame", "PopFrame.ReviveCanvs"));
    ASSERT_TRUE(game.enter(State_DungeonSideBattle));
    EXPECT_EQ(player->GetCredit(), credit - price);
    EXPECT_EQ(int(player->GetBattleHeroes().size()), fallen);
}

TEST_F(BattlesByTouch, WhoAttackedIsVisitedFromHisCard) {
    constexpr i64 Neighbour = 9001;
    constexpr const char* Avatar = "CanvasMain.CanvasTop.InfoCanvs.NoticedListBox[0].CanvasCell1.AvatarCanvas";
    ASSERT_NO_FATAL_FAILURE(enter());
    game.receive(sample::Message(1114, 568).set<i32>(4, 1).text(8, 31, "Somebody").set<i64>(48, Neighbour));
    BattleNoticeFrame::m_pThis->Show();
    game.run(0.6f);
    ASSERT_NO_FATAL_FAILURE(tap("BattleNoticeFrame", Avatar));
    const std::string name = game.server->player(std::to_string(Neighbour))["name"].asString();
    EXPECT_EQ(game.text("PlayerSummaryFrame", "#Name"), name);
    ASSERT_NO_FATAL_FAILURE(tap("PlayerSummaryFrame", "#LookCanvas"));
    ASSERT_TRUE(game.enter(State_Visit));
    game.run(1);
    EXPECT_EQ(game.text("VisitFrame", "VisitCanvs.NameLabel"), name);
    EXPECT_FALSE(isShown("BattleFrame")) << "nobody fights";
    ASSERT_NO_FATAL_FAILURE(tap("VisitFrame", "VisitCanvs.CanvasExit"));
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    EXPECT_FALSE(isShown("VisitFrame"));
}
