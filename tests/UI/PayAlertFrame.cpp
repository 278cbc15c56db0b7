#include "Classes/UI/Payment/PayAlertFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/CItemMgr.h"
#include "Classes/Logic/Player.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"

constexpr const char* Button = "CanvasMain.CanvasButtons.SubMitCanvas";

static const std::string& icon() {
    return PayAlertFrame::m_pThis->Get<D_Image>(std::string(Button) + ".Canvas.ProduceImage")->GetImageName();
}

TEST(PayAlert, SaysWhatItCostsAndInWhat) {
    Game game;
    game.player()["money"] = 1000;
    game.player()["items"]["1"] = 5;
    game.enterCity();
    const struct {
        E_PayInfoType with;
        int amount;
        E_PayAlertType type;
        std::vector<int> parameters;
        int title;
        std::string price, icon;
    } cases[] = {
        {Pay_Credit, 3, PayAlert_SpeedUpBuilding, {1}, 1638, "3", "ui/res/cash_cangray.png"},
        {Pay_Credit, 7, PayAlert_AddBagPlaces, {}, 68, "7", "ui/res/cash_cangray.png"},
        {Pay_Item, 2, PayAlert_PresentItems, {1, 9}, 36056, "2", StaticDB::GetItemDBInfo(1)->icon.data()},
        {Pay_Money, 900, PayAlert_SupplySpells, {1}, 1628, "900", "ui/res/money.png.pvr.ccz"},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.type);
        PayAlertFrame::m_pThis->DoPay(c.with, c.amount, c.type, c.parameters);
        ASSERT_TRUE(PayAlertFrame::m_pThis->IsShow());
        EXPECT_EQ(game.text("PayAlertFrame", "TitleLabel"), GetTextInfo(c.title));
        EXPECT_EQ(game.text("PayAlertFrame", std::string(Button) + ".Canvas.NumLabel"), c.price);
        EXPECT_EQ(icon(), c.icon);
        PayAlertFrame::m_pThis->CallbackClose();
    }
}

TEST(PayAlert, AFullBagGetsMorePlaces) {
    Game game;
    game.enterCity();
    const int places = CItemMgr::m_pThis->GetCapacity(), price = CItemMgr::m_pThis->GetUnlockedItemGridCost();
    const int credit = GetMainPlayer()->GetCredit();
    PayAlertFrame::m_pThis->DoPay(Pay_Credit, price, PayAlert_AddBagPlaces, {});
    game.tap("PayAlertFrame", Button);
    game.run(0.5f);
    EXPECT_EQ(CItemMgr::m_pThis->GetCapacity(), places + 5);
    EXPECT_EQ(GetMainPlayer()->GetCredit(), credit - price);
}

TEST(PayAlert, WhatIsGivenForABountyHasAMomentForSecondThoughts) {
    Game game;
    game.enterCity();
    PayAlertFrame::m_pThis->DoPay(Pay_Money, GetMainPlayer()->GetMoney() + 500, PayAlert_DonateResource, {1, 0, 0, 3});
    EXPECT_EQ(game.text("PayAlertFrame", std::string(Button) + ".Canvas.NumLabel"), "3s");
}
