// The payments in modes where players fight side by side.
#include "Classes/Net/NetCenter/TeamDefendHandler.h"
#include "Classes/UI/Coop/MultiPveReportFrame.h"
#include "Classes/UI/Payment/PayType.h"

static const PayTypes s_payments({
    {PayAlert_TurnCard, {.pay = [](auto&) { MultiPveReportFrame::m_pThis->DoGetCard(); }, .showsCaller = true}},
    {PayAlert_UpgradeTeamBuilding,
     {.pay = [](auto& order) { RequestTeamDefendBuildingLevelUp(order[0], 1); }, .showsCaller = true}},
});
