// Enemies at the gates, from the events' hub: what strikes cost and bring, and which monsters fall.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/scene/EnemyGatesScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/WorldTree/ActivityExWorldTreeSubFrame.h"
#include "Classes/UI/Event/WorldTree/EnemyActivityFrame.h"
#include "sample/server/Items.h"
#include "tests/UI/TimedEvent.h"

namespace {

constexpr int Event = 149, Horn = 5313, InWave = 20, Waves = 5;
// The three ways to strike: with a free strike, with one horn, or with ten horns at once.
constexpr const char *Screen = "EnemyActivityFrame", *Free = "#CanvasButtons1.ButtonSubmit0",
                     *Once = "#CanvasButtons2.ButtonSubmit1", *TenTimes = "#CanvasButtons2.ButtonSubmit10";

// Each test begins inside the battle, with five waves of 20 monsters. Strikes and horns are read
// from the server's state, while the monsters are counted on the client's map, so the two sides
// check each other.
struct EnemyGates : TimedEvent {
    // 3600 * 450'000 is 1,620,000,000, which still fits into an int. Being a multiple of 3600, it
    // falls on a full hour.
    EnemyGates() : TimedEvent(3600 * 450'000) {}  // the clock stands at the beginning of an event
    void SetUp() override {
        game.enterCity();
        RequestAcTag(2, Event, 0);
        // The server must have set up the season before variant and waves are put in by hand. The
        // second request then brings them to the client, and the battle isn't entered until the
        // client knows the variant.
        ASSERT_TRUE(game.runUntil([this] { return state()["season"].asInt64() > 0; }));
        state()["variant"] = Theme_Enemies;  // three events take turns; this test needs the enemies
        state()["waves"] = Waves;
        RequestAcTag(2, Event, 0);
        ASSERT_TRUE(game.runUntil([] { return info().variant == Theme_Enemies; }));
        enter();
    }
    // Goes from the hub through the event's page into the battle. A failed ASSERT leaves this
    // method but not the test that called it.
    void enter() {
        ActivityExNewFrame::m_pThis->Show(3, Event, false);
        game.run(1);
        tap("ActivityExIllustrationSubFrame", "CanvasMain.ButtonGo");
        ASSERT_TRUE(game.enter(State_EnemyThemeBattle));
        ASSERT_TRUE(std::ranges::count(game.screens(), Screen));
    }
    // Waits until the client has heard that no free strike is left, so that the next tap is judged
    // by the new numbers.
    void runOutOfFreeOnes(int horns) {
        state()["free"] = 0;
        sample::giveItem(client(), Horn, horns);
        RequestAcTag(2, Event, 0);
        ASSERT_TRUE(game.runUntil([] { return !info().free; }));
        game.run(0.5f);
    }
    static const MSG_RESP_AC_WORLDTREE_INFO& info() { return ActivityExWorldTreeSubFrame::m_pThis->GetWorldTreeInfo(); }
    sample::Client& client() { return *game.server->player(); }
    Json::Value& state() { return game.player()["worldTree"]; }
    int strikes() { return state()["waterings"].asInt(); }
    int letters() { return int(game.player()["letters"].size()); }
    int horns() { return sample::countOfItem(client(), Horn); }

    // Called for each node of the map. Monsters are the nodes with numbers from 5001 to 5099; a
    // node without info counts as 0 and is passed over. It returns nothing, so the sum is kept in
    // m_monsters, which monsters() sets back to zero before each count.
    void count(INode* node) {
        const int id = node->GetNodeInfo() ? node->GetNodeInfo()->nodeId : 0;
        m_monsters += id > 5000 && id < 5100;
    }
    int monsters() {
        m_monsters = 0;
        SceneManager::GetInstance()->GetEnemyGates()->GetMapLayer()->ForeachNode({this, &EnemyGates::count});
        return m_monsters;
    }
    // Waits for the number instead of reading it once, since monsters fall and arrive some time
    // after the strike.
    bool has(int count) {
        return game.runUntil([=, this] { return monsters() == count; });
    }

    int m_monsters = 0;
};

}  // namespace

TEST_F(EnemyGates, EachStrikeFellsAWaveAndBringsALetter) {
    EXPECT_EQ(monsters(), Waves * InWave);
    const int before = letters();
    tap(Screen, Free);
    EXPECT_EQ(strikes(), 1);
    EXPECT_EQ(letters(), before + 1);
    EXPECT_EQ(game.text(Screen, "#ResNum"), "10");
    EXPECT_TRUE(has((Waves - 1) * InWave));

    // Ten of the twelve horns are spent, and ten strikes are added to the free one. They outnumber
    // the four waves still standing. A full set of 100 then comes, and the strikes left over fell
    // none of it.
    runOutOfFreeOnes(12);
    tap(Screen, TenTimes);
    EXPECT_EQ(strikes(), 11);
    EXPECT_EQ(horns(), 2);
    EXPECT_TRUE(has(Waves * InWave)) << "the next ones come, not " << monsters();
}

TEST_F(EnemyGates, WhatIsRefusedCostsNothing) {
    runOutOfFreeOnes(0);
    tap(Screen, Once);
    EXPECT_EQ(strikes(), 0);
    EXPECT_EQ(monsters(), Waves * InWave);

    runOutOfFreeOnes(20);
    // Set after the client has last heard, so the client lets the tap through and the refusal
    // comes from the server. The 20 horns would have been enough for ten strikes.
    state()["counted"] = 55;
    tap(Screen, TenTimes);
    EXPECT_EQ(toast(), GetTextInfo(2000));
    EXPECT_EQ(horns(), 20);
}

TEST_F(EnemyGates, ALostAnswerCountsOnce) {
    runOutOfFreeOnes(5);
    // The first answer can't arrive before the line is lost. The second tap must not become a
    // second strike, so one of the five horns is spent.
    sample::SlowLine::seconds = 1000;
    game.tap(Screen, Once);
    game.tap(Screen, Once);
    loseLine();
    EXPECT_EQ(strikes(), 1);
    EXPECT_EQ(horns(), 4);
    EXPECT_EQ(Game::state(), State_EnemyThemeBattle);
}

TEST_F(EnemyGates, WhoeverLeavesIsInHisCityAndComesBackToAllOfThem) {
    tap(Screen, Free);
    game.tap(Screen, "#ButtonClose");
    ASSERT_TRUE(game.enter(State_HomeCity));
    EXPECT_FALSE(std::ranges::count(game.screens(), Screen));
    game.run(0.5f);
    // The wave felled before he left stays felled: 80 of the 100 are there when he returns.
    enter();
    EXPECT_EQ(monsters(), (Waves - 1) * InWave);

    FrameManager::m_pThis->PopToMain();  // some windows over the event close everything like this
    ASSERT_TRUE(game.enter(State_HomeCity));
    game.run(0.5f);
    enter();
    // The clock moves to the next event while he is in battle. Nothing is tapped, so he has to be
    // brought home by the event's end alone.
    now += 3600;  // the next event's turn begins
    ASSERT_TRUE(game.enter(State_HomeCity));
    game.run(0.5f);
    EXPECT_FALSE(std::ranges::count(game.screens(), Screen));
}

TEST_F(EnemyGates, AnotherLoginFindsThemAgain) {
    tap(Screen, Free);
    // One long step, after which the client is back at the login. The server has kept the strike,
    // and the next one counts as the second.
    game.step(180);  // the player was away for three minutes
    ASSERT_TRUE(game.enter(State_Login));
    game.enterCity();
    game.run(1);
    enter();
    EXPECT_EQ(monsters(), (Waves - 1) * InWave);
    tap(Screen, Free);
    EXPECT_EQ(strikes(), 2);
}

// The message has room for more monsters than a phone can show.
TEST_F(EnemyGates, NeverMoreThanTwoHundredCome) {
    sample::Message pour(6502, 752);
    // Seven bytes are set to the highest value they can hold. However many monsters that asks for,
    // 200 is where the client stops.
    for (size_t at = 742; at < 749; ++at) pour.set<u8>(at, 255);
    game.receive(pour.set<u8>(5, 2));
    EXPECT_TRUE(has(200));
}
