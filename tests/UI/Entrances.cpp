// The ways into the modes of the game.
#include "Classes/UI/Battle/Entrance.h"

#include "Classes/DBC/StaticDB_GuideHelp.h"
#include "tests/support/Game.h"

// The battle hall and the main screen list modes by number. Each number must open a mode.
TEST(Entrances, EveryListedModeHasOne) {
    constexpr int Limited = 1;
    Game game;
    for (const auto& tab : StaticDB::GetBattleEntraces())
        for (const T_EntraceInfo& card : tab->cards)
            for (int function : card.Function)
                EXPECT_TRUE(!function || (Entrance::Get(function) && Entrance::Get(function)->screen)) << function;
    for (const T_GuideHelpInfo& row : StaticDB::GuideHelpTypeInfoByType(Limited)->helps)
        EXPECT_TRUE(!row.Display || (Entrance::Get(row.Function) && Entrance::Get(row.Function)->main.runs))
            << row.Function;
}
