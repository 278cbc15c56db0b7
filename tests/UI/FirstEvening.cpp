// What a newcomer's city offers, and what opens as it grows.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_GuideHelp.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/UnsaidMessage.h"
#include "sample/server/Newcomers.h"
#include "tests/support/Game.h"
#include "tests/support/Line.h"
#include "uitoolkit/D_Control.h"

namespace {

// Checks how the city opens up step by step for a new player. The tests enter the city, change the
// player's JSON record directly and log in again, so that the client takes up the changed record.
// Then they let the game run before they look at the screen, the client's own state or the record.
// Each test gets a fresh fixture and so a game of its own. hall() refers into the live record and
// dereferences its search unchecked, so the record must already hold a Base_City building.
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
    // The limit holds for each step, because before moves along. A start with 4 entries allows 7
    // at level 2 and 10 at level 3.
    for (int level = 2; level <= 6; ++level) {
        hall()["level"] = level;
        logInAgain(game);
        const int now = entries();
        EXPECT_LE(now - before, 3) << "level " << level;
        before = now;
    }
    EXPECT_GE(before, 8);
}

TEST_F(FirstEvening, TheBagFillsWithTheHallAndOnlyOnce) {
    constexpr const char *ForSmiths = "701", *ForLooks = "171";
    sample::g_fillsBags = false;
    game.enterCity();
    Json::Value& items = game.player()["items"];
    // A missing item reads as null, which asInt() turns into 0.
    EXPECT_EQ(items[ForSmiths].asInt(), 0);
    // No login follows here: a running game has to notice the new level by itself.
    hall()["level"] = 4;
    game.run(2);
    EXPECT_GT(items[ForSmiths].asInt(), 0);
    items[ForSmiths] = 0;  // he has used them
    logInAgain(game);
    game.run(2);
    EXPECT_EQ(items[ForSmiths].asInt(), 0);

    game.player().removeMember("outfit");  // as in older worlds, where he had everything from the start
    hall()["level"] = 5;
    logInAgain(game);
    game.run(2);
    EXPECT_EQ(items[ForLooks].asInt(), 0);
}

// The guide asks him to use a hero's card, after he has spent what else he was given for heroes.
TEST_F(FirstEvening, ThereIsRoomForTheHeroOfTheCard) {
    constexpr const char* Chair = "55";
    constexpr int Called = 18;  // ten by lanterns, a free one, and seven by the first kites
    sample::g_fillsBags = false;
    game.enterCity();
    hall()["level"] = 2;
    logInAgain(game);
    game.run(2);
    // Each chair in the bag counts as one more place. With 18 heroes called, at least 19 places
    // are needed, the last one for the card's hero.
    const int places = int(my<Player_Hero>()->GetEmptyHeroGridNum()) + game.player()["items"][Chair].asInt();
    EXPECT_GT(places, Called);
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
    // With no battle power, a mode that asks for some has to refuse and name the amount.
    GetMainPlayer()->SetBattlePower(0);
    // Keeps the fixed words before the placeholder. If the text were "Needs %d", needs would be
    // "Needs " and a reason "Needs 500" would give 500 below.
    const std::string text = GetTextInfo(Phrase::NeedsPower), needs = text.substr(0, text.find('%'));
    int closed = 0;
    for (const auto& tab : StaticDB::GetBattleEntraces())
        for (const T_EntraceInfo& card : tab->cards)
            for (size_t slot = 0; slot < card.Function.size(); ++slot) {
                const Entrance::Rules* mode = Entrance::Get(card.Function[slot]);
                if (!mode || !mode->isBarred) continue;
                const std::string reason = UnsaidMessage([mode] { mode->isBarred(); });
                // A mode that is closed for another reason says something else and isn't compared.
                if (!reason.starts_with(needs)) continue;
                EXPECT_EQ(card.Ability[slot], atoi(reason.c_str() + needs.size())) << card.Function[slot];
                ++closed;
            }
    // Without this the test would pass even if no card had been compared.
    EXPECT_GE(closed, 10);
}

// Half an hour after the opening: the hall has reached level 4, and what stands there by then.
TEST_F(FirstEvening, BringsAFewGuidesAfterTheOpenings) {
    constexpr int Minutes = 3, Hall = 4;
    BigNumber known;
    for (E_Guide story : {Guide_Cartoon, Guide_BuildTower, Guide_FirstBattle, Guide_FirstBattleEnd, Guide_BuildRes,
                          Guide_Barracks, Guide_HeroAltar, Guide_HeroSite, Guide_DungenSub, Guide_Battle,
                          Guide_NameYourself, Guide_CityCenter, Guide_LeadTask})
        known |= BitOf(story);
    // These guides are marked as known before the login, so they don't count among those told
    // below.
    game.enterCity();
    for (int half : {0, 1}) game.player()["guide"][half] = Json::Int64(known.GetPartOfNumber(half));
    hall()["level"] = Hall;
    for (int x = 4; int base : {Base_SpellRoom, Base_TrainingGreen, Base_HeroSite}) {
        Json::Value& building = game.player()["buildings"].append(Json::objectValue);
        building["id"] = 900 + x;
        building["base"] = base;
        building["level"] = 1;
        // exchange() yields the old x and then moves it on, so the buildings stand at 4, 14 and 24
        // with the ids 904, 914 and 924. The id has to be set before this line.
        building["x"] = std::exchange(x, x + 10);
        building["y"] = 4;
    }
    logInAgain(game);
    std::vector<E_Guide> told;
    for (int second = 0; second < Minutes * 60; ++second) {
        game.run(1);
        StepManager* guide = StepManager::m_pThis;
        if (!guide->IsGuide()) {
            // In a quiet second all screens above the main one are closed. A guide that does come
            // is finished at once, so that it is counted once and the next can follow.
            FrameManager::m_pThis->PopToMain();
            continue;
        }
        told.push_back(guide->GetCurrent());
        guide->FinishGuide(guide->GetCurrent());
    }
    EXPECT_LE(told.size(), 5u) << testing::PrintToString(told);
    EXPECT_GE(told.size(), 1u);
}
