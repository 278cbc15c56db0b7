// The timed activities that the operators publish, in two reports.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "engine/Geometry.h"
#include "xml/XmlRow.h"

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
    int type = 1;  // 2: rewards; otherwise a text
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

// The hub's pictures, the colour of its texts, and those that tint its grounds (Pic1), its list (Pic2) and its bars
// (Pic3). All other colours are those of the layouts.
struct T_ActivityExNewTheme {
    u8 ID = xml("ID");
    engine::Color T1 = xml("T1").from(3).otherwise(engine::Color{});
    engine::Color Pic1 = xml("Pic1").from(3).otherwise(engine::Color{});
    engine::Color Pic2 = xml("Pic2").from(3).otherwise(engine::Color{});
    engine::Color Pic3 = xml("Pic3").from(3).otherwise(engine::Color{});
    u8 BG = xml("BG"), Top = xml("Top"), Tab1 = xml("Tab1"), Tab2 = xml("Tab2");
};

// A task of the event that lasts a week.
struct T_ActivetyExOpTagTask {
    u16 TaskID = xml("TaskID");
    i32 TextID = xml("TextID");
    i32 Condition_Num = xml("Condition_Num");
    i32 GO = xml("GO");  // the screen where the task is done; 0: none
    TypeResInfoBig reward = xml("Reward").of(3);
};

namespace StaticDB {

void ClearActivityInfo();
void AddActivityInfo(T_ActivityInfo activity);
const std::map<int, T_ActivityInfo>& GetActivityInfos();  // by index
void ClearActivityInfoEx();
void AddActivityInfoEx(T_ActivityInfoEx activity);
const std::map<int, T_ActivityInfoEx>& GetActivityInfosEx();

const T_ActivityExNewTheme* GetActivityExNewTheme(u8 id);  // the first theme in place of a missing one
const T_ActivetyExOpTagTask* GetActivityExOpTagTaskById(u16 id);

}  // namespace StaticDB
