/*
 * Lists the race's tasks with their rewards and state. _initData and Refresh both rebuild the rows
 * through _refresh, and Refresh keeps the scroll position as well. A claim stores its task in
 * m_claimed and sends the request; PlayGetReward later finds the row by its tag, plays an effect
 * there and refreshes the list after a short pause.
 */
#include "Classes/UI/TopRace/TopTaskFrame.h"

#include "Classes/DBC/StaticDB_BattlePass.h"
#include "Classes/Logic/Arena/Player_TopRace.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "engine/Action.h"
#include "uitoolkit/D_ListBox.h"

constexpr const char* List = "CanvasMain.ListView";

void TopTaskFrame::_initData() { _refresh(); }

void TopTaskFrame::_refresh() {
    constexpr int Items = 6;
    if (!IsShow()) return;
    auto* list = Get<D_ListBox>(List);
    list->RemoveAll();
    for (const TopRaceTask& task : Player_TopRace::m_pThis->GetTasks()) {
        const T_BattlePassTask* info = StaticDB::GetTopCompetTaskById(task.id);
        // A task that the static data doesn't know gets no row.
        if (!info) continue;
        D_Canvas* row = list->Append();
        row->setTag(task.id);
        row->TextId("Label", info->TextId, info->Point);
        for (int i = 0; i < Items; ++i) {
            auto* cell = row->Get<D_ItemNewCanvas>(FormatText("Item%d", {i}));
            const bool isUsed = size_t(i) < info->Reward1.size();
            cell->setVisible(isUsed);
            if (!isUsed) continue;
            cell->SetTypeResInfoBig(info->Reward1[size_t(i)]);
            cell->SetClickEnabled(true);
        }
        row->Visible(
            {{"BtnGet", task.IsClaimable()}, {"BtnGo", !task.done && !task.claimed}, {"ImageOk", task.claimed}});
        row->Click("BtnGet", [this, id = int(task.id)] { RequestGetTopTaskReward(m_claimed = id); });
        row->Click("BtnGo", [this] { Close(true); });
    }
}

void TopTaskFrame::Refresh() {
    auto* list = Get<D_ListBox>(List);
    // Read before _refresh, which empties the list, and put back once the new rows are there.
    const engine::Point offset = list->GetViewOffset();
    _refresh();
    list->AdjustViewOffset(offset);
}

void TopTaskFrame::PlayGetReward() {
    constexpr int Claimed = 443;
    constexpr float Pause = 0.3f;
    if (!IsShow()) return;
    auto* list = Get<D_ListBox>(List);
    for (int i = 0; i < list->Count(); ++i) {
        D_Canvas* row = list->Data(i);
        if (row->getTag() != m_claimed) continue;
        _playUIEffect(Claimed, row);
        // A refresh still waiting on this row is dropped, so a second call within 0.3 seconds
        // starts the wait again instead of rebuilding the list twice.
        row->stopAllActions();
        row->runAction(engine::act::sequence({engine::act::delay(Pause), engine::act::call([this] { Refresh(); })}));
        return;
    }
}
