/*
 * Lets the player pair wishes with ribbons and sends the result once every ribbon has one.
 * m_ribbons is the working copy that taps on the list or on a ribbon change; each change ends in
 * _showRibbons, which redraws the ribbons, the button and the marks in the list. Nothing is sent
 * before _confirm and the alert after it, so closing the screen earlier drops the choice.
 */
#include "Classes/UI/Event/Lottery/WishTreeRewardFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Common/ShowRewardPopInfo.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Event/Lottery/ActivityExWishTreeSubFrame.h"
#include "uitoolkit/D_Frame.h"

static ActivityExWishTreeSubFrame* page() { return ActivityExWishTreeSubFrame::m_pThis; }

void WishTreeRewardFrame::_initUI() {
    GetRoot()->SetEvtPriority(-3);  // gets touches before the screen below
    Click("MainCanvas.Btn", &WishTreeRewardFrame::_confirm);
    m_wishes.OnClick(this, &WishTreeRewardFrame::_choose);
    m_wishes.OnUpdate(this, &WishTreeRewardFrame::_mark);
    m_wishes.Bind(this, "MainCanvas.ListBoxItem", &WishTreeRewardFrame::_fill);
    Get<D_Canvas>("MainCanvas.TopCanvas")->ForEach("Item_%d", 1, 12, [this](D_Canvas& ribbon, int n) {
        ribbon.OnClick([this, n](D_Control*) { _takeOff(n - 1); });
        ribbon.Click("Item.DelImg", [this, n] { _takeOff(n - 1); });
        ribbon.Click(
            "Item.DetailImg", [this, n] { _explain(n - 1); }, Audio_None);
    });
}

void WishTreeRewardFrame::_setText() {
    WriteTexts(*this, {{"TitleLabel", 1963}, {"MainCanvas.TipLabel", 1961}, {"MainCanvas.Btn.Label", Phrase::Ok}});
}

// Each opening starts with bare ribbons: only their groups are taken over, not the wishes that
// hang on the tree now.
void WishTreeRewardFrame::_initData() {
    const auto& info = page()->GetInfo();
    m_ribbons.clear();
    // The last two fields are 0 here and in the list below. _mark and _choose compare whole
    // wishes, so a difference there would keep a hung wish from being found.
    for (size_t i = 0; i < std::min<size_t>(info.count, info.Ribbons); ++i)
        m_ribbons.push_back({info.wishes[i].group, 0, 0, 0});
    std::vector<WishTreeWish> wishes;
    const auto& groups = page()->GetGroups();
    for (size_t g = 0; g < std::min<size_t>(groups.count, groups.groups.size()); ++g)
        for (size_t i = 0; i < std::min<size_t>(groups.groups[g].count, groups.groups[g].wishes.size()); ++i)
            wishes.push_back({groups.groups[g].id, u8(groups.groups[g].wishes[i].number), 0, 0});
    // Five wishes make (6 / 2 + 1) * 2 = 8 entries: three rows and an empty one. Four make 6, and
    // none make 2. The added entries have wish 0, by which _fill hides them.
    wishes.resize(((wishes.size() + 1) / 2 + 1) * 2);  // two a row, and an empty row below the last
    m_wishes.BindItemDatas(std::move(wishes));
    _showRibbons();
}

// ---- the wishes

// The signs on a wish lie in its place, too, and show above it.
static void showWish(D_Canvas& cell, const TypeResInfoBig& reward) {
    D_ItemNewCanvas& item = ItemIn(*cell.Get<D_Canvas>("Item"));
    item.SetTypeResInfoBig(reward);
    item.SetClickEnabled(false);
    // SetTypeResInfoBig fills the picture; the lower z then puts it behind its neighbours in the
    // cell.
    item.setZ(-1);
}

void WishTreeRewardFrame::_fill(D_Canvas& cell, const WishTreeWish& wish) {
    const auto reward = page()->GetWish(wish);
    cell.setVisible(wish.wish);
    if (!wish.wish) return;
    cell.Image("Bkg", "ui/res/wishtree/a_%d.png", int(wish.group));
    if (reward) showWish(cell, *reward);
}

// Runs for a cell on its own when the ribbons change, without filling it again.
void WishTreeRewardFrame::_mark(D_Canvas& cell, const WishTreeWish& wish) {
    cell.Visible("Item.SelImg", std::ranges::count(m_ribbons, wish) > 0);
}

// A second tap on a chosen wish takes it off the ribbon.
bool WishTreeRewardFrame::_choose(const WishTreeWish& wish) {
    constexpr int AllTaken = 1970;
    const auto hung = std::ranges::find(m_ribbons, wish);
    // The first empty ribbon of the same group is taken. With ribbons of groups 1, 1 and 2, a
    // third wish of group 1 is refused although the last ribbon is empty.
    const auto free =
        std::ranges::find_if(m_ribbons, [&](const auto& ribbon) { return ribbon.group == wish.group && !ribbon.wish; });
    // This must be asked before the search for a free ribbon counts, or a chosen wish could not be
    // taken off once its group is full.
    if (hung != m_ribbons.end())
        hung->wish = 0;
    else if (!Refuse(free == m_ribbons.end(), AllTaken))
        free->wish = wish.wish;
    _showRibbons();
    return false;
}

// ---- the ribbons

void WishTreeRewardFrame::_takeOff(int ribbon) {
    // All twelve cells are wired up, however many ribbons the tree has, so an index past the end
    // is ignored.
    if (ribbon >= int(m_ribbons.size())) return;
    m_ribbons[size_t(ribbon)].wish = 0;
    _showRibbons();
}

void WishTreeRewardFrame::_explain(int ribbon) {
    constexpr int AsPlain = 1;
    if (ribbon >= int(m_ribbons.size())) return;
    if (const auto wish = page()->GetWish(m_ribbons[size_t(ribbon)])) ShowRewardPopInfo(*wish, this, AsPlain);
}

void WishTreeRewardFrame::_showRibbons() {
    Get<D_Canvas>("MainCanvas.TopCanvas")->ForEach("Item_%d", 1, 12, [this](D_Canvas& cell, int n) {
        cell.setVisible(n <= int(m_ribbons.size()));
        if (n > int(m_ribbons.size())) return;
        const WishTreeWish& ribbon = m_ribbons[size_t(n - 1)];
        const auto reward = page()->GetWish(ribbon);
        cell.Image("Bkg", "ui/res/wishtree/a_%d.png", int(ribbon.group));
        cell.Visible("Item", reward.has_value());
        // An empty ribbon has nothing to take off, so it takes no touches.
        cell.SetTouchEnable(reward.has_value());
        if (D_Control* empty = cell.GetControl("Empty")) empty->setVisible(!reward);
        if (!reward) return;
        showWish(cell, *reward);
        cell.Visible({{"Item.DelImg", true}, {"Item.DetailImg", true}});
    });
    constexpr const char* Ground = "MainCanvas.Btn.Bkg";  // some layouts have one
    // The number of empty ribbons serves as the condition: one is enough to grey the button.
    Grey(GetControl(Ground) ? Ground : "MainCanvas.Btn", std::ranges::count(m_ribbons, 0, &WishTreeWish::wish));
    // One change can affect marks anywhere in the list, so each cell that exists is updated; for
    // the others GetCellByIndex gives null.
    for (int i = 0; i < m_wishes.Count(); ++i)
        if (D_Canvas* cell = m_wishes.GetCellByIndex(i)) m_wishes.UpdateItemCell(cell);
}

void WishTreeRewardFrame::_confirm() {
    constexpr int SomeAreEmpty = 1969;
    // With no ribbons at all the count would be 0 and pass, hence the separate check for an empty
    // list.
    if (Refuse(m_ribbons.empty() || std::ranges::count(m_ribbons, 0, &WishTreeWish::wish), SomeAreEmpty)) return;
    Close(false);
    // The callback runs after this screen has closed and still reads m_ribbons, so closing must
    // not clear them; only the next _initData does.
    AlertFrame::m_pThis->Show(Alert_WishTreeReward, {}, this, "", [this] { DoWishTreeSelect(); });
}

// The wishes go out in the order of the ribbons, which _initData took from the tree.
void WishTreeRewardFrame::DoWishTreeSelect() { RequestWishTreeSelect(page()->GetInfo().activity, m_ribbons); }
