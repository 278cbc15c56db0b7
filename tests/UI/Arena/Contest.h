// Contests whose seasons last an hour.
#pragma once
#include "battle/SceneBattleProcessor.h"
#include "tests/support/Line.h"

struct Contest : testing::Test {
    void at(i64 seconds) {  // moves the clock to this second of a season
        constexpr i64 Season = 3600, Start = Season * 480'000;
        game.server->now = [=] { return Start + seconds; };
    }
    // Watches the next battle that the game shows. True: only attackers stand at its end.
    bool isWonAsShown() {
        SceneBattleProcessor* battle = SceneBattleProcessor::Instance();
        std::array<i64, 2> left{};
        EXPECT_TRUE(game.runUntil([=] { return battle->gameState; }));
        EXPECT_TRUE(game.runUntil([&] {
            for (u8 camp : {Camp_Defender, Camp_Attacker})
                if (battle->gameState)
                    left[camp] = std::ranges::count_if(battle->policy.GetHeroList(camp),
                                                       [](const CBaseObject* one) { return !one->GetIsDead(); });
            return !battle->gameState;
        }));
        return left[Camp_Attacker] && !left[Camp_Defender];
    }

    Game game;
};
