// The camps' boss and the red challenge, from the line-up to the reward.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_CampBoss.h"
#include "Classes/DBC/StaticDB_RedChallenge.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/Net/NetCenter/RedChallengeHandler.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/CampDungeon/CampBattleFrame.h"
#include "Classes/UI/CampDungeon/CampBossFrame.h"
#include "Classes/UI/Campaign/RedChallengeFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Hero/HeroTeamSettingForm.h"
#include "battle/SceneBattleProcessor.h"
#include "localdata/UserLocalData.h"
#include "sample/server/SlowLine.h"
#include "tests/support/Heroes.h"
#include "tests/support/Line.h"

using sample::Message;

namespace {

// Seasons follow the server's clock by the hour: its number of full hours is the season, and the
// second within the hour decides what is open.
constexpr i64 Hour = 3600;

// Writes a player straight into the server's data, enters the city with it, and plays through the
// screens. Time is controlled by shifting the server's clock, and the game learns of it from the
// server's messages.
struct CampBoss : testing::Test {
    void SetUp() override {
        // Sets the clock to second 60 of the current hour, forwards or backwards: at second 1000
        // it moves by -940.
        moveClock(60 - game.server->now() % Hour);  // both bosses can be fought for a while
        // This is the server's record, which hides the member of the same name, the game's own
        // player. It has to be complete before enterCity() loads it.
        Json::Value& player = game.player();
        int place = 0;
        for (int base : {1, 6, 25, 80}) {  // the centre, a storage, the bag and the Hall of Banners
            Json::Value& building = player["buildings"].append(Json::objectValue);
            building["id"] = ++place;
            building["base"] = base;
            building["level"] = 5;
            building["x"] = building["y"] = 30 + 8 * place;
        }
        for (int camp = 1; camp <= 5; ++camp) player["camps"][std::to_string(camp)]["protector"] = 1;
        for (int base : {13, 23, 33, 43, 53}) addHero(player, base, 60'000);  // one hero of each camp
        player["credit"] = 500;
        player["money"] = player["crystal"] = 0;
        game.enterCity();
        game.run(0.5f);
    }
    void tap(const std::string& screen, std::string_view path) { game.tap(screen, path, 0.7f); }
    bool isShown(const std::string& screen) { return std::ranges::count(game.screens(), screen); }
    void moveClock(i64 by) {  // the server's, not the game's
        // Wraps the clock that was there before, so shifts add up and time goes on running.
        game.server->now = [by, now = game.server->now] { return now() + by; };
    }
    // Goes on to this second of the hour. The server tells the game what has changed.
    void jumpTo(i64 second) {
        // Moves only forwards, into the next hour if the second has passed: from 3000 to 600 it
        // adds 1200 seconds. The added Hour keeps the difference from being negative before the
        // remainder is taken.
        moveClock((Hour + second - game.server->now() % Hour) % Hour);
        game.run(1);
    }
    // Places heroes one by one on the same cell. A failed ASSERT here or in awaitReport() leaves
    // just the helper, and the test goes on.
    void sendHeroes(int count) {
        ASSERT_TRUE(isShown("CampBattleFrame"));
        for (int hero = 0; hero < count; ++hero) {
            const Kq_Point_ at = SceneBattleProcessor::Instance()->region.stage.GetMapPositionByCell(20, 34, true);
            // SendSoldier takes pointers and could change the numbers, so each hero gets a fresh
            // copy.
            int x = at.x, y = at.y;
            EXPECT_TRUE(CampBattleFrame::m_pThis->SendSoldier(&x, &y));
            game.run(0.2f);
        }
    }
    void awaitReport() {
        // Waits up to 200 seconds of the game's time, so a battle that never ends fails the test
        // instead of hanging it.
        for (int seconds = 0; seconds < 200 && !isShown("CampBattleReportFrame"); ++seconds) game.run(1);
        ASSERT_TRUE(isShown("CampBattleReportFrame"));
    }
    // These give references to the game's current state, so a call after a message from the server
    // sees the new values.
    const auto& season() { return Player_Camp::m_pThis->GetBossSeason(); }
    const auto& red() { return Player_GameSystem::m_pThis->GetRC().state; }
    // Chooses the team but starts nothing: the battle begins with the Challenge button of the
    // boss's screen.
    void pickBossTeam() {
        tap("CampBossFrame", "InfoCanvs.BottomCanvs.Team");
        tap("HeroTeamSettingForm", "CanvasMain.#CanvasLeft.ButtonAuto");
        tap("HeroTeamSettingForm", "#ButtonBattle");
    }

    // Members are made in this order, so the game exists before its player is asked for.
    Game game;
    Player* player = my<Player>();
};

}  // namespace

TEST_F(CampBoss, WhoeverIsStrongAgainstHimFightsAndIsPaidOnceHeFalls) {
    Player_Camp::m_pThis->ShowCampBoss();
    game.run(0.5f);
    ASSERT_TRUE(isShown("CampBossFrame"));
    EXPECT_EQ(game.text("CampBossFrame", "InfoCanvs.BottomCanvs.Challenge.times"), "3/3");
    tap("CampBossFrame", "InfoCanvs.BottomCanvs.Challenge");
    EXPECT_TRUE(isShown("CampBossFrame")) << "nobody was chosen yet";
    HeroTeamSettingForm::m_pThis->Close(false);  // the line-up's screen has opened by itself
    pickBossTeam();

    const int level = season().level, money = player->GetMoney();
    // The level changes when the boss falls, which ends the loop. There are three tries, so a
    // fourth round would mean that he can't be beaten in a day.
    for (int tries = 0; season().level == level; ++tries) {
        ASSERT_LT(tries, 3) << "a first boss falls on the first day";
        tap("CampBossFrame", "InfoCanvs.BottomCanvs.Challenge");
        game.run(3);
        ASSERT_EQ(Game::state(), State_CampBoss);
        sendHeroes(1);
        awaitReport();
        // Three tries at first, so 2 are left after the first battle, then 1, then 0.
        EXPECT_EQ(season().left, 2 - tries);
        tap("CampBattleReportFrame", "ExitBtn");
        ASSERT_TRUE(isShown("CampBossFrame"));
        EXPECT_FALSE(isShown("CampBattleFrame")) << "the battle doesn't come back";
        EXPECT_FALSE(isShown("GameFrame")) << "the boss covers the city";
    }
    EXPECT_EQ(player->GetMoney(), money + StaticDB::GetCBBattleReward(1)->front().amount);
    tap("CampBossFrame", "InfoCanvs.BottomCanvs.Rank");
    EXPECT_EQ(game.text("CampRankNewFrame", "CanvasMain.CanvasListBox2.CanvasSelfCell.LabelValue1"), "X1");
}

TEST_F(CampBoss, ABlessingIsPaidOnceAndGoesWithTheNextFight) {
    Player_Camp::m_pThis->ShowCampBoss();
    game.run(0.5f);
    pickBossTeam();
    // The list counts from 0, so entry 1 belongs to ItemCanvas2, which is tapped below.
    const int credit = int(player->GetCredit()), price = StaticDB::GetCampBossSettings().MagicId[1].price;
    tap("CampBossFrame", "InfoCanvs.BottomCanvs.Buff");
    tap("CampPopFrame", "MainFrame.CanvasBuyBuff.ItemCanvas2");
    // Slows the line so that the answer to the purchase takes a while. The setting is static and
    // outlives this test, so it is put back to 0 below.
    sample::SlowLine::seconds = 1;
    tap("CampPopFrame", "MainFrame.CanvasBuyBuff.BtnBuy");
    tap("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas");
    game.run(3);
    sample::SlowLine::seconds = 0;
    // The price is taken off once, although the answer came late.
    EXPECT_EQ(int(player->GetCredit()), credit - price);
    EXPECT_EQ(season().buff, 19u);
    tap("CampBossFrame", "InfoCanvs.BottomCanvs.Challenge");
    game.run(3);
    ASSERT_EQ(Game::state(), State_CampBoss);
    sendHeroes(1);
    awaitReport();
    EXPECT_EQ(season().buff, 0u);
}

// A server that has begun anew knows of the battle only what was saved.
TEST_F(CampBoss, ABlessingOutlivesABattleThatTheServerHasEnded) {
    // Puts the server's record into the state of a battle that was begun and never finished. After
    // reconnecting, the blessing is still there and all three tries are left: such a battle uses
    // up neither.
    game.player()["campBoss"]["buff"] = 19;
    game.player()["fight"]["mode"] = "campBoss";
    game.player()["fight"]["begun"] = true;
    reconnect(game);
    EXPECT_EQ(season().buff, 19u);
    EXPECT_EQ(season().left, 3);
}

TEST_F(CampBoss, ABlessingThatWasBoughtTooLateHelpsAgainstTheNextBoss) {
    game.player()["campBoss"]["buff"] = 19;
    // Seasons are numbered by hours of the clock, so 1 is long past, and the server has to carry
    // the blessing over to the current one.
    game.player()["campBoss"]["season"] = 1;
    game.run(1);
    EXPECT_EQ(season().buff, 19u);
}

TEST_F(CampBoss, AfterTheSeasonThePodiumIsShownAndTheRankPaidOnce) {
    // The damage must belong to the season that runs now, so its number is worked out from the
    // clock.
    game.player()["campBoss"]["season"] = Json::Int64(game.server->now() / Hour);
    game.player()["campBoss"]["damage"] = 1'000'000;
    jumpTo(2800);  // the season's damage is being counted
    // Nothing can be fetched while the counting goes on; the reward appears only after the next
    // jump.
    EXPECT_EQ(season().rewardCount, 0);
    jumpTo(3010);
    Player_Camp::m_pThis->ShowCampBoss();
    game.run(1);
    ASSERT_TRUE(isShown("CampBossFrame"));
    EXPECT_EQ(game.text("CampBossFrame", "PodiumCanvs.CanvasBody.Canvas.Rank0.Name"), player->GetName());
    // 3600 - 3010 leaves 590 seconds. The tolerance covers the time that the game has run since
    // the jump.
    EXPECT_NEAR(season().seconds, Hour - 3010, 5) << "until the next boss comes";
    EXPECT_EQ(season().rewardRank, 1);
    ASSERT_EQ(season().rewardCount, 3);
    const int credit = int(player->GetCredit()), reward = StaticDB::GetCBRankReward(1)->front().amount;
    // Three requests, one payment: the first is cut off by the reconnect, and the last two go out
    // together before either is answered.
    Player_Camp::m_pThis->RequestGetCampBossReward();
    reconnect(game);  // the answer is lost
    Player_Camp::m_pThis->RequestGetCampBossReward();
    Player_Camp::m_pThis->RequestGetCampBossReward();
    game.run(1);
    EXPECT_EQ(int(player->GetCredit()), credit + reward);
    EXPECT_EQ(season().rewardCount, 0);
}

TEST_F(CampBoss, TheHallLeadsToEachSoloMode) {
    // The tab of the hall, the card in its list, and the screen that the card has to open.
    const std::tuple<BattleEntraceTab, const char*, const char*> modes[] = {
        {EntraceTab_Battles, "[1].CanvasCell1.CanvsTow.CanvasActivity1", "DefensiveBattleNewFrame"},
        {EntraceTab_Battles, "[1].CanvasCell1.CanvsTow.CanvasActivity2", "HeroNewBattleFrame"},
        {EntraceTab_Seasons, "[1].CanvasCell1.CanvsTow.CanvasActivity1", "CampDungeonFrame"},
        {EntraceTab_Seasons, "[1].CanvasCell2.CanvsTow.CanvasActivity1", "CampBossFrame"},
        {EntraceTab_Seasons, "[1].CanvasCell2.CanvsTow.CanvasActivity2", "RedChallengeFrame"},
    };
    for (auto [tab, card, screen] : modes) {
        BattleEntraceFrame::m_pThis->Show(tab, false);
        game.run(0.5f);
        for (int taps = 0; taps < 2; ++taps) this->tap("BattleEntraceFrame", std::string("#ListActivity") + card);
        EXPECT_TRUE(isShown(screen)) << card;
        // Both screens are closed before the next round, so a screen left open can't pass for one
        // that was just opened.
        for (const char* open : {screen, "BattleEntraceFrame"}) Screens::Existing(open)->Close(false);
        game.run(0.5f);
    }
}

TEST_F(CampBoss, AClosedSeasonSaysSo) {
    jumpTo(1250);  // the boss rests
    Player_Camp::m_pThis->ShowCampBoss();
    game.run(1);
    // Takes away what was sent so far, so that the next call gives only what the two taps below
    // cause.
    game.sent();
    tap("CampBossFrame", "InfoCanvs.BottomCanvs.Challenge");
    tap("CampBossFrame", "InfoCanvs.BottomCanvs.Buff");
    const std::vector<u16> sent = game.sent();
    // The sum of both counts must be 0: neither message may leave the game while the season is
    // closed.
    EXPECT_FALSE(std::ranges::count(sent, 1870) + std::ranges::count(sent, 1867));
    EXPECT_TRUE(isShown("CampBossFrame"));
}

// Before the server tells of the season, the game can't know which heroes may fight, so it removes none.
TEST_F(CampBoss, TheLineUpStaysUntilTheServerTellsOfTheSeason) {
    // Captures the time itself instead of the clock's function, unlike moveClock(), so the
    // server's time stands still.
    game.server->now = [now = game.server->now()] { return now; };  // no new season begins meanwhile
    game.server->answer(1863, nullptr);
    // A reference to the stored line-up, so the heroes added below go straight into the local
    // data.
    std::vector<i32>& team = UserLocalData::s_pInstance->GetHeroIds(ULD_CAMP_BOSS_HERO);
    for (const auto& [id, hero] : player->GetHeroList()) team.push_back(i32(id));
    // Forgets the season that the game was told on entering, and the server no longer answers the
    // request for it. The screen then opens without knowing who may fight.
    Player_Camp::m_pThis->Clear();
    Player_Camp::m_pThis->ShowCampBoss();
    game.run(0.5f);
    ASSERT_TRUE(isShown("CampBossFrame"));
    EXPECT_EQ(UserLocalData::s_pInstance->GetHeroIds(ULD_CAMP_BOSS_HERO).size(), player->GetHeroList().size());
}

TEST_F(CampBoss, TheRedChallengeKeepsABossesWoundsUntilHeFalls) {
    RedChallengeFrame::m_pThis->Show();
    game.run(0.5f);
    const int money = player->GetMoney();
    SceneBattleProcessor::Instance()->operation.SetBattlePower(Camp_Attacker, 84'000);  // left over from another battle
    std::vector<u32> left;
    // The level stays 0 until the first boss falls. Before each try his health is noted, to
    // compare the tries afterwards.
    while (!red().level) {
        ASSERT_LT(left.size(), 5u) << "a first boss falls on the first day";
        left.push_back(red().hp);
        tap("RedChallengeFrame", "MainCanvs.CanvasInfo.CanvasButtons.Challenge");
        tap("RedChallengeFrame", "HeroTeamCanvs.CanvsBottom.HeroListBox[0].CanvasCell1");
        tap("RedChallengeFrame", "HeroTeamCanvs.CanvasVS.StartBtn");
        game.run(3);
        ASSERT_EQ(Game::state(), State_RedChallenge);
        // Drops the earlier requests, so that the loop below finds the result of this battle and
        // not of the one before.
        game.requests();
        sendHeroes(1);
        awaitReport();
        u32 shown = 0;
        for (const Message& request : game.requests())
            if (request.id() == 3637) shown = request.get<u32>(16);
        // Once the boss has fallen, the health in the state is no longer his, so 0 is expected
        // instead.
        EXPECT_EQ(red().level ? 0 : u32{red().hp}, shown) << "the server has seen the same battle";
        tap("CampBattleReportFrame", "ExitBtn");
        ASSERT_TRUE(isShown("RedChallengeFrame"));
    }
    // Health may fall or stay the same from try to try, but never rise: wounds aren't healed in
    // between.
    EXPECT_TRUE(std::ranges::is_sorted(left, std::greater()));
    EXPECT_EQ(red().used, left.size());
    EXPECT_EQ(player->GetMoney(), money + StaticDB::GetRCReward(1)->Reward[0].amount);
}

TEST_F(CampBoss, BetweenItsSeasonsTheRedChallengeCountsDownToItsBeginning) {
    std::vector<std::string> captions;
    // The order matters: jumpTo() moves only forwards, so both moments lie in the same hour, 1400
    // seconds apart.
    for (i64 second : {600, 2000}) {
        jumpTo(second);
        RequestRedChallengeInfo();
        RedChallengeFrame::m_pThis->Show();
        game.run(1);
        captions.push_back(game.text("RedChallengeFrame", "MainCanvs.CanvasTime.Caption"));
    }
    EXPECT_EQ(captions, (std::vector<std::string>{GetTextInfo(917630), GetTextInfo(101008)}));
}

TEST_F(CampBoss, EachBossOfTheRedChallengeHasATry) {
    // Every boss of the theme could need a try of his own even if each fell at once, so the
    // settings must allow at least as many tries as there are bosses.
    EXPECT_GE(StaticDB::GetRCSettings().BattleNum, int(StaticDB::GetRCTheme(1)->BOSS.size()));
}

// The server gives the reward that the boss's screen promises.
TEST_F(CampBoss, EachBossOfTheRedChallengeBringsWhatIsShown) {
    // With level bosses beaten, the next one is level + 1, so these rounds look at the bosses 1, 4
    // and 7.
    for (int level : {0, 3, 6}) {
        Json::Value& state = game.player()["redChallenge"];
        state["level"] = level;
        // One point of health is left, so a hit of 100 is enough to beat him.
        state["hp"] = 1;
        RequestRedChallengeInfo();
        game.run(0.3f);
        const std::vector<TypeResInfoBig> promised = Player_GameSystem::m_pThis->GetRCReward(level + 1);
        std::map<int, int> souls;
        // Rewards of kind 11 are souls, and their id is the hero they belong to. One hero is
        // expected for each boss.
        for (const TypeResInfoBig& reward : promised)
            if (reward.kind == 11) souls[reward.id] = reward.amount;
        EXPECT_EQ(souls.size(), 1u) << level;
        // A full copy, not a reference, since the record itself changes with the battle below.
        const Json::Value before = game.player();
        game.player()["lineUps"]["59"][0] = before["heroes"][0]["id"];
        RequestRedChallengeBattle();
        game.run(0.1f);
        // No battle is played here: the record is marked as begun so that the server takes the
        // result that follows.
        game.player()["fight"]["begun"] = true;
        RequestRedChallengeBattleResult(0, 100, true);
        RequestFinishBattle(0, 1000);
        game.run(0.3f);
        for (auto [hero, count] : souls)
            EXPECT_EQ(game.player()["souls"][std::to_string(hero)].asInt(),
                      before["souls"].get(std::to_string(hero), 0).asInt() + count);
        // The first promised reward is the money, and it is added to what the player had.
        EXPECT_EQ(game.player()["money"].asInt(), before["money"].asInt() + promised[0].amount);
    }
}
