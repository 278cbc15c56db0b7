// The towers of the pass, from the city to the report and back.
#include "tests/Logic/Towers.h"

#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Towers/EndlessTowerInterface.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Towers/TowerDefenseCardFrame.h"
#include "Classes/UI/Towers/TowerDefenseManualMainFrame.h"
#include "sample/server/Items.h"
#include "sample/server/SlowLine.h"
#include "sample/server/Towers.h"
#include "tests/support/Line.h"

// Plays the tower mode by touches against the sample server and checks the player's data and the
// screens afterwards. A test enters the mode with open() and mostly goes on with begin(), which
// places the heroes and starts a battle; awaitReport() and playUntil() then carry the battle on.
// Several tests write straight into the server's record of the player, then ask for it with
// RequestNewTDInfo() and let the game run, so that the client hears of the change before it is
// checked.
TEST_F(Towers, SixHeroesHoldTheFirstLevelAndTheNextOneOpens) {
    open();
    // Kept as plain numbers, because info() returns a reference to data that the battle changes.
    const int strength = info().strength, exp = my<Player_TowerDefence>()->GetTDHeroInfo(21)->exp;
    begin();
    EXPECT_EQ(info().level, 1);
    tap(Main, "#BtnSpeed");
    tap(Main, "#BtnSpeed");
    EXPECT_EQ(game.text(Main, "#BtnSpeed.Label"), "4");
    tap(Main, "#BtnHero");  // the heroes' list stays open until the end
    ASSERT_TRUE(awaitReport(Report));
    game.run(1);
    EXPECT_EQ(info().level, 2);
    EXPECT_EQ(info().strength, strength - StaticDB::GetTDSettings().Cost);
    EXPECT_GT(my<Player_TowerDefence>()->GetTDHeroInfo(21)->exp, exp);
    EXPECT_GT(info().heroExp, 0);
    // The report comes once more, as after a silent line.
    game.receive(sample::Message(3951, 280).set<u32>(4, 1).set<u8>(30, 1));
    game.run(0.5f);

    tap(Report, "#BtnList.#BtnNext");  // to the formation: the six stand where they stood
    EXPECT_EQ(game.screens().back(), Main);
    EXPECT_TRUE(main()->IsArryType());
    EXPECT_EQ(main()->lineup.Count(), TowerLineup::Full);
    tap(Main, "#CanvasArray.TopCanvas.BtnClose");
    tap(Main, "#CanvasNormal.TopCanvas.BtnClose");
    EXPECT_EQ(Game::state(), State_HomeCity);
}

TEST_F(Towers, ALostAnswerComesAgain) {
    open();
    const int exp = my<Player_TowerDefence>()->GetTDHeroInfo(21)->exp;
    begin();
    // Has to be in place before the battle is left, since leaving it sets off the request whose
    // answer is to be lost.
    loseFirstAnswer(game, 1019);
    tap(Main, "#CanvasFight.TopCanvas.BtnClose");
    tap("AlertSimpleFrame", "CanvasBaseMain.CanvasButtons.ButtonOK");
    outlastSilence(game);
    ASSERT_TRUE(awaitReport(Report));
    // The level stays at 1: a battle that was left does not open the next one, unlike the won
    // battle above.
    EXPECT_EQ(info().level, 1);
    EXPECT_EQ(my<Player_TowerDefence>()->GetTDHeroInfo(21)->exp, exp) << "who leaves learns nothing";
    tap(Report, "#BtnList.#BtnClose");
    EXPECT_FALSE(main()->battle.IsFighting());
}

// A changed client says that the battle which it is losing has never begun.
TEST_F(Towers, ABattleThatWasFoughtCostsItsStrength) {
    open();
    const int strength = info().strength;
    begin();
    game.run(5);
    RequestFinishBattle(1, 0);
    game.run(1);
    // The full cost is due, the same as for a battle that was won.
    EXPECT_EQ(info().strength, strength - StaticDB::GetTDSettings().Cost);
}

TEST_F(Towers, ABattleGoesOnWhileItAsksWhetherToLeave) {
    const auto time = [] { return EndlessTowerInterface::Instance()->GetBattleMSecTime(); };
    open();
    begin();
    ASSERT_TRUE(game.runUntil([&] { return time() > 0; }));
    tap(Main, "#CanvasFight.TopCanvas.BtnClose");
    // Read after the tap, so the comparison below covers just the second in which the question is
    // open.
    const u32 asked = time();
    game.run(1);
    EXPECT_GT(time(), asked);
    EXPECT_TRUE(isShown("AlertSimpleFrame"));
    ASSERT_TRUE(awaitReport(Report));
    // The question has to vanish by itself, since nobody has answered it when the report comes.
    EXPECT_FALSE(isShown("AlertSimpleFrame"));
}

TEST_F(Towers, AFingerThatScrollsACardsTextTakesNoCard) {
    open();
    begin();
    // Waits with runUntil() and not with playUntil(), which would take the first card as soon as
    // the choice appears.
    ASSERT_TRUE(game.runUntil([this] { return isShown(Choice); }));
    game.run(1);
    game.drag(Finger::middle(game.control(Choice, "#CanvasList.#CanvasCard0")), {0, 50});
    game.run(1);
    EXPECT_TRUE(isShown(Choice));
}

TEST_F(Towers, AnOpenListOfTheHeroesShowsWhatIsTakenOverIt) {
    constexpr const char* List = "TowerDefenseHeroInfoFrame";
    const auto effects = [] {
        return std::ranges::count(EndlessTowerProcessor::Instance()->GetCardInfo(), Card_Effect, &KqEffectCard::type);
    };
    open();
    begin();
    tap(Main, "#BtnHero");
    // The slot must be empty at first, or its being visible at the end would prove nothing.
    ASSERT_FALSE(game.control(List, "#CanvasSkill0")->isVisible());
    ASSERT_TRUE(playUntil([&] { return effects() > 0; }));
    game.run(0.5f);
    // The list must have stayed open the whole time; a list opened afresh would not show that it
    // follows the battle.
    ASSERT_TRUE(isShown(List));
    EXPECT_TRUE(game.control(List, "#CanvasSkill0")->isVisible());
}

TEST_F(Towers, ABattleGoesOnBelowAScreenThatCoversIt) {
    open();
    begin();
    TowerDefenseManualMainFrame::m_pThis->Show();
    game.run(1);
    TowerDefenseManualMainFrame::m_pThis->Close(false);
    game.run(1);
    EXPECT_TRUE(isShown(Main));
    EXPECT_TRUE(main()->battle.IsFighting());
    TowerDefenseManualMainFrame::m_pThis->Show();
    // Ends the battle while the manual still covers the main screen, so the report has to find its
    // way from below it.
    main()->battle.EndBattle(true);
    EXPECT_TRUE(awaitReport(Report)) << "it ends there, too";
}

TEST_F(Towers, WhoLeavesTheModeInABattleFindsItInOrder) {
    open();
    begin();
    game.run(2);
    // Switches the state directly, without the close button or its question, so the mode has to
    // clean up on its own.
    GameLogic::m_pThis->SetGameState(State_HomeCity);
    game.run(1);
    EXPECT_TRUE(EndlessTowerProcessor::Instance()->IsEnd());
    ASSERT_TRUE(my<Player_ModeEntries>()->GoToTowerDefenseNew());
    game.run(1.5f);
    EXPECT_FALSE(main()->battle.IsFighting());
    begin();
    game.run(1);
    // The clock of the new battle has to run, which shows that nothing of the abandoned one blocks
    // it.
    EXPECT_GT(EndlessTowerInterface::Instance()->GetBattleMSecTime(), 0u);
}

TEST_F(Towers, AHeroGrowsAndLearnsATalentOverASlowLine) {
    open();
    // A reference into the server's own record: what is written here later decides how the server
    // answers the next request.
    Json::Value& state = game.server->player()->player()["passTowers"];
    state["heroExp"] = 4000;
    sample::giveItem(*game.server->player(), 30002, 20);
    RequestNewTDInfo();
    game.run(1);
    tap(Main, "#BtnManual");
    sample::SlowLine::seconds = 0.5f;
    constexpr int First = 81;  // the hero's number in the list
    tap(Book, "#BtnUp");
    state["heroExp"] = 0;  // spent on another device, so the next upgrade is refused
    tap("TowerDefenseHeroUpgradeFrame", "#BtnUp");
    game.run(1);
    state["heroExp"] = 4000;
    // Three rounds, from level 1 to level 4; each waits until the label shows the next level.
    for (int level = 1; level < 4; ++level) {
        // Goes to the game directly and not through the fixture's tap() with its 0.7, so that the
        // second tap comes while the first answer is still on its way.
        game.tap("TowerDefenseHeroUpgradeFrame", "#BtnUp");
        game.tap("TowerDefenseHeroUpgradeFrame", "#BtnUp");  // an impatient second tap
        ASSERT_TRUE(game.runUntil([&] {
            return game.text("TowerDefenseHeroUpgradeFrame", "#LabeLPropertyNum") == std::to_string(level + 1);
        }));
        // With half a second of delay on the line, this leaves time for the second tap to be dealt
        // with before the next round.
        game.run(1);
    }
    tap("TowerDefenseHeroUpgradeFrame", "#ButtonClose");
    tap(Book, "#BtnTree");
    tap("TowerDefenseTalentTreeFrame", "#CanvasRight.BtnUp");
    EXPECT_TRUE(game.runUntil([] { return my<Player_TowerDefence>()->GetTDHeroInfo(First)->talents[0] == 11; }));
}

TEST_F(Towers, ARaisedTalentStillOpensTheNextOne) {
    constexpr int First = 81, Chalk = 30002;
    open();
    sample::Client& client = *game.server->player();
    Json::Value& hero = client.player()["passTowers"]["heroes"][std::to_string(First)];
    hero["exp"] = 100000;
    // The first slot holds 12 and not the 11 of a talent just learned. The next slot must open all
    // the same, with 21.
    hero["talents"][0] = 12;
    sample::giveItem(client, Chalk, 30);
    // The server tells the client of the changed hero; without it the client would go on with the
    // old experience and talents.
    sample::towers::tellHeroes(client, {First});
    game.run(1);
    tap(Main, "#BtnManual");
    tap(Book, "#BtnTree");
    tap("TowerDefenseTalentTreeFrame", "#CanvasLeft.CanvasIcon1");
    tap("TowerDefenseTalentTreeFrame", "#CanvasRight.BtnUp");
    EXPECT_TRUE(game.runUntil([] { return my<Player_TowerDefence>()->GetTDHeroInfo(First)->talents[1] == 21; }));
}

TEST_F(Towers, ATapOnARevealedCardTakesIt) {
    open();
    begin();
    // Puts one effect card on the screen by hand, so the test need not wait for the battle to
    // bring one.
    TowerDefenseCardFrame::m_pThis->Show(EffectCards{KqEffectCard{2, Card_Effect, 1, 0, 0, 0}});
    game.run(2);
    ASSERT_TRUE(isShown(Cards));
    tap(Cards, "#CanvasList.#CanvasCard0");
    EXPECT_FALSE(isShown(Cards));
}

// Finds of the towers lie in a bag of their own.
TEST_F(Towers, ThePatrolAndTheDailyBoxBringSomethingAlsoWithAnOverfullBag) {
    open();
    // Sends one piece of item 1, then one of item 2 and so on, until the client's own bag reports
    // that it overflows.
    for (u16 item = 1; !CItemMgr::m_pThis->IsBagItemOverFlow(); ++item)
        game.receive(sample::Message(2501, 10).set<u16>(4, item).set<u16>(6, 1));
    Json::Value& state = game.server->player()->player()["passTowers"];
    state["level"] = 3;
    // Three hours of patrol: 3 * 3600 = 10800 seconds before the server's present time.
    state["idleSince"] = Json::Int64(game.server->now() - 3 * 3600);
    RequestNewTDInfo();
    game.run(1);
    tap(Main, "#BtnPatrol");
    game.run(1);
    ASSERT_TRUE(isShown("TowerDefenseAFKFrame"));
    tap("TowerDefenseAFKFrame", "#BtnGet");
    game.run(1);
    EXPECT_GT(info().heroExp, 300);
    // The window with the gains may lie on top; it has to go before the main screen is tapped
    // again.
    if (isShown("GainRewardPopFrame")) FrameManager::m_pThis->PopFrame();
    game.run(0.5f);
    tap(Main, "#BtnGift");
    tap("TowerDefenseSignInFrame", "CanvasMain.CanvasDaily.CanvasBox");
    game.run(2);
    EXPECT_FALSE(info().freeBoxes);
}

TEST_F(Towers, APrimerTeachesTheHeroes) {
    constexpr u16 Primer = 30001;
    open();
    EXPECT_NE(CItemMgr::m_pThis->CheckUseItemValid(Primer), 0) << "he has none yet";
    sample::giveItem(*game.server->player(), Primer, 2);
    game.run(1);
    // Noted after the primers have arrived, so the growth checked below comes from using them.
    const int exp = info().heroExp;
    tap(Main, "#BtnBag");
    tap("TowerDefenseBagFrame", "#BtnUse");
    tap("ItemBatchUsePopFrame", "Pop.CanvasMain.ComfirmBtn");
    game.run(1);
    EXPECT_GT(info().heroExp, exp);
}

TEST_F(Towers, RunesOfTheJourneyStrengthenAllHeroes) {
    // Opens the details, reads the number and closes them again, so it can be called before and
    // after the change. std::stoi throws if the label does not begin with a number.
    const auto attack = [this] {
        tap(Book, "#CanvasInfo");
        const int shown = std::stoi(game.text("TowerDefenseDetailsAdditionFrame", "#LabelAdd0"));
        FrameManager::m_pThis->PopFrame();
        return shown;
    };
    open();
    tap(Main, "#BtnManual");
    const int before = attack();
    // The two values 30 and 18 add up to the 48 whose bonus is looked up below.
    game.receive(sample::Message(3956, 288).set<u8>(73, 30).set<u8>(74, 18));
    game.run(0.5f);
    EXPECT_EQ(attack(), before + EndlessTowerConfig::GetEndlessRuneUp(48));
    // Without this, a bonus of zero would let the comparison above pass although nothing had
    // grown.
    EXPECT_GT(EndlessTowerConfig::GetEndlessRuneUp(48), 0);
}

TEST_F(Towers, NewsOfHisStrengthLeaveTheLevelThatHeHasChosen) {
    open();
    game.server->player()->player()["passTowers"]["level"] = 4;
    RequestNewTDInfo();
    game.run(1);
    // The list counts from 0, so row 1 is level 2, while the news that follows speaks of level 4.
    tap(Main, "#CanvasNormal.ListLv[1].CanvasCell1");
    RequestNewTDInfo();
    game.run(1);
    begin();
    // Asks the server's record which level is being fought, and not what the screen shows.
    EXPECT_EQ(game.server->player()->player()["fight"]["id"].asInt(), 2);
}

TEST_F(Towers, ATapCallsOneWave) {
    constexpr const char* Call = "#CanvasFight.BtnBattle";
    open();
    begin();
    game.run(1.5f);
    ASSERT_TRUE(game.control(Main, Call)->IsTouchEnable());
    // Tapped without the fixture's 0.7, because the button has to be locked right away and not
    // just some time later.
    game.tap(Main, Call);
    EXPECT_FALSE(game.control(Main, Call)->IsTouchEnable());
}

TEST_F(Towers, TheBattleOfALevelThatHeHasLeftDoesNotBeginOnAnother) {
    open();
    game.server->player()->player()["passTowers"]["level"] = 2;
    main()->OpenFormation(2);
    game.run(0.3f);  // the heroes are listed
    place();
    // Slowed down after the heroes are placed, so that the delay falls on the start of the battle
    // alone.
    sample::SlowLine::seconds = 1;
    const int strength = info().strength;
    game.tap(Main, "#BtnStart");
    // Level 1 is opened while the answer for level 2 is still under way; that late answer must
    // neither start a battle nor cost strength.
    main()->OpenFormation(1);
    game.run(4);
    // The delay is a static value and would outlast this test's own steps if it were not set back.
    sample::SlowLine::seconds = 0;
    EXPECT_EQ(info().strength, strength);
    EXPECT_TRUE(main()->IsArryType());
    EXPECT_FALSE(main()->battle.IsFighting());
}

TEST_F(Towers, TheGuidePointsOnceAndLeavesTheFieldFree) {
    open();
    EXPECT_TRUE(game.control(Main, "#GuideCanvas")->isVisible());
    main()->OpenFormation(1);
    EXPECT_FALSE(game.control(Main, "#GuideCanvas")->isVisible());
}

TEST_F(Towers, AFullBagKeepsTheDailyBoxClosed) {
    constexpr int Primer = 30001, Free = 0;
    open();
    // Exactly as many pieces as still fit, so there is no room left for the one in the box.
    const int most = sample::roomForItem(*game.server->player(), Primer);
    sample::giveItem(*game.server->player(), Primer, most);
    RequestTDDailyReward(Free, 0);
    game.run(1);
    EXPECT_TRUE(info().freeBoxes);
    // The same number is taken out again, so the primers counted at the end do not stem from the
    // filling.
    sample::takeItem(*game.server->player(), Primer, most);
    RequestTDDailyReward(Free, 0);
    game.run(1);
    EXPECT_FALSE(info().freeBoxes);
    EXPECT_GT(sample::countOfItem(*game.server->player(), Primer), 0);
}
