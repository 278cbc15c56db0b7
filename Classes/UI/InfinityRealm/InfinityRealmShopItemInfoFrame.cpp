/*
 * Shows one of the trader's goods with its description, the amount held and its price, and starts
 * the payment. Show stores the goods and their place before it opens the window, because _initData
 * draws from them. Items and resources take their name and description from different tables, but
 * both pass the amount held to _showHeld. _doConfirmUp checks the bag, closes the window and hands
 * over to PayAlertFrame.
 */
#include "Classes/UI/InfinityRealm/InfinityRealmShopItemInfoFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_Resource.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Swell.h"
#include "Classes/UI/InfinityRealm/RealmParts.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/Lacking.h"

constexpr const char* Button = "#CanvasPopNew.ComfirmBtn";

void InfinityRealmShopItemInfoFrame::Show(const RealmGoods& goods, int place) {
    m_goods = goods;
    m_place = place;
    Show(true);
}

void InfinityRealmShopItemInfoFrame::_initUI() {
    Visible({{"#CanvasPopNew", true}, {"#CanvasPopNew.CanvasMain", true}});
    Click("#CanvasPopNew.CloseImg", [this] { Close(true); });
    Click(Button, &InfinityRealmShopItemInfoFrame::_doConfirmUp);
}

void InfinityRealmShopItemInfoFrame::_setText() {
    TextId("#CanvasPopNew.TitleLabel", Phrase::WhatItIs);
    TextId("#CanvasPopNew.CanvasMain.ShowNumLabel", 42026);
}

void InfinityRealmShopItemInfoFrame::_initData() {
    _showItemInfo();
    Swell(*Get("#CanvasPopNew"));
}

void InfinityRealmShopItemInfoFrame::_showItemInfo() {
    const T_InfinityRealmShop* offer = StaticDB::GetInfinityRealShopItem(m_goods.id);
    // Set before the early return, so that the button is also hidden when the goods have no table
    // entry.
    Visible(Button, offer && !m_goods.bought);
    if (!offer) return;
    const TypeResInfoBig& goods = offer->ItemID;
    auto& about = *Get<D_Canvas>("#CanvasPopNew.CanvasMain");
    auto* cell = about.Get<D_ItemNewCanvas>("ItemNewCanvas");
    cell->SetTypeResInfoBig(goods);
    cell->ShowCountDown();
    const u16 resource = RewardTypeChangeResType(goods.kind);
    // Items are looked up only in the item table and other kinds only in the resource table. The
    // nullptr in the second condition keeps an unknown item id from being treated as a resource.
    if (const T_ItemInfo* item = goods.kind == GoodsKind::Item ? CItemMgr::GetItemDBInfo(goods.id) : nullptr) {
        about.TextId("NameLabel", item->NameId);
        ScrollText("#CanvasPopNew.CanvasMain.TipLabel", CItemMgr::GetItemDesc(goods.id, 1));
        // Amount held and stack size: 12 pieces of an item that stacks to 99 give 12/99.
        _showHeld(FormatText("%d/%d", {CItemMgr::m_pThis->GetItemNumByID(goods.id), item->StackNum}));
    } else if (const PlayerResInfo* info =
                   goods.kind == GoodsKind::Item ? nullptr : StaticDB::GetPlayerResInfo(resource)) {
        about.TextId("NameLabel", info->NameID);
        ScrollText("#CanvasPopNew.CanvasMain.TipLabel", GetTextInfo(info->Tip));
        _showHeld(std::to_string(GetResNumByResType(resource, false)));
    }
    const auto [kind, price] = offer->Value;
    auto& button = *Get<D_Canvas>(Button);
    button.Image("Canvas.ProduceImage", GetResIco(RewardTypeChangeResType(kind)));
    ShowPrice(button, "Canvas.NumLabel", price, GetResNum(kind, 0), {{255, 38, 38}});
    // Comes after the icon and the price, whose sizes decide where the middle is.
    CentreRow(button.Get<D_Canvas>("Canvas"), 4);
}

void InfinityRealmShopItemInfoFrame::_showHeld(const std::string& amount) {
    auto& about = *Get<D_Canvas>("#CanvasPopNew.CanvasMain");
    auto* label = about.Get<D_Label>("haveNum");
    label->SetText(amount, true);
    // Puts the amount at the height of its caption before it is placed behind it. The text is
    // already set by then, so the label has its new size.
    label->setPositionY(about.Get("ShowNumLabel")->getPositionY());
    PlaceAfter(about.Get("ShowNumLabel"), label, IsArial() ? 10 : 0);
}

void InfinityRealmShopItemInfoFrame::_doConfirmUp() {
    const T_InfinityRealmShop* offer = StaticDB::GetInfinityRealShopItem(m_goods.id);
    if (!offer) return;
    const TypeResInfoBig& goods = offer->ItemID;
    // Only items need room in the bag. If there is none, the purchase ends before any payment and
    // this window stays open.
    if (goods.kind == GoodsKind::Item && CItemMgr::m_pThis->CheckItemIsFull(goods.id, goods.amount, this)) return;
    const auto [kind, price] = offer->Value;
    Close(false);
    // A price in credit is paid with credit, and a price of any other kind with diamonds. The
    // place is sent counted from 1, so the first goods in the shop go out as 1.
    PayAlertFrame::m_pThis->DoPay(kind == GoodsKind::Credit ? Pay_Credit : Pay_Diamond, price, PayAlert_BuyInRealm,
                                  {kind, price, Realm_Buy, m_place + 1});
}
