// Battles as a player fights them: by touches alone.
#pragma once
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/scene/BattleScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "map/NormalMap.h"
#include "tests/support/Line.h"
#include "uitoolkit/D_Canvas.h"

// Drives a client from its city to the battle report by tapping controls and the map. enter()
// prepares the saved player and loads the city, openMode() and openChapter() walk through the
// screens, and fight() takes over once a tap has started a battle: it chains arrive(), sendAll()
// and the wait for the report.
struct BattlesByTouch : testing::Test {
    void enter() {
        game.player()["troops"]["3"]["ready"]["1"] = 60;  // militia in the barracks
        game.player()["protected"] = 0;
        // A fatal assertion leaves only the function it stands in. The wrapper passes the failure
        // on, so that no step goes on from a city that never loaded.
        ASSERT_NO_FATAL_FAILURE(game.enterCity());
        game.run(0.5f);
    }
    void tap(const std::string& screen, std::string_view path) { game.tap(screen, path, 0.6f); }
    bool isShown(const std::string& screen) { return std::ranges::count(game.screens(), screen) > 0; }
    int number(const std::string& screen, const std::string& path) { return std::stoi(game.text(screen, path)); }

    // The first tap chooses the card, the second one enters its mode.
    void openMode(const std::string& card) {
        tap("MainUIStyle1", "#AttackImg");
        for (int taps = 0; taps < 2; ++taps) tap("BattleEntraceFrame", "#ListActivity[0]." + card + ".CanvsOne");
    }
    void openChapter() {
        openMode("CanvasCell1");
        tap("DungenMainNewFrame", "CanvasMain.ListBox[0].CanvasCell1");
        ASSERT_TRUE(isShown("DungenMapNewFrame"));
    }

    // A point in the middle of the window, on ground where troops can land. Around a large city that is only the edge
    // of the map, which the player has to scroll to.
    engine::Point landing() {
        BattleScene* scene = SceneManager::GetInstance()->GetBattleScene();
        NormalMap* map = scene->GetMapLayer();
        for (bool isAtEdge : {false, true}) {
            const engine::Point edge = map->GetMapPositionByCell(0, 0, 36, true);
            if (isAtEdge) map->CameraMoveTo(int(edge.x), int(edge.y), 0);
            for (int y = 4; y < 70; ++y)
                for (int x = isAtEdge ? 0 : 4; x < 70; ++x) {
                    const engine::Point at = map->GetScenePoint(x, y);
                    const bool isSeen = at.x > 300 && at.x < 900 && at.y > 200 && at.y < 520;
                    // The first pass starts at x = 4, so x < 2 can hold only in the edge pass.
                    // Those two columns are taken without asking for a cell value; elsewhere the
                    // value has to be 0.
                    if (isSeen && (x < 2 || !scene->GetCellValue(x, y))) return at;
                }
        }
        return {};
    }
    void arrive(E_Game_State battle) {
        ASSERT_TRUE(game.enter(battle));
        // The state can change while the interlude is still shown, and taps on the map have to
        // wait until it is gone.
        ASSERT_TRUE(game.runUntil([] { return !InterludeFrame::m_pThis->IsShow(); }));
    }
    void sendAll() {
        const engine::Point at = landing();
        ASSERT_NE(at, engine::Point());
        // Despite its name, the check turns true when nobody is left to place. The bound of 70
        // leaves room beyond the 60 militia and ends the loop if a landing fails.
        for (int taps = 0; taps < 70 && !BattleFrame::m_pThis->CheckUnPlaceSolfier(); ++taps) {
            game.tap(at);
            game.run(0.1f);
        }
        EXPECT_TRUE(BattleFrame::m_pThis->CheckUnPlaceSolfier()) << "all have been sent";
    }
    void fight(E_Game_State battle) {
        ASSERT_NO_FATAL_FAILURE(arrive(battle));
        ASSERT_NO_FATAL_FAILURE(sendAll());
        std::string seen;
        ASSERT_TRUE(game.runUntil([&] {
            // Read again at each step, because the label can't be relied on once the report is up;
            // the last text read is the final one.
            if (isShown("BattleFrame")) seen = game.text("BattleFrame", "CanvasDamage.LabelDamage");
            return isShown("BattleReportFrame");
        }));
        const int percent = Player_Attack::GetWinFlag(player->GetFinishedBattle()->result).percent;
        EXPECT_EQ(seen, std::to_string(percent) + "%") << "the referee has seen the same battle";
        game.run(1);
    }

    Game game;
    // Members are initialised in the order they stand, so the game exists before the player is
    // asked for.
    Player* player = my<Player>();
};
