// The barracks, the spell room and the layout editor, by touches and with the stand-in server.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/EditPlayer.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/scene/EditScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Net/Awaited.h"
#include "Classes/UI/Building/BuildUpgradeAddTimeFrame.h"
#include "Classes/UI/Building/PropRoomFrame.h"
#include "Classes/UI/Soldier/BarracksAllFrame.h"
#include "Classes/UI/Soldier/BarracksFrame.h"
#include "localdata/UserLocalData.h"
#include "sample/server/SlowLine.h"
#include "tests/support/Game.h"

namespace {

// Plays through the city's rooms as a player would, by touches or by calls on the player's own
// objects, and checks both what the client holds and what the test server's record says. Each test
// starts its own Rooms and enters the city. It then acts and lets some game time run, because most
// results come only with an answer from the server. The later tests work in the layout editor,
// which must have finished saving before its buildings are moved.
constexpr int Barracks = 3, Militia = 1;

struct Rooms : Game {
    // Written into the player's record at construction, so the credit is there before any test
    // calls enterCity.
    Rooms() { player()["credit"] = 500; }
    void wait() { run(0.5f); }
    // A barracks without a list of finished soldiers and a list without this kind both count as 0,
    // so callers need no null check.
    int ready(int soldier) {
        const auto* all = my<Player_Soldier>()->GetCompleteSoldier(Barracks);
        return all && all->contains(soldier) ? all->at(soldier) : 0;
    }
};

}  // namespace

TEST(CityRooms, SoldiersAreTrainedAndFinishedForWhatTheButtonSays) {
    Rooms city;
    city.enterCity();
    BarracksFrame::m_pThis->Show(Barracks);
    city.wait();
    for (int i = 0; i < 3; ++i) {
        city.tap("BarracksFrame", "CanvasMain.CanvasSoldier.ListBoxSoldier[0].CanvasCell1");
        city.wait();
    }
    ASSERT_TRUE(my<Player_Soldier>()->GetBuildSoldierList(Barracks));
    EXPECT_EQ(my<Player_Soldier>()->GetBuildSoldierList(Barracks)->at(0).count, 3);
    const std::string total = "CanvasMain.CanvasTop.CanvasTotal.CanvasSpeed";
    // The price is taken from the button itself, so the test holds whatever the rates are; the
    // credit must later fall by exactly this number.
    const int price = std::stoi(city.text("BarracksFrame", total + ".Canvas.NumLabel"));
    const int before = GetMainPlayer()->GetCredit();
    city.tap("BarracksFrame", total);
    city.wait();
    // The first tap only asks; nothing is finished or paid until this alert is confirmed.
    city.tap("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas");
    city.wait();
    EXPECT_EQ(city.ready(Militia), 3);
    EXPECT_EQ(GetMainPlayer()->GetCredit(), before - price);
}

TEST(CityRooms, SoldiersAreQueuedAsFastAsHeTaps) {
    constexpr u16 Train = 1403;
    const std::string cell = "CanvasMain.CanvasSoldier.ListBoxSoldier[0].CanvasCell1";
    Rooms city;
    city.enterCity();
    BarracksFrame::m_pThis->Show(Barracks);
    city.wait();
    // Counts the training requests sent since the last call. The later checks for 0 and for 3 hold
    // only because sent() starts afresh each time it is read.
    const auto asked = [&] {
        const std::vector<u16> sent = city.sent();
        return int(std::ranges::count(sent, Train));
    };
    // The result is dropped on purpose: this clears what entering and opening the screen have
    // sent.
    asked();
    city.press(Finger::middle(city.control("BarracksFrame", cell)));
    city.wait();
    EXPECT_GE(asked(), 2) << "one after another while it is held";
    city.lift();
    city.wait();
    // Lifting the finger must end the repetition; whatever went out while it was held was counted
    // just before.
    EXPECT_EQ(asked(), 0);

    // With a delay of 1 on the line and only 0.2 s run after each tap, a client that waited for
    // each answer before asking again would send fewer than three requests.
    sample::SlowLine::seconds = 1;
    for (int taps = 0; taps < 3; ++taps) {
        city.tap("BarracksFrame", cell);
        city.run(0.2f);
    }
    EXPECT_EQ(asked(), 3);

    // Now no answer comes at all, and after 7 s the player must be told that the game still waits.
    city.server->isSilent = true;
    city.tap("BarracksFrame", cell);
    city.run(7);
    EXPECT_EQ(city.text("MsgInfoFrame", "MsgInfoCanvas2.Label"), GetTextInfo(Awaited::StillWaits));
}

TEST(CityRooms, WhoFellIsTrainedAgainAtOnce) {
    Rooms city;
    city.enterCity();
    // The losses are recorded straight on the client, without a battle. The soldier comes first
    // here and the barracks second, the other way round from _addToQueue.
    for (int i = 0; i < 4; ++i) my<Player_LostSoldiers>()->_recordBattleLostSoldier(Militia, Barracks);
    BarracksAllFrame::m_pThis->Show(Barracks);
    city.wait();
    city.tap("BarracksAllFrame", "CanvasMain.CanvasTop.CanvasTotal.CanvasAddAll");
    city.wait();
    ASSERT_TRUE(my<Player_Soldier>()->GetBuildSoldierList(Barracks));
    EXPECT_EQ(my<Player_Soldier>()->GetBuildSoldierList(Barracks)->at(0).count, 4);
    // Those put into the queue must leave the list of the fallen, or they could be trained a
    // second time.
    EXPECT_EQ(my<Player_LostSoldiers>()->GetCanBuildSoldierSize(), 0);
    city.tap("BarracksAllBuyAlertFrame", "CanvasMain.SubMitCanvas");
    city.wait();
    EXPECT_EQ(city.ready(Militia), 4);
}

TEST(CityRooms, TheLargestLostSoldiersFindRoomFirst) {
    Rooms city;
    city.enterCity();
    constexpr int Rams = 4;  // each takes 4 of the 20 places
    // 13 of the 20 places are taken, so 7 are free. One ram takes 4 and three militia take 3,
    // which fills them; a second ram would need 8 places.
    my<Player_Soldier>()->_addToQueue(Barracks, Militia, 13, 130);
    for (int i = 0; i < 3; ++i) my<Player_LostSoldiers>()->_recordBattleLostSoldier(Militia, Barracks);
    for (int i = 0; i < 3; ++i) my<Player_LostSoldiers>()->_recordBattleLostSoldier(Rams, Barracks);
    EXPECT_EQ(my<Player_LostSoldiers>()->GetCanBuildSoldiers(), (std::map<i32, i32>{{Rams, 1}, {Militia, 3}}));
}

TEST(CityRooms, SpellsAreMadeSoldAndImproved) {
    constexpr int Swarm = 1, SpellLoft = 12;
    Rooms city;
    city.enterCity();
    // The building is added to the server's record by hand, so the client hears of it only through
    // the message below. Both must name the same id, 900, and the same base.
    Json::Value& loft = city.player()["buildings"].append(Json::objectValue);
    loft["id"] = 900;
    loft["base"] = SpellLoft;
    loft["level"] = 1;
    city.receive(sample::Message(1301, 24).set<u32>(4, SpellLoft).set<u32>(12, 900).set<u16>(20, 37).set<u16>(22, 44));
    Player* player = my<Player>();
    const int money = player->GetMoney();
    player->BuyMagicProps(Swarm);
    // Sent before any answer to the first order can have been handled, so the list checked below
    // must still hold a single spell.
    player->BuyMagicProps(Swarm);  // only one of each spell can be made at a time
    city.wait();
    EXPECT_EQ(player->GetMagicProps(), std::vector<i32>{Swarm});
    player->SoldMagicProps(Swarm);
    city.wait();
    EXPECT_TRUE(player->GetMagicProps().empty());
    // The sums match only if the sale gives back all that was taken; a charge for the second order
    // would show here too.
    EXPECT_EQ(player->GetMoney(), money);
    player->UpgradeMagic(Swarm);
    city.wait();
    EXPECT_EQ(player->GetUpgradeMagicId(), Swarm);
    player->SpeedUpgradeMagic();
    city.wait();
    EXPECT_EQ(player->GetMagicLevel(Swarm), 2);
}

TEST(CityRooms, CandlesShortenABuildingsWork) {
    constexpr u16 FiveMinutes = 21;
    Rooms city;
    city.enterCity();
    Building* centre = GetMainPlayer()->GetCityCenter();
    // The job must be known on both sides: the server gets its end as a time, the client gets its
    // length through StartJob.
    for (Json::Value& building : city.player()["buildings"])
        if (building["id"].asInt() == centre->id) building["done"] = Json::Int64(city.server->now() + 1000);
    centre->StartJob(1000);
    my<Player_Building>()->SpeedBuildingItem(centre->id, FiveMinutes, 2);
    city.wait();
    // Two candles of 300 s take 600 from 1000 and leave 400. The tolerance covers the time that
    // runs meanwhile.
    EXPECT_NEAR(centre->spareTime, 400, 3);
    // 200 candles would end the job at once, so an unchanged 400 shows that the whole request was
    // refused, not cut down to what he has.
    my<Player_Building>()->SpeedBuildingItem(centre->id, FiveMinutes, 200);  // more minutes than the player has
    city.wait();
    EXPECT_NEAR(centre->spareTime, 400, 4);
}

TEST(CityRooms, ALayoutIsSavedOnTheDeviceAndMovesTheCity) {
    Rooms city;
    city.enterCity();
    Building* mine = GetMainPlayer()->GetBuildingByBaseId(4);
    const int x = mine->x, y = mine->y;
    my<Player_EditMap>()->CreateEditMap();
    // Being in the editing state is not enough: the editor may still be saving, and the test waits
    // for that to end as well.
    ASSERT_TRUE(city.runUntil([] { return Game::state() == State_LayoutEditing && !GetEditPlayer()->IsSaving(); }));
    EditPlayer* editor = GetEditPlayer();
    editor->RemoveBuilding(editor->GetBuilding(mine->id));
    EXPECT_FALSE(editor->SaveCurHomeLayout()) << "a building waits";
    editor->SelectKind(editor->GetWaitingBuildings().at(0).key());
    editor->AddBuilding(editor->GetSelectedKind(), x - 18, y - 28);
    EXPECT_TRUE(editor->GetWaitingBuildings().empty());
    // The editor moves its own copy, so the building in the city must keep its place for now.
    EXPECT_EQ(mine->x, x) << "the city itself waits for the server";
    // No further save is called for: placing the last building and leaving the editor must be
    // enough to bring the new layout to the city.
    editor->ExitEditMode();
    ASSERT_TRUE(city.enter(State_HomeCity));
    EXPECT_FALSE(mine->x == x && mine->y == y);
    // The server's record must agree with the client, or the move would be lost at the next entry.
    for (const Json::Value& building : city.player()["buildings"]) {
        if (building["id"].asInt() != mine->id) continue;
        EXPECT_EQ(building["x"].asInt(), mine->x);
    }
}

// The editor of the city's layout, with all buildings waiting for a place.
static EditPlayer* emptyEditor(Rooms& city) {
    city.enterCity();
    my<Player_EditMap>()->CreateEditMap();
    // An ASSERT cannot stand here, since it returns without a value and this function returns a
    // pointer.
    EXPECT_TRUE(city.runUntil([] { return Game::state() == State_LayoutEditing && !GetEditPlayer()->IsSaving(); }));
    GetEditPlayer()->RemoveAllBuilding();
    return GetEditPlayer();
}

TEST(CityRooms, WallsAreDrawnInALine) {
    constexpr int X = 40, Y = 40, Drawn = 3;
    Rooms city;
    EditPlayer* editor = emptyEditor(city);
    // A copy is kept because the iterator found below points into it and is used to the end, when
    // the editor's own list has long changed.
    const auto kinds = editor->GetWaitingBuildings();
    const auto walls = std::ranges::find_if(
        kinds, [](const BuildingNode& kind) { return kind.buildings[0]->IsOf(BuildingType_Defence, Defence_Wall); });
    ASSERT_NE(walls, kinds.end());
    editor->SelectKind(walls->key());
    editor->AddBuilding(editor->GetSelectedKind(), X, Y);
    editor->SelectKind(0);
    city.wait();
    ModifyableMap* map = SceneManager::GetInstance()->GetEditScene()->GetMap();
    const AreaInfo& area = map->GetAreaInfo(0);
    // The point to grab lies one and a half cells to the right of the wall's cell position and
    // half a cell down.
    const engine::Point arrow =
        map->GetMapPositionByCell(0, X, Y, false) + engine::Point(1.5f * area.cellWidth, 0.5f * area.cellHeight);
    map->CameraMoveTo(int(arrow.x), int(arrow.y), 0);
    city.press(map->GetScenePointByMapPos(int(arrow.x), int(arrow.y)));
    // A wall is two cells wide, so each step goes 2 cells on: the finger passes 38, 36 and 34.
    for (int length = 1; length <= Drawn; ++length) city.move(map->GetScenePoint(X, Y - 2 * length));
    city.lift();
    std::set<int> standing;
    // The walls not used are in this list as well, so only those with a node and in the drawn
    // column count. With the first wall at 40, four must stand.
    for (const Building* wall : walls->buildings)
        if (wall->node && wall->x == X) standing.insert(wall->y);
    EXPECT_EQ(standing, (std::set{Y, Y - 2, Y - 4, Y - 6}));
    ASSERT_TRUE(editor->GetPickedUp());
    EXPECT_EQ(editor->GetPickedUp()->y, Y - 2 * Drawn) << "the last one is selected";
}

TEST(CityRooms, WhatIsTakenOffTheMapWaitsAtTheEnd) {
    Rooms city;
    EditPlayer* editor = emptyEditor(city);
    const BuildingNode first = editor->GetWaitingBuildings().front();
    // With a single building, placing it uses up its kind, and taking it off must add the kind
    // anew. A kind with more left would simply keep its place in the list.
    ASSERT_EQ(first.buildings.size(), 1u);
    editor->AddBuilding(first.key(), 40, 40);
    editor->RemoveBuilding(first.buildings[0]);
    EXPECT_EQ(editor->GetWaitingBuildings().back().key(), first.key());
    editor->RemoveAllBuilding();
    EXPECT_EQ(editor->GetWaitingBuildings().front().key(), first.key()) << "all are sorted anew";
}

// The saved layout lacks a newer building, and has one that is gone.
TEST(CityRooms, AnOldLayoutIsMended) {
    Rooms city;
    city.enterCity();
    my<Player_EditMap>()->CreateEditMap();
    city.run(1);
    EditPlayer* editor = GetEditPlayer();
    ASSERT_TRUE(editor->SaveCurHomeLayout());
    BuildingLayout old = *UserLocalData::s_pInstance->GetLayout(ULD_HOME_LAYOUT, 0);
    const int isNew = old.begin()->first;
    // The unknown id 9999 gets the first building's place before that building is erased, so the
    // layout keeps its size but is wrong in both ways.
    old[9999] = old.begin()->second;
    old.erase(isNew);
    UserLocalData::s_pInstance->UpdateLayout(ULD_HOME_LAYOUT, 0, old);
    ASSERT_TRUE(editor->LoadHomeLayout(0));
    // Only the building missing from the layout may wait; the entry for 9999 must be dropped
    // without a trace.
    ASSERT_EQ(editor->GetWaitingBuildings().size(), 1);
    EXPECT_EQ(editor->GetWaitingBuildings()[0].buildings[0]->id, isNew);
}
