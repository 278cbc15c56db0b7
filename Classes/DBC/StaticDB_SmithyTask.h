// The errands on which the smithy sends heroes.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Logic/City/SmithyErrands.h"
#include "xml/XmlRow.h"

struct T_SmithyTaskHeroCond {
    u16 kind, value;
};

struct T_SmithyTaskRule {
    u16 level, count;  // level: that of the smithy from which there are `count` tasks
};

struct T_SmithyTaskData {
    u16 TaskId = xml("TaskId");
    i32 TaskName = xml("TaskName");
    i16 TaskStar = xml("TaskStar");
    u16 TaskTime = xml("TaskTime");  // seconds
    std::array<char, 16> TaskIcon = xml("TaskIcon");
    std::vector<TypeResInfoBig> TaskReward = xml("TaskReward").of(3);
    std::vector<T_SmithyTaskHeroCond> TaskTerm = xml("TaskTerm").of(2);

    u8 AllTerms() const { return u8((1 << TaskTerm.size()) - 1); }
    u8 TermsMetBy(const SmithyHero& hero) const {  // a bit for each
        u8 met = 0;
        for (size_t i = 0; i < TaskTerm.size(); ++i) met |= u8(hero.Meets(TaskTerm[i].kind, TaskTerm[i].value) << i);
        return met;
    }
};

namespace StaticDB {

struct SmithySettings {
    u16 TaskRefresh = xml("TaskRefresh");  // price for other tasks, in starlight
    std::vector<T_SmithyTaskRule> TaskNum = xml("TaskNum").of(2);
};
const SmithySettings& GetSmithySettings();
const T_SmithyTaskData* GetSmithyTaskData(i32 id);

}  // namespace StaticDB
