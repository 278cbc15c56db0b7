#include "Classes/UI/Task/RewardAllFrame.h"

#include "Classes/DBC/StaticDB_RewardTask.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Tools/AddReward.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Task/BountyRewards.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "uitoolkit/D_Canvas.h"

constexpr int Places = 10;

void RewardAllFrame::_initUI() {
    Click("CanvasFrame.ExitBtn", [this] {
        Close(false);
        TaskCollectionFrame::m_pThis->RefreshCollection(TaskPage_Bounties);
    });
    HideLeftovers({"CanvasFrame.BoxCa", "ItemInfoAlert"});
}

void RewardAllFrame::_setText() {
    TextId("CanvasFrame.ExitBtn.Label", 1);
    if (!m_readingSide.IsNew()) return;
    m_places.clear();
    ForEach("CanvasFrame.AllItem.CanvasItem_%d", 1, Places,
            [this](D_Canvas& place, int) { m_places.push_back(place.getPosition()); });
}

// Up to three rewards stand in a row between the two of the layout, up to six in rows of three. Each place lies halfway
// between two of the layout's, counted from 0.
void RewardAllFrame::_arrange(size_t count) {
    using Between = std::pair<size_t, size_t>;
    static const std::vector<Between> Rows[] = {{}, {{0, 9}}, {{1, 6}, {3, 8}}, {{0, 6}, {2, 7}, {3, 9}}},
                                      OfThree = {{0, 1}, {2, 2}, {3, 4}, {5, 6}, {7, 7}, {8, 9}};
    ForEach("CanvasFrame.AllItem.CanvasItem_%d", 1, Places, [&](D_Canvas& place, int n) {
        const size_t i = size_t(n) - 1;
        const std::vector<Between>& few = count < std::size(Rows) ? Rows[count] : OfThree;
        const Between between = count <= OfThree.size() && i < few.size() ? few[i] : Between{i, i};
        place.setPosition((m_places[between.first] + m_places[between.second]) * 0.5f);
    });
}

void RewardAllFrame::RefreshGetAllReward(const std::vector<u16>& tasks) {
    constexpr u16 Chime = 1042;
    std::vector<TypeResInfoBig> sums;
    for (u16 task : tasks) {
        const T_RewardTaskInfo* info = StaticDB::GetRewardTaskInfo(task);
        if (!info) continue;
        for (const TypeResInfoBig& reward : RewardsOf(*info)) AddReward(sums, reward);
    }
    if (!IsShow()) {
        FrameManager::m_pThis->PopToMain();
        if (StepManager::m_pThis->IsGuide()) StepManager::m_pThis->Pause();
        Show();
    }
    Rewards("CanvasFrame.AllItem.CanvasItem_%d", sums);
    ForEach("CanvasFrame.AllItem.CanvasItem_%d", 1, Places, [](D_Canvas& place, int) {
        place.HideLeftovers({"EggCanvs", "ResCanvs", "ItemCanvs", "Ex"});
    });
    Visible("CanvasFrame.ExitBtn");
    _arrange(sums.size());
    AudioManager::m_pThis->PlayEffect(Chime);
}
