// Cells that show players, alliances and the player's own resources.
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/UI/Common/Cells/D_AllianceFlagCanvas.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/Cells/D_ResourceBarCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "tests/support/CellUi.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Image.h"

using namespace engine;

namespace {

// Loads the cells' layouts and reads back the picture names and texts that the setters leave in
// named parts. PictureCell adds the reading of picture names to CellUi; it uses the cast without a
// check, so the path has to name a D_Image. Most tests call one cell several times, so what an
// earlier call left behind is part of what a later line expects. The tap test runs a whole Game
// instead, because it counts the requests that are sent.
template <class Cell>
struct PictureCell : CellUi<Cell> {
    using CellUi<Cell>::CellUi;
    std::string picture(std::string_view path) { return dynamic_cast<D_Image*>(this->part(path))->GetImageName(); }
};

}  // namespace

TEST(AvatarCell, ShowsHeadAndFrame) {
    PictureCell<D_AvatarCanvas> ui("AvatarCanvas.xml");
    // Without an avatar the cell falls back to the player's own profile, so the same call shows
    // another head and frame once SetHeadInfo has run.
    ui->SetAvatar(nullptr);
    EXPECT_EQ(ui.picture("Image"), "icon/hero/maren_sa.png");
    EXPECT_EQ(ui.picture("ImageFrame"), "icon/Avatar/1.png");
    my<Player_Profile>()->SetHeadInfo({21, 2});
    ui->SetAvatar(nullptr);
    EXPECT_EQ(ui.picture("Image"), "icon/hero/orrin_sa.png");
    EXPECT_EQ(ui.picture("ImageFrame"), "icon/Avatar/2.png");
    ui->SetAvatar(40001, 99);
    EXPECT_EQ(ui.picture("Image"), "icon/pet/ram_sa.png");
    EXPECT_EQ(ui.picture("ImageFrame"), "icon/Avatar/2.png") << "an unknown frame changes nothing";
    ui->SetUnknow();
    EXPECT_FALSE(ui.part("Image")->isVisible());
}

TEST(AvatarCell, ATapAsksForThePlayersCard) {
    // Each way is the finger's shift between press and lift: 14 points up still count as a tap and
    // 15 do not, while 35 sideways still do.
    struct {
        Point way;
        bool asks;
    } const cases[] = {{{0, 0}, true}, {{0, 14}, true}, {{0, 15}, false}, {{35, 0}, true}, {{80, 0}, false}};
    Game game;
    game.enterCity();
    D_UI::m_pThis->Init(Director::instance()->getRunningScene());
    D_Frame* frame = D_UI::m_pThis->LoadFrame(FrameManager::m_pThis->GetLayoutFolder() + "CellsFrame.xml");
    frame->SetVisible(true);
    auto* cell = frame->Get<D_AvatarCanvas>("Main.Avatar1");
    cell->SetZoomEnable(false);
    // The first sent() drops what earlier taps sent. Comparing with exactly 1 also catches a
    // request that goes out twice.
    const auto asks = [&](Point way) {
        game.sent();
        game.press(Game::middle(cell));
        game.move(Game::middle(cell) + way);
        game.lift();
        game.run(0.1f);
        return std::ranges::count(game.sent(), 1078) == 1;
    };
    EXPECT_FALSE(asks({})) << "nobody's head";
    cell->SetTouchUserId(4711);
    for (const auto& [way, isAsked] : cases) EXPECT_EQ(asks(way), isAsked) << way.x << "," << way.y;
    cell->SetUnknow();
    EXPECT_FALSE(asks({}));
}

TEST(AllianceFlag, KeepsItsPictureWhenTheBannerIsUnknown) {
    PictureCell<D_AllianceFlagCanvas> ui("AllianceFlagCanvas.xml");
    ui->SetFlag(2);
    ui->SetFlag(99);
    EXPECT_EQ(ui.picture("ImageFlag"), "icon/Corps/2.png");
}

TEST(ResourceBar, ShowsWhatTheUserHas) {
    PictureCell<D_ResourceBarCanvas> ui("ResourceBarCanvas.xml", "", 150, 40);
    Player_Wealth* player = my<Player_Wealth>();
    player->SetReputation(77);
    ui->SetData(Update_Reputation);
    EXPECT_EQ(ui.text("Num"), "77");
    EXPECT_EQ(ui.picture("Icon"), "ui/res/giftbag/type_17.png");
    player->SetReputation(80);
    // Refresh keeps the kind given to SetData and reads the amount again, so 77 turns into 80.
    ui->Refresh();
    EXPECT_EQ(ui.text("Num"), "80");
    ui->SetData(Update_MaxMoney);
    EXPECT_EQ(ui.text("Num"), "") << "no resource of the bar";
    EXPECT_EQ(ui.picture("Icon"), "ui/res/giftbag/type_17.png");
}

TEST(ResourceBar, ThePlusButtonCallsItsScreen) {
    CellUi<D_ResourceBarCanvas> ui("ResourceBarCanvas.xml", "", 150, 40);
    int calls = 0;
    ui->SetData(Update_Credit, true, nullptr, [&](D_Control*) { ++calls; });
    ui.tap(ui.part("AddImage"));
    EXPECT_EQ(calls, 1);
    // Setting the data without a callback has to drop the earlier one; otherwise this tap would
    // make calls 2.
    ui->SetData(Update_Credit, true);
    ui.tap(ui.part("AddImage"));
    EXPECT_EQ(calls, 1);
}
