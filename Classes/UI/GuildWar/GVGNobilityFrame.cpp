/*
 * Shows the ranks of nobility in two views: one rank with the player's bonuses and the price of
 * the next talents, or a list of all ranks. The purchase plan in m_plan feeds the costs, the bonus
 * rows and the purchase button, so it is computed before they are drawn. Changes to resources or
 * items recompute it at once if the form is on top, and otherwise when the form rises again. The
 * rank being browsed is kept apart in m_shown and has no influence on the plan.
 */
#include "Classes/UI/GuildWar/GVGNobilityFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Resource.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/GiftHandler.h"
#include "Classes/Net/NetCenter/ResourceHandler.h"
#include "Classes/Net/NetCenter/TaskHandler.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "Classes/UI/Guide/GuideFrameStaticHelp.h"
#include "Classes/UI/GuildWar/NamePlate.h"
#include "Classes/UI/GuildWar/NobilityAlertFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/Profile/Nobility_TalentFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/Lacking.h"

constexpr engine::Color White{255, 255, 255}, Green{119, 236, 43};
constexpr size_t Costs = 5;  // number of cells; longer prices have a list that scrolls

static void showCost(D_ItemNewCanvas& cell, const TypeResInfoBig& cost) {
    cell.SetTypeResInfoBig(cost, true, 0, true);  // a shortage reads "held/needed"
}

static const T_NobilityInfo* ownRank() { return GetMainPlayer()->GetNobilibyInfo(); }

void GVGNobilityFrame::_initUI() {
    constexpr int About = 39003, Rules = 39008;
    Click("#ButtonSubClose", [this] { _openTalents(false); });
    Click("CanvsMain.ButtonInfo", [] { AlertSimpleDescFrame::m_pThis->Show(About, Rules); });
    Click("CanvsMain.ImgIcon", [] { GuideFrameStaticHelp::m_pThis->Show(Help_Nobility); });
    Click("CanvsMain.CanvasButtons.Btn", [this] { _openTalents(true); });
    HideLeftovers({"CanvsMain.NextCanvas.bkg", "CanvsMain.PreCanvas.bkg"});
    Click("CanvsMain.NextCanvas", [this] { _browse(1); });
    Click("CanvsMain.PreCanvas", [this] { _browse(-1); });
    Click("CanvsTalent.UnLockBtn", [this] {
        SetPopFrame(NobilityAlertFrame::m_pThis);
        NobilityAlertFrame::m_pThis->ShowNobility(Nobility_GuildWar);
    });
    Click("#ButtonOneKey", &GVGNobilityFrame::_buy);
    m_held.Bind(this, "#AddListBox", &GVGNobilityFrame::_fillHeld);
    m_ranks.Bind(this, "CanvsTalent.TalentListBox", &GVGNobilityFrame::_fillRank);
    m_costs.Bind(this, "#CanvasResource.ListBoxItems",
                 [](GVGNobilityFrame*, D_Canvas& cell, const TypeResInfoBig& cost) {
                     showCost(*cell.Get<D_ItemNewCanvas>("ItemNewCanvas"), cost);
                 });
}

void GVGNobilityFrame::_setText() {
    constexpr int GetTalents = 36597;
    TextId("#ButtonOneKey.Label", GetTalents);
}

void GVGNobilityFrame::_initData() {
    constexpr int HasLooked = 176, Lack_Nobility = 13;
    RequestTriggerGiftLack(0, Lack_Nobility);
    RequesCompleteActiveTask(HasLooked);
    NC::Notify(TipsCleared, char(0));
    // The plan is computed afresh below, so a mark left from an earlier opening no longer matters.
    m_isStale = false;
    _openTalents(false);
    _showRank(ownRank());
    _refreshPlan();
    Listen(ResourceChanged, &GVGNobilityFrame::_priceChanged);
    Listen(ItemChanged, &GVGNobilityFrame::_priceChanged);
}

// Redraws the rank that the player has browsed to instead of jumping back to his own. The talent
// list is rebuilt only while it is visible, because _openTalents fills it again on each opening.
void GVGNobilityFrame::UpdateNobility() {
    if (!IsShow()) return;
    _showRank(m_shown);
    _refreshPlan();
    if (Get("CanvsTalent")->isVisible()) _showTalents();
}

void GVGNobilityFrame::_priceChanged() {
    if (_isTop())
        _refreshPlan();
    else
        m_isStale = true;
}

bool GVGNobilityFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = FormBase::RiseToTop(above, popped);
    // The mark is cleared as it is read, so many changes under another screen cost a single
    // refresh.
    if (std::exchange(m_isStale, false)) _refreshPlan();
    return rises;
}

void GVGNobilityFrame::_openTalents(bool open) {
    Visible({{"CanvsMain", !open}, {"CanvsTalent", open}, {"CanvasShade", open}});
    if (open) _showTalents();
}

// ---- a rank

static void showBadge(D_Paths& at, const T_NobilityInfo& rank) {
    at.Image("ImgIcon", rank.Icon);
    at.Image("ImgIconNum", rank.Icon1);
    at.TextId("LabelName", rank.RankId);
}

void GVGNobilityFrame::_showRank(const T_NobilityInfo* rank) {
    const T_NobilityInfo* own = ownRank();
    // Null, for instance when _browse finds no rank at its index, falls back to the player's own
    // rank.
    m_shown = rank ? rank : own;
    if (!m_shown || !own) return;
    auto* main = Get<D_Canvas>("CanvsMain");
    showBadge(*main, *m_shown);
    FitNamePlate(*main, "LabelName");
    // The arrows appear only where a neighbour exists. The round mark is lit while the player's
    // talent level is below that of the last talent of his own rank: level 10 lights it if that
    // talent has level 12. It follows the own rank even while another is browsed.
    main->Visible({{"Progress", true},
                   {"PreCanvas", m_shown->index > 0},
                   {"NextCanvas", StaticDB::GetNobilityInfo(m_shown->index + 1) != nullptr},
                   {"CanvasButtons.Btn.ImgRound",
                    !own->WarAdd.empty() && TalentLevel(Nobility_GuildWar) < own->WarAdd.back().level}});
    main->Get<D_Label>("LabelPower")->SetColor(m_shown->index > own->index ? Green : White);
    ShowRankPower(*main, *m_shown);
}

void GVGNobilityFrame::_browse(int by) { _showRank(StaticDB::GetNobilityInfo(m_shown->index + by)); }

// ---- talents that the player can buy now

void GVGNobilityFrame::_refreshPlan() {
    constexpr int LeadsTo = 36628;
    const T_NobilityInfo* own = ownRank();
    // The player is at the top if the table has nothing after his rank; a missing rank is treated
    // the same way. The plan is then empty, which hides the costs and leaves nothing to buy.
    const bool isHighest = !own || !StaticDB::GetNobilityInfo(own->index + 1);
    m_plan = isHighest ? TalentPlan{} : PlanTalents(Nobility_GuildWar, true);
    Visible({{"#LabelNone", m_plan.isBeyondRank},
             {"#CanvasResource.Label", isHighest},
             {"#ButtonOneKey", !isHighest},
             {"#LabelUpgrade", m_plan.target && m_plan.lastRank && !m_plan.isBeyondRank}});
    if (m_plan.lastRank) TextId("#LabelUpgrade", LeadsTo, GetTextInfo(u32(m_plan.lastRank->RankId)));
    // The button stays visible but disabled when there is no target or when the plan goes beyond
    // the player's rank.
    Enable("#ButtonOneKey", m_plan.target && !m_plan.isBeyondRank);
    PlaceRow(Get<D_Canvas>("CanvsMain.CanvasButtons"), Gaps_Between);
    _showCosts();
    _showHeld();
}

void GVGNobilityFrame::_showCosts() {
    const std::vector<TypeResInfoBig>& costs = m_plan.costs;
    // One to five costs fit in the row and six or more go to the scrolling list. With none, both
    // are hidden.
    const bool isRow = !costs.empty() && costs.size() <= Costs;
    Visible({{"#CanvasResource.CanvasItems", isRow}, {"#CanvasResource.ListBoxItems", costs.size() > Costs}});
    // An empty price comes here too, so the list gets no rows instead of keeping old ones. The
    // binder is given a copy, and the plan keeps its own costs for later reads.
    if (!isRow) return m_costs.BindItemDatas(std::vector(costs), true);
    Rewards("#CanvasResource.CanvasItems", costs, {.gap = costs.size() == Costs ? Gaps_Between : Gaps_Around});
    // The place advances only on item cells, so other controls in the canvas don't shift the
    // pairing: the second item cell takes costs[1] even if something else stands before it.
    for (size_t place = 0; D_Control * control : Get<D_Canvas>("#CanvasResource.CanvasItems")->GetControls())
        if (auto* cell = dynamic_cast<D_ItemNewCanvas*>(control); cell && place < costs.size())
            showCost(*cell, costs[place++]);
}

// With goods missing, the player is led to SupplyTalents and no request is sent. Otherwise the
// request carries the level of the plan's target, not the number of talents.
void GVGNobilityFrame::_buy() {
    if (!m_plan.target) return;
    if (!m_plan.lacking.empty()) return SupplyTalents(m_plan.lacking, this);
    RequestNobilityUpgrade(u8(m_plan.target->level), Nobility_GuildWar, 0);
}

// ---- the player's talents

void GVGNobilityFrame::_showHeld() {
    // Both maps hold the values that go with a level: the player's present level and the level of
    // the planned target. Without a target the second map stays empty.
    std::map<T_NobilityTalentType, T_NobilityTalent> held, planned;
    StaticDB::GetNobilityTalentAddValue(held, u32(TalentLevel(Nobility_GuildWar)), Nobility_GuildWar);
    if (m_plan.target) StaticDB::GetNobilityTalentAddValue(planned, u32(m_plan.target->level), Nobility_GuildWar);
    Visible({{"CanvsMain.imgSLM", held.empty()}, {"CanvsMain.LabelDes", held.empty()}, {"#AddListBox", !held.empty()}});
    std::vector<Held> rows;
    for (const auto& [type, talent] : held)
        rows.push_back({type, talent.value, planned.contains(type) ? planned[type].value : 0});
    m_held.BindItemDatas(rows, true);
}

void GVGNobilityFrame::_fillHeld(D_Canvas& cell, const Held& held, int index) {
    const PlayerResInfo* info = TalentInfo(held.type);
    // Rows 0, 2, 4 and so on get the background. This comes before the early return, so the
    // stripes stay regular even for a type without info.
    cell.Visible("bg", index % 2 == 0);
    if (!info) return;
    cell.Get<D_PropertyCanvas>("Icon")->SetPropertyIconTip(info->Icon, info->NameID);
    cell.TextId("Name", info->NameID);
    // Either the plain number or the upgrade group is visible, depending on whether there is a
    // target. The present value is written to both below, so the text needs no case of its own.
    cell.Visible({{"Num", !m_plan.target},
                  {"CanvasUpgrade", m_plan.target != nullptr},
                  {"CanvasUpgrade.Num2", held.next > held.value},
                  {"CanvasUpgrade.Image", held.next > held.value}});
    for (const char* label : {"Num", "CanvasUpgrade.Num"}) cell.Text(label, TalentValue(held.type, held.value));
    cell.Text("CanvasUpgrade.Num2", TalentValue(held.type, held.next));
}

// ---- all ranks with their talents

void GVGNobilityFrame::_showTalents() {
    constexpr int HasAll = 39004;
    const int level = TalentLevel(Nobility_GuildWar);
    std::vector<const T_NobilityInfo*> ranks;
    int first = -1;  // the first rank with a talent to buy; -1: none
    int shown = -1;  // the rank where the player's last talent is
    // Ranks are read from index 0 until the first gap. If their last talents have levels 3, 6 and
    // 9 and the player has level 6, first becomes 2 (9 > 6) and shown becomes 1 (6 >= 6). At level
    // 9 first stays -1 and shown is 2. A rank without talents counts as -1, so it can't match a
    // level of 0 or more.
    for (int i = 0; const T_NobilityInfo* rank = StaticDB::GetNobilityInfo(i); ++i) {
        const int last = rank->WarAdd.empty() ? -1 : rank->WarAdd.back().level;
        if (first < 0 && last > level) first = i;
        if (shown < 0 && last >= level) shown = i;
        ranks.push_back(rank);
    }
    m_ranks.BindItemDatas(ranks, true);
    // A talent can be unlocked here only if its rank is not above the player's own: with first at
    // 2 and an own index of 1 the button is hidden.
    Visible("CanvsTalent.UnLockBtn", first >= 0 && first <= ownRank()->index);
    // If no rank matched, the list starts at the top. Row 0 is aligned to the start, later rows to
    // the centre.
    m_ranks.GetListBox()->AdjustViewAtIndex(std::max(shown, 0), false, shown > 0 ? Adjust_Center : Adjust_Start);
    Refuse(first < 0, HasAll);
}

void GVGNobilityFrame::_fillRank(D_Canvas& cell, const T_NobilityInfo* rank) {
    showBadge(cell, *rank);
    cell.Text("LabelPower", "%d", rank->Might);
    ShowLacking(cell, "LabelPower", i32(GetMainPlayer()->GetBattlePower()) < rank->Might, {.enough = {119, 236, 43}});
    cell.ForEach("Item_%d", 1, 3, [&](D_Canvas& item, int n) {
        // Items count from 1 and WarAdd from 0, so Item_1 takes entry 0. A rank with two talents
        // hides the third item.
        const T_NobilityTalentAdd* talent = size_t(n) <= rank->WarAdd.size() ? &rank->WarAdd[size_t(n) - 1] : nullptr;
        const PlayerResInfo* info = talent ? TalentInfo(talent->type) : nullptr;
        item.setVisible(info);
        if (!info) return;
        const bool isLocked = talent->level > TalentLevel(Nobility_GuildWar);
        item.Image("Icon", info->Icon);
        item.Grey("Icon", isLocked);
        item.Visible("lock", isLocked);
        item.Text("Num", TalentValue(talent->type, talent->value));
        // The level is captured by value because the local pointer is gone by the time of the
        // click.
        item.OnClick([this, level = talent->level](D_Control*) {
            SetPopFrame(Nobility_TalentFrame::m_pThis);
            Nobility_TalentFrame::m_pThis->ShowNobilityTalent(level, Nobility_GuildWar, false);
        });
    });
}
