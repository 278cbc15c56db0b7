/*
 * Lets the player pick one wish from the theme of his own choice and hands its mark to the well's
 * window. _showTab filters the theme's items by battle power and tab and binds them to the list; a
 * click in the list leads to _choose, which fills the info panel and remembers the item. _confirm
 * then closes this window and passes the mark on, while closing without confirming leads back to
 * the well. The items are pointers into the static table and are not owned here.
 */
#include "Classes/UI/Event/Lottery/WishingWellSelectFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Equipment.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_WishingWell.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Common/TallTab.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Event/Lottery/WishingWellFrame.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"

// The numbers are the ids of the tabs' texts.
constexpr int Tabs = 4;
enum { Tab_All = 42022, Tab_Items, Tab_Runes, Tab_Souls = 34752 };
// Whatever is neither soul nor rune counts as an item, so a wish belongs to exactly one tab
// besides Tab_All.
static int tabOf(const T_WishingWellItem& item) {
    return item.Type == Wish_Soul ? Tab_Souls : item.Type == Wish_Rune ? Tab_Runes : Tab_Items;
}

// Filters anew on each call, so the result follows the player's present battle power. Without the
// theme the list is empty.
static std::vector<const T_WishingWellItem*> itemsOf(int tab) {
    std::vector<const T_WishingWellItem*> items;
    if (const T_WishingWellTheme* theme = StaticDB::GetWishingWellTheme(T_WishingWellTheme::OwnChoice))
        for (const T_WishingWellItem& item : theme->Items)
            if (item.Suits(GetMainPlayer()->GetBattlePower()) && (tab == Tab_All || tab == tabOf(item)))
                items.push_back(&item);
    return items;
}

void WishingWellSelectFrame::_initUI() {
    m_items.OnClick(this, &WishingWellSelectFrame::_choose);
    m_items.Bind(this, "ListBoxItem", &WishingWellSelectFrame::_fill);
    Click("InfoCanvas.SelectButton", &WishingWellSelectFrame::_confirm);
    HideLeftovers({"TitleBkgCanvs", "TitleLabel", "InfoCanvas.CanvasItem.LabelNum"});
    if (D_Control* ground = GetControl("FrameBkgCanvs")) ground->SetTouchEnable(false);
}

void WishingWellSelectFrame::_setText() {
    WriteTexts(*this, {{"InfoCanvas.SelectButton.Label", Phrase::Ok}, {"InfoCanvas.TipLabel", 116002}});
}

void WishingWellSelectFrame::_initData() { _showTab(Tab_All); }

// For an unknown item everything but the background is hidden, so no texts of the previous choice
// remain.
static void showParts(D_Canvas& info, bool isKnown) {
    for (D_Control* part : info.GetControls()) part->setVisible(isKnown || part->GetName() == "BgImage");
}

// Tabs without items are left out and the later ones move up: with no runes, the third cell shows
// the souls. Tab_All stays even if it is empty.
void WishingWellSelectFrame::_showTab(int current) {
    constexpr TallTab Look{80, 70};
    constexpr int Number = 110;  // stands below the name
    std::vector<int> tabs{Tab_All};
    for (int tab : {Tab_Items, Tab_Runes, Tab_Souls})
        if (!itemsOf(tab).empty()) tabs.push_back(tab);
    ForEach("CanvasTab_%d", 1, Tabs, [&](D_Canvas& cell, int n) {
        cell.setVisible(n <= int(tabs.size()));
        // Cells beyond the last tab must stop here, since the index below would lie outside the
        // list.
        if (!cell.isVisible()) return;
        const int tab = tabs[size_t(n - 1)];
        const bool isCurrent = tab == current;
        cell.TextId("Label", tab);
        cell.Text("NumLabel", "(%d)", itemsOf(tab).size());
        cell.Visible("NumLabel", isCurrent);
        Look(cell, isCurrent);
        auto* number = cell.Get<D_Label>("NumLabel");
        number->SetColor({255, 255, 255});
        number->setPositionY(float(cell._height() - GetFixedPos(Number)));
        // The tab is captured by value, because the list of tabs is gone when the click comes.
        cell.OnClick([this, tab](D_Control*) { _showTab(tab); });
    });
    // The old choice is dropped before the new list is bound, so if nothing gets selected,
    // _confirm has nothing to send.
    m_chosen = nullptr;
    showParts(*Get<D_Canvas>("InfoCanvas"), false);
    m_items.BindAndSelect(itemsOf(current), 0);
}

void WishingWellSelectFrame::_fill(D_Canvas& cell, const T_WishingWellItem* item) {
    D_ItemNewCanvas& picture = ItemIn(*cell.Get<D_Canvas>("WishingItem"));
    picture.SetTypeResInfoBig(item->Reward(item->BaseNum));
    // The picture gives up its own clicks, so that a tap on it counts for the cell and chooses the
    // wish.
    picture.SetClickEnabled(false);
    cell.HideLeftovers({"LabelNum"});
    cell.SetTouchEnable(true);
}

// Height at which a text aligned to the top of its label ends, with y pointing up. A label at 100
// that is 80 high and holds text 30 high ends at 100 + 80 - 30 = 150.
static float endOf(D_Label& label) {
    return label.getPositionY() + label.getContentSize().height - label.getFontContentSize().height;
}

// The limit stands below the text, whose length differs, and the item's second text below the limit.
static void placeLimit(D_Canvas& info) {
    auto &text = *info.Get<D_Label>("MinuteLabel"), &limit = *info.Get<D_Label>("LimitLabel");
    const D_Control& strength = *info.Get("PosyCanvas");
    // A visible strength panel stands in for the text, so the limit goes below whichever of the
    // two is shown.
    const float end = strength.isVisible() ? strength.getPositionY() : endOf(text);
    limit.setPositionY(end - float(GetFixedPos(10)) - limit.getContentSize().height);
    if (auto* second = dynamic_cast<D_Label*>(info.GetControl("LimitLabel2")))
        second->setPositionY(endOf(limit) - float(GetFixedPos(2)) - second->getContentSize().height);
}

// Souls are looked up among the heroes and other wishes among the items, so at most one of hero
// and row is set. If neither is found, the panel keeps just its background.
void WishingWellSelectFrame::_choose(const T_WishingWellItem* item) {
    enum { SoulOf = 41298, CallsHero = 42226, Limit = 42061 };
    m_chosen = item;
    auto& info = *Get<D_Canvas>("InfoCanvas");
    info.setVisible(true);
    const T_HeroInfo* hero = item->Type == Wish_Soul ? StaticDB::GetHeroInfo(item->SoulId) : nullptr;
    const T_ItemInfo* row = item->Type == Wish_Soul ? nullptr : StaticDB::GetItemDBInfo(item->PropId);
    showParts(info, hero || row);
    if (!hero && !row) return;
    ItemIn(*info.Get<D_Canvas>("CanvasItem.WishingItem"), true).SetTypeResInfoBig(item->Reward(item->BaseNum));
    const bool isWorn = row && row->kind == ItemKind_Posy;
    info.HideLeftovers({"LimitLabel2"});
    // Worn things show attack and health in place of a description. If the table has no such row,
    // the description stays.
    const T_EquipmentLvlInfo* worn = isWorn ? StaticDB::GetConsumeItemInfo(row->Id) : nullptr;
    info.Visible({{"LimitLabel", row}, {"MinuteLabel", !worn}, {"PosyCanvas", worn}});
    if (worn) info.Text("PosyCanvas.LabelAttack", "+%u", worn->Attack);
    if (worn) info.Text("PosyCanvas.LabelHeart", "+%u", worn->Hp);
    if (hero) info.TextId("NameLabel", SoulOf, GetTextInfo(hero->NameID));
    if (hero) info.TextId("MinuteLabel", CallsHero);
    // A soul is finished here: it has no item row, and its limit label was hidden above.
    if (!row) return;
    info.Text("NameLabel", GetTextInfo(row->NameId));
    const char* second = row->TextId2 ? GetTextInfo(row->TextId2) : "";
    const bool hasPlace = info.GetControl("LimitLabel2");
    const std::string description = CItemMgr::GetItemDesc(item->PropId, 1);
    // If the layout has no label for the second text, it follows the description on a line of its
    // own.
    info.Text("MinuteLabel", hasPlace || !*second ? description : FormatText("%s\n%s", {description, second}));
    info.Text("LimitLabel", "%s%d", GetTextInfo(Limit), int(row->StackNum));
    if (hasPlace && *second) {
        info.Text("LimitLabel2", second);
        info.Visible("LimitLabel2");
    }
    // Has to come after the texts are set, because their height decides the places.
    placeLimit(info);
}

void WishingWellSelectFrame::_confirm() {
    if (!m_chosen) return;
    // Read before closing, so that the call below doesn't depend on what closing does to the
    // choice.
    const u16 mark = m_chosen->Mark;
    Close(false);
    WishingWellFrame::m_pThis->ShowSelectWishingItem(T_WishingWellTheme::OwnChoice, mark);
}

void WishingWellSelectFrame::_closeClickEvt(D_Control*) {
    PlayClickSound();
    Close(false);
    WishingWellFrame::m_pThis->Show();
}
