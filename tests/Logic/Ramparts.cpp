// The Ramparts, from their stages to the box.
#include "Classes/DBC/StaticDB_TowerDefence.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Battle/Player_BattleStatic.h"
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/Logic/Ramparts/TowerDefenceInterface.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/TowerDefenceScene.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Hero/HeroNewPreferenceFrame.h"
#include "Classes/UI/Ramparts/TowerDefenceFrame.h"
#include "battle/TowerDefenceProcessor.h"
#include "sample/server/SlowLine.h"
#include "tests/support/Line.h"

namespace {

// Drives a complete game through its screens. The helpers build on each other: begin() taps in the
// list that open() has brought up, man() touches the scene that begin() enters, and awaitReport()
// follows once a battle is running.
struct Ramparts : testing::Test {
    void tap(const std::string& screen, std::string_view path) { game.tap(screen, path, 0.7f); }
    bool isShown(const std::string& screen) { return std::ranges::count(game.screens(), screen); }
    void open() {
        game.enterCity();
        game.run(0.5f);
        TowerDefenceFrame::m_pThis->Show(true);
        game.run(1);
    }
    // The assertions here end just this helper, as in any function that a test calls; the test
    // itself goes on after the call.
    void begin() {
        tap(Entry, "CanvsMain.SubListBox[0].ItemCanvas.EnterBtn");
        tap(Entry, "CanvasSelect.CanvasAllUp");
        tap(Entry, "CanvasSelect.CanvasStart");
        ASSERT_TRUE(game.enter(State_TowerDefence));
        game.run(1);
        ASSERT_TRUE(isShown(Battle));
    }
    // Puts a hero at each site, while there are heroes left.
    void man(float pause = 0.3f) {
        for (const auto& [id, site] : *StaticDB::GetTowerDefenceInfos(1, T_TowerDefenceNodeInfo::Sites)) {
            // Fetched anew for each site, so that no pointer to the scene is kept while the game
            // runs between two touches.
            TowerDefenceScene* scene = SceneManager::GetInstance()->GetTowerDefenceScene();
            const engine::Point at = scene->GetPathPoint(site.PosX, site.PosY);
            scene->MapTouched(0, int(at.x), int(at.y), nullptr);
            // With a pause of 0 no frame passes between the touches, so all the sites are touched
            // in the state in which the game was left.
            if (pause > 0) game.run(pause);
        }
    }
    // Gives false when the report hasn't come before the waiting ends, so callers have to assert
    // it.
    bool awaitReport() {
        return game.runUntil([this] { return isShown(Report); });
    }
    // The player's list counts stages from 0 and the tables count from 1: entry 0 here is stage 1
    // in GetTowerDefence(1).
    const TowerDefenceStage& stage() { return Player_GameSystem::m_pThis->GetTDStages()[0]; }

    Game game;
    static constexpr const char *Entry = "TowerDefenceFrame", *Battle = "TDBattleFrame",
                                *Report = "TDBattleReportFrame";
};

}  // namespace

TEST_F(Ramparts, ANewcomerHoldsTheFirstStageAndOpensItsBoxOnce) {
    open();
    begin();
    man();
    EXPECT_GT(TowerDefenceProcessor::Instance()->GetBattleTimeMS(), 0);
    // The first answer to this message gets lost, and the report has to come all the same once the
    // silence is over.
    loseFirstAnswer(game, 1019);
    outlastSilence(game);
    ASSERT_TRUE(awaitReport());
    EXPECT_TRUE(game.control(Report, "ExitBtn")->isVisible()) << "it wasn't held";
    EXPECT_NE(game.control(Report, "CanvasWinFlag")->getEffectTag(3), -1) << "three stars beside the banner";
    EXPECT_EQ(game.text(Report, "CanvasCenter.LabelNum"), "x1");
    EXPECT_FALSE(Player_BattleStatic::m_pThis->GetOwn().empty()) << "what his heroes did";
    tap(Report, "ExitBtn");
    EXPECT_EQ(Game::state(), State_HomeCity);
    game.run(1);
    ASSERT_TRUE(isShown(Entry)) << testing::PrintToString(game.screens());
    // The reward is 1 while the box waits and -1 after it was opened; a stage that was lost stays
    // at 0.
    EXPECT_EQ(stage().reward, 1);
    EXPECT_GT(stage().rank, 0u);

    // GiftList begins with a pair: the item, then how many of it the box holds.
    const int item = StaticDB::GetTowerDefence(1)->GiftList[0], count = StaticDB::GetTowerDefence(1)->GiftList[1];
    const int held = CItemMgr::m_pThis->GetItemNumByID(item);
    // With answers a second late, and without the pause that the fixture's tap() makes, the second
    // tap comes before the first one is answered.
    sample::SlowLine::seconds = 1;
    const char* box = "CanvsMain.SubListBox[0].ItemCanvas.BoxImage";
    game.tap(Entry, box);
    game.tap(Entry, box);  // an impatient second tap
    game.run(4);
    // The delay is shared by the whole program, so it has to be reset or later tests would run
    // with it.
    sample::SlowLine::seconds = 0;
    // One gift exactly: if the box held 5, a box that opened twice would leave held + 10.
    EXPECT_EQ(CItemMgr::m_pThis->GetItemNumByID(item), held + count);
    EXPECT_EQ(stage().reward, -1);

    // The processor is a single instance that outlives a battle, so the time of the battle just
    // won must not show up in the next one.
    TowerDefenceInterface::Instance()->TowerDefenceBattle(1);
    EXPECT_EQ(TowerDefenceProcessor::Instance()->GetBattleTimeMS(), 0u) << "the next battle announces no wave";
}

TEST_F(Ramparts, WithoutHeroesTheMonstersGetThroughAndNothingIsWon) {
    open();
    begin();
    ASSERT_TRUE(awaitReport());
    // This button appears on the report of a stage that was held, so its absence means defeat.
    EXPECT_FALSE(game.control(Report, "ExitBtn")->isVisible());
    EXPECT_EQ(game.text(Report, "CanvasCenter.LabelNum"), "x0");
    EXPECT_EQ(stage().reward, 0);
}

TEST_F(Ramparts, MonstersWalkAColumnBesideTheCellsOfTheirRoad) {
    open();
    begin();
    man();
    TowerDefenceProcessor& battle = *TowerDefenceProcessor::Instance();
    ASSERT_TRUE(game.runUntil([&] { return !battle.GetAttackHeroList().empty(); }));
    // The road lists cells from 1, the area counts them from 0. If the area were 10 cells wide and
    // the road ended at 25, end would be 24: column 4, row 2.
    const int end = StaticDB::GetTowerDefencePath(1, 1)->back() - 1;
    const SceneStage& stage = battle.region.stage;
    const CBaseAreaInfo& area = *stage.GetAreaInfo();
    const Kq_Point_ middle = stage.GetMapPositionByCell(end % area.width, end / area.width, true);
    // Despite its name the target is a position. It lies half a cell further in x and half a cell
    // less in y than the middle: with cells of 64 by 32, (100, 100) becomes (132, 84).
    EXPECT_EQ(static_cast<CBaseSoldier*>(battle.GetAttackHeroList().front())->GetMoveTargetCellId(),
              (Kq_Point_{i16(middle.x + area.cellWidth / 2), i16(middle.y - area.cellHeight / 2)}));
}

TEST_F(Ramparts, TheirSitesTakeNoTouchesDuringANewLogin) {
    open();
    begin();
    loadAnew(game);
    ASSERT_TRUE(SceneManager::GetInstance()->GetTowerDefenceScene());
    // Nothing is checked after these touches; the test is that the game survives them and still
    // reaches the city.
    man(0);
    game.enterCity();
}

TEST_F(Ramparts, AGroupThatIsChangedIsListedAnew) {
    constexpr const char* Groups = "HeroNewPreferenceFrame";
    const auto change = [&](std::initializer_list<const char*> heroes) {
        tap(Entry, "CanvasSelect.ButtonSetup");
        for (const char* hero : heroes) tap(Groups, hero);
        HeroNewPreferenceFrame::m_pThis->Close(false);
        game.run(0.5f);
    };
    const auto isListed = [&](const char* cell) {
        return game.control(Entry, std::string("CanvasSelect.HeroListBox[0].") + cell)->isVisible();
    };
    open();
    tap(Entry, "CanvsMain.SubListBox[0].ItemCanvas.EnterBtn");
    // Two heroes fill the first two cells, so the third one has to stay hidden once the group is
    // picked.
    change({"#CanvasHeroes.ListBox[0].CanvasCell1", "#CanvasHeroes.ListBox[0].CanvasCell2"});
    tap(Entry, "CanvasSelect.PreferBtn");
    tap(Entry, "#PreferList.List[1].CanvasCell1");
    EXPECT_TRUE(isListed("CanvasCell2"));
    EXPECT_FALSE(isListed("CanvasCell3"));
    // Removing the first hero moves the other one up. A list that wasn't refreshed would still
    // show the second cell.
    change({"CanvasMain.CanvasChoose.ListBox[0].CanvasCell1"});
    EXPECT_TRUE(isListed("CanvasCell1"));
    EXPECT_FALSE(isListed("CanvasCell2"));
}

TEST_F(Ramparts, WhoLeavesBeforeTheFightSeesNoReport) {
    open();
    begin();
    tap(Battle, "CanvasCenter.BtnEndBattle");
    // Long enough for a report to appear, if one were going to.
    game.run(3);
    EXPECT_EQ(Game::state(), State_HomeCity);
    EXPECT_TRUE(isShown(Entry));
    EXPECT_FALSE(isShown(Report));
    EXPECT_NE(game.player()["texts"]["24.1"].asString(), "") << "his heroes aren't kept";
}
