// The night alarm: a boss turns up, is made stronger, other players are called, and the boss leaves a box.
#include "sample/server/Emergency.h"
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Emergency.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Net/NetCenter/EmergencyBossHandler.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/CampDungeon/CampBattleFrame.h"
#include "Classes/UI/Event/Emergency/EmergencyMain.h"
#include "Classes/UI/Event/Emergency/EmergencyTip.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Reward/GainRewardPopFrame.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "sample/server/Diary.h"
#include "sample/server/Fights.h"
#include "sample/server/SlowLine.h"
#include "tests/UI/BattlesByTouch.h"
#include "tests/support/Friend.h"

namespace {

// Plays an alarm from its first notice to its reward, through the real screens and against the
// test server. raise() brings one boss into the server's "alarms" record. boss() and number() then
// read the first entry there, so they need raise() or a hand-made alarm before them. Server time
// is the fixture's own field and moves only when a test adds to it, while game.run lets the game
// itself go on. Tests often write straight into the server's record and then make the game ask
// again, because a changed record alone tells the game nothing.
constexpr const char* Screen = "EmergencyMain";

struct Emergency : BattlesByTouch {
    void SetUp() override {
        BattlesByTouch::SetUp();
        // The clock is replaced before the player logs in, so that the login already sees the
        // test's time. The lambda reads the field anew at each call, which is why a plain "now +=
        // 10" is enough to move the server.
        game.server->now = [this] { return now; };
        ASSERT_NO_FATAL_FAILURE(game.enterCity());
    }
    void TearDown() override {
        // These switches and the delay are globals that outlive the fixture. Left set, they would
        // change how the server treats the next test.
        sample::g_raisesAlarms = sample::g_trustsPlayers = false;
        sample::SlowLine::seconds = 0;
        BattlesByTouch::TearDown();
    }
    // Returns a reference into the server's state, so assigning to it changes the boss himself.
    // There must be an alarm, since begin() of an empty object has nothing to refer to.
    Json::Value& boss() { return *game.server->state["alarms"]["all"].begin(); }
    // An alarm's number is the key of its entry, kept as text, and has to be turned into a number
    // for the messages.
    u32 number() { return u32(std::stoul(game.server->state["alarms"]["all"].getMemberNames()[0])); }
    EmergencyMain& screen() { return *EmergencyMain::m_pThis.get(); }

    // The player wins a battle, whose noise attracts a boss.
    void raise() {
        sample::did(*game.server->player(), "fight.won");
        // The switch is on only until the game counts its first event. A second alarm would make
        // it uncertain which one boss() and number() speak of.
        sample::g_raisesAlarms = true;
        now += 31;
        ASSERT_TRUE(game.runUntil([&] { return screen().GetEventCount() == 1; }));
        sample::g_raisesAlarms = false;
        ASSERT_TRUE(game.runUntil([] { return EmergencyTip::m_pThis->IsShow(); })) << "nobody has told him";
        EmergencyTip::m_pThis->Close(false);
        screen().Show(EmergencyMain::Any);
        // The screen being open isn't enough: "#Info" must be visible too before a test reads from
        // it or taps its buttons.
        ASSERT_TRUE(game.runUntil([&] { return screen().IsShow() && game.control(Screen, "#Info")->isVisible(); }));
    }
    void click(const char* frame, const char* path) { game.tap(frame, path, 0.5f); }
    bool isVisible(const char* path) { return game.control(Screen, path)->isVisible(); }

    // The product is 1,620,000,000, a whole hour, and still fits into an int before it is widened
    // to i64.
    i64 now = 3600 * 450'000;
};

}  // namespace

TEST_F(Emergency, HeIsRaisedPublishedAndLeavesABox) {
    ASSERT_NO_FATAL_FAILURE(raise());
    // Read before the purchase, so that the price can be checked as a difference whatever the
    // player owns at the start.
    const int credit = game.player()["credit"].asInt();
    click(Screen, "#Btn_1");
    click("EmergencySel", "CanvasMain.A_2.Btn");
    // The question about the payment doesn't have to appear, so it is confirmed only if it is
    // there.
    if (PayAlertFrame::m_pThis.Shown()) click("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas");
    game.run(0.5f);
    EXPECT_EQ(boss()["grade"].asInt(), 2);
    EXPECT_EQ(game.player()["credit"].asInt(), credit - StaticDB::GetEmergencyItem(1, 2)->Cost.amount);
    ASSERT_TRUE(screen().IsShow());
    EXPECT_FALSE(isVisible("#Btn_3")) << "nobody has come yet";
    click(Screen, "#Btn_2");
    EXPECT_FALSE(game.control("EmergencyChat", "#Btn_1")->IsTouchEnable()) << "nobody would hear of it";
    click("EmergencyChat", "#C_1");
    click("EmergencyChat", "#Btn_1");
    // Only the first four characters are compared; what follows the second underscore is left
    // open.
    EXPECT_EQ(game.server->state["chats"]["7"]["lines"][0]["text"].asString().substr(0, 4), "1_2_");
    now += 10;
    ASSERT_TRUE(game.runUntil([&] { return isVisible("#Btn_3"); }));
    EXPECT_GT(boss()["members"].size(), 1u);
    // Once somebody has joined, the button that led to the choice of a grade takes no more
    // touches.
    EXPECT_FALSE(game.control(Screen, "#Btn_1")->IsTouchEnable());

    // The boss is felled in the server's record. The game learns of it through the request below,
    // after which the box appears.
    boss()["hp"] = 0;
    screen().Show(EmergencyMain::Any);
    now += 1;
    RequestEmergencyBossInfo(number(), 0);
    ASSERT_TRUE(game.runUntil([&] { return isVisible("#Box"); }));
    const int before = game.player()["credit"].asInt();
    // The second tap comes while the box may still be on the screen. The credit checked below
    // allows for one payment only, so a box that pays twice fails.
    for (int i = 0; i < 2; ++i) game.tap(Screen, "#Box.Img");
    game.run(0.5f);
    EXPECT_TRUE(GainRewardPopFrame::m_pThis->IsShow());
    EXPECT_EQ(game.player()["credit"].asInt(), before + StaticDB::GetEmergencyItem(1, 2)->Reward3.amount);
    GainRewardPopFrame::m_pThis->Close(false);
    game.run(0.3f);
    EXPECT_FALSE(game.control(Screen, "#Box.Img")->IsTouchEnable());
    now += 900;
    ASSERT_TRUE(game.runUntil([&] { return !screen().IsShow(); })) << "the alarm is over";
}

TEST_F(Emergency, NeighboursLeavePlayersAFifthOfHim) {
    ASSERT_NO_FATAL_FAILURE(raise());
    // If the boss had 5000, own would be 100, a fiftieth of it.
    const int whole = boss()["hp"].asInt(), own = whole / 50;
    boss()["published"] = 1;
    // The damage is only noted for the player; the boss's hp isn't lowered here. The expected rest
    // must therefore come from the server's own reckoning with the members' damage.
    boss()["members"][0]["damage"] = own;
    // Sixty steps of 9 seconds are 540 seconds, which keeps within the boss's ten minutes. The
    // tick is called directly, so the game needn't run through that time.
    for (int strike = 0; strike < 60; ++strike) {
        now += 9;
        sample::ticks().at("alarms")(*game.server->player());
    }
    // With 5000 at the start this is 1000 - 100 = 900: the neighbours stop at the players' fifth,
    // and what the player did himself is taken from that fifth.
    EXPECT_EQ(boss()["hp"].asInt(), whole / 5 - own);
}

TEST_F(Emergency, AQuestionAboutABossGoesWithHim) {
    ASSERT_NO_FATAL_FAILURE(raise());
    click(Screen, "#Btn_2");
    // Without this check the last one would also pass if the question had never been opened.
    ASSERT_TRUE(isShown("EmergencyChat"));
    now += 900;
    ASSERT_TRUE(game.runUntil([&] { return !screen().IsShow(); }));
    EXPECT_FALSE(isShown("EmergencyChat"));
}

TEST_F(Emergency, OnceHisTimeIsOverTheServerIsAskedUntilItAnswers) {
    ASSERT_NO_FATAL_FAILURE(raise());
    // The end is moved to two seconds from now, and the request below tells the game the new time.
    boss()["end"] = Json::Int64(now + 2);
    RequestRespEmergencyTrigger(1);
    game.run(0.5f);
    int asked = 0;
    // Replaces the server's answer by a counter that sends nothing back, so the game stays without
    // news and has to repeat its question.
    game.server->answer(6600, [&](sample::Client&, const sample::Message&) { ++asked; });
    // The server's clock stands still during these seconds; the boss's time runs out only by the
    // game's own count.
    game.run(5);
    EXPECT_FALSE(isVisible("#BossList[0].CanvasCell1.T"));
    EXPECT_GT(asked, 1);
    ShopFrame::m_pThis->Show();
    game.run(0.5f);
    // The counter starts again only after half a second under the shop, so that a question sent
    // before the shop covered the screen isn't counted.
    asked = 0;
    game.run(5);
    EXPECT_EQ(asked, 0) << "nobody looks at him";
}

TEST_F(Emergency, TheRefereeCountsWhatHisHeroesDo) {
    ASSERT_NO_FATAL_FAILURE(raise());
    click(Screen, "#Btn_4");
    click("HeroTeamSettingForm", "CanvasMain.#CanvasLeft.ButtonAuto");
    click("HeroTeamSettingForm", "#ButtonBattle");
    // Taken after the heroes are lined up and before the battle, so the difference at the end is
    // what this battle did.
    const int whole = boss()["hp"].asInt();
    click(Screen, "#Btn_2");
    click("EmergencyChat", "#Btn_2");
    ASSERT_TRUE(game.enter(State_EmergencyBoss));
    game.run(1);
    const Kq_Point_ at = SceneBattleProcessor::Instance()->region.stage.GetMapPositionByCell(20, 34, true);
    // SendSoldier takes pointers to int, so the constant point is copied into variables of its
    // own.
    int x = at.x, y = at.y;
    EXPECT_TRUE(CampBattleFrame::m_pThis->SendSoldier(&x, &y));
    // The battle may last up to 200 seconds of game time. The check after the loop tells a
    // finished battle from one that ran out of time.
    for (int seconds = 0; seconds < 200 && !isShown("CampBattleReportFrame"); ++seconds) game.run(1);
    ASSERT_TRUE(isShown("CampBattleReportFrame"));
    EXPECT_LT(boss()["hp"].asInt(), whole);
    // What the boss lost and what the player is credited with must agree: from 5000 down to 4200
    // would be 800 in both.
    EXPECT_EQ(boss()["members"][0]["damage"].asInt(), whole - boss()["hp"].asInt());
}

TEST_F(Emergency, AnothersBossIsJoinedFromTheChat) {
    Json::Value& alarms = game.server->state["alarms"];
    // The entry is made by hand under the key "77", owned by a user other than the player. The
    // reference stays valid while members are added to it.
    Json::Value& other = alarms["all"]["77"];
    other["owner"] = "9010";
    other["grade"] = 1;
    other["end"] = Json::Int64(now + 300);
    other["hp"] = 1000;
    other["members"][0]["user"] = "9010";
    other["members"][0]["damage"] = 5;
    other["members"][0]["rewards"] = "";
    RequestRespEmergencyTrigger(1);
    game.run(0.5f);
    // Opening the screen for a boss by his number is what makes the player a member, as the size
    // of 2 below shows.
    screen().Show(77);
    ASSERT_TRUE(game.runUntil([&] { return screen().IsShow(); }));
    EXPECT_EQ(other["members"].size(), 2u);
    // The entry names no full strength. 1000 at 38.47% means that the game reckons with about
    // 2,600.
    EXPECT_EQ(game.text(Screen, "#Info.Hp"), "38.47%");
    screen().Close(false);
    game.run(0.3f);
    // There is no alarm 78. The screen was closed first, because otherwise the last check couldn't
    // tell whether this call had opened it.
    screen().Show(78);
    game.run(0.5f);
    EXPECT_EQ(game.text("MsgInfoFrame", "MsgInfoCanvas2.Label"), GetTextInfo(193017));
    EXPECT_FALSE(screen().IsShow());
}

TEST_F(Emergency, WhatAFriendDoesToHimIsSeenAtOnce) {
    using sample::Message;
    // Numbers of the messages that the helper sends by hand. A raw message is made from its number
    // and its size in bytes, and set() writes a value at a byte offset.
    constexpr int Begins = 2009, Sends = 2007, Reports = 6609, Ends = 1019, LineUp = 4207;
    ASSERT_NO_FATAL_FAILURE(raise());
    const int whole = boss()["hp"].asInt();
    sample::g_trustsPlayers = true;
    Friend helper(game, "helper");
    // The helper gets the same heroes and buildings as the player, so he has somebody to send. His
    // hero's id is read only after that.
    for (const char* what : {"heroes", "buildings"}) helper.client().player()[what] = game.player()[what];
    const i32 hero = helper.client().player()["heroes"][0]["id"].asInt();
    helper.asks(sample::Filled<MSG_REQUEST_EMERGENCYBOSSINFO>({.boss = u32(number()), .joins = true}));
    ASSERT_EQ(boss()["members"].size(), 2u);
    helper.asks(Message(LineUp, 76).set<u32>(8, 77).set<i32>(12, hero));
    helper.asks(sample::Filled<MSG_REQUEST_EMERGENCYBOSSBATTLE>({.boss = u32(number())}));
    helper.asks(Message(Begins, 12));
    helper.asks(Message(Sends, 12).set<i32>(8, hero));
    // Offset 20 carries the hp that is left, here half. The boss's record takes over this value,
    // with g_trustsPlayers set before.
    helper.asks(Message(Reports, 32).set<u32>(16, number()).set<u32>(20, u32(whole / 2)).set<u32>(24, u32(whole)));
    helper.asks(Message(Ends, 36));
    EXPECT_EQ(boss()["hp"].asInt(), whole / 2);
    // The game isn't run between the helper's last message and this line, so the news must already
    // have reached the open screen.
    EXPECT_EQ(game.text(Screen, "#Info.Hp"), "50.00%");
    EXPECT_EQ(game.text(Screen, "#UserList[1].CanvasCell1.A.Num"), std::to_string(whole / 2));
}

TEST_F(Emergency, HeIsFoughtToTheEndAndWhatNobodyFetchesComesByLetter) {
    using sample::Message;
    constexpr int Begins = 2009, Sends = 2007, Reports = 6609, Ends = 1019, LineUp = 4207, Letter = 74;
    ASSERT_NO_FATAL_FAILURE(raise());
    const u32 id = number(), whole = boss()["hp"].asUInt();
    sample::g_trustsPlayers = true;
    Friend helper(game, "helper");
    for (const char* what : {"heroes", "buildings"}) helper.client().player()[what] = game.player()[what];
    const i32 hero = helper.client().player()["heroes"][0]["id"].asInt();
    helper.asks(sample::Filled<MSG_REQUEST_EMERGENCYBOSSINFO>({.boss = u32(id), .joins = true}));
    helper.asks(Message(LineUp, 76).set<u32>(8, 77).set<i32>(12, hero));
    helper.asks(sample::Filled<MSG_REQUEST_EMERGENCYBOSSBATTLE>({.boss = u32(id)}));
    helper.asks(Message(Begins, 12));
    helper.asks(Message(Sends, 12).set<i32>(8, hero));
    // The time runs out while the helper's battle is still going on. The alarm must stay in the
    // record until his report is in.
    now += 700;  // the boss's ten minutes are over
    game.run(1);
    // Offset 20, the hp that is left, isn't set this time, and the boss ends at 0.
    helper.asks(Message(Reports, 32).set<u32>(16, id).set<u32>(24, whole));
    helper.asks(Message(Ends, 36));
    ASSERT_EQ(game.server->state["alarms"]["all"].size(), 1u);
    EXPECT_EQ(boss()["hp"].asInt(), 0);
    // Together with the 700 above this makes 900 seconds, after which the alarm is removed and the
    // unfetched rewards go out.
    now += 200;
    game.run(1);
    EXPECT_EQ(game.server->state["alarms"]["all"].size(), 0u);
    for (const Json::Value& player : {game.player(), helper.client().player()}) {
        // The newest letter is the last one. If there were none, the index would wrap, but reading
        // a constant Json::Value beyond its end gives null, so the check on the type fails
        // cleanly.
        const Json::Value& letter = player["letters"][player["letters"].size() - 1];
        EXPECT_EQ(letter["type"].asInt(), Letter);
        EXPECT_NE(letter["goods"].asString(), "");
    }
}

TEST_F(Emergency, WhoFoughtHasAShareAlsoIfHisLineBrokeAndWhoOnlyJoinedHasNone) {
    constexpr int Letter = 74;
    ASSERT_NO_FATAL_FAILURE(raise());
    Friend fighter(game, "fighter"), onlooker(game, "onlooker");
    for (Friend* one : {&fighter, &onlooker}) {
        for (const char* what : {"heroes", "buildings"}) one->client().player()[what] = game.player()[what];
        one->asks(sample::Filled<MSG_REQUEST_EMERGENCYBOSSINFO>({.boss = number(), .joins = true}));
    }
    // The player who raised the alarm, the fighter and the onlooker.
    ASSERT_EQ(boss()["members"].size(), 3u);
    Json::Value& fight = fighter.client().player()["fight"];
    fight["mode"] = "emergency";
    fight["id"] = int(number());
    // A battle under way is written into the fighter's record by hand, with one hero already sent.
    // The onlooker gets no such record, and that is the only difference between the two.
    fight["sent"].append(1);
    // The tick runs while the battle still stands in his record, before the new login. In the
    // other order the server couldn't notice that he was fighting.
    sample::ticks().at("alarms")(fighter.client());
    sample::greetings().at("fights")(fighter.client());  // he logs in anew
    boss()["hp"] = 0;
    now += 900;
    game.run(1);
    const auto isPaid = [](Friend& one) {
        return std::ranges::any_of(one.client().player()["letters"],
                                   [](const Json::Value& letter) { return letter["type"].asInt() == Letter; });
    };
    EXPECT_TRUE(isPaid(fighter));
    EXPECT_FALSE(isPaid(onlooker));
}

TEST_F(Emergency, WhoHasNoLineUpIsToldSo) {
    constexpr int NoHeroes = 34343;
    ASSERT_NO_FATAL_FAILURE(raise());
    click(Screen, "#Btn_2");
    click("EmergencyChat", "#Btn_2");
    // Without a line-up the attempt ends in a message. The same two taps open the battle further
    // down, once heroes have been chosen.
    EXPECT_EQ(game.text("MsgInfoFrame", "MsgInfoCanvas2.Label"), GetTextInfo(NoHeroes));
    click(Screen, "#Btn_4");
    click("HeroTeamSettingForm", "CanvasMain.#CanvasLeft.ButtonAuto");
    click("HeroTeamSettingForm", "#ButtonBattle");
    click(Screen, "#Btn_2");
    click("EmergencyChat", "#Btn_2");
    EXPECT_TRUE(game.enter(State_EmergencyBoss));
}

TEST_F(Emergency, AfterALostConnectionTheBoxWasOpenedOnce) {
    ASSERT_NO_FATAL_FAILURE(raise());
    boss()["hp"] = 0;
    RequestEmergencyBossInfo(number(), 0);
    ASSERT_TRUE(game.runUntil([&] { return isVisible("#Box"); }));
    const int before = game.player()["credit"].asInt();
    // The answer is held back far longer than the game waits, so the game has to treat the line as
    // lost although the server has already opened the box.
    sample::SlowLine::seconds = 1000;
    game.tap(Screen, "#Box.Img");
    outlastSilence(game);
    ASSERT_TRUE(game.runUntil([&] { return !game.control(Screen, "#Box.Img")->IsTouchEnable(); }));
    // Nobody raised the grade in this test, so the reward comes from row 1, 2 of the first test's
    // table moved down to 1, 1. One payment is allowed, even if the question was repeated.
    EXPECT_EQ(game.player()["credit"].asInt(), before + StaticDB::GetEmergencyItem(1, 1)->Reward3.amount);
    EXPECT_EQ(game.player()["alarm"]["today"]["own"].asInt(), 1);
}

TEST_F(Emergency, CountsThatDontFitHarmNothing) {
    ASSERT_NO_FATAL_FAILURE(raise());
    sample::Message info(6603, 848), known(6601, 92);
    // The count at offset 27 claims 255 entries, but ten records of 80 bytes from offset 32 end at
    // 832, where the next field begins.
    info.set<u32>(20, number()).set<u8>(25, 9).set<u8>(27, 255).set<u32>(832, 5).set<u8>(840, 4);
    for (size_t i = 0; i < 10; ++i)
        info.set<i64>(32 + 80 * i, std::stoll(game.server->player()->user)).set<u8>(80 + 80 * i, 200);
    game.receive(info);
    // Here, too, 255 are claimed, while five records of 12 bytes from offset 28 end at 88 of 92
    // bytes.
    known.set<i64>(8, std::stoll(game.server->player()->user)).set<u8>(18, 255);
    for (size_t i = 0; i < 5; ++i)
        known.set<u32>(28 + 12 * i, u32(i)).set<u32>(32 + 12 * i, 100).set<u8>(36 + 12 * i, 200);
    game.receive(known);
    game.run(1);
    // The game must stop at the five entries the message has room for, whatever the count says.
    EXPECT_EQ(screen().GetEventCount(), 5);
}
