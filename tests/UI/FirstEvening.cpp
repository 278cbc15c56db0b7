// What a newcomer's city offers, and what opens as it grows.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_GuideHelp.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/Common/UnsaidMessage.h"
#include "tests/support/Game.h"
#include "tests/support/Line.h"
#include "uitoolkit/D_Control.h"

namespace {

struct FirstEvening : testing::Test {
    Json::Value& hall() {
        return *std::ranges::find_if(game.player()["buildings"],
                                     [](const Json::Value& building) { return building["base"] == Base_City; });
    }
    int entries() {
        game.run(3);
        const auto& all = game.control("MainUIStyle1", "#CanvasLeftTopButtons")->getChildren();
        return int(std::ranges::count_if(all, [](const auto& entry) { return entry->isVisible(); }));
    }
    Game game{0, Game::Features::Reached};
};

}  // namespace

TEST_F(FirstEvening, BeginsWithFewEntriesAndTheHallBringsTheOthers) {
    game.enterCity();
    int before = entries();
    EXPECT_LE(before, 4);
    for (int level = 2; level <= 6; ++level) {
        hall()["level"] = level;
        logInAgain(game);
        const int now = entries();
        EXPECT_LE(now - before, 3) << "level " << level;
        before = now;
    }
    EXPECT_GE(before, 8);
}

// The battle hall shows a closed mode's battle power on its card, from another table than the one that closes it.
TEST_F(FirstEvening, ACardTellsTheBattlePowerThatItsModeAsksFor) {
    game.enterCity();
    for (int base : {Base_Arena, Base_HeroCamp}) {
        Json::Value& building = game.player()["buildings"].append(Json::objectValue);
        building["id"] = 900 + base;
        building["base"] = base;
        building["level"] = 1;
        building["x"] = building["y"] = base;
    }
    logInAgain(game);
    GetMainPlayer()->SetBattlePower(0);
    const std::string text = GetTextInfo(Phrase::NeedsPower), needs = text.substr(0, text.find('%'));
    int closed = 0;
    for (const auto& tab : StaticDB::GetBattleEntraces())
        for (const T_EntraceInfo& card : tab->cards)
            for (size_t slot = 0; slot < card.Function.size(); ++slot) {
                const Entrance::Rules* mode = Entrance::Get(card.Function[slot]);
                if (!mode || !mode->isBarred) continue;
                const std::string reason = UnsaidMessage([mode] { mode->isBarred(); });
                if (!reason.starts_with(needs)) continue;
                EXPECT_EQ(card.Ability[slot], atoi(reason.c_str() + needs.size())) << card.Function[slot];
                ++closed;
            }
    EXPECT_GE(closed, 10);
}
