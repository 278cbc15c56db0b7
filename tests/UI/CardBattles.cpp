// The Battle of Cards, by touches: from the main screen to the box that a victory fills.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Unearthly.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/CardBattle/Player_Unearthly.h"
#include "Classes/Logic/CardBattle/SweepBattleInterface.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/UnearthlyBattleScene.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "map/NormalMap.h"
#include "sample/server/SlowLine.h"
#include "tests/support/Line.h"
#include "uitoolkit/D_ScrollViewEx.h"

using sample::Message;

namespace {

// Frame names as game.screens() lists them. The control paths in the tests are looked up within
// one of these frames.
constexpr const char *Hub = "UnearthlyMainFrame", *LineUp = "UnearthlyBattleSetFrame", *Battle = "UnearthlyBattleFrame",
                     *Result = "UnearthlyBattleResultFrame";

// Plays one player's way through the card battles. The helpers follow each other: open, begin,
// fight or just wait, awaitResult, leave, and each expects the screen that the one before it left.
// An ASSERT ends only the function that it stands in, so callers wrap the helpers in
// ASSERT_NO_FATAL_FAILURE to end the test as well.
struct CardBattles : testing::Test {
    void SetUp() override {
        // The former clock is copied into the closure before the assignment replaces it; a call of
        // game.server->now in here would call itself without end. The field later is read at each
        // call, so raising it moves the server's time at once.
        game.server->now = [this, clock = game.server->now] { return clock() + later; };
        ASSERT_NO_FATAL_FAILURE(game.enterCity());
        game.run(0.5f);
    }
    void tap(const std::string& screen, std::string_view path) { game.tap(screen, path, 0.6f); }
    bool isShown(const std::string& screen) { return std::ranges::count(game.screens(), screen) > 0; }
    std::string toast() { return game.text("MsgInfoFrame", "MsgInfoCanvas2.Label"); }
    // The server's own record, by reference, so that a test can check it and change it behind the
    // game's back. Single cards lie one level deeper, under state()["cards"] and their id.
    Json::Value& state() { return game.player()["cards"]; }

    void open() {
        if (isShown(Hub)) return;  // the player came back there
        ASSERT_NO_FATAL_FAILURE(tap("MainUIStyle1", "#UnearthlyCanvas"));
        ASSERT_TRUE(isShown(Hub)) << testing::PrintToString(game.screens());
    }
    void choose(int count) {  // the first cards of the collection
        // Rows count from 0 and hold three cards, whose places count from 1: n = 4 is List[1].C_2.
        // A tap on a card that is already chosen takes it out, so two calls in a row don't add up.
        for (int n = 0; n < count; ++n)
            ASSERT_NO_FATAL_FAILURE(
                tap(LineUp, "Main.R.List[" + std::to_string(n / 3) + "].C_" + std::to_string(n % 3 + 1)));
    }
    void begin() {
        ASSERT_NO_FATAL_FAILURE(tap(Hub, "Main.Btn_2"));
        // An empty first place means that no line-up has been chosen yet. After an earlier battle
        // it is still filled, and tapping the same six cards again would remove them.
        if (game.text(LineUp, "Main.L.t2.List[0].C_1.Item.Num") == "") choose(6);
        start();
    }
    // Needs a line-up that is already complete; with too few cards the button only brings a
    // message and the wait for State_CardBattle fails.
    void start() {
        ASSERT_NO_FATAL_FAILURE(tap(LineUp, "Main.D.Btn"));
        ASSERT_TRUE(game.enter(State_CardBattle));
        game.run(1.5f);  // until the battle's bars have come in
        ASSERT_TRUE(isShown(Battle));
    }

    // Declared before game and so initialised before it: Instance() is called when no Game exists
    // yet. The tests keep this one pointer through several battles and logins.
    SweepBattleProcessor* battle = SweepBattleProcessor::Instance();
    // Turns a place on the battle's map into one on the display. The scene is asked each time, so
    // this works only while a battle is on.
    engine::Point onScreen(int x, int y) {
        return SceneManager::GetInstance()->GetUnearthlyBattleScene()->GetMapLayer()->GetScenePointByMapPos(x, y);
    }
    // Plays a card of the hand, as far ahead as the player may.
    void play(int place) {
        // Playing takes two touches: one on the card in the hand, one on the place on the map.
        game.tap(Battle, "Btm.All.Item_" + std::to_string(place));
        game.run(0.1f);
        // Stays 120 inside the right edge of the player's ground and never goes beyond 2500. An
        // edge at 1000 gives 880; one at 3000 would give 2880 and is cut to 2500.
        game.tap(onScreen(std::min(battle->GetRectangleRight() - 120, 2500), 1560));
        game.run(0.1f);
    }
    // Fights at four times the speed, with all cards that the player can pay.
    void fight(const std::function<bool()>& isOver) {
        for (int taps = 0; taps < 2; ++taps) ASSERT_NO_FATAL_FAILURE(tap(Battle, "Top.Btn1"));
        ASSERT_EQ(game.text(Battle, "Top.Btn1.Label"), "X4");
        // The condition also does the playing: each time it is asked, it plays whichever of the
        // four cards has no mask over it, and only then looks whether the fight is over. IsDecided
        // is asked again before each card, since no card may be played once the battle has an end.
        ASSERT_TRUE(game.runUntil([&] {
            for (int place = 1; place <= 4 && !battle->IsDecided(); ++place)
                if (!game.control(Battle, "Btm.All.Item_" + std::to_string(place) + ".Mask")->isVisible()) play(place);
            return isOver();
        }));
    }
    void awaitResult(bool isWon) {
        ASSERT_TRUE(game.runUntil([this] { return isShown(Result); }));
        game.run(2);
        EXPECT_EQ(game.control(Result, "Win")->isVisible(), isWon);
    }
    void leave() {
        constexpr u16 Begins = 2009;
        // Called only to drop what was sent before, so that the count below covers nothing but the
        // way back to the city.
        game.sent();
        ASSERT_NO_FATAL_FAILURE(tap(Result, "Bkg"));
        ASSERT_TRUE(game.enter(State_HomeCity));
        game.run(1);
        EXPECT_EQ(std::ranges::count(game.sent(), Begins), 0) << "no battle begins when one has ended";
    }

    // Seconds by which the server's clock runs ahead. Declared before game, because members are
    // destroyed in reverse order and the clock inside the server reads it as long as game lives.
    i64 later = 0;
    Game game;
};

}  // namespace

TEST_F(CardBattles, ANewcomerWinsTheFirstStageAndOpensItsBoxOnce) {
    ASSERT_NO_FATAL_FAILURE(open());
    const T_UnearthlyKindInfo& stage = *Player_Unearthly::m_pThis->GetKind();
    const auto [item, count] = stage.NormalReward.front();
    // Taken before the battle, so that the check afterwards holds whatever the newcomer already
    // owns.
    const int held = CItemMgr::m_pThis->GetItemNumByID(item);
    ASSERT_NO_FATAL_FAILURE(begin());
    // The first answer to 1019 gets lost, so the fight below is played until the game is
    // connecting again and not until the result is shown. Once the server speaks again, the
    // victory must count a single time: the reward is added once and the progress stands at this
    // stage.
    loseFirstAnswer(game, 1019);
    ASSERT_NO_FATAL_FAILURE(fight([] { return g_GameSrvConnetState == GameSrv_Connecting; }));
    game.server->isSilent = false;
    ASSERT_NO_FATAL_FAILURE(awaitResult(true));
    EXPECT_EQ(CItemMgr::m_pThis->GetItemNumByID(item), held + count);
    EXPECT_EQ(Player_Unearthly::m_pThis->GetProgress(), u32(stage.KindId));
    ASSERT_NO_FATAL_FAILURE(leave());

    ASSERT_NO_FATAL_FAILURE(open());
    EXPECT_EQ(game.text(Hub, "Main.a.Name_2"), "1-2");
    EXPECT_EQ(game.text(Hub, "Main.b.Box_1.Num"), "1/3");
    ASSERT_NO_FATAL_FAILURE(tap(Hub, "Main.b.Box_1"));
    EXPECT_EQ(toast(), GetTextInfo(165033)) << "it takes a while";
    // The number before the stroke is the box's grade: 1/3 becomes 2/3. The news of it goes out
    // while the server is silent, so the hub has to come to the right number after the silence.
    state()["boxes"][0]["grade"] = 2;  // the box has become better meanwhile
    game.server->isSilent = true;
    sample::greetings().at("cards")(*game.server->player());
    ASSERT_NO_FATAL_FAILURE(outlastSilence(game));
    game.run(1);
    EXPECT_EQ(game.text(Hub, "Main.b.Box_1.Num"), "2/3");

    later += 300;
    ASSERT_NO_FATAL_FAILURE(logInAgain(game));
    game.run(0.5f);
    ASSERT_NO_FATAL_FAILURE(open());
    sample::SlowLine::seconds = 1;
    // With a second's delay on the line, the second tap comes before the answer to the first. The
    // box may still be opened only once.
    for (int taps = 0; taps < 2; ++taps) ASSERT_NO_FATAL_FAILURE(tap(Hub, "Main.b.Box_1"));
    ASSERT_TRUE(game.runUntil([this] { return isShown("UnearthlyOpenBoxFrame"); }));
    sample::SlowLine::seconds = 0;
    // The button to leave appears only after a while, so both boxes are waited for before they are
    // tapped away.
    ASSERT_TRUE(game.runUntil([this] { return game.control("UnearthlyOpenBoxFrame", "Main.ExitBtn")->isVisible(); }));
    game.tap("UnearthlyOpenBoxFrame", "Main.ExitBtn");
    // The second box opens as the first one closes.
    game.receive(Message(3671, 96).set<u8>(5, 1).set<u16>(8, 2).set<u16>(16, 101));
    game.run(1);
    ASSERT_TRUE(isShown("UnearthlyOpenBoxFrame"));
    ASSERT_TRUE(game.runUntil([this] { return game.control("UnearthlyOpenBoxFrame", "Main.ExitBtn")->isVisible(); }));
    ASSERT_NO_FATAL_FAILURE(tap("UnearthlyOpenBoxFrame", "Main.ExitBtn"));
    EXPECT_FALSE(isShown("UnearthlyOpenBoxFrame"));
    EXPECT_EQ(game.text(Hub, "Main.b.Box_1.Tip"), GetTextInfo(165005));
}

TEST_F(CardBattles, WhoGivesUpOrDoesNothingLoses) {
    ASSERT_NO_FATAL_FAILURE(open());
    ASSERT_NO_FATAL_FAILURE(begin());
    ASSERT_NO_FATAL_FAILURE(tap(Battle, "Top.Btn2"));
    // The battle's count of frames. It would have moved on after a second if the battle were still
    // running behind the pause.
    const int frame = battle->GetCurrFPS();
    game.run(1);
    EXPECT_EQ(battle->GetCurrFPS(), frame) << "it pauses";
    ASSERT_NO_FATAL_FAILURE(tap("UnearthlyPauseFrame", "Main.Btn1"));
    ASSERT_NO_FATAL_FAILURE(awaitResult(false));
    ASSERT_NO_FATAL_FAILURE(leave());

    // The request for the next battle is lost, and the last result comes once more.
    ASSERT_NO_FATAL_FAILURE(tap(Hub, "Main.Btn_2"));
    game.server->isSilent = true;
    // No cards are chosen here, because the line-up still holds the six of the first battle.
    ASSERT_NO_FATAL_FAILURE(tap(LineUp, "Main.D.Btn"));
    ASSERT_NO_FATAL_FAILURE(outlastSilence(game));
    game.run(1);
    ASSERT_TRUE(game.enter(State_CardBattle));
    game.run(1.5f);
    // The repeated result belongs to the battle that was given up; it must not end the one that
    // has just begun.
    EXPECT_FALSE(isShown(Result));
    // Only shortens the wait. No card is played from here on, so the second battle is lost as well
    // and the progress stays at 0.
    for (int taps = 0; taps < 2; ++taps) ASSERT_NO_FATAL_FAILURE(tap(Battle, "Top.Btn1"));
    ASSERT_NO_FATAL_FAILURE(awaitResult(false));
    EXPECT_EQ(state()["progress"].asInt(), 0);
}

TEST_F(CardBattles, WhoLogsInAnewDuringOneHearsOfInvitationsAgain) {
    const auto isTold = [this](int room) {
        game.receive(Message(2616, 88).set<i64>(16, 9001).text(24, 31, "Robin").set<i32>(56, room));
        game.run(0.2f);
        // GetRoot is asked first, because the message box may not have been built yet when nothing
        // has been told, and toast() would look for a label inside it.
        return MsgInfoFrame::m_pThis->GetRoot() && toast().starts_with("Robin");
    };
    ASSERT_NO_FATAL_FAILURE(open());
    ASSERT_NO_FATAL_FAILURE(begin());
    EXPECT_FALSE(isTold(1)) << "it would disturb the battle";
    // The login comes in the middle of the battle. Whatever held invitations back during it must
    // end with it, although the battle was never finished.
    ASSERT_NO_FATAL_FAILURE(logInAgain(game));
    EXPECT_TRUE(isTold(2));
}

TEST_F(CardBattles, WhatCannotBeDoneIsToldAndCostsNothing) {
    ASSERT_NO_FATAL_FAILURE(open());
    ASSERT_NO_FATAL_FAILURE(tap(Hub, "Main.a.Btn"));
    ASSERT_NO_FATAL_FAILURE(tap("UnearthlySelFrame", "Tab_2.Top.MapList[0].1.102"));
    EXPECT_EQ(toast(), GetTextInfo(914248));
    ASSERT_NO_FATAL_FAILURE(tap("UnearthlySelFrame", "Close"));
    constexpr int Unknown = 999;
    // Called directly with a stage number that the screens don't offer. The game has to stay in
    // the city.
    Player_Unearthly::m_pThis->UnearthlyBattle(Unknown, {101, 102, 103, 104, 105});
    game.run(0.5f);
    EXPECT_EQ(game.state(), State_HomeCity);

    ASSERT_NO_FATAL_FAILURE(tap(Hub, "Main.Btn_2"));
    ASSERT_NO_FATAL_FAILURE(choose(2));
    ASSERT_NO_FATAL_FAILURE(tap(LineUp, "Main.D.Btn"));
    EXPECT_EQ(toast(), FormatText(GetTextInfo(165022), {StaticDB::GetUnearthlyRules().CardLimit}));
    EXPECT_EQ(game.state(), State_HomeCity);
    ASSERT_NO_FATAL_FAILURE(choose(2));  // takes two of the chosen cards out again
    ASSERT_NO_FATAL_FAILURE(choose(6));
    ASSERT_NO_FATAL_FAILURE(start());

    play(1);
    EXPECT_EQ(toast(), GetTextInfo(165032)) << "there is no energy yet";
    // The card isn't tapped again. This touch alone, 200 beyond the right edge, brings the message
    // about the place, where the one before was about energy.
    game.tap(onScreen(battle->GetRectangleRight() + 200, 1560));
    EXPECT_EQ(toast(), GetTextInfo(165031));
    EXPECT_TRUE(battle->policy.GetHeroList(Camp_Attacker).empty());
    EXPECT_TRUE(battle->policy.GetHumanList(Camp_Attacker).empty());

    ASSERT_NO_FATAL_FAILURE(logInAgain(game));  // in the middle of a battle
    game.run(0.5f);
    ASSERT_NO_FATAL_FAILURE(open());
    ASSERT_NO_FATAL_FAILURE(begin());
    // The processor is the same object as in the battle that the login cut off, so nothing of that
    // battle's outcome may be left in it.
    EXPECT_FALSE(battle->IsDecided());
}

TEST_F(CardBattles, TwoSpellsAtOnceAreBothPaidAndCast) {
    ASSERT_NO_FATAL_FAILURE(open());
    ASSERT_NO_FATAL_FAILURE(tap(Hub, "Main.Btn_2"));
    ASSERT_NO_FATAL_FAILURE(tap(LineUp, "#Tab_4"));
    ASSERT_NO_FATAL_FAILURE(choose(2));
    ASSERT_NO_FATAL_FAILURE(tap(LineUp, "#Tab_3"));
    ASSERT_NO_FATAL_FAILURE(choose(4));
    ASSERT_NO_FATAL_FAILURE(start());
    ASSERT_TRUE(game.runUntil([this] { return battle->GetEnergyPoint() >= 60; }));
    const int before = battle->GetEnergyPoint();
    for (int spell = 0; spell < 2; ++spell) play(1);  // the next card takes the place of the played one
    // Points count tenfold here. With 60 points the question is whether 4 can be paid: if both
    // cards cost 20 points, 20 are left and the answer is no, while 40 would be left if only one
    // had been set aside. The points themselves drop when the spells are cast, which the next line
    // waits for.
    EXPECT_FALSE(SweepBattleInterface::Instance()->CheckEnergyPoint(before / 10 - 2)) << "both are reserved";
    ASSERT_TRUE(game.runUntil([&] { return battle->GetEnergyPoint() <= before - 40; }));
}

TEST_F(CardBattles, CopiesRaiseACardOnce) {
    // Server and game must agree, so the 50 copies go into the server's record here and into the
    // message that tells the game of card 101.
    state()["cards"]["101"]["copies"] = 50;
    game.receive(Message(3670, 464).set<u8>(17, 1).set<u16>(64, 101).set<u16>(66, 1).set<u32>(68, 50));
    ASSERT_NO_FATAL_FAILURE(open());
    EXPECT_TRUE(game.control(Hub, "Main.Btn_1.New")->isVisible());
    ASSERT_NO_FATAL_FAILURE(tap(Hub, "Main.Btn_1"));
    game.tap(static_cast<D_ScrollViewEx*>(game.control("UnearthlyCardFrame", "Main.Items"))->GetControl("R_0.C_1"));
    game.run(0.6f);
    sample::SlowLine::seconds = 1;
    // Worked out once, so that the second tap lands on the same spot whatever the first has done
    // to the button. Both come within the second that the answer takes, and the card may still
    // rise only from level 1 to 2.
    const engine::Point upgrade = Finger::middle(game.control("UnearthlyInfoFrame", "Main.R.Btn"));
    for (int taps = 0; taps < 2; ++taps) {
        game.tap(upgrade);
        game.run(0.1f);
    }
    ASSERT_TRUE(game.runUntil([this] { return isShown("UnearthlyUpFrame"); }));
    sample::SlowLine::seconds = 0;
    game.run(2);
    EXPECT_EQ(state()["cards"]["101"]["level"], 2);
    EXPECT_EQ(game.text("UnearthlyUpFrame", "Main.Lv_2"), "Lv 2");
}

TEST_F(CardBattles, CountsAndCardsThatDoNotFitHarmNothing) {
    Message all(3670, 464), box(3671, 96), begins(3674, 76);
    // Starts at 4 to leave the head alone, without which the messages would not be taken for what
    // they are. All counts, ids and places behind it get their highest value.
    for (Message* message : {&all, &box, &begins})
        for (size_t at = 4; at < message->bytes().size(); ++at) message->set<u8>(at, 255);
    game.receive(all);
    game.receive(box.set<u8>(4, 0));
    game.receive(begins.set<u8>(4, 0));
    game.run(0.5f);
    EXPECT_EQ(game.state(), State_HomeCity);
    EXPECT_TRUE(Player_Unearthly::m_pThis->GetCards().empty());
    game.receive(begins.set<u32>(8, 101));  // the id of a stage, which is no card of the line-up
    // A stage that exists is enough to begin. Everything else in the message that was 255 is still
    // so, and the battle has to run with it.
    ASSERT_TRUE(game.enter(State_CardBattle));
    game.run(1);
    EXPECT_TRUE(isShown(Battle));
}
