#pragma once
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/scene/ArenaScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "tests/support/Game.h"

// Places the bar's first heroes on the arena's map by touch, as a duel with a friend asks for.
inline void placeInArena(Game& game, int heroes = 3) {
    for (int i = 0; i < heroes; ++i) {
        game.tap("ArenaFrame", FormatText("CanvasHero.ListBoxHero[%d].CanvasCell1", {i}));
        game.tap(SceneManager::GetInstance()->GetArenaScene(6)->GetCellPosition(0, i));
        game.run(0.3f);
    }
}
