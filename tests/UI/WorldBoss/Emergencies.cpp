// The night alarm: a boss turns up, is made stronger, called to others' notice, fought, and leaves a box.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Emergency.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/CampDungeon/CampBattleFrame.h"
#include "Classes/UI/Event/Emergency/EmergencyMain.h"
#include "Classes/UI/Event/Emergency/EmergencyTip.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Reward/GainRewardPopFrame.h"
#include "sample/server/Alarms.h"
#include "sample/server/Diary.h"
#include "tests/UI/BattlesByTouch.h"

namespace {

constexpr const char* Screen = "EmergencyMain";

// A city with its own clock and a fixed purse. Tests raise a boss or write one into the server's
// state, then compare what the screen shows with what the server holds.
struct Emergencies : BattlesByTouch {
    void SetUp() override {
        BattlesByTouch::SetUp();
        // Set before the city is entered, so the game starts on the test's clock. From then on the
        // server's time moves only when a test adds to now.
        game.server->now = [this] { return now; };
        ASSERT_NO_FATAL_FAILURE(game.enterCity());
        game.player()["money"] = 50'000;
    }
    void TearDown() override {
        // raise() can stop at a failed assertion while the flag is still on. As it is global, it
        // is put off here for the tests that follow.
        sample::g_raisesAlarms = false;
        BattlesByTouch::TearDown();
    }
    // The first alarm the server holds. There must be one, so call it after raise().
    Json::Value& boss() { return *game.server->state["alarms"]["all"].begin(); }
    EmergencyMain& screen() { return *EmergencyMain::m_pThis.get(); }

    // He has won a battle, and hears of the boss who has followed its noise.
    void raise() {
        // The won battle is recorded before alarms are allowed, and they are forbidden again once
        // one event has arrived, so boss() has a single alarm to mean.
        sample::did(*game.server->player(), "fight.won");
        sample::g_raisesAlarms = true;
        ASSERT_TRUE(game.runUntil([&] { return screen().GetEventCount() == 1; }));
        sample::g_raisesAlarms = false;
        if (EmergencyTip::m_pThis.Shown()) EmergencyTip::m_pThis->Close(false);
        screen().Show(EmergencyMain::Any);
        ASSERT_TRUE(game.runUntil([&] { return screen().IsShow() && game.control(Screen, "#Info")->isVisible(); }));
    }
    void click(const char* frame, const char* path) {
        game.tap(frame, path);
        game.run(0.5f);
    }
    bool isVisible(const char* path) { return game.control(Screen, path)->isVisible(); }

    // 1,620,000,000 seconds, a whole number of hours. The product still fits an int, whose limit
    // is 2,147,483,647; a larger factor would need an i64 operand.
    i64 now = 3600 * 450'000;
};

}  // namespace

TEST_F(Emergencies, HeIsRaisedPublishedAndLeavesABox) {
    ASSERT_NO_FATAL_FAILURE(raise());
    click(Screen, "#Btn_1");
    click("EmergencySel", "CanvasMain.A_2.Btn");
    if (PayAlertFrame::m_pThis.Shown()) click("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas");
    game.run(0.5f);
    EXPECT_EQ(boss()["grade"].asInt(), 2);
    // Making him stronger has cost 2,000 of the 50,000 given in SetUp.
    EXPECT_EQ(game.player()["money"].asInt(), 48'000);
    ASSERT_TRUE(screen().IsShow());
    EXPECT_FALSE(isVisible("#Btn_3")) << "nobody has come yet";
    click(Screen, "#Btn_2");
    // The call cannot be sent until C_1 has been chosen, which the next line does.
    EXPECT_FALSE(game.control("EmergencyChat", "#Btn_1")->IsTouchEnable()) << "nobody would hear of it";
    click("EmergencyChat", "#C_1");
    click("EmergencyChat", "#Btn_1");
    EXPECT_EQ(game.server->state["chats"]["7"]["lines"][0]["text"].asString().substr(0, 4), "1_2_");
    // Time is needed for others to answer the call. After that Btn_3 appears, and Btn_1 can no
    // longer be touched.
    now += 10;
    ASSERT_TRUE(game.runUntil([&] { return isVisible("#Btn_3"); }));
    EXPECT_GT(boss()["members"].size(), 1u);
    EXPECT_FALSE(game.control(Screen, "#Btn_1")->IsTouchEnable());

    // The boss is beaten in the server's state alone, so the client has to ask for him again
    // before the box can appear.
    boss()["hp"] = 0;
    screen().Show(EmergencyMain::Any);
    now += 1;
    RequestEmergencyBossInfo(u32(std::stoul(game.server->state["alarms"]["all"].getMemberNames()[0])), 0);
    ASSERT_TRUE(game.runUntil([&] { return isVisible("#Box"); }));
    const int before = game.player()["credit"].asInt();
    // Touched twice on purpose: the credit checked below may grow by one reward, not two.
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

TEST_F(Emergencies, TheRefereeCountsWhatHisHeroesDo) {
    ASSERT_NO_FATAL_FAILURE(raise());
    click(Screen, "#Btn_4");
    click("HeroTeamSettingForm", "CanvasMain.#CanvasLeft.ButtonAuto");
    click("HeroTeamSettingForm", "#ButtonBattle");
    // Read before the fight, to be compared with what is left after it.
    const int whole = boss()["hp"].asInt();
    click(Screen, "#Btn_2");
    click("EmergencyChat", "#Btn_2");
    ASSERT_TRUE(game.enter(State_EmergencyBoss));
    game.run(1);
    const Kq_Point_ at = SceneBattleProcessor::Instance()->region.stage.GetMapPositionByCell(20, 34, true);
    // SendSoldier takes pointers to int, so the position of cell 20, 34 is copied into two
    // variables first.
    int x = at.x, y = at.y;
    EXPECT_TRUE(CampBattleFrame::m_pThis->SendSoldier(&x, &y));
    // Runs up to 200 seconds in steps of one and stops at the report. The assertion after it tells
    // a finished battle from one that ran out of time.
    for (int seconds = 0; seconds < 200 && !isShown("CampBattleReportFrame"); ++seconds) game.run(1);
    ASSERT_TRUE(isShown("CampBattleReportFrame"));
    EXPECT_LT(boss()["hp"].asInt(), whole);
    // What he is credited with must equal what the boss lost: from 1,000 down to 900 would be a
    // damage of 100.
    EXPECT_EQ(boss()["members"][0]["damage"].asInt(), whole - boss()["hp"].asInt());
}

TEST_F(Emergencies, AnothersBossIsJoinedFromTheChat) {
    Json::Value& alarms = game.server->state["alarms"];
    // Another player's alarm, written by hand under 77. It has one member, its owner, and ends 300
    // seconds from now.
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
    screen().Show(77);
    ASSERT_TRUE(game.runUntil([&] { return screen().IsShow(); }));
    // Opening the alarm is enough to join it: the owner was alone before, and now there are two.
    EXPECT_EQ(other["members"].size(), 2u);
    // With 1,000 left, this share means a full strength of about 2,599.
    EXPECT_EQ(game.text(Screen, "#Info.Hp"), "38.47%");
    // Closed before 78 is tried, so that the last check speaks of that attempt and not of the
    // screen still open for 77.
    screen().Close(false);
    game.run(0.3f);
    // No alarm is written under 78, so a message must come up in place of the screen.
    screen().Show(78);
    game.run(0.5f);
    EXPECT_EQ(game.text("MsgInfoFrame", "MsgInfoCanvas2.Label"), GetTextInfo(193017));
    EXPECT_FALSE(screen().IsShow());
}
