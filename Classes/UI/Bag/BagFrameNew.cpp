/*
 * Shows the bag as a grid with tabs, a menu of kinds, a search and a panel for the chosen item. A
 * change of tab, kind or contents goes through _showSort, which rebuilds m_items with _collect and
 * passes it to _bind; that fills the list and ends in _select, which updates the panel. A search
 * binds a filtered copy and leaves m_items whole, so the full list can return without collecting
 * again. m_index is the place of the chosen cell and m_selected its item, while m_news holds the
 * items still to be marked as new.
 */
#include "Classes/UI/Bag/BagFrameNew.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Equipment.h"
#include "Classes/DBC/StaticDB_Gift.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Bag/SellCurrency.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Bag/ItemWay.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "engine/Action.h"
#include "uitoolkit/D_EditBox.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ResImage.h"
#include "uitoolkit/D_ScrollViewEx.h"
#include "uitoolkit/Lacking.h"

namespace act = engine::act;

constexpr int NothingThere = 34548;

namespace {

// A tab of the bag, with the types of its items and the kinds to choose from.
struct Shelf {
    int tab;
    enumITEM_LOGICTYPE items;
    // Doubles as the value that the menu passes for all kinds, so it must differ from every sort
    // of the shelf.
    int all;  // text for all kinds
    // Both ends are included, and the numbers are compared with the SType of an item.
    int firstSort, lastSort;
};
// The first entry must have the smallest number for all kinds, because _drawSort takes everything
// from there upwards as such.
constexpr Shelf Shelves[] = {{BagTab_Things, ItemLogic_Ordinary, 1000, 1, 5},
                             {BagTab_Gifts, ItemLogic_Gift, 2000, 6, 9},
                             {BagTab_Heroes, ItemLogic_HeroCard, 4000, 16, 19}};

// Null for tabs without kinds, such as BagTab_All; callers take that as no filter and no menu.
const Shelf* shelfOf(int tab) {
    const Shelf* found = std::ranges::find(Shelves, tab, &Shelf::tab);
    return found == std::end(Shelves) ? nullptr : found;
}

// The tab that marks this item as new. Items that have no tab of their own are marked on the first.
int tabOf(u16 id) {
    const Shelf* own = std::ranges::find(Shelves, CItemMgr::GetItemLogicType(id), &Shelf::items);
    return own == std::end(Shelves) ? BagTab_All : own->tab;
}

std::string lowered(std::string text) {
    // The u8 parameter keeps bytes above 127 from reaching tolower as negative numbers, for which
    // its behaviour is undefined.
    std::ranges::transform(text, text.begin(), [](u8 letter) { return char(tolower(letter)); });
    return text;
}

}  // namespace

// On a row of the menu, or on its button, which also tells how many items there are.
void BagFrameNew::_drawSort(D_Canvas& place, int sort) {
    // The controls tell the place apart: a row has its own title label, and a button without a
    // label for the count gets it in the title. Sort 3 is drawn as picture 3.png, while 2000 is
    // drawn as text.
    const bool isAll = sort >= Shelves[0].all, isRow = place.GetControl("Canvas.TitleLabel");
    const bool tellsCount = !isRow && !place.GetControl("LabelFilterItemCount");
    const char* title = isRow ? "Canvas.TitleLabel" : "Canvas.Label";
    place.Visible({{"Canvas.ImgType", !isAll}, {title, isAll || tellsCount}});
    isAll ? place.TextId(title, Phrase::All) : place.Image("Canvas.ImgType", "ui/res/bag/%d.png", sort);
    if (!tellsCount) return;
    // Reads m_items, so the items must be collected before the button is drawn, as _showSort does.
    // For 12 items the title ends in "(12)".
    const std::string count = FormatText("(%d)", {m_items.size()});
    place.Text(title, isAll ? GetTextInfo(Phrase::All) + (" " + count) : count);
    PlaceRow(place.Get<D_Canvas>("Canvas"), 3);
}

void BagFrameNew::_initUI() {
    m_list.OnClick(this, &BagFrameNew::_clickCell);
    m_list.Bind(this, "#ListBox", &BagFrameNew::_fillCell);
    m_list.SetIgnoreHighlightedClick(false);
    if (D_ListBox* list = m_list.GetListBox()) list->SetUseLazyMode(true);
    const auto choose = [this](int sort) {
        // A kind without items is refused before anything changes, and the menu opens again for
        // another choice.
        if (Refuse(_collect(m_tab, sort).empty(), NothingThere)) return m_sorts.Open(true), false;
        m_index = 0;
        _showSort(sort, false);
        return true;
    };
    m_sorts.Bind(
        *this, {"#CanvasSel", "#CanvasSelList", "#closeBg", "ImgSel"}, m_list.GetListBox(),
        [this](D_Canvas& place, int sort) { _drawSort(place, sort); }, choose);

    // A button's number is one below its tab, as with the badges, so stopping before BagTab_Heroes
    // still includes the heroes' button. The tab itself comes from the button's tag.
    for (int i = 0; i < BagTab_Heroes; ++i)
        Click(FormatText("#BtnList.Btn%d", {i}), [this](D_Control* button) { SetSubType(button->getTag()); });
    Click("#BtnSearch", &BagFrameNew::_search);
    Click("#BtnClear", &BagFrameNew::_endSearch);
    Click("#BtnAdd", [] { CItemMgr::m_pThis->ReqUnLockItemGrid(nullptr); });
    Click("#BtnSell", &BagFrameNew::_sell);
    Click("#BtnUse", &BagFrameNew::DoGoUp);
    Click("#BtnView", &BagFrameNew::_view);
}

void BagFrameNew::_initData() {
    // Without this, SetSubType would take BagTab_All for the current tab and do nothing if the
    // last visit ended there.
    m_tab = BagTab_None;
    // Emptied before _endSearch, which would otherwise bind the items of the last visit if that
    // ended in a search.
    m_items.clear();
    m_list.BindItemDatas({});
    Visible({{"#CanvasSel", false}, {"#CanvasInfo", false}, {"#CanvasEmpty", false}});
    m_sorts.Open(false);
    _endSearch();
    UpdateGrid();
    _noteNews();
    _doActionAsTabUI(Get<D_Canvas>("#BtnList"), GetControl("#BtnList.Btn0"), true, {});  // also in an empty bag
    // Refused in an empty bag, which leaves m_tab at BagTab_None until Refresh finds a first item.
    SetSubType(BagTab_All);
    Listen(SecondPassed, [this] { _showTime(); });
    Listen(SessionResumed, [this] { SetBtnIsAble(true); });  // the answer to a sale or a use may be lost
    auto* search = dynamic_cast<D_EditBox*>(GetControl("#EditSearch"));
    if (!search) return;
    search->SetTip(GetTextInfo(42007));
    search->SetTipColor({253, 235, 213});
    search->setInputMaxLength(64);
    search->stopAllActions();  // closing the bag has ended the clock of the last visit
    // Looks at the box again and again, so the clearing button follows both typing and deleting.
    search->runAction(act::forever(act::sequence({act::delay(0.01f), act::call([this] { _offerClearing(); })})));
}

void BagFrameNew::Refresh(bool) {
    if (!IsShow()) return;
    // Comes before the grid is filled, since _fillCell takes its marks from m_news.
    _noteNews();
    if (!m_tab && !_collect(BagTab_All, 0).empty()) SetSubType(BagTab_All);  // the first item in an empty bag
    if (!m_tab) return;
    _showSort(shelfOf(m_tab) ? m_sorts.Get() : 0, true);
    UpdateGrid();
}

void BagFrameNew::UpdateGrid() {
    if (!IsShow()) return;
    const CItemMgr* items = CItemMgr::m_pThis;
    Text("#LabelCount", "%d/%d", items->GetBag().size(), items->GetCapacity());
    Visible("#BtnAdd", items->GetCapacity() < items->GetLargestCapacity());
}

// ---- tabs

void BagFrameNew::SetSubType(int tab) {
    const Shelf* shelf = shelfOf(tab);
    const int sort = shelf ? shelf->all : 0;
    // Refuse stands last, so its message is not raised for a tab that is already open. As nothing
    // has changed by then, a refused tab leaves the current one as it was.
    if (!GetRoot() || tab == m_tab || Refuse(_collect(tab, sort).empty(), NothingThere)) return;
    // Must precede _showSort, which collects for m_tab, and _fillCell, which compares it with each
    // item's own tab.
    m_tab = tab;
    m_index = 0;
    for (int i = 0; i < BagTab_Heroes; ++i)
        if (auto* button = Get<D_Canvas>(FormatText("#BtnList.Btn%d", {i})))
            button->Visible({{"CanvasSelected", button->getTag() == tab}, {"CanvasNormal", button->getTag() != tab}});
    Visible({{"#CanvasSel", shelf}, {"#CanvasEmpty", false}});
    _showSort(sort, false);
    if (!shelf) return;
    // For the gifts this offers 2000, 6, 7, 8 and 9.
    std::vector<int> sorts{shelf->all};
    for (int one = shelf->firstSort; one <= shelf->lastSort; ++one) sorts.push_back(one);
    m_sorts.Offer(std::move(sorts));
    auto &menu = *Get("#CanvasSelList"), &button = *Get("#CanvasSel");
    if (menu.GetCanvas())
        menu.setPositionY(menu.GetCanvas()->toNode(button.toWorld({})).y - float(menu._height()));  // right below it
    m_sorts.ShowCount(m_items.size());
    // The new items of this tab are now in view, so its badge goes; _noteNews likewise hides the
    // badge of the open tab.
    Visible(FormatText("#BtnList.Btn%d.NumCanvas", {tab - 1}), false);
}

// Items that were seen on the first tab alone stay marked on their own.
void BagFrameNew::_noteNews() {
    m_news.clear();
    for (const auto& [id, item] : CItemMgr::m_pThis->GetNewItems()) m_news.insert(id);
    for (const Shelf& shelf : Shelves) {
        const std::string badge = FormatText("#BtnList.Btn%d.NumCanvas", {shelf.tab - 1});
        // tabOf gives each item one tab, so no item counts towards two badges. Items without a
        // shelf of their own count towards none of these.
        const auto count = std::ranges::count(m_news, shelf.tab, tabOf);
        Visible(badge, count && shelf.tab != m_tab);
        Text(badge + ".Label", "%d", count);
    }
}

// ---- the grid

std::vector<BagFrameNew::SortItemInfo> BagFrameNew::_collect(int tab, int sort) {
    std::vector<SortItemInfo> items;
    const Shelf* shelf = shelfOf(tab);
    for (const auto& [id, held] : CItemMgr::m_pThis->GetBag()) {
        const T_ItemInfo* row = CItemMgr::GetItemDBInfo(id);
        // Without a shelf each item belongs, even one that has no row. On the gifts' tab, sort
        // 2000 admits every gift and sort 7 just those whose SType is 7.
        const bool belongs = !shelf || (row && CItemMgr::GetItemLogicType(id) == shelf->items &&
                                        (sort == shelf->all || row->SType == sort));
        // Items without a row, or with a negative type, get the largest order and so come last.
        // The stable sort below keeps the bag's own order among equals.
        if (held.count && belongs)
            items.push_back({id, held.count, row && row->ItemType >= 0 ? row->ItemType : INT32_MAX});
    }
    std::ranges::stable_sort(items, {}, &SortItemInfo::order);
    return items;
}

void BagFrameNew::_showSort(int sort, bool keepOffset) {
    m_items = _collect(m_tab, sort);
    // Told before the cells without items are added: 12 items and 8 free places count as 12,
    // though the grid then gets 20 cells.
    m_sorts.ShowCount(m_items.size());
    const CItemMgr* bag = CItemMgr::m_pThis;
    if (m_tab == BagTab_All) {
        m_items.insert(m_items.end(), bag->GetEmptyItemGridNum(), {0, 0, -1, SortItemInfo::Empty});
        // A single locked cell stands for all the room that can still be unlocked, however much
        // that is.
        if (bag->GetCapacity() < bag->GetLargestCapacity()) m_items.push_back({0, 0, -1, SortItemInfo::Locked});
    }
    // The chosen item stays chosen if others have come or gone before it, or if this ends a search.
    const auto chosen = std::ranges::find(m_items, m_selected, &SortItemInfo::id);
    // Cells without an item have the id 0, so without the test of m_selected a chosen empty cell
    // would jump to the first empty one. If the chosen item is gone, m_index stays, and whatever
    // moved into its place is chosen.
    if (keepOffset && m_selected && chosen != m_items.end()) m_index = int(chosen - m_items.begin());
    m_searching = false;
    Text("#EditSearch", "");
    Visible("#CanvasEmpty", false);
    _offerClearing();
    _bind(m_items, keepOffset);
}

void BagFrameNew::_bind(std::vector<SortItemInfo> items, bool keepOffset) {
    m_list.BindItemDatas(items, keepOffset);
    // After the last of 6 items is gone, index 5 becomes 4. The inner max keeps the upper bound
    // from being -1 for an empty list, since clamp needs its bounds in order.
    m_index = std::clamp(m_index, 0, std::max(m_list.Count() - 1, 0));
    m_list.HighlightItemCell(m_index);
    if (m_list.Count()) PlayClickSound();
    _select(m_index);
}

void BagFrameNew::_fillCell(D_Canvas& cell, const SortItemInfo& item) {
    const bool isItem = item.place == SortItemInfo::Item;
    // An item is marked on its own tab alone, so a new gift shows no mark among all the items.
    const bool isNew = isItem && m_news.contains(item.id) && tabOf(item.id) == m_tab;
    cell.Visible({{"ItemNode", isItem}, {"ImgQues", !isItem}, {"ImgTip", isNew}});
    if (!isItem)
        return cell.Image(
            "ImgQues", item.place == SortItemInfo::Empty ? "ui/res/BagNew/ques012.png" : "ui/res/BagNew/bag_lock.png");
    if (auto* node = cell.Get<D_ItemNewCanvas>("ItemNode")) {
        node->SetItem(item.id, {.count = item.count});
        node->SetClickEnabled(false);
    }
    if (isNew) _see(item.id);  // the mark stays until the cell is filled again, or chosen
}

void BagFrameNew::_see(u16 item) {
    // Seen on another tab, the item stays in m_news and so keeps its mark until _noteNews reads
    // the flags again. The flag in CItemMgr goes either way.
    if (tabOf(item) == m_tab) m_news.erase(item);
    CItemMgr::m_pThis->RemoveNewItemFlag(item);
}

bool BagFrameNew::_clickCell(D_Canvas&, const SortItemInfo& item, int index) {
    // A locked cell asks for more room instead of being chosen, so the panel keeps the item it
    // shows.
    if (item.place == SortItemInfo::Locked) return CItemMgr::m_pThis->ReqUnLockItemGrid(nullptr), false;
    _select(index);
    return true;
}

void BagFrameNew::_select(int index) {
    m_index = index;
    // Becomes 0 for an empty list as well as for a cell without an item, and _showInfo then has
    // nothing to show.
    m_selected = index < m_list.Count() ? m_list.GetItems()[index].id : u16(0);
    if (D_Canvas* cell = m_list.GetCellByIndex(index)) cell->Visible("ImgTip", false);
    _see(m_selected);
    _showInfo();
}

// ---- searching

void BagFrameNew::_search() {
    const auto* box = Get<D_EditBox>("#EditSearch");
    const std::string wanted = box ? lowered(box->GetText()) : "";
    if (wanted.empty() || m_items.empty()) return;
    std::vector<SortItemInfo> found;
    // Searches the whole kind and not the list on display, so a second search is not limited to
    // what the first one found.
    for (const SortItemInfo& item : m_items)
        if (const T_ItemInfo* row = CItemMgr::GetItemDBInfo(item.id);
            row && lowered(GetTextInfo(row->NameId)).find(wanted) != std::string::npos)
            found.push_back(item);
    m_searching = true;
    m_index = 0;
    Visible("#CanvasEmpty", found.empty());
    _bind(std::move(found), false);
}

// Shows the button that clears the typed text.
void BagFrameNew::_offerClearing() {
    const auto* box = Get<D_EditBox>("#EditSearch");
    Visible("#BtnClear", box && !box->GetText().empty());
}

void BagFrameNew::_endSearch() {
    Text("#EditSearch", "");
    Visible("#CanvasEmpty", false);
    _offerClearing();
    // Rebinds just when a search was running; exchange reads and clears the flag in one step.
    if (std::exchange(m_searching, false)) _bind(m_items, false);
}

// ---- the chosen item

void BagFrameNew::_showInfo() {
    const T_ItemInfo* row = CItemMgr::GetItemDBInfo(m_selected);
    const int held = CItemMgr::m_pThis->GetItemNumByID(m_selected);
    // Also hides the panel when the last piece of the chosen item has been used or sold.
    Visible("#CanvasInfo", row && held);
    if (!row || !held) return;
    const T_GiftInfo* gift = StaticDB::GetGiftInfo(row->GiftId);
    // Null for items that cannot be sold, which hides the price and disables the selling button
    // below.
    const SellCurrency* currency = GetSellCurrency(row->SellType);
    TextId("#ItemName", row->NameId);
    Text("#LabelOwn", "%s:%d/%d", GetTextInfo(Phrase::YouHave), held, row->StackNum);
    _describe(CItemMgr::GetItemDesc(row->Id, 1), row->TextId2 ? GetTextInfo(row->TextId2) : "");
    Visible({{"#BtnView", gift && gift->IsViewable()}, {"#BtnSell", true}, {"#BtnUse", true}});
    Visible(GetControl("#CanvasPrice") ? "#CanvasPrice" : "#LabelPrice", currency);
    Text("#LabelPrice", "%d", row->SellValue);
    if (auto* icon = Get<D_ResImage>("#ImgRes"); icon && currency) icon->SetResID(currency->resource);
    if (auto* cell = Get<D_ItemNewCanvas>("#SelItem")) cell->SetItem(row->Id);
    Enable("#BtnSell", currency);
    _showUse(*row);
    _showTime();
}

// Some layouts have the description in a scroll view, above a label for its second part.
void BagFrameNew::_describe(const std::string& text, const std::string& more) {
    auto* view = dynamic_cast<D_ScrollViewEx*>(GetControl("#ScrollDes"));
    if (!view) return ScrollText("#LabelDes", more.empty() ? text : text + "\n" + more);
    constexpr float Gap = 14;
    Text("#LabelDes", text);
    Text("#LabelItemDes", more);
    Visible("#LabelItemDes", !more.empty());
    D_Canvas* content = view->GetContent();
    const float seen = view->getViewSize().height;
    // At least as tall as the view, so a short text needs no scrolling: 120 in a view of 200
    // becomes 200.
    const float height = std::max(Tool_forceDoLayout(content, Gap, {.column = true}), seen);
    view->setContentSize({float(content->_width()), height});
    // The first pass measured the labels; this one places them in the content's new size.
    Tool_forceDoLayout(content, Gap, {.column = true});
    // Brings the start of the text into view: a content of 500 in a view of 200 is moved to -300,
    // a content that just fits to 0.
    view->AdjustViewOffset({0, seen - height});
}

// True for items that are used elsewhere, if the player can use them there now.
static bool leadsSomewhere(const T_ItemInfo& row) {
    return row.ItemType != ItemType_Expiring && row.shop_unsing_limit == UseMode_Elsewhere && CanFollowItem(row);
}

void BagFrameNew::_showUse(const T_ItemInfo& row) {
    constexpr int Melt = 2084;
    const bool isHere = row.shop_unsing_limit == UseMode_InBag && row.ItemType != ItemType_Expiring;
    // Handled apart, as the button then needs a hero above the breach level. Without such a hero,
    // or without heroes at all, it is disabled.
    if (row.kind == ItemKind_Posy && !isHere) {
        const auto canMelt = [](const auto& entry) {
            return entry.second->inscriptionLevel > StaticDB::GetInscriptionBreachLvl();
        };
        TextId("#BtnUse.Label", Melt);
        return Enable("#BtnUse", std::ranges::any_of(GetMainPlayer()->GetHeroList(), canMelt));
    }
    TextId("#BtnUse.Label", isHere ? Phrase::Use : Phrase::GoThere);
    // Expiring items fail both tests, so the button is disabled for them here.
    Enable("#BtnUse", isHere || leadsSomewhere(row));
}

void BagFrameNew::_showTime() {
    constexpr int Expired = 133143;
    constexpr i64 Day = 86400;
    if (!IsShow()) return;
    const T_ItemInfo* row = CItemMgr::GetItemDBInfo(m_selected);
    const bool expires = row && row->ItemType == ItemType_Expiring;
    Visible("#LabelTime", expires);
    auto* label = expires ? Get<D_Label>("#LabelTime") : nullptr;
    if (!label) return;
    // Both times are signed and 64 bits wide, so a date in the past gives a negative rest instead
    // of a huge one.
    const i64 left = i64(CItemMgr::m_pThis->GetExpiryDate(m_selected)) - ServerNow();
    // Coloured from the last day onwards, expired items included: 86400 seconds are marked, 90000
    // are not.
    ShowLacking(*label, left <= Day, {{255, 38, 38}});
    label->SetText(left > 0 ? FormatTimeWith2Unit(u32(left), false) : GetTextInfo(Expired));
}

// The clock that runs each second calls _showTime alone, which does not touch the two buttons, so
// it leaves them disabled.
void BagFrameNew::SetBtnIsAble(bool able) {
    if (!IsShow()) return;
    if (able) return _showInfo();  // some items can only be sold, or only be used
    Enable("#BtnSell", false);
    Enable("#BtnUse", false);
}
