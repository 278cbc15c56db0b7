// The bag and the currency shops, by touches alone.
#include <ranges>

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Equipment.h"
#include "Classes/DBC/StaticDB_Gift.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Bag/RewardRoom.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Bag/BagFrameNew.h"
#include "Classes/UI/Bag/ItemBatchBuyPopFrame.h"
#include "Classes/UI/Bag/ItemBatchSecondFrame.h"
#include "Classes/UI/Bag/ItemBatchUsePopFrame.h"
#include "Classes/UI/Bag/ItemEntranceFrame.h"
#include "Classes/UI/Bag/ItemExchangeFrame.h"
#include "Classes/UI/Bag/ItemWay.h"
#include "Classes/UI/Codex/ManualFrane.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Payment/PayItemAlertFrame.h"
#include "Classes/UI/Reward/GiftContents.h"
#include "engine/Label.h"
#include "sample/server/Purse.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_EditBox.h"
#include "uitoolkit/D_ListBox.h"

namespace {

constexpr const char* Bag = "BagFrameNew";
enum : u16 {
    Purse = 1,
    HeroPlace = 55,
    Notes = 112,
    Filings = 181,
    Wire = 182,
    Thread = 183,
    Basket = 201,
    Surprise = 202,
    Parcels = 203,
    TobinsCard = 451
};

// A bag under test in a game of its own. kept reads the server's record and CItemMgr the client's
// copy, so many tests check both. Each tap is followed by half a second, in which the answer can
// come and the next screen can open.
struct TheBag : testing::Test {
    void open(ItemEntranceTab tab = ItemEntrance_Bag) {
        game.enterCity();
        ItemEntranceFrame::m_pThis->Show(tab, false);
        game.run(0.5f);
    }
    void tap(const std::string& screen, const std::string& path) { game.tap(screen, path, 0.5f); }
    // Replaces a number of one digit.
    void type(const std::string& screen, const std::string& box, const char* number) {
        // The tap gives the box the focus. One step back then removes one digit, so the old number
        // may have no more than that; the new one may be longer.
        tap(screen, box);
        engine::TextField::deleteBackward();
        engine::TextField::insertText(number);
    }
    bool isShown(const std::string& screen) { return std::ranges::count(game.screens(), screen); }
    void choose(u16 item) {
        const int columns = dynamic_cast<D_ListBox*>(game.control(Bag, "#ListBox"))->CellsPerRow();
        // Taps cell after cell in the first four rows until the item is selected. Rows count from
        // 0 and cells from 1: with 4 columns, i = 5 is ListBox[1], CanvasCell2.
        for (int i = 0; i < 4 * columns && BagFrameNew::m_pThis->GetSelected() != item; ++i)
            tap(Bag, FormatText("#ListBox[%d].CanvasCell%d", {i / columns, i % columns + 1}));
        ASSERT_EQ(BagFrameNew::m_pThis->GetSelected(), item);
    }
    void search(const std::string& name) {
        // Sets the text without typing; nothing is filtered until the button is tapped.
        dynamic_cast<D_EditBox*>(game.control(Bag, "#EditSearch"))->SetText(name);
        tap(Bag, "#BtnSearch");
    }
    void takeFive(const T_ItemInfo& row) {
        // Five, so that some are left when one is used. The search brings the item into the rows
        // that choose looks through.
        own(row.Id, 5);
        ItemEntranceFrame::m_pThis->Show(ItemEntrance_Bag, false);
        game.run(0.2f);
        search(GetTextInfo(row.NameId));
        choose(row.Id);
    }
    int kept(int item) { return game.player()["items"][std::to_string(item)].asInt(); }
    // Sets the whole count at the server and tells the client of it. It doesn't add: own(item, 11)
    // leaves 11, whatever was there. Without the message the client would go on showing its old
    // number.
    void own(u16 item, u16 count) {
        game.player()["items"][std::to_string(item)] = count;
        game.receive(sample::Message(2501, 10).set<u16>(4, item).set<u16>(6, count));
    }
    // For use before a step that should bring a message, so that an older one isn't taken for it.
    void forgetToast() { MsgInfoFrame::m_pThis->ShowMsg(""); }
    bool isToastShown() {
        const D_Control* toast = game.control("MsgInfoFrame", "MsgInfoCanvas2");
        return toast && toast->IsVisibleEx();
    }
    void closeAll() {  // one screen after the other, as fingers do
        // Starts with the last screen. The three named ones make up the city and stay, because
        // loops over many items go on from there.
        for (const std::string& screen : game.screens() | std::views::reverse)
            if (!std::ranges::count(std::array{"GameFrame", "MainUIStyle1", "ChatFrame"}, screen))
                Screens::Existing(screen)->Close(false);
    }

    Game game;
};

}  // namespace

TEST_F(TheBag, SellsAndUsesAsManyAsThePlayerWants) {
    open();
    const T_ItemInfo& purse = *StaticDB::GetItemDBInfo(Purse);
    const int had = kept(Purse), money = game.player()["money"].asInt();
    // Two are sold and one is used below.
    ASSERT_GE(had, 3);
    choose(Purse);
    tap(Bag, "#BtnSell");
    // The number starts at 1, so one touch makes it 2, and the shown sum must be twice the price.
    tap("ItemBatchUsePopFrame", "Pop.CanvasMain.plusBtn");
    EXPECT_EQ(game.text("ItemBatchUsePopFrame", "Pop.CanvasMain.CanvasGetInfo.MoneyLabel"),
              std::to_string(2 * purse.SellValue));
    tap("ItemBatchUsePopFrame", "Pop.CanvasMain.ComfirmBtn");
    EXPECT_EQ(kept(Purse), had - 2);
    EXPECT_EQ(game.player()["money"].asInt() - money, 2 * purse.SellValue);
    EXPECT_EQ(CItemMgr::m_pThis->GetItemNumByID(Purse), had - 2);

    // This pop-up may lie over the bag after the sale; it would be in the way of the next taps.
    if (isShown("ItemInfoAlertFrame")) tap("ItemInfoAlertFrame", "CanvasInfo.ComfirmBtn");
    choose(Purse);
    tap(Bag, "#BtnUse");
    tap("ItemBatchUsePopFrame", "Pop.CanvasMain.ComfirmBtn");
    EXPECT_EQ(kept(Purse), had - 3);
    // The two sales are still in this sum, and the used purse adds its own content, Data.
    EXPECT_EQ(game.player()["money"].asInt() - money, 2 * purse.SellValue + purse.Data);
}

TEST_F(TheBag, FindsThingsByTheirNames) {
    open();
    const auto* list = dynamic_cast<D_ListBox*>(game.control(Bag, "#ListBox"));
    const int rows = list->Count();
    // The odd capitals check that the search doesn't tell small letters from great ones.
    search("pURse");
    EXPECT_EQ(list->Count(), 1);
    EXPECT_EQ(BagFrameNew::m_pThis->GetSelected(), Purse);
    tap(Bag, "#BtnClear");
    EXPECT_EQ(list->Count(), rows);

    // The bag is closed without clearing the second time round, so that the button's state on
    // opening and after a new search are both seen.
    ItemEntranceFrame::m_pThis->Close(false);
    ItemEntranceFrame::m_pThis->Show(ItemEntrance_Bag, false);
    game.run(0.5f);
    EXPECT_FALSE(game.control(Bag, "#BtnClear")->isVisible());
    search("pURse");
    game.run(0.3f);
    EXPECT_TRUE(game.control(Bag, "#BtnClear")->isVisible()) << "also when the bag is opened again";
}

TEST_F(TheBag, TheFoundItemStaysChosenWhenOneOfItIsGone) {
    open();
    search(GetTextInfo(StaticDB::GetItemDBInfo(Surprise)->NameId));
    choose(Surprise);
    // The player starts with 12 of them, so this takes one away while the search is still in
    // force. The list is filled again, and the selection must survive that.
    own(Surprise, 11);
    game.run(0.5f);
    EXPECT_EQ(BagFrameNew::m_pThis->GetSelected(), Surprise);
}

TEST_F(TheBag, OffersAnotherKindIfNothingIsOfTheChosenOne) {
    open();
    BagFrameNew::m_pThis->SetSubType(BagTab_Heroes);
    tap(Bag, "#CanvasSel");
    // There is nothing of this kind: a message says so and the list stays open for another choice.
    // The next tap, on a kind that he has, closes it.
    tap(Bag, "#CanvasSelList.SelList[2].CanvasSel");
    EXPECT_TRUE(isToastShown());
    EXPECT_TRUE(game.control(Bag, "#CanvasSelList")->isVisible());
    tap(Bag, "#CanvasSelList.SelList[1].CanvasSel");  // Tobin's card
    EXPECT_FALSE(game.control(Bag, "#CanvasSelList")->isVisible());
}

TEST_F(TheBag, NothingStaysNewThatWasSeen) {
    constexpr u16 Egg = 771;  // the egg has no tab of its own
    game.enterCity();
    // Comes before the bag is opened, so that the item counts as new and unseen.
    own(Egg, 1);
    ASSERT_TRUE(CItemMgr::m_pThis->GetNewItems().contains(Egg));
    open();
    // Found by its name, the egg is selected at once, and that counts as seen.
    search(GetTextInfo(StaticDB::GetItemDBInfo(Egg)->NameId));
    EXPECT_FALSE(CItemMgr::m_pThis->GetNewItems().contains(Egg));
    EXPECT_FALSE(game.control(Bag, "#ListBox[0].CanvasCell1.ImgTip")->isVisible()) << "it is chosen";
}

TEST_F(TheBag, LosesNothingUnaskedIfAnItemComesSeveralTimes) {
    game.enterCity();
    // Tells the client alone; the check below doesn't ask the server.
    game.receive(sample::Message(2501, 10).set<u16>(4, Notes).set<u16>(6, 990));
    const TypeResInfoBig some{GoodsKind::Item, Notes, 5};
    EXPECT_EQ(CheckRewardRoom({some}), RewardRoom_Enough);
    // Once, 990 + 5 = 995 still fits. Twice, it would be 1000, which is too many. Looked at one by
    // one, both entries would pass, so the amounts of an item have to be added up first.
    EXPECT_EQ(CheckRewardRoom({some, some}), RewardRoom_LosesItems);
}

TEST_F(TheBag, GrowsForItsPrice) {
    game.enterCity();
    game.player()["credit"] = 5000;
    // The record above is the server's; this message brings the client to the same number, so that
    // it lets the player buy.
    game.receive(sample::Message(1006, 12).set<u8>(4, 3).set<u32>(8, 5000));
    open();
    const int before = CItemMgr::m_pThis->GetCapacity();
    tap(Bag, "#BtnAdd");
    tap("OpenBoxPopFrame", "CanvasInfo.OptCanvas.plusBtn");
    const int price = CItemMgr::m_pThis->GetUnlockedItemGridByNeedGrid(10);
    // The price on the button is compared with the one for ten places, and the same price must be
    // missing from the credit afterwards.
    EXPECT_EQ(game.text("OpenBoxPopFrame", "#ComfirmBtn.NumLabel"), std::to_string(price));
    tap("OpenBoxPopFrame", "CanvasInfo.ComfirmBtn");
    EXPECT_EQ(CItemMgr::m_pThis->GetCapacity(), before + 10);
    EXPECT_EQ(game.player()["credit"], 5000 - price);
}

TEST_F(TheBag, GrowsByWhatWasTyped) {
    game.enterCity();
    sample::change(*game.server->player(), sample::Credit, 50'000);
    open();
    const int before = CItemMgr::m_pThis->GetCapacity();
    tap(Bag, "#BtnAdd");
    // 15 can be reached by typing but is not what one touch of the plus button gives. Exactly as
    // many places must be added.
    type("OpenBoxPopFrame", "CanvasInfo.OptCanvas.haveNum", "15");
    tap("OpenBoxPopFrame", "CanvasInfo.ComfirmBtn");
    EXPECT_EQ(CItemMgr::m_pThis->GetCapacity(), before + 15);
}

TEST_F(TheBag, OpensGiftsOneAfterTheOther) {
    open();
    BagFrameNew::m_pThis->SetSubType(BagTab_Gifts);
    game.run(0.5f);
    const int had = kept(Surprise);
    // Twelve need two batches, ten and then two, so the test also covers the step from one batch
    // to the next.
    ASSERT_EQ(had, 12);
    choose(Surprise);
    tap(Bag, "#BtnUse");
    tap("ItemBatchUsePopFrame", "CanvasPop.CanvasOpenGift.BtnMult");
    ASSERT_TRUE(isShown("AutoOpenGiftPopFrame"));
    game.run(6);
    EXPECT_EQ(kept(Surprise), 0);
    EXPECT_EQ(CItemMgr::m_pThis->GetItemNumByID(Surprise), 0);
    // With nothing left, the opening has to end by itself; the stop button then closes the pop-up.
    EXPECT_FALSE(CItemMgr::m_pThis->IsAutoOpening());
    tap("AutoOpenGiftPopFrame", "PopFrame.StopBtn");
    EXPECT_FALSE(isShown("AutoOpenGiftPopFrame"));
}

TEST_F(TheBag, LetsThePlayerChooseFromAGift) {
    open();
    BagFrameNew::m_pThis->SetSubType(BagTab_Gifts);
    game.run(0.5f);
    const int places = kept(HeroPlace);
    choose(Parcels);
    tap(Bag, "#BtnUse");
    game.run(5);
    // The gift lets the player pick one of several contents; the fourth is the hero place that is
    // counted below.
    tap("GetRewardFrame", "CanvasFrame.AllItemNew.CanvasItem_4.ItemNewCanvas");
    tap("GetRewardFrame", "CanvasFrame.OptionalExitCas.ContinueBtn");
    ASSERT_TRUE(isShown("OpGiftPopFrame"));
    tap("OpGiftPopFrame", "ItemInfoAlert.CanvasFrame.Optional.RequBtn");
    EXPECT_EQ(kept(HeroPlace), places + 1);
    EXPECT_EQ(kept(Parcels), 1);
    EXPECT_EQ(CItemMgr::m_pThis->GetItemNumByID(HeroPlace), places + 1);
}

TEST_F(TheBag, InvitesAHeroWhoseCardIsUsed) {
    constexpr int AltarPlaces = 20;
    // Fills all 20 places with heroes before the game starts, so that the card finds no room at
    // first.
    for (int id = 1; id <= AltarPlaces; ++id) {
        Json::Value& hero = game.player()["heroes"].append(Json::objectValue);
        hero["id"] = id;
        hero["base"] = 11;
    }
    open();
    BagFrameNew::m_pThis->SetSubType(BagTab_Heroes);
    game.run(0.5f);
    const size_t heroes = GetMainPlayer()->GetHeroList().size();
    ASSERT_EQ(kept(TobinsCard), 1);
    choose(TobinsCard);
    // Since there is no room, this opens the pop-up for hero places and not the invitation. All
    // places that he has are used there, and the card has to be chosen again.
    tap(Bag, "#BtnUse");
    tap("ItemBatchUsePopFrame", "Pop.CanvasMain.tomaxBtn");  // the player has chairs, but hasn't set them up
    tap("ItemBatchUsePopFrame", "Pop.CanvasMain.ComfirmBtn");
    EXPECT_EQ(kept(HeroPlace), 0);
    choose(TobinsCard);
    tap(Bag, "#BtnUse");
    tap("AlertFrame", "CanvasMain.SubMitCanvas");
    game.run(4);
    EXPECT_EQ(kept(TobinsCard), 0);
    // Client and server must agree on the new hero.
    EXPECT_EQ(GetMainPlayer()->GetHeroList().size(), heroes + 1);
    EXPECT_EQ(game.player()["heroes"].size(), heroes + 1);
    EXPECT_TRUE(isShown("GetRewardFrame"));
}

TEST_F(TheBag, SaysWhenNoMoreHeroesCanMoveIn) {
    open();
    // Tells the client that the greatest number of extra places is already in use.
    game.receive(sample::Message(1513, 8).set<u8>(4, u8(StaticDB::GetHeroSettings().MaxChargeHeroNum)));
    // Makes sure that there is still room, so the alert must come from that limit.
    ASSERT_GT(my<Player_Hero>()->GetEmptyHeroGridNum(), 0u);
    choose(HeroPlace);
    tap(Bag, "#BtnUse");
    EXPECT_TRUE(isShown("AlertFrame"));
}

TEST_F(TheBag, ShopsAskOnceMoreUntilTheBoxIsTicked) {
    game.enterCity();
    game.player()["victoryBadges"] = 1000;
    game.receive(sample::Message(1006, 12).set<u8>(4, 18).set<u32>(8, 1000));
    constexpr u16 Trunk = 204;  // new kinds need a storeroom
    own(Trunk, 1);
    open(ItemEntrance_Shop);
    ItemEntranceFrame::m_pThis->ShowChangeSubFrame(ItemChange_Badges);
    game.run(0.5f);
    const T_Reputation_Good_Info& goods = *CItemMgr::m_pThis->GetEmblemShopInfo().front();
    ASSERT_EQ(goods.ItemID.id, Trunk);
    const int before = kept(Trunk);
    // Goes as far as the confirmation of the amount. After that either the second question appears
    // or the goods are bought at once.
    const auto buy = [&] {
        tap("ItemShopVictorBadgeSub", "#ListBox[0].CanvasCell1");
        tap("ItemBatchBuyPopFrame", "CanvasInfo.ComfirmBtn");
    };
    buy();
    tap("ItemBatchSecondFrame", "BasePanelCanvs.CanvasCheckBox.CheckBox");
    game.Finger::tap(engine::Point(5, 5));
    game.run(0.5f);
    EXPECT_TRUE(isShown("ItemBatchSecondFrame")) << "a tap beside it does nothing";
    // The box is ticked but nothing was bought. The tick must be forgotten, and so the next
    // purchase asks again.
    ItemBatchSecondFrame::m_pThis->Close(false);
    buy();
    ASSERT_TRUE(isShown("ItemBatchSecondFrame")) << "the tick counts with a purchase";
    tap("ItemBatchSecondFrame", "BasePanelCanvs.CanvasCheckBox.CheckBox");
    tap("ItemBatchSecondFrame", "BasePanelCanvs.BuyBtnCanvs");
    EXPECT_EQ(kept(goods.ItemID.id), before + goods.ItemID.amount);
    // The purchase before was made with the tick, so this one goes through without a question.
    // Goods and price have now been counted twice.
    buy();
    EXPECT_FALSE(isShown("ItemBatchSecondFrame"));
    EXPECT_EQ(kept(goods.ItemID.id), before + 2 * goods.ItemID.amount);
    EXPECT_EQ(game.player()["victoryBadges"], 1000 - 2 * goods.Value);
    EXPECT_EQ(my<Player_Wealth>()->GetVictoryBadge(), u32(1000 - 2 * goods.Value));
    EXPECT_EQ(CItemMgr::m_pThis->GetEmblemItemByID(goods.ID), 2);

    // A copy of the order before the purchase. Goods that are sold out move to the end and the
    // next ones close up: shelf[2] was in cell 3, and afterwards shelf[3] stands there.
    const std::vector<const T_Reputation_Good_Info*> shelf = CItemMgr::m_pThis->GetEmblemShopInfo();
    tap("ItemShopVictorBadgeSub", "#ListBox[0].CanvasCell3");
    tap("ItemBatchBuyPopFrame", "CanvasInfo.tomaxBtn");
    tap("ItemBatchBuyPopFrame", "CanvasInfo.ComfirmBtn");
    EXPECT_EQ(CItemMgr::m_pThis->GetEmblemShopInfo().back(), shelf[2]) << "it is sold out";
    EXPECT_EQ(game.text("ItemShopVictorBadgeSub", "#ListBox[0].CanvasCell3.LabelNum"), std::to_string(shelf[3]->Value));
}

TEST_F(TheBag, ATickSilencesTheQuestionsOfAllShops) {
    game.enterCity();
    int bought = 0;
    // Asks for a purchase in a given shop; the callback counts those that go through, with or
    // without a question.
    const auto order = [&](PROPS_SHOP_TYPE shop, i64 diamonds) {
        ItemBatchSecondFrame::m_pThis->ComfireAllanceBuy(shop, 5, diamonds, [&] { ++bought; });
        game.run(0.3f);
    };
    order(PropsShop_Merit, 0);
    EXPECT_EQ(bought, 0) << "he is asked";
    tap("ItemBatchSecondFrame", "BasePanelCanvs.CanvasCheckBox.CheckBox");
    tap("ItemBatchSecondFrame", "BasePanelCanvs.BuyBtnCanvs");
    order(PropsShop_BattlePass, 5);
    // One purchase came by the button and one without a question, in another shop than the one
    // where the box was ticked.
    EXPECT_EQ(bought, 2);
}

TEST_F(TheBag, TheShopOffersAsMuchAsIsMissing) {
    constexpr u16 Token = 23;
    game.player()["loyalty"] = 5000;
    open();
    own(Token, 1);
    // Asks for the six that are missing, not for a total of six: with the one that he has, he must
    // end up with 7.
    ItemBatchBuyPopFrame::m_pThis->BuyItem(PropsShop_Score, Token, 6, false, 0);
    game.run(0.5f);
    tap("ItemBatchBuyPopFrame", "CanvasInfo.ComfirmBtn");
    tap("ItemBatchSecondFrame", "BasePanelCanvs.BuyBtnCanvs");
    EXPECT_EQ(kept(Token), 1 + 6);
}

TEST_F(TheBag, TheShopTakesNoPriceThatItHasNotShown) {
    constexpr const char *Shop = "ItemBatchBuyPopFrame", *Number = "CanvasInfo.haveNum", *Pay = "CanvasInfo.ComfirmBtn";
    game.player()["loyalty"] = 5000;
    game.enterCity();
    int bought = 0;
    // Opens a purchase at 30 apiece, types a number and pays once. It hides the fixture's method
    // of the same name, hence this->type inside.
    const auto type = [&](const char* number) {
        ItemBatchBuyPopFrame::m_pThis->BuyItemEx(PropsShop_Score, {GoodsKind::Item, Purse, 1}, 1, 30, 9,
                                                 [&](int count) { bought = count; });
        game.run(0.5f);
        this->type(Shop, Number, number);
        tap(Shop, Pay);
    };
    // Four cost 4 * 30 = 120, but the button still showed the price of one. The first touch only
    // brings the new price; the second one buys.
    type("4");
    EXPECT_EQ(bought, 0);
    EXPECT_EQ(game.text(Shop, "#ComfirmBtn.NumLabel"), "120");
    tap(Shop, Pay);
    EXPECT_EQ(bought, 4);
    // The number is typed anew but remains 1, so the shown price holds and a single touch is
    // enough.
    type("1");
    EXPECT_EQ(bought, 1) << "the price is still the one that he saw";
}

TEST_F(TheBag, TellsWhatHeroesForNameFragmentsCanDo) {
    game.enterCity();
    ManualFrane::m_pThis->ShowClipExchange(Manual_Chips, -1);
    game.run(0.5f);
    // The touch goes to the hero himself, and should tell of his skills.
    tap("ChipExchangeListFrame", "CanvasMain.ListBoxHeroes[0].CanvasCell1.CanvasBody");
    EXPECT_TRUE(isShown("HeroSkillInfoAlertFrame"));
}

TEST_F(TheBag, MakesMaterialsFromLesserOnes) {
    game.enterCity();
    ASSERT_EQ(kept(Filings), 25);
    ItemExchangeFrame* exchange = ItemExchangeFrame::m_pThis;
    // Filings are the lowest of these materials, so there is nothing to make them from, and the
    // screen must stay closed.
    exchange->Show(Filings);
    EXPECT_FALSE(exchange->IsShow()) << "nothing makes the first";
    exchange->Show(Wire);
    game.run(0.5f);
    // Five of the lesser make one of the next: 25 filings give 5 pieces of wire, as the two
    // numbers below say.
    tap("ItemExchangeFrame", "Main.C.MaxBtn");
    EXPECT_EQ(game.text("ItemExchangeFrame", "Main.Items.Item_1.Num"), "-25");
    EXPECT_EQ(game.text("ItemExchangeFrame", "Main.Items.Item_2.Num"), "+5");
    tap("ItemExchangeFrame", "#Btn");
    game.run(1.5f);
    // The 5 new pieces are added to the 6 that he had.
    EXPECT_EQ(kept(Wire), 11);
    EXPECT_EQ(CItemMgr::m_pThis->GetItemNumByID(Filings), 0);
    // Goes on to the next material on the same screen. Of the 11 pieces, 10 make full fives, so
    // one stays over.
    tap("ItemExchangeFrame", "Main.Items.Item_3");
    tap("ItemExchangeFrame", "Main.C.MaxBtn");
    EXPECT_EQ(game.text("ItemExchangeFrame", "Main.Items.Item_2.Num"), "-10");
}

// Some uses open no screen, or need what the player lacks. Then a message says so.
TEST_F(TheBag, EveryUseLeadsSomewhereAndBack) {
    open();
    // Goes through the whole item table, so new items are covered without a change here. The trace
    // names the item at which a check failed.
    for (const auto& [id, row] : StaticDB::GetItemDBInfos()) {
        if (!row.shop_unsing_limit || row.kind == ItemKind_TowerDefence) continue;  // these items don't lie in the bag
        SCOPED_TRACE(testing::Message() << "item " << id);
        takeFive(row);
        forgetToast();
        tap(Bag, "#BtnUse");
        const std::string top = game.screens().back();
        // The message or another screen on top is enough; a use that leaves him in the bag without
        // a word is what this test looks for.
        EXPECT_TRUE(isToastShown() || (top != "ItemEntranceFrame" && top != "GameFrame" && top != "MainUIStyle1"));
        // The next item must start from the city, or a screen left by this one would pass for its
        // result.
        closeAll();
    }
}

TEST_F(TheBag, NoKindOfItemLeadsNowhere) {
    constexpr int LastType = 163, LeavesTheBag = 25, UnfoldsTheChat = 34;
    game.enterCity();
    // A copy, whose type and data the loop may change without touching the table.
    T_ItemInfo item = *StaticDB::GetItemDBInfo(Purse);
    for (item.ItemType = 0; item.ItemType <= LastType; ++item.ItemType) {
        if (!CanFollowItem(item) || item.ItemType == LeavesTheBag || item.ItemType == UnfoldsTheChat) continue;
        SCOPED_TRACE(testing::Message() << "items of type " << item.ItemType);
        item.Data = item.ItemType == ItemType_Skin2 ? 201 : 1;  // must be a look that exists
        forgetToast();
        // Compared as a whole, so a screen that closes counts as well as one that opens.
        const std::vector<std::string> before = game.screens();
        FollowItem(item);
        game.run(0.2f);
        EXPECT_TRUE(game.screens() != before || isToastShown());
        closeAll();
    }
}

TEST_F(TheBag, GiftsShowWhatTheyHeld) {
    open();
    for (const auto& [id, row] : StaticDB::GetItemDBInfos()) {
        const T_GiftInfo* gift = StaticDB::GetGiftInfo(row.GiftId);
        // Rows without a gift are passed over, and so are gifts to choose from, because these
        // don't show a content at once.
        if (!gift || gift->Tiptype == GiftTip_Choice) continue;
        SCOPED_TRACE(testing::Message() << "gift " << id);
        takeFive(row);
        tap(Bag, "#BtnUse");
        tap("ItemBatchUsePopFrame", "CanvasPop.CanvasOpenGift.BtnOnce");
        game.run(3);
        const auto* cell = dynamic_cast<D_ItemNewCanvas*>(
            game.control("GetRewardFrame", "CanvasFrame.AllItemNew.CanvasItem_1.ItemNewCanvas"));
        ASSERT_TRUE(cell);
        // The first cell shown must be one of the gift's possible contents. Kind and id are
        // compared, but not the amount.
        EXPECT_TRUE(std::ranges::any_of(gift->items, [&](const T_GiftItem& content) {
            const T_ItemCustomData held = GiftCell(content);
            return held.kind == cell->GetItemData().kind && held.id == cell->GetItemData().id;
        }));
        closeAll();
    }
}

// An item that is used in the bag is gone afterwards, whatever the pop-ups on the way ask.
TEST_F(TheBag, EverythingThatIsUsedHereIsUsedUp) {
    constexpr int Rename = 44, Altar = 2, Purses = 6, Wells = 7, PetHouse = 77, Armoury = 78;
    // Some items can only be used with a certain building, so one of each kind that is needed is
    // set up before the game starts.
    for (int base : {1, Altar, Purses, Wells, PetHouse, Armoury}) {
        Json::Value& building = game.player()["buildings"].append(Json::objectValue);
        building["id"] = building["base"] = base;
        building["level"] = 1;
    }
    // Likewise a soul arm that has grown a little, for the items that work on one.
    Json::Value& arms = game.player()["soulArms"]["1"];
    for (const char* grown : {"level", "soul", "skill"}) arms[grown] = 1;
    arms["stage"] = 2;
    for (int attribute : {1, 6, 11, 16}) arms["refined"].append(attribute);
    Json::Value& sand = game.player()["sand"];  // the player is thirsty at the Sand Table
    // The stamina is 0 as of now, so no time has passed in which it could have come back by
    // itself.
    sand["since"] = Json::Int64(game.server->now());
    sand["stamina"] = 0;
    open();
    game.server->player()->send(sample::Message(2113, 36).set<u16>(12, 1));  // the player has visited the Sand Table
    game.run(0.1f);
    for (const auto& [id, row] : StaticDB::GetItemDBInfos()) {
        if (row.shop_unsing_limit != UseMode_InBag || row.ItemType == Rename || row.ItemType == ItemType_ChoiceGift ||
            row.kind == ItemKind_TowerDefence)
            continue;
        SCOPED_TRACE(testing::Message() << "item " << id);
        // Asked anew for each item, because the cards used in earlier rounds fill the places.
        if (CItemMgr::CheckItemHaveHero(id) && !my<Player_Hero>()->GetEmptyHeroGridNum()) continue;
        // What earlier items brought is taken away in each round. Full stores of money or crystal
        // could otherwise stop a later item from being used.
        for (sample::E_Kind full : {sample::Money, sample::Crystal}) {
            sample::Client& client = *game.server->player();
            sample::change(client, full, -sample::amount(client, full));
        }
        takeFive(row);
        tap(Bag, "#BtnUse");
        // Agrees to two questions at most. A pop-up that came back for ever would fail the count
        // below and not hang the test.
        for (int questions = 0; questions < 2 && isShown("AlertFrame"); ++questions)
            tap("AlertFrame", "CanvasMain.SubMitCanvas");
        // Some items are used without this pop-up. Where it comes, gifts have a button of their
        // own there.
        if (isShown("ItemBatchUsePopFrame"))
            tap("ItemBatchUsePopFrame", row.GiftId ? "CanvasPop.CanvasOpenGift.BtnOnce" : "Pop.CanvasMain.ComfirmBtn");
        // Five were given and one was used. A higher number means that nothing was used; a lower
        // one, that too many were.
        EXPECT_EQ(kept(id), 4);
        closeAll();
    }
}

// ---- refusals, late answers and midnight

TEST_F(TheBag, OpensOneGiftAfterManyWereRefused) {
    open();
    own(Surprise, 40);
    own(Basket, 40);
    // Swallows the requests, so that the automatic opening hangs in the middle.
    game.server->answer(2504, [](sample::Client&, const sample::Message&) {});
    CItemMgr::m_pThis->AutoOpenGift(Surprise, 10);
    game.run(1);
    // Puts the server's usual answer back; the interrupted opening must not mix with the single
    // gift that follows.
    game.server->answer(2504, sample::answers().at(2504));
    CItemMgr::m_pThis->BatchOpenGift(Basket, 1);
    game.run(15);
    // One of 40 is gone: the ten of the earlier attempt mustn't carry over to this gift.
    EXPECT_EQ(kept(Basket), 39);
}

TEST_F(TheBag, StopsOpeningGiftsWhenABatchIsRefused) {
    open();
    BagFrameNew::m_pThis->SetSubType(BagTab_Gifts);
    game.run(0.5f);
    choose(Surprise);
    tap(Bag, "#BtnUse");
    // Lets the first batch through and refuses the rest. std::exchange gives the old value of
    // isFirst and clears it, and mutable lets the lambda keep that from call to call.
    game.server->answer(2504, [isFirst = true](sample::Client& client, const sample::Message& request) mutable {
        if (std::exchange(isFirst, false)) return sample::answers().at(2504)(client, request);
        client.send(sample::Message(2520, 12).set<u16>(4, Surprise).set<u16>(6, 2).set<u8>(8, 2));
    });
    tap("ItemBatchUsePopFrame", "CanvasPop.CanvasOpenGift.BtnMult");
    game.run(6);
    // The first batch took ten of the twelve, and the refused one must leave the other two.
    EXPECT_EQ(kept(Surprise), 2);
    tap("AutoOpenGiftPopFrame", "PopFrame.StopBtn");
    // After a refusal, too, the stop button has to close the pop-up.
    EXPECT_FALSE(isShown("AutoOpenGiftPopFrame"));
}

TEST_F(TheBag, SaysThatAUseWasRefused) {
    open();
    game.server->answer(2504, [](sample::Client& client, const sample::Message&) {
        client.send(sample::Message(2520, 12).set<u16>(4, Purse).set<u16>(6, 1).set<u8>(8, 2));
    });
    forgetToast();
    // Starts the use without the bag's buttons, so the message must come from the use itself.
    CItemMgr::m_pThis->AlertUseItem({-1, Purse, 1}, nullptr);
    game.run(1);
    EXPECT_FALSE(isShown("ItemInfoAlertFrame")) << "it would tell of a gain";
    EXPECT_TRUE(isToastShown());
}

TEST_F(TheBag, KeepsAnItemWhoseUseWasRefused) {
    constexpr u16 Cookie = 51;  // counts as eaten before the answer
    open();
    own(Cookie, 2);
    game.server->answer(2504, [](sample::Client& client, const sample::Message&) {
        client.send(sample::Message(2520, 12).set<u16>(4, Cookie).set<u16>(6, 1).set<u8>(8, 2));
    });
    CItemMgr::m_pThis->AlertUseItem({-1, Cookie, 1}, nullptr);
    // Checked before game.run, while the refusal can't have been handled yet: the client has
    // already taken one off.
    EXPECT_EQ(CItemMgr::m_pThis->GetItemNumByID(Cookie), 1);
    game.run(1);
    // The refusal must give back what was taken off too early.
    EXPECT_EQ(CItemMgr::m_pThis->GetItemNumByID(Cookie), 2);
}

TEST_F(TheBag, SellsWhatWasTypedAtOnce) {
    open();
    own(Purse, 8);
    choose(Purse);
    tap(Bag, "#BtnSell");
    type("ItemBatchUsePopFrame", "Pop.CanvasMain.haveNum", "3");
    // One touch sells the typed number, 8 - 3 = 5, without a second confirmation.
    tap("ItemBatchUsePopFrame", "Pop.CanvasMain.ComfirmBtn");
    EXPECT_EQ(kept(Purse), 5);
}

TEST_F(TheBag, LeadsOutByTheLastButtonIfNothingCanBeUsed) {
    open();
    own(Wire, 2);
    // Wire is a material that can't be used by itself, so the pop-up is opened directly for it.
    // Its last button then leads out, in place of choosing the greatest number.
    ItemBatchUsePopFrame::m_pThis->Show(BatchUse_Use, Wire);
    game.run(0.5f);
    tap("ItemBatchUsePopFrame", "Pop.CanvasMain.tomaxBtn");
    EXPECT_FALSE(isShown("ItemBatchUsePopFrame"));
}

TEST_F(TheBag, SellsAgainAfterALostAnswer) {
    constexpr u16 Sell = 2505;
    open();
    own(Purse, 8);
    choose(Purse);
    // Without an answer, the sale stays open and the sell button stays locked.
    game.server->answer(Sell, nullptr);
    CItemMgr::m_pThis->SellItem(Purse, 1);
    const auto maySell = [this] { return game.control(Bag, "#BtnSell")->IsTouchEnable(); };
    ASSERT_FALSE(maySell());
    // A resumed session won't bring the lost answer any more, so the lock has to go with this
    // notice.
    NC::Notify(SessionResumed);
    EXPECT_TRUE(maySell());
}

TEST_F(TheBag, BuysNothingElseWhenTheShelfChangesAtMidnight) {
    constexpr i64 Day = 86400;
    i64 now = game.server->now();
    // Moves to a minute before the next midnight, UTC. For example, 100,000 is 13,600 seconds into
    // its day, so 86,400 - 13,600 - 60 are added, which makes 172,740, and midnight is at 172,800.
    now += Day - now % Day - 60;
    // Takes now by reference, so that the days added further down reach the server as well.
    game.server->now = [&now] { return now; };
    game.player()["merit"] = 100'000;
    open(ItemEntrance_Shop);
    ItemEntranceFrame::m_pThis->ShowChangeSubFrame(ItemChange_Wealth);
    game.run(0.5f);
    const auto offered = [] { return CItemMgr::m_pThis->GetShopItems(PropsShop_Merit).front().item; };
    const std::pair<std::string, std::string> info{"ItemInfoPopFrame", "CanvasCommon.ComfirmBtn"},
        question{"ItemBatchSecondFrame", "BasePanelCanvs.BuyBtnCanvs"};
    // The shelf changes once under the item's info pop-up and once under the second question. For
    // the latter, the info's button is tapped first to get there.
    for (const auto& [screen, buy] : {info, question}) {
        SCOPED_TRACE(screen);
        const int before = offered();
        own(u16(before), 1);  // new kinds need a place
        tap("ItemShopReputationSub", "#ListBox[0].CanvasCell1");
        if (screen == question.first) tap(info.first, info.second);
        ASSERT_TRUE(isShown(screen));
        // The first place may hold the same item for more than a day, so up to five days pass
        // until it changes.
        for (int days = 0; days < 5 && offered() == before; ++days) {
            now += Day;
            game.run(2);
        }
        ASSERT_NE(offered(), before);
        // The pop-up may have closed by itself. If it is still there, its button must buy neither
        // the old item nor the new one, so the merit stays whole.
        if (isShown(screen)) tap(screen, buy);
        EXPECT_EQ(game.player()["merit"], 100'000);
        closeAll();
        // closeAll has closed the shop, too, so it is opened again for the second round.
        open(ItemEntrance_Shop);
        ItemEntranceFrame::m_pThis->ShowChangeSubFrame(ItemChange_Wealth);
        game.run(0.5f);
    }
}

TEST_F(TheBag, SellsHornsAgainOnTheNextDay) {
    constexpr u16 Horn = 34;
    game.enterCity();
    // As if he had bought the whole day's share, so that none would be left for today.
    CItemMgr::m_pThis->SetCashGoodInfo(Horn, PayItemAlertFrame::GetDailyLimit(Horn));
    const i64 now = game.server->now();
    // The clock isn't moved: this message alone has to set the daily count back to 0.
    game.receive(sample::Message(1047, 24).set<i64>(8, now).set<i64>(16, now));
    EXPECT_EQ(CItemMgr::m_pThis->GetCashGoodBought(Horn), 0);
}

TEST_F(TheBag, LetsThePlayerChooseAnotherLevelWhenARuneIsGone) {
    constexpr const char* Runes = "BagSparFrame";
    constexpr int Level = 2;
    u16 rune = 0;
    for (const auto& [id, row] : StaticDB::GetItemDBInfos()) {
        const T_EquipmentLvlInfo* info = row.kind == ItemKind_Rune ? StaticDB::GetRunesLvlInfoById(id) : nullptr;
        // Keeps the first match, a rune of level 2 whose type is 0; a rune of 0 means that none is
        // found yet.
        if (!rune && info && info->level == Level && !info->owner->RunesType) rune = id;
    }
    // Written before the game enters the city, so no message to the client is needed. There is a
    // single one, so its sale leaves the chosen level empty.
    game.player()["items"][std::to_string(rune)] = 1;
    open(ItemEntrance_Runes);
    tap(Runes, "#BtnFilterMenu");
    // The cells are one ahead of the levels, so level 2 is in the third cell.
    tap(Runes, FormatText("#CanvasCell%d", {Level + 1}));
    tap(Runes, "#ButtonSell");
    tap("ItemBatchUsePopFrame", "Pop.CanvasMain.ComfirmBtn");
    ASSERT_EQ(CItemMgr::m_pThis->GetItemNumByID(rune), 0);
    // The chosen level has no runes now; the menu has to stay, or he couldn't get to another
    // level.
    EXPECT_TRUE(game.control(Runes, "#BtnFilterMenu")->IsVisibleEx());
}
