// The chapters of tasks that lead a new player.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct T_MainTask {
    i32 TaskId = xml("TaskId", -1);
    i32 TaskName = xml("TaskName", -1);  // a format that takes both numbers
    i32 TaskType = xml("TaskType", -1);
    i32 TaskNum1 = xml("TaskNum1", -1);  // the amount that the task asks for
    i32 TaskNum2 = xml("TaskNum2", -1);
    std::vector<TypeResInfoBig> TaskReward = rewards(xml("TaskReward"));
    i32 Go = xml("Go", -1);  // the screen where the task is done
    i32 HeroSign = xml("HeroSign", -1);
    i32 Sort = xml("Sort", -1);  // the place in the chapter, from 1
    std::array<i32, 2> Point = xml("Point").from(2).otherwise(std::array<i32, 2>{-1, -1});

    static std::vector<TypeResInfoBig> rewards(XmlValue text);  // an entry that isn't three numbers gives zeros
    std::string GetText() const;
};

struct T_MainTaskChapterInfo {
    struct Line {
        i32 portrait, npc, text;
    };
    i32 TypeID = xml("TypeID", -1);
    i32 ChapterName = xml("ChapterName", -1);
    std::vector<TypeResInfoBig> ChapterReward = T_MainTask::rewards(xml("ChapterReward"));
    std::vector<Line> CrossTalk = xml("CrossTalk").of(3);
    std::vector<T_MainTask> tasks = kids();
};

namespace StaticDB {

const T_MainTaskChapterInfo* GetMainTaskChapterInfo(int chapter);  // chapter: from 1
const std::vector<T_MainTask>* GetMainTaskInfo(int chapter);
int GetMainTaskChapterCount();
bool GetMainTaskNumIsVisible(int taskType);  // true: such tasks show their progress

}  // namespace StaticDB
