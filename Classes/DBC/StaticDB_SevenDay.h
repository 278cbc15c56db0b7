// First week: the tasks of a new player's first seven days, and the savings plans.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct T_SevenDayTask {
    i32 TaskId = xml("TaskId", -1);
    i32 TaskName = xml("TaskName", -1);  // a format that takes both numbers
    i32 TaskNum1 = xml("TaskNum1", -1);
    i32 TaskNum2 = xml("TaskNum2", -1);
    std::vector<TypeResInfoBig> TaskReward = rewards(xml("TaskReward"));
    i32 Go = xml("Go", -1);  // the screen where the task is done
    i32 HeroSign = xml("HeroSign", -1);
    u8 DailyType = xml("DailyType");  // the task's tab, from 1

    static std::vector<TypeResInfoBig> rewards(XmlValue items);  // an entry that isn't a pair gives zeros
};

struct T_Savings {
    i32 ID = xml("ID");
    i32 Order = xml("Order");
    std::string Describe = xml("Describe");
    i32 Text = xml("Text");
    i32 Unit = xml("Unit");
    i32 Limit = xml("Limit");
};

constexpr int SevenDay_Boxes = 8;  // the list of boxes, after the lists of the seven days

namespace StaticDB {

const std::vector<T_SevenDayTask>& GetSevenDayTaskByTypeID(i32 type);  // type 1 to 7: a day
const T_SevenDayTask* GetSevenDayDailyTaskByID(i32 task);
i32 GetSevenDayHeroID();
const T_Savings* GetSavingsByID(i32 id);
u16 GetSavingsCount();

}  // namespace StaticDB
