// The Stairs, from the line-up to the reward.
#include "Classes/DBC/StaticDB_CampDungen.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/CampDungeon/CampTeams.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/scene/Bubble.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/CampDungeon/CampBattleFrame.h"
#include "Classes/UI/CampDungeon/CampDungeonFrame.h"
#include "sample/server/Purse.h"
#include "tests/Logic/Fight.h"
#include "tests/support/Heroes.h"
#include "uitoolkit/D_Control.h"

namespace {

struct Stairs : Fight {
    // A player with a small city and four heroes. The JSON is filled before Fight::SetUp, and the
    // server's player is asked for only after it.
    void SetUp() override {
        Json::Value& player = game.player();
        int place = 0;
        for (int base : {1, 6, 80}) {  // the centre, a storage and the Hall of Banners
            Json::Value& building = player["buildings"].append(Json::objectValue);
            building["id"] = ++place;
            building["base"] = base;
            building["level"] = 5;
            building["x"] = building["y"] = 30 + 8 * place;
        }
        for (int mark : {1, 4, 6, 7}) addHero(player, 10 * mark + 7, 200'000);
        Fight::SetUp();
        sample::Client& client = *game.server->player();
        sample::change(client, sample::Money, -sample::amount(client, sample::Money));  // makes room for rewards
        game.run(0.5f);
    }
    Game& open() {
        CampDungeonFrame::m_pThis->Show();
        game.run(0.5f);
        return game;
    }
    // Sends the heroes one by one to cell 10, 40 and then waits up to 200 seconds for the report.
    // A failed ASSERT only leaves this method, so callers wrap it in ASSERT_NO_FATAL_FAILURE;
    // without that the test would go on after a fight that never ended.
    void fight(int heroes) {
        while (heroes--) {
            const Kq_Point_ at = SceneBattleProcessor::Instance()->region.stage.GetMapPositionByCell(10, 40, true);
            int x = at.x, y = at.y;
            EXPECT_TRUE(CampBattleFrame::m_pThis->SendSoldier(&x, &y));
            game.run(0.2f);
        }
        for (int seconds = 0; seconds < 200 && !isShown("CampBattleReportFrame"); ++seconds) game.run(1);
        ASSERT_TRUE(isShown("CampBattleReportFrame"));
    }
    void tap(const std::string& screen, std::string_view path) { game.tap(screen, path, 0.5f); }
    bool isShown(const std::string& screen) { return std::ranges::count(game.screens(), screen); }
    // The floor to be attacked next: 1 at first, and one more when that floor is won.
    int next(E_CampTower tower = CampTower_Plain) { return Player_Camp::m_pThis->GetAttackCampDungeonId(tower); }
};

}  // namespace

// With no team chosen, the attack button leaves the player where he is. The automatic choice then
// takes all four heroes of SetUp, and the win moves the next floor from 1 to 2 and pays the first
// reward.
TEST_F(Stairs, AFloorIsClearedByTheLineUpThatWasChosen) {
    open();
    tap("CampDungeonFrame", "AttackBtn");
    EXPECT_TRUE(isShown("CampDungeonFrame")) << "nobody was chosen yet";
    tap("CampDungeonFrame", "TeamSetCanvas.TeamCanvas");
    tap("HeroTeamSettingTabForm", "CanvasMain.#CanvasLeft.ButtonAuto");
    tap("HeroTeamSettingTabForm", "FormBaseMain.ButtonClose");
    EXPECT_EQ(CampTeams(CampTower_Plain).Current().size(), 4u);

    const int money = player->GetMoney(),
              reward = StaticDB::GetCampDungeonInfo(CampTower_Plain, 1)->firstRewards[0].amount;
    tap("CampDungeonFrame", "AttackBtn");
    game.run(3);
    ASSERT_EQ(Game::state(), State_CampDungeon);
    EXPECT_TRUE(isShown("CampBattleFrame"));
    ASSERT_NO_FATAL_FAILURE(fight(4));
    EXPECT_EQ(next(), 2);
    EXPECT_EQ(player->GetMoney(), money + reward);
    tap("CampBattleReportFrame", "ExitBtn");
    EXPECT_EQ(Game::state(), State_HomeCity);
    EXPECT_TRUE(isShown("CampDungeonFrame"));
    EXPECT_EQ(Player_Camp::m_pThis->GetDailyRewards().size(), 2u) << "and the camp finds something";
    tap("CampDungeonFrame", "RankBtn");
    EXPECT_EQ(game.text("CampRankNewFrame", "CanvasMain.CanvasListBox.CanvasSelfCell.LabelValue1"), "1");

    constexpr int Slow = 999'000;
    // A reference into the server's own data: the slow time is put there, and after the second
    // fight the same place holds the new one. Floor 1 is below the next one by now, so winning it
    // again betters the time and next stays at 2.
    Json::Value& best = game.player()["towers"]["times"][0];
    best = Slow;
    my<Player_ModeBattles>()->AttackCampDungeon(1);
    game.run(3);
    ASSERT_NO_FATAL_FAILURE(fight(4));
    EXPECT_LT(best.asInt(), Slow) << "the floor was cleared faster";
    EXPECT_EQ(next(), 2);
}

// The ground floor is number 0, and next is set back to it by hand. The win brings three threads:
// the two of each won battle and one more.
TEST_F(Stairs, TheGroundFloorPaysWhomTheGuideLeadsThere) {
    constexpr const char* Thread = "2601";
    constexpr int OfEachWonBattle = 2;
    game.player()["towers"]["next"][0] = 0;
    CampTeams(CampTower_Plain).Save({1, 2, 3, 4});
    my<Player_ModeBattles>()->AttackCampDungeon(0);
    game.run(3);
    ASSERT_EQ(Game::state(), State_CampDungeon);
    ASSERT_NO_FATAL_FAILURE(fight(4));
    EXPECT_EQ(next(), 1);
    EXPECT_EQ(game.player()["items"][Thread], OfEachWonBattle + 1);
    EXPECT_EQ(Player_Camp::m_pThis->GetDailyRewards().size(), 2u) << "and the camp finds something";
}

// He goes before a single hero is sent out. The next floor stays 1, and the saved team can attack
// again with nothing to be chosen anew.
TEST_F(Stairs, WhoeverLeavesBeforeTheFightLosesNothing) {
    CampTeams(CampTower_Plain).Save({1, 2});
    open();
    tap("CampDungeonFrame", "AttackBtn");
    game.run(3);
    ASSERT_EQ(Game::state(), State_CampDungeon);
    tap("CampBattleFrame", "CanvasCenter.BtnEndBattle");
    EXPECT_EQ(Game::state(), State_HomeCity);
    EXPECT_EQ(next(), 1);
    tap("CampDungeonFrame", "AttackBtn");
    game.run(3);
    EXPECT_EQ(Game::state(), State_CampDungeon) << "he may try again at once";
}

TEST_F(Stairs, WhoeverFallsStaysInTheRowEvenIfHeWasLent) {
    CampTeams(CampTower_Plain).Save({1, 2});
    open();
    tap("CampDungeonFrame", "AttackBtn");
    game.run(3);
    ASSERT_EQ(Game::state(), State_CampDungeon);
    EXPECT_TRUE(game.player()["fight"]["spared"].asBool()) << "the server doesn't bury him either";
    EXPECT_EQ(game.player()["fight"]["team"].size(), my<Player_Battle>()->GetBattleHeroes().size());
    const int fallen = my<Player_Battle>()->GetBattleHeroes()[0]->id;
    // extract takes the hero out of the list without destroying him, and lent keeps him until he
    // is put back below. HeroDead must then find his row without the list's help, as with a hero
    // who was only lent.
    auto lent = player->GetHeroList().extract(fallen);
    CampBattleFrame::m_pThis->HeroDead(fallen);
    const auto isDead = [&](const char* row) { return game.control("CampBattleFrame", row)->isVisible(); };
    // He is first among the battle's heroes but stands in the second row here, so the mark must go
    // by his id and not by his place.
    EXPECT_FALSE(isDead("CanvasSoldier.ListBoxSoldier[0].CanvasCell1.ItemCanvas.ImgDead"));
    EXPECT_TRUE(isDead("CanvasSoldier.ListBoxSoldier[1].CanvasCell1.ItemCanvas.ImgDead"));
    player->GetHeroList().insert(std::move(lent));
}

TEST_F(Stairs, TheGroundFloorIsTheGuidesAlone) {
    const auto attack = [&](int floor) {
        my<Player_ModeBattles>()->AttackCampDungeon(floor);
        game.run(3);
        return Game::state();
    };
    CampTeams(CampTower_Plain).Choose(0);
    open();
    tap("CampDungeonFrame", "TeamSetCanvas.TeamCanvas");
    tap("HeroTeamSettingTabForm", "CanvasMain.#CanvasLeft.ButtonAuto");
    tap("HeroTeamSettingTabForm", "FormBaseMain.ButtonClose");
    // The high floor comes first: it has to be refused while the game is still in the city, or the
    // state would tell nothing. Floor 7 is above next, which is 1; floor 0 is let in although it
    // is below.
    EXPECT_EQ(attack(7), State_HomeCity) << "far too high";
    EXPECT_EQ(attack(0), State_CampDungeon);
    EXPECT_EQ(GetDungePlayer()->GetUserId(), 0);
    EXPECT_EQ(next(), 1);
}

TEST_F(Stairs, WhatTheCampHasFoundIsTakenOnce) {
    game.server->player()->player()["towers"]["next"][0] = 7;
    game.run(1);
    // A copy, as the client's list is empty once the find is taken and the amounts are still
    // compared after that.
    const std::vector<RewardResInfo> found = Player_Camp::m_pThis->GetDailyRewards();
    ASSERT_EQ(found.size(), 2u);
    Json::Value starlight;
    // Kind, id and amount: these 25 are added to the player's credit when the find is taken.
    for (int part : {10, 0, 25}) starlight.append(part);
    game.player()["towers"]["found"].append(starlight);  // as on each fifth floor
    const int credit = game.player()["credit"].asInt();
    const int money = player->GetMoney(), items = CItemMgr::m_pThis->GetItemNumByID(found[0].id);
    D_Canvas* sign = Bubble::Find(player->GetBuildingByType(Building_HeroCamp)->node, Bubble_Collect);
    ASSERT_TRUE(sign && sign->isVisible());
    sign->Get<D_Image>("CollectImg")->TriggerClick();
    game.run(0.5f);
    tap("AlertSimpleItemFrame", "CanvasBaseMain.CanvasButtons.ButtonOK");
    EXPECT_EQ(player->GetMoney(), money + found[1].amount);
    EXPECT_EQ(game.player()["credit"].asInt(), credit + 25);
    EXPECT_EQ(CItemMgr::m_pThis->GetItemNumByID(found[0].id), items + found[0].amount);
    EXPECT_TRUE(Player_Camp::m_pThis->GetDailyRewards().empty());
    game.run(2);
    EXPECT_TRUE(Player_Camp::m_pThis->GetDailyRewards().empty()) << "until tomorrow";
}

// The tabs of the battle hall share their cards.
TEST_F(Stairs, TheNextFloorStandsOnNoOtherModesCard) {
    // Closes the frame, shows it anew on the tab and reads the label at the same path. The
    // seasons' tab goes first and must leave a text there, so the second look proves that the
    // battles' tab writes its own over it.
    const auto progress = [&](BattleEntraceTab tab) {
        BattleEntraceFrame::m_pThis->Close(false);
        game.run(1);
        BattleEntraceFrame::m_pThis->Show(tab, false);
        game.run(1);
        return game.text("BattleEntraceFrame",
                         "#ListActivity[1].CanvasCell1.CanvsTow.CanvasActivity2.CanvasCschedule.Label");
    };
    EXPECT_NE(progress(EntraceTab_Seasons), "");
    EXPECT_EQ(progress(EntraceTab_Battles), "Easy L0") << "no trial was won yet";
}
