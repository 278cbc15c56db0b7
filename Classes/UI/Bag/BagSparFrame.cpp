/*
 * Lists the runes of one kind and level, favourites first, and shows the details of the chosen
 * one. Opening the page offers the levels and picks a tab; tabs, levels and later changes then all
 * lead to _showRunes, which reads the bag again, fills the list, settles the selection and ends in
 * _showInfo. The kind, the menu's level and m_curRuneId are the shared state, so they must be set
 * before the redraw that reads them. Changes that arrive while the smithy is open are put off
 * until it closes.
 */
#include "Classes/UI/Bag/BagSparFrame.h"

#include <numeric>

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Equipment.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Bag/SellCurrency.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Bag/ItemBatchUsePopFrame.h"
#include "Classes/UI/Common/Cells/D_RuneCanvas.h"
#include "Classes/UI/HeroRune/FavoriteRunes.h"
#include "Classes/UI/HeroRune/HeroRuneSmithingFrame.h"
#include "uitoolkit/D_UI.h"

constexpr int Levels = 10, Kinds = 2, NoRunes = 34548;

static std::vector<ItemInfo> runesOf(int kind, int level) {
    std::vector<ItemInfo> runes;
    CItemMgr::m_pThis->GetRunes(runes, u8(kind), u8(level));
    return runes;
}

void BagSparFrame::_initUI() {
    for (int kind = 0; kind < Kinds; ++kind)
        Click(FormatText("CanvasMain.CanvasHead.BtnTab_%d", {kind + 1}), [this, kind] { _showTab(kind); });
    Click("#Col", &BagSparFrame::_toggleFavorite);
    Click("#ButtonSell", &BagSparFrame::_sell);
    Click("#ButtonGo", &BagSparFrame::_smith);
    Click("#ImageMoney", [this](D_Control* icon) { _IconClick(icon); });
    m_runes.OnClick(this, &BagSparFrame::_chooseRune);
    m_runes.Bind(this, "#ListViewItems", &BagSparFrame::_fillRune);
    m_runes.SetIgnoreHighlightedClick(false);
    if (D_ListBox* list = m_runes.GetListBox()) list->SetUseLazyMode(true);

    // The kind is read when a row is drawn, not when the menu is bound. The rows therefore have to
    // be redrawn after a change of tab, which _showRunes does. Levels without runes of this kind
    // turn grey.
    const auto draw = [this](D_Canvas& place, int level) {
        place.Visible("ImgFliterlIcon", level);
        if (level) place.Image("ImgFliterlIcon", "ui/res/hero/posy_item_lvl.png");
        level ? place.Text("LabelFilterDes", "%d", level) : place.TextId("LabelFilterDes", Phrase::All);
        place.Grey("ImgFliterlIcon", runesOf(m_tabType, level).empty());
    };
    m_levels.Bind(*this, {.chosen = "ImgBg"}, m_runes.GetListBox(), draw,
                  [this](int level) { return _chooseLevel(level); });
    if (GetControl("#CanvasMask")) Click("#CanvasMask", [this] { m_levels.Open(false); });  // this one clicks
}

void BagSparFrame::_initData() {
    LoadFavoriteRunes();
    Refresh(false);
}

void BagSparFrame::Refresh(bool) {
    if (!IsShow()) return;
    // Eleven values, 0 to 10, where 0 stands for all levels.
    std::vector<int> levels(Levels + 1);
    std::iota(levels.begin(), levels.end(), 0);
    m_levels.Offer(std::move(levels));
    // The condition serves as the kind: 1 only if the first kind has no runes and the second has
    // some. If both are empty, the first tab opens.
    _showTab(runesOf(0, 0).empty() && !runesOf(1, 0).empty());
}

void BagSparFrame::RefreshView() {
    if (!IsShow()) return;
    // Under the smithy the change is only noted. RiseToTop calls this again once the smithy is
    // gone, and the flag is then cleared.
    m_bRefreshPending = HeroRuneSmithingFrame::m_pThis->IsShow();
    if (!m_bRefreshPending) _showRunes(false);
}

bool BagSparFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = BaseSubFrame::RiseToTop(above, popped);
    if (rises && popped == HeroRuneSmithingFrame::m_pThis && m_bRefreshPending) RefreshView();
    return rises;
}

// ---- the list

void BagSparFrame::_showTab(int kind) {
    m_tabType = kind;
    for (int tab = 0; tab < Kinds; ++tab) {
        // Control names count from 1 and kinds from 0, so kind 0 lights BtnTab_1.ImgSelected_1.
        const std::string button = FormatText("CanvasMain.CanvasHead.BtnTab_%d.", {tab + 1});
        Visible(button + FormatText("ImgSelected_%d", {tab + 1}), tab == kind);
        Visible(button + FormatText("ImgNotSelected_%d", {tab + 1}), tab != kind);
    }
    _showRunes(true);
}

bool BagSparFrame::_chooseLevel(int level) {
    // On false the menu keeps its old value, and the list stays as it was.
    if (Refuse(runesOf(m_tabType, level).empty(), NoRunes)) return false;
    // The level must be set first, because _showRunes asks the menu for it.
    m_levels.Set(level);
    _showRunes(true);
    return true;
}

void BagSparFrame::_showRunes(bool selectFirst) {
    // The highlighted place is read before the list is bound anew; it is the fallback if the
    // chosen rune is gone.
    const int before = selectFirst ? 0 : std::max(m_runes.GetHighlighted(), 0);
    const std::vector<ItemInfo> held = runesOf(m_tabType, m_levels.Get());
    std::vector<u16> runes;
    for (const ItemInfo& rune : held)
        if (rune.count) runes.push_back(rune.id);
    // Stable, so both groups keep their order: 5, 7, 9 with 7 as a favourite becomes 7, 5, 9.
    std::ranges::stable_partition(runes, IsFavoriteRune);
    m_runes.BindItemDatas(runes, !selectFirst);
    m_levels.ShowCount(held.size());
    m_levels.Refresh();
    // The filter button stays while a level is chosen, even if the list is empty; otherwise the
    // player could not get back to all levels.
    Visible({{"CanvasMain.CanvasNull", held.empty()}, {"#BtnFilterMenu", !held.empty() || m_levels.Get()}});

    // Favourites move up, but the chosen rune stays chosen.
    const std::vector<u16>& listed = m_runes.GetItems();
    const auto same = selectFirst ? listed.end() : std::ranges::find(listed, m_curRuneId);
    // If the chosen rune has run out, the one now at its place follows. With three runes left,
    // place 1 stays 1, but place 3 is past the end and falls back to 0.
    const int chosen = same != listed.end() ? int(same - listed.begin()) : before < m_runes.Count() ? before : 0;
    m_runes.HighlightItemCell(chosen);
    if (m_runes.Count()) PlayClickSound();
    m_curRuneId = m_runes.Count() ? m_runes.GetItems()[chosen] : u16(0);
    _showInfo();
}

void BagSparFrame::_fillRune(D_Canvas& cell, u16 rune) {
    if (auto* node = cell.Get<D_RuneCanvas>("RuneCanvas"))
        node->SetRune(rune, CItemMgr::m_pThis->GetRunesNumByID(rune));
    cell.Visible("C", IsFavoriteRune(rune));
    D_Control* frame = cell.GetControl("CanvasSelected.ImageSelected");
    if (!frame) return;
    const bool isFirst = m_tabType == 0;
    // Both kinds share the list's cells, so picture, size and position are set at each fill; a
    // cell could otherwise keep the other kind's frame.
    const int size = int((isFirst ? 160.f : 147.f) * D_UI::m_pThis->GetFixedScale(Screen_1334x750));
    cell.Image("CanvasSelected.ImageSelected",
               isFirst ? "ui/res/hero/Talent_runes_sel.png" : "ui/res/hero/runesselect.png");
    frame->setContentSize({float(size), float(size)});
    const D_Canvas* place = frame->GetCanvas();
    // Centres the frame: a size of 160 in a canvas 180 wide gives an x of 10.
    frame->setPosition(float(place->_width() - size) / 2, float(place->_height() - size) / 2);
}

bool BagSparFrame::_chooseRune(u16 rune) {
    m_curRuneId = rune;
    _showInfo();
    return true;
}

// ---- the chosen rune

void BagSparFrame::_showInfo() {
    const T_ItemInfo* row = StaticDB::GetItemDBInfo(m_curRuneId);
    Visible("CanvasMain.CanvasBottom.CanvasSparInfo", row);
    if (!row) return;
    TextId("#LabelItemName", row->NameId);
    Text("#LabelItemNum", "%s:%d/%d", GetTextInfo(Phrase::YouHave), CItemMgr::m_pThis->GetItemNumByID(row->Id),
         row->StackNum);
    if (auto* cell = Get<D_RuneCanvas>("#RuneCanvas")) cell->SetRune(row->Id);
    if (const T_EquipmentLvlInfo* level = StaticDB::GetRunesLvlInfoById(row->Id)) {
        Text("#LabelAttack", "+%u", level->Attack);
        Text("#LabelHeart", "+%u", level->Hp);
    }
    Image("#Col", IsFavoriteRune(row->Id) ? "ui/res/collection_2.png" : "ui/res/collection_1.png");
    ScrollText("#LabelItemDes", CItemMgr::GetItemDesc(row->Id, 1));
    Text("#LabelMoney", "%d", row->SellValue);
    const SellCurrency* currency = GetSellCurrency(row->SellType);
    if (!currency) return;
    Image("#ImageMoney", currency->picture);
    // The tag tells which resource the icon stands for; a click hands this same control to
    // _IconClick.
    Get("#ImageMoney")->setTag(currency->resource);
}

void BagSparFrame::_toggleFavorite() {
    if (!ToggleFavoriteRune(m_curRuneId)) return;
    _showInfo();
    // Only the cells are filled again. The rune keeps its place until the next _showRunes sorts
    // the favourites up, so the list doesn't jump under the player's finger.
    for (int i = 0; i < m_runes.Count(); ++i) m_runes.UpdateItemCell(m_runes.GetCellByIndex(i));
}

void BagSparFrame::_sell() {
    if (CItemMgr::m_pThis->CheckBatchSoldItem(m_curRuneId, true) < 1) return;
    SetPopFrame(ItemBatchUsePopFrame::m_pThis);
    ItemBatchUsePopFrame::m_pThis->Show(BatchUse_Sell, m_curRuneId);
}

void BagSparFrame::_smith() {
    if (!Player_Power::m_pThis->CheckFeatureOpen(Feature_Runes)) return;
    // Cleared before the smithy opens, so that only changes from then on cause a refresh when it
    // closes.
    m_bRefreshPending = false;
    HeroRuneSmithingFrame::m_pThis->Show(true);
}
