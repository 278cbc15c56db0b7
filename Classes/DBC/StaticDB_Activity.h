// The timed activities that the operators publish, in two reports.
#pragma once
#include "engine/Std.h"

struct T_ActivityInfo {
    int index = 0, start = 0, end = 0;
    u8 taskId = 0, imageIcon = 0, smallIcon = 0;
    std::string name, comment, time, rewardComment, url;
};

struct T_ActivityContent {
    struct Reward {
        u8 kind;
        int id, count;
    };
    int type = 1;  // 2: rewards, otherwise a text
    std::string content;
    std::vector<Reward> rewards;
};

struct T_ActivityButton {
    int type = 0, nameId = 0;
    std::string name, url;
};

struct T_ActivityInfoEx {
    int index = 0, start = 0, end = 0;
    u8 imageIcon = 0, smallIcon = 0;
    std::string name, startText, endText;
    std::vector<T_ActivityContent> details;
    std::vector<T_ActivityButton> buttons;
};

namespace StaticDB {

void ClearActivityInfo();
void AddActivityInfo(T_ActivityInfo activity);
const std::map<int, T_ActivityInfo>& GetActivityInfos();  // by index
void ClearActivityInfoEx();
void AddActivityInfoEx(T_ActivityInfoEx activity);
const std::map<int, T_ActivityInfoEx>& GetActivityInfosEx();

}  // namespace StaticDB
