/*
 * Opens the bag, its shops and the pop-ups for items and gifts, with fixed items so that the
 * pictures show known content. The table at the end pairs a picture's name with the function that
 * prepares it. The bag and shop pictures are built in layers: hub sets the balances and opens a
 * tab, while shop and bag go on from there to a sub-page. Pop-ups are mostly opened directly, some
 * with answers made up here in place of the server's. Changes to the player's data aren't undone,
 * so one picture can affect a later one.
 */
#include "Classes/DBC/StaticDB_Gift.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Net/NetCenter/ItemGift.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/UI/Bag/AutoOpenGiftPopFrame.h"
#include "Classes/UI/Bag/BagAllianceShopPopFrame.h"
#include "Classes/UI/Bag/BagFrameNew.h"
#include "Classes/UI/Bag/ItemBatchBuyPopFrame.h"
#include "Classes/UI/Bag/ItemBatchSecondFrame.h"
#include "Classes/UI/Bag/ItemBatchUsePopFrame.h"
#include "Classes/UI/Bag/ItemChooseFrame.h"
#include "Classes/UI/Bag/ItemEntranceFrame.h"
#include "Classes/UI/Bag/ItemExchangeFrame.h"
#include "Classes/UI/Bag/ItemInfoAlertFrame.h"
#include "Classes/UI/Bag/ItemInfoPopFrame2.h"
#include "Classes/UI/Bag/ItemUsePopFrame.h"
#include "Classes/UI/Bag/OpGiftPopFrame.h"
#include "Classes/UI/Codex/ManualFrane.h"
#include "Classes/UI/Hero/ChipExchangeListFilterFrame.h"
#include "Classes/UI/Hero/ChipExchangeListFrame.h"
#include "Classes/UI/Payment/OpenBoxPopFrame.h"
#include "Classes/UI/Reward/GetRewardFrame.h"
#include "Classes/UI/Reward/RewardViewFrame.h"
#include "desktop/studio/Shots.h"

// Item ids that the pictures below share, so that the same few items turn up in the bag, in gifts
// and in pop-ups.
enum : u16 { Purse = 1, Candle = 17, Notes = 112, CopperWire = 182, Basket = 201, Surprise = 202, Parcels = 203 };

// Opens the entrance frame on one tab. The balances are set before Show, so that the tab opens
// with them. The tab is a template argument, which makes hub<...> a plain function that fits
// straight into the table.
template <ItemEntranceTab Tab>
static void hub() {
    my<Player_Wealth>()->SetConsortiaWealth(500);
    my<Player_Wealth>()->SetGuildIntegral(120);
    // The second argument is true for the alliance shop and false for the other tabs.
    ItemEntranceFrame::m_pThis->Show(Tab, Tab == ItemEntrance_AllianceShop);
    shots::play(0.1f);
}
// The exchange shops are sub-pages of the shop tab, so that tab has to be open before the switch.
template <ItemChangeTab Shop>
static void shop() {
    hub<ItemEntrance_Shop>();
    ItemEntranceFrame::m_pThis->ShowChangeSubFrame(Shop);
    shots::play(0.1f);
}
// Opens the bag tab first, because SetSubType works on the BagFrameNew inside it.
template <int Tab>
static void bag() {
    hub<ItemEntrance_Bag>();
    BagFrameNew::m_pThis->SetSubType(Tab);
}

// Makes up the answer to opening a gift: four kinds of item, with four gifts left. It is returned
// by value, so the caller owns it.
static MSG_RESP_GETITEM_GIFT haul() {
    MSG_RESP_GETITEM_GIFT answer{};
    answer.gift = Surprise;
    answer.left = 4;
    answer.itemCount = 4;
    // Writes the items behind the header at bytes 14, 18, 22 and 26. The stride of 4 has to match
    // the size of an ItemInfo, and itemCount the number of items listed here.
    for (int i = 0; const ItemInfo item : {ItemInfo{Candle, 2}, {Notes, 1}, {121, 1}, {184, 1}})
        std::memcpy(reinterpret_cast<char*>(&answer) + 14 + 4 * i++, &item, sizeof item);
    return answer;
}

static void openMany() {
    const MSG_RESP_GETITEM_GIFT answer = haul();
    // The same answer is shown three times, as if three gifts had been opened in a row.
    for (int i = 0; i < 3; ++i) AutoOpenGiftPopFrame::m_pThis->GoShowItem(&answer);
    shots::play(0.7f);
}

// Gives the frame its answer directly, with no request to the server before it.
static void tellUse() {
    MSG_RESP_USE_ITEM_INFO answer{};
    answer.item = Purse;
    answer.count = 1;
    ItemInfoAlertFrame::m_pThis->RespUseItemInfo(&answer);
}

static void chooseGift() {
    GetRewardFrame::m_pThis->GoShowOptionalGiftItem(Parcels);
    shots::play(4);
}

static void chooseItem() {
    // Static, so that the candidates outlive this function and are still there while the frame is
    // on screen.
    static std::vector<T_ItemChooseData> candidates = {{T_ItemChooseData::Item, Notes, 5, 2, 1},
                                                       {T_ItemChooseData::Item, Candle, 1, 3, 0},
                                                       {T_ItemChooseData::Resource, 5, 90, 50, 0}};
    ItemChooseFrame::m_pThis->Show(candidates, false);
    ItemChooseFrame::m_pThis->SetTitle("What do you want to use?");
}

// Reaches the chip exchange through ManualFrane, so one call prepares the pictures of both the
// outer frame and the list in it.
static void chipList() {
    ManualFrane::m_pThis->ShowClipExchange(Manual_Chips, -1);
    shots::play(0.1f);
}

static const Shot s_shots[] = {
    {"ItemEntranceFrame", hub<ItemEntrance_Bag>},
    {"BagFrameNew", hub<ItemEntrance_Bag>},
    {"BagFrameNew.gifts", bag<BagTab_Gifts>},
    {"BagFrameNew.kinds",
     [] {
         // The kinds are opened by a tap on the gifts page, so that page has to be there first.
         bag<BagTab_Gifts>();
         shots::tap(BagFrameNew::m_pThis->GetControl("#CanvasSel"));
     }},
    {"BagSparFrame", hub<ItemEntrance_Runes>},
    {"BagAllianceShopFrame", hub<ItemEntrance_AllianceShop>},
    {"BagAllianceShopPopFrame",
     [] { BagAllianceShopPopFrame::m_pThis->Show(*shots::need(CItemMgr::GetConsortiaGoodInfo(1))); }},
    {"ItemShopMeritSub", shop<ItemChange_Merit>},
    {"ItemShopVictorBadgeSub", shop<ItemChange_Badges>},
    {"ItemShopConsumptiveSub", shop<ItemChange_Score>},
    {"ItemShopReputationSub", shop<ItemChange_Wealth>},
    {"ItemInfoPopFrame", [] { ItemInfoPopFrame::m_pThis->Show(Basket, 3); }},
    {"ItemInfoPopFrame.gift", [] { ItemInfoPopFrame::m_pThis->Show(ItemInfoPop_Gift, Surprise, 0, {}); }},
    {"ItemInfoPopFrame.signIn",
     [] {
         ItemInfoPopFrame::m_pThis->Show({{5, Candle, 2}, {5, Notes, 1}, {1, 0, 500}}, ItemInfoPop_SignIn,
                                         std::vector{1});
     }},
    {"ItemInfoPopFrame2",
     [] {
         ItemInfoPopFrame2::m_pThis->Show({6, 1, Basket}, {{1, 500, 0}, {6, 2, Candle}, {6, 1, Notes}});
     }},
    {"ItemBatchUsePopFrame", [] { ItemBatchUsePopFrame::m_pThis->Show(BatchUse_Sell, Purse); }},
    {"ItemBatchUsePopFrame.gift", [] { ItemBatchUsePopFrame::m_pThis->Show(BatchUse_OpenGift, Surprise); }},
    {"ItemUsePopFrame", [] { ItemUsePopFrame::m_pThis->UseItem(UseType_Plain, Purse, 1); }},
    {"ItemInfoAlertFrame", tellUse},
    {"ItemBatchBuyPopFrame",
     [] {
         // Makes room before the purchase frame opens, so that a full bag doesn't get in the way.
         CItemMgr::m_pThis->SetExtraGrids(200);  // other pictures filled the bag
         ItemBatchBuyPopFrame::m_pThis->BuyItem(PropsShop_Reputation, Candle, 1, false, 0);
     }},
    {"ItemBatchBuyPopFrame.relic",
     [] {
         ItemBatchBuyPopFrame::m_pThis->BuyItemEx(PropsShop_FlashSale, {23, 2, 1}, 1, 30, 0, [](int) {});
     }},
    {"ItemBatchSecondFrame",
     [] { ItemBatchSecondFrame::m_pThis->secondComfireBuy(PropsShop_Reputation, 40, Candle, 1); }},
    {"OpGiftPopFrame",
     [] {
         const auto& contents = shots::need(CItemMgr::GetGiftOf(Parcels))->items;
         // A gift without contents gives no picture; leaving here also keeps contents[0] from
         // being read on an empty list.
         if (contents.empty()) throw shots::Nothing();
         OpGiftPopFrame::m_pThis->ShowPop(1, 0, Parcels, contents[0]);
     }},
    {"AutoOpenGiftPopFrame", openMany},
    {"OpenBoxPopFrame", [] { OpenBoxPopFrame::m_pThis->DoShow(OpenPop_ItemGrids); }},
    {"RewardViewFrame",
     [] {
         RewardViewFrame::m_pThis->Show({{5, Notes, 3}, {1, 0, 5000}, {5, Candle, 1}}, "",
                                        "For a week of lit lanterns");
     }},
    {"GetRewardFrame.choice", chooseGift},
    {"ItemExchangeFrame", [] { ItemExchangeFrame::m_pThis->Show(CopperWire); }},
    {"ItemChooseFrame", chooseItem},
    {"ManualFrane", chipList},
    {"ChipExchangeListFrame", chipList},
    {"ChipExchangeListFilterFrame",
     [] { ChipExchangeListFilterFrame::m_pThis->HeroNewListFilterFrame::Show(true, false); }},
};
