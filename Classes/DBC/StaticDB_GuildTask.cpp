/*
 * Loads the tasks of alliances, three lists of rewards and two settings from one file. The TypeID
 * of each group decides which table it fills, and groups with other numbers are skipped. All
 * getters go through the same DataFile, whichever table they return. Tasks are found by their
 * order number, and so are the box rewards; the personal and weekly rewards are only handed out as
 * whole lists.
 */
#include "Classes/DBC/StaticDB_GuildTask.h"

#include "Classes/DBC/Table.h"

// The values are compared with TypeID in the file, so their order matters: Boxes is 3, Personal 4
// and Weekly 5.
enum E_Group { Tasks = 2, Boxes, Personal, Weekly };

static Table<&T_ConsortiaTaskInfo::TaskOrder> s_tasks;
static std::vector<T_ConsortiaTaskReward> s_boxes, s_personal, s_weekly;
static struct { i32 refreshPrice = 0, personLimit = 0; } s_settings;

// A later group replaces an earlier one.
static void readRewards(std::vector<T_ConsortiaTaskReward>& rewards, XmlRow group, const char* order, const char* count,
                        const char* reward) {
    // Without this, a second group of the same kind would add to the first one.
    rewards.clear();
    for (XmlRow row : group) rewards.push_back({row(order), row(count), row(reward).of(3)});
}

static DataFile _loadConsortiaTaskConfig("kq_data/GuildTask.xml", [](XmlRow root) {
    s_settings = {root("RefreshPrice"), root("PersonTaskLimit")};
    for (XmlRow group : root) switch (int(group("TypeID"))) {
            case Tasks:
                // Cleared once for the group, not for each level, since the levels fill the table
                // together.
                s_tasks.clear();
                // Tasks lie one step deeper than rewards, and each takes its TaskLevel from this
                // parent row.
                for (XmlRow level : group) s_tasks.read(level);
                break;
            case Boxes:
                // Each group names its columns differently, so the names are passed in.
                readRewards(s_boxes, group, "BoxOrder1", "Numbers1", "Reward1");
                break;
            case Personal:
                readRewards(s_personal, group, "Box2", "Numbers2", "BoxReward2");
                break;
            case Weekly:
                readRewards(s_weekly, group, "Box3", "Numbers3", "Reward3");
                break;
        }
});

const T_ConsortiaTaskInfo* StaticDB::GetConsortiaTaskInfo(u16 order) {
    return _loadConsortiaTaskConfig(s_tasks)[order];
}
const std::map<u16, T_ConsortiaTaskInfo>& StaticDB::GetConsortiaTaskInfos() {
    return _loadConsortiaTaskConfig(s_tasks);
}
const std::vector<T_ConsortiaTaskReward>& StaticDB::GetConsortiaTaskBoxRewards() {
    return _loadConsortiaTaskConfig(s_boxes);
}
const T_ConsortiaTaskReward* StaticDB::GetConsortiaTaskBoxReward(u16 order) {
    return First(GetConsortiaTaskBoxRewards(), &T_ConsortiaTaskReward::order, order);
}
const std::vector<T_ConsortiaTaskReward>& StaticDB::GetConsortiaTaskPersonRewards() {
    return _loadConsortiaTaskConfig(s_personal);
}
const std::vector<T_ConsortiaTaskReward>& StaticDB::GetConsortiaTaskWeekRewards() {
    return _loadConsortiaTaskConfig(s_weekly);
}
i32 StaticDB::GetConsortiaTaskRefreshPrice() { return _loadConsortiaTaskConfig(s_settings).refreshPrice; }
i32 StaticDB::GetConsortiaTaskPersonLimit() { return _loadConsortiaTaskConfig(s_settings).personLimit; }
