// The War of Alliances and of Nations, from the battle hall to a plot that changes hands.
#include "sample/server/GuildWar.h"
#include "Classes/DBC/StaticDB_GVG.h"
#include "Classes/Logic/Battle/GVGReport.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/ThornsScene.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Common/OpenScreen.h"
#include "Classes/UI/GuildWar/GVGAlertFrame.h"
#include "Classes/UI/GuildWar/GVGBattleReportFrame.h"
#include "Classes/UI/GuildWar/GVGChatFrame.h"
#include "Classes/UI/GuildWar/GVGCityLevelUpFrame.h"
#include "Classes/UI/GuildWar/GVGCityTransferFrame.h"
#include "Classes/UI/GuildWar/GVGConsortiaFrame.h"
#include "Classes/UI/GuildWar/GVGExpeditionFrame.h"
#include "Classes/UI/GuildWar/GVGHeroRecoveryFrame.h"
#include "Classes/UI/GuildWar/GVGHeroTeamFrame.h"
#include "Classes/UI/GuildWar/GVGInfoPopFrame.h"
#include "Classes/UI/GuildWar/GVGLegionFrame.h"
#include "Classes/UI/GuildWar/GVGLookFrame.h"
#include "Classes/UI/GuildWar/GVGMainFrame.h"
#include "Classes/UI/GuildWar/GVGRankFrame.h"
#include "Classes/UI/GuildWar/GVGTeamSelectFrame.h"
#include "Classes/UI/SandTable/LDBattleReportFrame.h"
#include "battle/SceneBattleProcessor.h"
#include "localdata/UserLocalData.h"
#include "sample/server/Alliance.h"
#include "sample/server/Chats.h"
#include "sample/server/GuildWarNews.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Rankings.h"
#include "sample/server/Referee.h"
#include "sample/server/SlowLine.h"
#include "tests/support/Visitor.h"
#include "uitoolkit/D_EditBox.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ScrollViewEx.h"

using sample::Message;

namespace {

// The numbers by which Entrance::Get finds the entrances of the two wars. The battle hall uses
// them for its activities as well.
constexpr int AlliancesWar = 34, NationsWar = 47;

// A game whose player belongs to an alliance that has signed up. Tests travel through the war by
// adding to `later` and reach the map with enter(). The server runs in the same process, so they
// can also look into its world, or change it, through sample::war::present.
struct WarWorld : testing::Test {
    void SetUp() override {
        constexpr int HearthAndHome = 2;
        // The old clock is kept inside the new one, and `later` is read at each call, so adding to
        // it moves the server's time at once. This is done before the login, which then already
        // happens during the war.
        game.server->now = [this, clock = game.server->now] { return clock() + later; };
        game.enterCity();
        RequestJoinConsortia(HearthAndHome, 0);
        ASSERT_TRUE(game.runUntil([] { return Player_GVG::m_pThis->GetSeason(GVG_Present).hasSignedUp; }));
    }
    // The map counts as ready when it takes messages and knows alliance 2, which is the player's
    // own. The second after that leaves time for what the server still sends.
    void enter(int war = AlliancesWar) {
        Entrance::Enter(*Entrance::Get(war));
        ASSERT_TRUE(game.runUntil([] { return world()->CanMsgExcute() && world()->GetGuildByID(2); }));
        game.run(1);
    }
    void enterNations() {  // the nations' war has just begun
        // From 2400 this leads to 4200. The game has to learn by itself that the nations' war is
        // the present one and has begun; just then is its entrance used.
        later += 1800;
        ASSERT_TRUE(game.runUntil(
            [] { return Player_GVG::m_pThis->IsGVGThorns() && Player_GVG::m_pThis->IsActive(GVG_Present); }));
        enter(NationsWar);
    }
    // A field beside the camp that nobody holds.
    static GVGLot* field() {
        // A plot with a centre belongs to something larger, such as a camp, so it is left out. Two
        // steps around the camp are searched, and the first plot that fits is taken.
        for (GVGLot* lot : world()->GetNeighbourLot(world()->GetSelfGuildLotID(), 2))
            if (!lot->GetCentreId() && lot->GetCityType() == City_Field && !lot->GetLotInfo().owner) return lot;
        return nullptr;
    }
    // Goes the player's way through the plot's panel, the choice of a line-up and the expedition,
    // instead of sending the request directly. It ends when the order is given, so callers wait
    // for the line-up's status themselves. A failed ASSERT leaves just this function, not the
    // test.
    void order(const GVGLot& lot) {
        world()->GetWorldScene()->DoMapTouchedCell(lot.GetId());
        ASSERT_TRUE(GVGMainFrame::m_pThis->IsShowOperatorBtn());
        game.run(0.3f);
        game.tap("GVGMainFrame", "CanvasOperate.CanvasButton.Fight");
        ASSERT_TRUE(GVGTeamSelectFrame::m_pThis->IsShow());
        game.tap("GVGTeamSelectFrame", "CertainBtn");
        ASSERT_TRUE(GVGExpeditionFrame::m_pThis->IsShow());
        game.run(0.5f);
        game.tap("GVGExpeditionFrame", "MainCanvas.CanvsTop.CertainBtn");
    }
    void restart() {  // a new server process knows only what was saved
        const auto now = game.server->now;
        const int port = game.server->port();
        // The old server has to be gone before the next one is made, because both use the same
        // port. Pointers and references into its war end here, too.
        game.server.reset();
        game.server = std::make_unique<sample::Server>(game.folder() + "/server", port);
        // The new server gets the shifted clock, or it would find itself at another moment of the
        // war.
        game.server->now = now;
        game.server->state["guildWar"].removeMember("mark");
    }
    i64 letters(const char* title) {
        return std::ranges::count(game.player()["letters"], title,
                                  [](const Json::Value& letter) { return letter["title"].asString(); });
    }
    static GVGPlayer* world() { return GetGVGPlayer(); }
    Game game;
    i64 later = 2400;  // the alliances' war has just begun
};

}  // namespace

TEST_F(WarWorld, ALineUpTakesAFieldAndComesHome) {
    enter();
    EXPECT_EQ(world()->GetLot(world()->GetSelfGuildLotID())->GetOccupiedType(), Occupied_OwnCamp);
    GVGLot* lot = field();
    ASSERT_TRUE(lot);
    // Water is paid when the order is accepted, and area is gained when the field is taken, so the
    // two are compared at different moments below.
    const i32 water = world()->GetResNum(GVGRes_Water), area = world()->GetResNum(GVGRes_Area);
    order(*lot);
    ASSERT_TRUE(game.runUntil([] { return world()->GetGVGLineup(1)->GetStatus() == Lineup_Marching; }));
    engine::Node* rider = world()->GetWorldScene()->GetKnight(world()->GetSelfMapMarch(1)->path);
    ASSERT_TRUE(rider);
    EXPECT_TRUE(std::ranges::all_of(rider->getParent()->getChildren(), [=](const engine::Node* sign) {
        return sign->getZ() <= rider->getZ();
    })) << "the names of cities don't hide his";
    game.run(0.5f);
    EXPECT_FALSE(GVGTeamSelectFrame::m_pThis->IsShow()) << "the map is free for the next order";
    EXPECT_LT(world()->GetResNum(GVGRes_Water), water);
    ASSERT_TRUE(game.runUntil([&] { return lot->GetOccupiedType() == Occupied_Own; }));
    EXPECT_GT(world()->GetResNum(GVGRes_Area), area);
    // The status alone isn't enough: the line-up is home when its march has been removed as well.
    ASSERT_TRUE(game.runUntil([] {
        const GVGLineup* lineup = world()->GetGVGLineup(1);
        return lineup->GetStatus() == Lineup_Home && !lineup->GetMarch();
    }));
    EXPECT_LT(world()->GetGVGLineup(1)->heroes.at(0)->strength, 100u);
    EXPECT_GT(world()->GetResNum(GVGRes_Union), 0);
    EXPECT_FALSE(lot->IsInBattle());
}

// The holder of a field sees what an attack costs the defenders.
TEST_F(WarWorld, ALineUpDefendsAField) {
    constexpr int NightMarket = 3, Plenty = 1'000'000;
    // Set before the map is entered, so the line-up already goes to war with these stronger
    // heroes.
    for (Json::Value& hero : game.player()["heroes"]) hero["exp"] = Plenty;  // the defenders win
    enter();
    GVGLot* lot = field();
    order(*lot);
    const GVGLineup* lineup = world()->GetGVGLineup(1);
    sample::war::World& war = *sample::war::present(*game.server);
    // Asks both sides. The game's line-up may be home while the server still counts the team as
    // away, and the next order needs the server's consent.
    const auto isHome = [&] { return lineup->GetStatus() == Lineup_Home && !war.teams["1001"][1].isAway; };
    ASSERT_TRUE(game.runUntil([&] { return lot->GetOccupiedType() == Occupied_Own && isHome(); }));
    RequestGVGOperateLine(1, GVGOrder_Hold, lot->GetId(), 0);
    ASSERT_TRUE(game.runUntil(
        [&] { return lineup->GetStatus() == Lineup_Field && war.lots[lot->GetId()].troops.size() == 1; }));
    const u32 strength = lineup->heroes.at(0)->strength;
    // A plot that was just taken is protected for a while. Without this the march below could not
    // start a battle yet.
    war.lots[lot->GetId()].safeUntil = 0;
    sample::war::send(*game.server, war,
                      {.alliance = NightMarket, .from = war.sides[NightMarket].camp, .to = lot->GetId()});
    // The march is made to arrive now, so the test doesn't wait for the way from the other camp.
    war.marches.back().end = war.at;
    ASSERT_TRUE(game.runUntil([&] { return lineup->heroes.at(0)->strength < strength; }));
    // The heroes have lost strength, but they stay: neither the status nor the number of line-ups
    // on the plot changes.
    EXPECT_EQ(lineup->GetStatus(), Lineup_Field);
    EXPECT_EQ(lot->GetLotInfo().troops, 1);
}

TEST_F(WarWorld, WhoHoldsAPlotThatIsGivenUpComesHome) {
    constexpr int HearthAndHome = 2;
    enter();
    const std::string user = game.server->player()->user;
    const int target = field()->GetId();
    sample::war::World& war = *sample::war::present(*game.server);
    sample::war::take(war, target, HearthAndHome);
    // A guard is noted twice, among the plot's troops and in the team's own record. Both are
    // written here, as after a real order.
    war.lots[target].troops.emplace_back(user, 1);
    war.lots[target].abandoned = war.at;
    war.teams[user][1] = {.at = target, .alliance = HearthAndHome};
    later += 60;
    // Lets the server play the war up to the present time, without a request from the game. The
    // minute is over by then, so the plot is given up and its guard sent home.
    sample::war::running(*game.server);
    EXPECT_EQ(war.teams[user][1].at, war.sides[HearthAndHome].camp);
}

TEST_F(WarWorld, WhoLeavesHisAllianceHoldsNothingForItAnyMore) {
    enter();
    const std::string user = game.server->player()->user;
    const int target = field()->GetId();
    sample::war::World& war = *sample::war::present(*game.server);
    sample::war::take(war, target, 2);
    // The player is made to hold something in three ways: a line-up on the plot, the lordship over
    // it, and below a second line-up on the march. All three have to end with his membership.
    war.lots[target].troops.emplace_back(user, 1);
    war.lots[target].lord = user;
    sample::war::send(*game.server, war, {.alliance = 2, .team = 2, .user = user, .from = target, .to = target});
    sample::dismiss(*game.server, *sample::findAlliance(*game.server, 2), user, sample::Log_Removed);
    game.run(1);
    sample::war::running(*game.server);
    EXPECT_TRUE(war.lots[target].troops.empty());
    EXPECT_EQ(war.lots[target].lord, "");
    EXPECT_EQ(std::ranges::count(war.marches, user, &sample::war::March::user), 0);
}

TEST_F(WarWorld, ItsReportsTellWhenItWasAlsoToWhoWasAway) {
    enter();
    order(*field());
    ASSERT_TRUE(game.runUntil([] { return world()->GetGVGLineup(1)->GetStatus() == Lineup_Marching; }));
    sample::war::World& war = *sample::war::present(*game.server);
    // With no visitors noted, the player counts as away. The ten minutes are then played in one go
    // by running().
    war.visitors.clear();
    later += 600;
    sample::war::running(*game.server);
    ASSERT_FALSE(war.battles.empty());
    // The battle has to carry the time when the march arrived, not the time when the server caught
    // up. That is why it must lie more than 500 seconds back.
    EXPECT_LT(war.battles[0].time, game.server->now() - 500);
}

TEST_F(WarWorld, ARefusedOrderCostsNothing) {
    enter();
    const i32 water = world()->GetResNum(GVGRes_Water);
    // Takes the place of the server's own answer to 4315. A code other than 0 in byte 4 refuses
    // the order, so the game must not take the water off.
    game.server->answer(4315,
                        [](sample::Client& client, const Message&) { client.send(Message(4316, 168).set<u8>(4, 8)); });
    order(*field());
    game.run(1);
    EXPECT_EQ(world()->GetResNum(GVGRes_Water), water);
    EXPECT_EQ(world()->GetGVGLineup(1)->GetStatus(), Lineup_Home);
}

TEST_F(WarWorld, AfterALostConnectionNothingCountsTwice) {
    enter();
    order(*field());
    ASSERT_TRUE(game.runUntil([] { return world()->GetGVGLineup(1)->IsMoving(); }));
    const i32 most = world()->GetResMaxNum(GVGRes_Area);  // from the camp alone: no town can be taken yet
    game.receive(Message(4306, 52).set<u8>(17, 1));       // a stray march without an owner or a place
    // Events are known by their number alone, so this one reaches the listeners of the game's own
    // event 4388. They load the war anew while a march is under way.
    NC::Notify(NC::Event<>{4388});
    ASSERT_TRUE(game.runUntil([] { return world()->GetGVGLineup(1)->IsMoving(); }));
    game.run(1);
    // If the plots told a second time were added to the first ones, the limit would have grown.
    EXPECT_EQ(world()->GetResMaxNum(GVGRes_Area), most);
}

// The player looks on when the war ends, is told, and goes home. Then the nations' war begins, and can be entered.
TEST_F(WarWorld, TheWarsTakeTurns) {
    enter();
    GVGAlertFrame::m_pThis->Show(GVGAlert_Find);  // an open question doesn't hold the player back
    // From 2400 to 3900: the alliances' war is over. The news of it has to take the place of the
    // question that is still open.
    later += 1500;
    ASSERT_TRUE(game.runUntil([&] { return !game.control("GVGAlertFrame", "CanvasMain.FindCanvas")->isVisible(); }));
    game.run(0.5f);
    game.tap("GVGAlertFrame", "CertainBtn");
    ASSERT_TRUE(game.enter(State_HomeCity));
    game.server->state["alliances"]["2"]["warCamp"] = 2;  // the alliance's leaders have chosen the duchies
    // This is 4200, the same moment that enterNations() uses.
    later += 300;
    ASSERT_TRUE(
        game.runUntil([] { return Player_GVG::m_pThis->IsGVGThorns() && Player_GVG::m_pThis->IsActive(GVG_Present); }));
    enter(NationsWar);
    EXPECT_EQ(Game::state(), State_NationsWorld);
    EXPECT_GT(StaticDB_Thorns::m_pThis->GetMapEdit_NationValue(world()->GetSelfGuildLotID()), 1);
    EXPECT_EQ(world()->GetLot(world()->GetSelfGuildLotID())->GetOccupiedType(), Occupied_OwnCamp);
    EXPECT_EQ(GVGRegion::m_pThis->GetNinePalaceArea(NationsGrid.id({10, 10})).size(), 9u) << "those at the edge, too";
    ThornsScene* scene = SceneManager::GetInstance()->GetThornsScene();
    scene->CreateALLFogOfWar();
    // The difference of two counts is tested, because the whole number of fog pieces depends on
    // the map. 49 are a square of 7 by 7 cells.
    const size_t fog = scene->GetFogCount();
    scene->RemoveFogOfWarByFloorId(world()->GetSelfGuildLotID());
    EXPECT_EQ(fog - scene->GetFogCount(), 49u) << "as far as the camp's light reaches";
    const int empty = NationsGrid.id({60, 60});
    MapEdit_Data& land = StaticDB_Thorns::m_pThis->GetMapEdit_LandList().at(empty);
    land.ScaleX = land.ScaleY = 0;  // as the map editor saves a cell without a picture
    // A cell without a picture can't be chosen, so the tap has to leave no plot picked.
    scene->DoMapTouchedCell(empty);
    EXPECT_FALSE(world()->GetPickedLot());
    game.tap("GVGMainFrame", "RightBottomCanvas.HomeBtn");
    ASSERT_TRUE(game.enter(State_HomeCity));
    // The world itself outlives the way home, but its scene must be gone, and nobody may hold on
    // to it.
    EXPECT_FALSE(world()->GetWorldScene());
}

TEST_F(WarWorld, WhatDoesNotFitHarmsNothing) {
    enter();
    for (int id : {4304, 4305, 4306, 4307, 4312, 4316, 4318, 4324, 4325, 4336, 4337, 4349, 4350, 4353, 4367}) {
        // Each message comes twice. First it is full of 0xff, so counts, ids and indexes lie far
        // outside their ranges. Then it is empty except for 200 in bytes 4 and 17. Bytes 0 to 3
        // are left alone, so it still arrives as the message it claims to be.
        Message lie(u16(id), 1024);
        for (size_t at = 4; at < 1024; ++at) lie.set<u8>(at, 0xff);
        game.receive(lie);
        for (size_t at = 4; at < 1024; ++at) lie.set<u8>(at, 0);
        game.receive(lie.set<u8>(4, 200).set<u8>(17, 200));
    }
    // The run matters as much as the delivery: a wrong value that was stored may do its harm in a
    // later frame.
    game.run(6);
    EXPECT_EQ(Game::state(), State_GuildWarWorld);
}

// ---- heroes, line-ups and prizes

// Refuses the first request; the server itself answers all later ones.
static void refuseOnce(Game& game, u16 request, const Message& refusal) {
    // std::exchange gives true once and leaves false, so the refusal is sent a single time.
    // Afterwards the request goes to the server's own answer in sample::answers(). The refusal is
    // copied, because callers pass a temporary one that is gone before the request comes.
    game.server->answer(request, [refusal, request, isFirst = true](sample::Client& client, const Message& m) mutable {
        std::exchange(isFirst, false) ? client.send(refusal) : sample::answers()[request](client, m);
    });
}

TEST_F(WarWorld, OnlyThoseWhoSignedUpFight) {
    // The clock goes from 2400 to 5800, when the next sign-up is open, and then to 6000, when that
    // war has begun.
    constexpr i64 ToTheNextSignUp = 3400, ItsLength = 200;
    Player_GVG* war = Player_GVG::m_pThis;
    later += ToTheNextSignUp;
    ASSERT_TRUE(game.runUntil([&] { return war->GetStatus(GVG_Alliances) == GVG_SigningUp; }));
    EXPECT_FALSE(war->GetSeason(GVG_Alliances).hasSignedUp);
    const i32 hero = game.player()["heroes"][0]["id"].asInt();
    // The result stands in byte 4 of 4310. The first request meets this refusal, and the second
    // one, which is the same, is accepted.
    refuseOnce(game, 4308, Message(4310, 32).set<u8>(4, 1));
    war->MyRequestGVGApplyUpdateLineUp({hero}, GVG_Alliances);
    game.run(1);
    EXPECT_FALSE(war->GetSeason(GVG_Alliances).hasSignedUp) << "a refusal isn't taken for a success";
    war->MyRequestGVGApplyUpdateLineUp({hero}, GVG_Alliances);
    ASSERT_TRUE(game.runUntil([&] { return war->GetSeason(GVG_Alliances).hasSignedUp; }));
    later += ItsLength;
    ASSERT_TRUE(game.runUntil([&] { return war->IsActive(GVG_Alliances); }));
    enter();
    // The line-up has the one hero who was signed up, and nobody was added for the player.
    ASSERT_EQ(war->GetHeroes().size(), 1u);
    EXPECT_EQ(war->GetHeroes()[0].hero, hero);
}

TEST_F(WarWorld, HeroesAreFreeUntilTheirPlayerComes) {
    EXPECT_TRUE(Player_GVG::m_pThis->GetHeroes().empty());
    sample::SlowLine::seconds = 2;  // the map is loaded before he hears who fights for him
    enter();
    // The delay is shared by everything in the process, so it is set back as soon as the map is
    // loaded.
    sample::SlowLine::seconds = 0;
    ASSERT_FALSE(world()->GetGVGLineup(1)->heroes.empty());
    EXPECT_TRUE(Player_GVG::m_pThis->IsHeroInTeam(world()->GetGVGLineup(1)->heroes[0]->id));
}

TEST_F(WarWorld, ARefusedLineUpStaysAsItWas) {
    enter();
    const size_t before = world()->GetGVGLineup(1)->heroes.size(), ofSecond = world()->GetGVGLineup(2)->heroes.size();
    const u16 hero = world()->GetGVGLineup(1)->heroes.at(0)->id;
    // Needed by the loop below: with a single hero at the start, a refused change and an accepted
    // one would look the same.
    ASSERT_GT(before, 1u);
    refuseOnce(game, 4319, Message(4320, 8).set<u8>(4, 2));
    // The same change is asked for twice. The refused one leaves as many heroes as before, and the
    // accepted one leaves one.
    for (size_t expected : {before, size_t{1}}) {
        Player_GVG::m_pThis->MyRequestGVGEditLineUp(1, {{hero, 2, 1, 0, 0}});
        game.run(1);
        EXPECT_EQ(world()->GetGVGLineup(1)->heroes.size(), expected);
    }
    EXPECT_EQ(world()->GetGVGLineup(2)->heroes.size(), ofSecond);
}

// The player takes the second hero out and picks him, then takes the first one out. The second one is still picked.
TEST_F(WarWorld, AHeroGetsAnotherPlace) {
    constexpr const char* Editor = "GVGHeroTeamFrame";
    constexpr size_t PerRow = 4;
    enter();
    const GVGLineup* lineup = world()->GetGVGLineup(1);
    ASSERT_EQ(lineup->heroes.size(), 2u);
    const i32 first = lineup->heroes[0]->id, second = lineup->heroes[1]->id;
    std::vector<Hero*> heroes;
    for (const GVG_HERO_LINE_UP& entry : Player_GVG::m_pThis->GetHeroes())
        heroes.push_back(GetMainPlayer()->GetHeroById(entry.hero));
    // Puts the heroes into the order of the editor's list, so that a hero's position there can be
    // worked out.
    std::ranges::stable_sort(heroes, SortHero);
    GVGHeroTeamFrame::m_pThis->ShowTeam(1);
    GVGHeroTeamFrame::m_pThis->ChangeTab(GVGTeam_Heroes);
    game.run(0.5f);
    for (i32 hero : {second, second, first}) {
        // Four heroes stand in a row. Rows are counted from 0 and the cells in them from 1, so
        // position 5 is row 1, CanvasCell2.
        const auto at = size_t(std::ranges::find(heroes, hero, &Hero::id) - heroes.begin());
        game.click(Editor,
                   "#ListBoxHero[" + std::to_string(at / PerRow) + "].CanvasCell" + std::to_string(at % PerRow + 1));
    }
    game.click(Editor, "HeroTeamCanvas.CellCanvas.Cell5.TouchArea");
    game.click(Editor, "BtnSave");
    ASSERT_TRUE(game.runUntil([&] { return lineup->heroes.size() == 1; }));
    EXPECT_EQ(lineup->heroes[0]->id, second);
    // The cells of the line-up are counted from 0 and the places from 1, so Cell5 is place 6.
    EXPECT_EQ(lineup->heroes[0]->place, 6);
}

TEST_F(WarWorld, ARefusedLookAtAPlotEnds) {
    enter();
    world()->GetWorldScene()->DoMapTouchedCell(world()->GetSelfGuildLotID());
    refuseOnce(game, 4362, Message(4363, 883).set<u8>(4, 1));
    GVGLookFrame::m_pThis->Look(true);
    const D_Control* waits = game.control("GVGLookFrame", "#CanvsLoading");
    // The sign has to be seen first. Otherwise the wait below would also succeed if it had never
    // been shown.
    ASSERT_TRUE(waits && waits->isVisible());
    EXPECT_TRUE(game.runUntil([=] { return !waits->isVisible(); }));
}

TEST_F(WarWorld, TwoLineUpsAreSavedAtOnce) {
    enter();
    const u16 first = u16(world()->GetGVGLineup(1)->heroes.at(0)->id),
              second = u16(world()->GetGVGLineup(2)->heroes.at(0)->id);
    // Both changes leave before either answer has come, so each answer has to find its own
    // line-up.
    Player_GVG::m_pThis->MyRequestGVGEditLineUp(1, {{first, 3, 1, 0, 0}});
    Player_GVG::m_pThis->MyRequestGVGEditLineUp(2, {{second, 4, 2, 0, 0}});
    game.run(1);
    for (u8 team : {1, 2}) EXPECT_EQ(world()->GetGVGLineup(team)->heroes.size(), 1u) << int(team);
}

TEST_F(WarWorld, ItsAllianceLeavesHimRoom) {
    // At 3400 the alliance has had time to take plots on its own. It must have won some and still
    // have stayed under its limit, or the player could take nothing.
    later += 1000;
    enter();
    EXPECT_GT(world()->GetResNum(GVGRes_Area), 5);
    EXPECT_LT(world()->GetResNum(GVGRes_Area), world()->GetResMaxNum(GVGRes_Area));
}

// A server may send the newest part first.
TEST_F(WarWorld, NewsThatComesInPartsIsReadInItsOrder) {
    constexpr u8 Taken = 3;
    enter();
    GVGChatFrame::m_pThis->Clear();
    GVGChatFrame::m_pThis->DoExpand(true, GVGChatTab_System);
    game.run(1);  // the server answers with what it has
    // The part with Moth's line from time 20 arrives first, and the last part brings Fern's from
    // time 10. By time, Fern has to stand above Moth.
    for (const bool isLast : {false, true}) {
        sample::Filled<MSG_RESP_GVG_GETCHAT> part({.channel = GVGChat_System, .isLast = isLast});
        part->lines({.time = isLast ? 10u : 20u,
                     .type = Taken,
                     .name = isLast ? std::array<char, 32>{"Fern"} : std::array<char, 32>{"Moth"},
                     .text = {"1"}});
        game.receive(part);
        game.run(0.5f);
    }
    // The lines are joined from top to bottom, so the place of a name in the text tells which line
    // stands higher.
    std::string read;
    auto* lines =
        dynamic_cast<D_ScrollViewEx*>(game.control("GVGChatFrame", "#CanvasChat.CanvasSystem.ScrollViewSystem"));
    for (D_Control* line : lines->GetContent()->GetControls())
        read += dynamic_cast<D_Label*>(dynamic_cast<D_Canvas*>(line)->GetControl("LabelContent"))->GetText();
    EXPECT_LT(read.find("Fern"), read.find("Moth")) << read;
}

TEST_F(WarWorld, ItsNobilityMakesHeroesStronger) {
    constexpr int Talents = 5, More = 4;  // both for attack, and both for health
    // Written before the war is entered, so the heroes are strengthened when they go into battle.
    game.player()["nobility"][1] = Talents;
    enter();
    order(*field());
    const sample::war::World& war = *sample::war::present(*game.server);
    ASSERT_TRUE(game.runUntil([&] { return !war.battles.empty(); }));
    const MSG_BATTLE_HERO_INFO fought = sample::heroEntry(war.battles[0].attacker.heroes.at(0));
    const Json::Value& hero = *sample::heroOf(game.player(), fought.id);
    // The same hero at the same place, but built outside the war. What he has more in the report
    // is thus due to the nobility alone.
    const MSG_BATTLE_HERO_INFO usual = sample::heroEntry(sample::battleHero(game.player(), hero, fought.place));
    HeroBonus expected = usual.skin;
    for (size_t place : {0, 1}) expected[place] += More;
    EXPECT_EQ(HeroBonus(fought.skin), expected);
}

TEST_F(WarWorld, TheSignForReportsStaysUntilNothingIsNew) {
    enter();
    const D_Control* sign = game.control("GVGMainFrame", "LeftBottomCanvas.BattleReportCanvas.BattleReportTipImg");
    sample::Filled<MSG_RESP_GVG_REPORTID> news;
    news->own(0, 7);
    news->counts = {1, 0};
    game.receive(news);
    // Looked at directly after the delivery: the sign must not wait for another request.
    EXPECT_TRUE(sign->isVisible());
    // Drops the requests that were sent until now, so the count after the 40 seconds covers that
    // time alone.
    game.sent();
    game.run(40);
    EXPECT_EQ(std::ranges::count(game.sent(), 4334), 0) << "the player knows already";
    EXPECT_TRUE(sign->isVisible());
    // The same news again holds nothing that the game doesn't know, so the sign goes.
    game.receive(news);
    EXPECT_FALSE(sign->isVisible());
}

TEST_F(WarWorld, AReportIsSeenAgain) {
    enter();
    GVGLot* lot = field();
    order(*lot);
    ASSERT_TRUE(game.runUntil([&] { return lot->GetOccupiedType() == Occupied_Own; }));
    GVGBattleReportFrame::m_pThis->Show(true);
    // The row exists when the server's answer is there. Until then the control may be null, which
    // is why it is checked before its visibility.
    ASSERT_TRUE(game.runUntil([&] {
        const D_Control* button =
            game.control("GVGBattleReportFrame", "CanvasMain.PersonalCanvas.PersonalListBox[0].CanvasCell1.ButtonPlay");
        return button && button->IsVisibleEx();
    }));
    game.run(0.5f);
    game.tap("GVGBattleReportFrame", "CanvasMain.PersonalCanvas.PersonalListBox[0].CanvasCell1.ButtonPlay");
    ASSERT_TRUE(game.enter(State_GuildWarReport));
    const auto stands = [](const auto& heroes) {
        return std::ranges::any_of(heroes, [](const auto* hero) { return !hero->GetIsDead(); });
    };
    std::pair<bool, bool> last;  // which sides had heroes left when the battle ended
    ASSERT_TRUE(game.runUntil([&] {
        SceneBattleProcessor* battle = SceneBattleProcessor::Instance();
        const std::pair now(stands(battle->GetAttackHeroList()), stands(battle->GetDefendHeroList()));
        // When the scene is cleared, neither side has anyone standing. Such a moment isn't kept,
        // so `last` still holds the end of the battle when the report's frame opens.
        if (now.first || now.second) last = now;
        return LDBattleReportFrame::m_pThis->IsShow();
    }));
    EXPECT_FALSE(GVGReport::Shown().isLost);
    // The shown battle is played and not just read, so its end is compared with the report: the
    // side that marched in still stands, and the other one has fallen.
    EXPECT_EQ(last, std::pair(true, false)) << "it ends as the report says";
    const auto hasFallen = [](const GVGHero& hero) { return hero.isDead == 1; };
    EXPECT_TRUE(std::ranges::all_of(GVGReport::Shown().defenders, hasFallen));
    EXPECT_FALSE(std::ranges::all_of(GVGReport::Shown().attackers, hasFallen));
    game.run(1);
    game.tap("LDBattleReportFrame", "ExitBtn");
    EXPECT_TRUE(game.enter(State_GuildWarWorld));
    game.run(1);
    EXPECT_TRUE(GVGMainFrame::m_pThis->IsShow());
    EXPECT_FALSE(GameFrame::m_pThis->IsShow()) << "it is the city's";
}

TEST_F(WarWorld, APrizeIsPaidOnce) {
    constexpr i64 ToTheEnd = 1500;
    enter();
    later += ToTheEnd;
    ASSERT_TRUE(game.runUntil([] { return GVGAlertFrame::m_pThis->IsShow(); }));
    game.run(0.5f);
    game.tap("GVGAlertFrame", "CertainBtn");
    ASSERT_TRUE(game.enter(State_HomeCity));
    // A reference into the server's state, so each look at it sees what the server has written
    // since.
    const Json::Value& prize = game.player()["warPrize"];
    // The rewards are bits. Bit 0 is the alliance's prize, which the game knows as index 2.
    ASSERT_TRUE(game.runUntil([&] { return prize["rewards"].asInt() & 1; })) << "his alliance is among the best";
    ASSERT_TRUE(game.runUntil([] { return Player_GVG::m_pThis->IsRewardNotReceived(2, GVG_Alliances); }));
    const int credit = game.player()["credit"].asInt();
    // The three requests go out before the first answer comes, so the server has to refuse the
    // later ones by itself.
    for (int tap = 0; tap < 3; ++tap) RequestGVGReward(GVGReward_Union);
    game.run(1);
    const int won = game.player()["credit"].asInt() - credit;
    EXPECT_GT(won, 0);
    EXPECT_LE(won, 100);
    EXPECT_FALSE(Player_GVG::m_pThis->IsRewardNotReceived(2, GVG_Alliances));
    EXPECT_EQ(letters("War of Alliances"), 1) << "for tasks whose reward he hadn't claimed";
}

TEST_F(WarWorld, WhoeverHasFoughtIsPaidForItAlthoughHisAllianceHasRemovedHim) {
    constexpr i64 ToTheEnd = 1500;
    enter();
    sample::Client& client = *game.server->player();
    // Notes the deed directly instead of playing it. The number is large, so that a task is surely
    // done.
    sample::war::countDeed(client, *sample::war::present(*game.server), sample::war::Task_Taken, 1000);
    // He is removed while the war still runs, so at its end he is no longer found among the
    // alliance's members.
    sample::dismiss(*game.server, *sample::findAlliance(*game.server, 2), client.user, sample::Log_Removed);
    later += ToTheEnd;
    sample::war::running(*game.server);
    EXPECT_EQ(letters("War of Alliances"), 1);
}

TEST_F(WarWorld, WhoeverStaysAwayHasNoShareInItsPrizes) {
    constexpr i64 ToTheEnd = 1500;
    // enter() isn't called, so the player belongs to the alliance but was never on the map.
    later += ToTheEnd;
    // The results have to be written first. Before that his prize would be 0 in any case, and the
    // check below would say nothing.
    ASSERT_TRUE(game.runUntil([this] { return !game.server->state["warResults"]["union"].empty(); }));
    EXPECT_EQ(game.player()["warPrize"]["rewards"].asInt(), 0);
}

// They are known by their alliance. A city for each would fill the hall of the best.
TEST_F(WarWorld, ItsRankingsFoundNoCities) {
    enter();
    later += 600;
    sample::war::running(*game.server);
    const size_t cities = game.server->state["players"].size();
    std::set<std::string> names;
    for (int list : {13, 14})
        for (const sample::Ranked& one : sample::rankings().at(list)(*game.server->player(), {}))
            names.insert(one.name);
    // Shows that the lists are filled; an empty list couldn't have founded a city either.
    EXPECT_GT(names.size(), 20u);
    EXPECT_EQ(game.server->state["players"].size(), cities);
}

TEST_F(WarWorld, ANewcomersStoresTakeWhatItBrings) {
    // No war is played here. The tables themselves are searched, so a changed reward that is too
    // large for a new player's stores is named together with its task or place.
    for (int group : {1, 2})
        for (const T_GVG_TaskMake& make : *StaticDB_GVG::m_pThis->GetTaskMakes(1, group))
            for (const T_GVG_Task& task : make.tasks)
                EXPECT_FALSE(IsPlayerRewardTypeResFull(task.TaskReward)) << "task " << task.TaskId1;
    for (int ranking = GVGRanking_Players; ranking <= GVGRanking_Imperial; ++ranking)
        for (const auto& place : *StaticDB_GVG::m_pThis->GetGVGGift(1, ranking))
            EXPECT_FALSE(IsPlayerRewardTypeResFull(place.TaskReward)) << ranking << ", place " << place.Rank;
}

TEST_F(WarWorld, WhoeverCountsItsMembersLeavesThemTheirNames) {
    // A copy and not a reference: if the question for a name changed the saved one, the comparison
    // below would otherwise not notice it.
    const Json::Value members = (*sample::findAlliance(*game.server, 2))["members"];
    ASSERT_GT(members.size(), 1u);
    for (const std::string& user : members.getMemberNames()) {
        // Members with a player of their own are passed over; the name in the alliance's list is
        // expected of the others.
        if (sample::isPlayed(*game.server, user)) continue;
        EXPECT_EQ(sample::nameOf(*game.server, user), members[user]["name"].asString());
    }
}

// While heroes are signed up for the next war, its panel still leads to the prize. An unclaimed prize comes by letter.
TEST_F(WarWorld, APrizeWaitsInTheHall) {
    // A prize from an earlier war that was never claimed. When the next prize is given, this one
    // has to arrive by letter and not be lost.
    game.player()["warPrize"]["rewards"] = 1;
    for (Json::ArrayIndex i = 0; i < 3; ++i) game.player()["warPrize"]["ranks"][i] = i == 1;
    enter();
    later += 1500;
    ASSERT_TRUE(game.runUntil([] { return GVGAlertFrame::m_pThis->IsShow(); }));
    EXPECT_EQ(letters("The last war"), 1);
    game.run(0.5f);
    game.tap("GVGAlertFrame", "CertainBtn");
    ASSERT_TRUE(game.enter(State_HomeCity));
    ASSERT_TRUE(game.runUntil([] { return Player_GVG::m_pThis->IsRewardNotReceived(2, GVG_Alliances); }));
    GetMainPlayer()->GetCityCenter()->level = 2;
    BattleEntraceFrame::m_pThis->Show(EntraceTab_Alliance, false);
    game.run(0.5f);
    // The panel is that of the nations' war, which comes next, but its button leads to the prize
    // of the alliances' war.
    game.tap(BattleEntraceFrame::m_pThis->TouchActivity(NationsWar));
    game.run(0.2f);
    game.tap("BattleEntraceFrame", "#ActivityBottom.GVGCanvas.Prize");
    ASSERT_TRUE(GVGRankFrame::m_pThis->IsShow());
    EXPECT_TRUE(GVGRankFrame::m_pThis->GetControl("#CanvasTabs.CanvasTab_3")->isVisible())
        << "it was the alliances' war";

    constexpr int Won = 17;  // an item among the prizes of all places
    sample::Client& client = *game.server->player();
    // Gives as many pieces as still fit, so the bag is full for this item to the last place.
    sample::giveItem(client, Won, sample::roomForItem(client, Won));
    game.run(0.5f);
    game.tap("GVGRankFrame", "#ButtonReward", 0.7f);
    game.tap("AlertSimpleItemFrame", "CanvasBaseMain.CanvasButtons.ButtonOK", 0.5f);
    // The claim was refused, so the prize must stay open and the frame with it, for another try
    // once there is room.
    EXPECT_TRUE(Player_GVG::m_pThis->IsRewardNotReceived(2, GVG_Alliances)) << "the bag has no room for it";
    EXPECT_TRUE(GVGRankFrame::m_pThis->IsShow());
}

TEST_F(WarWorld, APrizeIsNotOfferedAgainWhenItsAnswerWasLost) {
    constexpr size_t Imperial = 3;
    // The value 2 is bit 1, which stands for index 3. Just the game is told of the prize; the
    // server knows of none, as if it had paid already.
    Player_GVG::m_pThis->SetRewards(2);
    ASSERT_TRUE(Player_GVG::m_pThis->IsRewardNotReceived(Imperial, GVG_Alliances));
    RequestGVGReward(GVGReward_Imperial);
    EXPECT_TRUE(game.runUntil([] { return !Player_GVG::m_pThis->IsRewardNotReceived(Imperial, GVG_Alliances); }));
}

TEST_F(WarWorld, StoneRaisesTheCamp) {
    constexpr i32 FoodOfALevel = 300;
    enter();
    // The clock stands still at the present moment. Stone, food and area can then change through
    // the test's own requests alone.
    game.server->now = [at = game.server->now()] { return at; };  // no plot is won or lost meanwhile
    GVGLot* camp = world()->GetLot(world()->GetSelfGuildLotID());
    const i32 stone = world()->GetResNum(GVGRes_Stone), food = world()->GetResAddNum(GVGRes_Food);
    GVGCityLevelUpFrame::m_pThis->Show(*camp);
    game.run(1);
    refuseOnce(game, 4321, Message(4322, 104).set<u8>(4, 1));
    game.tap("GVGCityLevelUpFrame", "MainCanvas.RightCanvas.ComfirmBtn");
    game.run(1);
    // The refused gift must not cost anything, neither at the tap nor after the answer.
    EXPECT_EQ(world()->GetResNum(GVGRes_Stone), stone);
    RequestGVGCityLevelUp(camp->GetId(), 600);
    // Read after the request was sent but before the game runs again, so it is still the limit of
    // the old level.
    const i32 plots = world()->GetResMaxNum(GVGRes_Area);
    ASSERT_TRUE(game.runUntil([&] { return camp->GetLotInfo().level == 2; }));
    EXPECT_EQ(world()->GetResNum(GVGRes_Stone), stone - 600);
    EXPECT_EQ(camp->GetLotInfo().stone, 100u) << "what is left counts for the next level";
    game.run(0.5f);
    EXPECT_EQ(world()->GetResAddNum(GVGRes_Food), food + FoodOfALevel);
    EXPECT_GT(world()->GetResMaxNum(GVGRes_Area), plots);
}

TEST_F(WarWorld, StoneIsGivenByHundredsToTheLast) {
    constexpr int HearthAndHome = 2, Stone = 250;
    constexpr const char* Screen = "GVGCityLevelUpFrame";
    // Set before the map is entered, because the game learns of the alliance's stores on its way
    // in.
    sample::war::present(*game.server)->sides[HearthAndHome].resources[sample::war::Stone] = Stone;
    enter();
    ASSERT_EQ(world()->GetResNum(GVGRes_Stone), Stone);
    GVGCityLevelUpFrame::m_pThis->Show(*world()->GetLot(world()->GetSelfGuildLotID()));
    game.run(0.5f);
    // From 100 the amount grows to 200 and then stops at 250, not 300, as there isn't more. Down
    // it goes to 150 and 50; another step would lead below zero, so 50 stays. The last button
    // takes the whole 250.
    for (const auto& [button, amount] : {std::pair{"plusBtnImg", "200"},
                                         {"plusBtnImg", "250"},
                                         {"minusBtnImg", "150"},
                                         {"minusBtnImg", "50"},
                                         {"minusBtnImg", "50"},
                                         {"tomaxBtn", "250"}}) {
        game.click(Screen, std::string("MainCanvas.RightCanvas.") + button);
        EXPECT_EQ(game.text(Screen, "MainCanvas.RightCanvas.haveNum"), amount);
    }
}

TEST_F(WarWorld, ALineUpGetsTheNameThatWasTyped) {
    enter();
    GVGAlertFrame::m_pThis->Show(GVGAlert_Rename, 1);
    game.run(0.5f);
    // The name is put into the box directly, and the button then has to read it from there.
    dynamic_cast<D_EditBox*>(game.control("GVGAlertFrame", "CanvasMain.TeamNameEditBox"))->SetText("Vanguard");
    game.tap("GVGAlertFrame", "CertainBtn");
    EXPECT_EQ(world()->GetGVGLineup(1)->GetName(), "Vanguard");
}

// Each war has one harvest, some minutes after its beginning.
TEST_F(WarWorld, AnHourBringsFood) {
    constexpr int HearthAndHome = 2;
    constexpr i64 Soon = 12;
    const sample::war::World& war = *sample::war::present(*game.server);
    const auto held = [&] { return war.sides.at(HearthAndHome).resources.at(sample::war::Food); };
    const i32 food = held();
    // now() already includes `later`, so the difference is exactly what is missing until 12
    // seconds before the harvest. The map is entered first and the food arrives while the player
    // looks on.
    later += war.begin + sample::war::Harvest - Soon - game.server->now();
    enter();
    ASSERT_TRUE(game.runUntil([&] { return world()->GetResNum(GVGRes_Food) > food; }));
    game.run(10);
    // Game and server each count the food, and after the harvest both must have come to the same
    // number.
    EXPECT_EQ(world()->GetResNum(GVGRes_Food), held());
}

TEST_F(WarWorld, RememberedPlacesOutliveALoginButNotTheWar) {
    UserLocalData* data = UserLocalData::s_pInstance;
    const auto countPlaces = [=] {
        // Reads the places back from where they are saved, so the count doesn't rest on what is
        // still in memory.
        data->LoadUserLocalData(ULD_GVG_POS);
        return data->guildWarPositions.entries.size();
    };
    for (int place : {101, 102}) {
        // The memory is empty before each new place. The second one has to load the saved list
        // first, or it would overwrite the first place and leave one entry.
        data->ClearData();  // as each login does
        Player_GVG::m_pThis->GVGWorldChangeFloorInfo(Player_GVG::Favourite_Add, place);
    }
    EXPECT_EQ(countPlaces(), 2u);
    data->ClearData();
    Player_GVG::m_pThis->CleanFavoritePosID();
    // Emptied once more, so a list that was cleared in memory but not where it is saved would come
    // back with two places.
    data->ClearData();
    EXPECT_EQ(countPlaces(), 0u);
}

TEST_F(WarWorld, AtTheEndOfAPhaseTheLineUpWaitsForTheNextRecord) {
    constexpr u16 Hero = 11;
    // The hero's id is in the message each time. Whether he counts depends on the number of heroes
    // in byte 54 and on the seconds that are left.
    const auto isIn = [&](u32 secondsLeft, u8 heroes) {
        game.receive(sample::Message(4301, 584)
                         .set<i64>(8, 1)
                         .set<u32>(32, secondsLeft)
                         .set<u8>(52, GVG_SigningUp)
                         .set<u8>(54, heroes)
                         .set<u16>(56, Hero)
                         .set<u8>(577, 1));
        game.run(0.2f);
        return Player_GVG::m_pThis->IsHeroInTeam(Hero);
    };
    EXPECT_TRUE(isIn(60, 1));
    // With no seconds left the phase is over, and the empty line-up isn't believed yet. The next
    // record with 60 seconds and no heroes does clear it.
    EXPECT_TRUE(isIn(0, 0));
    EXPECT_FALSE(isIn(60, 0));
}

// Each screen of the war opens twice, with a login between.
TEST_F(WarWorld, ItsScreensComeAgain) {
    for (int login = 0; login < 2; ++login) {
        enter();
        for (const char* screen : {"GVGConsortiaFrame", "GVGCityProcessFrame", "GVGTaskFrame", "GVGRankFrame",
                                   "GVGNobilityFrame", "GVGThumbnailFrame", "GVGBattleReportFrame"}) {
            OpenScreen(screen);
            game.run(0.7f);
            // One and not just any: a frame that was left over from the first login would be
            // counted as well.
            EXPECT_EQ(std::ranges::count(game.screens(), screen), 1) << screen;
            FrameManager::m_pThis->GetShown(screen)->Close(false);
        }
        GVGChatFrame::m_pThis->DoExpand(true, GVGChatTab_Alliance);
        // The text has a format's place and a tag in it. It is what a player may type, so the chat
        // must bear both.
        RequestGVGDoChat(GVGChat_Text, GVGChat_Alliance, "%s <b>hello</b>");
        game.run(1);
        GVGChatFrame::m_pThis->DoExpand(false);
        game.run(0.5f);
        // The login between the two rounds: the line is cut, the game goes home and enters the
        // city again, so the second round meets frames that have been used before.
        if (!login) game.server->disconnect();
        if (!login) GameStateMgr::GoHome();
        if (!login) game.enterCity();
    }
}

TEST_F(WarWorld, ATapBesideAWindowClosesIt) {
    enter();
    for (const char* window :
         {"GVGBattleReportPopFrame", "GVGInfoPopFrame", "GVGTeamSelectFrame", "Nobility_TalentFrame"}) {
        OpenScreen(window);
        game.run(0.5f);
        ASSERT_TRUE(FrameManager::m_pThis->GetShown(window)) << window;
        // This point lies beside all four windows, so the same tap serves for each.
        game.tap({1200, 360});
        EXPECT_FALSE(FrameManager::m_pThis->GetShown(window)) << window;
    }
}

// The war's screens list its heroes and plots, which are gone once the player is home.
TEST_F(WarWorld, ItsScreensCloseOnEveryWayHome) {
    enter();
    GVGLot* lot = field();
    ASSERT_TRUE(lot);
    GVGExpeditionFrame::m_pThis->Show(1, lot->GetId());
    game.run(0.5f);
    ASSERT_TRUE(GVGExpeditionFrame::m_pThis->IsShow());
    // Goes home without the map's own button. The frames thus have to be closed by the change of
    // state and not by a tap.
    GameStateMgr::GoHome();
    game.run(0.5f);
    EXPECT_FALSE(GVGExpeditionFrame::m_pThis->IsShow() || GVGMainFrame::m_pThis->IsShow());
}

TEST_F(WarWorld, AHeroWhoLacksStrengthIsFedBeforeHeMarches) {
    enter();
    const GVGLot* lot = field();
    ASSERT_TRUE(lot);
    // Changed in the game alone. Its screen decides by this number whether the hero has to be fed.
    world()->GetGVGLineup(1)->heroes.at(0)->strength = 30;
    GVGExpeditionFrame::m_pThis->Show(1, lot->GetId());
    game.run(0.5f);
    game.tap("GVGExpeditionFrame", "#ListBoxHero[0].CanvasCell1");
    game.tap("GVGExpeditionFrame", "MainCanvas.CanvasPop.HPBtn");
    EXPECT_TRUE(GVGHeroRecoveryFrame::m_pThis->IsShow());
}

TEST(WorldGrid, StopsAtTheEdge) {
    // The two grids count differently. This one has cells from 0 and 180 in a row, so 181 begins
    // the second row. The nations' grid has cells from 1 and 220 in a row: 220 * 220 = 48400 is
    // its last.
    EXPECT_EQ(AllianceGrid.id({0, 0}), 1);
    EXPECT_EQ(AllianceGrid.cell(181), (WorldGrid::Cell{0, 1}));
    EXPECT_EQ(NationsGrid.cell(48400), (WorldGrid::Cell{220, 220}));
    EXPECT_EQ(NationsGrid.cell(221), (WorldGrid::Cell{1, 2}));
    const auto count = [](const WorldGrid& grid, int id) {
        int cells = 0;
        grid.around(id, 1, [&](int) { ++cells; });
        return cells;
    };
    // 180 is the last cell of the first row, a corner, so just 2 by 2 cells are left. 182 is the
    // cell {1, 1} and has its full 3 by 3; without the edge, 180 would wrap into the next row.
    EXPECT_EQ(count(AllianceGrid, 180), 4) << "it stops at the edge";
    EXPECT_EQ(count(AllianceGrid, 182), 9);
}

// A march between nations leads through a gate. Server and game read the gates from the same map.
TEST(NationsGround, ItsGatesJoinNations) {
    constexpr auto Grid = sample::war::gridOf(sample::war::Nations);
    const int camp = Grid.at(116, 106), beyond = Grid.at(81, 71), gate = Grid.at(88, 98);
    sample::war::World world;
    world.kind = sample::war::Nations;
    // A small world with one alliance, its camp and its nation. Everything else is left out, so
    // the way depends on the gate alone.
    world.sides[1].camp = camp;
    world.lots[camp].nation = 1;
    // No stops mean that there is no way: the gate doesn't belong to the nation yet. Once it does,
    // it becomes the stop in the middle.
    EXPECT_TRUE(sample::war::wayTo(world, 1, camp, beyond).stops.empty());
    world.lots[gate].nation = 1;
    EXPECT_EQ(sample::war::wayTo(world, 1, camp, beyond).stops, (std::vector<int>{camp, gate, beyond}));
}

// After a restart of the server, plots, marches, reports and chat are as they were.
TEST_F(WarWorld, OutlivesTheServersRestart) {
    // Without this the server doesn't save its state, and the one that restart() makes would begin
    // with nothing.
    game.server->isKept = true;
    enter();
    // The id is kept and not the plot, because it serves the game's world and both servers' worlds
    // alike.
    const int lot = field()->GetId();
    order(*field());
    ASSERT_TRUE(game.runUntil([&] { return world()->GetLot(lot)->GetOccupiedType() == Occupied_Own; }));
    // Copied, because the world they come from is gone after restart().
    const std::vector<std::string> guards = sample::war::present(*game.server)->battles.back().defender.heroes;
    const size_t fighters = sample::war::present(*game.server)->fighters.at("1001").size();
    restart();
    const sample::war::World* war = sample::war::running(*game.server);
    ASSERT_TRUE(war);
    EXPECT_EQ(war->lots.at(lot).owner, 2);
    ASSERT_FALSE(war->battles.empty());
    EXPECT_EQ(war->battles.back().lot, lot);
    EXPECT_FALSE(war->battles.back().attacker.heroes.empty());
    EXPECT_EQ(war->battles.back().defender.heroes, guards);
    EXPECT_EQ(war->fighters.at("1001").size(), fighters);
}

// Nobody asks for anything between the war's end and the restart.
TEST_F(WarWorld, PaysItsPrizesOnceAlsoIfTheServerStartsAnew) {
    constexpr i64 ToTheEnd = 1500;
    game.server->isKept = true;
    enter();
    for (int i = 0; i < 5; ++i) game.server->step();  // hears what is still on its way
    later += ToTheEnd;
    // A single step has to end the war and pay. The game isn't run, so no request of a player can
    // set this off.
    game.server->step();
    ASSERT_EQ(letters("War of Alliances"), 1);
    restart();
    sample::war::running(*game.server);
    // The second server finds the war ended as well. It has to know from the saved state that the
    // prizes were paid, or a second letter would arrive.
    EXPECT_EQ(letters("War of Alliances"), 1);
}

// The last war is played to its end when somebody looks at the next one.
TEST_F(WarWorld, AConquestOfTheLastOneLeavesTheNextAsItIs) {
    enterNations();
    order(*field());
    ASSERT_TRUE(game.runUntil([] { return world()->GetGVGLineup(1)->GetStatus() == Lineup_Marching; }));
    // An hour later another war is present. The march is still under way in the last one, so its
    // arrival is worked out when the next war is asked for.
    later += 3600;
    const sample::war::World& next = *sample::war::present(*game.server);
    EXPECT_EQ(game.player()["warTasks"]["done"][std::to_string(sample::war::Task_Taken)], 1);
    // At its beginning the new war has no owners but those of the camps. A field won in the last
    // war would make the count one too high.
    EXPECT_EQ(std::ranges::count_if(next.lots, [](const auto& lot) { return lot.second.owner != 0; }),
              i64(next.sides.size()))
        << "each alliance has one camp";
}

TEST_F(WarWorld, TheWayToAPlotLeadsOutOfItsAlliancesScreen) {
    enter();
    GVGConsortiaFrame::m_pThis->Show(true);
    game.run(0.5f);
    GVGAlertFrame::m_pThis->Show(GVGAlert_GoTo, world()->GetSelfGuildLotID());
    game.run(0.5f);
    // The answer has to lead to the plot on the map, so the alliance's screen must make way for
    // the map's own.
    game.tap("GVGAlertFrame", "CertainBtn");
    game.run(0.5f);
    EXPECT_FALSE(GVGConsortiaFrame::m_pThis->IsShow());
    EXPECT_TRUE(GVGMainFrame::m_pThis->IsShow());
}

TEST_F(WarWorld, TheFirstMoveOfTheViewClosesThePanelOfThePlotItWentTo) {
    enter();
    BattlePalacesBaseScene* scene = world()->GetWorldScene();
    // The finger goes 30 points and then 10 more. The first part alone could still be a tap, so it
    // is the second that moves the view, and by very little.
    const auto moveView = [&] {
        game.press({400, 500});
        game.move({370, 500});  // up to here it may become a tap
        game.move({360, 500});
        game.run(0.2f);
        game.lift();
    };
    for (int plots = 0; plots < 8; ++plots) {
        // The view starts up to seven plots away, so it needs various ways to reach the camp. Its
        // own movement must not count as the player's and close the panel on arrival.
        scene->LocationFloorId(world()->GetSelfGuildLotID() + plots, false);
        game.run(1);
        scene->LocationFloorId(world()->GetSelfGuildLotID(), true);
        ASSERT_TRUE(game.runUntil([] { return GVGMainFrame::m_pThis->IsShowOperatorBtn(); }));
        game.run(0.2f);
        EXPECT_TRUE(GVGMainFrame::m_pThis->IsShowOperatorBtn()) << "from " << plots << " plots away";
    }
    moveView();
    EXPECT_FALSE(GVGMainFrame::m_pThis->IsShowOperatorBtn());
    // Here the panel is opened by a tap and not by a journey of the view. The same small move then
    // leaves it open.
    scene->DoMapTouchedCell(world()->GetSelfGuildLotID());
    moveView();
    EXPECT_TRUE(GVGMainFrame::m_pThis->IsShowOperatorBtn()) << "later ones may be small";
}

// The server tells who holds the field before the battle that the map shows has ended.
TEST_F(WarWorld, ATakenFieldIsListed) {
    enter();
    const GVGLot* lot = field();
    ASSERT_TRUE(lot);
    const int kind = lot->GetLotInfo().level;
    order(*lot);
    game.run(0.5f);
    // The list is opened before the field is taken, so it has to take in the new plot by itself.
    GVGConsortiaFrame::m_pThis->Show(true);
    game.run(0.5f);
    game.tap("GVGConsortiaFrame", "#CanvasTabs.CanvasTab_2");
    game.run(0.5f);
    // The kinds are listed from the highest down, so the row is counted back from
    // GVGPlayer::Cities.
    game.tap("GVGConsortiaFrame", "#TypeListBox[" + std::to_string(GVGPlayer::Cities - kind) + "].CanvasCell1");
    ASSERT_TRUE(game.runUntil([=] { return lot->GetOccupiedType() == Occupied_Own; }));
    const auto* list = GVGConsortiaFrame::m_pThis->Get<D_ListBox>("#LotListBox");
    ASSERT_TRUE(list);
    // The own mark comes first and the list may follow a moment later, which is why this is waited
    // for and not checked at once.
    EXPECT_TRUE(game.runUntil([=] { return size_t(list->Count()) == world()->GetGuildLotInfoByType(kind).size(); }));
}

// ---- what leaders decide

// The leader chooses a nation and one of two hours to fight at. The player's next login tells both.
TEST_F(WarWorld, ALeaderChoosesForHisAlliance) {
    constexpr int Duchies = 2, LastHour = 1;
    Player_GVG* war = Player_GVG::m_pThis;
    // Written at the server, which decides by the post who may choose. The game's own buttons
    // aren't used here.
    game.server->state["alliances"]["2"]["members"]["1001"]["post"] = Post_Leader;
    later += 1500;
    ASSERT_TRUE(game.runUntil([&] { return war->GetStatus(GVG_Nations) == GVG_SigningUp; }));
    // Begins with another nation, so that the 2 below can come from the request alone.
    game.server->state["alliances"]["2"]["warCamp"] = 1;
    RequestThornsSetCamp(Duchies);
    RequestGVGSceneSet(LastHour, GVG_Nations);
    game.run(1);
    // The game forgets what it knows and asks again. What it shows afterwards is thus the server's
    // answer and not its own guess from the requests.
    war->Clear();
    war->MyRequestSeasonInfo(0, {}, GVG_Nations);
    ASSERT_TRUE(game.runUntil([&] { return war->GetStatus(GVG_Nations) == GVG_SigningUp; }));
    EXPECT_EQ(war->GetSeason(GVG_Nations).camp, Duchies);
    EXPECT_EQ(war->GetScene(), LastHour);
    EXPECT_TRUE(war->GetSeason(GVG_Nations).isKingdomOpen) << "fewer fight for it";
}

// A city's lord sends out line-ups that other members have entrusted to the city; here the lord's own is among them.
TEST_F(WarWorld, ALordLeadsTheLegion) {
    game.server->state["alliances"]["2"]["members"]["1001"]["post"] = Post_Leader;
    enter();
    const i32 camp = world()->GetSelfGuildLotID();
    world()->GetWorldScene()->DoMapTouchedCell(camp);
    // The last argument is 1 here and 0 in other orders: it entrusts the line-up to the city's
    // lord. The line-up stands in the camp, whose lord the player becomes with the next request.
    RequestGVGOperateLine(1, GVGOrder_Hold, camp, 1);
    RequsetGVGChatelainSet(camp, GetUserId(), Chatelain_Appoint);
    ASSERT_TRUE(game.runUntil([] { return world()->IsCityLord(GetUserId()); }));
    GVGLot* target = field();
    world()->GetWorldScene()->DoMapTouchedCell(target->GetId());
    const i32 water = world()->GetResNum(GVGRes_Water);
    GVGLegionFrame::m_pThis->Show(target->GetId());
    const char* first = "CanvasMain.ListBox[0].CanvasCell1.CheckBox";
    // The lord's list of line-ups comes from the server, so its first row may not exist yet.
    ASSERT_TRUE(game.runUntil([&] {
        const D_Control* box = game.control("GVGLegionFrame", first);
        return box && box->IsVisibleEx();
    }));
    game.run(0.5f);
    game.tap("GVGLegionFrame", first);
    game.tap("GVGLegionFrame", "#ButtonOK");
    game.run(0.5f);
    game.tap("AlertSimpleFrame", "CanvasBaseMain.CanvasButtons.ButtonOK");
    game.run(1);
    ASSERT_TRUE(world()->GetGVGLineup(1)->IsMoving()) << "his was the one he chose";
    EXPECT_LT(world()->GetResNum(GVGRes_Water), water);
    ASSERT_TRUE(game.runUntil([&] { return target->GetOccupiedType() == Occupied_Own; }));
    EXPECT_TRUE(game.runUntil([] { return !world()->GetGVGLineup(1)->isEntrusted; })) << "the next order is his own";
}

// The leader gives a city to another alliance of the nation. Then the next gift has to wait.
TEST_F(WarWorld, ALeaderGivesACityAway) {
    constexpr int HearthAndHome = 2;
    game.server->state["alliances"]["2"]["members"]["1001"]["post"] = Post_Leader;
    enterNations();
    const i32 lot = field()->GetId();
    sample::war::World& war = *sample::war::present(*game.server);
    sample::war::take(war, lot, HearthAndHome);
    // take() changes the server's world alone. The players on the map learn of it through this
    // message, and the game has to know the city before it can be given away.
    sample::war::tellLots(*game.server, war, {lot});
    ASSERT_TRUE(game.runUntil([&] { return world()->GetLot(lot)->GetLotInfo().owner == HearthAndHome; }));
    GVGCityTransferFrame::m_pThis->Show(lot);
    const char* first = "#ListBox[0].CanvasCell1.ButtonTransfer";
    ASSERT_TRUE(game.runUntil([&] {
        const D_Control* button = game.control("GVGCityTransferFrame", first);
        return button && button->IsVisibleEx();
    }));
    game.run(0.5f);
    game.tap("GVGCityTransferFrame", first);
    game.run(0.5f);
    game.tap("AlertSimpleFrame", "CanvasBaseMain.CanvasButtons.ButtonOK");
    ASSERT_TRUE(game.runUntil([&] { return world()->GetLot(lot)->GetLotInfo().owner != HearthAndHome; }));
    // The city must have a new owner and not be left without one, and it has to stay within the
    // nation.
    EXPECT_TRUE(war.lots[lot].owner);
    EXPECT_EQ(war.lots[lot].nation, war.lots[war.sides[HearthAndHome].camp].nation);
    EXPECT_FALSE(Player_GVG::m_pThis->CanTransferLot());
}

// The server may count the gates as open a moment before the game's countdown ends.
TEST_F(WarWorld, NationsAreFriendsOnceTheGatesOpen) {
    constexpr i32 Others = 99;
    enterNations();
    // The clock stands still with more than a second to go, so the countdown can't open the gates
    // before the message below does.
    game.server->now = [at = game.server->now()] { return at; };
    ASSERT_GT(world()->GetSurplusGateTime(), 1);
    const GVGLot* lot = field();
    ASSERT_TRUE(lot);
    const u8 nation = world()->GetLot(world()->GetSelfGuildLotID())->GetLotInfo().nation;
    Message held(4305, 979);
    // The message tells of one plot: the alliance 99 holds it, which belongs to the player's own
    // nation. While the gates are shut, even such an alliance counts as foreign.
    held.set<u32>(4, u32(game.server->now())).set<u8>(976, 1);
    held.set<u32>(16, u32(lot->GetId())).set<i32>(20, Others).set<u8>(34, 1).set<u8>(37, nation);
    game.receive(held);
    EXPECT_EQ(lot->GetOccupiedType(), Occupied_Foreign);
    // The server's word opens the gates although the game still counts down, and plots that were
    // told earlier have to change their mark, too.
    game.receive(Message(4337, 93));
    EXPECT_TRUE(game.runUntil([&] { return lot->GetOccupiedType() == Occupied_Friend; }));
}

// The game offers to march there, so the server must agree.
TEST_F(WarWorld, AFriendsCampOpensTheWayToThePlotsAroundIt) {
    enterNations();
    // Five seconds more than the countdown, so game and server both count the gates as open.
    later += i64(world()->GetSurplusGateTime()) + 5;
    ASSERT_TRUE(game.runUntil([] { return world()->GetSurplusGateTime() <= 0; }));
    game.run(2);
    // Such a plot touches own or friendly ground, and all of that ground is a friend's camp. So
    // nothing but the camp can open the way to it.
    const auto isOpenedByACamp = [](GVGLot* lot) {
        std::vector<GVGLot*> near = world()->GetNeighbourLot(lot->GetId(), 1);
        std::erase_if(near, [](const GVGLot* one) { return !one->IsSelfFlot(true) && !one->IsFriendFlot(true); });
        return !near.empty() && std::ranges::all_of(near, [](const GVGLot* one) {
            return one->GetCentreId() && one->GetOccupiedType() == Occupied_FriendCamp;
        });
    };
    for (int id = 1; id <= NationsGrid.last() * NationsGrid.last(); ++id) {
        GVGLot* lot = world()->GetLot(id);
        if (!lot || lot->GetCityType() != City_Field || !isOpenedByACamp(lot) ||
            world()->GetGotoLotCode(1, id) != Opt_Fine)
            continue;
        // The first plot that the game offers is enough. If the server saw the rule differently,
        // it would refuse and the line-up would never move.
        RequestGVGOperateLine(1, GVGOrder_Attack, id, 0);
        EXPECT_TRUE(game.runUntil([] { return world()->GetGVGLineup(1)->IsMoving(); }));
        return;
    }
    // Without such a plot nothing was tested, so this counts as a failure.
    FAIL() << "no friend has his camp near";
}

TEST_F(WarWorld, AMarchThatStartsAtItsGateIsOnItsWay) {
    enterNations();
    const i32 camp = world()->GetSelfGuildLotID();
    StaticDB_Thorns* map = StaticDB_Thorns::m_pThis;
    const i32 gate = map->GetMapAreaGateList(e_Thorns_NationType(map->GetMapEdit_NationValue(camp))).front();
    GVGMapMarch march;
    march.type = March_Attack;
    // The march begins at the gate that is also its first stop. The leg must lead on to the camp,
    // and not from the gate to itself with no way to go.
    march.from = march.relays[0] = gate;
    march.to = camp;
    march.left = 1;
    const GVGMapMarch::Leg leg = march.GetLeg();
    EXPECT_EQ(leg.from, gate);
    EXPECT_EQ(leg.to, camp);
    EXPECT_EQ(leg.left, 1);
    // The relay is still set, but the march is now a return, so the points leave it out.
    march.from = gate + 1;
    march.type = March_Return;
    EXPECT_EQ(march.GetPoints(), (std::vector<i32>{gate + 1, camp})) << "the way home is direct";
}

TEST_F(WarWorld, NationsHoldASeatBeforeItIsTheirs) {
    constexpr int HearthAndHome = 2;
    enterNations();
    sample::war::World& war = *sample::war::present(*game.server);
    const auto nationOf = [&](int alliance) { return war.lots.at(war.sides.at(alliance).camp).nation; };
    // Looks for an alliance whose camp lies in another nation, because the same act by a friend
    // would be marked differently.
    const auto foe = std::ranges::find_if(
        war.sides, [&](const auto& side) { return nationOf(side.first) != nationOf(HearthAndHome); });
    ASSERT_TRUE(foe != war.sides.end());
    const i32 seat = world()->GetMainCityAreaID();
    sample::war::take(war, seat, foe->first);
    sample::war::tellLots(*game.server, war, {seat});
    // First the seat is contested: it is held, but not yet won. After a minute without a change it
    // becomes the foreign nation's own.
    ASSERT_TRUE(game.runUntil([&] { return world()->GetLot(seat)->GetOccupiedType() == Occupied_Contested; }));
    EXPECT_EQ(world()->GetLot(seat)->GetState(), LotState_Held);
    later += 60;
    EXPECT_TRUE(game.runUntil([&] { return world()->GetLot(seat)->GetOccupiedType() == Occupied_Foreign; }));
}

// ---- two games

static void joinTheWar(Game& game) {
    game.enterCity();
    // The same steps as in the fixture above, written for a game that is passed in, because both
    // games need them.
    RequestJoinConsortia(2, 0);
    ASSERT_TRUE(game.runUntil([] { return Player_GVG::m_pThis->GetSeason(GVG_Present).hasSignedUp; }));
    Entrance::Enter(*Entrance::Get(AlliancesWar));
    ASSERT_TRUE(game.runUntil([] { return GetGVGPlayer()->CanMsgExcute() && GetGVGPlayer()->GetGuildByID(2); }));
}

// Goes by the mark that the game gives a plot. So the player finds a free field with it, and the
// ally finds the one that was taken.
static GVGLot* beside(GVG_OccupiedType occupied) {
    GVGPlayer* world = GetGVGPlayer();
    for (GVGLot* lot : world->GetNeighbourLot(world->GetSelfGuildLotID(), 2))
        if (!lot->GetCentreId() && lot->GetCityType() == City_Field && lot->GetOccupiedType() == occupied) return lot;
    return nullptr;
}

// An ally sees the march, and who holds the field after it.
static void lookOn(Game& game) {
    joinTheWar(game);
    // First the march has to be drawn and then the field to change its mark, so the ally sees the
    // conquest happen and doesn't just meet its result.
    EXPECT_TRUE(game.runUntil([] { return GetGVGPlayer()->GetWorldScene()->GetPathCount() > 0; }));
    EXPECT_TRUE(game.runUntil([] { return beside(Occupied_Own); }));
}

TEST(TwoGames, SeeTheSameWar) {
    Visitor visitor(lookOn);
    Game game;
    // The same start as `later` has in the fixture: the alliances' war has just begun.
    game.server->now = [clock = game.server->now] { return clock() + 2400; };
    joinTheWar(game);
    visitor.come(game);
    // The ally may arrive after the first march is over. So the player attacks another free field
    // whenever his line-up is home, until the visitor has seen enough and left.
    ASSERT_TRUE(game.runUntil([&] {
        const GVGLot* lot = beside(Occupied_None);
        if (lot && GetGVGPlayer()->GetGVGLineup(1)->GetStatus() == Lineup_Home)
            RequestGVGOperateLine(1, GVGOrder_Attack, lot->GetId(), 0);
        game.run(1);
        return visitor.hasLeft();
    }));
}
