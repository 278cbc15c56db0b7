// What the shop sells besides buildings, and what is offered to newcomers and during events.
#include "Classes/DBC/StaticDB_Upgrade.h"
#include "Classes/Logic/CItemMgr.h"
#include "Classes/Logic/Player.h"
#include "Classes/Logic/Player_UpgradePlan.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/NpActivityFrame.h"
#include "Classes/UI/Payment/FirstChargeFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Shop/NewHelicopterPlanFrame.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "sample/server/Diary.h"
#include "sample/server/Purse.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"

namespace {

class Offers : public testing::Test {
  protected:
    void SetUp() override {
        game.player()["diamonds"] = 100000;
        game.player()["bagPlaces"] = 500;
        game.enterCity();
        change(*game.server->player(), sample::Credit, 100000);
        change(*game.server->player(), sample::Money, -3900);
        change(*game.server->player(), sample::Crystal, -3900);
    }
    int has(const char* what) { return game.player()[what].asInt(); }
    void click(D_ListBox* list, int row, const char* path) {
        list->AdjustViewAtIndex(row);
        game.run(0.1f);
        game.tap(list->Data(row)->GetControl(path));
        game.run(0.5f);
    }
    void click(const char* screen, const char* path) {
        game.control(screen, path)->TriggerClick();
        game.run(0.5f);
    }
    void confirm() {
        if (PayAlertFrame::m_pThis.Shown()) click("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas");
    }
    Game game;
};

TEST_F(Offers, TheShopTakesThePriceThatItShows) {
    int sold = 0;
    for (const auto& [type, tab] : {std::pair(Shop_Resources, 0), {Shop_Resources, 1}, {Shop_Protection, 0}})
        for (int row = 0;; ++row) {
            ShopFrame::m_pThis->Show(type);
            click(ShopFrame::m_pThis->Get<D_ListBox>("classify_list"), tab, "item");
            auto* list = ShopFrame::m_pThis->Get<D_ListBox>("right_list");
            if (row >= list->Count()) break;
            auto* item = list->Data(row)->Get<D_Canvas>("item");
            const int price = atoi(item->Get<D_Label>("item_canvas.txt_cost")->GetText().c_str()), before = has("credit");
            SCOPED_TRACE(item->Get<D_Label>("name")->GetText());
            click(list, row, "item");
            const bool isAsked = PayAlertFrame::m_pThis.Shown();
            confirm();
            EXPECT_EQ(before - has("credit"), isAsked ? price : 0);
            EXPECT_GT(price, 0);
            sold += isAsked;
            FrameManager::m_pThis->PopToMain();
        }
    EXPECT_GE(sold, 8);  // each but what no longer fits in: a full store has room for nothing
}

TEST_F(Offers, TheFirstPurchaseOpensItsGifts) {
    FirstChargeFrame* frame = FirstChargeFrame::m_pThis;
    ASSERT_TRUE(frame->IsOpen());
    EXPECT_FALSE(frame->HasCharged());
    const int builders = GetMainPlayer()->GetBuildingQueueMax();
    sample::did(*game.server->player(), "diamonds.bought");
    ASSERT_TRUE(game.runUntil([&] { return frame->HasCharged(); }));
    EXPECT_EQ(GetMainPlayer()->GetBuildingQueueMax(), builders + 1);

    frame->Show(false);
    game.run(0.5f);
    const int credit = has("credit"), diamonds = has("diamonds");
    RequestFirstChargeGain(Gain_Base, 0);
    RequestFirstChargeGain(Gain_Base, 0);
    game.run(0.5f);
    EXPECT_EQ(has("credit") - credit, 100);  // once
    RequestFirstChargeGain(Gain_Tier, 0);    // isn't bought yet
    game.run(0.5f);
    EXPECT_EQ(has("credit") - credit, 100);
    const int price = atoi(frame->Get<D_Label>("CanvasMain.Btn.Label")->GetText().c_str());
    FrameManager::m_pThis->PopToMain();  // what the gift was
    frame->Show(false);
    game.run(0.3f);
    click("FirstChargeFrame", "CanvasMain.Btn");
    confirm();
    EXPECT_EQ(diamonds - has("diamonds"), price);
    RequestFirstChargeGain(Gain_Tier, 0);
    game.run(0.5f);
    EXPECT_EQ(has("credit") - credit, 250);
}

TEST_F(Offers, AUpgradePlanBringsItsHeroesOnce) {
    Player_UpgradePlan* plans = Player_UpgradePlan::m_pThis;
    size_t plan = 0;
    while (plan < 3 && !plans->IsOffered(plan)) ++plan;
    ASSERT_LT(plan, 3u);
    const T_UpgradeInfo& info = StaticDB::GetUpgradeInfos()[plan];
    const size_t heroes = GetMainPlayer()->GetHeroList().size();
    for (int i = 0; i < 2; ++i) {
        RequestUpgradeStart(info.Type);
        game.run(0.5f);
    }
    EXPECT_FALSE(plans->IsOffered(plan));
    ASSERT_EQ(GetMainPlayer()->GetHeroList().size(), heroes + info.types[0].heroes.size());
    EXPECT_EQ(100000 - has("diamonds"), info.Price);
}

TEST_F(Offers, EachOfferOfAnEventCostsWhatItShows) {
    NpActivityFrame* frame = NpActivityFrame::m_pThis;
    int sold = 0;
    for (int tab = 0; tab < 3; ++tab)
        for (int row = 0;; ++row) {
            frame->Show(0);
            game.run(0.5f);
            click(frame->Get<D_ListBox>("CanvasMain.CanvasLeft.GiftListBox"), tab, "CanvasCell1");
            auto* list = frame->Get<D_ListBox>("CanvasMain.CanvasContent.ListCanvas.ListBox");
            const bool isSingle = tab == 0;
            if (row >= (isSingle ? 1 : list->Count())) break;
            auto* offer = isSingle ? frame->Get<D_Canvas>("CanvasMain.CanvasContent.FirstCanvas")
                                   : list->Data(row)->Get<D_Canvas>("CanvasCell1");
            const int price = atoi(offer->Get<D_Label>("Btn.Label")->GetText().c_str());
            const char* currency = tab == 2 ? "credit" : "diamonds";
            const int before = has(currency);
            isSingle ? click("NpActivityFrame", "CanvasMain.CanvasContent.FirstCanvas.Btn")
                     : click(list, row, "CanvasCell1.Btn");
            confirm();
            EXPECT_EQ(before - has(currency), price) << tab << "/" << row;
            FrameManager::m_pThis->PopToMain();
            ++sold;
        }
    EXPECT_EQ(sold, 6);
}

}  // namespace
