/*
 * Reads achievements from Achievement.xml into a hidden list and lists by category, then finds
 * them by category, id or level. The lookups return pointers into these static vectors, which only
 * the load fills. GetRewards turns the separate reward fields of one level into a uniform list.
 */
#include "Classes/DBC/StaticDB_Task.h"

#include "Classes/DBC/Table.h"

using Tasks = std::vector<ExtendTaskInfo>;

static std::vector<TaskTitleInfo> s_titles;
static std::map<u16, Tasks> s_categories;
static Tasks s_hidden;

static DataFile _loadTaskInfo("kq_data/Achievement.xml", [](XmlRow root) {
    s_titles = kids(root.child("TitleList"));
    for (XmlRow row : root) {
        if (row.name() != "List") continue;
        ExtendTaskInfo task = Read<ExtendTaskInfo>(row);
        (task.Hide == 1 ? s_hidden : s_categories[row("BaseKind")]).push_back(std::move(task));
    }
});

static std::vector<const ExtendTaskInfo*> pointersTo(const Tasks& tasks) {
    std::vector<const ExtendTaskInfo*> all;
    for (const ExtendTaskInfo& task : tasks) all.push_back(&task);
    return all;
}

const std::vector<TaskTitleInfo>& StaticDB::GetTaskTitles() { return _loadTaskInfo(s_titles); }
std::vector<const ExtendTaskInfo*> StaticDB::GetHiddenTasks() { return pointersTo(_loadTaskInfo(s_hidden)); }

std::vector<const ExtendTaskInfo*> StaticDB::GetExtendTaskInfoList(int category) {
    const auto found = _loadTaskInfo(s_categories).find(u16(category));
    return found == s_categories.end() ? std::vector<const ExtendTaskInfo*>() : pointersTo(found->second);
}

const ExtendTaskInfo* StaticDB::GetTaskInfo(u16 id) {
    if (const auto* hidden = First(_loadTaskInfo(s_hidden), &ExtendTaskInfo::KindID, id)) return hidden;
    // The search above has already gone through the loader, which fills both tables, so
    // s_categories is read directly.
    for (const auto& [category, tasks] : s_categories)
        if (const auto* task = First(tasks, &ExtendTaskInfo::KindID, id)) return task;
    return nullptr;
}

const TaskLevelInfo* StaticDB::GetTaskLevelInfo(u16 id, u8 level) {
    // Levels count from 1, so 0 is turned away before the search.
    const ExtendTaskInfo* task = level ? GetTaskInfo(id) : nullptr;
    return task ? Nth(task->levels, level) : nullptr;
}

std::vector<TypeResInfoBig> TaskLevelInfo::GetRewards() const {
    enum { Item = 6, ItemWithoutDetails = 7, Merit = 8 };
    constexpr std::array<u16, 6> Resources{
        // by RewardType
        0, GoodsKind::Credit, GoodsKind::RedEssence, GoodsKind::BlueEssence, GoodsKind::Honour, GoodsKind::HeroClips};
    std::vector<TypeResInfoBig> rewards;
    // Index 0 is a filler, so type 1 is Credit and type 5 is HeroClips. Type 4, the default, with
    // a RewardNum of 50 gives 50 Honour.
    if (RewardType > 0 && RewardType < int(Resources.size()) && RewardNum > 0)
        rewards.push_back({Resources[RewardType], 0, RewardNum});
    if (RewardType == Merit && Exploit > 0) rewards.push_back({GoodsKind::Merit, 0, Exploit});
    if (item.id) {
        // For the two item types a positive RewardNum replaces the item's own count. With a count
        // of 1 and a RewardNum of 5, type 6 gives 5 items, but type 2 gives 5 RedEssence and 1
        // item.
        const bool isTheReward = RewardType == Item || RewardType == ItemWithoutDetails;
        rewards.push_back({GoodsKind::Item, item.id, isTheReward && RewardNum > 0 ? RewardNum : item.count});
    }
    if (SkillID) rewards.push_back({GoodsKind::Hero, u16(SkillID), 1});
    return rewards;
}
