// The Domain, the city that an alliance builds: who comes and goes, what members see of each other's deeds, what it
// costs, and how its battles end.
#include "sample/server/AllianceCity.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Consortia.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Alliance/Player_Consortia.h"
#include "Classes/Logic/Alliance/Player_Domain.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/City/Player_BuildingRules.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Payment/PayInfo.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/scene/ConsortiaScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/Net/NetCenter/DomainHandler.h"
#include "Classes/UI/Alliance/ConsortiaNewMainFrame.h"
#include "Classes/UI/Alliance/ConsortiaResearchFrame.h"
#include "Classes/UI/Alliance/ConsortiaShopFrame.h"
#include "Classes/UI/AllianceCity/CD_BuildingFrame.h"
#include "Classes/UI/AllianceCity/CD_GuildDefendBattleFrame.h"
#include "Classes/UI/AllianceCity/CD_GuildDefendFrame.h"
#include "Classes/UI/AllianceCity/CD_HeroFrame.h"
#include "Classes/UI/AllianceCity/CD_HeroRecruitFrame.h"
#include "Classes/UI/AllianceCity/CD_HeroSiteFrame.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Guide/GuideFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "battle/SceneBattleProcessor.h"
#include "map/ModifyableMap.h"
#include "sample/server/Purse.h"
#include "tests/support/Line.h"
#include "uitoolkit/D_Canvas.h"

using sample::Filled;
using sample::Message;

namespace {

// Base ids of buildings in the Domain. The sample server speaks of kinds instead, and a kind is
// the base id less 220: the nest, 227, goes to buildInCity as 7.
enum E_Base : u16 { Hall = 221, Post = 224, Inn = 226, Nest = 227 };
// Rowan and Tamlin are base ids of heroes. Treasure is the wealth that SetUp gives the alliance,
// so tests read what was spent as Treasure - wealth(). That sum breaks if a test changes the
// wealth in some other way first.
constexpr int Rowan = 601, Tamlin = 621, Treasure = 50'000;

// Each test starts with the player leading a new alliance that owns Treasure. A test then acts in
// three ways: taps on the game's screens, requests handed straight to the server by ask(), and
// sample:: functions that stand for deeds of other members. alliance() and built() read the
// server's records, while city is what the client knows. The two agree only after game.run() has
// let the messages through, so most checks on city or on a screen need a run before them.
struct AllianceDomain : testing::Test {
    void SetUp() override {
        game.enterCity();
        own().player()["money"] = 1'000'000;
        // The request goes to the server's handler and not through a screen. Its answer reaches
        // the client later, so the next line waits for the membership.
        ask(Message(2204, 310).text(16, 31, "Lamp Lighters").text(48, 255, "Hello").set<u8>(308, 1));
        ASSERT_TRUE(game.runUntil([] { return GetConsortiaPlayer()->IsMember(); }));
        // Writing into the server's record tells the client nothing. tellAlliance sends the new
        // wealth, and the short run lets it arrive.
        alliance()["wealth"] = Treasure;
        sample::tellAlliance(own());
        game.run(0.2f);
    }
    // GoToDomain only starts the journey, so the wait for IsLoaded is needed before the building
    // list is used. A failed ASSERT leaves just this method, so callers wrap it in
    // ASSERT_NO_FATAL_FAILURE to stop their own test too.
    void enter() {
        city->GoToDomain(city->GetConsortiaMySelf());
        ASSERT_TRUE(game.runUntil([this] { return city->IsLoaded(); }));
        game.run(1);
    }
    // Makes another member the leader.
    void handOver() {
        // Takes the first of the alliance's folk, so there has to be at least one. Afterwards the
        // player is an ordinary member, and the server refuses his requests to recruit.
        sample::lead(*game.server, alliance(), sample::folk(*game.server, alliance()).front().first);
        game.run(0.2f);
    }
    // The request names a hero by the Mark from the static table, not by base id. Nothing is
    // checked here, because some tests expect a refusal. Heroes get ids in the order of
    // recruiting: the first is 1, the second 2, and the tests rely on that.
    void recruit(int base) {
        ask(Filled<MSG_REQUEST_GUILDHEROCHANGE>({.mark = u16(StaticDB::GetHeroInfo(u16(base))->Mark)}));
        game.run(0.2f);
    }
    // Gives the hero experience. Missing stars may stop the hero's level.
    void raise(int hero, int exp) {
        // The experience is written behind the server's back, and the gift of one skill point
        // after it makes the server work out the level and tell the client. The hero must have
        // been recruited, since the pointer is used unchecked.
        sample::findCityHero(built(), hero)->operator[]("exp") = exp;
        ASSERT_TRUE(sample::helpCityHero(*game.server, alliance(), hero, sample::GiftOfSkill, 1));
        game.run(0.2f);
    }

    sample::Client& own() { return *game.server->player(); }
    // Runs the server's handler at once, as if the client had sent the request, and so passes by
    // the checks of the screens. The server's records can be read right after it; the client needs
    // a run first. The handlers come from the common table, not from those that a test has
    // replaced on game.server.
    void ask(const Message& request) { sample::answers().at(request.id())(own(), request); }
    // Looked up anew at each call, and usable only while the player belongs to an alliance. After
    // he is dismissed there is nothing to dereference.
    Json::Value& alliance() { return *sample::allianceOf(own()); }
    // The server lays out a city when the alliance has none. Tests use this: they remove "city",
    // and the next call gives a fresh one. References into the old record must not be kept across
    // such a removal.
    Json::Value& built() { return sample::allianceCity(*game.server, alliance()); }
    int wealth() { return alliance()["wealth"].asInt(); }
    bool isShown(const std::string& screen) { return std::ranges::count(game.screens(), screen); }

    // Has to be declared before city. Members are initialized in this order, and the game must
    // exist before its alliance player is fetched.
    Game game;
    ConsortiaPlayer* city = GetConsortiaPlayer();
};

}  // namespace

TEST_F(AllianceDomain, IsEnteredAndLeft) {
    // Each way starts inside the Domain and has to end in the home city with the Domain's screens
    // and buildings gone.
    const std::pair<const char*, std::function<void()>> ways[] = {
        {"by the button", [this] { game.tap("CD_MainFrame", "HomeBtn"); }},
        {"after a lost connection",
         [this] {
             // Losing the connection doesn't move the player by itself. The alert has to appear
             // first, and confirming it leads home.
             game.server->disconnect();
             ASSERT_TRUE(game.runUntil([] { return AlertFrame::m_pThis->IsShown(Alert_Disconnected); }));
             game.tap("AlertFrame", "CanvasMain.SubMitCanvas");
         }},
        {"when he is removed, whatever he looks at", [this] {
             // The shop is opened first, so that the removal meets a player with another screen
             // before him. This way has to stay last: it ends the membership, and enter() couldn't
             // succeed after it.
             ConsortiaShopFrame::m_pThis->Show(false);
             game.run(0.3f);
             handOver();
             sample::dismiss(*game.server, alliance(), own().user, sample::Log_Removed);
         }}};
    for (const auto& [way, leave] : ways) {
        ASSERT_NO_FATAL_FAILURE(enter()) << way;
        EXPECT_EQ(Game::state(), State_AllianceDomain);
        EXPECT_TRUE(isShown("CD_MainFrame"));
        leave();
        ASSERT_TRUE(game.enter(State_HomeCity)) << way;
        game.run(0.5f);
        EXPECT_FALSE(isShown("CD_MainFrame")) << way;
        EXPECT_TRUE(isShown("GameFrame")) << way;
        EXPECT_TRUE(city->GetBuildingList().empty()) << way;
    }
}

TEST_F(AllianceDomain, OfALargeAllianceHasRoomForEachBuildingFromTheFirst) {
    // The level is set before the old city is removed, so that the next layout is made for level
    // 4. A city laid out earlier would keep its former buildings.
    alliance()["level"] = 4;
    alliance().removeMember("city");
    enter();
    EXPECT_GT(city->GetBuildingList().size(), 20u);
    for (const auto& [id, building] : city->GetBuildingList())
        EXPECT_TRUE(building->node) << building->baseId << " at " << building->x << ", " << building->y;
}

TEST_F(AllianceDomain, WaitsForABattleThatIsOnItsWay) {
    // While the server is silent, both the attack and the journey to the Domain remain unanswered,
    // the attack having been asked for first. Once it speaks again, the battle has to win.
    game.server->isSilent = true;
    my<Player_Attack>()->AttackPlayer(9001, Entrance_None, false);
    game.run(0.2f);
    city->GoToDomain(city->GetConsortiaMySelf());
    game.run(0.2f);
    game.server->isSilent = false;
    ASSERT_TRUE(game.enter(State_AttackCity));
    // One more second gives a late journey to the Domain the chance to push the battle aside,
    // which it must not do.
    game.run(1);
    EXPECT_TRUE(isShown("BattleFrame"));
}

TEST_F(AllianceDomain, WaitsUntilItsBuildingsAreTold) {
    // The list of buildings is asked for, but this handler swallows the request. The Domain must
    // stay unloaded rather than appear empty.
    game.server->answer(3501, [](sample::Client&, const Message&) {});
    city->GoToDomain(city->GetConsortiaMySelf());
    game.run(3);
    EXPECT_FALSE(city->IsLoaded());
    // ask() uses the common table of handlers, so the replaced one above doesn't stop it, and the
    // list goes out at last.
    ask(Message(3501, 24));
    EXPECT_TRUE(game.runUntil([this] { return city->IsLoaded(); }));
    EXPECT_EQ(city->GetBuildingList().size(), built()["buildings"].size());
}

// ---- what members see of each other's deeds

TEST_F(AllianceDomain, ShowsWhatItsLeaderBuilds) {
    // Somebody else leads now, so the client merely watches. Whatever it shows below has come from
    // the server's announcements.
    handOver();
    ASSERT_NO_FATAL_FAILURE(enter());
    const Building* hall = city->GetBuildingByBaseId(Hall);
    const auto* next = StaticDB::GetBuildLvlInfo(Hall, u8(hall->level + 1));
    ASSERT_TRUE(hall && next);
    ASSERT_TRUE(sample::upgradeInCity(*game.server, alliance(), hall->id));
    game.run(0.5f);
    EXPECT_FALSE(hall->idle);
    // The price is taken when the work starts, not when it ends. It is the price of the level that
    // is being built, hence next and not the present level.
    EXPECT_EQ(wealth(), Treasure - next->Upgrade_Gold);
    // Groups of three digits are parted by a space. 50 000 less the 1 000 for the hall gives this
    // text.
    EXPECT_EQ(game.text("CD_MainFrame", "AttrCanvs.WealthCanvs.Label"), "49 000");

    const size_t before = city->GetBuildingList().size();
    // One work at a time: with the hall under way, the nest is refused, although the treasure
    // would still hold 49 000.
    EXPECT_FALSE(sample::upgradeInCity(*game.server, alliance(), city->GetBuildingByBaseId(Nest)->id))
        << "the builders are busy";
    // run() counts in seconds. The three extra ones leave time for the server to finish the work
    // and for the news to arrive.
    game.run(float(next->Upgrade_Time) + 3);
    EXPECT_TRUE(hall->idle);
    EXPECT_EQ(hall->level, next->Lvl);
    EXPECT_FALSE(sample::buildInCity(*game.server, alliance(), Nest - 220, hall->x, hall->y))
        << "something stands there";
    ASSERT_TRUE(sample::buildInCity(*game.server, alliance(), Nest - 220, 10, 10));
    game.run(0.5f);
    ASSERT_EQ(city->GetBuildingList().size(), before + 1);
    // The list is ordered by building id, and the newest building has the highest id, so it is the
    // last entry.
    const Building* nest = city->GetBuildingList().rbegin()->second;
    EXPECT_EQ(nest->level, 0) << "it has to be built first";
    // The level goes from 0 to 1 when the building time is over, not when the building is placed.
    game.run(63);
    EXPECT_EQ(nest->level, 1);
}

// Another member moves or raises a wall while the leader holds a whole line of walls.
TEST_F(AllianceDomain, WallsThatSomebodyElseMovesOrRaisesLeaveALine) {
    ASSERT_NO_FATAL_FAILURE(enter());
    auto* scene = SceneManager::GetInstance()->GetConsortiaScene(ConsortiaScene::Map);
    std::vector<Building*> walls;
    for (const auto& [id, building] : city->GetBuildingList())
        if (building->IsOf(BuildingType_Defence, Defence_Wall)) walls.push_back(building);
    // Three are needed at least: walls[1] is the one that changes, and walls[2] is the one that
    // the leader touches.
    ASSERT_GE(walls.size(), 3u);
    Building* wall = walls[1];
    const int x = wall->x + 8, level = wall->level;
    // Touches one wall, then extends the selection to the whole line. The size check proves that
    // all walls in the vector are held; without it, the test could pass with the changed wall
    // never in the selection.
    const auto select = [&] {
        scene->MapTouched(0, 0, 0, walls[2]->node);
        scene->SelectAllWall();
        game.run(0.3f);
        ASSERT_EQ(scene->GetWallArray().size(), walls.size());
    };
    ASSERT_NO_FATAL_FAILURE(select());
    Json::Value& known = *sample::findCityBuilding(built(), wall->id);
    // The server's record is changed first and then announced, as when another member moves the
    // wall. The leader's client hears of it while it still holds the line.
    known["x"] = x;
    sample::announceBuilding(*game.server, alliance(), known, Domain_Moved);
    game.run(0.3f);
    // Letting go puts the held walls down again. The moved wall must have left the selection by
    // then, or it would be carried back to its old cell. Both the data and the node on the map are
    // checked, because either could be wrong alone.
    scene->NodeMoveEnd(false);
    game.run(0.3f);
    EXPECT_EQ(wall->x, x);
    EXPECT_EQ(wall->node->cellX, x);

    // The moved wall stands 8 cells off and can't be selected with the rest. After the first two
    // entries are dropped, walls[1] is the former walls[3].
    walls.erase(walls.begin(), walls.begin() + 2);  // the other walls still stand in one line
    ASSERT_NO_FATAL_FAILURE(select());
    // This message is put together by hand and given to the client alone, so the server's record
    // keeps the old level. It reports an upgrade of walls[1] while the line is held.
    Message raised(3536, 744);
    raised.set<i64>(8, 9001).set<u8>(20, 1).set<u8>(21, Domain_Upgraded).set<u16>(24, u16(walls[1]->id));
    game.receive(raised);
    scene->NodeMoveEnd(false);
    game.run(0.3f);
    // The level was read from another wall. The comparison works because the walls all start at
    // the same level.
    EXPECT_EQ(walls[1]->level, level + 1);
    // Holding a wall must not cost it its place: after the release, the map has to find this very
    // node at the wall's cell.
    EXPECT_EQ(scene->GetMap()->GetNodeByCell(0, walls[1]->x, walls[1]->y), walls[1]->node);
}

TEST_F(AllianceDomain, ShowsWhatOthersGiveItsHeroes) {
    recruit(Rowan);
    ASSERT_NO_FATAL_FAILURE(enter());
    CD_HeroFrame::m_pThis->ShowHeroInfo(1, CDHERO_INFO_SKILL);
    game.run(1);
    const std::string label = "HeroInfoCanvs.BaseInfoCanvs.ExpCanvs.ExpNumLabel";
    EXPECT_EQ(game.text("CD_HeroFrame", label), "0/40");
    // The numbers run like this: 30 gives 30/40. Another 20 makes 50, of which 40 are used up for
    // level 2, so 10 remain towards the 120 of the next level.
    ASSERT_TRUE(sample::helpCityHero(*game.server, alliance(), 1, sample::GiftOfExp, 30));
    game.run(0.3f);
    EXPECT_EQ(game.text("CD_HeroFrame", label), "30/40");
    ASSERT_TRUE(sample::helpCityHero(*game.server, alliance(), 1, sample::GiftOfExp, 20));
    game.run(0.3f);
    EXPECT_EQ(city->GetHeroById(1)->level, 2);
    EXPECT_EQ(game.text("CD_HeroFrame", label), "10/120");
}

TEST_F(AllianceDomain, GoesThroughItsHeroesAsTheListShowedThem) {
    recruit(Rowan);
    recruit(Tamlin);
    ASSERT_NO_FATAL_FAILURE(enter());
    // The list is shown first, because its order at that moment decides which hero comes before
    // and after the one on view.
    CD_HeroFrame::m_pThis->Show(CDHERO_TAB_LIST);
    CD_HeroFrame::m_pThis->ShowHeroInfo(2, CDHERO_INFO_SKILL);
    game.run(0.3f);
    // 50 experience lifts the second hero above the first. If the arrows followed a new order by
    // level, he would now be first and have a next hero. He has to remain the last, with a hero
    // before him and none after.
    ASSERT_TRUE(sample::helpCityHero(*game.server, alliance(), 2, sample::GiftOfExp, 50));
    game.run(0.3f);
    ASSERT_GT(city->GetHeroById(2)->level, city->GetHeroById(1)->level);
    EXPECT_TRUE(game.control("CD_HeroFrame", "HeroInfoCanvs.LeftCanvs.PreImg")->isVisible());
    EXPECT_FALSE(game.control("CD_HeroFrame", "HeroInfoCanvs.LeftCanvs.NextImg")->isVisible());
}

// ---- what the leader does, and what it costs

TEST_F(AllianceDomain, TakesWhatItShowsForItsWorks) {
    ASSERT_NO_FATAL_FAILURE(enter());
    const Building* hall = city->GetBuildingByBaseId(Hall);
    const int level = hall->level;
    CD_BuildingFrame::m_pThis->Show(city->GetBuildingByBaseId(Hall), true);
    game.run(1);
    // The price is read from the client's rules before the tap. Once the work is under way, the
    // level may change and with it the answer.
    const int price = my<Player_BuildingRules>()->GetPayInfoBuilding(Hall, u8(level + 1)).amount;
    game.tap("CD_BuildingFrame", "CanvasMain.CanvasUp.BtnUp");
    game.run(1);
    // The question about the price may or may not come, depending on what the player has chosen.
    // The test goes on in both cases.
    if (isShown("PayAlertFrame")) game.tap("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas");
    game.run(1);
    EXPECT_FALSE(hall->idle);
    EXPECT_EQ(Treasure - wealth(), price);

    // Both values have to be read before the request: finishing the work takes away the remaining
    // time that the price is reckoned from.
    const int before = wealth(), faster = my<Player_Wealth>()->BuildingTimeExchange(city->GetBuildingByBaseId(Hall));
    ask(Filled<MSG_REQUEST_DOMAINSPEEDBUILDING>({.building = hall->id}));
    game.run(0.5f);
    EXPECT_EQ(hall->level, level + 1);
    // The price depends on the time left, which client and server may read a moment apart. A
    // difference of one is therefore allowed.
    EXPECT_NEAR(before - wealth(), faster, 1);
}

// It has the members' places and the bonuses of its hall's level. People whom nobody plays leave the last places.
TEST_F(AllianceDomain, GrowsWithItsHall) {
    // ForPlayers is the number of places that the server's own people leave free.
    constexpr int Hours = 24, Days = 3, ForPlayers = 5;
    const auto hall = std::ranges::find(built()["buildings"], Json::Value(sample::CityHall),
                                        [](const Json::Value& building) { return building["kind"]; });
    // A reference, not a copy: the client updates this record as messages arrive, so
    // told.memberMax is read anew below, while before keeps the old value.
    const MSG_RESP_CONSORTIAMYSELF& told = *GetMainPlayer()->GetConsortiaMySelf();
    const int before = told.memberMax;
    ASSERT_TRUE(sample::upgradeInCity(*game.server, alliance(), (*hall)["id"].asInt()));
    for (int day = 0; day < Days; ++day) {
        // The clock is moved on by one day at a time, with a short run between, so that the server
        // gets to act on each day. The lambda holds a fixed moment, so the server's time stands
        // still until the next step.
        const i64 later = game.server->now() + Hours * 3600;
        game.server->now = [=] { return later; };
        game.run(0.3f);
    }
    EXPECT_EQ(told.memberMax, before + 5);
    // Five places are added and five are left free, so the alliance ends with as many members as
    // it had places before.
    EXPECT_EQ(alliance()["members"].size(), Json::ArrayIndex(told.memberMax - ForPlayers));
}

TEST_F(AllianceDomain, AsksAboutEachBuildingUntilTheLeaderTicksItAway) {
    ASSERT_NO_FATAL_FAILURE(enter());
    // Asks to build a nest and returns whether the player was asked to confirm it.
    const auto build = [this](int x) {
        PayAlertFrame::m_pThis->DoPay(Pay_ConsortiaWealth, 100, PayAlert_CreateBuilding, {Nest, 60, x, 10});
        game.run(0.2f);
        return isShown("PayAlertFrame");
    };
    // The first round confirms without ticking the box, and the second round proves that the
    // question comes again. It then ticks the box, after which neither of the two calls below may
    // ask.
    for (const bool ticks : {false, true}) {
        ASSERT_TRUE(build(10));
        if (ticks) game.tap("PayAlertFrame", "CanvasMain.CanvasCheckBox.CheckCanvs");
        game.tap("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas");
        game.run(0.2f);
    }
    EXPECT_FALSE(build(20));
    EXPECT_FALSE(build(20));
}

TEST_F(AllianceDomain, WallsAreBuiltAsFastAsTheLeaderTaps) {
    constexpr u16 Wall = 228;
    ASSERT_NO_FATAL_FAILURE(enter());
    // Without this, the question about the price would come between the taps.
    my<Player_Domain>()->BuildWithoutAsking();
    auto* scene = SceneManager::GetInstance()->GetConsortiaScene(ConsortiaScene::Map);
    const size_t before = city->GetBuildingList().size();
    ASSERT_TRUE(scene->TestAddBuilding(Wall, 0, 10, 10));
    for (size_t built = 1; built <= 3; ++built) {
        // The button is fetched anew in each round, since it belongs to the wall on offer, and
        // that one changes with each tap.
        ASSERT_TRUE(scene->GetConfirmButton()) << "the next one is offered at once";
        scene->GetConfirmButton()->TriggerClick();
        game.run(0.5f);
        ASSERT_EQ(city->GetBuildingList().size(), before + built);
    }
}

// The nest is a tower whose kind has the same number as the inn's, which is a house.
TEST_F(AllianceDomain, OnlyTheInnLeadsToTheHeroes) {
    ASSERT_NO_FATAL_FAILURE(enter());
    // A check by the number of the kind alone would show the button for both buildings. The
    // building's type has to count as well.
    for (const auto& [base, leads] : {std::pair{Inn, true}, {Nest, false}}) {
        city->PickUpGameObject(city->GetBuildingByBaseId(base), false);
        game.run(1);
        EXPECT_EQ(game.control("CD_MainFrame", "ButtomCanvas.HeroRoomBtn")->isVisible(), leads) << base;
    }
}

// A tapped hero replaces the hero at the post. A second tap sends the hero away.
TEST_F(AllianceDomain, PostsChangeHandsByATap) {
    recruit(Rowan);
    recruit(Tamlin);
    ASSERT_NO_FATAL_FAILURE(enter());
    Building* post = city->GetBuildingByBaseId(Post);
    CD_HeroSiteFrame::m_pThis->Show(post);
    game.run(0.5f);
    // Taps a row and returns the tag of its control, which is the id of the hero shown there. The
    // post stores the same id.
    const auto tap = [this](int row) {
        const std::string hero = FormatText("ListBoxCanvs.HeroListBox[%d].HeroCanvs", {row});
        game.tap("CD_HeroSiteFrame", hero);
        game.run(0.5f);
        return game.control("CD_HeroSiteFrame", hero)->getTag();
    };
    for (int row : {0, 1}) {
        const int hero = tap(row);
        EXPECT_EQ(int(post->stored), hero) << row;
    }
    // The loop ended with the hero of row 1 at the post, so this is the second tap on him. A value
    // below 1 means that nobody is posted.
    tap(1);
    EXPECT_LT(post->stored, 1);
}

TEST_F(AllianceDomain, MovesManyBuildingsInAsManyMessagesAsItTakes) {
    // A message holds up to 60 buildings: 60 fit into one, 61 need a second for the last, and 121
    // go as 60, 60 and 1.
    for (const auto& [count, messages] : {std::pair{1, 1}, {60, 1}, {61, 2}, {120, 2}, {121, 3}}) {
        // Empties the list of requests, so that the messages of earlier rounds aren't counted
        // again.
        game.requests();
        RequestDomainBuildBatchUpdate(Domain_Moved, std::vector<MSG_REQUEST_DOMAIN_BUILD_BATCH_UPDATE::Entry>(count));
        game.run(0.2f);
        int told = 0, number = 0;
        for (const Message& request : game.requests()) {
            if (request.id() != 3535) continue;
            const auto sent = request.as<MSG_REQUEST_DOMAIN_BUILD_BATCH_UPDATE>();
            // The messages are numbered from 1, and each one carries the total, so the receiver
            // can tell when the batch is complete.
            EXPECT_EQ(sent.number, ++number);
            EXPECT_EQ(sent.total, messages);
            told += sent.count;
        }
        EXPECT_EQ(number, messages) << count;
        EXPECT_EQ(told, count);
    }
}

// While buildings are moved, heroes keep their posts, and building work goes on.
TEST_F(AllianceDomain, MovedBuildingsKeepWhatTheyHave) {
    recruit(Rowan);
    ASSERT_NO_FATAL_FAILURE(enter());
    const Building* post = city->GetBuildingByBaseId(Post);
    city->MyRequestSetGuildHeroBase(post->id, 1);
    game.run(0.5f);
    ASSERT_EQ(post->stored, 1u);
    // An entry brings an id and a new place, but not the hero. The server has to change the place
    // in its record and leave the rest, or the hero would lose his post.
    RequestDomainBuildBatchUpdate(Domain_Moved,
                                  {{post->id, 12, 14, 0}, {city->GetBuildingByBaseId(Nest)->id, 6, 6, 0}});
    game.run(0.5f);
    EXPECT_EQ(post->x, 12);
    EXPECT_EQ(post->stored, 1u);
    // The hall occupies this place, so the move is refused and the post stays at x 12, where the
    // batch had put it.
    RequestDomainMovebuild(post->id, 32, 32);
    game.run(0.5f);
    EXPECT_EQ(post->x, 12) << "the hall stands there";
}

TEST_F(AllianceDomain, RecruitsForThePriceOnTheCard) {
    ASSERT_NO_FATAL_FAILURE(enter());
    const int price = StaticDB_Consortia::GetGuideHeroInfo(Tamlin)->DungeonStar;
    recruit(Tamlin);
    EXPECT_EQ(Treasure - wealth(), price);
    EXPECT_TRUE(city->IsHaveHeroByBaseID(Tamlin));
    recruit(Tamlin);
    EXPECT_EQ(Treasure - wealth(), price) << "he is there already";
    handOver();
    // Rowan isn't in the city yet, so this refusal is due to the player's rank and not to a hero
    // who is there already.
    recruit(Rowan);
    EXPECT_FALSE(city->IsHaveHeroByBaseID(Rowan)) << "members don't recruit";
}

// ---- gifts

TEST_F(AllianceDomain, TakesAndGivesWhatAGiftShows) {
    recruit(Rowan);
    ASSERT_NO_FATAL_FAILURE(enter());
    sample::change(own(), sample::Crystal, 100'000);
    game.run(0.2f);
    // The second option of the list, with index 1, is Item2 on the screen, where the items are
    // counted from 1.
    const auto* gift = StaticDB_Consortia::GetGuildDonateSingleConfig(city->GetDonateList().options()[1]);
    ASSERT_TRUE(gift);
    CD_HeroFrame::m_pThis->ShowHeroDonate(1, CDHERO_DONATE_EXP);
    game.run(1);
    EXPECT_EQ(game.text("CD_HeroFrame", "HeroDonateCanvs.ChoiceCanvs.Item2.LabelNum"),
              std::to_string(gift->Demand.amount));
    // The gift's table decides what is paid: kind 1 is money, and other kinds are treated as
    // crystals here.
    const sample::E_Kind paid = gift->Demand.kind == 1 ? sample::Money : sample::Crystal;
    const int before = sample::amount(own(), paid), points = my<Player_Wealth>()->GetGuildIntegral();
    const int left = my<Player_Domain>()->GetGuildDonationNum();
    game.tap("CD_HeroFrame", "HeroDonateCanvs.ChoiceCanvs.Item2.DonateCanvs");
    game.run(1.5f);
    EXPECT_EQ(before - sample::amount(own(), paid), gift->Demand.amount);
    EXPECT_EQ(my<Player_Wealth>()->GetGuildIntegral() - points, gift->Integral);
    EXPECT_EQ(game.text("CD_HeroFrame", "HeroDonateCanvs.InfoCanvs.IntegralCanvs.NumLabel"),
              std::to_string(points + gift->Integral));
    // This comparison holds while the gift is smaller than the 40 that a hero needs for level 2. A
    // larger gift would raise the level and leave just the rest as experience.
    EXPECT_EQ(city->GetHeroById(1)->exp, gift->LvExp);
    EXPECT_EQ(my<Player_Domain>()->GetGuildDonationNum(), left - 1);

    // Starts at 1 because one gift has been given already. With 5 allowed, for instance, four more
    // taps follow.
    for (int i = 1; i < left; ++i) {
        game.tap("CD_HeroFrame", "HeroDonateCanvs.ChoiceCanvs.Item2.DonateCanvs");
        game.run(1.5f);
    }
    EXPECT_EQ(my<Player_Domain>()->GetGuildDonationNum(), 0);
    const int spent = sample::amount(own(), paid);
    // Sent past the screen, so it is the server itself that has to refuse the gift. It answers at
    // once, which is why the amount can be compared without a run.
    ask(Filled<MSG_REQUEST_GUILDDONATE>({.hero = 1, .option = u16(gift->ID), .times = 1}));
    EXPECT_EQ(sample::amount(own(), paid), spent) << "he has to wait for more";
    // Ends the wait by moving its end to the present. The server then restores the full number of
    // gifts and has to tell the client without being asked.
    own().player()["heroGifts"]["until"] = Json::Int64(game.server->now());
    game.run(1.5f);
    EXPECT_EQ(my<Player_Domain>()->GetGuildDonationNum(), left) << "and hears when the wait is over";
}

// At the highest level a hero needs stars. With enough stars the leader can promote the hero.
TEST_F(AllianceDomain, HeroesRiseByStars) {
    recruit(Tamlin);
    ASSERT_NO_FATAL_FAILURE(enter());
    // 4000 is enough to reach the highest level of this star grade.
    raise(1, 4000);
    Hero* hero = city->GetHeroById(1);
    EXPECT_EQ(hero->level, hero->info->MaxLvl);
    EXPECT_TRUE(city->IsCanDonateStar(hero));
    EXPECT_FALSE(sample::helpCityHero(*game.server, alliance(), 1, sample::GiftOfExp, 100)) << "first he needs stars";
    // Promotion without the stars has to leave the hero as he was. The same request succeeds
    // further down, once the stars are given.
    ask(Filled<MSG_REQUEST_GUILDHEROSTAR>({.hero = 1}));
    game.run(0.2f);
    EXPECT_EQ(hero->baseId, Tamlin);
    const auto* stars = StaticDB_Consortia::GetGuildDonateHeroStarConfig(u16(hero->level));
    ASSERT_TRUE(sample::helpCityHero(*game.server, alliance(), 1, sample::GiftOfStars, int(stars->NeedExp)));
    game.run(0.2f);
    EXPECT_TRUE(city->IsCanPromotion(hero));
    ask(Filled<MSG_REQUEST_GUILDHEROSTAR>({.hero = 1}));
    game.run(0.2f);
    // A promoted hero takes the next base id, 621 becoming 622. The pointer from before is still
    // used, so the client has to change the hero in place and not replace him.
    EXPECT_EQ(hero->baseId, Tamlin + 1);
    EXPECT_FALSE(city->IsCanPromotion(hero));
    // Experience is welcome again, since the new grade has a higher limit.
    EXPECT_TRUE(sample::helpCityHero(*game.server, alliance(), 1, sample::GiftOfExp, 100));
}

// ---- the defence

// The server decides the result by the strength of the city. The battle that the game shows has to end the same way.
TEST_F(AllianceDomain, BattlesEndAsTheyWereTold) {
    struct Case {
        // The attack, the nests' level, and the experience of the hero at each post; 0: no hero.
        int attack, nests, heroExp;
    };
    for (const auto& [attack, nests, heroExp] :
         {Case{1, 1, 0}, {2, 1, 0}, {5, 2, 4000}, {5, 1, 0}, {8, 8, 4000}, {8, 4, 0}, {12, 8, 4000}}) {
        SCOPED_TRACE(FormatText("attack %d, nests %d, hero %d", {attack, nests, heroExp}));
        // Each case gets a new city, so nothing remains of the levels and heroes of the case
        // before, and the recruited hero has id 1 again.
        alliance().removeMember("city");
        for (Json::Value& building : built()["buildings"])
            if (building["kind"] == sample::CityNest) building["level"] = nests;
        if (heroExp) {
            recruit(Tamlin);
            sample::findCityHero(built(), 1)->operator[]("exp") = heroExp;
            for (const Json::Value& building : built()["buildings"])
                if (building["kind"] == sample::CityPost)
                    ask(Filled<MSG_REQUEST_SETGUILDHEROBASE>({.building = building["id"].asInt(), .hero = 1}));
        }
        // "next" is the number of the attack that the city faces next. It is set to the attack
        // that the request below names.
        built()["next"] = attack;
        ASSERT_NO_FATAL_FAILURE(enter());
        ask(Filled<MSG_REQUEST_GUILDDEFEND>({.level = attack}));
        ASSERT_TRUE(game.enter(State_GuildDefend));
        // The server settles the result when the attack is asked for, before the client shows any
        // fighting. A held attack moves the number on: after attack 5 it is 6 if the city held and
        // still 5 if not.
        const bool isHeld = built()["next"] == attack + 1;
        const D_Control* result = game.control("CD_GuildDefendBattleFrame", "CanvasWin");
        BattleLists& lists = SceneBattleProcessor::Instance()->policy;
        int buildings = 0;
        // Looks at the battle every tenth of a second, for 200 seconds at most. The buildings are
        // counted before each step, so the last count comes from just before the result appeared
        // and not from what is left after the battle.
        for (float seconds = 0; seconds < 200 && !result->isVisible(); seconds += 0.1f) {
            buildings = lists.GetBuildingNum(Camp_Defender, true);
            game.run(0.1f);
        }
        ASSERT_TRUE(result->isVisible());
        // The city held if a building of the defender was still standing. The shown battle must
        // agree with the server's decision.
        EXPECT_EQ(buildings > 0, isHeld);
        game.tap("CD_GuildDefendBattleFrame", "CanvasWin.ExitBtn");
        ASSERT_TRUE(game.enter(State_AllianceDomain));
        game.run(1);
        // The next case removes the city and enters again, so the player has to be at home by
        // then.
        city->ReturnHome();
        game.run(1);
    }
}

TEST_F(AllianceDomain, HigherWallsHoldWhatLowOnesDont) {
    // The same attack comes twice. A lost one leaves "next" at 2, so the height of the walls is
    // all that differs.
    built()["next"] = 2;
    EXPECT_FALSE(sample::defendCity(*game.server, alliance()).isHeld);
    for (Json::Value& building : built()["buildings"])
        if (building["kind"] == sample::CityWall) building["level"] = 8;
    EXPECT_TRUE(sample::defendCity(*game.server, alliance()).isHeld);
}

// Any member can watch the last battle, with all the monsters that came.
TEST_F(AllianceDomain, ItsLastBattleIsWatchedAgain) {
    built()["next"] = 9;
    // Flattens the rushes into frame, base id and count of each group, so that two battles can be
    // compared with a single ==.
    const auto monsters = [this] {
        std::vector<std::tuple<int, int, int>> all;
        for (const MonsterRush& rush : city->GetMonsterRushes())
            for (const auto& group : rush.soldiers) all.emplace_back(rush.frame, group.baseId, group.count);
        return all;
    };
    ASSERT_NO_FATAL_FAILURE(enter());
    ask(Filled<MSG_REQUEST_GUILDDEFEND>({.level = 9}));
    ASSERT_TRUE(game.enter(State_GuildDefend));
    const auto told = monsters();
    const u32 seed = city->GetCity().seed;
    EXPECT_EQ(told.size(), 12u);
    game.run(1);
    CD_GuildDefendBattleFrame::m_pThis->RequestFinishBattle();
    game.run(1);
    game.tap("CD_GuildDefendBattleFrame", "CanvasWin.ExitBtn");
    ASSERT_TRUE(game.enter(State_AllianceDomain));
    // The rushes are dropped on leaving. The equality below therefore can't come from what the
    // first battle left behind.
    EXPECT_TRUE(monsters().empty());
    // The rest is done as an ordinary member, to show that watching doesn't need the leader's
    // rank.
    handOver();
    game.run(2);

    CD_GuildDefendFrame::m_pThis->Show();
    game.run(1);
    EXPECT_EQ(game.text("CD_GuildDefendFrame", "CanvsMain.ReporterCanvas.PassNum"), "9");
    game.tap("CD_GuildDefendFrame", "CanvsMain.ReporterCanvas.ImgPlay");
    ASSERT_TRUE(game.enter(State_GuildDefend));
    EXPECT_EQ(monsters(), told);
    // The same seed is needed along with the same monsters, or the repeated battle could take
    // another course.
    EXPECT_EQ(city->GetCity().seed, seed);
}

// A player who was removed during the battle can't return to the Domain.
TEST_F(AllianceDomain, ItsBattlesLeadHomeWhoIsNoMemberAnyMore) {
    built()["next"] = 2;
    ASSERT_NO_FATAL_FAILURE(enter());
    ask(Filled<MSG_REQUEST_GUILDDEFEND>({.level = 2}));
    ASSERT_TRUE(game.enter(State_GuildDefend));
    game.run(1);
    // The membership ends while the battle is on view. The battle may go on to its result, but its
    // exit has to lead home, since the Domain is closed to the player.
    handOver();
    sample::dismiss(*game.server, alliance(), own().user, sample::Log_Removed);
    game.run(0.5f);
    CD_GuildDefendBattleFrame::m_pThis->RequestFinishBattle();
    game.run(1);
    game.tap("CD_GuildDefendBattleFrame", "CanvasWin.ExitBtn");
    ASSERT_TRUE(game.enter(State_HomeCity));
    game.run(1);
    EXPECT_TRUE(isShown("GameFrame"));
    EXPECT_FALSE(isShown("CD_MainFrame") || isShown("CD_GuildDefendBattleFrame"));
}

// Every member is paid once for each attack that was held, and daily for the highest one.
TEST_F(AllianceDomain, HeldAttacksRewardEachMemberOnce) {
    // With 3 as the next attack, attacks 1 and 2 count as held. That makes two first rewards to
    // take, and a daily one for attack 2.
    built()["next"] = 3;
    sample::tellAlliance(own());
    sample::change(own(), sample::Money, -sample::amount(own(), sample::Money));  // makes room for the rewards
    ASSERT_NO_FATAL_FAILURE(enter());
    const auto* first = StaticDB_Consortia::GetConsortiaDefend(1);
    const auto* second = StaticDB_Consortia::GetConsortiaDefend(2);
    CD_GuildDefendFrame::m_pThis->Show();
    game.run(1);
    const int points = sample::amount(own(), sample::AlliancePoints), money = sample::amount(own(), sample::Money);
    const auto take = [this](const char* button) {
        game.tap("CD_GuildDefendFrame", FormatText("CanvsMain.GuideCanvas.%s", {button}));
        game.run(1);
    };
    // The daily reward is tapped twice, and the sum below allows for one payment.
    take("DailyCanvas.BtnGetDaily");
    take("DailyCanvas.BtnGetDaily");
    EXPECT_EQ(sample::amount(own(), sample::AlliancePoints) - points, second->Everyday1.amount);
    // First rewards are paid one attack at a time, from the lowest up: this tap pays for attack 1,
    // the next one for attack 2. Then the button has to go.
    take("FRewardCanvas.BtnGetFReward");
    EXPECT_EQ(sample::amount(own(), sample::Money) - money, first->Reward[0].amount);
    take("FRewardCanvas.BtnGetFReward");
    EXPECT_EQ(sample::amount(own(), sample::Money) - money, first->Reward[0].amount + second->Reward[0].amount);
    EXPECT_FALSE(game.control("CD_GuildDefendFrame", "CanvsMain.GuideCanvas.FRewardCanvas.BtnGetFReward")->isVisible());
}

// ---- the way there

TEST_F(AllianceDomain, TheHallAtHomeLeadsThere) {
    constexpr u16 HallAtHome = 21;
    Json::Value hall;
    hall["id"] = 900;
    hall["base"] = HallAtHome;
    hall["x"] = hall["y"] = 4;
    hall["level"] = 1;
    // The hall is written into the server's record only. The client learns of it by connecting
    // again, so the building is looked up after that.
    own().player()["buildings"].append(hall);
    reconnect(game);
    Building* building = GetMainPlayer()->GetBuildingByBaseId(HallAtHome);
    ASSERT_TRUE(building);
    GetMainPlayer()->PickUpGameObject(building, false);
    game.run(1);
    game.tap("MainUIStyle1", "#ButtomCanvas.Btn15");
    ASSERT_TRUE(game.enter(State_AllianceDomain));
}

TEST_F(AllianceDomain, ItsHallLeadsBackOutside) {
    ASSERT_NO_FATAL_FAILURE(enter());
    city->PickUpGameObject(city->GetBuildingByBaseId(Hall), false);
    // The alliance's own screen takes the place of the Domain's. Its territory button has to bring
    // the Domain's screen back with the hall still selected, since the player never left.
    ConsortiaNewMainFrame::m_pThis->Show();
    game.run(0.5f);
    EXPECT_FALSE(isShown("CD_MainFrame"));
    game.tap("ConsortiaNewMainFrame", "CanvasMain.ButtonTerritory");
    game.run(0.5f);
    EXPECT_FALSE(isShown("ConsortiaNewMainFrame"));
    EXPECT_TRUE(isShown("CD_MainFrame"));
    EXPECT_TRUE(game.control("CD_MainFrame", "ButtomCanvas.HallBtn")->IsVisibleEx()) << "it is still selected";
}

TEST_F(AllianceDomain, ItsGateIsTouchedWhereItIsSeen) {
    constexpr int Gate = 2;
    ASSERT_NO_FATAL_FAILURE(enter());
    NormalMap* map = SceneManager::GetInstance()->GetConsortiaScene(ConsortiaScene::Map)->GetMap();
    const engine::Point gate = map->GetMapNode(Gate)->getPosition();
    // The node's position is in the map's coordinates, while a tap needs a point on the screen.
    // The map converts it, so the test doesn't depend on how the map is scrolled.
    game.tap(map->GetScenePointByMapPos(int(gate.x), int(gate.y)));
    game.run(0.5f);
    ASSERT_TRUE(isShown("CD_GuildDefendFrame"));
    game.tap("CD_GuildDefendFrame", "HelpCanvas", 0.5f);
    ASSERT_TRUE(isShown("InfoHelpFrame"));
    game.tap("InfoHelpFrame", "FormBaseMain.ButtonClose", 1);
    // Closing the help brings the screens beneath it forward again. The defence screen has to be
    // the topmost, or the chat would take its touches.
    EXPECT_TRUE(FrameManager::m_pThis->GetTopFrame() == CD_GuildDefendFrame::m_pThis) << "no chat lies on it";
}

TEST_F(AllianceDomain, ItsChatComesBackAfterAPrivateOne) {
    constexpr i64 Neighbour = 9004;
    ASSERT_NO_FATAL_FAILURE(enter());
    // The test doesn't presume whether the chat is open in the Domain. It remembers the state and
    // expects the same one afterwards.
    const bool wasShown = isShown("ChatFrame");
    ChatFrame::m_pThis->ShowQuick(ChatTab_Private, Neighbour);
    game.run(1);
    ChatFrame::m_pThis->DoExpand(false);
    // Folding the chat takes time, and the quick mode ends only after that. The normal chat can't
    // be judged before.
    ASSERT_TRUE(game.runUntil([] { return !ChatFrame::m_pThis->IsQuickMode(); }));
    EXPECT_TRUE(game.runUntil([&] { return isShown("ChatFrame") == wasShown; }));
}

// On their first visit players are shown around. Afterwards the guide lets them go, whatever they do there.
struct FirstVisit : AllianceDomain {
    void SetUp() override {
        // One bit stands for each story of the guide, and a set bit means that it is finished. All
        // are set but the three about the Domain, so no other story gets in the way.
        const i64 known =
            ~((i64{1} << Guide_AllianceShop) | (i64{1} << Guide_AllianceRecruit) | (i64{1} << Guide_AllianceHero));
        game.player()["name"] = "Ada";
        game.player()["guide"][0] = Json::Int64(known);
        game.player()["guide"][1] = Json::Int64(INT64_MAX);
        // The player's record has to be complete before this call, because entering the city loads
        // it.
        AllianceDomain::SetUp();
    }
    // Follows the guide as a player would, until the story of the heroes is finished or 80
    // quarters of a second, 20 seconds, have passed. It doesn't report which of the two happened,
    // so the caller has to check.
    void lookAround() {
        constexpr int Moments = 80;  // of a quarter of a second
        for (int i = 0; i < Moments && !StepManager::m_pThis->IsGuideFinish(Guide_AllianceHero); ++i) {
            const GuideFrame* guide = GuideFrame::m_pThis;
            if (guide->IsReady()) {
                const engine::Node* target = guide->GetTarget();
                const engine::Size size = target ? target->getContentSize() : engine::Size();
                // Taps the middle of the control that the guide points at. A step without a target
                // just wants a tap somewhere, and a fixed point serves for that.
                game.tap(target ? target->toWorld({size.width / 2, size.height / 2}) : engine::Point(40, 400));
            } else if (!StepManager::m_pThis->IsGuide() && FrameManager::m_pThis->IsShowPop()) {
                FrameManager::m_pThis->GetTopFrame(0)->Close(false);  // the player closes what the guide has opened
            }
            game.run(0.25f);
        }
    }
};

TEST_F(FirstVisit, OfALeaderEndsWithFreeHands) {
    recruit(Rowan);
    ASSERT_NO_FATAL_FAILURE(enter());
    lookAround();
    for (E_Guide story : {Guide_AllianceShop, Guide_AllianceRecruit, Guide_AllianceHero})
        EXPECT_TRUE(StepManager::m_pThis->IsGuideFinish(story)) << story;
    EXPECT_FALSE(StepManager::m_pThis->IsGuide());
}

TEST_F(FirstVisit, ToldOfTheHeroesOnceThereIsOne) {
    ASSERT_NO_FATAL_FAILURE(enter());
    lookAround();
    // With no hero in the city this story can't be finished, so lookAround() has used up all its
    // time by now.
    ASSERT_FALSE(StepManager::m_pThis->IsGuideFinish(Guide_AllianceHero));
    CD_HeroRecruitFrame::m_pThis->Show(true);
    recruit(Rowan);
    lookAround();
    EXPECT_TRUE(StepManager::m_pThis->IsGuideFinish(Guide_AllianceHero));
}

TEST_F(FirstVisit, ToTheBlessingsIsToldOfThem) {
    ASSERT_NO_FATAL_FAILURE(enter());
    StepManager* guide = StepManager::m_pThis;
    // The stories of the Domain are ended first, so that none of them is current when the
    // blessings are opened. SetUp marked the story of the blessings as finished, so it has to be
    // reset before it can start.
    for (E_Guide story : {Guide_AllianceShop, Guide_AllianceRecruit, Guide_AllianceHero}) guide->FinishGuide(story);
    guide->ResetGuideSubStep(Guide_ConsortiaBuff);
    ConsortiaResearchFrame::m_pThis->Show(true);
    EXPECT_EQ(guide->GetCurrent(), Guide_ConsortiaBuff);
}

TEST_F(FirstVisit, OfAMemberEndsWithFreeHands) {
    handOver();
    ASSERT_NO_FATAL_FAILURE(enter());
    lookAround();
    // Just the end of the guide is checked here, and not that the stories were finished: a member
    // must not be left in a step that he can't complete.
    EXPECT_FALSE(StepManager::m_pThis->IsGuide());
}

TEST_F(AllianceDomain, SellsItsGoodsOnceTheShopStands) {
    constexpr u8 Shop = 9;
    constexpr const char *Screen = "ConsortiaShopFrame", *Count = "CanvasPop.CanvasMain";
    for (sample::E_Kind currency : {sample::AllianceWealth, sample::AlliancePoints})
        sample::change(own(), currency, 1'000'000);
    ASSERT_NO_FATAL_FAILURE(enter());
    // Makes sure that the city has no shop at first. Otherwise the refused sale below would prove
    // nothing.
    for (const auto& [id, building] : city->GetBuildingList()) ASSERT_NE(building->baseId, 220 + Shop);
    ConsortiaShopFrame::m_pThis->Show(false);
    game.run(0.3f);
    game.tap(Screen, "InfoCanvas.SellCanvas", 0.3f);
    EXPECT_FALSE(game.control(Screen, Count)->IsVisibleEx());
    constexpr u8 Highest = 9;
    // Tells the client alone that a shop of the highest level stands; the server's city isn't
    // changed.
    city->RespOperateBuild(0, {0, 60, 60, 900, Shop, Highest, 0, 0}, true);
    game.tap(Screen, "InfoCanvas.SellCanvas", 0.3f);
    for (const char* button : {".plusBtn", ".ComfirmBtn"})
        ASSERT_NO_FATAL_FAILURE(game.tap(Screen, std::string(Count) + button, 0.3f));
    EXPECT_FALSE(game.control(Screen, Count)->IsVisibleEx());
    // The count starts at 1, and one tap on the plus makes it 2, so two pieces of item 1 are
    // recorded as bought.
    EXPECT_EQ(my<Player_Consortia>()->GetGuildShopItemBuyNum(1), 2);
}
