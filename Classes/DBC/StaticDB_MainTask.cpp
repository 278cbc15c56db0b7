/*
 * Reads the chapters with their tasks and answers questions about them, chapters being counted
 * from 1. One load fills both s_chapters and s_counted.
 */
#include "Classes/DBC/StaticDB_MainTask.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Tools/FormatText.h"

static std::vector<T_MainTaskChapterInfo> s_chapters;
static std::vector<i32> s_counted;  // types of tasks that show their progress
static DataFile _loadMainTaskInfo("kq_data/LeadTask.xml", [](XmlRow root) {
    s_counted = root("TaskTypeDisplay");
    s_chapters = kids(root);
});

const T_MainTaskChapterInfo* StaticDB::GetMainTaskChapterInfo(int chapter) {
    return Nth(_loadMainTaskInfo(s_chapters), size_t(chapter));
}

const std::vector<T_MainTask>* StaticDB::GetMainTaskInfo(int chapter) {
    const T_MainTaskChapterInfo* info = GetMainTaskChapterInfo(chapter);
    return info ? &info->tasks : nullptr;
}

int StaticDB::GetMainTaskChapterCount() { return int(_loadMainTaskInfo(s_chapters).size()); }
// Looks at s_counted without loading the file, so a chapter getter must have run before; until
// then the answer is false.
bool StaticDB::GetMainTaskNumIsVisible(int taskType) { return std::ranges::count(s_counted, taskType); }

std::vector<TypeResInfoBig> T_MainTask::rewards(XmlValue text) {
    std::vector<TypeResInfoBig> all;
    XmlNumbers entry;
    const XmlEntries entries = text.all();
    // A malformed entry still takes a place in the list, so the rewards after it keep their
    // positions.
    for (const char* at = entries.text; entries.next(at, entry);)
        all.push_back(entry.count == 3 ? entry.as<TypeResInfoBig>() : TypeResInfoBig{});
    return all;
}

std::string T_MainTask::GetText() const {
    const char* format = GetTextInfo(TaskName);
    // -1 marks a number that the row lacks. With 10 and -1 only the 10 goes into the format; with
    // -1 and 10 both do, so that the second keeps its place.
    if (TaskNum1 == -1 && TaskNum2 == -1) return format;
    if (TaskNum2 == -1) return FormatText(format, {TaskNum1});
    return FormatText(format, {TaskNum1, TaskNum2});
}
