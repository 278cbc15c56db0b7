// The page of achievements: categories with their steps, and chests for all achievements together.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Task.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Task/Player_Achievements.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/AchievementHandler.h"
#include "Classes/UI/Common/PlainReward.h"
#include "Classes/UI/Common/TabPictures.h"
#include "Classes/UI/Reward/GainRewardPopFrame.h"
#include "Classes/UI/Task/ClaimRewards.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ProgressEx.h"

// The result is null for an achievement without a record, so callers must check it or, like the
// sorting, work on a list that was filtered before.
static const AchievementTask* stateOf(const ExtendTaskInfo* info) {
    return Player_Achievements::m_pThis->GetAchievementTask(info->KindID);
}

static bool hasTooMuchMerit(const TaskLevelInfo& level) {
    constexpr int Merit = 6, PaysMerit = 8, TooMuch = 34930;
    // Only levels that pay merit can be refused; other rewards pass whatever the player holds.
    // Callers stop the claim when this returns true.
    const bool pays = level.RewardType == PaysMerit && level.Exploit > 0;
    return Refuse(pays && IsPlayerResFull(Merit, u32(level.Exploit)), TooMuch);
}

// Chests count from 1 and bits from 0, so chest 3 is bit 2.
static bool isBoxOpened(int box) { return Player_Achievements::m_pThis->GetAcBoxGainStatus() >> ((box - 1) % 32) & 1; }

void TaskCollectionFrame::Refresh() {
    // The player's data may call this at any time; it has an effect only while the page is in
    // view.
    if (!IsShow() || m_page != TaskPage_Achievements) return;
    _initTitleInfo();
    _selType(m_category, false);
    _refreshTip();
    _initAchievementProgressPanel();
    // The claim only remembers its chest. The message waits until the status shows that chest as
    // opened, and clearing the field keeps later refreshes from repeating it.
    if (m_claimedBox && isBoxOpened(m_claimedBox)) {
        m_claimedBox = 0;
        ShowMsg(Phrase::AlreadyCollected);
    }
}

void TaskCollectionFrame::_forEachCategory(const std::function<void(D_Canvas& tab, int place)>& fill) {
    constexpr int Last = 4;
    ForEach("MainCanvas.BottomCanvas_1.ItemCanvas_%d", 0, Last, fill);
}

void TaskCollectionFrame::_initTitleInfo() {
    _forEachCategory([](D_Canvas& tab, int) {
        tab.Visible("ImgNew", std::ranges::any_of(StaticDB::GetExtendTaskInfoList(tab.getTag()), [](const auto* info) {
                        const AchievementTask* task = stateOf(info);
                        return task && task->IsClaimable();
                    }));
    });
    SetTitle(GetTextInfo(34009));
}

void TaskCollectionFrame::_selType(int category, bool rebuild) {
    m_category = category;
    _initTaskInfoListBox(category, rebuild);
    _forEachCategory([=](D_Canvas& tab, int) { BrownTabs(&tab, tab.getTag() == category); });
}

// Achievements whose reward can be claimed come first, then open ones, then finished ones.
static bool SortTaskInfoCompleted(const ExtendTaskInfo* a, const ExtendTaskInfo* b) {
    // Claimable is tested before done, so a finished step whose reward still waits ranks first and
    // not last.
    const auto rank = [](const AchievementTask* task) { return task->IsClaimable() ? 0 : task->done ? 2 : 1; };
    const AchievementTask *first = stateOf(a), *second = stateOf(b);
    // Within a rank the id decides, which keeps the order the same from one refresh to the next.
    return std::pair(rank(first), first->id) < std::pair(rank(second), second->id);
}

void TaskCollectionFrame::_initTaskInfoListBox(int category, bool rebuild) {
    auto list = StaticDB::GetExtendTaskInfoList(category);
    // This has to come before the sorting, which reads the records without a check. It drops
    // hidden achievements, those without a record and those whose next level isn't in the tables.
    std::erase_if(list, [](const ExtendTaskInfo* info) {
        const AchievementTask* task = stateOf(info);
        return info->Hide || !task || !StaticDB::GetTaskLevelInfo(u16(info->KindID), task->level + 1);
    });
    std::ranges::stable_sort(list, SortTaskInfoCompleted);
    m_achievements.BindItemDatas(std::move(list), !rebuild);
}

// The button shows its first reward.
static void showRewards(D_Canvas& right, const std::vector<TypeResInfoBig>& rewards) {
    right.Visible("RewardCanvs.LabelText", rewards.empty());
    // Without rewards, null is passed and the label shown above takes the place of the picture.
    ShowPlainReward(right, "RewardCanvs.RewardImg", "RewardCanvs.NumLabel", rewards.empty() ? nullptr : &rewards[0]);
}

void TaskCollectionFrame::_fillAchievement(D_Canvas& cell, const ExtendTaskInfo* info, int row) {
    const AchievementTask* state = stateOf(info);
    const TaskLevelInfo* next = state ? StaticDB::GetTaskLevelInfo(u16(info->KindID), state->level + 1) : nullptr;
    if (!next) return;
    const AchievementTask& task = *state;
    const TaskLevelInfo& level = *next;
    constexpr std::array WithoutStars{29, 30, 55, 56, 75};
    // The last step shows in done and taken, not in level: level 2 with both set gives 3 stars.
    // With three steps in all, that is also what isFinished below goes by.
    const int stars = task.level + (task.done && task.taken);
    const bool hasStars = !std::ranges::count(WithoutStars, info->KindID);

    cell.Image("LeftCanvs.IconImg", info->ImageIcon);
    cell.TextId("MidCanvs.LabelComment", level.TextId);
    for (int n = 1; n <= 3; ++n) {
        const std::string star = FormatText("LeftCanvs.ImgStar_%d", {n});
        cell.Visible(star, hasStars);
        cell.Grey(star, stars < n);
    }
    // A step about a building aims at its level, any other at Num. The minimum of 1 keeps the
    // bar's maximum above 0.
    const int goal = std::max(level.BuildLevel >= 1 ? level.BuildLevel : level.Num, 1);
    const Building* best =
        level.BuildLevel >= 1 ? GetMainPlayer()->GetBuildingByBaseIdMaxLvl(u16(level.BuildID)) : nullptr;
    // A claimable step always shows a full bar. For a building the highest one counts, or 0 if the
    // player has none: a goal of 5 with a best level of 3 shows 3/5.
    const int reached = task.IsClaimable()      ? goal
                        : level.BuildLevel >= 1 ? (best ? best->level : 0)
                                                : int(std::min(u32(task.progress), u32(goal)));
    auto* bar = cell.Get<D_ProgressEx>("MidCanvs.CompletedProgressEx");
    bar->SetMaximum(goal);
    // A building can be past the goal, so level 9 for a goal of 5 is shown as 5/5.
    bar->SetContentValue(std::min(reached, goal));
    cell.Text("MidCanvs.CompletedLabel", "%d/%d", std::min(reached, goal), goal);

    const bool isFinished = stars == int(info->levels.size());
    cell.Visible("RightCanvs", !isFinished);
    if (D_Control* tick = cell.GetControl("ImgDone")) tick->setVisible(isFinished);
    auto& right = *cell.Get<D_Canvas>("RightCanvs");
    showRewards(right, level.GetRewards());
    right.TextId("RewardCanvs.LabelText", Phrase::Claim);
    // Touch and colour follow the same condition, so a grey button doesn't react.
    right.Get("RewardCanvs")->SetTouchEnable(task.IsClaimable());
    right.Image("RewardCanvs.ImgBkg", "ui/res/btn/btn_nor.png");
    right.Grey("RewardCanvs.ImgBkg", !task.IsClaimable());
    right.Click(
        "RewardCanvs", [this, info, row] { _receiverClick(info, row); }, Audio_None);
}

void TaskCollectionFrame::_receiverClick(const ExtendTaskInfo* info, int row) {
    constexpr int Achieved = 11;
    AudioManager::m_pThis->PlayEffect(Achieved);
    const AchievementTask* task = stateOf(info);
    const TaskLevelInfo* level = task ? StaticDB::GetTaskLevelInfo(u16(info->KindID), task->level + 1) : nullptr;
    // The state is read again at the click, because it may have changed since the row was drawn.
    if (!level || !task->IsClaimable() || hasTooMuchMerit(*level)) return;
    // The claim is handed over as a callback, which copies the id and the row for later use.
    // Chests pass their number as the second argument of GainAchievementAward, achievements pass
    // 0.
    ClaimRewards(level->GetRewards(), this, [this, row, id = info->KindID] {
        PlayRewardFlyEffect(*m_achievements.GetListBox(), row);
        Player_Achievements::m_pThis->GainAchievementAward(id, 0);
    });
}

// ---- chests along a bar, at equal distances, which scroll together as the only row of a list

constexpr int ChestStep = 150;

void TaskCollectionFrame::_initAchievementProgressPanel() {
    constexpr int Margin = 60;
    const ExtendTaskInfo* boxes = StaticDB::GetTaskInfo(Achievement_Boxes);
    const AchievementTask* task = boxes ? stateOf(boxes) : nullptr;
    if (!task || boxes->levels.empty()) return;
    Text("MainCanvas.BottomCanvas_Achievement.LabelAchievementCount", "%d", task->progress);
    auto& list = *Get<D_ListBox>("MainCanvas.BottomCanvas_Achievement.AchievementListBox");
    // The row and its chests are built once; later refreshes only resize and refill them.
    if (!list.Count()) list.Build(1);
    auto& strip = *list.Data(0)->Get<D_Canvas>("ItemCanvas");
    const int count = int(boxes->levels.size()), way = GetFixedPos(ChestStep * count);
    // With 4 chests the way is 600 and the length 660, both scaled by GetFixedPos. If that is less
    // than the list's width, the row takes the full width and the strip moves right by the
    // difference, so it ends at the right edge.
    const float length = float(GetFixedPos(Margin) + way), width = std::max(length, float(list._width()));
    for (D_Control* part : {static_cast<D_Control*>(&strip), strip.Get("bg")})
        part->setContentSize({length, float(part->_height())});
    strip.Get("bg1")->setContentSize({float(way), float(strip.Get("bg1")->_height())});
    strip.setPositionX(width - length);
    list.Data(0)->setContentSize({width, float(list.Data(0)->_height())});
    list.SetViewSize({width, float(list._height())});

    auto& bar = *strip.Get<D_ProgressEx>("pro2");
    bar.ResetSize(way, bar._height());
    bar.SetMaximum(std::max(boxes->levels.back().Num, 1));
    // The progress is limited to the maximum before it becomes an int, so a large value just fills
    // the bar.
    bar.SetContentValue(int(std::min(u32(task->progress), u32(bar.GetMaximum()))));

    auto& all = *strip.Get<D_Canvas>("CanvasAllBox");
    int ready = 0, opened = 1;  // the first full chest, and the last one that was opened
    for (int box = 1; box <= count; ++box) {
        const std::string name = std::to_string(box);
        // Each clone is stored under its number, which lets the next refresh find it and not add a
        // second one.
        if (!all.GetControl(name)) all.Append(Get("MainCanvas.BottomCanvas_Achievement.CanvasBox")->Clone(), name);
        _fillChest(*all.Get<D_Canvas>(name), box);
        if (isBoxOpened(box))
            opened = box;
        else if (!ready && task->progress >= boxes->levels[size_t(box) - 1].Num)
            ready = box;
    }
    // The first chest that can be claimed comes into view, otherwise the last opened one. Chest 3
    // gives 150 * 2 = 300 before scaling; with none ready or opened, the 1 in opened gives 0, the
    // start.
    list.GetTableView()->ScrollTo(float(GetFixedPos(ChestStep * ((ready ? ready : opened) - 1))));
}

void TaskCollectionFrame::_fillChest(D_Canvas& chest, int box) {
    constexpr int Before = 35;
    constexpr u16 Glow = 310;
    // The box must lie between 1 and the number of levels, and the table entry and record must
    // exist. _initAchievementProgressPanel has checked both before it calls this.
    const int goal = StaticDB::GetTaskInfo(Achievement_Boxes)->levels[size_t(box) - 1].Num;
    const bool isOpened = isBoxOpened(box);
    const bool isReached = stateOf(StaticDB::GetTaskInfo(Achievement_Boxes))->progress >= goal;
    const bool isReady = !isOpened && isReached;
    chest.setVisible(true);
    // Chest 2 stands at 150 * 2 - 35 = 265 before scaling.
    chest.setPositionX(GetFixedPos(ChestStep * box - Before));
    // The opened bit alone isn't enough: below the goal, the chest is drawn closed.
    const bool showsOpen = isOpened && isReached;
    chest.Visible({{"ImgNotOpen", !showsOpen}, {"ImgOpen", showsOpen}});
    chest.Text("LabelTargetNum", "%d", goal);
    // The empty list takes the glow away again once the chest is opened.
    chest.ResetEffectTags(isReady ? std::vector{Glow} : std::vector<u16>{});
    // Either picture can be the visible one, so both get the same click.
    for (const char* picture : {"ImgNotOpen", "ImgOpen"}) {
        chest.Get(picture)->SetTouchEnable(true);
        chest.Click(picture, [this, box] { _onClickAchievementBox(box); });
    }
}

void TaskCollectionFrame::_onClickAchievementBox(int box) {
    const AchievementTask* task = Player_Achievements::m_pThis->GetAchievementTask(Achievement_Boxes);
    const TaskLevelInfo* level = StaticDB::GetTaskLevelInfo(Achievement_Boxes, u8(box));
    if (!task || !level) return;
    // A chest that is opened or not yet full only shows what it holds, and nothing is sent.
    if (isBoxOpened(box) || task->progress < level->Num) {
        GainRewardPopFrame::m_pThis->Show(level->GetRewards());
        return GainRewardPopFrame::m_pThis->setTitleText(Phrase::Rewards);
    }
    if (hasTooMuchMerit(*level)) return;
    ClaimRewards(level->GetRewards(), this, [this, box] {
        // The chest is noted before the request goes out, so that Refresh can recognise the
        // answer. This happens inside the callback, so a claim that doesn't go ahead leaves
        // nothing to wait for.
        m_claimedBox = box;
        Player_Achievements::m_pThis->GainAchievementAward(Achievement_Boxes, box);
    });
}
