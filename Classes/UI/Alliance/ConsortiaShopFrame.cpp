/*
 * Lists the alliance's goods, describes the chosen one and buys it one or more times through a
 * pop-up. A tap sets m_selected, and _confirmSelectItem redraws the description from it; a
 * purchase or a change of wealth or points leads to the same redraw. Buying goes from _doSellUp,
 * which checks and opens the pop-up, through m_count and _showPrices to _buy, which sends the
 * request. m_selected points into the static table and is null when nothing is listed; the panel
 * with the buy button is then hidden, so the buying steps use it unchecked.
 */
#include "Classes/UI/Alliance/ConsortiaShopFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Equipment.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Alliance/Player_Consortia.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/AllianceShopHandler.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Common/NormalHelpFrame.h"
#include "Classes/UI/Common/Swell.h"
#include "Classes/UI/Common/WriteTexts.h"

constexpr int NeedsLevel = 115129;
constexpr const char *Shade = "ShadeBg", *Pop = "CanvasPop", *Choice = "CanvasPop.CanvasMain";

static int wealth() { return my<Player_Wealth>()->GetConsortiaWealth(); }
static int points() { return my<Player_Wealth>()->GetGuildIntegral(); }
static int boughtToday(const T_Consortia_Good_Info& goods) {
    return my<Player_Consortia>()->GetGuildShopItemBuyNum(goods.Id);
}

// A missing building locks the goods just as one of too low a level does: goods that need level 3
// open at 3 and stay locked at 2.
static bool isLocked(const T_Consortia_Good_Info& goods) {
    constexpr u16 Shop = 229;
    const Building* shop = GetConsortiaPlayer()->GetBuildingByBaseId(Shop);
    return !shop || shop->level < goods.Building;
}

// Returns true if the goods are locked, after telling the player which level they need.
// _selectOneItemUp wants just the message and ignores the result.
static bool refuseLocked(const T_Consortia_Good_Info& goods) {
    if (!isLocked(goods)) return false;
    MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(NeedsLevel), {goods.Building}));
    return true;
}

void ConsortiaShopFrame::_initUI() {
    Visible({{"TopCanvs.WealthCanvas", true}, {"TopCanvs.TaxItemCanvas", true}});
    HideLeftovers({"TopCanvs.PersonalWealthCanvas"});
    Click("HelpImg", [this] { NormalHelpFrame::m_pThis->Show(this, NormalHelp_AllianceShop); });
    Click("InfoCanvas.SellCanvas", &ConsortiaShopFrame::_doSellUp);
    Click("InfoCanvas.ViewCanvs", [this] {
        SetPopFrame(ItemInfoPopFrame::m_pThis);
        ItemInfoPopFrame::m_pThis->Show(ItemInfoPop_Gift, m_selected->Item.id, 0, {});
    });
    Image(Shade, "ui/res/shade.png");
    // The shade lies one layer below the pop-up, so it takes the taps beside it and closes it,
    // while the pop-up itself stays in reach.
    Get(Shade)->setZ(99);
    Get(Shade)->SetTouchEnable(true);
    Get(Pop)->setZ(100);
    Get(Pop)->SetZoomEnable(false);
    Click(
        Shade, [this] { _showPop(false); }, Audio_None);
    Click("CanvasPop.CanvasMain.ComfirmBtn", &ConsortiaShopFrame::_buy);
    // Nothing else calls _showPrices, so the totals in the pop-up depend on this callback.
    m_count.Bind(*Get<D_Canvas>(Choice), [this] { _showPrices(); });
    m_goods.Bind(this, "ListBoxItem", &ConsortiaShopFrame::_fill);
    m_goods.OnClick(this, &ConsortiaShopFrame::_selectOneItemUp);
    m_goods.SetIgnoreHighlightedClick(false);  // locked goods say so at each tap
}

void ConsortiaShopFrame::_setText() {
    SetTitle(GetTextInfo(115123));
    CoverWindow(Shade);
    WriteTexts(*this, {{"#ShowSellLabel", 42027},
                       {"InfoCanvas.SellCanvas.NameLabel", Phrase::Buy},
                       {"#LimitBuyTitle", 34815},
                       {"CanvasPop.TitleLabel", Phrase::Buy},
                       {"CanvasPop.TipLabel", Phrase::TapBeside},
                       {"CanvasPop.CanvasMain.SumLabel", Phrase::YouHave},
                       {"CanvasPop.CanvasMain.ComfirmBtn.Label", Phrase::Buy}});
}

void ConsortiaShopFrame::_initData() {
    Listen(AllianceWealthChanged, [this] { ReWealth(); });
    Listen(GuildIntegralChanged, [this] { ReWealth(); });
    std::vector<Goods> all;
    // Goods whose item is not in the tables are left out, because _confirmSelectItem and
    // _showPrices dereference GetItemDBInfo without a check.
    for (const auto& [id, goods] : StaticDB::GetConsortiaGoods())
        if (CItemMgr::GetItemDBInfo(goods.Item.id)) all.push_back(&goods);
    std::ranges::stable_sort(all, {}, &T_Consortia_Good_Info::Order);
    m_selected = all.empty() ? nullptr : all.front();
    m_goods.BindItemDatas(all);
    // The highlight has to match m_selected, which starts at the first goods; -1 stands for no
    // row.
    m_goods.HighlightItemCell(m_selected ? 0 : -1);
    // Shut before ReWealth, whose redraw would renew the offer of a pop-up that is still visible.
    _showPop(false);
    ReWealth();
}

void ConsortiaShopFrame::ReWealth() {
    if (!IsShow()) return;
    Text("TopCanvs.WealthCanvas.LabelNum", "%d", wealth());
    Text("TopCanvs.TaxItemCanvas.LabelNum", "%d", points());
    _confirmSelectItem();
}

void ConsortiaShopFrame::_fill(D_Canvas& cell, Goods goods) {
    auto* item = cell.Get<D_ItemNewCanvas>("ItemNewCanvas");
    item->SetItem(goods->Item.id);
    item->SetClickEnabled(false);
    cell.Text("LabelNum", "x%d", int{goods->Item.count});
    cell.SetGray(isLocked(*goods));
}

void ConsortiaShopFrame::_selectOneItemUp(Goods goods) {
    refuseLocked(*goods);  // locked goods can be looked at, but not bought
    m_selected = goods;
    _confirmSelectItem();
}

void ConsortiaShopFrame::_confirmSelectItem() {
    constexpr int MostHeld = 42061;
    Visible("InfoCanvas", m_selected);
    if (!m_selected) return;
    const T_ItemInfo& item = *CItemMgr::GetItemDBInfo(m_selected->Item.id);
    const int bought = boughtToday(*m_selected), held = CItemMgr::m_pThis->GetItemNumByID(item.Id);
    auto& panel = *Get<D_Canvas>("InfoCanvas");
    panel.Get<D_ItemNewCanvas>("CanvasItem")->SetItem(item.Id, {.count = m_selected->Item.count});
    panel.TextId("NameLabel", item.NameId);
    // Set just for a posy that has a row in the equipment table. It then decides three things: the
    // description stays empty, Attack and Hp are shown, and the view button appears.
    const T_EquipmentLvlInfo* worn = item.kind == ItemKind_Posy ? StaticDB::GetEquipmentLvlInfo(item.Id) : nullptr;
    ScrollText("InfoCanvas.MinuteLabel", worn ? "" : CItemMgr::GetItemDesc(item.Id, 1));
    panel.Visible("PosyCanvas", worn);
    if (worn) panel.Text("PosyCanvas.LabelAttack", "+%u", worn->Attack);
    if (worn) panel.Text("PosyCanvas.LabelHeart", "+%u", worn->Hp);
    panel.Text("LimitLabel", "%s%d", GetTextInfo(MostHeld), int{item.StackNum});
    panel.HideLeftovers({"LimitLabel2"});
    if (item.TextId2) panel.TextId("LimitLabel2", item.TextId2);
    if (item.TextId2) panel.Visible("LimitLabel2");
    panel.Text("LimitBuyLabel", "%d/%d", bought, m_selected->limited);
    panel.Price("SellLabel", m_selected->UnitPrice, wealth());
    panel.Price("SellLabel1", m_selected->UnitPrice1, points());
    panel.Visible("LockLabel", isLocked(*m_selected));
    panel.TextId("LockLabel", NeedsLevel, m_selected->Building);
    panel.Visible("ViewCanvs", worn || (item.GiftId && CItemMgr::GetGiftInfo(item.GiftId)));
    const bool hasRoom = held + bought * m_selected->Item.count < item.StackNum;
    // Only the picture turns grey. The button still answers a tap, and _doSellUp then makes its
    // own checks.
    panel.Grey("SellCanvas.BgImage", isLocked(*m_selected) || bought >= m_selected->limited || !hasRoom);
    if (Get(Pop)->isVisible()) _offer(m_count.Get());  // an earlier purchase has been told only now
}

// Tests whether a single purchase is possible: lock, price, today's limit and room in the bag, in
// that order. The first failure ends it with its message. How many may be bought is left to
// _offer.
void ConsortiaShopFrame::_doSellUp() {
    const T_Consortia_Good_Info& goods = *m_selected;
    if (refuseLocked(goods) || Refuse(wealth() < goods.UnitPrice || points() < goods.UnitPrice1, Phrase::MoreThanHeld))
        return;
    if (Refuse(boughtToday(goods) >= goods.limited, Phrase::NoneLeft)) return;
    if (const auto error = CItemMgr::m_pThis->CheckAddItemToBagValid(goods.Item.id, goods.Item.count))
        return CItemMgr::m_pThis->ShowAddItemErrorTip(error, this, false);
    _showPop(true);
    auto& choice = *Get<D_Canvas>(Choice);
    choice.Get<D_ItemNewCanvas>("CanvasItem")->SetItem(goods.Item.id, {.count = goods.Item.count});
    choice.TextId("NameLabel", CItemMgr::GetItemDBInfo(goods.Item.id)->NameId);
    _offer(1);
    Swell(*Get(Pop));
}

// ---- how often to buy

void ConsortiaShopFrame::_showPop(bool isOpen) {
    Visible({{Shade, isOpen}, {Pop, isOpen}, {Choice, isOpen}});
    // The list rests while the pop-up is open, so a tap cannot swap m_selected under a count that
    // was chosen for other goods.
    Get("ListBoxItem")->SetEnabled(!isOpen);
}

// The upper limit is asked for anew at each call, since _confirmSelectItem comes here again after
// purchases and changes of wealth.
void ConsortiaShopFrame::_offer(int count) {
    m_count.Offer({.most = my<Player_Consortia>()->GetMostToBuy(*m_selected)}, count);
}

void ConsortiaShopFrame::_showPrices() {
    const T_ItemInfo& item = *CItemMgr::GetItemDBInfo(m_selected->Item.id);
    // In 64 bits, so that the products have room: 3,000 purchases at 1,000,000 make 3,000,000,000,
    // more than an int can hold.
    const i64 count = m_count.Get();
    auto& choice = *Get<D_Canvas>(Choice);
    choice.Text("WealthCanvas.LabelNum", "%d", m_selected->UnitPrice * count);
    choice.Text("TaxItemCanvas.LabelNum", "%d", m_selected->UnitPrice1 * count);
    choice.Text("NumLabel_2", "%d/%d", CItemMgr::m_pThis->GetItemNumByID(item.Id), int{item.StackNum});
    PlaceAfter(choice.Get("SumLabel"), choice.Get("NumLabel_2"), 10);
}

void ConsortiaShopFrame::_buy() {
    constexpr int TooDear = 115119;
    const T_Consortia_Good_Info& goods = *m_selected;
    const int count = m_count.Get();
    // Closed before the checks, so each way out leaves the pop-up shut. The count has been read by
    // then.
    _showPop(false);
    if (Refuse(wealth() < goods.UnitPrice || points() < goods.UnitPrice1, TooDear)) return;
    // The bag is asked about items, the server about purchases: 3 purchases of a pack of 5 need
    // room for 15 items, but 3 is what is sent.
    if (CItemMgr::m_pThis->CheckItemIsFull(goods.Item.id, count * goods.Item.count)) return;
    RequestGuildShopBuy(GetMainPlayer()->GetConsortiaMySelf()->consortiaId, goods.Id, count);
}
