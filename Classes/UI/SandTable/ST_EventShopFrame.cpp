/*
 * Shows the goods of the Sand Table trader in a small grid and leads the player through a
 * purchase. A tap opens the details through _look, and the confirm button hands the id to _ask,
 * which checks room and means. BuyItem then marks the goods as sold, sends the request and takes
 * off the price. m_looked holds the id of the goods in the details, or Nothing; goods are looked
 * up by id each time, as the shop can change meanwhile. Table and resource events run _refresh,
 * which redraws purse, cells and details.
 */
#include "Classes/UI/SandTable/ST_EventShopFrame.h"

#include "Classes/DBC/Find.h"
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Common/Swell.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/SandTable/VisitorComes.h"
#include "uitoolkit/D_ListBox.h"

constexpr E_PayInfoType NoQuestion{0};
constexpr int Rows = 3, InRow = 2;
constexpr const char *Shade = "ShopCanvas.ShadeBg", *About = "ShopCanvas.CanvasPopNew",
                     *Confirm = "ShopCanvas.CanvasPopNew.ComfirmBtn", *Trader = "#BossImg";
// The numbers are those of the player's resources, as in Currency::resource, and not the keys of
// s_currencies: crystals are resource 2 but key 5.
constexpr std::pair<const char*, int> Purse[] = {{"ShopCanvas.MainCanvas.ButtomCanvas.MoneyCanvas", 1},
                                                 {"ShopCanvas.MainCanvas.ButtomCanvas.CrystalCanvas", 2},
                                                 {"ShopCanvas.MainCanvas.ButtomCanvas.CashCanvas", 3}};

namespace {

struct Currency {
    u16 resource;  // number of the player's resource
    E_PayInfoType pay;
    int name;
    const char* picture;
};
// The key is the currency number that the goods carry. A name is needed only with NoQuestion, for
// the message in _ask that there is too little; the others leave it at 0.
const std::map<int, Currency> s_currencies{{1, {8, NoQuestion, 34357, "ui/res/redCrystal.png"}},
                                           {2, {7, NoQuestion, 34345, "ui/res/blueCrystal.png"}},
                                           {4, {1, Pay_Money, 0, "ui/res/money.png.pvr.ccz"}},
                                           {5, {2, Pay_Crystal, 0, "ui/res/crystal.png.pvr.ccz"}},
                                           {6, {3, Pay_Credit, 0, "ui/res/cash_cangray.png"}}};

const Currency* currencyOf(const RandomShopItem& goods) { return Find(s_currencies, goods.currency); }

// What isn't paid with any of these is shown as for money, but can't be bought here.
const Currency& shownCurrency(const RandomShopItem& goods) {
    const Currency* currency = currencyOf(goods);
    return currency ? *currency : s_currencies.at(4);
}

// The price is for one piece, so 5 pieces at 300 cost 1500. One factor is widened first, so that
// the product is made in 64 bits.
i64 priceOf(const RandomShopItem& goods) { return i64(goods.price) * goods.count; }

// The server may not tell what is left, because the price is known here.
void takePrice(const RandomShopItem& goods) {
    const Currency* currency = currencyOf(goods);
    if (!currency) return;
    Player* player = my<Player>();
    // The count doesn't go below 0, which matters because the essences are set as unsigned
    // numbers: 1200 less 1500 leaves 0.
    const int left = int(std::max<i64>(GetResNumByResType(currency->resource, false) - priceOf(goods), 0));
    switch (goods.currency) {
        case 1:
            return player->SetRedEssence(u32(left));
        case 2:
            return player->SetBlueEssence(u32(left));
        case 4:
            return player->UpdateMoney(left);
        case 5:
            return player->UpdateCrystal(left);
        case 6:
            return player->SetCredit(left);
    }
}

// The pointer leads into the shop's own list, which is how BuyItem can mark goods as sold. Look
// the goods up again rather than keep it, since the list can change.
RandomShopItem* find(int id) {
    for (RandomShopItem& goods : GetPuzzlePlayer()->GetShop())
        if (goods.id == id) return &goods;
    return nullptr;
}

}  // namespace

void ST_EventShopFrame::_initUI() {
    Click("ShopCanvas.BossBgCanvas.CloseImg", [this] { Close(true); });
    for (const auto& [path, resource] : Purse) {
        Get(std::string(path) + ".Image")->setTag(resource);
        Click(std::string(path) + ".Image", [this](D_Control* icon) { _IconClick(icon); });
    }
    D_Control& shade = *Get(Shade);
    Image(Shade, "ui/res/shade.png");
    // The details lie above the shade, and the shade above the shop. It takes touches itself, so a
    // tap beside the details ends the look.
    shade.setZ(99);
    shade.SetTouchEnable(true);
    Get(About)->setZ(100);
    Click(Shade, &ST_EventShopFrame::EndLook, Audio_None);
    Click(About + std::string(".CloseImg"), &ST_EventShopFrame::EndLook);
    // m_looked is cleared before _ask runs, so the _showOffer in there closes the details while
    // the id goes on to the purchase.
    Click(Confirm, [this] { _ask(std::exchange(m_looked, Nothing)); });
    HideLeftovers({"ShopCanvas.CanvasPop"});
}

// The shade covers the whole window. A change of the direction of reading moves it back into the shop.
void ST_EventShopFrame::_setText() {
    NotePlace(*this, Trader);
    CoverWindow(Shade);
    TextId("ShopCanvas.BossBgCanvas.TitleLabel", Phrase::Buy);
    TextId("ShopCanvas.CanvasPopNew.TitleLabel", Phrase::WhatItIs);
    TextId("ShopCanvas.CanvasPopNew.CanvasMain.ShowNumLabel", 42026);
}

void ST_EventShopFrame::_initData() {
    m_looked = Nothing;
    auto* list = Get<D_ListBox>("ShopCanvas.MainCanvas.SubListBox");
    list->RemoveAll();
    for (int row = 0; row < Rows; ++row) list->Append();
    Listen({SandTableChanged, ResourceChanged}, &ST_EventShopFrame::_refresh);
    _refresh();
    VisitorComes(*this, {"ShopCanvas.BossBgCanvas", "ShopCanvas.MainCanvas"}, Trader);
}

void ST_EventShopFrame::_refresh() {
    if (!IsShow()) return;
    if (!GetPuzzlePlayer()->HasSandTableShopEvent()) return Close(true);
    for (const auto& [path, resource] : Purse)
        Text(std::string(path) + ".Label", "%d", GetResNumByResType(u16(resource), false));
    if (GetControl("#LabelTime"))
        Text("#LabelTime", FormateTime(u32(TimeLeft(GetPuzzlePlayer()->GetShopEnd())), Time_Seconds, true));
    auto* list = Get<D_ListBox>("ShopCanvas.MainCanvas.SubListBox");
    // Three rows of two cells make six places, and further goods aren't shown. Place 5, for
    // example, is in row 5 / 2 = 2.
    for (int place = 0; place < list->Count() * InRow; ++place)
        _fill(*list->Data(place / InRow)->Get<D_Canvas>(place % InRow ? "ItemCanvas_1" : "ItemCanvas_2"), place);
    _showOffer();
}

void ST_EventShopFrame::_fill(D_Canvas& cell, int place) {
    const RandomShopItem* goods = Nth(GetPuzzlePlayer()->GetShop(), size_t(place) + 1);
    const T_ItemInfo* info = goods ? CItemMgr::GetItemDBInfo(goods->item) : nullptr;
    cell.Visible({{"CanvasItem", info}, {"NumLabel", info}, {"ProduceCanvs_Buttom", info}});
    cell.SetTouchEnable(info);
    if (!info) return;
    const Currency& currency = shownCurrency(*goods);
    cell.Get<D_ItemNewCanvas>("CanvasItem")->SetItem({.id = info->Id});
    cell.Text("NumLabel", "X%d", int(goods->count));
    auto* price = cell.Get<D_Canvas>("ProduceCanvs_Buttom");
    // Cell and price both open the details. The handler keeps the id and not the place, because
    // another refresh may put other goods there.
    for (D_Control* touched : {static_cast<D_Control*>(&cell), static_cast<D_Control*>(price)}) {
        touched->SetTouchEnable(true);
        touched->OnClick([this, id = goods->id](D_Control*) { _look(id); });
    }
    cell.Grey("CanvasItem", goods->isSold);
    if (cell.GetControl("ImageBkg")) cell.Grey("ImageBkg", goods->isSold);
    price->Visible({{"Canvas", !goods->isSold},
                    {"Canvas.Image", true},
                    {"Canvas.CostLabel", true},
                    {"SoldOutLabel", goods->isSold}});
    price->TextId("SoldOutLabel", Phrase::SoldOut);
    price->Image("Canvas.Image", currency.picture);
    price->Price("Canvas.CostLabel", priceOf(*goods), GetResNumByResType(currency.resource, false));
    CentreRow(price->Get<D_Canvas>("Canvas"), 0);
}

// ---- what the player looks at before he buys it

void ST_EventShopFrame::_look(int id) {
    // A second tap on the same goods closes the details: find gets Nothing, and the method ends
    // before it fills in any text.
    m_looked = m_looked == id ? Nothing : id;
    _showOffer();
    const RandomShopItem* goods = find(m_looked);
    const T_ItemInfo* info = goods ? CItemMgr::GetItemDBInfo(goods->item) : nullptr;
    if (!info) return;
    auto& about = *Get<D_Canvas>("ShopCanvas.CanvasPopNew.CanvasMain");
    auto* cell = about.Get<D_ItemNewCanvas>("ItemNewCanvas");
    cell->SetItem({.id = info->Id, .count = goods->count});
    cell->ShowCountDown();
    about.TextId("NameLabel", info->NameId);
    ScrollText("ShopCanvas.CanvasPopNew.CanvasMain.TipLabel", CItemMgr::GetItemDesc(info->Id, 1));
    about.Text("haveNum", "%d/%d", CItemMgr::m_pThis->GetItemNumByID(info->Id), int(info->StackNum));
    PlaceAfter(about.Get("ShowNumLabel"), about.Get("haveNum"), IsArial() ? 10 : 0);
    Swell(*Get(About));
}

void ST_EventShopFrame::EndLook() {
    m_looked = Nothing;
    _showOffer();
}

// The trader may sell other things by now, and prices turn red when the player has too little.
void ST_EventShopFrame::_showOffer() {
    const RandomShopItem* goods = find(m_looked);
    Visible({{Shade, goods}, {About, goods}, {"ShopCanvas.CanvasPopNew.CanvasMain", goods}});
    Get("ShopCanvas.MainCanvas.SubListBox")->SetEnabled(!goods);  // a tap on other goods closes the window
    // Goods that have left the shop end the look too, so a later refresh doesn't bring the details
    // back.
    if (!goods) return void(m_looked = Nothing);
    const Currency& currency = shownCurrency(*goods);
    auto& button = *Get<D_Canvas>(Confirm);
    button.setVisible(!goods->isSold);
    button.Image("Canvas.ProduceImage", currency.picture);
    button.Price("Canvas.NumLabel", priceOf(*goods), GetResNumByResType(currency.resource, false));
    CentreRow(button.Get<D_Canvas>("Canvas"), 4);
}

// Ends at once if the goods are gone or sold, there is no room, or the currency is unknown. With
// enough in the purse, essence buys directly and the other currencies go through DoPay. With too
// little, credit is refused, money and crystals lead to an offer of supplies, and essence brings a
// message if no supply can be offered.
void ST_EventShopFrame::_ask(int id) {
    _showOffer();
    const RandomShopItem* offer = find(id);
    if (!offer || offer->isSold) return;
    const RandomShopItem goods = *offer;
    const Currency* currency = currencyOf(goods);
    if (CItemMgr::m_pThis->CheckItemIsFull(goods.item, goods.count, this) || !currency) return;
    // The price is narrowed to 32 bits here, so a larger one is held at the limit: 3000000000
    // becomes 2147483647 instead of wrapping round.
    const i32 price = i32(std::min<i64>(priceOf(goods), INT32_MAX));
    if (GetResNumByResType(currency->resource, false) >= price)
        return currency->pay == NoQuestion ? BuyItem(goods.id)
                                           : PayAlertFrame::m_pThis->DoPay(
                                                 currency->pay, price, PayAlert_BuyOnSandTable, {goods.id}, this, true);
    if (Refuse(currency->pay == Pay_Credit, Phrase::TooLittleCredit)) return;
    if (currency->pay != NoQuestion)
        Player_Res::AlertSupplyWithItemToType({{currency->resource, price}}, PayAlert_BuyOnSandTable, {goods.id}, this);
    else if (!Player_Res::AlertSupplyWithItem({{currency->resource, price}}, this))
        MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(Phrase::NotEnough), {GetTextInfo(currency->name)}));
}

// The goods are looked up and checked again, because a payment window may have been open since
// _ask. Room for runes is tested only here.
void ST_EventShopFrame::BuyItem(int id) {
    RandomShopItem* goods = find(id);
    if (!goods || goods->isSold || CItemMgr::m_pThis->CheckItemIsFull(goods->item, goods->count, this) ||
        Refuse(CItemMgr::m_pThis->CheckAddRuneToRuneBagValid(goods->item, goods->count) == AddItem_RunesFull,
               Phrase::RunesFull))
        return;
    // Marked before the request goes out, so a second call for the same goods ends at the check
    // above. The price comes off right after, and _refresh then shows both changes.
    goods->isSold = 1;
    RequestRandomShopBuyItem(id);
    takePrice(*goods);
    _refresh();
}
