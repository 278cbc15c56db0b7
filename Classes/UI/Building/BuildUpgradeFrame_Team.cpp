// Buildings of the base in the Night Watch, which cost honour, too.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_TeamDefend.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/TeamDefendHandler.h"
#include "Classes/UI/Building/BuildUpgradeAddTimeFrame.h"
#include "Classes/UI/Building/BuildUpgradeFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/D_Canvas.h"

namespace {

// One price of the next level: the cell under CostCanvas that shows it, its resource type, the
// amount asked and what the player holds.
struct Cost {
    const char* cell;
    int type, amount, held;
};

// Reads the holdings anew at each call, so the window and the check before the request use the
// same three prices, each with the balance of that moment.
std::array<Cost, 3> costsOf(const T_TeamDefendBuildingLvlUp& level) {
    const PlayerBase& player = *GetMainPlayer();
    return {{{"MoneyCanvas", ResourceType::Money, level.gold, player.GetMoney()},
             {"CrystalCanvas", ResourceType::Crystal, level.crystal, player.GetCrystal()},
             {"HonorCanvas", ResourceType::Honour, level.honor, player.GetHonorPoint()}}};
}

// A price of 0 counts as covered by an empty balance, as 0 >= 0, so resources that a level doesn't
// ask for need no case of their own.
bool isCovered(const Cost& cost) { return cost.held >= cost.amount; }

}  // namespace

// Swaps the usual upgrade panel for the team's one, but only in the state State_TeamDefendGuard.
// The row for the next level is null if there is none, and then neither prices nor the upgrade
// button appear.
void BuildUpgradeFrame::_showTeamUpgrade() {
    if (GameLogic::m_pThis->GetState() != State_TeamDefendGuard) return;
    auto& panel = *Get<D_Canvas>("CanvasMain.CanvasDefen");
    const auto* level = StaticDB::GetTeamDefendBuildingLvlUp(m_building->baseId, m_building->level + 1);
    const bool isBusy = m_building->spareTime > 0;
    Visible("CanvasMain.CanvasUp", false);
    panel.setVisible(true);
    panel.Text("CanvasLv.LabelLv1", "Lv %d", m_building->level);
    panel.Text("CanvasLv.LabelLv2", "Lv %d", m_building->level + 1);
    // Work in progress shows the tip and the speed-up part. An idle building with a next level
    // shows prices and button. An idle one without a next level shows none of the four.
    panel.Visible({{"LabelTip", isBusy},
                   {"CostCanvas", !isBusy && level},
                   {"CanvasUp", !isBusy && level},
                   {"CanvasSpeed", isBusy}});
    if (isBusy) {
        const int price = my<Player_Wealth>()->BuildingTimeExchange(m_building);
        // A price of 0 hides the priced button and shows the tip in its place.
        panel.Visible({{"CanvasSpeed.Canvas", price != 0}, {"CanvasSpeed.LabelTip", price == 0}});
        panel.Text("CanvasSpeed.Canvas.Label", "%d", price);
    } else if (level) {
        for (const Cost& cost : costsOf(*level)) {
            auto* cell = panel.Get<D_ItemNewCanvas>(std::string("CostCanvas.") + cost.cell);
            if (!cell) continue;
            cell->setVisible(cost.amount > 0);
            cell->SetRes(cost.type, {.count = cost.amount, .ownedCount = cost.held});
        }
    }
    constexpr float Gap = 30;
    // Comes last, once the loop has settled which price cells are visible.
    CentreRow(panel.Get<D_Canvas>("CostCanvas"), Gap);
}

void BuildUpgradeFrame::_upgradeForTeam() {
    constexpr int OtherIsUpgraded = 34451, TooLittle = 34456;
    constexpr E_PayAlertType TeamBuilding{111};
    // Another building under upgrade stops this one; the same building passes, as the ids are
    // compared.
    const Building* upgraded = TeamDefendFrame::m_pThis->GetUpgradeBuilding();
    if (upgraded && upgraded->baseId != m_building->baseId)
        return MsgInfoFrame::m_pThis->ShowMsg(GetTextInfo(OtherIsUpgraded));
    const auto* level = StaticDB::GetTeamDefendBuildingLvlUp(m_building->baseId, m_building->level + 1);
    if (level && std::ranges::all_of(costsOf(*level), isCovered)) {
        RequestTeamDefendBuildingLevelUp(m_building->baseId, 0);
        return _closeAtLastLevel();
    }
    // Holds the full price of each resource, not the shortfall: with 300 of 500 coins held, the
    // entry still says 500.
    std::vector<Player_Res::ResItem> missing;
    if (level)
        for (const Cost& cost : costsOf(*level)) missing.push_back({cost.type, cost.amount});
    if (level && Player_Res::AlertSupplyWithItemToType(missing, TeamBuilding, {m_building->baseId})) return;
    MsgInfoFrame::m_pThis->ShowMsg(GetTextInfo(TooLittle));
}

// While m_bPayConfirm is set, the payment window asks first. Otherwise the request goes out at
// once if the credit suffices; if it doesn't, the early return keeps this window open.
void BuildUpgradeFrame::_speedUpForTeam() {
    const int price = my<Player_Wealth>()->BuildingTimeExchange(m_building);
    if (BuildUpgradeAddTimeFrame::m_bPayConfirm)
        PayAlertFrame::m_pThis->DoPay(Pay_Credit, price, PayAlert_SpeedUpBuilding, {m_building->id});
    else if (HasCredit(price))
        RequestTeamDefendBuildingLevelUpSpeedUp();
    else
        return;
    _closeAtLastLevel();
}

void BuildUpgradeFrame::_closeAtLastLevel() {
    // With a LevelCount of 10, level 9 closes the window, as 9 + 1 >= 10, while level 8 leaves it
    // open for the next upgrade.
    if (m_building->level + 1 >= m_info->LevelCount()) Close(true);
}
