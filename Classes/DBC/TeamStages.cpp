/*
 * Holds the stages twice: inside their groups and in a map of their own for direct lookup by id.
 * read clears everything and takes the general settings, so it has to come before the add calls
 * that fill both maps. The queries go through Find and FindGroup, and an unknown id ends as null,
 * false or 0.
 */
#include "Classes/DBC/TeamStages.h"

#include "Classes/DBC/Find.h"

void TeamStages::read(XmlRow root, const std::array<const char*, 2>& entries) {
    *this = {};
    for (size_t kind : {0, 1}) m_entries[kind] = root(entries[kind]);
    m_coolDown = root("CD");
    m_doubleTimes = root("Doubletime").of(2);
}

void TeamStages::add(XmlRow row) {
    auto group = Read<T_TeamStageGroup>(row);
    // Copies the stages before the group is moved away in the next line.
    for (const T_TeamStage& stage : group.stages) m_stages.insert_or_assign(stage.Id, stage);
    m_groups.insert_or_assign(group.GroupId, std::move(group));
}

// The id is cut to 16 bits: 65537 finds stage 1.
const T_TeamStage* TeamStages::Find(int id) const { return ::Find(m_stages, u16(id)); }
const T_TeamStageGroup* TeamStages::FindGroup(int id) const { return ::Find(m_groups, u16(id)); }

const T_TeamStageGroup* TeamStages::FirstGroup(bool elite) const {
    for (const auto& [id, group] : m_groups)
        if (group.Elite == elite) return &group;
    return nullptr;
}

int TeamStages::CountGroups(bool elite) const {
    return int(std::ranges::count_if(m_groups, [=](const auto& entry) { return entry.second.Elite == elite; }));
}

bool TeamStages::IsElite(int id) const {
    const T_TeamStage* stage = Find(id);
    const T_TeamStageGroup* group = stage ? FindGroup(stage->GroupId) : nullptr;
    return group && group->Elite;
}

bool TeamStages::IsOpen(int id) const {
    const T_TeamStage* stage = Find(id);
    return stage && !stage->IsClose;
}

bool TeamStages::IsDoubleTime(u32 second) const {
    // Both ends are excluded: a period from 100 to 200 covers 101 to 199.
    return std::ranges::any_of(m_doubleTimes,
                               [=](const Period& period) { return period.begin < second && second < period.end; });
}

u32 TeamStages::GetFirstRewardFlag(int id) const {
    const T_TeamStage* stage = Find(id);
    // Mark 5 gives 32. Shifting by 32 or more is undefined, so such marks give 0, which
    // CanGetFirstReward takes as no reward.
    return stage && stage->Mark < 32 ? 1u << stage->Mark : 0;
}

bool TeamStages::CanGetFirstReward(u32 claimed, int stage) const {
    const u32 flag = GetFirstRewardFlag(stage);
    return flag && !(claimed & flag);
}
