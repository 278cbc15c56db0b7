/*
 * Runs a workshop with two modes in one window, forging runes and melting them. The list on the
 * right depends on the mode, the type and the level filter, and the left side shows the plan for
 * the current mode. Taps on cells lead to _choose or _melt. While an effect plays, taps and
 * changes of mode are ignored, until _refresh ends the effect and rebuilds both sides.
 */
#include "Classes/UI/HeroRune/HeroRuneSmithingFrame.h"

#include <numeric>

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/Cells/D_NumPickerCanvas.h"
#include "Classes/UI/Common/Cells/D_RuneCanvas.h"
#include "Classes/UI/HeroRune/FavoriteRunes.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/Lacking.h"

constexpr int HighestLevel = 10;

// The tabs of the modes; those of the types can have the same name.
static const char* modeTabs(D_Paths& screen) {
    // The full path is tried first, because the short name alone could also match the tabs of the
    // types.
    constexpr const char* InForm = "FormBaseMain.CanvasTabs";
    return screen.GetControl(InForm) ? InForm : "#CanvasTabs";
}

void HeroRuneSmithingFrame::_initUI() {
    constexpr int Description = 2512;
    _bindTabClick(modeTabs(*this), [this](D_Control* tab) { _onClickTab(Mode(tab->getTag())); });
    // The tags of these tabs start at 1, the types at 0.
    _bindTabClick("#CanvasRight.CanvasTabs", [this](D_Control* tab) { _setType(tab->getTag() - 1); });
    Click("#ButtonSmithing", &HeroRuneSmithingFrame::_onClickButtonSmithing);
    Click("#ButtonDecompose", &HeroRuneSmithingFrame::_onClickButtonDecompose);
    Click("#Info", [] { AlertSimpleDescFrame::m_pThis->Show(Phrase::Notice, Description); });
    m_picker = Get<D_NumPickerCanvas>("#NumPickerCanvas");
    m_picker->SetCallback([this](int value) { _refreshLeftSmithing(value); });
    m_items.OnClick(this, &HeroRuneSmithingFrame::_onClickItem);
    m_items.Bind(this, "#ListBoxRunes", &HeroRuneSmithingFrame::_fillItem);
    // When melting, the same rune can be chosen several times, so a tap on a highlighted cell must
    // still arrive.
    m_items.SetIgnoreHighlightedClick(false);
    m_costs.Bind(this, "#ResList", &HeroRuneSmithingFrame::_fillCost);
    _initMenus();
    _bindCheckBoxClick(
        "#CheckBox",
        [this](D_Control*, bool on) {
            m_melting.SetWhole(on);
            _refreshLeftDecompose();
        },
        false);
    ForEach("#CanvasSelectedRunes.CanvasRune%d", 1, RuneMelting::Places, [this](D_Canvas& place, int n) {
        place.setTag(n);
        place.OnClick([this, n](D_Control*) {
            // The click that ends a hold is swallowed once, or letting go would remove a further
            // rune. The exchange clears the flag for the next click.
            if (std::exchange(m_wasHeld, false) || IsEffectPlaying()) return;
            // The places on screen count from 1, those of m_melting from 0.
            m_melting.Remove(size_t(n) - 1, false);
            _refreshLeftDecompose();
        });
        place.AppendEvent(Evt_Down, {this, &HeroRuneSmithingFrame::_press});
        place.AppendEvent(Evt_Keep, {this, &HeroRuneSmithingFrame::_onClickPlaceKeep});
    });
}

void HeroRuneSmithingFrame::_initMenus() {
    // Serves both the buttons and the entries of the two menus. Level 0 stands for all levels and
    // shows a word instead of a number.
    const auto draw = [](D_Canvas& place, int level) {
        if (place.GetControl("CanvasLevel")) {  // a menu's button
            place.Visible("CanvasLevel", level);
            place.Text("CanvasLevel.Label", "%d", level);
            if (D_Control* all = place.GetControl("LabelAll")) all->setVisible(!level);
            return;
        }
        place.Visible("Image", level);
        if (level) return place.Text("Label", "%d", level);
        constexpr int Width = 100;  // the label is made for numbers
        auto* label = place.Get<D_Label>("Label");
        // The label is widened once; on later draws it is wide enough and keeps its size.
        if (label->_width() < GetFixedPos(Width)) {
            label->setContentSize({float(GetFixedPos(Width)), label->getContentSize().height});
            label->SetHorizontalAlignment(Text_Left);
        }
        label->SetTextId(Phrase::All);
    };
    D_ListBox* list = m_items.GetListBox();
    m_levels.Bind(*this, {"#CanvasFilter", "#MenuLvl_1", "#MaskLvl_1"}, list, draw, [this](int level) {
        m_levels.Set(level);
        _refreshList(false);
        return true;
    });
    m_goals.Bind(*this, {"#ToLv.Sel", "#MenuLvl_2", "#MaskLvl_2"}, list, draw, [this](int level) {
        m_goals.Set(level);
        // Another goal changes the plan, so the count goes back to 1.
        _refreshLeftSmithing(1);
        return true;
    });
}

void HeroRuneSmithingFrame::_fillCost(D_Canvas& cell, const T_ItemCustomData& cost) {
    auto* item = cell.Get<D_ItemNewCanvas>("A");
    item->SetItem(cost);
    const bool isEssence = cost.kind == ItemCell_Res;
    // Only a resource is compared with the player's red essence. An item is never marked as
    // lacking here.
    ShowLacking(*item, "LabelNum", isEssence && my<Player_Wealth>()->GetRedEssence() < u32(cost.count),
                {{255, 38, 38}});
}

// ---- opening

void HeroRuneSmithingFrame::Show(bool animated) {
    // The mode must be set before the window opens, because _initData picks the tab and the
    // contents by it.
    m_mode = Mode_Forge;
    FormBase2::Show(animated);
}

void HeroRuneSmithingFrame::ShowDecompose(bool animated) {
    m_mode = Mode_Melt;
    FormBase2::Show(animated);
}

void HeroRuneSmithingFrame::Close(bool animated) {
    // Without a root there are no controls whose effects or actions could be stopped.
    if (GetRoot()) {
        for (const char* lit : {"#CanvasLeftSmithing", "#CanvasLeftDecompose.Image"}) _stopUIEffect(lit);
        for (const char* working : {"#CanvasLeftSmithing", "#CanvasLeftDecompose"}) Get(working)->stopAllActions();
    }
    SetEffectPlaying(false);
    FormBase2::Close(animated);
}

void HeroRuneSmithingFrame::_initData() {
    LoadFavoriteRunes();
    m_type = 0;
    m_source = nullptr;
    m_melting.Clear();
    std::vector<int> levels(HighestLevel + 1);
    std::iota(levels.begin(), levels.end(), 0);
    m_levels.Offer(std::move(levels));
    m_goals.Open(false);
    // A window opened for melting offers the forge tab only if the feature is open.
    Visible("#TabSmithing", m_mode == Mode_Forge || Player_Power::m_pThis->CheckFeatureOpen(Feature_Runes));
    PlaceRow(Get<D_Canvas>(modeTabs(*this)), 8);
    _doActionAsTabUI(Get<D_Canvas>(modeTabs(*this)),
                     GetControl(m_mode == Mode_Forge ? "#TabSmithing" : "#TabDecompose"), true, {});
    // This tab matches the m_type of 0 that was set above.
    _doActionAsTabUI(Get<D_Canvas>("#CanvasRight.CanvasTabs"), GetControl("#TabType0"), true, {});
    m_items.BindItemDatas({});  // the list begins at its top
    _refresh();
    Listen(HeroAnswered, &HeroRuneSmithingFrame::_refresh);
    Listen(SessionResumed, [this] {  // the answer may be lost
        // Only an effect that is still playing waits for an answer. _refresh ends it, and the
        // window takes taps again.
        if (IsEffectPlaying()) _refresh();
    });
    Listen(ItemChanged, [this](u16 item) { _recount({.id = item}); });
    Listen(ResourceChanged, [this](E_PlayerResType type) { _recount({.id = u32(type), .kind = ItemCell_Res}); });
}

// The count begins anew when something that the plan takes has changed.
void HeroRuneSmithingFrame::_recount(const T_ItemCustomData& changed) {
    const auto isChanged = [&](const T_ItemCustomData& cost) {
        // The kind is compared too, because an item and a resource may have the same number.
        return cost.id == changed.id && cost.kind == changed.kind;
    };
    // During an effect the change is passed over, since _refresh counts anew when the effect ends.
    if (m_mode == Mode_Forge && m_target && !IsEffectPlaying() && std::ranges::any_of(m_costs.GetItems(), isChanged))
        _refreshLeftSmithing(1);
}

void HeroRuneSmithingFrame::_refresh() {
    // The events that lead here can arrive when the window isn't shown.
    if (!IsShow()) return;
    SetEffectPlaying(false);
    Visible({{"#CanvasLeftSmithing", m_mode == Mode_Forge}, {"#CanvasLeftDecompose", m_mode == Mode_Melt}});
    // The choice is emptied before the list is filled, because the cells subtract the chosen runes
    // from those held.
    m_melting.Clear();
    // After an answer the list keeps its position, so the player finds the same runes again.
    _refreshList(true);
    m_mode == Mode_Forge ? _refreshLeftSmithing(1) : _refreshLeftDecompose();
}

void HeroRuneSmithingFrame::_onClickTab(Mode mode) {
    if (mode == m_mode || IsEffectPlaying()) return;
    m_mode = mode;
    m_source = nullptr;
    // _refresh keeps the offset, so the list is emptied first to let the other mode start at the
    // top.
    m_items.BindItemDatas({});
    _refresh();
}

void HeroRuneSmithingFrame::_setType(int type) {
    m_source = nullptr;
    // The type is stored even while an effect plays, and the _refresh that ends the effect then
    // lists it. Runes already chosen for melting stay chosen across types.
    if (std::exchange(m_type, type) == type || IsEffectPlaying()) return;
    _refreshList(false);
    m_mode == Mode_Forge ? _refreshLeftSmithing(1) : _refreshLeftDecompose();
}

// ---- the list

static int levelOf(u16 rune) {
    const T_EquipmentLvlInfo* level = StaticDB::GetRunesLvlInfoById(rune);
    // 0 means that the id has no row among the rune levels; _meltable drops inscriptions by this.
    return level ? level->level : 0;
}

// Runes that can be forged come first, runes of the highest level last.
std::vector<HeroRuneSmithingFrame::Item> HeroRuneSmithingFrame::_forgeable() const {
    std::vector<ItemInfo> runes;
    CItemMgr::m_pThis->GetRunes(runes, u8(m_type), u8(m_levels.Get()));
    std::vector<Item> items;
    for (const ItemInfo& rune : runes)
        items.push_back({rune.id, rune.count, CanForge(*StaticDB::GetRunesLvlInfoById(rune.id))});
    // false sorts before true, so each negated condition brings its runes forward. A favourite of
    // level 10 still comes after a rune of level 3 that can't be forged, because the highest level
    // is compared first.
    std::ranges::sort(items, {}, [](const Item& item) {
        return std::tuple(levelOf(item.rune) >= HighestLevel, !item.canForge, !IsFavoriteRune(item.rune), item.rune);
    });
    return items;
}

// Favourite runes can't be melted.
std::vector<HeroRuneSmithingFrame::Item> HeroRuneSmithingFrame::_meltable() const {
    std::vector<ItemInfo> runes;
    CItemMgr::m_pThis->GetRunes(runes, u8(m_type), u8(m_levels.Get()));
    std::erase_if(runes, [](const ItemInfo& rune) { return IsFavoriteRune(rune.id); });
    const auto byLevel = [](const ItemInfo& rune) { return std::pair(levelOf(rune.id), rune.id); };
    std::ranges::sort(runes, {}, byLevel);
    std::vector<ItemInfo> inscriptions;
    // Inscriptions are listed with type 0 alone, ahead of the runes.
    if (!m_type) CItemMgr::m_pThis->GetItemByTypeID(ItemKind_Posy, inscriptions);
    // GetItemByTypeID takes no level, so the filter is applied here. A filter of 0 lets all known
    // levels pass.
    std::erase_if(inscriptions, [this](const ItemInfo& item) {
        const int level = levelOf(item.id);
        return !level || (m_levels.Get() && m_levels.Get() != level);
    });
    std::ranges::sort(inscriptions, {}, byLevel);
    inscriptions.insert(inscriptions.end(), runes.begin(), runes.end());
    std::vector<Item> items;
    for (const ItemInfo& item : inscriptions) items.push_back({item.id, item.count, true});
    return items;
}

void HeroRuneSmithingFrame::_refreshList(bool keepOffset) {
    std::vector<Item> items = m_mode == Mode_Forge ? _forgeable() : _meltable();
    Visible("#CanvasEmpty", items.empty());
    m_items.BindItemDatas(items, keepOffset);
}

void HeroRuneSmithingFrame::_fillItem(D_Canvas& cell, const Item& item) {
    // With 5 held and 2 chosen for melting, the cell shows 3.
    const int left = m_mode == Mode_Forge ? item.held : item.held - m_melting.GetChosen(item.rune);
    // A cell can still be grey from the forge mode.
    cell.SetGray(false);
    cell.Get<D_RuneCanvas>("RuneCanvas")->SetRune(item.rune, left);
    cell.Visible("C", m_mode == Mode_Forge && IsFavoriteRune(item.rune));
    if (m_mode == Mode_Forge) cell.SetGray(!item.canForge || levelOf(item.rune) >= HighestLevel);
    cell.AppendEvent(Evt_Down, {this, &HeroRuneSmithingFrame::_press});
    cell.AppendEvent(Evt_Keep, {this, &HeroRuneSmithingFrame::_onClickItemKeep});
}

void HeroRuneSmithingFrame::_onClickItem(const Item& item) {
    // The flag is cleared even while an effect plays, so it can't swallow a later tap.
    if (std::exchange(m_wasHeld, false) || IsEffectPlaying()) return;
    PlayClickSound();
    m_mode == Mode_Forge ? _choose(item.rune) : _melt(item.rune, false);
}

// Each new touch starts without a hold, so a hold that ended without a click leaves nothing
// behind.
void HeroRuneSmithingFrame::_press(D_Control*) { m_wasHeld = false; }

void HeroRuneSmithingFrame::_onClickItemKeep(D_Control* cell) {
    // A finger that rests while dragging the list doesn't count as a hold.
    if (m_mode == Mode_Forge || IsEffectPlaying() || m_items.GetListBox()->IsMoved()) return;
    // The event brings only the control, so its index is searched to find the item.
    for (int i = 0; i < m_items.Count(); ++i) {
        if (m_items.GetCellByIndex(i) != cell) continue;
        // The flag makes _onClickItem ignore the click that follows when the finger is lifted.
        m_wasHeld = true;
        return _melt(m_items.GetItems()[i].rune, true);
    }
}
