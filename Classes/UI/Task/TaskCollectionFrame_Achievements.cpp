// The page of achievements: categories with their steps, and chests for all achievements together.
#include <numeric>

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Task.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Task/Player_Achievements.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/NetCenter/AchievementHandler.h"
#include "Classes/UI/Reward/GainRewardPopFrame.h"
#include "Classes/UI/Task/ClaimRewards.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "uitoolkit/D_ProgressEx.h"

static const AchievementTask* stateOf(const ExtendTaskInfo* info) {
    return Player_Achievements::m_pThis->GetAchievementTask(info->KindID);
}

static bool isBoxOpened(int box) { return Player_Achievements::m_pThis->GetAcBoxGainStatus() >> ((box - 1) % 32) & 1; }

void TaskCollectionFrame::Refresh() {
    if (!IsShow() || m_page != TaskPage_Achievements) return;
    _initTitleInfo();
    _selType(m_category, false);
    _refreshTip();
    _initAchievementProgressPanel();
    if (m_claimedBox && isBoxOpened(m_claimedBox)) {
        m_claimedBox = 0;
        ShowMsg(Phrase::AlreadyCollected);
    }
}

void TaskCollectionFrame::_initTitleInfo() {
    auto* categories = Get<D_Canvas>("MainCanvas.BottomCanvas_1");
    for (D_Control* tab : categories->GetControls()) {
        if (!tab->isVisible()) continue;
        const auto list = StaticDB::GetExtendTaskInfoList(tab->getTag());
        static_cast<D_Canvas*>(tab)->Visible("ImgNew", std::ranges::any_of(list, [](const ExtendTaskInfo* info) {
                                                 const AchievementTask* task = stateOf(info);
                                                 return task && task->IsClaimable();
                                             }));
    }
    SetTitle(GetTextInfo(34009));
}

void TaskCollectionFrame::_selType(int category, bool rebuild) {
    m_category = category;
    _initTaskInfoListBox(category, rebuild);
    for (D_Control* tab : Get<D_Canvas>("MainCanvas.BottomCanvas_1")->GetControls()) {
        const bool isSelected = tab->getTag() == category;
        static_cast<D_Canvas*>(tab)->Visible({{"ImageSelected", isSelected}, {"ImageNormal", !isSelected}});
    }
}

// Achievements whose reward can be claimed come first, then open ones, then finished ones.
static bool SortTaskInfoCompleted(const ExtendTaskInfo* a, const ExtendTaskInfo* b) {
    const auto rank = [](const AchievementTask* task) { return task->IsClaimable() ? 0 : task->done ? 2 : 1; };
    const AchievementTask *first = stateOf(a), *second = stateOf(b);
    return std::pair(rank(first), first->id) < std::pair(rank(second), second->id);
}

void TaskCollectionFrame::_initTaskInfoListBox(int category, bool rebuild) {
    auto list = StaticDB::GetExtendTaskInfoList(category);
    std::erase_if(list, [](const ExtendTaskInfo* info) {
        const AchievementTask* task = stateOf(info);
        return info->Hide || !task || !StaticDB::GetTaskLevelInfo(u16(info->KindID), task->level + 1);
    });
    std::ranges::stable_sort(list, SortTaskInfoCompleted);
    m_achievements.BindItemDatas(std::move(list), !rebuild);
}

void TaskCollectionFrame::_fillAchievement(D_Canvas& cell, const ExtendTaskInfo* info, int row) {
    const AchievementTask* state = stateOf(info);
    const TaskLevelInfo* next = state ? StaticDB::GetTaskLevelInfo(u16(info->KindID), state->level + 1) : nullptr;
    if (!next) return;
    const AchievementTask& task = *state;
    const TaskLevelInfo& level = *next;
    constexpr std::array WithoutStars{29, 30, 55, 56, 75};
    const int stars = task.level + (task.done && task.taken);
    const bool hasStars = !std::ranges::count(WithoutStars, info->KindID);

    cell.Image("IconImg", info->ImageIcon);
    cell.TextId("LabelComment", level.TextId);
    cell.ForEach("Star_%d", 1, 3, [=](D_Canvas& star, int n) {
        star.setVisible(hasStars);
        star.SetGray(stars < n);
    });
    const int goal = std::max(level.BuildLevel >= 1 ? level.BuildLevel : level.Num, 1);
    const Building* best =
        level.BuildLevel >= 1 ? GetMainPlayer()->GetBuildingByBaseIdMaxLvl(u16(level.BuildID)) : nullptr;
    const int reached = task.IsClaimable()      ? goal
                        : level.BuildLevel >= 1 ? (best ? best->level : 0)
                                                : int(std::min(u32(task.progress), u32(goal)));
    if (auto* bar = cell.Get<D_ProgressEx>("CompletedProgressEx")) {
        bar->SetMaximum(goal);
        bar->SetContentValue(std::min(reached, goal));
    }
    cell.Text("CompletedLabel", "%d/%d", std::min(reached, goal), goal);

    const bool isFinished = stars == int(info->levels.size());
    cell.Visible({{"RewardCanvs", !isFinished}, {"CanvasItems", !isFinished}, {"ImgDone", isFinished}});
    cell.Rewards("CanvasItems", level.GetRewards(), {.gap = 6});
    cell.TextId("RewardCanvs.Label", Phrase::Claim);
    cell.Enable("RewardCanvs", task.IsClaimable());
    cell.Click(
        "RewardCanvs", [this, info, row] { _receiverClick(info, row); }, Audio_None);
}

void TaskCollectionFrame::_receiverClick(const ExtendTaskInfo* info, int row) {
    constexpr int Achieved = 11;
    AudioManager::m_pThis->PlayEffect(Achieved);
    const AchievementTask* task = stateOf(info);
    const TaskLevelInfo* level = task ? StaticDB::GetTaskLevelInfo(u16(info->KindID), task->level + 1) : nullptr;
    if (!level || !task->IsClaimable()) return;
    if (ClaimRewards(level->GetRewards(), this,
                     [id = info->KindID] { Player_Achievements::m_pThis->GainAchievementAward(id, 0); }))
        PlayRewardFlyEffect(*m_achievements.GetListBox(), row);
}

// ---- chests along a bar, each at its own goal

void TaskCollectionFrame::_initAchievementProgressPanel() {
    const ExtendTaskInfo* boxes = StaticDB::GetTaskInfo(Achievement_Boxes);
    const AchievementTask* task = boxes ? stateOf(boxes) : nullptr;
    if (!task || boxes->levels.empty()) return;
    Text("MainCanvas.BottomCanvas_Achievement.LabelAchievementCount", "%d", task->progress);
    std::vector<int> chests(boxes->levels.size());
    std::iota(chests.begin(), chests.end(), 1);
    const auto next = std::ranges::find_if_not(chests, isBoxOpened);
    const int place = int(next - chests.begin());
    m_chests.BindItemDatas(std::move(chests));
    m_chests.GetListBox()->AdjustViewAtIndex(std::min(place, m_chests.Count() - 1));
}

void TaskCollectionFrame::_fillChest(D_Canvas& cell, int box) {
    const auto& levels = StaticDB::GetTaskInfo(Achievement_Boxes)->levels;
    const int progress = stateOf(StaticDB::GetTaskInfo(Achievement_Boxes))->progress;
    const int goal = levels[size_t(box) - 1].Num, before = box > 1 ? levels[size_t(box) - 2].Num : 0;
    const int way = std::max(goal - before, 1);
    auto* bar = cell.Get<D_ProgressEx>("Bar");
    bar->SetMaximum(way);
    bar->SetContentValue(std::clamp(progress - before, 0, way));

    auto* chest = cell.Get<D_Canvas>("Chest");
    const bool isOpened = isBoxOpened(box);
    chest->Visible({{"ImgNotOpen", !isOpened}, {"ImgOpen", isOpened}});
    chest->Text("LabelTargetNum", "%d", goal);
    constexpr u16 Glow = 310;
    chest->ResetEffectTags(!isOpened && progress >= goal ? std::vector{Glow} : std::vector<u16>{});
}

void TaskCollectionFrame::_onClickAchievementBox(int box) {
    const AchievementTask* task = Player_Achievements::m_pThis->GetAchievementTask(Achievement_Boxes);
    const TaskLevelInfo* level = StaticDB::GetTaskLevelInfo(Achievement_Boxes, u8(box));
    if (!task || !level) return;
    if (isBoxOpened(box) || task->progress < level->Num) {
        GainRewardPopFrame::m_pThis->Show(level->GetRewards());
        return GainRewardPopFrame::m_pThis->setTitleText(Phrase::Rewards);
    }
    ClaimRewards(level->GetRewards(), this, [this, box] {
        m_claimedBox = box;
        Player_Achievements::m_pThis->GainAchievementAward(Achievement_Boxes, box);
    });
}
