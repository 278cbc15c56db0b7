/*
 * Ranks members in a paged list and, beside it, shows how the alliance's total stands against the
 * weekly rewards. The summary is first drawn with a total of 0, then again with the own second
 * value of each page that the board delivers. Closing the form clears the board after the base
 * class has closed.
 */
#include "Classes/UI/Alliance/ConsortiaNewTaskRankFrame.h"

#include "Classes/DBC/StaticDB_GuildTask.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"

void ConsortiaNewTaskRankFrame::_initUI() {
    Click("CanvasMain.CanvasReward.ImageBox", [] {
        const auto& rewards = StaticDB::GetConsortiaTaskWeekRewards();
        if (!rewards.empty()) ItemInfoPopFrame::m_pThis->Show(rewards.front().rewards, ItemInfoPop_Item, 0);
    });
    m_board.Bind(this, {.list = "#ListBox", .loading = "#LabelLoading", .empty = "#CanvasEmpty", .rank = "Label"},
                 &ConsortiaNewTaskRankFrame::_fill);
    m_board.OnPage([this](const auto& page) { _refresh(u32(page.ownSecondValue)); });
}

void ConsortiaNewTaskRankFrame::_initData() {
    constexpr int TasksOfAlliance = 30;
    _refresh(0);
    m_board.Open(TasksOfAlliance);
}

void ConsortiaNewTaskRankFrame::_doClose() {
    FormBase2::_doClose();
    m_board.Clear();
}

void ConsortiaNewTaskRankFrame::_refresh(u32 total) {
    constexpr int ThisWeek = 116770, UntilNext = 116771, AllReached = 116772;
    const auto& rewards = StaticDB::GetConsortiaTaskWeekRewards();
    // Takes the first reward whose count exceeds the total, so the table has to be in ascending
    // order. With counts 10, 20, 30 and a total of 20, the hint asks for 10 more and LabelNum
    // shows 2 rewards reached.
    const auto next = std::ranges::find_if(rewards, [&](const auto& reward) { return u32(reward.count) > total; });
    TextId("CanvasMain.CanvasReward.LabelTotal", ThisWeek, total);
    if (next == rewards.end())
        TextId("CanvasMain.CanvasReward.LabelHint", AllReached);
    else
        TextId("CanvasMain.CanvasReward.LabelHint", UntilNext, u32(next->count) - total);
    Text("CanvasMain.CanvasReward.LabelNum", "%d", next - rewards.begin());
}

void ConsortiaNewTaskRankFrame::_fill(D_Canvas& cell, const Ranked& member) {
    cell.Text("LabelNum", "%d", int(member.secondValue));
}
