// The relics' guardians, from the events' hub: strikes fill gauges, and what they win comes by letter.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_PoolSetting.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/WorldTree/ActivityExWorldTreeSubFrame.h"
#include "sample/server/Goods.h"
#include "sample/server/Items.h"
#include "sample/server/Mail.h"
#include "tests/UI/TimedEvent.h"

namespace {

// In the server's seconds. One event's turn lasts an hour here: a test moves the clock by this
// much to bring the next event.
constexpr i64 Hour = 3600;
constexpr int Event = 149, Glaive = 5305;
constexpr const char *Screen = "ThemeActivityFrame", *Free = "#CanvasButtons1.ButtonSubmit0",
                     *Once = "#CanvasButtons2.ButtonSubmit1", *TenTimes = "#CanvasButtons2.ButtonSubmit10";

// Each test starts inside the guardians' battle, because SetUp() walks there from the city.
// state() and letters() are the server's own record, while info() and gauge() are what the client
// knows. Whoever writes into state() has to call refresh() before the screen can show it.
struct Guardians : TimedEvent {
    Guardians() : TimedEvent(Hour * 450'001) {}  // the guardians have their turn
    void SetUp() override {
        game.enterCity();
        enter();
    }
    void enter() {
        ActivityExNewFrame::m_pThis->Show(3, Event, false);
        // The hub fills its page from an answer, so both the page and its variant are awaited. A
        // failed ASSERT only leaves enter(), not the test that called it.
        ASSERT_TRUE(game.runUntil(
            [] { return ActivityExWorldTreeSubFrame::m_pThis->IsShow() && info().variant == Theme_Bosses; }));
        game.run(0.5f);
        tap("ActivityExIllustrationSubFrame", "CanvasMain.ButtonGo");
        ASSERT_TRUE(game.enter(State_HolyThemeBattle));
        ASSERT_TRUE(isShown());
    }
    bool isShown() { return std::ranges::count(game.screens(), Screen); }
    void refresh() {
        RequestAcTag(2, Event, 0);
        game.run(0.5f);
    }
    static const MSG_RESP_AC_WORLDTREE_INFO& info() { return ActivityExWorldTreeSubFrame::m_pThis->GetWorldTreeInfo(); }
    sample::Client& client() { return *game.server->player(); }
    Json::Value& state() { return game.player()["worldTree"]; }
    int strikes() { return state()["waterings"].asInt(); }
    Json::Value& letters() { return game.player()["letters"]; }
    std::vector<std::string> spoils() {  // the goods of all letters
        std::vector<std::string> all;
        // Other letters may lie in the box, so the title decides. Each letter gives one string
        // with all its goods, in the order of the box.
        for (const Json::Value& letter : letters())
            if (letter["title"] == "The relics' guardians") all.push_back(letter["goods"].asString());
        return all;
    }
    std::string gauge() { return game.text(Screen, "#SpecLab"); }
};

}  // namespace

TEST_F(Guardians, EachHasAGaugeAndAFullOneBringsMore) {
    EXPECT_EQ(gauge(), "0/15");
    tap(Screen, Free);
    EXPECT_EQ(gauge(), "1/15");
    EXPECT_EQ(spoils().size(), 1u);
    tap(Screen, "BossInfo.A_1");
    EXPECT_EQ(gauge(), "0/12");
    EXPECT_EQ(GetDungePlayer()->GetHeroById(1)->baseId, 586);

    // Index 0 is the guardian just chosen by the tap on A_1, and index 1 the one chosen at first.
    // 11 is one short of 12, so the next strike fills the gauge, empties it and adds a second kind
    // of goods to the letter.
    state()["bosses"][0] = 11;
    refresh();
    EXPECT_EQ(gauge(), "11/12");
    tap(Screen, Free);
    EXPECT_EQ(gauge(), "0/12");
    EXPECT_EQ(state()["bosses"][1].asInt(), 1) << "that of another one stays";

    // The letter's last goods are the bonus. It comes from the pools that the screen shows.
    const auto isIn = [](int pool, const sample::Goods& won) {
        const auto& rewards = StaticDB::GetHeroHolyBonusPools(u16(pool))->rewards;
        const auto found = rewards.find(u16(won.id));
        // The id alone doesn't prove the pool: the kind must match too, and the amount must be the
        // pool's highest.
        return found != rewards.end() && found->second.RewardType == won.kind && found->second.most == won.amount;
    };
    ASSERT_EQ(spoils().size(), 2u);
    const std::vector<sample::Goods> won = sample::goods(spoils().back().c_str());
    ASSERT_EQ(won.size(), 2u);
    const T_ThemeActivity& event = StaticDB::GetThemeActivity(Theme_Bosses);
    EXPECT_TRUE(std::ranges::any_of(event.pools[0], [&](int pool) { return isIn(pool, won[0]); }));
    EXPECT_TRUE(std::ranges::any_of(event.bosses[0].pools, [&](int pool) { return isIn(pool, won[1]); }));
}

TEST_F(Guardians, WhatIsRefusedCostsNothing) {
    // Without free strikes he has to pay with glaives.
    state()["free"] = 0;
    refresh();
    tap(Screen, Once);
    EXPECT_EQ(strikes(), 0) << "he has no glaive";
    EXPECT_NE(toast().find(GetTextInfo(980000)), std::string::npos) << toast();

    sample::giveItem(client(), Glaive, 20);
    // With this count ten strikes are refused even though he has twenty glaives. It goes back to 0
    // below, so that the next refusal can only come from the full letter box.
    state()["counted"] = 55;
    game.run(0.5f);
    tap(Screen, TenTimes);
    EXPECT_EQ(toast(), GetTextInfo(180507));
    state()["counted"] = 0;
    while (sample::hasLetterRoom(client())) letters().append(letters()[0]);
    tap(Screen, TenTimes);
    EXPECT_EQ(toast(), GetTextInfo(121007));
    EXPECT_EQ(strikes(), 0);
    EXPECT_EQ(sample::countOfItem(client(), Glaive), 20);
}

TEST_F(Guardians, ALostAnswerCountsOnce) {
    state()["free"] = 0;
    sample::giveItem(client(), Glaive, 20);
    refresh();
    // The answer is still under way when the line breaks, and the second tap comes before any
    // answer to the first.
    sample::SlowLine::seconds = 1000;
    game.tap(Screen, TenTimes);
    game.tap(Screen, TenTimes);
    loseLine();
    // The server's count and the client's copy must both arrive at 10. Twenty would mean that the
    // second tap, or a repeated request, was counted too.
    ASSERT_TRUE(game.runUntil([this] { return strikes() == 10 && info().waterings == 10; }));
    game.run(2);
    EXPECT_EQ(strikes(), 10);
    EXPECT_EQ(sample::countOfItem(client(), Glaive), 10);
    EXPECT_EQ(info().bosses[1], 10);
}

// However the screen was closed, the player is back in the city, and may open it again.
TEST_F(Guardians, WhoeverLeavesIsInHisCity) {
    // The clock has to come last: enter() waits for Theme_Bosses, whose turn is over after that.
    const std::function<void()> ways[] = {[this] { game.tap(Screen, "#ButtonClose"); },
                                          [] { FrameManager::m_pThis->PopToMain(); },
                                          [this] { now += Hour; }};  // the next event's turn begins
    for (const auto& leave : ways) {
        // The loop variable is a reference into the array, so the difference of the addresses is
        // the index of the way, from 0 to 2.
        SCOPED_TRACE(&leave - ways);
        if (!isShown()) {
            ASSERT_NO_FATAL_FAILURE(enter());
        }
        leave();
        ASSERT_TRUE(game.enter(State_HomeCity));
        game.run(0.5f);
        EXPECT_FALSE(isShown());
    }
}

TEST_F(Guardians, CountsThatDontFitHarmNothing) {
    sample::Message pour(6502, 752);
    // Each byte gets the low eight bits of its own offset: 576 gives 64, and 735 gives 223.
    for (size_t at = 576; at < 736; ++at) pour.set<u8>(at, u8(at));
    for (size_t at = 742; at < 749; ++at) pour.set<u8>(at, 255);
    game.receive(pour);
    // The same message once more, but its byte 748 is now 1 instead of 255.
    game.receive(pour.set<u8>(748, 1));
    game.run(2);
    EXPECT_EQ(gauge(), "255/15");
    tap(Screen, "#SpecView");
    EXPECT_TRUE(std::ranges::count(game.screens(), "RewardViewFrame"));
}
