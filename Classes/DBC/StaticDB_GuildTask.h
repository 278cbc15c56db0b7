// The tasks of alliances, and their rewards: for everybody who opens the boxes, for diligent members, and for each
// week.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct T_ConsortiaTaskInfo {
    u16 TaskOrder = xml("TaskOrder");
    u8 TaskType = xml("TaskType");                        // what members hand in: an E_ConsortiaTask
    std::array<i32, 2> TaskConsume = xml("TaskConsume");  // the item or its quality, and the amount
    i32 TaskTips = xml("TaskTips");
    std::vector<TypeResInfoBig> Reward = xml("Reward").of(3);
    i32 TaskLevel = xml.parent()("TaskLevel");
};
enum E_ConsortiaTask : u8 { ConsortiaTask_Item = 1, ConsortiaTask_Posy, ConsortiaTask_Rune, ConsortiaTask_Equip };

struct T_ConsortiaTaskReward {
    u16 order;
    i32 count;  // number of tasks, or points
    std::vector<TypeResInfoBig> rewards;
};

namespace StaticDB {

const T_ConsortiaTaskInfo* GetConsortiaTaskInfo(u16 order);
const std::map<u16, T_ConsortiaTaskInfo>& GetConsortiaTaskInfos();
const std::vector<T_ConsortiaTaskReward>& GetConsortiaTaskBoxRewards();
const T_ConsortiaTaskReward* GetConsortiaTaskBoxReward(u16 order);
const std::vector<T_ConsortiaTaskReward>& GetConsortiaTaskPersonRewards();
const std::vector<T_ConsortiaTaskReward>& GetConsortiaTaskWeekRewards();
i32 GetConsortiaTaskRefreshPrice();
i32 GetConsortiaTaskPersonLimit();

}  // namespace StaticDB
