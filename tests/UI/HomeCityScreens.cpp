// The first minutes of a new player, by touches alone.
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/UI/Building/BuildUpgradeFrame.h"
#include "Classes/UI/Main/PlayerMoneyFrame.h"
#include "Classes/UI/Payment/PayAlert2Frame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Canvas.h"

namespace {

enum E_Base : u16 { Centre = 1 };

struct City : Game {
    City() { enterCity(); }

    bool isShown(const std::string& screen) { return std::ranges::count(screens(), screen); }
    Building* find(u16 baseId) { return GetMainPlayer()->GetBuildingByBaseId(baseId); }

    void tapCell(int x, int y) {
        tap(GetSelfScene()->GetMap()->GetScenePoint(x, y));
        run(0.5f);
    }
    void tapBuilding(const Building* building) { tapCell(building->x + 1, building->y + 1); }

    D_Control* placementButton(const char* name) {
        INode* preview = GetSelfScene()->GetTestAddNode();
        for (engine::Node* tip : preview ? preview->getChildren() : std::vector<engine::Node*>())
            if (auto* form = dynamic_cast<D_Canvas*>(tip)) return form->GetControl(name);
        return nullptr;
    }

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

TEST(HomeCityScreens, EveryWindowClosesByItsCross) {
    City city;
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
    city.run(20);
    city.server->isSilent = false;
    ASSERT_TRUE(city.runUntil([&] { return centre->level == 2; }));
}

TEST(HomeCityScreens, AClosedConnectionIsTakenUpAgainByTheAlertsButton) {
    City city;
    ASSERT_NO_FATAL_FAILURE(city.beginUpgrade(city.find(Centre)));
    city.server->disconnect();
    ASSERT_TRUE(city.runUntil([&] { return city.isShown("AlertFrame"); }));
    city.tap("AlertFrame", "CanvasMain.SubMitCanvas");
    ASSERT_NO_FATAL_FAILURE(city.enterCity());
    city.run(31);
    EXPECT_EQ(city.find(Centre)->level, 2);
}

// In a base that is defended as a team the same screen asks for honour, too.
TEST(HomeCityScreens, ATeamsBuildingCostsHonour) {
    City city;
    GameLogic::m_pThis->SetGameState(State_TeamDefendGuard);
    Building* centre = city.find(Centre);
    BuildUpgradeFrame::m_pThis->Show(centre, true);
    city.run(0.5f);
    city.sent();
    city.tap("BuildUpgradeFrame", "CanvasMain.CanvasDefen.CanvasUp");
    EXPECT_TRUE(std::ranges::count(city.sent(), 2734));

    centre->level = 2;
    BuildUpgradeFrame::m_pThis->ReflashByBaseId(Centre);
    EXPECT_TRUE(city.control("BuildUpgradeFrame", "CanvasMain.CanvasDefen.CostCanvas.HonorCanvas")->isVisible());
    city.tap("BuildUpgradeFrame", "CanvasMain.CanvasDefen.CanvasUp");
    EXPECT_FALSE(std::ranges::count(city.sent(), 2734)) << "he has no honour yet";
}
