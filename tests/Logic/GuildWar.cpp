// The world of the guild war, from the battle hall to a plot that changes hands.
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/ThornsScene.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/GuildWar/GVGAlertFrame.h"
#include "Classes/UI/GuildWar/GVGExpeditionFrame.h"
#include "Classes/UI/GuildWar/GVGMainFrame.h"
#include "Classes/UI/GuildWar/GVGTeamSelectFrame.h"
#include "sample/server/SlowLine.h"
#include "tests/support/Visitor.h"

using sample::Message;

namespace {

constexpr int AlliancesWar = 34, NationsWar = 47;

struct WarWorld : testing::Test {
    void SetUp() override {
        constexpr int HearthAndHome = 2;
        game.server->now = [this, clock = game.server->now] { return clock() + later; };
        game.enterCity();
        RequestJoinConsortia(HearthAndHome, 0);
        ASSERT_TRUE(game.runUntil([] { return Player_GVG::m_pThis->GetSeason(GVG_Present).hasSignedUp; }));
    }
    void TearDown() override { sample::SlowLine::seconds = 0; }
    void enter(int war = AlliancesWar) {
        Entrance::Enter(*Entrance::Get(war));
        ASSERT_TRUE(game.runUntil([] { return world()->CanMsgExcute() && world()->GetGuildByID(2); }));
        game.run(1);
    }
    // A field beside the camp that nobody holds.
    static GVGLot* field() {
        for (GVGLot* lot : world()->GetNeighbourLot(world()->GetSelfGuildLotID(), 2))
            if (!lot->GetCentreId() && lot->GetCityType() == City_Field && !lot->GetLotInfo().owner) return lot;
        return nullptr;
    }
    void order(const GVGLot& lot) {
        world()->GetWorldScene()->DoMapTouchedCell(lot.GetId());
        ASSERT_TRUE(GVGMainFrame::m_pThis->IsShowOperatorBtn());
        game.run(0.3f);
        game.tap("GVGMainFrame", "CanvasOperate.CanvasButton.Fight");
        ASSERT_TRUE(GVGTeamSelectFrame::m_pThis->IsShow());
        game.tap("GVGTeamSelectFrame", "CertainBtn");
        ASSERT_TRUE(GVGExpeditionFrame::m_pThis->IsShow());
        game.run(0.5f);
        game.tap("GVGExpeditionFrame", "CertainBtn");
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
    const i32 water = world()->GetResNum(GVGRes_Water), area = world()->GetResNum(GVGRes_Area);
    order(*lot);
    ASSERT_TRUE(game.runUntil([] { return world()->GetGVGLineup(1)->GetStatus() == Lineup_Marching; }));
    EXPECT_LT(world()->GetResNum(GVGRes_Water), water);
    ASSERT_TRUE(game.runUntil([&] { return lot->GetOccupiedType() == Occupied_Own; }));
    EXPECT_GT(world()->GetResNum(GVGRes_Area), area);
    ASSERT_TRUE(game.runUntil([] {
        const GVGLineup* lineup = world()->GetGVGLineup(1);
        return lineup->GetStatus() == Lineup_Home && !lineup->GetMarch();
    }));
    EXPECT_LT(world()->GetGVGLineup(1)->heroes.at(0)->strength, 100u);
    EXPECT_FALSE(lot->IsInBattle());
}

TEST_F(WarWorld, ARefusedOrderCostsNothing) {
    enter();
    const i32 water = world()->GetResNum(GVGRes_Water);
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
    const i32 most = world()->GetResMaxNum(GVGRes_Area);  // by the camp alone: no town can be taken yet
    game.receive(Message(4306, 52).set<u8>(17, 1));       // of nobody, from nowhere
    NC::Notify(NC::Event<>{4388});
    ASSERT_TRUE(game.runUntil([] { return world()->GetGVGLineup(1)->IsMoving(); }));
    game.run(1);
    EXPECT_EQ(world()->GetResMaxNum(GVGRes_Area), most);
}

// It ends while he looks on: he is told, and goes home. Then it is the nations' turn, whose world he enters as well.
TEST_F(WarWorld, TheWarsTakeTurns) {
    enter();
    later += 1500;
    ASSERT_TRUE(game.runUntil([] { return GVGAlertFrame::m_pThis->IsShow(); }));
    game.run(0.5f);
    game.tap("GVGAlertFrame", "CertainBtn");
    ASSERT_TRUE(game.enter(State_HomeCity));
    later += 300;
    ASSERT_TRUE(
        game.runUntil([] { return Player_GVG::m_pThis->IsGVGThorns() && Player_GVG::m_pThis->IsActive(GVG_Present); }));
    enter(NationsWar);
    EXPECT_EQ(Game::state(), State_NationsWorld);
    EXPECT_EQ(world()->GetLot(world()->GetSelfGuildLotID())->GetOccupiedType(), Occupied_OwnCamp);
    ThornsScene* scene = SceneManager::GetInstance()->GetThornsScene();
    scene->CreateALLFogOfWar();
    const size_t fog = scene->GetFogCount();
    scene->RemoveFogOfWarByFloorId(world()->GetSelfGuildLotID());
    EXPECT_EQ(fog - scene->GetFogCount(), 49u) << "as far as the camp's light reaches";
    game.tap("GVGMainFrame", "RightBottomCanvas.HomeBtn");
    ASSERT_TRUE(game.enter(State_HomeCity));
    EXPECT_FALSE(world()->GetWorldScene());
}

TEST_F(WarWorld, WhatDoesNotFitHarmsNothing) {
    enter();
    for (int id : {4304, 4305, 4306, 4307, 4312, 4316, 4318, 4324, 4325, 4336, 4337, 4349, 4350, 4353, 4367}) {
        Message lie(u16(id), 1024);
        for (size_t at = 4; at < 1024; ++at) lie.set<u8>(at, 0xff);
        game.receive(lie);
        for (size_t at = 4; at < 1024; ++at) lie.set<u8>(at, 0);
        game.receive(lie.set<u8>(4, 200).set<u8>(17, 200));
    }
    game.run(6);
    EXPECT_EQ(Game::state(), State_GuildWarWorld);
}

TEST(WorldGrid, StopsAtTheEdge) {
    EXPECT_EQ(AllianceGrid.id({0, 0}), 1);
    EXPECT_EQ(AllianceGrid.cell(181), (WorldGrid::Cell{0, 1}));
    EXPECT_EQ(NationsGrid.cell(48400), (WorldGrid::Cell{220, 220}));
    EXPECT_EQ(NationsGrid.cell(221), (WorldGrid::Cell{1, 2}));
    const auto count = [](const WorldGrid& grid, int id) {
        int cells = 0;
        grid.around(id, 1, [&](int) { ++cells; });
        return cells;
    };
    EXPECT_EQ(count(AllianceGrid, 180), 4) << "it stops at the edge";
    EXPECT_EQ(count(AllianceGrid, 182), 9);
}

// ---- two games

static void joinTheWar(Game& game) {
    game.enterCity();
    RequestJoinConsortia(2, 0);
    ASSERT_TRUE(game.runUntil([] { return Player_GVG::m_pThis->GetSeason(GVG_Present).hasSignedUp; }));
    Entrance::Enter(*Entrance::Get(AlliancesWar));
    ASSERT_TRUE(game.runUntil([] { return GetGVGPlayer()->CanMsgExcute() && GetGVGPlayer()->GetGuildByID(2); }));
}

static GVGLot* beside(GVG_OccupiedType occupied) {
    GVGPlayer* world = GetGVGPlayer();
    for (GVGLot* lot : world->GetNeighbourLot(world->GetSelfGuildLotID(), 2))
        if (!lot->GetCentreId() && lot->GetCityType() == City_Field && lot->GetOccupiedType() == occupied) return lot;
    return nullptr;
}

// An ally sees who marches, and whose the field is then.
static void lookOn(Game& game) {
    joinTheWar(game);
    EXPECT_TRUE(game.runUntil([] { return GetGVGPlayer()->GetWorldScene()->GetPathCount() > 0; }));
    EXPECT_TRUE(game.runUntil([] { return beside(Occupied_Own); }));
}

TEST(TwoGames, SeeTheSameWar) {
    Visitor visitor(lookOn);
    Game game;
    game.server->now = [clock = game.server->now] { return clock() + 2400; };
    joinTheWar(game);
    visitor.come(game);
    ASSERT_TRUE(game.runUntil([&] {
        const GVGLot* lot = beside(Occupied_None);
        if (lot && GetGVGPlayer()->GetGVGLineup(1)->GetStatus() == Lineup_Home)
            RequestGVGOperateLine(1, GVGOrder_Attack, lot->GetId(), 0);
        game.run(1);
        return visitor.hasLeft();
    }));
}
