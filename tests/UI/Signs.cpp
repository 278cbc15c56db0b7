// The signs over the buildings of the city.
#include "Classes/DBC/StaticDB_Racing.h"
#include "Classes/Logic/Arena/Player_Racing.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/Game/Screens.h"
#include "Classes/Logic/Hero/Player_HeroGrowth.h"
#include "Classes/Logic/Hero/Player_HeroRecruit.h"
#include "Classes/Logic/Hero/Player_HeroTalent.h"
#include "Classes/Logic/Hero/Player_HeroTrain.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/Bubble.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Alliance/ConsortiaPetListFrame.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "tests/support/Game.h"

using sample::Message;

namespace {

// Checks which sign floats over a city building, which picture it bears and what a tap on it leads
// to. The fixture writes four buildings into the player's record and enters the city, so a test
// only has to set the state that calls for a sign. sign() looks for the bubble at the building's
// node, and the test taps the picture inside it. closeAll() then clears the screens that the tap
// opened, with half a second before and after for the game to settle.
struct Signs : testing::Test {
    enum { Hall = 1, Altar = 2, Arena = 11, Camp = 16 };
    void SetUp() override {
        int x = 0;
        for (int base : {Hall, Altar, Arena, Camp}) {
            Json::Value& building = game.player()["buildings"].append(Json::objectValue);
            building["id"] = building["base"] = base;
            // The sum is stored as it grows, so the four stand at x = 10, 20, 30 and 40 and no two
            // share a place.
            building["x"] = x += 10;
            building["y"] = 20;
            building["level"] = 1;
        }
        game.enterCity();
    }
    D_Canvas* sign(E_BuildingSubType kind, E_BubbleTag tag) {  // null: the building has no such sign now
        // The building is used unchecked, so it must stand in the city: one of SetUp's four, or
        // one that a message brought.
        D_Canvas* sign = Bubble::Find(GetMainPlayer()->GetBuildingByType(kind)->node, tag);
        return sign && sign->isVisible() ? sign : nullptr;
    }
    void closeAll() {
        game.run(0.5f);
        const std::vector<std::string> names = game.screens();
        // The index is tested before it is lowered: three names give 2, 1, 0, and an empty list
        // never enters the loop. The names are a copy, so closing a screen can't disturb the walk.
        for (size_t i = names.size(); i-- > 0;)  // closes the top screen first, as players do
            if (names[i] != "GameFrame" && names[i] != "ChatFrame") Screens::Existing(names[i])->Close(false);
        game.run(0.5f);
    }
    Game game;
};

}  // namespace

TEST_F(Signs, TheAltarTellsOneThingAfterTheOther) {
    my<Player_HeroRecruit>()->SetIsHeroRecruitFree(true);
    my<Player_HeroTalent>()->SetIsHeroRefreshTalentFree(true);
    my<Player_HeroGrowth>()->_setCanPromotion(true);
    std::vector<std::string> told;
    // Nine rounds at most, so a sign that a tap doesn't clear fails the test below instead of
    // hanging it.
    while (D_Canvas* news = told.size() < 9 ? sign(Building_HeroAltar, Bubble_Collect) : nullptr) {
        EXPECT_FALSE(sign(Building_HeroAltar, Bubble_Promotion));
        auto* picture = news->Get<D_Image>("CollectImg");
        told.push_back(picture->GetImageName());
        picture->TriggerClick();
        closeAll();
    }
    const auto free = std::ranges::find(told, "ui/res/main/bookBtn_bg.png");
    // Something must have followed the free recruit, or free[1] could not be read.
    ASSERT_LT(free + 1, told.end());
    EXPECT_EQ(free[1], "ui/res/main/RefreshTalent.png");
    EXPECT_EQ(std::set(told.begin(), told.end()).size(), told.size()) << "each once";
    EXPECT_TRUE(sign(Building_HeroAltar, Bubble_Promotion)) << "when nothing else is left";
}

TEST_F(Signs, TheTrainingCampShowsWhoIsReady) {
    my<Player_HeroTrain>()->GetHeroTrains() = {{1, 600}, {2, 1}};
    my<Player_HeroTrain>()->UpdateHeroTrainTimer(1);
    D_Canvas* ready = sign(Building_TrainingCamp, Bubble_Synthesis);
    ASSERT_TRUE(ready);
    auto* picture = ready->Get<D_Image>("CollectImg");
    EXPECT_EQ(picture->GetImageName(), "ui/res/Convert/purple.png");
    picture->TriggerClick();
    game.run(0.5f);
    // The whole list is compared, so no other screen may be open beside this one.
    EXPECT_EQ(game.screens(), std::vector<std::string>{"HeroEntranceFrame"});
}

TEST_F(Signs, TheAlliancesHallShowsThatAnAllyNeedsHelp) {
    constexpr u32 AlliancesHall = 21;
    constexpr i64 Ally = 77777;
    // This building isn't among those of SetUp, so it comes by message after the city was entered.
    game.receive(Message(1301, 24).set<u32>(4, AlliancesHall).set<u32>(12, 900).set<u16>(20, 40).set<u16>(22, 40));
    GetMainPlayer()->GetConsortiaMySelf()->consortiaId = 2;
    game.receive(Message(3419, 63).set<i64>(8, Ally).set<i64>(16, Ally));
    D_Canvas* plea = sign(Building_Alliance, Bubble_Collect);
    ASSERT_TRUE(plea);
    auto* picture = plea->Get<D_Image>("CollectImg");
    EXPECT_EQ(picture->GetImageName(), "ui/res/Pet/askhelp.png");
    picture->TriggerClick();
    game.run(0.5f);
    EXPECT_FALSE(ConsortiaPetListFrame::m_pThis.Shown()) << "the plea only tells";
    // Opening the list is what counts as looking. The tap on the sign alone did not open it.
    ConsortiaPetListFrame::m_pThis->Show(false);
    closeAll();
    EXPECT_FALSE(sign(Building_Alliance, Bubble_Collect)) << "he has looked";
}

TEST_F(Signs, TheArenaCallsForFightsWhileItsLadderIsOpen) {
    const RacingConfig& config = StaticDB::GetRacingConfig();
    my<Player_Racing>()->SetRacingNum(1);
    for (const auto& [minute, isOpen] : {std::pair(config.StartingTime - 1, true), {config.StartingTime, false}}) {
        // If StartingTime were 600, the first round would go from 35997 to 35999, one second short
        // of 36000, and the second would begin at 36057.
        my<Player>()->SetServerClock(minute * 60 + 57);
        game.run(2);
        EXPECT_EQ(bool(sign(Building_Racing, Bubble_Full)), isOpen) << minute;
    }
    // One second before the end, so the three seconds that follow cross it.
    my<Player>()->SetServerClock(config.EndTime * 60 - 1);
    game.run(3);
    EXPECT_TRUE(sign(Building_Racing, Bubble_Full)) << "it has opened again";
}
