/*
 * Lists the personal task rewards, with the player's tasks of today measured against the count
 * that each one asks for. The rows hold pointers to table entries, while the progress is read from
 * the player's record whenever a row is filled.
 */
#include "Classes/UI/Alliance/ConsortiaNewTechRewardFrame.h"

#include "Classes/DBC/StaticDB_GuildTask.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "uitoolkit/CanvasesIn.h"
#include "uitoolkit/D_ProgressEx.h"

void ConsortiaNewTechRewardFrame::_initUI() { m_rewards.Bind(this, "#ListBox", &ConsortiaNewTechRewardFrame::_fill); }

void ConsortiaNewTechRewardFrame::_initData() {
    std::vector<Reward> rewards;
    for (const T_ConsortiaTaskReward& reward : StaticDB::GetConsortiaTaskPersonRewards()) rewards.push_back(&reward);
    m_rewards.BindItemDatas(rewards);
}

void ConsortiaNewTechRewardFrame::_fill(D_Canvas& cell, Reward reward) {
    constexpr int AfterTasks = 116762;
    // Capped at the reward's count: 8 tasks against a count of 5 show 5/5 and a full bar. The test
    // for a reached reward below therefore holds exactly when the two are equal.
    const int done = std::min<int>(GetMainPlayer()->GetConsortiaMySelf()->tech.tasksToday, reward->count);
    cell.TextId("Label", AfterTasks, reward->count);
    cell.Text("LabelNum", "%d/%d", done, reward->count);
    auto* bar = cell.Get<D_ProgressEx>("Progress");
    bar->SetMaximum(reward->count);
    bar->SetContentValue(done);
    size_t i = 0;
    for (D_Canvas* slot : CanvasesIn(cell.Get<D_Canvas>("CanvasItems"))) {
        slot->setVisible(i < reward->rewards.size());
        if (i < reward->rewards.size())
            slot->Get<D_ItemNewCanvas>("ItemNewCanvas")->SetTypeResInfoBig(reward->rewards[i]);
        slot->Visible("Image", done >= reward->count);
        ++i;
    }
}
