/*
 * Fills a list with rewards, sets the side from which it begins and makes its cells explain
 * themselves when tapped. ShowRewardList does all three in turn, and the two helpers also serve
 * lists that were filled elsewhere.
 */
#include "Classes/UI/Common/RewardList.h"

#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/RowCells.h"

void TurnList(D_ListBox& list) {
    constexpr int Aside = 60;  // the measure of mirrored layouts, too
    const float left = list.getPositionX(), right = float(list.GetCanvas()->_width() - list._width()) - left;
    // A list 400 wide at 100 in a canvas of 640 leaves 140 on the right. The margins differ by 40,
    // so with a tolerance of 60 it counts as centred.
    const bool isTurned = IsArial() && std::abs(right - left) <= float(GetFixedPos(Aside));
    const D_TableViewHFillOrder order = isTurned ? Fill_FromRight : Fill_FromLeft;
    auto* rows = list.GetTableView();
    if (rows->GetTableViewHFillOrder() != order) rows->SetTableViewHFillOrder(order);  // which scrolls to the start
}

void ShowRewardList(BaseFrame& screen, const std::string& list, const std::vector<TypeResInfoBig>& rewards) {
    auto* rows = screen.Get<D_ListBox>(list);
    TurnList(*rows);
    rows->setVisible(!rewards.empty());
    screen.Rewards(list, rewards);
    // Only after filling, since it goes through the rows and visible cells that exist by then.
    ExplainRewards(*rows);
}

void ExplainRewards(D_ListBox& list) {
    for (int row = 0; row < list.Count(); ++row)
        for (D_Canvas* cell : CellsOf(list.Data(row)))
            if (cell->isVisible()) ItemIn(*cell, true).SetClickEnabled(true);
}
