/*
 * One window for selling, using and opening gifts, with m_tab deciding which. Show stores tab and
 * item before the window opens, and _initData fills either the gift panel or the panel with the
 * counter. While the player changes the count, _showGain works out what he gets for it. _confirm
 * and _open close the window first and then leave the work to CItemMgr; tab and item survive the
 * closing.
 */
#include "Classes/UI/Bag/ItemBatchUsePopFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Bag/SellCurrency.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "uitoolkit/D_Canvas.h"

constexpr const char *Panel = "Pop.CanvasMain", *Most = "Pop.CanvasMain.tomaxBtn";
constexpr int MostGifts = 10;

// The resource that items of a type give; 0: they give something else.
static u16 gainOf(int itemType) {
    // Pairs of item type and resource, so type 5 gives resource 2. A type that is not listed
    // yields 0, and _showItem then shows a description in place of an icon with a number.
    constexpr std::pair<int, u16> Gains[] = {{2, 5},   {3, 4},  {4, 1},  {5, 2},   {6, 6},    {7, 3},    {8, 9},
                                             {28, 37}, {60, 7}, {61, 8}, {89, 55}, {114, 56}, {116, 136}};
    for (const auto& [type, resource] : Gains)
        if (type == itemType) return resource;
    return 0;
}

void ItemBatchUsePopFrame::_initUI() {
    constexpr int OpenOne = 34612, OpenMany = 36522;
    // The two panels have a close button each, and both lead to the same closing.
    for (const char* close : {"Pop.CanvasInfo.CloseCanvas", "CanvasPop.FrameBkgCanvs.CloseImg"}) _closeBy(close);
    Click(
        "Pop.CanvasInfo.BoxBkg", [this] { m_count.TakeTyped(); }, Audio_None);
    Click("Pop.CanvasMain.ComfirmBtn", &ItemBatchUsePopFrame::_confirm);
    Get("CanvasPop")->SetZoomEnable(false);
    TouchOutside("Pop.CanvasMain.ComfirmBtn");
    Click("CanvasPop.CanvasOpenGift.BtnOnce", [this] { _open(false); });
    Click("CanvasPop.CanvasOpenGift.BtnMult", [this] { _open(true); });
    TextId("CanvasPop.CanvasOpenGift.BtnOnce.Label", OpenOne);
    TextId("CanvasPop.CanvasOpenGift.BtnMult.Label", OpenMany);
    m_count.Bind(*Get<D_Canvas>(Panel), [this] { _showGain(); });
    // With nothing to sell or use there is no highest number to jump to, so the button closes the
    // window.
    Click(Most, [this] { m_count.GetMost() > 0 ? m_count.Set(m_count.GetMost()) : Close(false); });
}

void ItemBatchUsePopFrame::Show(E_ItemBatchUseTab tab, u16 itemId) {
    m_tab = tab;
    m_itemId = itemId;
    Show();
}

void ItemBatchUsePopFrame::Close(bool animated) {
    m_count.EndTyping();
    BaseFrame::Close(animated);
}

void ItemBatchUsePopFrame::_initData() {
    const bool isGift = m_tab == BatchUse_OpenGift;
    Visible({{"Pop", !isGift}, {Panel, !isGift}, {"CanvasPop", isGift}, {"CanvasPop.CanvasOpenGift", isGift}});
    // With none of the item left, neither panel is filled.
    if (CItemMgr::m_pThis->GetItemNumByID(m_itemId)) m_tab == BatchUse_OpenGift ? _showGift() : _showItem();
}

static void showItem(D_ItemNewCanvas* cell, u16 id) {
    if (!cell) return;
    cell->SetItem(id);
    cell->ShowCountDown();
}

// The caption's length depends on the language.
void ItemBatchUsePopFrame::_showHeldIn(const char* label, const std::string& amount) {
    Text(label, amount);
    PlaceRow(Get(label)->GetCanvas(), 4);
}

// ---- gifts

void ItemBatchUsePopFrame::_showGift() {
    const T_ItemInfo* row = CItemMgr::GetItemDBInfo(m_itemId);
    const int held = CItemMgr::m_pThis->GetItemNumByID(m_itemId);
    if (!row) return;
    showItem(Get<D_ItemNewCanvas>("#ItemNewCanvas"), m_itemId);
    TextId("CanvasPop.FrameBkgCanvs.TitleLabel", Phrase::Use);
    TextId("#LabelName", row->NameId);
    _showHeldIn("#LabelAmount", FormatText("%d/%d", {held, row->StackNum}));
    ScrollText("#LabelContent", CItemMgr::GetItemDesc(m_itemId, 1));
}

void ItemBatchUsePopFrame::_open(bool many) {
    Close(false);
    // A single gift and several take different ways through the manager. The item id is still
    // valid after Close, which doesn't touch it.
    if (!many) return void(CItemMgr::m_pThis->BatchOpenGift(m_itemId, 1));
    // Opens all that are held, up to ten: 4 held open 4, 25 held open 10.
    CItemMgr::m_pThis->AutoOpenGift(m_itemId, std::min(CItemMgr::m_pThis->GetItemNumByID(m_itemId), MostGifts));
}

// ---- selling and using

int ItemBatchUsePopFrame::_most() const {
    // The gift panel has no counter, so everything but using counts as selling here.
    return m_tab == BatchUse_Use ? CItemMgr::m_pThis->CheckBatchUseItem(m_itemId)
                                 : CItemMgr::m_pThis->CheckBatchSoldItem(m_itemId, false);
}

void ItemBatchUsePopFrame::_showItem() {
    constexpr u16 Gems = 3, Medals = 9;
    constexpr int SellTitle = 15, Sell = 42083, YouGet = 42086;
    const T_ItemInfo* row = CItemMgr::GetItemDBInfo(m_itemId);
    auto* panel = Get<D_Canvas>(Panel);
    if (!row || !panel) return;
    const bool sells = m_tab == BatchUse_Sell;
    showItem(Get<D_ItemNewCanvas>("#ItemNewCanvasMain"), m_itemId);
    TextId("Pop.CanvasInfo.TitleLabel", sells ? SellTitle : Phrase::Use);
    panel->TextId("ComfirmBtn.Label", sells ? Sell : Phrase::Ok);
    panel->TextId("NameLabel", row->NameId);
    panel->TextId("CanvasGetInfo.GetLabel", YouGet, "");
    _showHeldIn("#LabelAmountMain", std::to_string(CItemMgr::m_pThis->GetItemNumByID(m_itemId)));

    const SellCurrency* currency = GetSellCurrency(row->SellType);
    // Selling looks at the currency of the row, using at the item's type. An unknown sell currency
    // gives 0, just like a type without a resource.
    const u16 resource = sells ? currency ? currency->resource : u16(0) : gainOf(row->ItemType);
    // Either the icon with its number or the plain description is visible, never both.
    panel->Visible({{"CanvasGetInfo", resource}, {"GainLabel", !resource}});
    if (resource) {
        panel->Visible(
            {{"CanvasGetInfo.GetLabel", true}, {"CanvasGetInfo.MoneyLabel", true}, {"CanvasGetInfo.MoneyImage", true}});
        // When selling, a resource other than 0 proves that currency isn't null, so it needs no
        // second test.
        panel->Image("CanvasGetInfo.MoneyImage", sells ? currency->picture : GetResIco(resource));
        const bool isNarrow = !sells && (resource == Gems || resource == Medals);
        D_Control* picture = panel->Get("CanvasGetInfo.MoneyImage");
        picture->setContentSize({GetFixedSize(isNarrow ? 40 : 50), GetFixedSize(50)});
        // Keeps the resource on the picture itself, which the click passes to _IconClick.
        picture->setTag(resource);
        panel->Click("CanvasGetInfo.MoneyImage", [this](D_Control* icon) { _IconClick(icon); });
    }
    m_count.Offer({.most = _most()});
}

void ItemBatchUsePopFrame::_showGain() {
    const T_ItemInfo* row = CItemMgr::GetItemDBInfo(m_itemId);
    auto* panel = Get<D_Canvas>(Panel);
    if (!row || !panel) return;
    // Value of a single piece, as 64 bits, so the product with the count is formed in 64 bits too:
    // 200 each times 7 gives 1400.
    const i64 worth = m_tab == BatchUse_Sell ? row->SellValue : row->Data;
    panel->Text("CanvasGetInfo.MoneyLabel", "%d", worth * m_count.Get());
    // Written even while the icon is shown instead; _showItem has settled which of the two is
    // visible.
    panel->Text("GainLabel", CItemMgr::GetItemDesc(m_itemId, m_count.Get()));
    CentreRow(panel->Get<D_Canvas>("CanvasGetInfo"), 5);
    Grey(Most, m_count.Get() == m_count.GetMost());  // the whole button, not its sign alone
    // Must come after Grey. With a most of 0, a count of 0 equals it and greys the button, which
    // would take away its use for closing.
    if (m_count.GetMost() < 1) Enable(Most);         // it leads out then
}

void ItemBatchUsePopFrame::_confirm() {
    CItemMgr* items = CItemMgr::m_pThis;
    // Read before Close, which ends the typing.
    const int count = m_count.Get();
    Close(false);
    // The limit is asked for again, since it may have sunk while the window was open. If it no
    // longer covers the count, nothing is used or sold, not even a part.
    if (m_tab == BatchUse_Use && items->CheckBatchUseItem(m_itemId) >= count) items->BatchUseItem(m_itemId, count);
    if (m_tab == BatchUse_Sell && items->CheckBatchSoldItem(m_itemId, true) >= count) items->SellItem(m_itemId, count);
}
