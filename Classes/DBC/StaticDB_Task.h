// Achievements: ladders of levels, each with a goal and a reward, sorted into categories. Hidden achievements are shown
// among the daily rewards.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct TaskTitleInfo {
    u16 BaseKind = xml("BaseKind");  // the category
    i32 TextID = xml("TextID");
};

struct TaskLevelInfo {
    ItemInfo item = xml("ItemID").of(2);
    i32 RewardNum = xml("RewardNum");
    i32 RewardType = xml("RewardType", 4);
    i32 BuildLevel = xml("BuildLevel");
    i32 BuildID = xml("BuildID");
    i32 Fighting_Power = xml("Fighting_Power");
    i32 Num = xml("Num");
    i32 SkillID = xml("SkillID");  // a hero who is the reward
    i32 TextId = xml("TextId");
    i32 TextId2 = xml("TextId2");
    i32 Exploit = xml("Exploit");

    std::vector<TypeResInfoBig> GetRewards() const;  // the part of the reward that is a resource, an item or a hero
};

struct ExtendTaskInfo {
    u8 OrderID = xml("OrderID");
    i32 KindID = xml("KindID");
    i32 NameID = xml("NameID");
    u8 Hide = xml("Hide");
    bool ShareID = int(xml("ShareID")) == 1;
    std::string ImageIcon = xml("ImageIcon");
    std::vector<TaskLevelInfo> levels = kids();
};

namespace StaticDB {

const std::vector<TaskTitleInfo>& GetTaskTitles();  // in the order of the file
std::vector<const ExtendTaskInfo*> GetExtendTaskInfoList(int category);
std::vector<const ExtendTaskInfo*> GetHiddenTasks();
const ExtendTaskInfo* GetTaskInfo(u16 id);                // looks among the hidden achievements first
const TaskLevelInfo* GetTaskLevelInfo(u16 id, u8 level);  // level: from 1

}  // namespace StaticDB
