/*
 * Lets the player pick fallen soldiers from a grid into m_plan and trains them in one request.
 * Player_LostSoldiers says how many of a kind can be trained; _plan keeps the plan within that
 * number, and _refresh redraws plan, counters, buttons and prices after a change. Buying checks
 * the plan against fresh numbers, then either sends it or asks for payment, and _splitPlan deals
 * the soldiers out to their barracks. The counts have to be computed by initCanBuildSoldierSize
 * before anything is drawn or planned.
 */
#include "Classes/UI/Soldier/BarracksAllFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/Logic/City/Player_LostSoldiers.h"
#include "Classes/Logic/City/Player_Soldier.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/SoldierPicture.h"
#include "Classes/UI/Common/NormalHelpFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/D_ListBox.h"

static const std::string Grid = "CanvasMain.CanvasSoldier.ListBoxSoldier";
static const std::string PlanList = "CanvasMain.CanvasTop.CanvasPro.ListBoxPro";
static const std::string Total = "CanvasMain.CanvasTop.CanvasTotal.";

// Uses the player's current level of that soldier; without data for the level the cost counts as
// 0.
static int CrystalFor(int soldier, int count) {
    const auto* level = StaticDB::GetSoldierLvlInfo(u8(soldier), GetMainPlayer()->GetSoldierLevel(soldier));
    return level ? level->BuildCrystal * count : 0;
}

static int PriceOfAll() {
    int price = 0;
    for (const auto& [soldier, count] : my<Player_LostSoldiers>()->GetCanBuildSoldiers())
        price += CrystalFor(soldier, count);
    return price;
}

// The upper limit for planning this kind, as of the last initCanBuildSoldierSize. A kind that
// isn't in the map has limit 0.
static int Fitting(int soldier) {
    const auto& all = my<Player_LostSoldiers>()->GetCanBuildSoldiers();
    const auto found = all.find(soldier);
    return found == all.end() ? 0 : found->second;
}

void BarracksAllFrame::_initUI() {
    Click("CanvasMain.HelpImg", [this] { NormalHelpFrame::m_pThis->Show(this, NormalHelp_Barracks); });
    Click(Total + "CanvasBuyAll", &BarracksAllFrame::_btnBuyAllClick);
    Click(Total + "CanvasAddAll", &BarracksAllFrame::_btnAddAllClick);
}

void BarracksAllFrame::_initData() {
    constexpr int AllYards = 914135;
    SetTitle(GetTextInfo(AllYards));
    // The old plan has to go and the counts must be renewed before _refresh, which reads both.
    m_plan.clear();
    m_planOffset.reset();
    my<Player_LostSoldiers>()->initCanBuildSoldierSize();
    _refresh(true);
}

void BarracksAllFrame::RefreshShow() {
    if (IsShow()) _fillAnew();
}

// With rebuild false the grid's cells stay and just get new numbers, which suffices after a change
// of the plan, because the plan doesn't decide which kinds are listed.
void BarracksAllFrame::_refresh(bool rebuild) {
    // Comes first because it also recomputes m_price, which is shown further down.
    _showPlan();
    if (rebuild) _buildGrid();
    _forEachCell(*Get<D_ListBox>(Grid), [this](D_Canvas& cell, const T_SoldierInfo& soldier) {
        // With 5 that fit and 3 planned the cell shows 2/5. The counts may be renewed while a plan
        // exists and then fall below it, hence the floor of 0.
        const int all = Fitting(soldier.Id), left = std::max(all - _planned(soldier.Id), 0);
        cell.Visible("LabelCrys");
        cell.Text("LabelCrys", "%d/%d", left, all);
        cell.TextId("LabelNum", Phrase::ShortLevel, GetMainPlayer()->GetSoldierLevel(soldier.Id));
        _lockSoldier(cell, left < 1);
    });
    const bool hasLost = my<Player_LostSoldiers>()->GetCanBuildSoldierSize();
    // The grid leaves out kinds with an unmet requirement, so this button can be off although
    // there are lost soldiers.
    _enableButton("CanvasAddAll", Get<D_ListBox>(Grid)->Count());
    _enableButton("CanvasBuyAll", !m_plan.empty());
    Visible({{"#CanvasEmpty", !hasLost}});
    Visible(Total + "CanvasAddInfo", hasLost);
    Visible(Total + "CanvasBuyInfo", !m_plan.empty());
    const std::pair<const char*, int> prices[] = {{"CanvasBuyInfo", m_price}, {"CanvasAddInfo", PriceOfAll()}};
    for (const auto& [panel, price] : prices) {
        Price(Total + panel + ".NumLabel", price, GetMainPlayer()->GetCrystal());
        CentreRow(Get<D_Canvas>(Total + panel), 0);
    }
}

// Rebuilds the list from m_plan and sums up m_price on the way, so the price is right only after
// this has run.
void BarracksAllFrame::_showPlan() {
    auto& list = *Get<D_ListBox>(PlanList);
    list.RemoveAll();
    m_price = 0;
    for (const Planned& planned : m_plan) {
        m_price += CrystalFor(planned.soldier, planned.count);
        auto& cell = *list.Append()->Get<D_Canvas>("CanvasCell1");
        // Holds the soldier's id, not a reference to the entry, since entries move when m_plan is
        // sorted or shortened.
        const auto cancel = [this, soldier = planned.soldier] { _unplan(soldier); };
        cell.OnClick([cancel](D_Control*) { cancel(); });
        cell.Click("ImgCancel", cancel);
        // Dereferenced without a check: both ways into the plan, a tap and the button for all,
        // look the soldier up first.
        cell.Image("ImgSoldier", SoldierPicture(*StaticDB::GetSoldierInfo(u16(planned.soldier))));
        cell.Text("LabelNum", "%d", planned.count);
    }
    // Rebuilding loses the scroll position. The stored one is applied again on later refreshes
    // too, until an entry disappears or the form is filled anew.
    if (m_planOffset) list.AdjustViewOffset(*m_planOffset);
}

void BarracksAllFrame::_buildGrid() {
    auto& list = *Get<D_ListBox>(Grid);
    list.RemoveAll();
    int index = 0;
    // index grows only for kinds that get a cell, so skipped kinds leave no gaps and _nextCell
    // sees consecutive numbers.
    for (const auto& [id, count] : my<Player_LostSoldiers>()->GetCanBuildSoldiers()) {
        const T_SoldierInfo* soldier = StaticDB::GetSoldierInfo(u16(id));
        if (soldier && !my<Player_Soldier>()->CheckSoldierDepend(soldier))
            _dressCell(*_nextCell(list, index++), *soldier);
    }
}

void BarracksAllFrame::_enableButton(const char* button, bool enable) {
    Get(Total + button)->SetTouchEnable(enable);
    Grey(Total + button + ".ImgBkg", !enable);
}

// ---- the plan

int BarracksAllFrame::_planned(int soldier) const {
    const auto found = std::ranges::find(m_plan, soldier, &Planned::soldier);
    return found == m_plan.end() ? 0 : found->count;
}

// Reached from the base class by a tap or a hold on a cell. _hasDepends itself tells the player
// what is missing.
void BarracksAllFrame::_createSoldierClick(int soldier) {
    const T_SoldierInfo* info = StaticDB::GetSoldierInfo(u16(soldier));
    if (!info || !_hasDepends(*info)) return;
    _plan(soldier, 1);
    _refresh(false);
}

void BarracksAllFrame::_plan(int soldier, int count) {
    // A count that is too high is dropped whole, not cut down: with 5 that fit and 3 planned,
    // adding 2 works and adding 3 does nothing. Counts below 1 come from _btnAddAllClick when a
    // kind is already fully planned.
    if (count < 1 || _planned(soldier) + count > Fitting(soldier)) return;
    const auto found = std::ranges::find(m_plan, soldier, &Planned::soldier);
    if (found != m_plan.end())
        found->count += count;
    else
        m_plan.push_back({soldier, count});
    // Equal sizes keep the order in which they were planned.
    std::ranges::stable_sort(m_plan, std::greater(),
                             [](const Planned& planned) { return GetSoldierSpace(planned.soldier); });
}

void BarracksAllFrame::_unplan(int soldier) {
    const auto found = std::ranges::find(m_plan, soldier, &Planned::soldier);
    if (found == m_plan.end()) return;
    // Has to be read before _refresh empties the list.
    m_planOffset = Get<D_ListBox>(PlanList)->GetViewOffset();
    if (--found->count < 1) {
        m_plan.erase(found);
        // A whole entry is gone, so the old position no longer matches the list.
        m_planOffset.reset();
    }
    _refresh(false);
}

// Tops up each trainable kind to its limit (5 fit, 2 planned: 3 are added) and goes straight on to
// buying. The _refresh between is needed, because _btnBuyAllClick compares and charges the m_price
// that it computes.
void BarracksAllFrame::_btnAddAllClick() {
    for (const auto& [soldier, count] : my<Player_LostSoldiers>()->GetCanBuildSoldiers()) {
        const T_SoldierInfo* info = StaticDB::GetSoldierInfo(u16(soldier));
        if (info && !my<Player_Soldier>()->CheckSoldierDepend(info)) _plan(soldier, count - _planned(soldier));
    }
    _refresh(false);
    _btnBuyAllClick();
}

// Queues and losses may have changed since the soldiers were planned.
bool BarracksAllFrame::_checkSoldier() {
    constexpr int NobodyPlanned = 34626, NoLongerFits = 60538;
    if (Refuse(m_plan.empty(), NobodyPlanned)) return false;
    // Without new counts the plan would be compared with the same numbers it was built from, and
    // would pass.
    my<Player_LostSoldiers>()->initCanBuildSoldierSize();
    const bool fits =
        std::ranges::all_of(m_plan, [](const Planned& planned) { return planned.count <= Fitting(planned.soldier); });
    return !Refuse(!fits, NoLongerFits);
}

void BarracksAllFrame::_btnBuyAllClick() {
    if (!_checkSoldier()) return;
    if (GetMainPlayer()->GetCrystal() >= m_price) return SendPlan(false);
    // The plan stays in m_plan meanwhile, so that SendPlan can still send it after the payment.
    PayAlertFrame::m_pThis->DoPay(Pay_Crystal, m_price, PayAlert_TrainLostSoldiers, {int(m_plan.size())}, this);
}

// Each barracks trains the soldiers that it has lost, as far as it has room.
std::vector<SoldierBatchCreate> BarracksAllFrame::_splitPlan() const {
    std::map<int, std::vector<SoldierBatchCreate::Item>> parts;
    // rest is a copy and counts down without touching the plan. If 5 are planned and two barracks
    // lost 3 and 4 of the kind, the first gets 3 and the second 2. Once rest is 0, further
    // barracks are skipped.
    for (auto [soldier, rest] : m_plan)
        for (const T_BattleLostSoldierInfo& lost : my<Player_LostSoldiers>()->GetFittingLostSoldiers()) {
            const int count = lost.soldier == soldier ? std::min(rest, lost.count) : 0;
            if (!count) continue;
            parts[lost.barracks].push_back({u16(soldier), u16(count)});
            rest -= count;
        }
    std::vector<SoldierBatchCreate> split;
    for (auto& [barracks, items] : parts) {
        // Within a barracks the smallest soldiers come first, the reverse of the plan's order.
        std::ranges::stable_sort(items, {}, [](const auto& item) { return GetSoldierSpace(item.soldier); });
        split.push_back({u16(barracks), items});
    }
    return split;
}

void BarracksAllFrame::SendPlan(bool paid) {
    RequestCreateSoldierBatch(_splitPlan(), paid, false);
    // After a payment the frame closes without animation.
    Close(!paid);
}
