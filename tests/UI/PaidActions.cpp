// Each kind of action that is paid for: the dialog shows its price, and confirming it sends its request.
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "sample/server/Purse.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Control.h"

namespace {

constexpr int Kinds = 143;
constexpr const char* Button = "CanvasMain.CanvasButtons.SubMitCanvas";

const std::map<int, u16> Requests = {
    {1, 1300},   {2, 1300},   {3, 1325},   {4, 1321},   {5, 1605},   {6, 1600},   {7, 1403},   {8, 1411},   {9, 1328},
    {10, 1311},  {11, 1414},  {12, 1415},  {13, 1607},  {14, 1512},  {15, 1323},  {16, 1331},  {17, 1807},  {18, 1333},
    {19, 1520},  {20, 1510},  {21, 1017},  {22, 1017},  {23, 1518},  {24, 2212},  {25, 2212},  {26, 2212},  {29, 1750},
    {31, 1920},  {32, 1921},  {33, 1923},  {34, 1926},  {35, 2508},  {37, 2518},  {40, 1605},  {52, 1934},  {53, 3409},
    {54, 3407},  {55, 3505},  {57, 3654},  {58, 3654},  {64, 3852},  {70, 1672},  {72, 1065},  {76, 1520},  {83, 6102},
    {92, 1867},  {93, 1867},  {95, 1420},  {98, 2528},  {102, 6158}, {104, 3633}, {105, 3633}, {106, 1974}, {107, 1947},
    {108, 6179}, {111, 2734}, {113, 6307}, {114, 6309}, {115, 1350}, {116, 1346}, {118, 6354}, {121, 6358}, {124, 1072},
    {128, 3409}, {130, 3436}, {133, 6205}, {137, 6574}, {142, 1072},
};

// They go on in the screen that asked, or need more than an order.
const std::set<int> OnTheirScreens = {27, 28, 36, 44, 46, 47, 48, 49, 50, 51, 65, 67, 73, 74,  75,
                                      78, 79, 80, 81, 82, 86, 87, 88, 89, 90, 91, 94, 97, 109, 122};

// Nothing offers them yet: whoever builds them says here what they send.
const std::set<int> ToCome = {30,  38,  39,  41,  42,  43,  45,  56,  59,  60,  61,  62,  63,  66,  68,
                              69,  71,  77,  84,  85,  96,  99,  100, 101, 103, 110, 112, 117, 119, 120,
                              123, 125, 126, 127, 129, 131, 132, 134, 135, 136, 138, 139, 140, 141, 143};

TEST(PaidActions, ShowTheirPriceAndSendTheirRequest) {
    Game game;
    game.enterCity();
    change(*game.server->player(), sample::Credit, 100000);
    game.run(0.5f);
    for (int kind = 1; kind <= Kinds; ++kind) {
        SCOPED_TRACE(kind);
        const auto request = Requests.find(kind);
        const bool isKnown = request != Requests.end() || OnTheirScreens.contains(kind);
        ASSERT_NE(isKnown, ToCome.contains(kind));
        ASSERT_EQ(bool(PayTypes::Get(E_PayAlertType(kind)).pay), isKnown);
        if (request == Requests.end()) continue;
        FrameManager::m_pThis->PopToMain();
        game.run(0.1f);
        game.sent();
        PayAlertFrame::m_pThis->DoPay(Pay_Credit, 5, E_PayAlertType(kind), {1, 2, 3, 0});
        ASSERT_EQ(game.text("PayAlertFrame", std::string(Button) + ".Canvas.NumLabel"), "5");
        game.control("PayAlertFrame", Button)->TriggerClick();
        game.step();
        EXPECT_TRUE(std::ranges::count(game.sent(), request->second));
    }
}

}  // namespace
