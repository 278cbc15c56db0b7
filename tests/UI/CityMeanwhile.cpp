// The city while something else goes on: an answer is on its way, the phone sleeps, or a window's building is taken
// away.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_BuildSkin.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_GoblinEvent.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/EditPlayer.h"
#include "Classes/Logic/City/Goblin.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/scene/Bubble.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/Awaited.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Building/BuildUpgradeAddTimeFrame.h"
#include "Classes/UI/Building/BuildUpgradeFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/Goblin/GoblinEventFrame.h"
#include "Classes/UI/Friends/FrdLoveDialFrame.h"
#include "Classes/UI/Main/BuildingActions.h"
#include "Classes/UI/Main/E_BtnFuncType.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "localdata/UserLocalData.h"
#include "sample/server/Purse.h"
#include "tests/support/Line.h"
#include "uitoolkit/D_Canvas.h"

using engine::Point;
using sample::Message;

namespace {

// Kinds of building, as the game's tables number them. A kind is compared with baseId or the
// server's "base", unlike a building's own id, which tells two buildings of one kind apart.
enum E_Base : u16 { Centre = 1, MoneyMine = 4, Tent = 61 };
// Ids of looks, a numbering apart from the kinds: one is exchanged for, the other is looked up
// with GetBuildSkinInfo.
enum E_Looks : int { FrostyCentre = 201, FrostySmithy = 222 };

// Gives each test a city of its own and the steps that several tests share. Helpers that return a
// Building* may return null, so tests check it before they use it.
struct CityMeanwhile : testing::Test {
    void SetUp() override {
        game.player()["items"] = Json::objectValue;
        // The stock is filled before enterCity, so the city is entered with 40 of each material
        // already there.
        for (const char* material : {"59", "58"}) game.player()["items"][material] = 40;
        game.enterCity();
        game.run(1);
    }
    // A building that the server has told of, and that is still being built.
    Building* site(u16 base) {
        // The place is sought first, because its coordinates go into the message. Every site gets
        // the id 900, so a test that wants a second one must have the first removed.
        const Point place = freePlace(base);
        game.receive(Message(1301, 24)
                         .set<u32>(4, base)
                         .set<i32>(8, -1)
                         .set<i32>(12, 900)
                         .set<i32>(16, 5000)
                         .set<u16>(20, u16(place.x))
                         .set<u16>(22, u16(place.y)));
        game.run(0.5f);
        return GetMainPlayer()->GetBuilding(900);
    }
    // Lets the scene choose: it starts a preview without a given cell (-1, -1), copies the cell
    // that the preview was put on, and cancels it. The copy must come before the cancelling, which
    // ends the preview. Without a preview the answer is cell (10, 10).
    Point freePlace(u16 base) {
        GetSelfScene()->TestAddBuilding(base, 0, -1, -1);
        const INode* preview = GetSelfScene()->GetTestAddNode();
        const Point place = preview ? Point(preview->cellX, preview->cellY) : Point(10, 10);
        GetSelfScene()->CancelTestAddBuilding();
        return place;
    }
    // Moves the building in the layout editor, and leaves before the server has answered.
    void moveAndLeave(const Building& building) {
        // Taking the building out puts it among the waiting ones, and at(0) picks it up again, so
        // nothing else may be waiting. The new cell is reckoned from the city's building, not from
        // the editor's entry that has just been removed. To leave before an answer, a test must
        // first replace the server's handler for 1338.
        EditPlayer* editor = GetEditPlayer();
        editor->RemoveBuilding(editor->GetBuilding(building.id));
        editor->SelectKind(editor->GetWaitingBuildings().at(0).key());
        editor->AddBuilding(editor->GetSelectedKind(), building.x - 18, building.y - 28);
        game.run(0.2f);
        game.tap("EditFrame", "CanvasExit");
        game.run(0.2f);
    }
    // A tent that a goblin is putting up.
    Building* newTent() {
        // Goes the player's way: the goblin window, its tent button, the offer, then the confirm
        // button in the scene. The short runs between the taps let each window open before it is
        // tapped.
        GoblinEventFrame::m_pThis->Show(true);
        game.run(0.5f);
        game.tap("GoblinEventFrame", "#BtnTent");
        game.run(0.5f);
        game.tap("NpcAlertFrame", "CanvasBuild.CreateBuildBtn");
        game.run(0.5f);
        game.tap(GetSelfScene()->GetConfirmButton());
        game.run(1);
        return GetMainPlayer()->GetBuildingByBaseId(Tent);
    }
    // A tent that the goblin has finished.
    Building* finishedTent() {
        newTent();
        // The end is set in the server's own data, for the tent and for the goblin at work on it,
        // so both agree that the job is over. The run afterwards gives the client time to hear of
        // it.
        for (Json::Value& building : game.player()["buildings"])
            if (building["base"] == Tent) building["done"] = Json::Int64(game.server->now());
        // Only goblins with a positive building number are touched; the others keep their times.
        for (Json::Value& goblin : game.player()["goblins"]["all"])
            if (goblin["building"].asInt() > 0) goblin["done"] = Json::Int64(game.server->now());
        game.run(2);
        return GetMainPlayer()->GetBuildingByBaseId(Tent);
    }
    void collect(Building* tent) {
        // The tap on the tent or mine brings up its buttons, and only then is there a collect
        // button to tap.
        game.tap(placeOf(*tent));
        game.run(0.5f);
        game.tap("MainUIStyle1", "#CollectBtn");
        game.run(0.5f);
    }
    void openEditor() {
        // An ASSERT leaves only this helper and not the test that calls it. Tests that can't go on
        // without the editor therefore wrap the call in ASSERT_NO_FATAL_FAILURE.
        my<Player_EditMap>()->CreateEditMap();
        // Reaching the state isn't enough: opening the editor also saves a layout, and later steps
        // want that answer to be in already.
        ASSERT_TRUE(game.runUntil([] { return Game::state() == State_LayoutEditing && !GetEditPlayer()->IsSaving(); }));
        game.run(1);
    }
    void showLayout(int number) {
        // The buttons count from 1, while the layouts stored on the device count from 0:
        // showLayout(2) shows stored layout 1.
        game.tap("EditFrame", "CanvasHomeLayout.CanvasNum" + std::to_string(number));
        game.run(0.5f);
    }
    // The city gets the second layout, and then the mine is moved in the city itself.
    Building* moveMineInSecondLayout() {
        openEditor();
        showLayout(2);
        game.tap("EditFrame", "CanvasExit");
        // EXPECT and not ASSERT, since ASSERT returns without a value and so can't stand in a
        // function that returns a pointer.
        EXPECT_TRUE(game.enter(State_HomeCity));
        Building* mine = GetMainPlayer()->GetBuildingByBaseId(MoneyMine);
        // Cell (9, 9) now differs from the mine's place in the first layout, which lets the tests
        // tell the two layouts apart by x.
        GetMainPlayer()->MoveEndGameObject(mine, 9, 9);
        game.run(0.5f);
        return mine;
    }
    Point placeOf(const Building& building) {
        // One cell in from the building's own cell, so that a tap there lands on the building and
        // not at its corner.
        return GetSelfScene()->GetMap()->GetScenePoint(building.x + 1, building.y + 1);
    }
    std::string said() { return game.text("MsgInfoFrame", "MsgInfoCanvas2.Label"); }
    // The count turns into true as soon as the screen is open at least once.
    bool isShown(const std::string& screen) { return std::ranges::count(game.screens(), screen); }
    // Places count from 0, and place 0 is the building's own look.
    void tapLook(int place) {
        game.tap("BuildUpgradeFrame", "CanvasMain.CanvaSkin.ListSkin[" + std::to_string(place) + "].CanvasCell");
        game.run(0.3f);
    }

    Game game;
};

}  // namespace

// ---- what a window shows is taken away

TEST_F(CityMeanwhile, AWindowGoesWithItsBuilding) {
    // Each window comes with the way to open it. The lambdas capture nothing, so they turn into
    // plain function pointers and both fit one table.
    const std::pair<const char*, void (*)(Building*)> windows[] = {
        {"BuildUpgradeAddTimeFrame", [](auto* building) { BuildUpgradeAddTimeFrame::m_pThis->ShowBuilding(building); }},
        {"BuildUpgradeFrame", [](auto* building) { BuildUpgradeFrame::m_pThis->Show(building, false); }},
    };
    for (const auto& [name, show] : windows) {
        // The second round can use id 900 again because the first one ended with its building
        // cancelled.
        Building* building = site(MoneyMine);
        ASSERT_TRUE(building) << name;
        show(building);
        game.run(0.5f);
        EXPECT_TRUE(isShown(name));
        game.receive(Message(1306, 9).set<u32>(4, 900));  // the window's building was cancelled
        EXPECT_FALSE(GetMainPlayer()->GetBuilding(900));
        // Six seconds of updates pass with the building gone. A window that still held its pointer
        // would use it in that time.
        game.run(6);
        EXPECT_FALSE(isShown(name));
    }
}

TEST_F(CityMeanwhile, TheCityStandsThoughItsBuildingsAreToldOnceMore) {
    // An entry in the list isn't enough: the centre must also have its node, or it would be known
    // and yet not stand in the scene.
    const auto isBuilt = [] {
        return std::ranges::any_of(GetMainPlayer()->GetBuildingList(), [](const auto& entry) {
            return entry.second->baseId == Centre && entry.second->node;
        });
    };
    ASSERT_TRUE(isBuilt());
    game.receive(Message(1303, 1024).set<u16>(4, 1).set<i64>(8, GetUserId()));
    game.run(1);
    EXPECT_TRUE(isBuilt());
}

TEST_F(CityMeanwhile, AClosedWindowForgetsTheBuildingsOfAFormerLogin) {
    constexpr int Barracks = 3;
    // Here 3 is a building's id, not its kind. The message below names the same id, which after
    // the new login belongs to another object.
    BuildUpgradeFrame::m_pThis->Show(GetMainPlayer()->GetBuilding(Barracks), false);
    game.run(1);
    BuildUpgradeFrame::m_pThis->Close(false);
    reconnect(game);
    game.run(1);
    game.receive(Message(1407, 12).set<i32>(4, Barracks).set<i32>(8, 1));  // a soldier is ready
    game.run(1);
    // News of that building must neither reach the old pointer nor open the window again.
    EXPECT_FALSE(BuildUpgradeFrame::m_pThis->IsShow());
}

TEST_F(CityMeanwhile, ATentsWindowTellsEachThingThatItYields) {
    constexpr u16 TwoKinds = 4;
    const Building* tent = newTent();
    ASSERT_TRUE(tent);
    Goblin* goblin = GetMainPlayer()->GetGoblinFromBuilding(tent->id);
    ASSERT_TRUE(goblin);
    // The event is set only on the client's goblin. It is one with two yields, so a window that
    // tells just the first would be caught.
    goblin->event = StaticDB::GetGoblinEventInfo(TwoKinds);
    BuildUpgradeFrame::m_pThis->Show(GetMainPlayer()->GetBuilding(tent->id), false);
    game.run(0.5f);
    // Row i of the window must show the count of the event's item i.
    for (size_t i = 0; i < 2; ++i)
        EXPECT_EQ(game.text("BuildUpgradeFrame",
                            FormatText("CanvasMain.CanvasProperty.HeroPropertyListBox.CanvasContent.CanvasCell%d.Label",
                                       {int(i)})),
                  std::to_string(goblin->event->Item[i].count));
}

TEST_F(CityMeanwhile, TheGoblinsOffersCloseAtATapBesideThem) {
    game.enterCity();
    GoblinEventFrame::m_pThis->Show(true);
    game.run(0.5f);
    game.tap("GoblinEventFrame", "#BtnTent");
    game.run(0.5f);
    // The first tap falls inside the window and must leave it open; the second, near the left
    // edge, falls beside it. Without the first check, a window that closes at any tap would pass.
    game.tap({640, 300});
    EXPECT_TRUE(isShown("NpcAlertFrame")) << "on the window";
    game.tap({20, 360});
    EXPECT_FALSE(isShown("NpcAlertFrame"));
}

TEST_F(CityMeanwhile, ATentThatIsFinishedForCreditIsReady) {
    Building* tent = newTent();
    ASSERT_TRUE(tent);
    // Id and price are taken beforehand: the price depends on the time left, which is gone once
    // the tent is finished, and the tent itself is gone once it has been emptied.
    const int id = tent->id, price = my<Player_Wealth>()->BuildingTimeExchange(tent);
    const int before = GetMainPlayer()->GetCredit();
    RequestSpeedBuild(id);
    // The tent becomes idle only with the server's answer, so the credit is compared after that.
    ASSERT_TRUE(game.runUntil([&] { return tent->idle; }));
    EXPECT_EQ(before - GetMainPlayer()->GetCredit(), price);
    game.run(1);
    collect(tent);
    game.tap("NpcAlertFrame", "CanvasReceive.NormalBtn");
    // Looks the tent up by its id, since the pointer may no longer be used once the building is
    // removed.
    EXPECT_TRUE(game.runUntil([&] { return !GetMainPlayer()->GetBuilding(id); }));
}

TEST_F(CityMeanwhile, AMineThatIsBuiltWhileThePlayerIsAwayFillsUntilHeComes) {
    // Offline first, so that the client learns of the changed mine only through its next login.
    game.server->disconnect();
    for (Json::Value& building : game.player()["buildings"]) {
        if (building["base"] != MoneyMine) continue;
        building["level"] = 0;
        // The mine was done an hour ago and has been yielding since then. It starts at level 0, so
        // the login must both finish it and count the hour's yield.
        building["since"] = building["done"] = Json::Int64(game.server->now() - 3600);
    }
    logInAgain(game);
    const Building* mine = GetMainPlayer()->GetBuildingByBaseId(MoneyMine);
    ASSERT_TRUE(mine);
    // An hour yields more than the mine holds, so the amount must stop exactly at the limit of its
    // level.
    EXPECT_EQ(int(mine->stored), mine->levelInfo->Resources_Stored);
}

// ---- what can't be done says why

TEST_F(CityMeanwhile, AMineSaysWhyNothingIsCollected) {
    Building* mine = GetMainPlayer()->GetBuildingByBaseId(MoneyMine);
    // The two reasons are tried in turn: first an empty mine, then a mine with 50 in it while the
    // player's stores are full.
    mine->stored = 0;
    collect(mine);
    EXPECT_EQ(said(), GetTextInfo(Phrase::NothingYet));
    // The change is made on the server, and the run lets the client hear of it before the next
    // try.
    change(*game.server->player(), sample::Money, GetMainPlayer()->GetMaxMoney());
    game.run(0.5f);
    mine->stored = 50;
    // Only the button is tapped this time, because the mine's buttons are still up from the first
    // try.
    game.tap("MainUIStyle1", "#CollectBtn");
    game.run(0.5f);
    EXPECT_EQ(said(), GetTextInfo(Phrase::StoresFull));
}

TEST_F(CityMeanwhile, ARowOfWallsSaysWhichBuildingItNeeds) {
    Building *centre = GetMainPlayer()->GetCityCenter(), *wall = nullptr;
    // Every wall is raised to the centre's level, where only a better centre allows more. The loop
    // keeps any one of them to select the row from.
    for (const auto& [id, building] : GetMainPlayer()->GetBuildingList())
        if (building->IsOf(BuildingType_Defence, Defence_Wall)) (wall = building)->SetLvl(centre->level);
    ASSERT_TRUE(wall);
    my<Player_Building>()->MoveNodeByBuilding(wall);
    GetSelfScene()->SelectAllWall();
    game.run(0.5f);
    game.tap("MainUIStyle1", "#UpgradeCanvas");
    game.run(0.5f);
    // Looks for the centre's name within the sentence, since the message says more than the name.
    EXPECT_NE(said().find(GetTextInfo(centre->info->NameId)), std::string::npos) << said();
}

TEST_F(CityMeanwhile, WhoIsntAskedAnyMoreStillReadsThatHisStarlightIsTooLittle) {
    Building* centre = GetMainPlayer()->GetCityCenter();
    // Takes away exactly what he has, which leaves 0. The long job then makes sure that finishing
    // it costs something.
    change(*game.server->player(), sample::Credit, -GetMainPlayer()->GetCredit());
    centre->StartJob(100'000);
    // With the question switched off, the tap goes straight to paying. The alert about too little
    // credit must come all the same.
    BuildUpgradeAddTimeFrame::m_bPayConfirm = false;
    BuildUpgradeAddTimeFrame::m_pThis->ShowBuilding(centre);
    game.run(0.5f);
    game.tap("BuildUpgradeAddTimeFrame", "CanvasMain.BtnFormation");
    game.run(0.5f);
    // EXPECT lets the test go on, so the next line runs even on failure. The switch is static and
    // would otherwise stay off for the tests that follow.
    EXPECT_TRUE(AlertFrame::m_pThis->IsShown(Alert_NoCredit));
    BuildUpgradeAddTimeFrame::m_bPayConfirm = true;
}

TEST_F(CityMeanwhile, ClearingLandFinishesOnlyWhatIsFree) {
    Building *tent = newTent(), *tree = nullptr;
    // Passing the building's own subtype makes the check hold for an obstacle of any kind.
    for (const auto& [id, building] : GetMainPlayer()->GetBuildingList())
        if (building->IsOf(BuildingType_Obstacle, building->info->SubType)) tree = building;
    ASSERT_TRUE(tent && tree);
    tent->spareTime = 200;
    const int before = GetMainPlayer()->GetCredit();
    DoBuildingAction(Btn_Remove, tree);
    game.run(0.5f);
    // The tree isn't idle, so its clearing has begun. The tent must still be in work and the
    // credit untouched, so nothing was bought to make it possible.
    EXPECT_FALSE(tree->idle);
    EXPECT_FALSE(tent->idle);
    EXPECT_EQ(GetMainPlayer()->GetCredit(), before);
}

TEST_F(CityMeanwhile, ClearedLandHasNoButtonsWhileItsGainRises) {
    Building* tree = nullptr;
    for (const auto& [id, building] : GetMainPlayer()->GetBuildingList())
        if (building->IsOf(BuildingType_Obstacle, building->info->SubType)) tree = building;
    ASSERT_TRUE(tree);
    my<Player_Building>()->MoveNodeByBuilding(tree);
    // Makes sure that the tree was selected, or the check after the message would prove nothing.
    ASSERT_EQ(GetMainPlayer()->GetPickedUp(), tree);
    // No time is run after the message, so the checks see the moment in between: the land is no
    // longer selected, but its building is still there.
    game.receive(Message(1327, 12).set<u32>(4, u32(tree->id)).set<i32>(8, 5));
    EXPECT_FALSE(GetMainPlayer()->GetPickedUp());
    EXPECT_TRUE(GetMainPlayer()->GetBuilding(tree->id));
}

// ---- an answer is on its way

TEST_F(CityMeanwhile, ATentIsEmptiedOnce) {
    Building* tent = finishedTent();
    ASSERT_TRUE(tent);
    const int id = tent->id;
    // Id, cell and place are copied now, because the tent is gone by the time they are needed.
    const Point cell(tent->x, tent->y), place = placeOf(*tent);
    collect(tent);
    // While the server is silent the first request stays open, and the player tries to collect a
    // second time in that gap.
    game.server->isSilent = true;
    game.tap("NpcAlertFrame", "CanvasReceive.NormalBtn");
    game.run(0.4f);
    collect(tent);
    game.server->isSilent = false;
    game.run(1);
    // Whether the second try opens the window again is left open. If it does, its button is tapped
    // too, and the tent must still be emptied just once.
    if (isShown("NpcAlertFrame")) game.tap("NpcAlertFrame", "CanvasReceive.NormalBtn");
    EXPECT_TRUE(game.runUntil([&] { return !GetMainPlayer()->GetBuilding(id); }));
    // Only a tenth of a second, so that the tent's picture is still there to be tapped though the
    // building has gone.
    game.run(0.1f);
    game.tap(place);                                             // the tent still shrinks
    const GameObject* touched = GetMainPlayer()->GetPickedUp();  // perhaps a house before it
    EXPECT_TRUE(!touched || touched->id != id);
    EXPECT_FALSE(GetSelfScene()->GetMap()->GetNodeByCell(0, int(cell.x), int(cell.y)));
    game.run(2);
    // Makes the buttons refresh once more after the tent has gone; they must cope without it.
    NC::Notify(BuildingButtonsChanged, false);
    EXPECT_EQ(GetMainPlayer()->GetGoblinBuildingQueueNum(), 0);
}

TEST_F(CityMeanwhile, ATentKeepsItsSignIfTheServerRefuses) {
    Building* tent = finishedTent();
    ASSERT_TRUE(tent);
    const auto hasSign = [&] {
        // The sign must exist and be visible, since a hidden one would look to the player as if it
        // were gone.
        const auto* sign = Bubble::Find(tent->node, Bubble_Collect);
        return sign && sign->isVisible();
    };
    ASSERT_TRUE(hasSign());
    // The server's own handler is replaced by a refusal. It takes the tent's id from offset 8 of
    // the request and sends it back at offset 4, so the client can tell which tent is meant.
    game.server->answer(1346, [](sample::Client& client, const Message& request) {
        client.send(Message(1347, 39).set<i32>(4, request.get<i32>(8)).set<u8>(35, 1).set<u8>(38, 1));
    });
    collect(tent);
    game.tap("NpcAlertFrame", "CanvasReceive.NormalBtn");
    game.run(1);
    EXPECT_TRUE(hasSign());
}

TEST_F(CityMeanwhile, AGoblinIsFreeThoughHisTentIsEmptiedWhileTheCityIsLeft) {
    Building* tent = finishedTent();
    ASSERT_TRUE(tent);
    collect(tent);
    // The order matters: the request goes out, the city is left, and only then may the server
    // answer. The answer thus arrives with the editor open and must free the goblin there.
    game.server->isSilent = true;
    game.tap("NpcAlertFrame", "CanvasReceive.NormalBtn");
    game.run(0.2f);
    my<Player_EditMap>()->CreateEditMap();
    game.server->isSilent = false;
    game.run(1);
    EXPECT_EQ(Game::state(), State_LayoutEditing);
    EXPECT_EQ(GetMainPlayer()->GetGoblinBuildingQueueNum(), 0);
}

TEST_F(CityMeanwhile, TheLayoutEditorIsLeftUnderAWindow) {
    ASSERT_NO_FATAL_FAILURE(openEditor());
    // Leaving waits for the silent server, which gives time to open another window over the
    // editor. When the answers come, the editor must go although it isn't on top.
    game.server->isSilent = true;
    game.tap("EditFrame", "CanvasExit");
    game.run(0.2f);
    game.tap("EditFrame", "CanvasCloudData");
    game.run(0.2f);
    game.server->isSilent = false;
    ASSERT_TRUE(game.enter(State_HomeCity));
    game.run(1);
    EXPECT_TRUE(isShown("GameFrame"));
    EXPECT_FALSE(isShown("EditFrame"));
}

TEST_F(CityMeanwhile, WhoComesHomeFindsNoBuildingSelected) {
    // The centre is selected before the editor opens. If the selection outlived the visit, closing
    // another building's window would bring its buttons back.
    GetMainPlayer()->PickUpGameObject(GetMainPlayer()->GetBuildingByBaseId(Centre), false);
    ASSERT_NO_FATAL_FAILURE(openEditor());
    game.tap("EditFrame", "CanvasExit");
    ASSERT_TRUE(game.enter(State_HomeCity));
    game.run(1);
    BuildUpgradeFrame::m_pThis->Show(GetMainPlayer()->GetBuildingByBaseId(MoneyMine), true);
    game.run(0.5f);
    BuildUpgradeFrame::m_pThis->Close(false);
    game.run(0.5f);
    EXPECT_FALSE(game.control("MainUIStyle1", "#ButtomCanvas")->IsVisibleEx()) << "the buttons of the centre";
}

TEST_F(CityMeanwhile, AnOldLayoutThatWasOnlyLookedAtStaysAsItWas) {
    const Building* mine = GetMainPlayer()->GetBuildingByBaseId(MoneyMine);
    // A layout with a single building, the mine at (9, 9), as if it had been saved before the
    // others were built.
    const BuildingLayout old{{mine->id, {.heroIds = {}, .key = mine->id, .type = MoneyMine, .x = 9, .y = 9}}};
    UserLocalData& device = *UserLocalData::s_pInstance;
    ASSERT_NO_FATAL_FAILURE(openEditor());
    device.UpdateLayout(ULD_HOME_LAYOUT, 1, old);
    showLayout(2);
    game.tap("EditFrame", "CanvasExit");
    game.run(0.5f);
    // The other buildings have no place in this layout, so he is asked before he leaves.
    ASSERT_TRUE(AlertFrame::m_pThis->IsShown(Alert_LeaveEditor));
    game.tap("AlertFrame", "CanvasMain.SubMitCanvas");
    ASSERT_TRUE(game.enter(State_HomeCity));
    // A second visit, because opening and leaving could also fill in or overwrite the stored
    // layout. It must still hold its one building.
    ASSERT_NO_FATAL_FAILURE(openEditor());
    game.tap("EditFrame", "CanvasExit");
    ASSERT_TRUE(game.enter(State_HomeCity));
    EXPECT_EQ(device.GetLayout(ULD_HOME_LAYOUT, 1)->size(), 1u) << "the other buildings are newer";
}

TEST_F(CityMeanwhile, WhatWasMovedInTheCityIsKeptWhileHeLooksAtAnotherLayout) {
    const Building* mine = moveMineInSecondLayout();
    ASSERT_NO_FATAL_FAILURE(openEditor());
    showLayout(1);
    // The first layout must not have taken over the move. Without this check the next one could
    // pass simply because both layouts are alike.
    EXPECT_NE(GetEditPlayer()->GetBuilding(mine->id)->x, mine->x);
    showLayout(2);
    EXPECT_EQ(GetEditPlayer()->GetBuilding(mine->id)->x, mine->x);
}

TEST_F(CityMeanwhile, WhoCopiesAnotherCityKeepsHisOwn) {
    const Building* mine = moveMineInSecondLayout();
    my<Player_EditMap>()->CreateChooseEditMap();  // into the first layout
    ASSERT_TRUE(game.enter(State_LayoutEditing));
    game.run(1);
    // The curtain must be gone before the next step, as it would lie over the layout buttons.
    EXPECT_FALSE(FrameManager::m_pThis->GetShown("InterludeFrame")) << "the curtain has lifted";
    showLayout(2);
    EXPECT_EQ(GetEditPlayer()->GetBuilding(mine->id)->x, mine->x);
}

TEST_F(CityMeanwhile, WhoCameFromTheDialIsInHisCityAfterCopying) {
    moveMineInSecondLayout();
    // The dial is open when he sets out, so leaving the editor could lead back to it. He must end
    // up in his city.
    FrdLoveDialFrame::m_pThis->Show();
    game.run(0.5f);
    my<Player_EditMap>()->CreateChooseEditMap();
    ASSERT_TRUE(game.enter(State_LayoutEditing));
    game.run(1);
    showLayout(2);
    game.tap("EditFrame", "CanvasExit");
    ASSERT_TRUE(game.enter(State_HomeCity));
    game.run(0.5f);
    EXPECT_FALSE(std::ranges::count(game.screens(), "FrdLoveDialFrame"));
    EXPECT_TRUE(std::ranges::count(game.screens(), "GameFrame"));
}

TEST_F(CityMeanwhile, TheLayoutEditorWaitsForItsLastAnswer) {
    Building* mine = GetMainPlayer()->GetBuildingByBaseId(MoneyMine);
    const auto placeOfMine = [&] { return std::pair<int, int>(mine->x, mine->y); };
    const auto before = placeOfMine();
    // The server now swallows saved layouts, and the test sends the 1339 answers itself. Two are
    // due: one for opening the editor, one for the move.
    game.server->answer(1338, [](sample::Client&, const Message&) {});
    my<Player_EditMap>()->CreateEditMap();  // tells the layout in which the editor finds the city
    game.run(0.5f);
    moveAndLeave(*mine);
    game.receive(Message(1339, 17));
    game.run(0.2f);
    EXPECT_EQ(Game::state(), State_LayoutEditing) << "that was for the first layout";
    // A value other than 0 at offset 4 means refused; the answer before it left 0 there and
    // counted as accepted.
    game.receive(Message(1339, 17).set<u32>(4, 1));
    game.run(0.2f);
    EXPECT_TRUE(AlertFrame::m_pThis->IsShown(Alert_LeaveEditor)) << "refused: he may leave without it";
    game.tap("AlertFrame", "CanvasMain.SubMitCanvas");
    ASSERT_TRUE(game.enter(State_HomeCity));
    EXPECT_EQ(placeOfMine(), before) << "as the server has it";
    reconnect(game);  // the alert that asked just now can ask again
}

TEST_F(CityMeanwhile, TheLayoutEditorIsLeftAtOnceWithoutAChange) {
    game.server->answer(1338, [](sample::Client&, const Message&) {});
    {
        const int button = 0;
        // The request is made under an Awaited that ends with the block, as if a button had asked
        // for it. The button's address is what counts, not its value.
        const Awaited asks(&button);
        my<Player_EditMap>()->CreateEditMap();
    }
    game.run(0.5f);
    game.tap("EditFrame", "CanvasExit");
    game.run(0.2f);
    game.receive(Message(1339, 17));  // one answer for the one layout
    // Without a change, leaving saves nothing more, so the single answer is enough to let him go.
    EXPECT_TRUE(game.enter(State_HomeCity));
}

TEST_F(CityMeanwhile, ALayoutThatIsAcceptedOnceHeHasLeftReachesTheCity) {
    // The editor opens while the server still answers, so only the save that follows the move is
    // left open.
    ASSERT_NO_FATAL_FAILURE(openEditor());
    Building* mine = GetMainPlayer()->GetBuildingByBaseId(MoneyMine);
    const int x = mine->x;
    game.server->answer(1338, [](sample::Client&, const Message&) {});
    moveAndLeave(*mine);
    game.run(20);  // the button waits for its answer
    game.tap("EditFrame", "CanvasExit");
    game.run(0.5f);
    game.tap("AlertFrame", "CanvasMain.SubMitCanvas");
    ASSERT_TRUE(game.enter(State_HomeCity));
    // He left without an answer, so the mine still stands where it was.
    EXPECT_EQ(mine->x, x);
    Building* centre = GetMainPlayer()->GetBuildingByBaseId(Centre);
    const u16 aside = centre->x + 1;
    // Moved by one cell in the city while the layout's answer is still due, so the late answer
    // meets a newer place.
    GetMainPlayer()->MoveEndGameObject(centre, aside, centre->y);
    game.receive(Message(1339, 17));
    game.run(0.2f);
    // The late answer moves the mine by the 18 cells of moveAndLeave, but leaves alone what was
    // moved in the meantime.
    EXPECT_EQ(mine->x, x - 18);
    EXPECT_EQ(centre->x, aside) << "he has moved it since";
}

TEST_F(CityMeanwhile, TheAlliancesHallHasItsBannerWhereverItIsPut) {
    constexpr u16 Hall = 21;
    constexpr int Banner = 10005;
    // Set before the hall is built, so that the banner is decided with the alliance in this state.
    GetMainPlayer()->GetConsortiaMySelf()->consortiaId = MSG_RESP_CONSORTIAMYSELF::Awaited;
    Building* hall = site(Hall);
    ASSERT_TRUE(hall && hall->node);
    EXPECT_TRUE(hall->node->getChildByTag(Banner));
    const int x = hall->x;
    ASSERT_NO_FATAL_FAILURE(openEditor());
    EditPlayer* editor = GetEditPlayer();
    editor->RemoveBuilding(editor->GetBuilding(hall->id));
    editor->SelectKind(editor->GetWaitingBuildings().at(0).key());
    editor->AddBuilding(editor->GetSelectedKind(), 9, 9);
    editor->ExitEditMode();
    ASSERT_TRUE(game.enter(State_HomeCity));
    EXPECT_NE(hall->x, x);
    // The node is read from the hall again, since the way through the editor may have given it a
    // new one.
    ASSERT_TRUE(hall->node);
    EXPECT_TRUE(hall->node->getChildByTag(Banner));
}

// ---- the phone sleeps

TEST_F(CityMeanwhile, TimeGoesOnWhileThePhoneSleeps) {
    constexpr int Sleep = 100, Work = 500;
    Goblin& goblin = *GetMainPlayer()->GetGoblins().begin()->second;
    goblin.building = Goblin::Mining;
    goblin.time = Work;
    // The assignment yields the entry itself, so the reference follows the countdown as it runs.
    i32& training = my<Player_HeroTrain>()->GetHeroTrains()[1] = Work;
    Building* mine = GetMainPlayer()->GetBuildingByBaseId(MoneyMine);
    mine->stored = 0;
    // Ten seconds in ordinary frames give the measure for the mine; then it is emptied again.
    game.run(10);
    const float tenSeconds = mine->stored;
    mine->stored = 0;
    // One single step of 100 seconds, like the first frame after waking. From 500 are left 500 -
    // 100 - 10 = 390, and the mine must gain ten times its measure, give or take one measure.
    game.step(Sleep);
    EXPECT_NEAR(goblin.time, Work - Sleep - 10, 1);
    EXPECT_NEAR(training, Work - Sleep - 10, 1);
    EXPECT_NEAR(mine->stored, tenSeconds * Sleep / 10, tenSeconds);
}

TEST_F(CityMeanwhile, OtherGoblinsComeWhenItIsTime) {
    constexpr int Visits = 1342, Ask = 1349;
    game.receive(Message(Visits, 69).set<u32>(64, 2));
    game.requests();
    game.run(5);
    // Five seconds go well past the moment, so a client that asks again in each frame would be
    // caught as well.
    EXPECT_EQ(std::ranges::count(game.sent(), Ask), 1);
}

// ---- looks

TEST_F(CityMeanwhile, ABuildingInAnotherLookStillTellsWhatItIs) {
    // Reads the labels of up to eight rows and passes over those that don't exist, so two windows
    // can be compared whole.
    const auto rows = [this] {
        std::vector<std::string> all;
        for (int i = 0; i < 8; ++i) {
            const std::string row =
                "CanvasMain.CanvasProperty.HeroPropertyListBox.CanvasContent.CanvasCell" + std::to_string(i);
            if (game.control("BuildUpgradeFrame", row + ".Label"))
                all.push_back(game.text("BuildUpgradeFrame", row + ".Label"));
        }
        return all;
    };
    const auto open = [this](Building* building) {
        // Closing first makes the window build its rows anew instead of keeping those of the
        // building before.
        BuildUpgradeFrame::m_pThis->Close(false);
        BuildUpgradeFrame::m_pThis->Show(building, false);
        game.run(0.5f);
    };
    Building* centre = GetMainPlayer()->GetCityCenter();
    open(centre);
    const auto own = rows();
    RequestBuildSkinExchange(FrostyCentre);
    game.run(1);
    open(centre);
    EXPECT_EQ(rows(), own);

    tapLook(1);
    // Paging leads to a building that the test doesn't know, so it keeps the name shown and finds
    // the building by it below.
    game.tap("BuildUpgradeFrame", "#BtnNext");  // goes on to the next building in such a look
    game.run(0.3f);
    const std::string name = game.text("BuildUpgradeFrame", "#LabelName");
    // Back to the building's own look, so that its plain rows are compared with those of a window
    // opened directly.
    tapLook(0);
    const auto paged = rows();
    for (const auto& [id, building] : GetMainPlayer()->GetBuildingList()) {
        open(building);
        if (game.text("BuildUpgradeFrame", "#LabelName") != name) continue;
        EXPECT_EQ(paged, rows());
        // The first building with that name settles it. The failure below is reached only if none
        // has it.
        return;
    }
    FAIL() << name;
}

TEST_F(CityMeanwhile, TheLookOfAMissingBuildingIsNothingToUpgrade) {
    const auto isVisible = [this](const char* control) {
        return game.control("BuildUpgradeFrame", control)->isVisible();
    };
    BuildUpgradeFrame* screen = BuildUpgradeFrame::m_pThis;
    screen->Show(GetMainPlayer()->GetCityCenter(), true);
    game.run(0.5f);
    // First shows that the upgrade part is visible for a real building, so that its absence later
    // isn't just how the window starts.
    ASSERT_TRUE(isVisible("CanvasMain.CanvasUp"));
    screen->Close(false);
    screen->Show(true);  // as the codex opens it
    // This opens the window from a look alone, with no building behind it, so there is nothing
    // that could be upgraded.
    screen->ShowByBuildSkinInfo(StaticDB::GetBuildSkinInfo(FrostySmithy));
    game.run(0.5f);
    EXPECT_FALSE(isVisible("CanvasMain.CanvasUp"));
    tapLook(0);
    EXPECT_FALSE(isVisible("#BtnNext")) << "its own look belongs to no series";
    tapLook(1);
    EXPECT_TRUE(isVisible("CanvasMain.CanvasProperty"));
}
