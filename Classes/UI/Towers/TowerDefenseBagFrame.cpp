#include "Classes/UI/Towers/TowerDefenseBagFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Journey/Player_Journey.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Bag/ItemBatchUsePopFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Journey/EndlessJourneyTalentFrame.h"
#include "Classes/UI/Journey/JourneyTalents.h"
#include "Classes/UI/Towers/TowerDefenseManualMainFrame.h"
#include "Classes/UI/Towers/TowerHeroes.h"
#include "uitoolkit/D_ScrollViewEx.h"

static int held(u16 item) { return CItemMgr::m_pThis->GetTDItemNumByID(item); }

void TowerDefenseBagFrame::_initUI() {
    Click("#TopCanvas.BtnClose", [this] { Close(false); });
    Click("#BtnUse", &TowerDefenseBagFrame::_use);
    m_items.Bind(this, "#ListBox", &TowerDefenseBagFrame::_fillCell);
    m_items.OnClick(this, &TowerDefenseBagFrame::_clickCell);
    m_items.SetIgnoreHighlightedClick(false);
}

void TowerDefenseBagFrame::_initData() {
    m_item = 0;
    _list(0);
}

// When the chosen item is used up, the item before it is chosen.
void TowerDefenseBagFrame::Refresh() {
    if (!IsShow()) return;
    const int chosen = std::max(m_items.GetHighlighted(), 0);
    _list(m_item && !held(m_item) ? std::max(chosen - 1, 0) : chosen);
}

void TowerDefenseBagFrame::_list(int select) {
    constexpr size_t Rows = 5;
    std::vector<u16> items;
    for (const auto& [id, row] : StaticDB::GetItemDBInfos())
        if (held(id)) items.push_back(id);
    const size_t perRow = size_t(m_items.GetListBox()->CellsPerRow());
    items.resize(std::max(Rows, (items.size() + perRow - 1) / perRow) * perRow);
    const auto chosen = std::ranges::find(items, m_item);  // others may have come or gone before it
    if (m_item && chosen != items.end()) select = int(chosen - items.begin());
    select = std::min(select, int(items.size()) - 1);  // the list may have become shorter
    const bool isEmpty = !items[0];
    m_item = 0;
    PlayClickSound();  // the cell is clicked for the player
    _showItem(items[size_t(select)]);
    if (D_Control* empty = GetControl("Empty")) empty->setVisible(isEmpty);
    m_items.BindItemDatas(items, true);  // moves `items`
    m_items.HighlightItemCell(select);
}

void TowerDefenseBagFrame::_fillCell(D_Canvas& cell, u16 item) {
    auto* node = cell.Get<D_ItemNewCanvas>("ItemNode");
    node->SetTouchEnable(false);
    node->setVisible(item);
    if (item) node->SetItem(item, {.count = held(item)});
}

bool TowerDefenseBagFrame::_clickCell(D_Canvas&, u16 item) {
    PlayClickSound();
    _showItem(item);
    return true;
}

void TowerDefenseBagFrame::_showItem(u16 item) {
    constexpr int Use = 215;
    const T_ItemInfo* row = item ? StaticDB::GetItemDBInfo(item) : nullptr;
    m_item = row ? item : 0;
    Visible({{"#ScrollView", row}, {"#BtnUse", row}});
    auto* view = Get<D_ScrollViewEx>("#ScrollView");
    if (!row || !view) return;
    view->TextId("CanVasInfo.LabelName", row->NameId);
    view->Get<D_ItemNewCanvas>("CanVasInfo.CanvasIcon.CanvasItem")->SetItem(item);
    view->Text("CanVasInfo.LabelNum", "%d/%d", held(item), row->StackNum);
    view->Text("LabelDesc", CItemMgr::GetItemDesc(item, 1));
    const bool isUsedHere = row->shop_unsing_limit == UseMode_InBag;
    TextId("#BtnUse.Label", isUsedHere ? Use : Phrase::GoThere);
    // While the journey is closed, its items can't be used up.
    Enable("#BtnUse", !isUsedHere || !my<Player_Journey>()->GetInfo().closed);
    ShowFromTop(*view);
}

// True if the item is a scroll, and the journey has no room for another spell. The player is told so.
static bool isFullOf(const T_ItemInfo& item) {
    constexpr int Scroll = 161, TooMany = 182147;
    return item.ItemType == Scroll && Refuse(!my<Player_Journey>()->GetSpellRoom(item.Data), TooMany);
}

// Uses the item here, or opens the screen where it is needed.
void TowerDefenseBagFrame::_use() {
    const T_ItemInfo* row = held(m_item) ? StaticDB::GetItemDBInfo(m_item) : nullptr;
    if (!row) return;
    if (row->shop_unsing_limit == UseMode_InBag) {
        if (isFullOf(*row)) return;
        SetPopFrame(ItemBatchUsePopFrame::m_pThis);
        return ItemBatchUsePopFrame::m_pThis->Show(BatchUse_Use, m_item);
    }
    if (m_item != TalentStone) return TowerDefenseManualMainFrame::m_pThis->Show();
    Close(false);
    EndlessJourneyTalentFrame::m_pThis->Show(true);
}
