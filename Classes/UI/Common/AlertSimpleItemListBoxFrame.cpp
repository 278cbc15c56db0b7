/*
 * Shows the possible rewards of a draw with each one's chance in percent. BindItemDatas adds up
 * the weights and hands the rewards to the list; _fill then turns a single weight into a share of
 * m_total.
 */
#include "Classes/UI/Common/AlertSimpleItemListBoxFrame.h"

#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"

void AlertSimpleItemListBoxFrame::_initUI() { m_list.Bind(this, "#ListBoxItems", &AlertSimpleItemListBoxFrame::_fill); }

// Filling the screen drops the callback, so BindItemDatas has to come after the show.
void AlertSimpleItemListBoxFrame::_initData() { m_fill = {}; }

void AlertSimpleItemListBoxFrame::BindItemDatas(Rewards& rewards, bool owns, Fill fill) {
    m_total = 0;
    for (const TypeResInfoBig_P* reward : rewards) m_total += reward->weight;
    // _fill reads m_total and m_fill, so both are set before the list gets its rewards.
    m_fill = std::move(fill);
    m_list.BindItemDatas(rewards);
    if (std::exchange(m_owns, owns)) rewards.clear();  // the dialog owned the old rewards, so they are deleted
    if (owns)
        m_list.BindDeleteDatasCallback();
    else
        m_list.OnRelease({});
}

void AlertSimpleItemListBoxFrame::_fill(D_Canvas& cell, const TypeResInfoBig_P* reward, int index) {
    if (auto* item = cell.Get<D_ItemNewCanvas>("ItemNewCanvas")) item->SetTypeResInfoBig(*reward);
    // Weights 1 and 3 give a total of 4, so the first cell shows 25.00%. A total of 0 shows 0.00%
    // instead of dividing.
    cell.Text("Label", "%.2f%%", m_total ? reward->weight / m_total * 100 : 0);
    if (m_fill) m_fill(cell, *reward, index);
}
