// The Infinity realm, by touches: teams, searches, fights, finds, and helpers.
#include "Classes/Net/NetCenter/InfinityRealmHandler.h"
#include "Classes/UI/InfinityRealm/InfinityRealmMainFrame.h"

#include "Classes/DBC/StaticDB_InfinityRealm.h"
#include "Classes/Logic/Friends/Player_Invitations.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/InfinityRealm/Player_InfinityRealm.h"
#include "Classes/Net/NetCenter/InvitationHandler.h"
#include "Classes/UI/Friends/FightingInvitationFrame.h"
#include "Classes/UI/Hero/HeroTeamFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmExploreFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmShopFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmTeamInfoFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmUnlockLayerFrame.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "battle/SceneBattleProcessor.h"
#include "localdata/UserSettings.h"
#include "sample/server/Alliance.h"
#include "sample/server/InfinityRealm.h"
#include "sample/server/Invitations.h"
#include "sample/server/MiniGames.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Purse.h"
#include "sample/server/SlowLine.h"
#include "tests/UI/BattlesByTouch.h"
#include "tests/support/Friend.h"
#include "tests/support/Heroes.h"
#include "tests/support/Visitor.h"
#include "uitoolkit/D_EditBox.h"

using sample::Filled;
using sample::Message;

namespace {

// Ok fits more than one window: the tests use the same path in the simple alert and in the frame
// that creates a team.
constexpr const char *Main = "InfinityRealmMainFrame", *Explore = "InfinityRealmExploreFrame",
                     *Alert = "AlertSimpleFrame", *Ok = "CanvasBaseMain.CanvasButtons.ButtonOK";
// 450'000 hours are 18'750 whole days, so this is the start of a day. The tests place themselves
// by offsets from it: 120 seconds lies within a season, 3400 between two.
constexpr i64 Midnight = 450'000 * 3600;
// These ids serve twice: meet() puts them into the server's event, and the tests look up the same
// numbers in the table of events.
enum { Otters = 101, TollKing = 104, Trader = 106, Rival = 108, CardGame = 109 };

Json::Value list(std::initializer_list<int> values) {
    Json::Value all(Json::arrayValue);
    for (int value : values) all.append(value);
    return all;
}

// Replaces the line-up with heroes 1 to 5. The second number of each pair runs 1, 3, 5, 7, 9, so
// no two heroes get the same one.
void chooseHeroes(Json::Value& player) {
    player["realmLineUp"] = Json::Value(Json::arrayValue);
    for (int hero = 1; hero <= 5; ++hero) player["realmLineUp"].append(list({hero, 2 * hero - 1}));
}

// Works on the realm from both ends: touches go through the client's screens, while state(),
// team() and sample::realm act directly on the server. After a direct change the tests call tell()
// or syncTeam() and let the game run briefly, so that the client hears of it before they look at
// the screens again.
struct InfinityRealm : BattlesByTouch {
    void SetUp() override {
        // The lambda reads the member at each call, so a test moves the server's clock by changing
        // `now`. Running the game doesn't move it.
        game.server->now = [this] { return now; };
        // Heroes and line-up are written before enter(), so the client learns of them as it comes
        // in.
        arm(game.player());
        chooseHeroes(game.player());
        ASSERT_NO_FATAL_FAILURE(enter());
    }
    // Both values outlive the fixture. A test that an ASSERT_ ends early would otherwise leave a
    // slow line or skipped fights to the next one.
    void TearDown() override {
        sample::SlowLine::seconds = 0;
        m_bInfinitySkipCheck = false;
    }
    // Moves the server's clock by the full time but runs the game for only 0.3 seconds, enough for
    // the server to act and the client to hear of it.
    void pass(int seconds) {
        now += seconds;
        game.run(0.3f);
    }
    Json::Value& state() { return game.player()["realm"]; }
    sample::Client& client() { return *game.server->player(); }
    // The result is null while the player has no team, so a test needs found() or something like
    // it before it uses *team().
    Json::Value* team() { return sample::realm::teamOf(*game.server, client().user); }
    void agree() { tap(Alert, Ok); }

    // Founds the team on the server, past the screens. With isChoosing set, newcomers become
    // applicants who wait for the leader's word instead of members.
    void found(bool isChoosing = false) {
        ASSERT_EQ(sample::realm::found(client(), "Lamplighters", isChoosing), sample::realm::Done);
        game.run(0.3f);
    }
    // Founds a team only if there is none, so a test may prepare its own first. It ends with the
    // explore screen open, which the taps on Explore need.
    void comeToTheLayer() {
        if (!team()) found();
        InfinityRealmMainFrame::m_pThis->Show();
        game.run(0.5f);
        tap(Main, "#CanvasEntrace.Canvas0");
        ASSERT_TRUE(isShown(Explore));
    }
    // Gives the player an event as if he had just found it. The old event is thrown away first, so
    // foes don't add up when a test calls this twice. In each foe's list the last two numbers
    // start at 0 here; after a fight, index 4 holds what is left of him and index 5 his full
    // measure.
    void meet(int event, std::initializer_list<std::initializer_list<int>> foes = {}) {
        state()["event"] = Json::Value();
        state()["event"]["id"] = event;
        for (const auto& foe : foes) state()["event"]["foes"].append(list(foe));
        sample::realm::tell(client());
        game.run(0.5f);
    }
    // Serves only fights that are shown. A skipped one never leaves the home city, so the first
    // assertion would fail.
    void waitForFight() {
        ASSERT_TRUE(game.enter(State_InfinityRealmBattle));
        ASSERT_TRUE(game.enter(State_HomeCity));
        game.run(3);
    }
    i64 now = Midnight + 120;
    // The pointer is taken once, when the fixture is built. The game belongs to the base class and
    // therefore exists by then.
    Player_InfinityRealm* realm = Player_InfinityRealm::m_pThis;
};

}  // namespace

// ---- teams

TEST_F(InfinityRealm, FromTheLineUpToATeamThatFillsAndSetsOut) {
    game.player().removeMember("realmLineUp");
    sample::realm::tell(client());
    game.run(0.3f);
    InfinityRealmMainFrame::m_pThis->Show();
    game.run(0.5f);
    agree();  // the player has no heroes there yet
    ASSERT_TRUE(isShown("HeroTeamFrame"));
    for (int hero = 1; hero <= 4; ++hero) {
        // A hero is chosen in the list first and then set down by a tap on a cell: heroes 1 to 4
        // go to cells 2, 4, 6 and 8.
        tap("HeroTeamFrame", "ListBoxHero[0].CanvasCell" + std::to_string(hero));
        tap("HeroTeamFrame", "#CellCanvas.Cell" + std::to_string(2 * hero));
    }
    tap("HeroTeamFrame", "BtnSave");
    EXPECT_EQ(game.player()["realmLineUp"].size(), 4u);
    HeroTeamFrame::m_pThis->Close(false);
    game.run(0.5f);

    tap(Main, "#CanvasBottom.BtnTeam");
    ASSERT_TRUE(isShown("InfinityRealmAllTeamFrame"));
    tap("InfinityRealmAllTeamFrame", "#CanvasMain.BtnCreate");
    auto* name = dynamic_cast<D_EditBox*>(game.control("InfinityRealmCreateTeamFrame", "#CanvasMain.Canvas.EditBox"));
    name->SetText(" ");
    tap("InfinityRealmCreateTeamFrame", Ok);
    EXPECT_FALSE(realm->HasTeam()) << "a team has a name";
    // The refusal may have closed the window or left it open, and it is opened again only if it is
    // gone.
    if (!isShown("InfinityRealmCreateTeamFrame")) tap("InfinityRealmAllTeamFrame", "#CanvasMain.BtnCreate");
    name->SetText("Lamplighters");
    tap("InfinityRealmCreateTeamFrame", Ok);
    ASSERT_TRUE(isShown("InfinityRealmTeamInfoFrame"));
    EXPECT_EQ(game.text("InfinityRealmTeamInfoFrame", "#CanvasName.LabelName"), "Lamplighters");
    // Neighbours come as the clock goes on, so the loop gives them up to ten steps of 3 seconds.
    // Three members still leave one place free, and because of it the game asks before it sets
    // out.
    for (int i = 0; i < 10 && realm->GetMembers() < 3; ++i) pass(3);
    EXPECT_EQ(realm->GetMembers(), 3) << "neighbours come";
    InfinityRealmTeamInfoFrame::m_pThis->Close(false);
    game.run(0.5f);

    tap(Main, "#CanvasEntrace.Canvas1");
    EXPECT_FALSE(isShown("InfinityRealmUnlockLayerFrame") && state()["layer"].asInt() > 1);
    InfinityRealmUnlockLayerFrame::m_pThis->Close(false);
    game.run(0.3f);
    tap(Main, "#CanvasEntrace.Canvas0");
    ASSERT_TRUE(isShown(Explore));
    const int before = state()["stamina"].asInt(), cost = realm->GetLayer()->Stamina;
    // Each answer now takes a second, so the button is tapped again while a search may still be
    // under way. If a search cost 10 and he had 100, one would leave 90; two would leave 80, which
    // the strict lower bound rejects.
    sample::SlowLine::seconds = 1;
    tap(Explore, "#CanvasCenter.CanvasExplore.BtnExplore");
    agree();  // sets out although one place is free
    tap(Explore, "#CanvasCenter.CanvasExplore.BtnExplore");
    game.run(4);
    EXPECT_LT(state()["stamina"].asInt(), before);
    EXPECT_GT(state()["stamina"].asInt(), before - 2 * cost) << "he has searched once";
    EXPECT_EQ(realm->GetSeason().event, state()["event"]["id"].asInt());
    EXPECT_TRUE((*team())["hasSetOut"].asBool());
    EXPECT_EQ(sample::realm::leave(client(), ""), sample::realm::OnItsWay);
}

TEST_F(InfinityRealm, NeighboursOfTheAllianceLeaveAPlaceForAFriendInIt) {
    constexpr int HearthAndHome = 2;
    Friend other(game, "Mira");
    for (const std::string& user : {client().user, other.user()})
        sample::admit(*game.server, *sample::findAlliance(*game.server, HearthAndHome), user);
    found();
    // The invitation is made directly on the server. It brings in two neighbours and no more, so
    // the friend from the same alliance still finds the fourth place.
    sample::inviters().at(1)(client(), "");
    EXPECT_EQ((*team())["members"].size(), 3u);
}

TEST_F(InfinityRealm, AlliesWhomNobodyPlaysFightAsNeighboursDo) {
    const std::vector<std::string> allies = sample::alliances(*game.server)["1"]["members"].getMemberNames();
    // The result is dereferenced at once, so alliance 1 needs at least one member who isn't a
    // neighbour. The names are kept in a vector of their own because the iterator points into it.
    const std::string ally =
        *std::ranges::find_if(allies, [&](const std::string& one) { return !sample::isNeighbour(*game.server, one); });
    found();
    sample::inviters().at(1)(client(), ally);
    ASSERT_EQ((*team())["members"].size(), 2u);
    EXPECT_FALSE(sample::realm::lineUpOf(*game.server, ally).heroes.empty());
    // No run follows: the ally's points have to result from the clock alone when they are asked
    // for.
    now += 1200;
    EXPECT_GT(sample::realm::pointsOf(*game.server, ally), 0);
}

TEST_F(InfinityRealm, ALeaderJudgesWhoComes) {
    found(true);
    Friend other(game, "Mira");
    // The last argument claims an invitation. In a team that doesn't choose, the same call makes
    // her a member at once; here it must not get her past the leader.
    sample::realm::join(other.client(), (*team())["id"].asInt(), true);
    EXPECT_EQ((*team())["members"].size(), 1u) << "she only says that she was invited";
    for (int i = 0; i < 10 && (*team())["applicants"].size() < 3; ++i) pass(3);
    ASSERT_GE((*team())["applicants"].size(), 3u);
    EXPECT_TRUE(realm->HasApplicants());
    InfinityRealmTeamInfoFrame::m_pThis->Show();
    game.run(0.5f);
    tap("InfinityRealmTeamInfoFrame", "#ListBtn.BtnApply");
    // The name is copied before the tap, because accepting him changes the list. The leader is
    // members[0], so the newcomer has to appear at index 1.
    const std::string accepted = (*team())["applicants"][0].asString();
    tap("InfinityRealmApplicationListFrame", "#CanvasMain.ListView[0].CanvasCell1.BtnAgree");
    ASSERT_EQ((*team())["members"].size(), 2u);
    EXPECT_EQ((*team())["members"][1], accepted);
    tap("InfinityRealmApplicationListFrame", "#CanvasMain.BtnReject");
    EXPECT_TRUE((*team())["applicants"].empty());
    EXPECT_EQ(realm->GetMembers(), 2);
}

TEST_F(InfinityRealm, WhoHasATeamMeanwhileWaitsForNoLeadersWord) {
    constexpr int Hour = 3600;
    found(true);
    (*team())["next"] = Json::Int64(game.server->now() + Hour);  // no neighbour asks until then
    (*team())["applicants"] = Json::Value(Json::arrayValue);
    Friend other(game, "Mira");
    sample::realm::join(other.client(), (*team())["id"].asInt(), false);
    game.run(0.3f);
    EXPECT_TRUE(realm->HasApplicants());
    // By founding a team of her own she gives up her request, and it has to vanish from the first
    // leader's list without his doing anything.
    sample::realm::found(other.client(), "Millers", false);
    game.run(0.3f);
    EXPECT_FALSE(realm->HasApplicants());
}

TEST_F(InfinityRealm, BetweenTwoSeasonsNoTeamCanBeAsked) {
    // The season closes before its hour is full, and 3400 seconds lies in the gap before the next
    // one. The server is asked directly, so its own clock decides, not what a screen allows.
    now = Midnight + 3400;
    EXPECT_EQ(sample::realm::joinAny(client(), {101, 102}), sample::realm::NotNow);
}

TEST_F(InfinityRealm, WhatIsRefusedCostsNothing) {
    // Sends a request past the screens and compares the server's records before and after it. It
    // also demands that no event is open, so it can't be used after meet().
    const auto ask = [&](MSG_REQUEST_IR_OPERATE request) {
        const Json::Value before = game.player()["realmItems"], stamina = state()["stamina"];
        RequestInfinityRealmOperate(request);
        game.run(0.3f);
        EXPECT_EQ(game.player()["realmItems"], before) << request.operation;
        EXPECT_EQ(state()["stamina"], stamina) << request.operation;
        EXPECT_TRUE(state()["event"].isNull());
    };
    ask({.operation = Realm_Explore});  // without a team
    found();
    ask({.operation = Realm_Found, .name = "Another"});
    ask({.operation = Realm_Join, .team = 101});
    ask({.operation = Realm_Unlock, .amount = 1});
    ask({.operation = Realm_Buy, .goods = 200});
    ask({.operation = Realm_TurnCard, .card = 13});
    ask({.operation = Realm_UseStamina, .amount = 255});
    ask({.operation = Realm_Leave, .user = 9001});
    ask({.operation = Realm_Attack, .user = -1});
    ask({.operation = E_RealmDeed(77)});
    // One point is too little for a search. `since` is set to the present as well, so that no
    // elapsed time can count in his favour.
    state()["stamina"] = 1;
    state()["since"] = Json::Int64(game.server->now());
    ask({.operation = Realm_Explore});
    state()["stamina"] = 100;
    now = Midnight + 3400;  // the season's results are being counted
    ask({.operation = Realm_Explore});
    EXPECT_EQ((*team())["members"][0], client().user);
    now = Midnight + 86400 - 800;  // the day's last minutes
    // The jump to the end of the day passes the ends of seasons, and teams don't outlast a season.
    // Without a new team the search would be refused for lack of one, and the late hour would go
    // untested.
    found();
    ask({.operation = Realm_Explore});
}

// ---- fights

TEST_F(InfinityRealm, FoesKeepTheirWoundsAndFallToSkyFire) {
    // One hero against three strong foes loses but still wounds them. The checks below need foes
    // who are neither unhurt nor all dead.
    game.player()["realmLineUp"].resize(1);
    comeToTheLayer();
    meet(TollKing, {{5, 17, 30, 10, 0, 0}, {4, 47, 30, 10, 0, 0}, {2, 67, 30, 10, 0, 0}});
    const int held = sample::realm::items(client(), sample::realm::KillItem);
    sample::SlowLine::seconds = 1;
    tap(Explore, "#CanvasCenter.CanvasAtk.BtnAtk");
    tap(Explore, "#CanvasCenter.CanvasAtk.BtnAtk");  // the second tap waits for the first tap's answer
    ASSERT_TRUE(game.enter(State_InfinityRealmBattle));
    sample::SlowLine::seconds = 0;
    SceneBattleProcessor* battle = SceneBattleProcessor::Instance();
    i64 standing = 0;
    // The first wait is for the battle to begin, the second for its end. Living foes are counted
    // only while it runs, so `standing` keeps the last count before the end, whatever becomes of
    // the list afterwards.
    ASSERT_TRUE(game.runUntil([&] { return battle->gameState; }));
    ASSERT_TRUE(game.runUntil([&] {
        if (battle->gameState)
            standing = std::ranges::count_if(battle->GetDefendHeroList(),
                                             [](const CBaseObject* foe) { return !foe->GetIsDead(); });
        return !battle->gameState;
    }));
    ASSERT_TRUE(game.enter(State_HomeCity));
    game.run(3);
    const Json::Value foes = state()["event"]["foes"];
    ASSERT_EQ(foes.size(), 3u) << "they are too strong";
    i64 left = 0, most = 0;
    for (const Json::Value& foe : foes) {
        // Each foe who still lives on the server takes one off the client's count. If two stood at
        // the end of the battle and the server also has two, the result is 0; anything else means
        // that the two sides saw different fights.
        standing -= foe[4].asInt() > 0;
        left += foe[4].asInt();
        most += foe[5].asInt();
    }
    EXPECT_EQ(standing, 0) << "the referee has seen the same battle";
    EXPECT_GT(left, 0);
    EXPECT_LT(left, most);
    EXPECT_GT(state()["pause"].asInt64(), 0) << "he rests";
    // The strength is a share of 100: with 150 left of 600 it would be 25. The tolerance of 1
    // leaves room for rounding.
    EXPECT_NEAR(Player_InfinityRealm::StrengthOf(realm->GetSeason().encounter, 100), 100. * double(left) / double(most),
                1);

    const int points = int(realm->GetSeason().points);
    tap(Explore, "#CanvasCenter.CanvasAtk.BtnKill");
    game.run(4);
    // The price of the sky fire comes from the event's own row in the table, so a boss with
    // another SkillNum would cost another amount.
    EXPECT_EQ(sample::realm::items(client(), sample::realm::KillItem),
              held - StaticDB::GetInfinityRealmEventInfo(TollKing)->SkillNum);
    ASSERT_TRUE(isShown("InfinityRealmRewardFrame"));
    EXPECT_EQ(state()["bosses"], 1);
    EXPECT_GT(int(realm->GetSeason().points), points);
    EXPECT_TRUE(state()["event"].isNull());
}

TEST_F(InfinityRealm, AWonFightBringsItsRewardOnceHoweverItIsShown) {
    comeToTheLayer();
    // The same fight is shown the first time and skipped the second. The points are read anew in
    // each round, so each fight must add its reward exactly once.
    for (bool isBrief : {false, true}) {
        m_bInfinitySkipCheck = isBrief;
        meet(Otters, {{5, 1010, 1, 1, 0, 0}});
        const int points = int(realm->GetSeason().points);
        tap(Explore, "#CanvasCenter.CanvasAtk.BtnAtk");
        if (!isBrief) waitForFight();
        game.run(3);
        ASSERT_TRUE(isShown("InfinityRealmRewardFrame"));
        const T_InfinityEvent* event = StaticDB::GetInfinityRealmEventInfo(Otters);
        EXPECT_EQ(int(realm->GetSeason().points), points + event->PersonalPoints);
        tap("InfinityRealmRewardFrame", "#BtnClose");
        EXPECT_FALSE(isShown("InfinityRealmRewardFrame"));
        EXPECT_TRUE(game.control(Explore, "#CanvasCenter.CanvasExplore")->isVisible()) << "he can go on";
    }
}

TEST_F(InfinityRealm, AScreenThatCoversAFightsEndLeavesHimFreeToGo) {
    comeToTheLayer();
    m_bInfinitySkipCheck = true;
    meet(Otters, {{5, 1010, 1, 1, 0, 0}});
    tap(Explore, "#CanvasCenter.CanvasAtk.BtnAtk");
    // The shop has to open while the skipped fight is still under way, so the test first waits
    // until the screen says that it is busy. The reward must then appear although another screen
    // covered this one in between.
    ASSERT_TRUE(game.runUntil([] { return InfinityRealmExploreFrame::m_pThis->IsExploring(); }));
    ShopFrame::m_pThis->Show();
    game.run(0.5f);
    ShopFrame::m_pThis->Close(false);
    game.run(0.5f);
    ASSERT_TRUE(isShown("InfinityRealmRewardFrame"));
    tap("InfinityRealmRewardFrame", "#BtnClose");
    tap(Explore, "#TopLeft.BtnClose");
    EXPECT_FALSE(isShown(Explore));
}

TEST_F(InfinityRealm, WhoeverHasLeftTheLayerIsntCalledBackToHisFight) {
    comeToTheLayer();
    meet(Otters, {{5, 1010, 1, 1, 0, 0}});
    // Two seconds are long enough to close the layer before the answer to the attack arrives. The
    // reward still comes, but the state has to stay in the home city.
    sample::SlowLine::seconds = 2;
    tap(Explore, "#CanvasCenter.CanvasAtk.BtnAtk");
    tap(Explore, "#TopLeft.BtnClose");
    ASSERT_FALSE(isShown(Explore));
    EXPECT_TRUE(game.runUntil([&] { return isShown("InfinityRealmRewardFrame"); }));
    EXPECT_EQ(GameLogic::m_pThis->GetState(), State_HomeCity);
}

TEST_F(InfinityRealm, WhoeverHelpsFromAnotherLayerIsThanked) {
    Friend other(game, "Mira");
    arm(game.server->player(other.user()));
    chooseHeroes(game.server->player(other.user()));
    sample::realm::tell(other.client());
    ASSERT_EQ(sample::realm::found(client(), "Lamplighters", false), sample::realm::Done);
    ASSERT_EQ(sample::realm::join(other.client(), (*team())["id"].asInt(), true), sample::realm::Done);
    game.run(0.5f);  // the player has heard of the team
    comeToTheLayer();
    meet(Otters, {{5, 1010, 1, 1, 0, 0}});
    Json::Value& hers = game.server->player(other.user())["realm"];
    // The request names her as the one to be helped. On the same layer it must count for nothing,
    // so `thanks` isn't even created.
    RequestInfinityRealmOperate({.operation = Realm_Attack, .user = std::stoll(other.user())});
    game.run(0.5f);
    EXPECT_TRUE(hers["thanks"].isNull()) << "both are on the same layer";
    // Help is possible from another layer once the team has set out. Both facts are written on the
    // server, and syncTeam() passes them on, because the button below works with what the client
    // knows.
    hers["layer"] = 2;
    (*team())["hasSetOut"] = true;
    sample::realm::syncTeam(*game.server, client().user);
    game.run(0.5f);
    m_bInfinitySkipCheck = true;
    tap(Explore, "#CanvasBottom.BtnFormation");
    tap("InfinityRealmTeamInfoFrame", "#CanvasMember1.CanvasInfo.BtnHelp");
    game.run(3);
    EXPECT_EQ(hers["thanks"], 1);
    EXPECT_EQ(hers["helps"]["used"], 1);
    EXPECT_TRUE(state()["event"].isNull()) << "it is beaten";
    // She collects the reward herself: the one thanks becomes HelpPoints in her game and goes back
    // to 0.
    other.asks(Filled<MSG_REQUEST_INFINITYREALMOPERATE>({.operation = Realm_TakeHelpReward}));
    EXPECT_EQ(hers["thanks"], 0);
    EXPECT_EQ(sample::MiniGame(other.client(), sample::realm::Game).points(),
              StaticDB::GetInfinityRealmConfig().HelpPoints);
}

TEST_F(InfinityRealm, PlayersOfOtherTeamsFightAndAreRemembered) {
    Friend other(game, "Mira");
    Json::Value& hers = game.server->player(other.user());
    // The friend gets a single weak hero, so that the player is sure to win.
    arm(hers, {1}, 0);
    hers["realmLineUp"].append(list({1, 5}));
    ASSERT_EQ(sample::realm::found(other.client(), "The Others", false), sample::realm::Done);
    comeToTheLayer();
    EXPECT_EQ(sample::realm::rivalsOf(client()).front(), other.user()) << "players before neighbours";
    meet(Rival);
    // meet() has already told the client of an event without a rival, so the rival is added
    // afterwards and the client told again. She gets an event of her own too, so that the test can
    // see her lose it.
    state()["event"]["rival"] = other.user();
    hers["realm"]["event"]["id"] = Otters;
    sample::realm::tell(client());
    game.run(0.5f);
    EXPECT_EQ(game.text(Explore, "#CanvasEntrace.CanvasPvp.CanvasInfo.LabelName"), "Mira");
    tap(Explore, "#CanvasCenter.CanvasAtk.BtnAtk");
    ASSERT_NO_FATAL_FAILURE(waitForFight());
    EXPECT_TRUE(hers["realm"]["event"].isNull()) << "she is driven off";
    // It is her team that remembers the attacker, so the entry is looked for there and not in her
    // own record.
    const Json::Value& enemies = (*sample::realm::teamOf(*game.server, other.user()))["enemies"];
    ASSERT_EQ(enemies.size(), 1u);
    EXPECT_EQ(enemies[0][0], client().user);
    EXPECT_FALSE(enemies[0][2].asBool());
    // Before the fight she stood first in this list, so her absence now comes from the fight.
    const std::vector<std::string> rivals = sample::realm::rivalsOf(client());
    EXPECT_EQ(std::ranges::count(rivals, other.user()), 0) << "she is left alone for a while";
}

TEST_F(InfinityRealm, WhoeverIsDrivenOffIsToldAtOnce) {
    Friend other(game, "Mira");
    Json::Value& hers = game.server->player(other.user());
    arm(hers);
    chooseHeroes(hers);
    ASSERT_EQ(sample::realm::found(other.client(), "The Others", false), sample::realm::Done);
    // The roles are turned round: the player keeps one weak hero, and the friend attacks with a
    // full line-up.
    game.player()["realmLineUp"].resize(1);
    arm(game.player(), {1}, 0);
    comeToTheLayer();
    meet(Otters, {{5, 1010, 1, 1, 0, 0}});
    // meet() serves only the player himself, so her event is filled in by hand, with him as the
    // rival.
    Json::Value& event = sample::realm::own(other.client())["event"];
    event["id"] = Rival;
    event["rival"] = client().user;
    MSG_RESP_IR_OPERATE answer{};
    ASSERT_EQ(sample::realm::attack(other.client(), "", false, answer), sample::realm::Done);
    ASSERT_TRUE(state()["event"].isNull()) << "she is stronger";
    game.run(0.5f);
    EXPECT_TRUE(isShown(Alert));
    EXPECT_TRUE(game.control(Explore, "#CanvasCenter.CanvasExplore")->isVisible());
}

// ---- finds

TEST_F(InfinityRealm, AGameOfCardsPaysOnceAfterASlowAnswer) {
    comeToTheLayer();
    meet(CardGame);
    tap(Explore, "#CanvasCenter.CanvasSurvey.BtnSurvey");
    ASSERT_TRUE(isShown("InfinityRealmMiniGameFrame"));
    game.requests();
    // Turns one card after another. The game of cards can end before all twelve are turned, so the
    // loop stops as soon as the window or the event is gone.
    for (int card = 0; card < 12 && isShown("InfinityRealmMiniGameFrame"); ++card) {
        if (state()["event"].isNull()) break;
        tap("InfinityRealmMiniGameFrame", "#CanvasCard.Card" + std::to_string(card));
    }
    ASSERT_TRUE(game.runUntil([&] { return !isShown("InfinityRealmMiniGameFrame"); }));
    game.run(0.5f);
    EXPECT_TRUE(state()["event"].isNull());
    const int points = sample::MiniGame(client(), sample::realm::Game).points();
    EXPECT_GE(points, StaticDB::GetInfinityRealmEventInfo(CardGame)->PersonalPoints);
    // The event is already over, so asking once more must not change the points.
    RequestInfinityRealmOperate({.operation = Realm_Survey});
    game.run(0.5f);
    EXPECT_EQ(sample::MiniGame(client(), sample::realm::Game).points(), points);
}

TEST_F(InfinityRealm, AGameOfCardsEndsThoughTheLastAnswerWasLost) {
    comeToTheLayer();
    meet(CardGame);
    tap(Explore, "#CanvasCenter.CanvasSurvey.BtnSurvey");
    // Three cards get the same value on the server, which decides the game, while the client still
    // knows nothing of them. From tell() alone it has to see that the game is over, close the
    // window and let the event end.
    for (Json::ArrayIndex card : {0, 5, 7}) state()["cards"][card] = 2;
    sample::realm::tell(client());  // as when the player comes back
    EXPECT_TRUE(game.runUntil([&] { return !isShown("InfinityRealmMiniGameFrame"); }));
    EXPECT_TRUE(state()["event"].isNull());
}

TEST_F(InfinityRealm, TheTraderTakesWhatHeShows) {
    comeToTheLayer();
    meet(Trader);
    tap(Explore, "#CanvasCenter.CanvasSurvey.BtnSurvey");
    game.run(0.5f);
    ASSERT_TRUE(isShown("InfinityRealmShopFrame"));
    const RealmGoods goods = realm->GetSeason().offers[0];
    const T_InfinityRealmShop* offer = StaticDB::GetInfinityRealShopItem(goods.id);
    ASSERT_TRUE(offer);
    const auto [kind, price] = offer->Value;
    // He is given the price before his purse is read, so he can pay and `before` already contains
    // it.
    ASSERT_TRUE(sample::give(client(), sample::Goods{kind, 0, price}));
    game.run(0.5f);
    // The offer's kind chooses the purse to check: 10 is paid in credit, any other kind here in
    // diamonds.
    const sample::E_Kind purse = kind == 10 ? sample::Credit : sample::Diamonds;
    const i64 before = sample::amount(client(), purse);
    tap("InfinityRealmShopFrame", "#ListBox[0].CanvasCell1");
    sample::SlowLine::seconds = 1;
    tap("InfinityRealmShopItemInfoFrame", "#CanvasPopNew.ComfirmBtn");
    // The payment alert doesn't appear for every purchase, so it is confirmed only when it is
    // there.
    if (isShown("PayAlertFrame")) tap("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas");
    game.run(2);
    EXPECT_EQ(sample::amount(client(), purse), before - price);
    EXPECT_EQ(realm->GetSeason().offers[0].bought, 1);
    // Requests count the goods from 1, so this asks for offers[0] again, past the screen.
    RequestInfinityRealmOperate({.operation = Realm_Buy, .goods = 1});
    game.run(2);
    EXPECT_EQ(sample::amount(client(), purse), before - price) << "it is sold out";
}

// ---- the season

TEST_F(InfinityRealm, PlacesArePaidOnceWhoeverIsThereAtTheEnd) {
    comeToTheLayer();
    state()["points"] = 5000;
    sample::MiniGame(client(), sample::realm::Game).gain(900);
    const size_t letters = game.player()["letters"].size();
    // At 3300 seconds the season closes and the first letters arrive. The next steps lead to 3902
    // and 3904 seconds, into the new season, where at most two more may follow; a third would mean
    // that something was paid twice.
    now = Midnight + 3300;
    game.run(1);
    pass(2);
    const size_t after = game.player()["letters"].size();
    EXPECT_GT(after, letters);
    pass(600);
    pass(2);
    EXPECT_LE(game.player()["letters"].size(), after + 2)
        << "his own place, and what his pass still had; the team's place is paid";
    EXPECT_FALSE(realm->HasTeam()) << "teams are new";
    EXPECT_EQ(realm->GetSeason().points, 0u);
}

TEST_F(InfinityRealm, ATeamsPlaceIsPaidToWhoeverComesBackLater) {
    found();
    state()["points"] = 5000;
    const size_t letters = game.player()["letters"].size();
    // The clock jumps past the end of the season without a run in between, so the letter can only
    // come from the tell() that follows.
    now = Midnight + 3700;
    sample::realm::tell(client());  // the player was away at the season's end
    EXPECT_GT(game.player()["letters"].size(), letters);
}

// ---- two games

namespace {

// This is the second player's whole part: he waits for an invitation, follows it, and then waits
// until he sees member 1001 on layer 2. The test sets that layer only after he has joined, so the
// two sides wait for each other in turn.
void followIntoTheRealm(Game& game) {
    game.enterCity();
    Player_Invitations* invitations = my<Player_Invitations>();
    ASSERT_TRUE(game.runUntil([&] { return !invitations->GetRoomInvitations().empty(); }));
    ASSERT_TRUE(FightingInvitationFrame::JoinRealm(invitations->GetRoomInvitations()[0]));
    Player_InfinityRealm* realm = Player_InfinityRealm::m_pThis;
    ASSERT_TRUE(game.runUntil([&] { return realm->HasTeam(); }));
    ASSERT_TRUE(game.runUntil([&] {
        const auto& members = realm->GetSeason().team.members;
        return std::ranges::any_of(members, [](const auto& one) { return one.user == 1001 && one.layer == 2; });
    })) << "he sees where the other one is";
}
struct Follower {
    Visitor visitor{followIntoTheRealm};  // its process has to start before the test's own game
};
// The order of the bases matters: bases are built from left to right, so the visitor exists before
// InfinityRealm and the game it brings.
struct TogetherInTheRealm : Follower, InfinityRealm {};

}  // namespace

TEST_F(TogetherInTheRealm, AnInvitationIsFollowedAndBothSeeEachOther) {
    std::string other;
    // The second account is made ready before its player arrives, and its user id comes back
    // through `other`. The visitor is let in only when the heroes and the team are there.
    Json::Value& friendly = game.server->account("device-2", &other);
    arm(friendly);
    chooseHeroes(friendly);
    found();
    visitor.come(game);
    ASSERT_TRUE(game.runUntil([&] { return game.server->online(other); }));
    int frames = 0;
    ASSERT_TRUE(game.runUntil([&] {  // the invited player hears it only in the home city
        // The condition runs once per frame, and the invitation goes out at frames 0, 100, 200 and
        // so on, so one that came too early is made good by a later one.
        if (frames++ % 100 == 0) my<Player_Invitations>()->InviteTeamDungeon(std::stoll(other), Room_InfinityRealm);
        return sample::realm::teamOf(*game.server, other);
    }));
    // This is the layer that the visitor is waiting for. Without syncTeam() he might not hear of
    // it and would not finish.
    state()["layer"] = 2;
    sample::realm::syncTeam(*game.server, client().user);
    EXPECT_TRUE(game.runUntil([&] { return visitor.hasLeft(); }));
}
