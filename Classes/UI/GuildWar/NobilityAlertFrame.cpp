/*
 * Shows what the next step of nobility costs and either requests it or helps to supply what is
 * missing. RefreshResState makes m_plan, and the list of costs, the labels and _confirm all work
 * from that one plan. It has to run again when the player's resources change, or the button acts
 * on old figures.
 */
#include "Classes/UI/GuildWar/NobilityAlertFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Net/NetCenter/ResourceHandler.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Frame.h"

void NobilityAlertFrame::ShowNobility(E_NobilityType nobility) {
    // While the frame is open a second call is ignored, so the kind of nobility cannot change
    // under the plan on show.
    if (IsShow()) return;
    m_nobility = nobility;
    Show();
}

void NobilityAlertFrame::_initUI() {
    GetRoot()->SetEvtPriority(-3);  // takes touches before the screen below
    Click("#ButtonClose.Image", [this] { Close(false); });
    Click("MainCanvas.OkBtn", &NobilityAlertFrame::_confirm);
    TouchOutside("MainCanvas.OkBtn");
    m_costs.Bind(this, "MainCanvas.ReListBox", &NobilityAlertFrame::_fillCost);
}

void NobilityAlertFrame::_setText() {
    constexpr int GetTalents = 2033, TooLittle = 36598;
    TextId("CanvasCommon.TitleLabel", GetTalents);
    TextId("MainCanvas.Tip_2", TooLittle);
}

void NobilityAlertFrame::_initData() { RefreshResState(); }

// True if items in the bag may make up for what is missing.
static bool hasSupplies(const std::vector<TypeResInfoBig>& lacking) {
    std::vector<Player_Res::ResItem> needs;
    // Kinds of cost that map to resource type 0 are left out of the question.
    for (const TypeResInfoBig& cost : lacking)
        if (const u16 type = RewardTypeChangeResType(cost.kind)) needs.push_back({type, i32(cost.amount)});
    return Player_Res::IsOwnResItem(needs);
}

void NobilityAlertFrame::RefreshResState() {
    constexpr int LeadsTo = 36628, Certain = 1, Supply = 36646;
    if (!IsShow()) return;
    m_plan = PlanTalents(m_nobility, false);
    m_costs.BindItemDatas(std::vector(m_plan.costs));
    // An empty lacking is not enough, as without a target there is nothing to buy.
    const bool isPaid = m_plan.target && m_plan.lacking.empty();
    const bool canSupply = hasSupplies(m_plan.lacking);
    if (m_plan.lastRank) TextId("MainCanvas.Tip_1", LeadsTo, GetTextInfo(u32(m_plan.lastRank->RankId)));
    // Either the button or the tip is shown, and the button's label tells whether it buys or
    // supplies.
    Visible({{"MainCanvas.OkBtn", isPaid || canSupply}, {"MainCanvas.Tip_2", !isPaid && !canSupply}});
    TextId("MainCanvas.OkBtn.Label", isPaid ? Certain : Supply);
}

void NobilityAlertFrame::_fillCost(D_Canvas& cell, const TypeResInfoBig& cost) {
    const i64 held = GetResNumByRewardType(cost);
    cell.Get<D_ItemNewCanvas>("ItemNewCanvas")->SetTypeResInfoBig(cost, false);
    // Someone holding 30 of 50 sees "30" and "/50"; someone holding 80 sees just "50".
    cell.Visible("CanvasNums.LabelNum2", held < cost.amount);
    cell.Text("CanvasNums.LabelNum2", FormatNumUnit(int(held)));
    cell.Text("CanvasNums.LabelNum", (held < cost.amount ? "/" : "") + FormatNumUnit(cost.amount));
    PlaceRow(cell.Get<D_Canvas>("CanvasNums"), 0);
}

void NobilityAlertFrame::_confirm() {
    // The frame stays open while supplies are fetched; it closes only when nothing is lacking.
    if (!m_plan.lacking.empty()) return SupplyTalents(m_plan.lacking, GetMainFrame());
    if (m_plan.target) RequestNobilityUpgrade(u8(m_plan.target->level), u8(m_nobility), 0);
    Close(false);
}
