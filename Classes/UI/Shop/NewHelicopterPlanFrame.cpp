#include "Classes/UI/Shop/NewHelicopterPlanFrame.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/Logic/Player.h"
#include "Classes/Logic/Player_Email.h"
#include "Classes/Logic/Player_UpgradePlan.h"
#include "Classes/Logic/ToastFor.h"
#include "Classes/Logic/Tool_Text.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Shop/NewHelicopterPlanPreviewFrame.h"

constexpr int Notice = 68, LastPlan = 3;

void NewHelicopterPlanFrame::_initUI() {
    constexpr int Help = 1713;
    FormBase::_initUI();
    Get<D_Canvas>("#Tabs")->ForEach(
        "T_%d", 1, LastPlan, [this](D_Canvas& tab, int n) { tab.OnClick([this, n](D_Control*) { _selTab(n - 1); }); });
    m_sections.Bind(this, "#Sections", &NewHelicopterPlanFrame::_fillSection);
    Click("#Buy", &NewHelicopterPlanFrame::_buy);
    Click("#BtnHelp", [] { AlertSimpleFrame::m_pThis->Show(Notice, Help); });
}

void NewHelicopterPlanFrame::_initData() {
    FormBase::_initData();
    for (u32 changed : {2004, 2010, 4294})
        Listen(changed, &NewHelicopterPlanFrame::Refresh);  // his diamonds, power or plans
    m_plan = 0;
    Refresh();
}

void NewHelicopterPlanFrame::Refresh() {
    const Player_UpgradePlan* offers = Player_UpgradePlan::m_pThis;
    if (!IsShow()) return;
    if (!offers->IsShowUpgrade()) return Close(false);
    Get<D_Canvas>("#Tabs")->ForEach("T_%d", 1, LastPlan, [&](D_Canvas& tab, int n) {
        const size_t plan = size_t(n - 1);
        tab.setVisible(offers->IsOffered(plan));
        if (offers->IsOffered(plan)) tab.TextId("CanvasTabTitle.Label", StaticDB::GetUpgradeInfos()[plan].Text);
    });
    while (!offers->IsOffered(size_t(m_plan))) m_plan = (m_plan + 1) % LastPlan;
    _selTab(m_plan);
}

void NewHelicopterPlanFrame::_selTab(int plan) {
    m_plan = plan;
    const T_UpgradeInfo& info = _plan();
    Get<D_Canvas>("#Tabs")->ForEach("T_%d", 1, LastPlan, [&](D_Canvas& tab, int n) {
        tab.Visible({{"ImageSelected", n - 1 == plan}, {"ImageNormal", n - 1 != plan}});
    });
    TextId("TitleLabel", info.Text);
    std::vector<const T_UpgradeType*> sections;
    for (const T_UpgradeType& section : info.types) sections.push_back(&section);
    m_sections.BindItemDatas(sections);
    Visible({{"#Buy.Icon", info.Price > 0}, {"#Buy.Label", info.Price > 0}, {"#Buy.Free", !info.Price}});
    Price("#Buy.Label", info.Price, GetMainPlayer()->GetDiamond());
}

void NewHelicopterPlanFrame::_fillSection(D_Canvas& cell, const T_UpgradeType* section) {
    const T_NobilityInfo* rank =
        section->TypeID == Upgrade_Nobility ? StaticDB::GetNobilityInfo(section->node.id) : nullptr;
    cell.TextId("T_1", section->Text1);
    cell.TextId("Txt", section->Text2);
    cell.Image("Img", rank ? rank->Icon : section->Icon);
    cell.Visible("View", section->HasEntries());
    cell.Click("View", [this, section] { NewHelicopterPlanPreviewFrame::m_pThis->Show(_plan(), section->TypeID); });
}

void NewHelicopterPlanFrame::_buy() {
    constexpr int Strong = 1734, NoRoom = 47006, NoPlaces = 34617, Question = 1728;
    const T_UpgradeInfo& plan = _plan();
    Player* player = GetMainPlayer();
    if (player->GetDiamond() < plan.Price) return AlertFrame::m_pThis->Show(Alert_NoDiamond, true);
    if (Refuse(player->GetBattlePower() >= u32(plan.PowerMiss), Strong)) return;
    if (!Player_Email::m_pThis->ChecktGoodsEmailCount(plan.Mail, NoRoom)) return;
    const int lockable = StaticDB::GetHeroSettings().MaxChargeHeroNum - int(player->GetUnlockedHeroGridNum());
    const int places = int(player->GetEmptyHeroGridNum()) + std::clamp(lockable, 0, plan.HeroSpace);
    if (Refuse(places < plan.HeroLimit, NoPlaces)) return;
    if (plan.Type == LastPlan)
        return PayAlertFrame::m_pThis->DoPay(Pay_Diamond, plan.Price, PayAlert_BuyUpgradePlan, {plan.Type});
    AlertSimpleFrame::m_pThis->Show(Notice, Question, [type = plan.Type] { RequestUpgradeStart(type); });
}

static const PayTypes s_payments({{PayAlert_BuyUpgradePlan,
                                   {.parameters = 1, .pay = [](auto& order) { RequestUpgradeStart(order[0]); }}}});
