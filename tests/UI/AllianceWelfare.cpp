// Rewards for active members of an alliance, and the eggs that members hatch together.
#include "Classes/DBC/StaticDB_ConsortiaWelfare.h"
#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/Logic/Alliance/Player_Domain.h"
#include "Classes/Logic/Alliance/Player_Welfare.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/DomainHandler.h"
#include "Classes/Net/NetCenter/RoleHandler.h"
#include "Classes/UI/Alliance/AllianceWelfareFrame.h"
#include "Classes/UI/Alliance/ConsortiaPetListFrame.h"
#include "Classes/UI/Alliance/ConsortiaWelfareHouseFrame.h"
#include "Classes/UI/Alliance/ConsortiaWelfareRankFrame.h"
#include "desktop/studio/ListOf.h"
#include "sample/server/AllianceCity.h"
#include "sample/server/Diary.h"
#include "tests/support/Friend.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"

using sample::Client;
using sample::Filled;
using sample::Message;

namespace {

// The tests play a game against a sample server in the same process. They change the server's
// records or call its handlers, let the game run so that the answers arrive, and then check what
// Player_Welfare and the frames hold. SetUp first brings the player into the city and makes him a
// member of an alliance. The clock is the function game.server->now, so a test reaches midnight by
// assigning another one.
struct AllianceWelfare : testing::Test {
    void SetUp() override {
        // Starts at noon, because nobody is paid in a day's first hour.
        game.server->now = [clock = game.server->now, shift = 43'200 - game.server->now() % 86'400] {
            // The old clock is wrapped, so time goes on as before. At 50'000 seconds into the day,
            // shift is -6'800, which leads back to 43'200, noon of the same day.
            return clock() + shift;
        };
        game.enterCity();
        join(me());
        // The server's handler has run by now, but the tests look at the game, so the wait is for
        // the game's own view of the membership.
        ASSERT_TRUE(game.runUntil([] { return GetMainPlayer()->GetConsortiaMySelf()->IsIn(); }));
        game.run(0.5f);
    }
    Client& me() { return *game.server->player(); }
    // Writes the egg straight into the server's record and sends nothing, so the game has to ask
    // before it knows of it. "ends" is a time on the server's clock, which leaves the full 10'000
    // seconds to go.
    void layEgg(Client& owner) {
        Json::Value egg;
        egg["kind"] = 3;
        egg["seconds"] = 10'000;
        egg["ends"] = Json::Int64(game.server->now() + 10'000);
        owner.player()["nest"].append(egg);
    }
    // Calls the server's handler for message 2228 as if the client had sent it. This needs no
    // screen and works for the player and a Friend alike.
    static void join(Client& client) {
        constexpr int HearthAndHome = 2;
        sample::answers().at(2228)(client, Filled<MSG_REQUEST_JOINCONSORTIA>({.alliance = HearthAndHome}));
    }
    Game game;
};

int rowsOf(BaseFrame* screen, const char* list) { return screen->Get<D_ListBox>(list)->Count(); }

}  // namespace

TEST_F(AllianceWelfare, OpensBoxesForWhatWasDoneToday) {
    const DomainWelfareChestsInfo& first = *StaticDB::GetDomainWelfarePersonalChestInfo(1);
    Player_Welfare& welfare = *Player_Welfare::m_pThis;
    // Asks before anything is earned, and the box must stay locked. The money is read after this,
    // so the sums below start from here.
    RequestDomainPersonalReward(1);
    game.run(0.3f);
    const int money = GetMainPlayer()->GetMoney();
    EXPECT_EQ(welfare.GetBox(1), Box_Locked);
    sample::did(me(), "fight.won", 5);
    ASSERT_TRUE(game.runUntil([&] { return welfare.GetBox(1) == Box_Ready; }));
    EXPECT_TRUE(welfare.HasReward());
    AllianceWelfareFrame::m_pThis->Show(AllianceWelfareFrame::Page_Activity, false);
    game.run(0.5f);
    game.tap("AllianceWelfareFrame", "CanvasMain.CanvasActivity.CanvasProgress.CanvasBox1.Image");
    game.run(0.5f);
    EXPECT_EQ(welfare.GetBox(1), Box_Taken);
    EXPECT_EQ(GetMainPlayer()->GetMoney() - money, first.rewards.front().amount);
    // The box is already taken, so this second request must pay nothing. The last check covers it
    // together with the request from the new membership.
    RequestDomainPersonalReward(1);
    game.run(0.3f);
    sample::dismiss(*game.server, *sample::allianceOf(me()), me().user);
    // With no waiting time left, he can join again at once and ask for the same box on the same
    // day.
    me().player()["allianceWait"] = 0;
    join(me());
    RequestDomainPersonalReward(1);
    game.run(0.3f);
    EXPECT_EQ(GetMainPlayer()->GetMoney() - money, first.rewards.front().amount) << "once a day, in any alliance";
}

TEST_F(AllianceWelfare, PaysTheSalaryThatIsShownOnceADay) {
    // Sets his joining back by 172'800 seconds, two whole days, before the page is opened.
    sample::memberOf(me())["joined"] = Json::Int64(game.server->now() - 2 * 86400);
    AllianceWelfareFrame::m_pThis->Show(AllianceWelfareFrame::Page_Salary, false);
    game.run(0.5f);
    // This is a copy, because the amount is still needed after the tap, when the game's own salary
    // data has changed.
    const MSG_RESP_GUILD_SALARY_INFO due = Player_Welfare::m_pThis->GetSalary();
    ASSERT_GT(due.amount, 0u);
    ASSERT_EQ(due.kind, 3) << "a newcomer's is paid in honour";
    const i64 honour = GetMainPlayer()->GetHonorPoint();
    game.tap("AllianceWelfareFrame", "#ButtonGet");
    game.run(0.5f);
    EXPECT_EQ(GetMainPlayer()->GetHonorPoint() - honour, i64(due.amount));
    EXPECT_FALSE(Player_Welfare::m_pThis->HasSalary());
    // Passes by the button and asks the server directly. The honour is compared with the same
    // starting value, so a second payment would show as twice the amount.
    RequestDomainGuildSalaryReward();
    game.run(0.3f);
    EXPECT_EQ(GetMainPlayer()->GetHonorPoint() - honour, i64(due.amount));
}

TEST_F(AllianceWelfare, WhoeverIsThereHearsThatHisSalaryIsDue) {
    const Player_Welfare& welfare = *Player_Welfare::m_pThis;
    sample::memberOf(me())["joined"] = Json::Int64(game.server->now() - 2 * 86400);
    // No page is open and nothing is requested here: the news has to reach the game by itself.
    ASSERT_TRUE(game.runUntil([&] { return welfare.HasSalary(); }));
    RequestDomainGuildSalaryReward();
    game.run(0.5f);
    // Whole days are cut off and one is added: 216'000 seconds are two and a half days, which
    // gives 3 * 86400 = 259'200.
    const i64 midnight = (game.server->now() / 86400 + 1) * 86400;
    // Ten minutes past midnight still lies in the first hour, when nobody is paid, so no salary
    // may be reported yet. The clock stands still at this second.
    game.server->now = [=] { return midnight + 600; };
    game.run(1);
    EXPECT_FALSE(welfare.HasSalary());
    // Exactly one hour past midnight the pause is over and the new day's salary is due.
    game.server->now = [=] { return midnight + 3600; };
    EXPECT_TRUE(game.runUntil([&] { return welfare.HasSalary(); }));
}

TEST_F(AllianceWelfare, ABoxThatStaysClosedUntilMidnightComesByLetter) {
    const int money = StaticDB::GetDomainWelfarePersonalChestInfo(1)->rewards.front().amount;
    // A letter is recognised by its goods alone: an amount of 500 would have to read "1,0,500".
    const auto isInLetter = [&](const Json::Value& letter) { return letter["goods"] == FormatText("1,0,%d", {money}); };
    const auto times = [&] { return std::ranges::count_if(me().player()["letters"], isInLetter); };
    sample::did(me(), "fight.won", 5);
    game.run(0.5f);
    EXPECT_EQ(times(), 0);
    // The time is worked out once, when the function is made, so the clock stands at the same hour
    // of the next day. Midnight has passed without the box being opened.
    game.server->now = [tomorrow = game.server->now() + 86'400] { return tomorrow; };
    game.run(2);
    // Exactly one, although the game runs for two seconds: the box may not be sent again while the
    // day goes on.
    EXPECT_EQ(times(), 1);
}

// Boxes that he has earned come by letter: he may find no other alliance today.
TEST_F(AllianceWelfare, WhoeverGoesToAnotherAllianceTakesHisDayAlong) {
    // Makes a condition for runUntil. Box and state are captured by value, because the inner
    // function is used after this call has returned.
    const auto is = [](int box, E_WelfareBox state) {
        return [=] { return Player_Welfare::m_pThis->GetBox(box) == state; };
    };
    // Returns what one check-in adds to his alliance wealth, read from the server's record before
    // and after. A result of 0 means that today's check-in was already used.
    const auto checkIn = [&] {
        const int before = me().player()["allianceWealth"].asInt();
        sample::answers().at(2309)(me(), Message(2309, 20));
        return me().player()["allianceWealth"].asInt() - before;
    };
    const TypeResInfoBig earned = StaticDB::GetDomainWelfarePersonalChestInfo(1)->rewards.front();
    sample::did(me(), "fight.won", 5);
    EXPECT_GT(checkIn(), 0);
    EXPECT_EQ(checkIn(), 0);
    sample::dismiss(*game.server, *sample::allianceOf(me()), me().user);
    ASSERT_TRUE(game.runUntil(is(1, Box_Locked)));
    const Json::Value& letters = me().player()["letters"];
    // The newest letter is the last one. Just its end is compared, so other goods may stand before
    // the reward of box 1.
    EXPECT_TRUE(letters[letters.size() - 1]["goods"].asString().ends_with(FormatText("1,0,%d", {earned.amount})));
    me().player()["allianceWait"] = 0;
    join(me());
    // Box 1 was paid by letter, so the new alliance must show it as taken and not as ready again.
    // The check-in below stays used in the same way.
    EXPECT_TRUE(game.runUntil(is(1, Box_Taken)));
    EXPECT_EQ(checkIn(), 0);
    // The day isn't closed by the change: what he does in the new alliance still opens box 2.
    sample::did(me(), "boss.fought", 2);
    sample::did(me(), "day.signed");
    EXPECT_TRUE(game.runUntil(is(2, Box_Ready)));
}

TEST_F(AllianceWelfare, AllHaveAChestWhenTheyHaveDoneEnoughTogether) {
    Friend other(game, "Mira");
    join(other.client());
    Json::Value& alliance = *sample::allianceOf(me());
    // One point short of the chest, so that the single fight which the other member wins below is
    // enough to reach it.
    alliance["welfare"]["activity"] =
        StaticDB::GetDomainWelfareChestsInfo(u16(alliance["welfare"]["level"].asUInt()))->RequiredActivity - 1;
    Player_Welfare::m_pThis->SetHasChests(false);
    AllianceWelfareFrame::m_pThis->Show(AllianceWelfareFrame::Page_Activity, false);
    game.run(0.5f);
    sample::did(other.client(), "fight.won");
    game.run(0.3f);
    EXPECT_TRUE(Player_Welfare::m_pThis->HasChests()) << "what another did counts for me";
    game.tap("AllianceWelfareFrame", "#ImageBox");
    game.run(0.5f);
    EXPECT_FALSE(Player_Welfare::m_pThis->HasChests());
}

TEST_F(AllianceWelfare, AWaitThatBeganBeforeMidnightIsNoLongerForIt) {
    constexpr int Wait = 600;
    Player_Welfare::m_pThis->SetChestWait(Wait);
    // The next test uses the same message to take the day's boxes away. The wait for a chest must
    // outlast it; the tolerance of 5 leaves room for seconds that pass meanwhile.
    game.receive(Message(1047, 24).set<i64>(8, game.server->now()).set<i64>(16, 0));
    EXPECT_NEAR(Player_Welfare::m_pThis->GetChestWait(), Wait, 5);
}

TEST_F(AllianceWelfare, AShortLookLosesNoChestAndMidnightTakesTheBoxes) {
    Player_Welfare& welfare = *Player_Welfare::m_pThis;
    sample::did(me(), "fight.won", 5);
    ASSERT_TRUE(game.runUntil([&] { return welfare.HasDailyActivityReward(); }));
    welfare.SetHasChests(true);
    AllianceWelfareFrame::m_pThis->Show(AllianceWelfareFrame::Page_Activity, false);
    // The game doesn't run between Show and Close, so no answer can arrive. Closing a page that
    // was never filled must not count as having seen the chests.
    AllianceWelfareFrame::m_pThis->Close(false);
    EXPECT_TRUE(welfare.HasChests()) << "the server hasn't told of them yet";
    game.receive(Message(1047, 24).set<i64>(8, game.server->now()).set<i64>(16, 0));
    EXPECT_TRUE(game.runUntil([&] { return !welfare.HasDailyActivityReward(); }));
}

TEST_F(AllianceWelfare, AFriendsHelpMakesAnEggHatchSooner) {
    Friend other(game, "Mira");
    join(other.client());
    layEgg(me());
    // layEgg told the game nothing, so the hatching has to be asked for before the list is shown.
    RequestPetEggHatchInfo();
    game.run(0.3f);
    ConsortiaPetListFrame::m_pThis->Show(false);
    game.run(0.5f);
    game.tap("ConsortiaPetListFrame", "CanvasRankMain.ConsortiaInfoCanvs.HelpCanvs");
    game.run(0.5f);
    EXPECT_TRUE(Player_Pet::m_pThis->GetHatchInfo().isHelpAsked);
    const Message help = sample::Filled<MSG_REQUEST_PETEGGSPEEDHELP>({.member = GetUserId()});
    other.asks(help);
    // The same friend helps twice, but one help counts: a twentieth of 10'000 is 500, which leaves
    // 9'500 seconds and "1/10". A second one would give about 9'000.
    other.asks(help);
    EXPECT_EQ(game.text("ConsortiaPetListFrame", "CanvasRankMain.ConsortiaInfoCanvs.PowerLabel"), "1/10");
    EXPECT_NEAR(Player_Pet::m_pThis->GetHatchLeft(), 9500, 10) << "once, by a twentieth";
}

TEST_F(AllianceWelfare, TheHallShowsThatSomebodyWaitsForHelpUntilHeHasIt) {
    Friend other(game, "Mira");
    join(other.client());
    layEgg(other.client());
    // Here it's the friend who asks for help, and the player's game must hear of it without having
    // opened the list.
    other.asks(Message(3418, 27));
    EXPECT_TRUE(Player_Welfare::m_pThis->IsHelpAsked());
    ConsortiaPetListFrame::m_pThis->Show(false);
    game.run(0.5f);
    game.tap("ConsortiaPetListFrame", "CanvasRankMain.ConsortiaInfoCanvs.HelpAllCanvs");
    game.run(0.5f);
    ConsortiaPetListFrame::m_pThis->Close(false);
    // The mark has to go after the list is closed too, so it can't depend on that frame being
    // open.
    EXPECT_TRUE(game.runUntil([] { return !Player_Welfare::m_pThis->IsHelpAsked(); }));
}

TEST_F(AllianceWelfare, BlessingsAreBoughtForAWhileAndBringTheLootThatTheyPromise) {
    const T_BuffInfo &blessing = *StaticDB::GetBuffInfo(1), &next = *StaticDB::GetBuffInfo(2);
    Json::Value& city = sample::allianceCity(*game.server, *sample::allianceOf(me()));
    Json::Value house;
    house["id"] = 99;
    house["kind"] = 2;
    // The level comes from the table's entry for the next blessing, so the test follows the table
    // when its numbers change.
    house["level"] = next.FrontID;
    city["buildings"].append(house);
    // He gets exactly the price, so a wealth of 0 afterwards shows that it was taken in full.
    me().player()["allianceWealth"] = blessing.CostMoney;
    RequestDomainBuyBuffer(blessing.ID, 0);
    game.run(0.5f);
    EXPECT_GT(my<Player_Domain>()->GetDomainBuffSurplusTime(blessing.ID), 0);
    EXPECT_EQ(my<Player_Wealth>()->GetConsortiaWealth(), 0);
    EXPECT_EQ(sample::lootBonus(me()), blessing.ResourcesAddition);

    // The raise is asked for as leader and paid from the alliance's wealth, which is set to its
    // exact price. His own wealth is 0 by now.
    sample::lead(*game.server, *sample::allianceOf(me()), me().user);
    (*sample::allianceOf(me()))["wealth"] = blessing.UpgradeMoney;
    RequestDomainBuffUpgrade(blessing.ID);
    game.run(0.5f);
    EXPECT_GT(my<Player_Domain>()->GetDomainBuffSurplusTime(next.ID), 0) << "it lasts on when the leader raises it";
    // The raised blessing takes the place of the first one and doesn't stand beside it.
    EXPECT_EQ(my<Player_Domain>()->GetDomainBuffs().size(), 1u);

    // With 1 instead of 0 as the second argument, the request ends the blessing, and its loot
    // bonus goes with it.
    RequestDomainBuyBuffer(next.ID, 1);
    game.run(0.5f);
    EXPECT_EQ(my<Player_Domain>()->GetDomainBuffSurplusTime(next.ID), 0);
    EXPECT_EQ(sample::lootBonus(me()), 0);
}

TEST_F(AllianceWelfare, EndsWithTheMembership) {
    Friend other(game, "Mira");
    join(other.client());
    sample::did(me(), "fight.won", 5);
    ASSERT_TRUE(game.runUntil([] { return Player_Welfare::m_pThis->HasReward(); }));
    // Hands the game a list with one blessing directly, without a purchase. The ASSERT below makes
    // sure that it was taken in, or the last check would pass on a list that was empty all along.
    MSG_RESP_DOMAIN_BUFFERINFO blessings{};
    blessings.count = 1;
    blessings.bytes[4] = 1;
    blessings.bytes[9] = 1;
    my<Player_Domain>()->Server_RespDomainBufferInfo(&blessings);
    ASSERT_FALSE(my<Player_Domain>()->GetDomainBuffs().empty());
    sample::dismiss(*game.server, *sample::allianceOf(me()), me().user, sample::Log_Removed);
    game.run(0.3f);
    EXPECT_FALSE(Player_Welfare::m_pThis->HasReward());
    EXPECT_TRUE(my<Player_Domain>()->GetDomainBuffs().empty());
}

TEST_F(AllianceWelfare, TheHouseOfGiftsKeepsEachChestUntilItGoes) {
    constexpr const char* Chests = "CanvsBox.BoxListBox";
    ConsortiaWelfareHouseFrame* house = ConsortiaWelfareHouseFrame::m_pThis;
    house->Show();
    game.run(0.3f);
    // Each entry starts with the seconds left, followed by the chest's id. The first and the third
    // are the same chest, so three entries make two rows.
    const auto chests = listOf<MSG_RESP_DOMAIN_GUILDCHEST, GuildChest>(24, {{900, 1, 2}, {4, 2, 1}, {900, 1, 2}});
    house->ShowBoxList(&chests);
    constexpr int Tail = 1;  // an empty row ends the list
    EXPECT_EQ(rowsOf(house, Chests), 2 + Tail) << "each once";
    // Six seconds outlast the chest that had 4 left, while the one with 900 stays.
    game.run(6);
    EXPECT_EQ(rowsOf(house, Chests), 1 + Tail);
    // Thirty new chests with the ids 10 to 39 join the one that is left. The list stops at 20
    // rows, not counting the empty one.
    for (u16 id = 10; id < 40; ++id) {
        MSG_RESP_DOMAIN_BROADCAST news{};
        news.kind = 1;
        news.level = 1;
        news.chest = {1000, id, 1};
        house->RespDomainBroadcast(&news);
    }
    EXPECT_EQ(rowsOf(house, Chests), 20 + Tail);
    MSG_RESP_DOMAIN_GAINWELFARE opened{};
    house->RespDomainGainWelfare(&opened);
    // Even the empty row at the end is gone, so this is 0 and not Tail.
    EXPECT_EQ(rowsOf(house, Chests), 0);
    EXPECT_FALSE(Player_Welfare::m_pThis->HasChests());
}

TEST_F(AllianceWelfare, ATapBesideTheChestHidesWhatItSays) {
    constexpr const char *House = "ConsortiaWelfareHouseFrame", *Panel = "CanvsBox.InfoCanvs.";
    ConsortiaWelfareHouseFrame::m_pThis->Show();
    game.run(0.5f);
    const D_Control* tip = ConsortiaWelfareHouseFrame::m_pThis->Get(std::string(Panel) + "CanvasTip");
    game.tap(House, std::string(Panel) + "BoxImg");
    EXPECT_TRUE(tip->isVisible());
    game.tap(House, std::string(Panel) + "BoxTitleLabel");
    EXPECT_FALSE(tip->isVisible());
}

TEST_F(AllianceWelfare, TheHouseOfGiftsGathersPacketsPageByPage) {
    ConsortiaWelfareHouseFrame* house = ConsortiaWelfareHouseFrame::m_pThis;
    house->ShowType(WelfareHouse_RedPackets);
    game.run(0.3f);
    auto page = listOf<MSG_RESP_DOMAIN_REDPACKET, RedPacket>(
        16, {{300, 7, 1, 5, {"Mira"}, 0, {}}, {300, 8, 1, 0, {"Brook"}, 0, {}}});
    house->ShowRedPacketList(&page);
    EXPECT_EQ(game.text("ConsortiaWelfareHouseFrame", "CanvsSnatch.NumLabel"), "") << "more are to come";
    page.isLast = 1;
    // The same page comes again, now marked as the last. Pages are added up without a look at the
    // ids, so two packets twice make "(4/50)".
    house->ShowRedPacketList(&page);
    game.run(0.3f);
    EXPECT_EQ(game.text("ConsortiaWelfareHouseFrame", "CanvsSnatch.NumLabel"), "(4/50)");
    auto* list = house->Get<D_ListBox>("CanvsSnatch.GiftListBox");
    // Looks the row up at each call, so it also sees what changed after the packet was taken.
    const auto mayTake = [list](int row) {
        return list->Data(row)->Get<D_Canvas>("CanvasCell1")->Get("SnatchCanvs")->IsTouchEnable();
    };
    EXPECT_TRUE(mayTake(0));
    EXPECT_FALSE(mayTake(1)) << "nothing is left of it";
    MSG_RESP_DOMAIN_GAINWELFARE taken{};
    // Packet 7 is the one in the first row. It had 5 shares left, so the row is closed because he
    // has had his.
    taken.packet = 7;
    taken.isPacket = 1;
    house->RespDomainGainWelfare(&taken);
    EXPECT_FALSE(mayTake(0)) << "one share each";
}

TEST_F(AllianceWelfare, TheRankingCountsOnFromPageToPage) {
    ConsortiaWelfareRankFrame* ranking = ConsortiaWelfareRankFrame::m_pThis;
    ranking->Show(nullptr);
    game.run(0.3f);
    auto page =
        listOf<MSG_RESP_DOMAIN_CHEST_RANK, MSG_RESP_DOMAIN_CHEST_RANK_TEMP>(28, {{50, {"Mira"}, {}}, {40, {}, {}}});
    // The second page goes on after 20 places: its rows are 21 and 22, so the label in row 1 must
    // read "22" and not "2".
    page.page = 2;
    page.total = 22;
    ranking->RespTerritoryConsortiaRank(&page);
    game.run(0.3f);
    auto* list = ranking->Get<D_ListBox>("CanvasRankMain.MainListBox");
    ASSERT_EQ(list->Count(), 3);
    EXPECT_EQ(list->Data(1)->Get<D_Label>("CanvasCell1.RankLabel")->GetText(), "22");
    EXPECT_FALSE(list->Data(2)->Get("CanvasCell1")->isVisible()) << "an empty row ends the list";
    EXPECT_FALSE(ranking->Get("CanvasRankMain.ConsortiaInfoCanvs")->isVisible()) << "he has no place";
}
