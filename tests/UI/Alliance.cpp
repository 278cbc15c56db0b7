// Two players in one alliance: each sees at once what the other does.
#include "sample/server/Alliance.h"

#include "Classes/DBC/StaticDB_GuildTask.h"
#include "Classes/DBC/StaticDB_GuildTechnology.h"
#include "Classes/Logic/Alliance/Player_Consortia.h"
#include "Classes/Logic/Friends/Player_Invitations.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Timers.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/ConsortiaMessages.h"
#include "Classes/UI/Alliance/ConsortiaLogFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewCreateFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewDiscountFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewDonateFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewHonorFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewMainFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewMemberFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewRecommendFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewSearchFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewTaskFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewViewFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewVoteFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Friends/FightingInvitationFrame.h"
#include "sample/server/AllianceResults.h"
#include "sample/server/Items.h"
#include "sample/server/Purse.h"
#include "sample/server/Table.h"
#include "tests/support/Friend.h"
#include "tests/support/Line.h"

using sample::Client;
using sample::Filled;
using sample::Message;

namespace {

struct AllianceScreens : testing::Test {
    void SetUp() override {
        game.enterCity();
        // Written on both sides, because a change in the server's record doesn't alter the sum the
        // game already holds.
        me().player()["money"] = 1'000'000;
        GetMainPlayer()->SetMoney(1'000'000);
    }
    Client& me() { return *game.server->player(); }
    static MSG_RESP_CONSORTIAMYSELF& own() { return *GetMainPlayer()->GetConsortiaMySelf(); }
    // The result of allianceOf is dereferenced, so call this while the player is in an alliance.
    // It looks the record up anew, and so follows him from one alliance to the next.
    Json::Value& alliance() { return *sample::allianceOf(me()); }
    void found(bool needAudit, const char* name = "Lamp Lighters") {
        RequestCreateConsortia(name, "Hello", 1, 0, needAudit);
        // Without needAudit others join by themselves, and this waits for the first of them. Tests
        // that take folk().front() after found(false) rely on it. With needAudit the founder stays
        // alone until he lets somebody in.
        ASSERT_TRUE(game.runUntil([] { return own().IsIn() && (own().needAudit || own().memberCount > 1); }));
    }
    static Message join(int alliance) { return Filled<MSG_REQUEST_JOINCONSORTIA>({.alliance = alliance}); }

    Game game;
};

// Call it before enterCity, so that the game gets the buildings along with the rest of the city.
// They stand at 38, 38 and 46, 46, as place is raised before it is used.
void buildHall(Game& game) {
    int place = 0;
    for (int base : {1, 21}) {  // the centre and the alliance's hall
        Json::Value& building = game.player()["buildings"].append(Json::objectValue);
        building["id"] = ++place;
        building["base"] = base;
        building["level"] = 2;
        building["x"] = building["y"] = 30 + 8 * place;
    }
}

}  // namespace

TEST_F(AllianceScreens, OneIsFoundedInItsWindowAndLedFromItsOwn) {
    ConsortiaNewCreateFrame::m_pThis->Show(false);
    game.run(0.2f);
    ConsortiaNewCreateFrame::m_pThis->Text("CanvasMain.CanvasBody.EditBoxName", "Lamp Lighters");
    game.tap("ConsortiaNewCreateFrame", "CanvasMain.CanvasFlag.ImageAdd");
    game.run(0.5f);
    // The second cell of the free flags, which is why the server must note banner 2 below.
    game.tap("ConsortiaNewFlagsFrame", "#ListBoxFree[0].CanvasCell2");
    game.run(0.5f);
    game.tap("ConsortiaNewCreateFrame", "#ButtonCreate");
    ASSERT_TRUE(game.runUntil([] { return own().IsIn(); }));
    game.run(0.5f);
    EXPECT_EQ(alliance()["name"], "Lamp Lighters");
    EXPECT_EQ(alliance()["banner"], 2);
    EXPECT_EQ(own().post, Post_Leader);
    EXPECT_EQ(game.text("ConsortiaNewMainFrame", "CanvasMain.CanvasInfo.LabelName"), "Lamp Lighters");
    game.tap("ConsortiaNewMainFrame", "CanvasBg.ButtonSignIn");
    game.run(0.5f);
    EXPECT_TRUE(my<Player_Consortia>()->IsCheckedIn());
    // Signing in changes the wealth, so this compares the number the game was told with the one
    // the server keeps.
    EXPECT_EQ(own().wealth, alliance()["wealth"].asUInt());
}

TEST_F(AllianceScreens, ABannerStaysThatAnotherLeaderBoughtMeanwhile) {
    constexpr int Bought = 6;
    found(true);
    // The window opens with the old banner and a joinPower of 0. The changes below happen behind
    // its back.
    ConsortiaNewCreateFrame::m_pThis->Show(false);
    game.run(0.5f);
    alliance()["banner"] = Bought;
    alliance()["joinPower"] = 500;
    sample::announce(me(), sample::News_Settings);
    game.run(0.5f);
    game.tap("ConsortiaNewCreateFrame", "#ButtonCreate");
    game.run(0.5f);
    // Shows that the settings did arrive, as 500 has gone back to 0. Without this check a lost
    // request would also leave the banner at 6, and the next line would prove nothing.
    EXPECT_EQ(alliance()["joinPower"].asInt(), 0) << "he has sent what he had typed";
    EXPECT_EQ(alliance()["banner"].asInt(), Bought);
}

// The question covers the field in which the player typed the number.
TEST_F(AllianceScreens, ADonationIsConfirmedAndArrives) {
    found(false);
    me().player()["heroClips"] = 30;
    GetMainPlayer()->SetHeroClip(30);
    game.run(0.5f);
    const u32 before = own().wealth;
    ConsortiaNewDonateFrame::m_pThis->Show(1, false);
    game.run(0.5f);
    // Picks all 30 clips. The other member's 5 arrive while this number stands in the field, and
    // the news of them must not reset it.
    game.tap("ConsortiaNewDonateFrame", "CanvasMain.NumPickerCanvas.CanvasMax");
    sample::donate(*game.server, alliance(), sample::folk(*game.server, alliance()).front().first, 5);
    game.run(0.5f);
    game.tap("ConsortiaNewDonateFrame", "#ButtonDonate");
    game.run(0.5f);
    game.tap("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas");
    game.run(0.5f);
    EXPECT_EQ(me().player()["heroClips"].asInt(), 0);
    // 5 from the other member and 30 from the player make 35. Had the field been reset in between,
    // fewer than 30 would have come from him.
    EXPECT_EQ(own().wealth, before + 5 + 30) << "what another gives meanwhile leaves the number";
}

TEST_F(AllianceScreens, TheBargainShowsItsPriceAfterAnEarlyReturn) {
    found(false);
    RequestConsortiaMySelf();
    game.run(0.5f);
    Json::Value entry;
    entry["name"] = "Brook";
    entry["amount"] = 7;
    alliance()["bargain"]["log"].append(entry);
    ConsortiaNewDiscountFrame::m_pThis->Show();
    game.run(0.5f);
    RequestConsortiaGuildBargain(Bargain_Haggle);
    const D_Control* price = game.control("ConsortiaNewDiscountFrame", "#N_2");
    // Waits for the moment when the price is still less than half its size, so that the window
    // closes in the middle of the animation.
    ASSERT_TRUE(game.runUntil([=] { return price->getScale() < 0.5f; })) << "the new price grows";
    ConsortiaNewDiscountFrame::m_pThis->Close(false);
    ConsortiaNewDiscountFrame::m_pThis->Show();
    // Checked without a run after Show, since the window must set the full size itself on opening.
    // A later frame could hide a price that starts small.
    EXPECT_EQ(price->getScale(), 1);
}

TEST_F(AllianceScreens, TheBargainIsShownAsItIsNowAndWhatHasNoRoomComesByLetter) {
    found(false);
    RequestConsortiaMySelf();
    game.run(0.5f);
    const u32 before = own().bargain.price;
    Json::Value entry;
    entry["name"] = "Brook";
    entry["amount"] = 7;
    alliance()["bargain"]["log"].append(entry);  // the server has told nobody of this entry
    ConsortiaNewDiscountFrame::m_pThis->Show();
    game.run(0.5f);
    // Brook's entry takes 7 off. The game hadn't heard of it, so the window must ask the server on
    // opening and not show the price it already knows.
    EXPECT_EQ(game.text("ConsortiaNewDiscountFrame", "#N_2"), std::to_string(before - 7));

    // A copy, because later answers may write to own().bargain while the gifts are being gone
    // through.
    const ConsortiaBargainInfo today = own().bargain;
    for (size_t i = 0; i < today.gifts.size(); ++i) {
        const TypeResInfoBig gift = today.gifts[i];
        if (gift.kind == GoodsKind::Item)
            sample::giveItem(me(), gift.id, 60'000);  // as many items as there is room for
    }
    sample::change(me(), sample::Credit, 1000);
    const size_t letters = me().player()["letters"].size();
    RequestConsortiaGuildBargain(Bargain_Haggle);
    game.run(0.5f);
    RequestConsortiaGuildBargain(Bargain_Buy);
    game.run(0.5f);
    // One letter for the whole purchase, however many of the gifts found no room.
    EXPECT_EQ(me().player()["letters"].size(), letters + 1);
}

TEST_F(AllianceScreens, WhoeverComesBackWithinADayBargainsNoSecondTime) {
    found(false);
    sample::change(me(), sample::Credit, 1000);
    const int before = me().player()["credit"].asInt();
    for (auto request : {Bargain_Haggle, Bargain_Buy}) RequestConsortiaGuildBargain(request);
    game.run(0.5f);
    const int credit = me().player()["credit"].asInt();
    // The first bargain must really have cost credit. Otherwise the comparisons below would hold
    // even if nothing could ever be bought.
    ASSERT_LT(credit, before);
    // Two ways back into an alliance: first he is admitted to alliance 2, then he founds a new
    // one. Neither may open a second bargain on the same day.
    for (bool founds : {false, true}) {
        sample::dismiss(*game.server, alliance(), me().user);
        game.run(0.5f);
        // Lifts the wait that follows on leaving. With it he couldn't join or found anything right
        // away, and the test would not reach the bargain.
        me().player()["allianceWait"] = 0;
        founds ? found(false, "Wick Trimmers")  // the first alliance goes on without him
               : sample::admit(*game.server, *sample::findAlliance(*game.server, 2), me().user);
        for (auto request : {Bargain_Haggle, Bargain_Buy}) RequestConsortiaGuildBargain(request);
        game.run(0.5f);
        // Compared with the credit after the first purchase, so both the haggling and the buying
        // have to be refused.
        EXPECT_EQ(me().player()["credit"].asInt(), credit);
    }
}

TEST_F(AllianceScreens, ItsLastBattlesAreShown) {
    const auto shown = [this](const char* label) {
        return game.text("ConsortiaNewHonorFrame", std::string("CanvasMain.") + label);
    };
    found(false);
    // Both results are noted before the request, because the window below is given
    // own().lastBattle, which is filled from the server's answer.
    sample::noteResult(*game.server, own().consortiaId, sample::Contest_Castles, 1);
    sample::noteResult(*game.server, own().consortiaId, sample::Contest_Border, 2, 70);
    RequestConsortiaMySelf();
    game.run(0.5f);
    ConsortiaNewHonorFrame::m_pThis->Show(own().lastBattle, false);
    EXPECT_EQ(shown("CanvasCell2.Label") + ", " + shown("CanvasCell2.LabelNum"), "1, 1");
    EXPECT_EQ(shown("CanvasCell4.Label"), "70");
}

TEST_F(AllianceScreens, AFriendAsksIsTakenInAndDonatesBeforeMyEyes) {
    // With needAudit the friend's request waits among the applicants, which is what lights the red
    // mark on the log button.
    found(true);
    Friend other(game, "Mira");
    ConsortiaNewMainFrame::m_pThis->Show();
    game.run(0.5f);
    other.asks(join(own().consortiaId));
    EXPECT_TRUE(game.control("ConsortiaNewMainFrame", "CanvasMain.CanvasButtons.ButtonLog.CanvasRedTip")->isVisible());
    game.tap("ConsortiaNewMainFrame", "CanvasMain.CanvasButtons.ButtonLog");
    game.run(0.5f);
    const int members = own().memberCount;
    // The server keeps users as text and the requests carry numbers, hence the conversion here and
    // below.
    RequestDealConsortiaAuthUser(std::stoll(other.user()), true);
    game.run(0.5f);
    EXPECT_EQ(own().memberCount, members + 1);
    EXPECT_TRUE(alliance()["members"].isMember(other.user()));

    // Changed on the server alone, since the donation is made there for the friend and no game of
    // his shows the clips.
    other.client().player()["heroClips"] = 30;
    const u32 before = own().wealth;
    other.asks(Filled<MSG_REQUEST_CONSORTIAPRESENT>({.kind = 1, .amount = 20}));
    // The wealth belongs to the alliance and rises by the friend's 20, whereas donation counts the
    // player's own gifts and must stay 0.
    EXPECT_EQ(own().wealth, before + 20);
    EXPECT_EQ(own().donation, 0) << "it was his";

    // The other member hears of what the leader does, and the server acts on it.
    RequestConsortiaSetJob(std::stoll(other.user()), Post_Deputy);
    game.run(0.5f);
    EXPECT_TRUE(sample::manages(other.client()));
    // Hands the lead to the friend, so the player drops to a plain member and may be removed by
    // him below.
    RequestConsortiaGiven(std::stoll(other.user()));
    game.run(0.5f);
    EXPECT_EQ(own().post, Post_Member);
    const Json::Value& letters = other.client().player()["letters"];
    EXPECT_EQ(letters[letters.size() - 1]["body"], "From now on you lead Lamp Lighters.");
    other.asks(Filled<MSG_REQUEST_CONSORTIADELMEMBER>({.member = i64(GetUserId())}));
    EXPECT_FALSE(own().IsIn()) << "the new leader removed me";
    // Being removed starts the wait before another alliance can be joined, and the game must know
    // of it without asking.
    EXPECT_GT(my<Player_Timers>()->GetTimers().consortiaJoin, 0);
    EXPECT_FALSE(ConsortiaNewMainFrame::m_pThis->IsShow());
}

TEST_F(AllianceScreens, WhoIsRefusedIsWrittenTo) {
    found(true);
    Friend other(game, "Mira");
    other.asks(join(own().consortiaId));
    RequestDealConsortiaAuthUser(std::stoll(other.user()), false);
    game.run(0.5f);
    EXPECT_FALSE(alliance()["applicants"].isMember(other.user()));
    // The account is new and its mailbox was empty, so the one letter is the refusal.
    EXPECT_EQ(other.client().player()["letters"].size(), 1);
}

TEST_F(AllianceScreens, WhoIsAwayFindsItsNewsInHisMailbox) {
    found(true);
    std::string user;
    // Creates a player who isn't connected and writes his id to user. Messages can't reach him, so
    // his mailbox is the place to look.
    game.server->account("Mira", &user);
    const Json::Value& letters = game.server->player(user)["letters"];
    // The body of the newest letter, or an empty text while there is none. It reads the live
    // record, so each call sees what the step before it has written.
    const auto news = [&] { return letters.empty() ? "" : letters[letters.size() - 1]["body"].asString(); };
    const auto asks = [&] {
        // Lets him act for a moment without a connection, by calling the handler of the join
        // request with a client made for him.
        game.server->with(user, [](Client& away) { sample::answers().at(2228)(away, join(own().consortiaId)); });
    };
    asks();
    RequestDealConsortiaAuthUser(std::stoll(user), true);
    game.run(0.5f);
    EXPECT_EQ(news(), "Lamp Lighters has taken you in. Welcome!");
    sample::lead(*game.server, alliance(), user);
    EXPECT_EQ(news(), "From now on you lead Lamp Lighters.");
    // He is elected though he leads already. This must not bring the letter about another leader,
    // so the newest one still says that he leads.
    sample::lead(*game.server, alliance(), user, sample::Log_Elected);
    EXPECT_EQ(news(), "From now on you lead Lamp Lighters.") << "he still does";
    sample::lead(*game.server, alliance(), me().user, sample::Log_Elected);
    EXPECT_EQ(news(), "The members of Lamp Lighters have elected another leader.");
    sample::lead(*game.server, alliance(), user, sample::Log_Elected);
    EXPECT_EQ(news(), "From now on you lead Lamp Lighters.");
    sample::lead(*game.server, alliance(), me().user);
    sample::dismiss(*game.server, alliance(), user);
    game.server->player(user)["allianceWait"] = 0;
    // He has been dismissed and asks again, so he is an applicant and no member when the alliance
    // ends. Applicants must hear of the end too.
    asks();
    // The names are copied first, as dismissing a member changes the list that would otherwise be
    // walked.
    const std::vector<std::string> members = alliance()["members"].getMemberNames();
    for (const std::string& member : members) sample::dismiss(*game.server, alliance(), member);
    EXPECT_EQ(news(), "Lamp Lighters is no more. Others will take you in: have a look!");
}

TEST_F(AllianceScreens, TheWeeksRewardsReachWhoeverIsAwayOnce) {
    constexpr i64 Hour = 3600, Week = 7 * 24 * Hour;
    found(false);
    std::string user;
    game.server->account("Mira", &user);
    sample::admit(*game.server, alliance(), user);
    for (int hour = 1; hour <= 2; ++hour) {
        // The capture reads the old clock once and adds an hour. The new clock then stands still
        // at that time.
        game.server->now = [now = game.server->now() + Hour] { return now; };
        alliance()["week"]["period"] = Json::Int64(game.server->now() / Week);
        alliance()["week"]["done"] = 300;
        // Puts the alliance one hour behind the clock, so that the call of alliances below has an
        // hour to catch up on.
        alliance()["hour"] = Json::Int64(game.server->now() / Hour - 1);
        sample::alliances(*game.server);
        // The same 30 in both rounds: the first pays the reward, and the second must add nothing.
        // Paid twice, it would be 60.
        EXPECT_EQ(game.server->player(user)["credit"].asInt(), 30);
    }
}

TEST_F(AllianceScreens, WhoIsRemovedUnderACoverDoesntComeBackToItsScreen) {
    found(false);
    // Another member takes the lead, so that the player can be removed by somebody above him.
    sample::lead(*game.server, alliance(), sample::folk(*game.server, alliance()).front().first);
    game.run(0.5f);
    if (AlertFrame::m_pThis->IsShow()) AlertFrame::m_pThis->Close(false);  // the alert tells of the new leader
    ConsortiaNewMainFrame::m_pThis->Show();
    game.run(0.5f);
    // Opens the discount window over the main one, which is hidden but still waits to come back
    // when the cover closes.
    game.tap("ConsortiaNewMainFrame", "CanvasMain.CanvasRighButtons.ButtonDiscount");
    game.run(0.5f);
    ASSERT_FALSE(ConsortiaNewMainFrame::m_pThis->IsShow());
    sample::dismiss(*game.server, alliance(), me().user, sample::Log_Removed, "Mira");
    game.run(0.5f);
    const Json::Value& letters = me().player()["letters"];
    EXPECT_EQ(letters[letters.size() - 1]["body"],
              "Your alliance Lamp Lighters goes on without you. Mira has removed you.");
    while (FrameManager::m_pThis->IsFrameShow()) FrameManager::m_pThis->GetTopFrame()->Close(false);
    // All windows have been closed from the top down. The main one belongs to an alliance he is no
    // longer in, so uncovering must not show it again.
    EXPECT_FALSE(ConsortiaNewMainFrame::m_pThis->IsShow());
}

TEST_F(AllianceScreens, AnAllianceIsNoLongerOfferedToWhoHasOne) {
    const int other = sample::alliances(*game.server).begin()->operator[]("id").asInt();
    // Three windows lie on each other: the recommendations, the search and the view of one
    // alliance. All of them offer something that ends once the player is a member.
    ConsortiaNewRecommendFrame::m_pThis->Show(1, false);
    ConsortiaNewSearchFrame::m_pThis->Show(false);
    ConsortiaNewViewFrame::m_pThis->Show(other);
    game.run(0.5f);
    const D_Control* join = ConsortiaNewViewFrame::m_pThis->GetControl("CanvasMain.ButtonRequest");
    ASSERT_TRUE(join && join->IsTouchEnable());
    // He is taken in on the server without touching the button, so the open window has to react to
    // the news alone.
    sample::admit(*game.server, *sample::findAlliance(*game.server, other), me().user);
    game.run(0.5f);
    EXPECT_FALSE(join->IsTouchEnable());
    // Closing the view would uncover the two windows beneath. Both must be gone instead of
    // offering alliances again.
    ConsortiaNewViewFrame::m_pThis->Close(false);
    game.run(0.5f);
    EXPECT_FALSE(ConsortiaNewRecommendFrame::m_pThis->IsShow());
    EXPECT_FALSE(ConsortiaNewSearchFrame::m_pThis->IsShow());
}

TEST_F(AllianceScreens, AnApplicantWhoIsTakenInLeavesTheListAndTheOthersStay) {
    constexpr int Applicants = 25;
    found(true);
    Json::Value& applicants = alliance()["applicants"];
    applicants = Json::Value(Json::objectValue);
    for (int i = 0; i < Applicants; ++i) {
        // Ids count up from 20,000 and the names carry the same order, so a row's name tells which
        // applicant it holds.
        Json::Value& one = applicants[std::to_string(20'000 + i)];
        one["name"] = "Applicant " + std::to_string(i);
        one["power"] = 100 + i;
    }
    alliance()["level"] = 6;
    ConsortiaLogFrame::m_pThis->Show(2);
    game.run(0.5f);
    const auto rows = [&] {
        return ConsortiaLogFrame::m_pThis->Get<D_ListBox>("CanvasMain.CanvasRequest.ListBox")->Count();
    };
    const auto name = [&](int row) {
        return game.text("ConsortiaLogFrame",
                         "CanvasMain.CanvasRequest.ListBox[" + std::to_string(row) + "].CanvasCell1.LabelName");
    };
    // The list comes in pages. The window asks for page 0 itself, and pages 1 and 2 bring the rest
    // of the 25.
    for (int page = 1; page < 3; ++page) RequestConsortiaAuthUser(page);
    game.run(0.5f);
    ASSERT_EQ(rows(), Applicants);
    game.tap("ConsortiaLogFrame", "CanvasMain.CanvasRequest.ListBox[1].CanvasCell1.ButtonOK");
    game.run(0.5f);
    EXPECT_EQ(rows(), Applicants - 1);
    EXPECT_EQ(name(0), "Applicant 0");
    // Applicant 1 stood in row 1 and was taken in. The next one moves up into his row, while row 0
    // stays as it was.
    EXPECT_EQ(name(1), "Applicant 2");

    // The answer about applicants may come late. The log stays in front.
    game.tap("ConsortiaLogFrame", "CanvasMain.CanvasTabs.TabLog");
    game.run(0.5f);
    // Stands for an answer that was asked for on the other tab. It may refresh the list but must
    // not bring it to the front.
    RequestConsortiaAuthUser(0);
    game.run(0.5f);
    EXPECT_FALSE(game.control("ConsortiaLogFrame", "CanvasMain.CanvasRequest")->isVisible());
    EXPECT_TRUE(game.control("ConsortiaLogFrame", "CanvasMain.CanvasLogs")->isVisible());
}

TEST_F(AllianceScreens, TasksAreHandedInAllAtOnceAndCountedAsTheyWere) {
    found(false);
    Json::Value& offered = sample::memberOf(me())["tasks"]["offered"];
    for (Json::ArrayIndex i = 0; i < offered.size(); ++i) offered[i] = int(i + 1);  // tasks that ask for items
    // Keyed by item, so one that several tasks ask for is handed out once, 90 of it, and not once
    // for each task.
    std::map<int, int> items;
    for (const auto& [order, task] : StaticDB::GetConsortiaTaskInfos())
        if (task.TaskType == ConsortiaTask_Item) items[task.TaskConsume[0]] = 90;
    for (const auto& [item, count] : items) sample::giveItem(me(), item, count);
    RequestConsortiaMySelf();
    game.run(0.5f);
    ConsortiaNewTaskFrame::m_pThis->Show(false);
    game.run(0.5f);
    game.tap("ConsortiaNewTaskFrame", "#CanvasDonate.ButtonAuto");
    // The control is null until its window has been built, so this is tested before its
    // visibility.
    ASSERT_TRUE(game.runUntil([&] {
        return game.control("ConsortiaNewTaskAutoFrame", "#TitleLabel") &&
               game.control("ConsortiaNewTaskAutoFrame", "#TitleLabel")->IsVisibleEx();
    }));
    const int done = sample::memberOf(me())["tasks"]["done"].asInt();
    EXPECT_GT(done, 0);
    EXPECT_EQ(game.text("ConsortiaNewTaskAutoFrame", "#TitleLabel"), "Tasks done: " + std::to_string(done));
    // The window, the game's own count and the server's record must all name the same number of
    // tasks.
    EXPECT_EQ(own().tech.tasksToday, done);
    EXPECT_EQ(own().tech.personPoints, me().player()["learning"]["points"].asUInt());

    // A level of the alliance's technology costs what its button says.
    me().player()["learning"]["points"] = 1000;
    RequestConsortiaTechSkillUpgrade(Tech_BuyLevel, 1);
    game.run(0.5f);
    // What is missing from the 1000 points must be the price of the step from level 0, the same
    // function that the game reckons with.
    EXPECT_EQ(1000 - me().player()["learning"]["points"].asInt(), StaticDB::CalcConsortiaTechPersonConsume(0));
    // Index 0 with argument 1 now has one level, which gives an effect of one percent, or 0.01.
    EXPECT_NEAR(my<Player_Consortia>()->CalcConsortiaTechSkillEffect(GetUserId(), 0, 1), 0.01, 1e-9);
    EXPECT_EQ(my<Player_Consortia>()->GetConsortiaTechSkillInfo(0, 1)->level, 1);
}

TEST_F(AllianceScreens, ANameHidesNothingAndCanBeSpeltAnew) {
    found(false);
    alliance()["erasers"] = 1000;
    const auto rename = [&](const char* name) {
        RequestEditConsortiaName(name);
        game.run(0.3f);
        return alliance()["name"].asString();
    };
    // U+200B is a space of no width. It is dropped, so the name can't look like another one and
    // yet differ from it.
    EXPECT_EQ(rename("Lamp\u200B Lighters"), "Lamp Lighters");
    // Differs from the present name in its capitals alone. The alliance's own name must not count
    // as taken by somebody else.
    EXPECT_EQ(rename("lamp lighters"), "lamp lighters");
}

TEST_F(AllianceScreens, MembersElectAnotherLeaderWhenTheirsStaysAway) {
    constexpr i64 Hour = 3600, Day = 24 * Hour;
    i64 now = game.server->now();
    // The clock reads the variable by reference, so adding to now below moves the server's time.
    game.server->now = [&] { return now; };
    found(false);
    std::string leader;
    {
        // The friend lives in this block alone. At its end his connection goes, and the id kept in
        // leader is what remains for the lines below.
        Friend other(game, "Mira");
        leader = other.user();
        sample::admit(*game.server, alliance(), leader);
        sample::lead(*game.server, alliance(), leader);
    }
    ASSERT_TRUE(game.runUntil([&] { return !game.server->online(leader); }));
    // Eight days of absence are enough for a vote. It is set by hand, because the friend was here
    // a moment ago.
    alliance()["members"][leader]["seen"] = Json::Int64(now - 8 * Day);
    now += Hour;
    RequestConsortiaMySelf();
    game.run(0.5f);
    ASSERT_TRUE(own().voteOpen);
    ConsortiaNewVoteFrame::m_pThis->Show(true);
    game.run(0.5f);
    const std::string first = "#ListBox[0].CanvasCell1.";
    // Takes the leading number of the label, so any words after it don't matter.
    const int votes = atoi(game.text("ConsortiaNewVoteFrame", first + "LabelVote").c_str());
    game.tap("ConsortiaNewVoteFrame", first + "ButtonVote");
    game.run(0.5f);
    EXPECT_EQ(atoi(game.text("ConsortiaNewVoteFrame", first + "LabelVote").c_str()), votes + 1);
    EXPECT_FALSE(game.control("ConsortiaNewVoteFrame", first + "ButtonVote")->isVisible()) << "a vote each";

    alliance()["members"][me().user]["post"] = Post_Deputy;
    // A member who will be asked about below although he isn't the player's voter. The deputy's
    // request must fail and leave him in.
    const std::string voter = sample::folk(*game.server, alliance()).front().first;
    RequestConsortiaDelMember(std::stoll(voter));
    game.run(0.5f);
    EXPECT_TRUE(alliance()["members"].isMember(voter)) << "no deputy removes those who vote for another";

    // Now all votes name the player, whatever was cast before, so the result doesn't hang on the
    // others' choices.
    for (const std::string& user : alliance()["members"].getMemberNames())
        alliance()["vote"]["votes"][user] = me().user;
    // 25 hours carry the vote past its end. The next request then finds it counted, with the
    // player as leader and no vote open.
    now += 25 * Hour;
    RequestConsortiaMySelf();
    game.run(0.5f);
    EXPECT_EQ(own().post, Post_Leader);
    EXPECT_FALSE(own().voteOpen);
}

// Nor are the other leaders, who have been as busy as ever.
TEST_F(AllianceScreens, WhoeverLeadsIsNotVotedOutWhenHeComesBack) {
    constexpr i64 Day = 24 * 3600;
    i64 now = game.server->now();
    game.server->now = [&] { return now; };
    found(false);
    game.server->disconnect();
    // As long an absence as opens the vote in the test above, but this time the leader himself
    // comes back and asks.
    now += 8 * Day;
    ASSERT_NO_FATAL_FAILURE(reconnect(game));
    EXPECT_EQ(own().post, Post_Leader);
    EXPECT_FALSE(own().voteOpen);
    EXPECT_TRUE(std::ranges::none_of(sample::alliances(*game.server),
                                     [](const Json::Value& one) { return one.isMember("vote"); }));
    const auto seen = [](const Json::Value& member) { return member["seen"].asInt64(); };
    // Takes the member who was seen longest ago. If even he came by within the last day, so did
    // the rest.
    EXPECT_GT(std::ranges::min(alliance()["members"], {}, seen)["seen"].asInt64(), now - Day);
}

// Else whoever founded one and stays away for a while would come back to an alliance of strangers.
TEST_F(AllianceScreens, MembersWhomNobodyPlaysTakeNoAllianceFromItsPlayers) {
    constexpr i64 Hour = 3600, Month = 30 * 24 * Hour;
    found(false);
    const std::string founder = me().user;
    const int id = own().consortiaId;
    game.server->disconnect();
    // Read once after the player has gone, so that the hours below are counted from one fixed
    // point, a month ahead.
    const i64 begin = game.server->now() + Month;
    // The hours pass one at a time, with a call to alliances in each. Fifty are twice the 25 after
    // which the vote above was settled, so a wrongly opened vote would show.
    for (int hour = 0; hour < 50; ++hour) {
        game.server->now = [=] { return begin + hour * Hour; };
        sample::alliances(*game.server);
    }
    // Found by its id, since alliance() needs a connected player and he has left.
    EXPECT_EQ(sample::leaderOf(*sample::findAlliance(*game.server, id)), founder);
}

TEST_F(AllianceScreens, HoursAreCountedForAMemberWhoStaysAway) {
    found(false);
    // A time of 0 lies decades back, far more hours than the label can tell. The count stops at
    // 255, the largest number a byte holds.
    for (const auto& [user, member] : sample::folk(*game.server, alliance())) (*member)["seen"] = 0;
    ConsortiaNewMemberFrame::m_pThis->Show(-1, false);
    game.run(0.5f);
    EXPECT_EQ(game.text("ConsortiaNewMemberFrame", "#ListBox[1].CanvasCell1.LabelState"), "255 h ago");
}

// Their hours pass one after the other, also before the eyes of a member who plays.
TEST_F(AllianceScreens, MembersWhomNobodyPlaysComeByEveryDay) {
    constexpr i64 Day = 24 * 3600;
    constexpr int Large = 12;
    sample::admit(*game.server, *sample::findAlliance(*game.server, Large), me().user);
    // Eight days pass in one leap while the player is in the alliance, so the others' visits must
    // be made up for and not wait for him to leave.
    const i64 now = game.server->now() + 8 * Day;
    game.server->now = [now] { return now; };
    const Json::Value& members = (*sample::findAlliance(*game.server, Large))["members"];
    const auto cameBy = [=](const Json::Value& member) { return member["seen"].asInt64() > now - Day; };
    // More than three quarters must have come by in the last day. The division is in whole
    // numbers: of 21 members, 63 / 4 gives 15, so 16 are needed.
    EXPECT_GT(int(std::ranges::count_if(members, cameBy)), int(members.size()) * 3 / 4);
}

namespace {

// Prepares a city with a hall and waits until the main screen offers an alliance. Its tests then
// take the offer, or join another way, and look whether it goes.
struct AllianceRecommendation : testing::Test {
    void SetUp() override {
        constexpr int AWhile = 120;
        buildHall(game);
        game.enterCity();
        // With approval needed, the player would become an applicant and the offer's button would
        // not make him a member.
        for (Json::Value& alliance : sample::alliances(*game.server)) alliance["approves"] = false;
        my<Player_Timers>()->GetTimers().consortiaRecommendation = AWhile;
        ASSERT_TRUE(game.runUntil([&] {
            if (FrameManager::m_pThis->IsShowPop()) FrameManager::m_pThis->PopToMain();  // pop-ups come first
            return isOffered();
        }));
    }
    // False also while the main screen or the offer doesn't exist yet, so it can be asked in each
    // frame of the wait.
    bool isOffered() {
        const D_Control* offer = game.control("MainUIStyle1", "#ConsortiaRecommendCanvs");
        return offer && offer->isVisible();
    }
    static bool isIn() { return GetMainPlayer()->GetConsortiaMySelf()->IsIn(); }
    Game game;
};

}  // namespace

TEST_F(AllianceRecommendation, LeadsIntoOneThatTakesMe) {
    game.tap("MainUIStyle1", "#BtnJoin");
    EXPECT_TRUE(game.runUntil(isIn));
}

TEST_F(AllianceRecommendation, IsGoneThoughTheAnswerNeverComes) {
    // The answer to the join request is lost, yet the server has taken him in. The game must learn
    // this in another way and then withdraw the offer.
    loseForGood(game, 2228, [this] { game.tap("MainUIStyle1", "#BtnJoin"); });
    EXPECT_TRUE(isIn());
    EXPECT_FALSE(isOffered());
}

TEST_F(AllianceRecommendation, IsGoneOnceIAmInOne) {
    // Joins by a request of its own and not by the offer's button, so the offer must go because of
    // the membership, not because of the tap.
    RequestJoinConsortia((*sample::alliances(*game.server).begin())["id"].asInt(), 0);
    ASSERT_TRUE(game.runUntil(isIn));
    EXPECT_FALSE(isOffered());
}

TEST(AllianceInvitation, IsGoneOnceItsAllianceTookMeIn) {
    Game game;
    buildHall(game);
    game.enterCity();
    game.run(0.5f);
    Friend other(game, "Mira");
    const auto isIn = [] { return GetMainPlayer()->GetConsortiaMySelf()->IsIn(); };
    Json::Value& alliance = *sample::alliances(*game.server).begin();
    alliance["approves"] = false;
    alliance["joinPower"] = 0;
    // The friend has to be a member of the alliance before he can invite others to it.
    sample::admit(*game.server, alliance, other.user());
    // The two controls of an invitation: one opens the view of the alliance, the other agrees at
    // once. Both must end in membership and clear the invitation.
    for (const char* way : {"CanvasInvite.CanvasConsortiaInfo", "Agree"}) {
        SCOPED_TRACE(way);
        // Forgets whom the alliance has invited, so that the second round can invite the same
        // player again.
        alliance["invited"] = Json::objectValue;
        other.asks(Filled<MSG_REQUEST_CONSORTIAINVITEPLAYER>({.user = i64(GetUserId())}));
        ASSERT_EQ(my<Player_Invitations>()->GetInvitationNum(), 1);
        FightingInvitationFrame::m_pThis->Show(false);
        game.run(0.5f);
        game.tap("FightingInvitationFrame", std::string("#ListBox[0].CanvasCell1.") + way);
        game.run(0.5f);
        // The first way ends at the view of the alliance, where joining takes one more tap. After
        // Agree he is in already and this is skipped.
        if (!isIn()) game.tap(ConsortiaNewViewFrame::m_pThis->GetControl("CanvasMain.ButtonRequest"));
        game.run(0.5f);
        ASSERT_TRUE(isIn());
        EXPECT_EQ(my<Player_Invitations>()->GetInvitationNum(), 0);
        // From here on the round is undone: he leaves, the wait is lifted in the server's record
        // and in the game's own timer, and the windows close. Otherwise the second way would start
        // with a member or with one who must wait.
        sample::dismiss(*game.server, alliance, game.server->player()->user, sample::Log_Removed);
        game.player().removeMember("allianceWait");
        game.run(0.5f);
        my<Player_Timers>()->GetTimers().consortiaJoin = 0;
        FrameManager::m_pThis->PopToMain();
    }
}
