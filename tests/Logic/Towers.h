// The towers of the pass, played by touches.
#pragma once
#include "Classes/DBC/StaticDB_TDInstance.h"
#include "Classes/Logic/Battle/Player_ModeEntries.h"
#include "Classes/Logic/Towers/Player_TowerDefence.h"
#include "Classes/Logic/scene/NewTDBaseScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/Towers/TowerDefenseMainFrame.h"
#include "tests/support/Game.h"

// Leads through the tower mode in steps that build on one another: open() goes from the city into
// the mode, begin() fills the lineup if needed and starts a battle, and playUntil() carries it on
// while answering the cards on offer. A failed ASSERT in open(), place() or begin() leaves just
// that method, and the test goes on with the failure recorded.
struct Towers : testing::Test {
    void tap(const std::string& screen, std::string_view path) { game.tap(screen, path, 0.7f); }
    bool isShown(const std::string& screen) { return std::ranges::count(game.screens(), screen); }
    static T_TDInfo& info() { return my<Player_TowerDefence>()->GetTDInfo(); }
    static TowerDefenseMainFrame* main() { return TowerDefenseMainFrame::m_pThis; }
    // Turns a site of map 1 into the id of the cell under it, with the coordinates cut to whole
    // numbers. It asks the tower scene, so the mode must be open.
    static int cellOf(int site) {
        const engine::Point at = StaticDB::GetTDSitexy(1, site);
        return SceneManager::GetInstance()->GetTDBaseScene()->GetMapCellID(int(at.x), int(at.y));
    }

    void open() {
        game.enterCity();
        game.run(0.5f);
        ASSERT_TRUE(my<Player_ModeEntries>()->GoToTowerDefenseNew());
        game.run(1.5f);
        ASSERT_TRUE(isShown(Main)) << testing::PrintToString(game.screens());
    }
    // Puts heroes on all sites: a tap on the hero in the list, then one on the site.
    void place() {
        // Sites count from 1 and rows of the list from 0: site 1 gets the hero of row 0.
        for (int site = 1; site <= TowerLineup::Full; ++site) {
            tap(Main, "#ListHero[" + std::to_string(site - 1) + "].CanvasCell1");
            main()->SendHero(cellOf(site));
        }
        game.run(0.3f);
        ASSERT_EQ(main()->lineup.Count(), TowerLineup::Full);
    }
    void begin() {
        tap(Main, "#CanvasNormal.BtnBattle");
        // A full lineup from an earlier battle is kept as it stands.
        if (main()->lineup.Count() < TowerLineup::Full) place();
        tap(Main, "#BtnStart");
        ASSERT_TRUE(game.runUntil([] { return main()->battle.IsFighting(); }));
    }
    // Plays until the condition holds, and takes the first card whenever the lord offers cards.
    bool playUntil(const std::function<bool()>& condition) {
        // The condition is asked after the taps, so it already sees what a card taken in this
        // round has changed.
        return game.runUntil([&] {
            if (isShown(Choice)) tap(Choice, "#CanvasList.#CanvasCard0");
            if (isShown(Cards)) tap(Cards, "#CanvasMain");
            return condition();
        });
    }
    bool awaitReport(const std::string& report) {
        return playUntil([&] { return isShown(report); });
    }

    Game game;
    static constexpr const char *Main = "TowerDefenseMainFrame", *Report = "TowerDefenseReportFrame",
                                *Choice = "TowerDefenseBoxRewardFrame", *Cards = "TowerDefenseCardFrame",
                                *Book = "TowerDefenseHeroListSubFrame";
};
