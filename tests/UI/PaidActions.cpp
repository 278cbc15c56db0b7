// Each kind of action that is paid for: the dialog shows its price, and confirming it sends its request.
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "sample/server/Purse.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Control.h"

namespace {

constexpr const char* Button = "CanvasMain.CanvasButtons.SubMitCanvas";

// The others go on in the screen that asked, or need more than an order: see the tests of their features.
const std::map<int, u16> Requests = {
    {1, 1300},   {2, 1300},   {3, 1325},   {4, 1321},   {5, 1605},   {6, 1600},   {7, 1403},   {8, 1411},   {9, 1328},
    {10, 1311},  {11, 1414},  {12, 1415},  {13, 1607},  {14, 1512},  {15, 1323},  {16, 1331},  {17, 1807},  {18, 1333},
    {20, 1510},  {21, 1017},  {22, 1017},  {23, 1518},  {24, 2212},  {25, 2212},  {26, 2212},  {29, 1750},  {30, 1121},
    {31, 1920},  {32, 1921},  {33, 1923},  {34, 1926},  {35, 2508},  {37, 2518},  {40, 1605},  {52, 1934},  {53, 3409},
    {54, 3407},  {55, 3505},  {57, 3654},  {58, 3654},  {64, 3852},  {70, 1672},  {72, 1065},  {83, 6102},  {92, 1867},
    {93, 1867},  {95, 1420},  {98, 2528},  {102, 6158}, {104, 3633}, {105, 3633}, {106, 1974}, {107, 1947}, {108, 6179},
    {110, 1533}, {111, 2734}, {113, 6307}, {114, 6309}, {115, 1350}, {116, 1346}, {118, 6354}, {121, 6358}, {124, 1072},
    {128, 3409}, {130, 3436}, {133, 6205}, {137, 6574}, {142, 1072},
};

TEST(PaidActions, ShowTheirPriceAndSendTheirRequest) {
    Game game;
    game.enterCity();
    change(*game.server->player(), sample::Credit, 100000);
    game.run(0.5f);
    for (const auto& [kind, request] : Requests) {
        SCOPED_TRACE(kind);
        ASSERT_TRUE(PayTypes::Get(E_PayAlertType(kind)).pay);
        FrameManager::m_pThis->PopToMain();
        game.run(0.1f);
        game.sent();
        PayAlertFrame::m_pThis->DoPay(Pay_Credit, 5, E_PayAlertType(kind), {1, 2, 3, 0});
        ASSERT_EQ(game.text("PayAlertFrame", std::string(Button) + ".Canvas.NumLabel"), "5");
        game.control("PayAlertFrame", Button)->TriggerClick();
        game.step();
        EXPECT_TRUE(std::ranges::count(game.sent(), request));
    }
}

}  // namespace
