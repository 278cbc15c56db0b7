// The endless journey and the towers of the pass, with the server that ranks, sells and pays.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_EndlessBP.h"
#include "Classes/DBC/StaticDB_EndlessSeason.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Journey/Player_Journey.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Towers/EndlessTowerInterface.h"
#include "Classes/Logic/Towers/Player_TowerPass.h"
#include "Classes/Net/NetCenter/BattlePassHandler.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Common/Cells/D_NumPickerCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Journey/EndlessJourneyMagicFrame.h"
#include "Classes/UI/Journey/EndlessJourneyMainFrame.h"
#include "Classes/UI/Towers/TowerDefenseBPFrame.h"
#include "sample/server/Diary.h"
#include "sample/server/Goods.h"
#include "sample/server/SlowLine.h"
#include "sample/server/Towers.h"
#include "tests/Logic/Towers.h"
#include "tests/support/Friend.h"

namespace {

// Plays the endless journey and the pass of the towers on the client's screens, and checks what
// they show against the sample server's record. A run goes from the roads over the lineup into a
// battle, then to a report that leads to the next stage or back; openRoads, setOut and awaitBattle
// take these steps for the tests. stand() is what the client was last told, while kept() is the
// server's record, which tests change behind the client's back to act as another device. Seasons
// end by replacing the server's clock.
struct Journey : Towers {
    // A reference to the client's live data. A number that is to be compared later has to be
    // copied first, as the tests do with strength.
    static const MSG_RESP_GCS_EL_INFO& stand() { return my<Player_Journey>()->GetInfo(); }
    static EndlessTowerProcessor& battle() { return *EndlessTowerProcessor::Instance(); }
    Json::Value& kept() { return game.player()["journey"]; }
    // Looks for the words in title and body together and returns a copy of the first letter that
    // has them. If there is none, the result is null, so callers ask isNull().
    Json::Value letterWith(const std::string& words) {
        for (const Json::Value& letter : game.player()["letters"])
            if ((letter["title"].asString() + letter["body"].asString()).find(words) != std::string::npos)
                return letter;
        return {};
    }
    // Opens only what is not open yet, so it can be called from the city, from the towers or with
    // the roads already on the screen.
    void openRoads() {
        if (!isShown(Main)) open();
        if (!isShown(Roads)) tap(Main, "#CanvasNormal.ButtonEndless");
        ASSERT_TRUE(isShown(Roads));
    }
    // Both conditions are needed, since a battle that has just ended may still count as being
    // fought. It returns a bool because GoogleTest's fatal assertions work only in functions
    // without a result.
    bool awaitBattle() {
        return game.runUntil([] { return main()->battle.IsFighting() && !battle().IsEnd(); });
    }
    void setOut() {
        openRoads();
        tap(Roads, "#CanvasEntrance.Entrance1");
        tap(Roads, "#BtnBattle");
        // Places heroes only if the lineup is not already full.
        if (main()->lineup.Count() < TowerLineup::Full) place();
        tap(Main, "#BtnStart");
        ASSERT_TRUE(awaitBattle());
    }

    static constexpr const char *Roads = "EndlessJourneyMainFrame", *StageReport = "EndlessJourneyReportFrame",
                                *Runes = "EndlessJourneyRuneFrame";
};

}  // namespace

TEST_F(Journey, AWonStageLeadsToTheNextOneAndALostOneEndsIt) {
    openRoads();
    const int strength = stand().strength;
    setOut();
    // The speed is raised here, and the next stage must begin with it, as the label "4" shows
    // further down.
    for (int i = 0; i < 2; ++i) tap(Main, "#BtnSpeed");
    ASSERT_TRUE(awaitReport(StageReport));
    const std::string score = game.text(Main, "#IntegralCanvas.LabelNum");
    EXPECT_GT(std::stoi(score), 0);
    EXPECT_EQ(game.text(StageReport, "#CanvasGet.LabelAdd"), score);  // the referee has counted the same score
    const size_t cards = kept()["run"]["carried"]["cards"].size();
    EXPECT_GT(cards, 0u);
    EXPECT_GT(my<Player_TowerDefence>()->GetTDValueA(), 0);

    tap(StageReport, "#BtnList.BtnNext");
    ASSERT_TRUE(awaitBattle());
    EXPECT_EQ(game.text(Main, "#CanvasStage.LabelStage"), "2");
    EXPECT_EQ(game.text(Main, "#BtnSpeed.Label"), "4");
    EXPECT_EQ(battle().journey.wavesStarted, 5);
    // One strength pays for the whole run: two stages have begun by now, and only one was taken.
    EXPECT_EQ(stand().strength, strength - 1);

    const auto shown = [this] { return std::stoi(game.text(Main, "#IntegralCanvas.LabelNum")); };
    // Plays on until the second stage has added something, so that the best score can be told
    // apart from that of the first stage alone.
    ASSERT_TRUE(playUntil([&] { return shown() > std::stoi(score); }));
    const int more = shown();
    main()->battle.EndBattle(true);
    ASSERT_TRUE(awaitReport(StageReport));
    tap(StageReport, "#BtnList.BtnClose");
    ASSERT_TRUE(isShown(Roads));
    EXPECT_EQ(my<Player_Journey>()->GetRunEntrance(), 0);
    // At least, not exactly: the score may still have grown between reading the counter and the
    // end of the battle.
    EXPECT_GE(stand().bestIntegral, more) << "he was told that his score stays";
}

TEST_F(Journey, TheNextStageBeginsByItselfAtZero) {
    setOut();
    game.run(1);
    sample::towers::judge(*game.server->player(), true);  // without a referee the stage counts as won
    // Ends the stage by a direct request, without playing it.
    RequestFinishBattle(0, 5000);
    ASSERT_TRUE(game.runUntil([&] { return isShown(StageReport); }));
    // Keeps the last text seen while the report was open. Once it has closed, the label can no
    // longer tell what it showed at the end.
    std::string last;
    ASSERT_TRUE(game.runUntil([&] {
        if (isShown(StageReport)) last = game.text(StageReport, "#BtnList.BtnNext.LabelTime");
        return !isShown(StageReport);
    }));
    EXPECT_EQ(last, "(0)");
    EXPECT_TRUE(awaitBattle());
}

TEST_F(Journey, AStageThatBrokeOffWaitsForHim) {
    setOut();
    // The second score is still flying to the counter.
    for (int score : {40, 12}) main()->battle.journey.UpdateScore(score);
    EXPECT_EQ(game.text(Main, "#IntegralCanvas.LabelNum"), "40");
    game.run(2);
    // Taken after setting out, when the run is already paid for. Continuing must not cost anything
    // more.
    const int strength = stand().strength;
    // Leaves in the middle of the battle, without a result. The server keeps the run, so the roads
    // offer to go on, and with the same stage 1.
    GameLogic::m_pThis->SetGameState(State_HomeCity);
    game.run(1);
    ASSERT_TRUE(my<Player_ModeEntries>()->GoToTowerDefenseNew());
    game.run(1.5f);
    openRoads();
    tap(Roads, "#CanvasBtnList.BtnAgain");
    ASSERT_TRUE(awaitBattle());
    EXPECT_EQ(game.text(Main, "#CanvasStage.LabelStage"), "1");
    EXPECT_EQ(stand().strength, strength);
}

TEST_F(Journey, ASlowLineEndsNoJourney) {
    openRoads();
    const int strength = stand().strength;
    tap(Roads, "#CanvasEntrance.Entrance1");
    tap(Roads, "#BtnBattle");
    place();
    // The second request goes out before the first is answered. Two answers then come for one
    // battle, and the later one must neither end it nor open a report.
    for (int i = 0; i < 2; ++i) main()->ContinueBattle();  // the answer to the first request is late
    ASSERT_TRUE(awaitBattle());
    game.run(1);
    EXPECT_TRUE(main()->battle.IsFighting() && !battle().IsEnd());
    EXPECT_FALSE(isShown(StageReport));
    EXPECT_GT(EndlessTowerInterface::Instance()->GetBattleMSecTime(), 0u);

    GameLogic::m_pThis->SetGameState(State_HomeCity);
    game.run(1);
    ASSERT_TRUE(my<Player_ModeEntries>()->GoToTowerDefenseNew());
    game.run(1.5f);
    openRoads();
    sample::SlowLine::seconds = 0.5f;
    game.tap(Roads, "#CanvasBtnList.BtnAgain");
    // A tenth of a second is less than the half second that the answer takes, so the roads are
    // checked while the request is still on its way.
    game.run(0.1f);
    EXPECT_TRUE(isShown(Roads)) << "it stays until the battle begins";
    EndlessJourneyMainFrame::m_pThis->Close(false);
    game.tap(Main, "#CanvasArray.TopCanvas.BtnClose");  // the player leaves before the battle begins
    // Long enough for the late answer to arrive. It must not start a battle for a player who has
    // left, but the run stays open at stage 1 and is not paid for twice.
    game.run(3);
    EXPECT_FALSE(main()->battle.IsFighting());
    EXPECT_EQ(my<Player_Journey>()->GetRunEntrance(), T_TDInstace::AllJourneys);
    EXPECT_EQ(kept()["run"]["stage"].asInt(), 1);
    EXPECT_EQ(stand().strength, strength - 1);
}

TEST_F(Journey, AStageThatOutlastsItsSeasonLeavesNothingBehind) {
    setOut();
    game.run(1);
    sample::towers::judge(*game.server->player(), true);  // without a referee the stage counts as won
    // The moment is worked out once, with the old clock, and the new clock returns just that.
    // Asking now() inside the replacement would make it call itself.
    const i64 next = game.server->now() + stand().seasonSeconds;
    game.server->now = [=] { return next; };
    RequestFinishBattle(0, 5000);
    ASSERT_TRUE(game.runUntil([&] { return isShown(StageReport); }));
    game.run(0.5f);
    // The result came when the season was already over, so neither a run nor a best score may
    // reach the new season.
    EXPECT_TRUE(kept()["run"].isNull());
    EXPECT_EQ(kept()["season"]["best"].asInt(), 0);
    EXPECT_EQ(my<Player_Journey>()->GetRunEntrance(), 0);
    EXPECT_FALSE(game.control(StageReport, "#BtnList.BtnNext")->isVisible()) << "it would begin another journey";
}

TEST_F(Journey, WithoutStrengthOrOutOfSeasonNobodySetsOut) {
    openRoads();
    // The client still believes that there is strength left and lets the player go as far as the
    // start. The refusal must come from the server.
    kept()["daily"]["spent"] = stand().strength;  // on another device
    tap(Roads, "#CanvasEntrance.Entrance1");
    tap(Roads, "#BtnBattle");
    place();
    tap(Main, "#BtnStart");
    game.run(1);
    EXPECT_FALSE(main()->battle.IsFighting());
    EXPECT_EQ(game.text("MsgInfoFrame", "MsgInfoCanvas2.Label"), GetTextInfo(60312));
    EXPECT_EQ(stand().strength, 0);
    tap(Main, "#CanvasArray.TopCanvas.BtnClose");
    ASSERT_TRUE(isShown(Roads));
    // One second past the end of the phase. The request below is what lets the client notice, and
    // then the button for battle has to go.
    const i64 closes = my<Player_Journey>()->GetPhaseEnd() + 1;
    game.server->now = [=] { return closes; };
    RequestGCSELInfo();
    game.run(1);
    EXPECT_TRUE(stand().closed);
    EXPECT_FALSE(game.control(Roads, "#BtnBattle")->isVisible());
}

TEST_F(Journey, RunesGrowForTheirPriceOverASlowLine) {
    openRoads();
    sample::give(*game.server->player(), {43, 0, 1000});
    game.run(0.5f);
    const auto dust = [] { return my<Player_TowerDefence>()->GetTDValueA(); };
    const auto total = [] { return my<Player_Journey>()->GetEndlessRuneTotal(); };
    tap(Roads, "#BtnRune");
    sample::SlowLine::seconds = 0.5f;
    // Seven steps, from a total of 30 to one of 37. The price is read from the button anew each
    // time, since it does not stay the same over all of them.
    for (int level = 31; level < 38; ++level) {  // across the level at which the price rises
        const int price = std::stoi(game.text(Runes, "#BtnUp.LabelNum")), before = dust();
        game.tap(Runes, "#BtnUp");
        game.tap(Runes, "#BtnUp");  // an impatient second tap
        ASSERT_TRUE(game.runUntil([&] { return total() == level; }));
        // Leaves time for an answer to the second tap. The dust must have gone down by one price
        // and the total up by one level, no matter how often the button was touched.
        game.run(2);
        EXPECT_EQ(dust(), before - price);
        EXPECT_EQ(total(), level);
    }
    // The client has not been told, so it still sends the request. After the refusal the button
    // must work again, and the level stays as it was.
    game.player()["runeDust"] = 0;  // spent on another device
    tap(Runes, "#BtnUp");
    game.run(1);
    EXPECT_TRUE(game.control(Runes, "#BtnUp")->IsTouchEnable());
    EXPECT_EQ(total(), 37);
}

TEST_F(Journey, ASpellThatIsBoughtInABattleCanBeCastThere) {
    constexpr u8 Storm = 2;
    setOut();
    sample::give(*game.server->player(), {27, 0, 1000});
    game.run(8);
    // Counted before buying, as the player may already hold some charges. All further numbers are
    // relative to this one.
    const int held = battle().GetPlayerMagic(Storm);
    const i64 diamonds = GetMainPlayer()->GetDiamond();
    RequestEndlessBuyMagic(Storm, 3);
    ASSERT_TRUE(game.runUntil([=] { return battle().GetPlayerMagic(Storm) == held + 3; }));
    EXPECT_LT(GetMainPlayer()->GetDiamond(), diamonds);
    tap(Main, "#CanvasMagic.Magic1");
    // While the spell recovers, the battle reports 0 to cast although charges are left. With one
    // held at first, three bought and one cast, spellCharges has 3. Spells are numbered from 1 and
    // the lists from 0, hence Storm - 1.
    EXPECT_EQ(battle().GetPlayerMagic(Storm), 0);  // the spell has to recover
    EXPECT_EQ(battle().journey.spellCharges[Storm - 1], held + 2);
    EXPECT_TRUE(game.runUntil([&] { return kept()["spells"][Storm - 1].asInt() == held + 2; }));
}

TEST_F(Journey, TheNumberOfSpellsToBuyStaysUntilTheyAreBought) {
    constexpr const char* Shop = "EndlessJourneyMagicFrame";
    const auto chosen = [&] { return dynamic_cast<D_NumPickerCanvas*>(game.control(Shop, "#NumPicker"))->GetValue(); };
    openRoads();
    sample::give(*game.server->player(), {27, 0, 1000});
    game.run(0.5f);
    EndlessJourneyMagicFrame::m_pThis->Show(1);
    game.run(0.5f);
    // Two taps raise the number from 1 to 3.
    for (int i = 0; i < 2; ++i) tap(Shop, "#NumPicker.CanvasAdd");
    EXPECT_EQ(chosen(), 3u);
    // The answer refreshes the open shop without anything being bought, and the choice must
    // survive that. Only the purchase below sets it back to 1.
    RequestNewTDInfo();
    game.run(0.5f);
    EXPECT_EQ(chosen(), 3u);
    RequestEndlessBuyMagic(2, 3);
    game.run(0.5f);
    EXPECT_EQ(chosen(), 1u);
}

TEST_F(Journey, StrengthCostsCreditFirstAndThenDiamonds) {
    constexpr const char* Offer = "AlertSimpleBuyTipFrame";
    openRoads();
    sample::give(*game.server->player(), {27, 0, 1000});
    sample::give(*game.server->player(), {10, 0, 1000});
    game.run(0.5f);
    // The first three purchases are paid in credit and the fourth in diamonds, which is why both
    // were given before.
    for (int times = 0; times < 4; ++times) {
        const int strength = stand().strength;
        const bool isCredit = stand().strengthPriceKind;
        // The kind of price is captured, not asked for again: after the third purchase the next
        // price is in diamonds, but the balance to compare is still the credit.
        const auto held = [=] { return isCredit ? GetMainPlayer()->GetCredit() : GetMainPlayer()->GetDiamond(); };
        EXPECT_EQ(isCredit, times < 3);
        const i64 before = held();
        tap(Roads, "#ItemCanvas.CanvasAdd");
        const int price = std::stoi(game.text(Offer, "CanvasBaseMain.CanvasButtons.ButtonIcon.Canvas.Label"));
        tap(Offer, "CanvasBaseMain.CanvasButtons.ButtonIcon");
        EXPECT_TRUE(game.runUntil([=] { return stand().strength == strength + 1; }));
        EXPECT_EQ(held(), before - price);
    }
    // Five are spent and four were bought, and then the stored day is made an old one. The new day
    // starts from 9 regardless of both.
    kept()["daily"]["spent"] = 5;
    kept()["daily"]["day"] = 0;  // midnight
    RequestGCSELInfo();
    game.run(1);
    EXPECT_EQ(stand().strength, 9) << "what he bought is lost";
}

TEST_F(Journey, TalentsAndTasksCostAndPayWhatTheyShow) {
    constexpr const char *Talents = "EndlessJourneyTalentFrame", *Talent = "EndlessJourneyTalentInfoFrame",
                         *Tasks = "EndlessJourneyTaskFrame";
    const auto silver = [] { return my<Player_TowerDefence>()->GetTDValueB(); };
    open();
    sample::give(*game.server->player(), {44, 0, 50});
    game.run(0.5f);
    tap(Main, "#BtnTalent");
    tap(Talents, "#CanvasTalent1.Talent0.ImgIcon");
    const int cost = std::stoi(game.text(Talent, "#CanvsItems.ItemLIst1.Label1")), before = silver();
    tap(Talent, "#CanvsItems.BtnUp");
    game.run(0.5f);
    EXPECT_EQ(my<Player_TowerDefence>()->GetEndlessTalentLv(1), 1);
    EXPECT_EQ(silver(), before - cost);
    // Taken away on the server only, so the client still tries to raise the talent. The level must
    // stay at 1.
    game.player()["moonSilver"] = 0;  // spent on another device
    tap(Talent, "#CanvsItems.BtnUp");
    game.run(0.5f);
    EXPECT_EQ(my<Player_TowerDefence>()->GetEndlessTalentLv(1), 1);
    // Closes the talent's details and the list of talents below them.
    for (int i = 0; i < 2; ++i) FrameManager::m_pThis->PopFrame();
    game.run(0.5f);

    // Counts a finished stage for the tasks without playing one, which makes the first task ready
    // to be claimed.
    sample::did(*game.server->player(), "journey.stage");
    openRoads();
    EXPECT_EQ(my<Player_Journey>()->GetGCSTaskRedNum(), 1);
    const std::vector<TypeResInfoBig>& rewards = StaticDB::GetChallengeTask(1)->Reward;
    const int dust = my<Player_TowerDefence>()->GetTDValueA();
    tap(Roads, "#BtnTask");
    tap(Tasks, "#ListRank[0].CanvasCell1.BtnGet");
    game.run(0.5f);
    EXPECT_EQ(my<Player_TowerDefence>()->GetTDValueA(), dust + rewards.at(0).amount);
    // Compared with the bare reward, not with an earlier amount, because the silver was set to 0
    // above.
    EXPECT_EQ(silver(), rewards.at(1).amount);
    EXPECT_EQ(my<Player_Journey>()->GetGCSTaskRedNum(), 0);
}

TEST_F(Journey, RanksAreWorthWhatTheListShows) {
    openRoads();
    // A score high enough for the first place, both in the group and in the season.
    kept()["group"]["best"] = kept()["season"]["best"] = 1'000'000;
    RequestGCSELInfo();
    game.run(1);
    // The prize is looked up while the group is still running, as the client's information may
    // name another group once the clock has moved.
    const auto* prize = StaticDB::GetGroupRankReward(stand().rankGroup, 1);
    ASSERT_TRUE(prize && !prize->empty());
    const i64 next = game.server->now() + stand().groupSeconds;
    game.server->now = [=] { return next; };
    RequestGCSELInfo();
    game.run(1);
    const Json::Value letter = letterWith("your group");
    ASSERT_FALSE(letter.isNull());
    const std::vector<sample::Goods> paid = sample::goods(letter["goods"].asCString());
    ASSERT_EQ(paid.size(), prize->size());
    // The letter must contain the same goods in the same order as the table that the list is
    // filled from.
    for (size_t i = 0; i < paid.size(); ++i) {
        EXPECT_EQ(paid[i].kind, (*prize)[i].kind);
        EXPECT_EQ(paid[i].amount, (*prize)[i].amount);
    }
}

TEST_F(Journey, TwoAccountsStandInTheRankingTogether) {
    openRoads();
    Friend other(game, "Otter");
    other.client().player()["buildings"] = game.player()["buildings"];
    other.asks(sample::Message(1083, 103));
    // The score is put straight into the friend's record on the same server. The first player has
    // none this season, so the friend must lead the list.
    other.client().player()["journey"]["season"]["best"] = 654'321;
    tap(Roads, "#BtnRank");
    game.run(1);
    EXPECT_EQ(game.text("EndlessJourneyRankFrame", "#SeasonRank.ListRank[0].CanvasCell1.labelCount"), "654321");
    EXPECT_EQ(game.text("EndlessJourneyRankFrame", "#SeasonRank.ListRank[0].CanvasCell1.LabelName"), "Otter");
}

TEST_F(Journey, ThePassSellsAndPaysWhatItShows) {
    constexpr int Nerine = 91;  // she comes with a level
    open();
    sample::give(*game.server->player(), {27, 0, 1000});
    sample::give(*game.server->player(), {10, 0, 1000});
    game.run(0.5f);
    auto* pass = my<Player_TowerPass>();
    tap(Main, "#BtnBP");
    // Both balances are noted before the first purchase: levels are paid in credit, the pass
    // itself in diamonds.
    const i64 diamonds = GetMainPlayer()->GetDiamond(), credit = GetMainPlayer()->GetCredit();
    const int price = pass->GetPrice(), levels = pass->GetCreditTo(20);
    RequsetBPLevelBuy(20, 1);
    game.run(1);
    EXPECT_EQ(pass->GetProgress().level, 20);
    EXPECT_EQ(GetMainPlayer()->GetCredit(), credit - levels);

    tap("TowerDefenseBPFrame", "#BtnAdv");
    tap("TowerDefenseBPBuyFrame", "#BtnGoldBuy");
    tap("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas");
    game.run(1);
    EXPECT_EQ(pass->GetInfo().hasPass, 1);
    EXPECT_FALSE(isShown("TowerDefenseBPBuyFrame"));
    EXPECT_EQ(GetMainPlayer()->GetDiamond(), diamonds - price);

    Json::Value& claimed = game.player()["towerPass"];
    // True only if rewards of both rows, the free and the paid one, are marked as claimed on the
    // server.
    const auto hasClaimed = [&] { return claimed["free"].asInt() && claimed["paid"].asInt(); };
    EXPECT_GT(pass->GetGCSLoopReward(), 0);
    EXPECT_FALSE(hasClaimed());
    RequestBPStarReward(0, 1);
    game.run(1);
    EXPECT_EQ(pass->GetGCSLoopReward(), 0);
    EXPECT_TRUE(isShown("TowerDefenseBPGetFrame"));
    // Noted after the first claim, so that any further payment by the second one would show.
    const int dust = my<Player_TowerDefence>()->GetTDValueA();
    RequestBPStarReward(0, 1);  // a second claim brings nothing
    game.run(1);
    EXPECT_EQ(my<Player_TowerDefence>()->GetTDValueA(), dust);
    EXPECT_TRUE(hasClaimed());
    EXPECT_TRUE(my<Player_TowerDefence>()->GetTDHeroInfo(Nerine));

    // Enough points for another level, which is left unclaimed. When the season ends, its reward
    // must come by letter, and the pass starts over without levels.
    claimed["points"] = claimed["points"].asInt() + 1000;
    const i64 next = pass->GetEnd() + 1;  // the season has ended, with a level unclaimed
    game.server->now = [=] { return next; };
    game.run(1);
    EXPECT_FALSE(letterWith("The pass of the towers").isNull());
    EXPECT_EQ(pass->GetInfo().hasPass, 0);
    EXPECT_EQ(pass->GetProgress().level, 0);
}

TEST_F(Journey, BeyondItsTableEachLevelOfThePassCostsTheSame) {
    game.enterCity();
    game.run(0.5f);
    auto* pass = my<Player_TowerPass>();
    int all = 0;
    for (const T_EndlessBp& level : pass->GetLevels()) all += level.Stamp;
    const int last = int(pass->GetLevels().size()), each = StaticDB::GetEndlessPass().LoopReward[1];
    // One point before the end of the table, exactly at it, and two rounds beyond. With levels
    // that cost 10, 20 and 30 and rounds of 40, these are 59 points for level 2 with 29 over, 60
    // for level 3 with none, and 145 for level 5 with 5 over.
    for (const auto& [points, level, beyond] :
         {std::tuple(all - 1, last - 1, pass->GetLevels().back().Stamp - 1), std::tuple(all, last, 0),
          std::tuple(all + 2 * each + 5, last + 2, 5)}) {
        // The points come to the client as a plain change of value, so the level and the rest are
        // worked out by the client alone.
        game.receive(sample::Message(1006, 12).set<u8>(4, 39).set<i32>(8, points));
        game.run(0.1f);
        EXPECT_EQ(pass->GetProgress().level, level);
        EXPECT_EQ(pass->GetProgress().exp, beyond);
    }
}
