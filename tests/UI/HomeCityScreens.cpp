// The first minutes of a new player, by touches alone.
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/UI/Building/BuildUpgradeFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Main/PlayerMoneyFrame.h"
#include "Classes/UI/Payment/PayAlert2Frame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Shop/ShopConfig.h"
#include "sample/server/Purse.h"
#include "tests/support/Line.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ListBox.h"

namespace {

enum E_Base : u16 { Centre = 1 };

// A game that is already in its city when a test gets it, with helpers that touch the screens and
// the map. An ASSERT_ inside a helper leaves only that helper, so the tests wrap build() and
// beginUpgrade() in ASSERT_NO_FATAL_FAILURE to stop as well.
struct City : Game {
    City() { enterCity(); }

    bool isShown(const std::string& screen) { return std::ranges::count(screens(), screen); }
    // The result is null as long as the player has no such building; build() relies on this while
    // it waits.
    Building* find(u16 baseId) { return GetMainPlayer()->GetBuildingByBaseId(baseId); }

    void tapCell(int x, int y) {
        tap(GetSelfScene()->GetMap()->GetScenePoint(x, y));
        run(0.5f);
    }
    // The touch goes one cell inward from the building's own position: for a building at 10, 20 it
    // lands on 11, 21.
    void tapBuilding(const Building* building) { tapCell(building->x + 1, building->y + 1); }

    // Searches the children of the node that is being placed for the first canvas and takes the
    // named control from it. Without such a node the loop runs over an empty vector, so the result
    // is null and callers have to check it.
    D_Control* placementButton(const char* name) {
        INode* preview = GetSelfScene()->GetTestAddNode();
        for (engine::Node* tip : preview ? preview->getChildren() : std::vector<engine::Node*>())
            if (auto* form = dynamic_cast<D_Canvas*>(tip)) return form->GetControl(name);
        return nullptr;
    }

    // Buys a building on a tab of the shop, and places it.
    void build(u16 base, const char* group, const char* tab) {
        FrameManager::m_pThis->PopToMain();  // the day's pop-ups may lie over the city
        tap("MainUIStyle1", "#ShopCanvs");
        tap("ShopFrame", group);
        tap("ShopFrame", tab);
        run(0.5f);
        std::string item;
        // Goes down the rows until one carries the building's base id as its tag. Past the last
        // row there is no control, so the assertion also ends the search for a building that isn't
        // sold.
        for (int row = 0; item.empty(); ++row) {
            const std::string path = "right_list[" + std::to_string(row) + "].item";
            const D_Control* goods = control("ShopFrame", path);
            ASSERT_TRUE(goods) << base << " isn't sold here";
            if (goods->getTag() != base) continue;
            // The row may lie outside the visible part of the list, so the list is moved there
            // before the tap.
            static_cast<D_ListBox*>(control("ShopFrame", "right_list"))->AdjustViewAtIndex(row);
            item = path;
        }
        tap("ShopFrame", item);
        run(0.5f);
        const D_Control* ok = placementButton("btn_ok");
        ASSERT_TRUE(ok) << base;
        tap(ok);
        // The building is looked up anew in each round, because at first it doesn't exist and then
        // it is busy until it is finished.
        ASSERT_TRUE(runUntil([&] { return find(base) && find(base)->idle; })) << base;
        run(1);
    }

    // Starts an upgrade by touch and returns while it is still running. Waiting for its end is
    // left to the test.
    void beginUpgrade(Building* building) {
        tapBuilding(building);
        tap("MainUIStyle1", "#UpgradeCanvas");
        ASSERT_TRUE(isShown("BuildUpgradeFrame"));
        tap("BuildUpgradeFrame", "CanvasMain.CanvasUp.BtnUp");
        run(1);
        ASSERT_FALSE(building->idle);
    }
};

}  // namespace

TEST(HomeCityScreens, ABuildingIsUpgraded) {
    City city;
    Building* centre = city.find(Centre);
    ASSERT_TRUE(centre);
    ASSERT_NO_FATAL_FAILURE(city.beginUpgrade(centre));
    EXPECT_FALSE(city.isShown("BuildUpgradeFrame"));
    city.run(31);
    EXPECT_TRUE(centre->idle);
    EXPECT_EQ(centre->level, 2);
    EXPECT_EQ(city.text("MainUIStyle1", "#FarmerCanvs.Label"), "2/2");
}

TEST(HomeCityScreens, ABuildingIsBoughtAndPlaced) {
    City city;
    city.player()["money"] = 5000;
    const int before = GetMainPlayer()->GetBuildingCount();
    city.tap("MainUIStyle1", "#ShopCanvs");
    ASSERT_TRUE(city.isShown("ShopFrame"));
    city.tap("ShopFrame", "left_list[1].item");      // defence
    city.tap("ShopFrame", "classify_list[1].item");  // walls
    city.tap("ShopFrame", "right_list[0].item");
    city.run(0.5f);
    const D_Control* ok = city.placementButton("btn_ok");
    ASSERT_TRUE(ok);
    city.tap(ok);
    city.run(1);
    EXPECT_EQ(GetMainPlayer()->GetBuildingCount(), before + 1);
}

TEST(HomeCityScreens, WhateverTheCentreAllowsIsForSale) {
    City city;
    // The centre is in the set from the start, so a table row that names it doesn't count as
    // something the shop fails to offer.
    std::set<i32> sold{Centre};
    for (const auto& [number, type] : ShopConfig::Get().types) sold.insert(type.IdList.begin(), type.IdList.end());
    // Levels are counted up from 1 until the table has no entry. No highest level has to be kept
    // here, but a gap in the table would end the check early.
    for (u8 level = 1; const T_BuildLvlInfo* centre = StaticDB::GetBuildLvlInfo(Centre, level); ++level)
        for (const auto& [base, count] : centre->Number_Of_Buildings) EXPECT_TRUE(sold.contains(base)) << base;
}

TEST(HomeCityScreens, LaterBuildingsComeFromTheShopToo) {
    constexpr int Highest = 8;
    City city;
    // Client and server each keep the centre's level. Both are raised, so that they agree on what
    // may be bought.
    city.find(Centre)->SetLvl(Highest);
    for (Json::Value& building : city.player()["buildings"])
        if (building["base"].asInt() == Centre) building["level"] = Highest;
    // Each entry holds a base id, a group and a tab: {76, 1, 0} is sought under left_list[1] and
    // classify_list[0].
    for (auto [base, group, tab] : {std::tuple(16, 0, 2), {77, 0, 2}, {76, 1, 0}}) {
        SCOPED_TRACE(base);
        // Both purses are filled before each purchase, so an earlier one can't leave too little
        // for the next.
        for (sample::E_Kind kind : {sample::Money, sample::Crystal})
            sample::change(*city.server->player(), kind, 50000);
        city.run(0.1f);
        const std::string tabs = "classify_list[" + std::to_string(tab) + "].item";
        ASSERT_NO_FATAL_FAILURE(city.build(u16(base), group ? "left_list[1].item" : "left_list[0].item", tabs.c_str()));
    }
}

// A new player can build the ring on the first day, with the resources of the beginning.
TEST(HomeCityScreens, TheDuellingRingIsBuiltAndEntered) {
    constexpr u16 Ring = 11;
    City city;
    GetMainPlayer()->SetName("Wick");
    ASSERT_NO_FATAL_FAILURE(city.build(Ring, "left_list[0].item", "classify_list[2].item"));
    city.tapBuilding(city.find(Ring));
    city.tap("MainUIStyle1", "#FunctionBtn");
    EXPECT_TRUE(city.runUntil([&] { return city.isShown("RacingNewFrame"); }));
}

TEST(HomeCityScreens, EveryWindowClosesByItsCross) {
    City city;
    // Each row holds a window, the control that closes it and a call that shows it. The windows
    // are opened by code, so that only the closing depends on a touch. A new window needs the path
    // of its own cross, as PayAlertFrame's differs from the others.
    const std::tuple<const char*, const char*, std::function<void()>> windows[] = {
        {"BuildUpgradeFrame", "CloseImg", [&] { BuildUpgradeFrame::m_pThis->Show(city.find(Centre), true); }},
        {"PlayerMoneyFrame", "CloseImg", [] { PlayerMoneyFrame::m_pThis->Show(true); }},
        {"PayAlert2Frame", "CloseImg", [] { PayAlert2Frame::m_pThis->DoPay(250); }},
        {"PayAlertFrame", "CloseCanvas",
         [] { PayAlertFrame::m_pThis->DoPay(Pay_Credit, 5, PayAlert_SpeedUpBuilding, {1}); }},
    };
    for (const auto& [window, cross, show] : windows) {
        show();
        city.run(0.5f);
        ASSERT_TRUE(city.isShown(window));
        city.tap(window, cross);
        city.run(0.5f);
        EXPECT_FALSE(city.isShown(window)) << window;
    }
}

TEST(HomeCityScreens, ASilentServerLosesNothing) {
    City city;
    Building* centre = city.find(Centre);
    ASSERT_NO_FATAL_FAILURE(city.beginUpgrade(centre));
    city.server->isSilent = true;
    // The upgrade goes on while nothing is answered. How soon the client catches up afterwards
    // isn't fixed, hence runUntil and not a set time.
    city.run(20);
    city.server->isSilent = false;
    ASSERT_TRUE(city.runUntil([&] { return centre->level == 2; }));
}

TEST(HomeCityScreens, AClosedConnectionIsTakenUpAgainByTheAlertsButton) {
    City city;
    ASSERT_NO_FATAL_FAILURE(city.beginUpgrade(city.find(Centre)));
    ASSERT_NO_FATAL_FAILURE(reconnect(city));
    city.run(31);
    // The centre is looked up again after the reconnection, because a pointer from before it may
    // no longer be the player's building.
    EXPECT_EQ(city.find(Centre)->level, 2);
}

// In the Night Watch's base the same screen also asks for honour.
TEST(HomeCityScreens, ATeamsBuildingCostsHonour) {
    City city;
    // The state is set by hand, without a real visit to a team's base, so the tower is one from
    // the player's own city.
    GameLogic::m_pThis->SetGameState(State_TeamDefendGuard);
    constexpr u16 Arrows = 8;
    Building* tower = city.find(Arrows);
    ASSERT_TRUE(tower);
    BuildUpgradeFrame::m_pThis->Show(tower, true);
    city.run(0.5f);
    // Reading the sent requests also empties their record. This call drops the earlier ones, so
    // the next count sees only what the tap sends. That count empties the record again for the
    // check at the end.
    city.sent();
    city.tap("BuildUpgradeFrame", "CanvasMain.CanvasDefen.CanvasUp");
    EXPECT_TRUE(std::ranges::count(city.sent(), 2734));

    // The first upgrade was requested without any honour; from level 2 on honour is needed. The
    // level changes only in the client, and the open window has to be refreshed to show it.
    tower->level = 2;
    BuildUpgradeFrame::m_pThis->ReflashByBaseId(Arrows);
    EXPECT_TRUE(city.control("BuildUpgradeFrame", "CanvasMain.CanvasDefen.CostCanvas.HonorCanvas")->isVisible());
    city.tap("BuildUpgradeFrame", "CanvasMain.CanvasDefen.CanvasUp");
    EXPECT_FALSE(std::ranges::count(city.sent(), 2734)) << "he has no honour yet";
}
