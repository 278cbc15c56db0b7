// Tasks: each reward is given once, and the screens show what the server counts.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_BattlePass.h"
#include "Classes/DBC/StaticDB_CashReward.h"
#include "Classes/DBC/StaticDB_Task.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/BattlePass/Player_BattlePass.h"
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/Logic/Hero/Player_HeroRecruit.h"
#include "Classes/Logic/Mail/Player_Email.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Task/Player_Achievements.h"
#include "Classes/Logic/Task/Player_CashReward.h"
#include "Classes/Logic/Task/Player_MainTask.h"
#include "Classes/Logic/Task/Player_SevenDay.h"
#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Net/NetCenter/AchievementHandler.h"
#include "Classes/Net/NetCenter/BattlePassHandler.h"
#include "Classes/Net/NetCenter/BountyHandler.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/Net/NetCenter/SevenDayHandler.h"
#include "Classes/Net/NetCenter/TaskHandler.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/BattlePass/BPSubFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "Classes/UI/Task/DailyTask.h"
#include "Classes/UI/Task/RewardAllFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "Classes/UI/Task/TaskPlace.h"
#include "localdata/LocalFileManager.h"
#include "platform/PlatformImpl.h"
#include "sample/server/Purse.h"
#include "sample/server/Table.h"
#include "tests/support/Line.h"

// The tests write straight into the player's record on the sample server through game.player() and
// then look at what the client makes of it. What is written after the city was entered reaches the
// client only with a later message, so some tests ask for one or deliver it themselves.
class Tasks : public testing::Test {
  protected:
    Json::Value& diary() { return game.player()["diary"]; }
    void goEverywhere();
    int credit() { return GetMainPlayer()->GetCredit(); }
    // A row is recognized by its text, which is looked up through the gift's NameID, so the gift
    // must be in the table. The rows are copies: a test can still use their act and rewards after
    // the gift has left the list.
    static std::vector<DailyTask> giftRows(u8 gift) {
        const std::string text = GetTextInfo(StaticDB::GetCashRewardInfo(gift)->NameID);
        std::vector<DailyTask> rows = DailyTasks::Collect();
        std::erase_if(rows, [&](const DailyTask& row) { return row.text != text; });
        return rows;
    }
    Game game;
};

TEST_F(Tasks, AnAchievementPaysOnceAndItsNextLevelBegins) {
    constexpr int Battles = 6;
    diary()["fight.won"] = 10;
    game.enterCity();
    const int before = credit(), reward = StaticDB::GetTaskLevelInfo(Battles, 1)->RewardNum;
    // Both requests go out before the game runs again, so the second can't know of the first one's
    // answer. Paying only once must not depend on the player waiting.
    for (int i = 0; i < 2; ++i) RequestGainAchieveAward(Battles, 0);
    game.run(1);
    EXPECT_EQ(credit(), before + reward);
    const AchievementTask* task = Player_Achievements::m_pThis->GetAchievementTask(Battles);
    ASSERT_TRUE(task);
    // The level has moved on, and the ten battles won are not enough for the next one.
    EXPECT_EQ(task->level, 1);
    EXPECT_FALSE(task->IsClaimable());
}

TEST_F(Tasks, ADaysOfferIsPaidForAndAnotherDaysCannotBeHad) {
    constexpr int Offer = 17, Tomorrows = 27;
    game.enterCity();
    ASSERT_TRUE(Player_SevenDay::m_pThis->HasSevenDayEvent());
    EXPECT_EQ(Player_SevenDay::m_pThis->GetSevenDay(), 1);
    const int before = credit();
    // It is the first day, so this offer isn't open yet. The credit stays as it was, and the same
    // starting value can serve for the second half of the test.
    RequestGainTargetTaskAward(TargetAward_Task, Tomorrows);
    game.run(1);
    EXPECT_EQ(credit(), before);
    game.player()["sevenDays"]["done"][std::to_string(Offer)] = true;
    RequestGainTargetTaskAward(TargetAward_Task, Offer);
    game.run(1);
    // This award is an offer with a price, so taking it lowers the credit by 10.
    EXPECT_EQ(credit(), before - 10);
}

TEST_F(Tasks, LevelsOfThePassCostWhatIsShownAndPayOnce) {
    game.enterCity();
    auto* pass = Player_BattlePass::m_pThis.get();
    ASSERT_EQ(pass->GetBPProgress().level, 0);
    // The experience for two levels is turned into credit by two whole-number divisions, from left
    // to right. With 2000 experience and a Price of 20, this gives 2000 / 20 = 100 and then 100 /
    // 10 = 10.
    const int before = credit(), price = pass->GetUpLvExp(2) / StaticDB::GetBPSettings().Price / 10;
    RequsetBPLevelBuy(2, 0);
    game.run(1);
    EXPECT_EQ(pass->GetBPProgress().level, 2);
    EXPECT_EQ(credit(), before - price);
    const auto freeLevel = [&] { return int(pass->GetBPInfo().freeLevel); };
    EXPECT_EQ(freeLevel(), 0);
    const int money = GetMainPlayer()->GetMoney();
    // One claim covers both levels that were bought, so freeLevel goes from 0 to 2 at once. The
    // second claim finds nothing left, and the limit on the money below leaves no room for more
    // than 5000 coins.
    for (int i = 0; i < 2; ++i) RequestBPStarReward(0, 0);
    game.run(1);
    EXPECT_EQ(freeLevel(), 2);
    EXPECT_LE(GetMainPlayer()->GetMoney(), money + 5000);
}

TEST_F(Tasks, LevelsOfThePassBringNoMoreStarlightThanTheyCost) {
    constexpr u16 Diamonds = 27;
    constexpr int Starlight = 10;  // for a diamond
    for (int season : {1, 2}) {
        const std::vector<T_BPLvInfo>& levels = *StaticDB::GetBPLvInfo(season);
        int worth = 0;
        // Only the first reward of a level is counted, the one that needs no paid pass. A level
        // without rewards makes at() throw, which fails the test.
        for (const T_BPLvInfo& level : levels)
            if (const TypeResInfoBig& forAll = level.rewards.at(0); forAll.kind == Diamonds)
                worth += forAll.amount * Starlight;
        // Exp of the last level is the total for the whole season. If its free rewards hold 30
        // diamonds, they are worth 300 starlight, and buying all the levels must cost at least
        // that much. Otherwise players could buy levels at a profit.
        EXPECT_LE(worth, Prices::OfPassExp(levels.back().Exp, StaticDB::GetBPSettings().Price)) << season;
    }
}

TEST_F(Tasks, ALongSeasonOfThePassGoesByFrameByFrame) {
    game.enterCity();
    auto* pass = Player_BattlePass::m_pThis.get();
    MSG_RESP_NEW_BATTLE_PASS_INFO season = pass->GetBPInfo();
    season.seconds = 30 * 86400;
    pass->Server_RespBatttlePassDB(&season);
    // 600 frames of 1/60 second make 10 seconds. Near 2592000, the seconds of 30 days,
    // neighbouring float values lie 0.25 apart, so taking 1/60 from such a float would round back
    // to the same number and the season would never end. The countdown has to keep such small
    // steps.
    for (int frame = 0; frame < 600; ++frame) pass->Update(1 / 60.f);
    EXPECT_NEAR(pass->GetBPSeconds(), 30 * 86400 - 10, 1);
}

TEST_F(Tasks, ThePassOpensWithoutTheBannerWithWhichItClosed) {
    game.enterCity();
    BPSubFrame* pass = BPSubFrame::m_pThis;
    pass->Show();
    pass->BPLvUpEffect();
    // The pass is closed while its banner is still up, and the time that follows passes without
    // it. Opening it again must not bring back the old banner.
    pass->Close(false);
    game.run(2);
    pass->Show();
    EXPECT_FALSE(pass->GetControl("CanvasLvUp")->isVisible());
}

TEST_F(Tasks, ALevelWonWhileThePassIsClosedIsAnnouncedAsItOpens) {
    game.enterCity();
    auto* pass = Player_BattlePass::m_pThis.get();
    MSG_RESP_NEW_BATTLE_PASS_INFO season = pass->GetBPInfo();
    season.exp = pass->GetBPLvInfo(1)->Exp;
    pass->Server_RespBatttlePassDB(&season);
    // The assignment inside the call also puts the second level's experience into season, so the
    // answers delivered below report the same level and not the first one again.
    pass->SetBPIntegral(season.exp = pass->GetBPLvInfo(2)->Exp);
    EXPECT_EQ(pass->GetBPProgress().level, 2);
    BPSubFrame::m_pThis->Show();
    // The first answer after opening announces the level that was won meanwhile. The same answer
    // 1.5 seconds later brings nothing new, and by then the banner must be gone.
    for (const bool isNews : {true, false}) {
        pass->Server_RespBatttlePassDB(&season);
        EXPECT_EQ(game.control("BPSubFrame", "CanvasLvUp")->isVisible(), isNews);
        game.run(1.5f);
    }
}

TEST_F(Tasks, ThePassesFirstTaskThanksAlsoHimWhoWasntGuidedToIt) {
    game.player()["guide"][0] = game.player()["guide"][1] = Json::Int64(INT64_MAX);  // he knows the game
    game.enterCity();
    // The guide must still be open here, or the check at the end would prove nothing.
    ASSERT_FALSE(Player_BattlePass::m_pThis->GetBPInfo().isGuideDone);
    BPSubFrame::m_pThis->Show();
    game.run(0.5f);
    BPSubFrame::m_pThis->Sel(BPTab_Tasks);
    game.run(0.5f);
    game.tap("BPTaskFrame", "#ListViewReward0[0].BtnGet");
    game.run(1);
    EXPECT_EQ(Player_BattlePass::m_pThis->GetBPIntegral(), 100);
    EXPECT_TRUE(Player_BattlePass::m_pThis->GetBPInfo().isGuideDone);
}

TEST_F(Tasks, OnlyThePassesFirstTaskEndsItsGuide) {
    game.player()["guide"][0] = game.player()["guide"][1] = Json::Int64(INT64_MAX);  // he knows the game
    game.enterCity();
    auto* pass = Player_BattlePass::m_pThis.get();
    const int first = StaticDB::GetBPTaskSettings().AppointTask;
    // The other task comes first. Once the guide is done it stays done, so in the opposite order
    // the second round couldn't show that an ordinary task leaves it open.
    for (int task : {first + 1, first}) {
        MSG_RESP_BATTLE_PASS_TASK_REWARD claimed{.task = task};
        pass->Server_RespBPTask(&claimed);
        EXPECT_EQ(pass->GetBPInfo().isGuideDone == 1, task == first) << task;
    }
}

TEST_F(Tasks, ThePassesShopTakesWhatItShowsAsOftenAsItSays) {
    constexpr u8 PassShop = 4;
    game.player()["passPoints"] = 1000;
    game.enterCity();
    auto* pass = Player_BattlePass::m_pThis.get();
    ASSERT_TRUE(pass->IsBPShopOpen());
    // This is a copy from before the purchases, so its price and limit stay fixed while the list
    // in the pass changes. The last line of the test reads the list anew to see the number bought.
    const BPShopItemInfo goods = pass->GetBPShopGoods().at(0);
    BPSubFrame::m_pThis->Show();
    game.run(0.5f);
    BPSubFrame::m_pThis->Sel(BPTab_Shop);
    game.run(0.5f);
    EXPECT_EQ(game.text("BPShopFrame", "#ListViewItems[0].CanvasCell1.A1.N"), std::to_string(goods.points));
    const int held = CItemMgr::m_pThis->GetItemNumByID(goods.item);
    // The loop asks once more than is allowed: with a limit of 3 it sends four requests, and the
    // last must cost no points and bring no item.
    for (int i = 0; i <= goods.limit; ++i) RequestBuyShopItemPublic(goods.key, 1, PassShop);
    game.run(1);
    EXPECT_EQ(my<Player_Wealth>()->GetBPShopIntegral(), 1000 - goods.limit * goods.points);
    EXPECT_EQ(CItemMgr::m_pThis->GetItemNumByID(goods.item), held + goods.limit);
    EXPECT_EQ(pass->GetBPShopGoods().at(0).bought, goods.limit);
}

TEST_F(Tasks, AGiftIsGivenOnceAndLeavesTheList) {
    constexpr u8 Rating = 8;
    game.enterCity();
    const int before = credit();
    // A claim that comes before the deed has to be refused by the server, whatever the client
    // sends.
    my<Player_CashReward>()->GainCashReward(Rating);  // the player has done nothing for it yet
    game.run(1);
    EXPECT_EQ(credit(), before);
    const std::vector<DailyTask> offered = giftRows(Rating);
    ASSERT_EQ(offered.size(), 1);
    // The copied row is used twice before the game runs. Each use would be a claim of its own, but
    // the gift is paid once.
    for (int i = 0; i < 2; ++i) offered[0].act();
    EXPECT_TRUE(std::ranges::any_of(game.platform.calls, [](auto& call) {
        return call.starts_with("browserToJump(http://") && call.find("/score?") != call.npos;
    })) << "the page where players rate the game";
    game.run(1);
    EXPECT_EQ(credit(), before + offered[0].rewards.at(0).amount);
    EXPECT_TRUE(giftRows(Rating).empty());
}

TEST_F(Tasks, WhoBringsFriendsIsThankedOnceWithWhatTheRowShows) {
    constexpr u8 Sharing = 11;
    game.enterCity();
    game.run(0.5f);
    const std::vector<DailyTask> offered = giftRows(Sharing);
    ASSERT_EQ(offered.size(), 1);
    offered[0].act();
    EXPECT_TRUE(std::ranges::any_of(game.platform.calls,
                                    [](auto& call) { return call.starts_with("onInviteOldClicked(, My lamp"); }));
    // The platform reports success twice, as if two invitations had been sent. The gift has to be
    // given for the first only.
    for (int i = 0; i < 2; ++i) PlatformImpl::getInstance()->InviteOldFriendCallback(true);
    game.run(1);
    EXPECT_TRUE(giftRows(Sharing).empty());
    const auto& letters = Player_Email::m_pThis->GetLetters(Email_Goods);
    // This reward comes as a letter and not straight into the purse. Exactly one letter may hold
    // the goods that the row promised.
    EXPECT_EQ(std::ranges::count_if(letters, [&](auto& entry) { return entry.second.goods == offered[0].rewards; }), 1);
}

// The server has paid, but its answer never arrives; the game asks again once the connection is back.
TEST_F(Tasks, AClaimWhoseAnswerIsLostPaysOnce) {
    constexpr u16 Candle = 21;
    // These entries mark as finished the tasks that the claims below ask for, in the same order.
    // The key "6.0", for example, belongs to RequestGainAchieveAward(6, 0).
    constexpr std::pair<const char*, const char*> Done[] = {
        {"mainTasks", "5"}, {"achievements", "6.0"}, {"daily", "2"}, {"sevenDays", "14"}, {"passDaily", "0.1"}};
    // The number beside each claim is the message that it sends, by which the server finds the
    // handler to replace.
    const std::pair<u16, void (*)()> claims[] = {{1746, [] { RequestMainTaskAward(Claim_Task, 5); }},
                                                 {1902, [] { RequestGainAchieveAward(6, 0); }},
                                                 {1908, [] { RequestGainActiveTaskAward(2); }},
                                                 {1947, [] { RequestGainTargetTaskAward(TargetAward_Task, 14); }},
                                                 {3906, [] { RequestBPTask(1, 0, 0); }}};
    game.enterCity();
    for (const auto& [list, task] : Done) game.player()[list]["done"][task] = true;
    const int before = credit(), candles = CItemMgr::m_pThis->GetItemNumByID(Candle);
    for (const auto& [id, claim] : claims) {
        SCOPED_TRACE(id);
        // The replacement lets the ordinary handler do its work first, so the reward is booked,
        // and only then silences the server. In the opposite order the test would not show a
        // reward that is at risk of being paid twice.
        game.server->answer(id, [&, id = id](sample::Client& client, const sample::Message& request) {
            sample::answers().at(id)(client, request);
            game.server->isSilent = true;
        });
        claim();
        ASSERT_TRUE(game.runUntil([&] { return game.server->isSilent; }));
        outlastSilence(game);
        game.run(3);
    }
    // Three of the five claims pay 10 each. The next line counts two that bring 5 candles each,
    // and the pass's task gives 100 points. A claim that was paid twice would make one of these
    // sums too large.
    EXPECT_EQ(credit(), before + 10 + 10 + 10);
    EXPECT_EQ(CItemMgr::m_pThis->GetItemNumByID(Candle), candles + 5 + 5);
    EXPECT_EQ(Player_BattlePass::m_pThis->GetBPIntegral(), 100);
    const auto& tasks = my<Player_MainTask>()->GetMainTasks();
    EXPECT_EQ(std::ranges::count_if(tasks, [](const ExtBattleTask& task) { return task.taken; }), 1);
}

// The device counts claims in a file with other notes, which this run hasn't read yet. Counting must keep them.
TEST_F(Tasks, AClaimIsCountedAmongTheDevicesNotes) {
    game.player()["mainTasks"]["done"]["1"] = true;
    game.enterCity();
    const std::string claims = "MainTaskComplet" + std::to_string(GetUserId());
    // This second manager writes the same file behind the back of the game's own one, which
    // therefore knows neither of the two notes when the claim is made.
    LocalFileManager lastRun;
    lastRun.UpdateCommonLocalData("AppRating7", "1");
    lastRun.UpdateCommonLocalData(claims, "9");
    RequestMainTaskAward(Claim_Task, 1);
    EXPECT_TRUE(game.runUntil([&] {
        // The file is read again at each look, because lastRun would otherwise go on showing the
        // "9" that it wrote itself.
        lastRun.LoadCommonLoaclData();
        return *lastRun.GetCommonLocalData(claims) == "10";
    }));
    // A game that wrote only the notes it had in memory would count correctly and still lose this
    // one.
    EXPECT_TRUE(lastRun.GetCommonLocalData("AppRating7"));
}

TEST_F(Tasks, BountiesThatAreClaimedTogetherAreShownOnceTheyAreGiven) {
    constexpr u16 Claim = 1917, Chests = 900;
    constexpr const char *Fights = "1", *Draw = "12";
    game.enterCity();
    Json::Value& board = game.player()["board"];
    // The board is filled by hand so that the test doesn't depend on which bounties are drawn. The
    // list holds each task as a number, while the record of finished ones uses it as a text key.
    board["state"] = 1;
    board["until"] = Json::Int64(game.server->now() + 3000);
    for (const char* bounty : {Fights, Draw}) {
        board["tasks"].append(atoi(bounty));
        game.player()["bounties"]["done"][bounty] = true;
    }
    // The client entered before the board was changed. The part of the greeting that tells of
    // bounties is therefore made anew and delivered, as at a login.
    for (const sample::Message& one : game.server->greeting("1001", {"bounties"})) game.receive(one);
    game.run(1);

    game.server->answer(Claim, [](sample::Client& client, const sample::Message&) {  // the server gives nothing
        client.send(sample::Message(1916, 168).set<u8>(5, 1).set<u16>(12, Chests));
    });
    // This answer arrives in good order but brings no rewards, so the window must stay closed.
    // Opening it as soon as the claim is sent would show rewards that nobody received.
    TaskCollectionFrame::m_pThis->GetAllDayReward();
    game.run(1);
    EXPECT_FALSE(RewardAllFrame::m_pThis->IsShow());

    // The ordinary handler is put back, and the same claim now has to open the window.
    game.server->answer(Claim, sample::answers().at(Claim));
    TaskCollectionFrame::m_pThis->GetAllDayReward();
    EXPECT_TRUE(game.runUntil([] { return RewardAllFrame::m_pThis->IsShow(); }));
}

// News of the list may come before a claim's answer, and puts the claimed task out of sight.
TEST_F(Tasks, OfAChapterThatBeginsFinishedAreClaimedOneAfterAnother) {
    for (const char* task : {"1", "2", "3", "4", "5"}) game.player()["mainTasks"]["done"][task] = true;
    game.enterCity();
    TaskCollectionFrame::m_pThis->RefreshCollection(TaskPage_Main);
    // Each round taps the first row of the list. This works only if the claimed task leaves the
    // list and the next one moves up, and the server's count shows that each tap claimed a task
    // not claimed before.
    for (size_t claimed = 1; claimed <= 3; ++claimed) {
        game.run(3);
        game.tap("TaskCollectionFrame", "MainCanvas.TaskCanvs_3.TaskListBox[0].TaskInfoCanvs.ReceiveBtn");
        game.run(1);
        ASSERT_EQ(game.player()["mainTasks"]["taken"].size(), claimed);
    }
}

// The game doesn't claim a reward for which the bag has no place. If a stack would overflow, it asks the player first.
TEST_F(Tasks, AFullBagKeepsAChaptersRewardWaiting) {
    constexpr u16 Claim = 1746, Candle = 16, Gem = 37;
    constexpr int Places = 100, FullStack = 999;
    const std::string button = "MainCanvas.BottomCanvas_3.ReceiveBtn";
    Json::Value& items = game.player()["items"];
    // The bag is filled with one each of 100 different items from the groups whose TypeId reads as
    // 0. Gems are left out, so they would need a new place. Candles already lie there as a full
    // stack of 999, so a single further one would overflow.
    for (sample::Row group : sample::table("KQitem"))
        if (!group->IntAttribute("TypeId"))
            for (sample::Row item : group)
                if (const int id = item->IntAttribute("Id"); id != Gem && items.size() < Places)
                    items[std::to_string(id)] = id == Candle ? FullStack : 1;
    // All five tasks are finished and also claimed, which leaves the reward of the chapter itself
    // to be taken.
    for (const char* task : {"1", "2", "3", "4", "5"})
        for (const char* state : {"done", "taken"}) game.player()["mainTasks"][state][task] = true;
    game.enterCity();
    game.receive(sample::Message(1006, 12).set<u8>(4, sample::Money));  // there is room for coins
    // Tells whether a tap on the button sends a claim. The first call of sent() is there only to
    // clear out earlier messages, so that an old claim isn't counted. Windows left from the last
    // attempt are closed first.
    const auto claims = [&] {
        FrameManager::m_pThis->PopToMain();
        TaskCollectionFrame::m_pThis->RefreshCollection(TaskPage_Main);
        game.run(1);
        game.sent();
        game.tap("TaskCollectionFrame", button);
        game.run(1);
        return std::ranges::count(game.sent(), Claim) > 0;
    };
    ASSERT_EQ(CItemMgr::m_pThis->GetEmptyItemGridNum(), 0);
    EXPECT_FALSE(claims()) << "there is no place for the gems";

    // Items are taken away by their number, one after another, until a place is free. That place
    // is enough for the gems, and what stops the claim now is the full stack of candles.
    for (u16 gone = 1; !CItemMgr::m_pThis->GetEmptyItemGridNum(); ++gone)
        game.receive(sample::Message(2501, 10).set<u16>(4, gone));
    EXPECT_FALSE(claims()) << "he is asked whether candles may be lost";
    // With the player's consent the claim goes out, and the server moves on to the second chapter.
    game.tap("StackOverrunTipsFrame", "DetermineCanvas");
    game.run(1);
    EXPECT_EQ(game.player()["mainTasks"]["chapter"], 2);
}

// Every place to which a task leads opens a screen, or shows a message.
void Tasks::goEverywhere() {
    game.enterCity();
    // Both tests that call this differ only in the city they have prepared. Each place starts from
    // the main screen, so a window opened by the previous one can't pass for its result.
    for (int table = 0; table < TaskTables; ++table)
        for (const auto& [number, place] : TaskPlaces::All(E_TaskTable(table))) {
            if (!place.open && !place.screen) continue;  // these tasks lead to the city itself
            SCOPED_TRACE(testing::Message() << "table " << table << ", place " << number);
            FrameManager::m_pThis->PopToMain();
            MsgInfoFrame::m_pThis->ShowMsg("");
            const auto before = game.screens();
            GoToPlace(number, {.first = 2, .second = 1, .table = E_TaskTable(table)});
            game.run(0.4f);
            const D_Control* toast = game.control("MsgInfoFrame", "MsgInfoCanvas2");
            // Any of three results will do: a visible message, a change in the list of open
            // screens, or a departure from the home city. A place that does nothing fails, and the
            // trace above names it.
            EXPECT_TRUE((toast && toast->IsVisibleEx()) || game.screens() != before || Game::state() != State_HomeCity);
        }
}

TEST_F(Tasks, EveryPlaceOfATaskCanBeGoneTo) { goEverywhere(); }

// With these buildings standing, a place that leads to one of them finds it, where in the starting
// city it might get by with a message.
TEST_F(Tasks, EveryPlaceLeadsSomewhereFromAWholeCity) {
    for (int base : {1, 2, 3, 11, 12, 21, 22, 26, 77, 78, 80}) {
        Json::Value& building = game.player()["buildings"].append(Json::objectValue);
        building["id"] = building["base"] = base;
        building["level"] = 1;
    }
    goEverywhere();
}

TEST_F(Tasks, WhoHasNothingToRaiseIsLedToTheShop) {
    constexpr int RaisePlant = 51, Plant = 76;
    game.enterCity();
    ASSERT_FALSE(GetMainPlayer()->GetBuildingByBaseId(Plant));
    // No such building stands in this city, as the line above makes sure, so there is nothing to
    // select and the shop has to open instead.
    GoToPlace(RaisePlant, {.first = 2, .second = -1});  // the task names only the level, not the building
    EXPECT_TRUE(game.runUntil([] { return ShopFrame::m_pThis->IsShow(); }));
}

// A misspelt screen is found here without opening anything. Places without a screen are allowed.
TEST_F(Tasks, EachPlaceNamesAScreenThatThereIs) {
    for (int table = 0; table < TaskTables; ++table)
        for (const auto& [number, place] : TaskPlaces::All(E_TaskTable(table)))
            EXPECT_TRUE(!place.screen || Screens::Get(place.screen)) << place.screen;
}

TEST_F(Tasks, EveryTaskThatLeadsSomewhereHasAPlace) {
    // The attribute is written "Go" in two of the lists and "GO" in the third. XML tells capitals
    // apart, so the wrong spelling would read as 0, and the test would pass without checking a
    // single place.
    const std::tuple<const char*, const char*, E_TaskTable> lists[] = {
        {"LeadTask", "Go", Table_Tasks}, {"NoodGuide", "Go", Table_Tasks}, {"BPtask", "GO", Table_Pass}};
    for (const auto& [list, attribute, table] : lists)
        for (sample::Row group : sample::table(list))
            for (sample::Row task : group) {
                const int place = task->IntAttribute(attribute);
                // A 0 means that the task leads nowhere, so only other numbers must be among the
                // places of their table.
                EXPECT_TRUE(!place || TaskPlaces::All(table).contains(place)) << list << ", place " << place;
            }
    constexpr int PaidOnTheBoard = 110;
    for (sample::Row group : sample::table("ExtPowerDetailTask")) {
        const int family = group->IntAttribute("MakeId");
        // For bounties the family's MakeId serves as the number of the place. The one family that
        // is paid on the board itself needs none.
        EXPECT_TRUE(family == PaidOnTheBoard || TaskPlaces::All(Table_Bounties).contains(family)) << family;
    }
}

// The paid pass also brings privileges. The game shows the same ones that the server gives.
TEST_F(Tasks, ThePassBringsHeroesABuilderAndCheapHaste) {
    game.enterCity();
    auto* privileges = Player_GameSystem::m_pThis.get();
    const int builders = GetMainPlayer()->GetBuildingQueueMax();
    EXPECT_FALSE(privileges->IsBattlePassVIP());
    game.player()["pass"]["owns"]["gold"] = true;
    game.player()["recruits"]["free"] = 0;
    // The gold pass was entered on the server only, after the client had its information. The
    // client has to ask again before it can show the privileges.
    RequsetNewBPInfo();
    game.run(0.5f);
    EXPECT_EQ(GetMainPlayer()->GetBuildingQueueMax(), builders + 1);
    EXPECT_EQ(privileges->GetBPVIPPrivilegeData(1), StaticDB::GetBPSettings().goldPrivileges[2]);
    const size_t heroes = GetMainPlayer()->GetHeroList().size();
    my<Player_HeroRecruit>()->SetIsHeroRecruitFree(true);
    my<Player_HeroRecruit>()->CreateHeroByCredit(1);
    game.run(1);
    // A single call for a recruit has to bring three heroes into the list.
    EXPECT_EQ(GetMainPlayer()->GetHeroList().size(), heroes + 3);
}
