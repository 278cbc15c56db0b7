// Bounties: the tasks on the board, the rewards for all of them together, and the price of finishing at once. Only the
// loading screen loads these tables.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

// Amounts are plain numbers, or formulas over the player's power: see TaskCollectionFrame::GetNeedNum.
struct T_RewardTaskInfo {
    i32 NameID = xml.parent()("NameID");
    i32 TextId = xml("TextId");
    u16 TaskId = xml("TaskId");
    u16 MakeId = xml.parent()("MakeId");  // the family of tasks, which tells where they are done
    u16 Cash = xml("Cash");
    u16 HeroID = xml("HeroID");
    u16 ItemID = xml("ItemID");
    u8 QuestLevel = xml("QuestLevel");  // the task's stars
    u8 TaskType = xml("TaskType");
    u8 Condition_Num = xml("Condition_Num");
    u8 UseCash = xml("UseCash");  // 1: the task can be finished at once
    u8 HeroNum = xml("HeroNum");
    u8 ItemNum = xml("ItemNum");
    i32 GSLimit = xml("GSLimit");  // the highest battle power that counts
    std::string Condition_Rate = xml("Condition_Rate");
    std::string Gold = xml("Gold");
    std::string Honor = xml("Honor");
    std::string HeroChip = xml("HeroChip");
    std::string soilderId = xml("soilderId");
    std::string Crystal = xml("Crystal");
    std::string ImageIcon = xml.parent()("ImageIcon");
    u16 Client_Num = xml("Client_Num");  // the goal that is shown in place of Condition_Num
};

// The three chests that fill as the player finishes bounties.
struct T_RewardTaskCompleteInfo {
    u16 MakeId = xml.parent()("MakeId");
    u16 TaskId = xml("TaskId");
    i32 GSLimit = xml("GSLimit");
    u16 ItemID = u8(xml("ItemID"));
    u16 QuestNum = u8(xml("QuestNum"));
    u16 ItemID2 = u8(xml("ItemID2"));
    u16 QuestNum2 = xml("QuestNum2");
    u16 RewardNum = xml.parent()("RewardNum");  // the last chest that brings more than usual
    u16 FistReward = xml.parent()("FistReward");
    u16 SecondReward = xml.parent()("SecondReward");
    u16 ThirdReward = xml.parent()("ThirdReward");
    std::string Honor = xml("Honor");
    std::string ItemNum = xml("ItemNum");
    std::string ItemNum2 = xml("ItemNum2");
    std::vector<ItemInfo> ItemNum3 = xml("ItemNum3").of(2);
    std::string HeroChip = xml("HeroChip");
};

namespace StaticDB {

const T_RewardTaskInfo* GetRewardTaskInfo(u16 task);
const T_RewardTaskCompleteInfo* GetRewardTaskCompleteInfo(u16 task);
bool IsExtPowerCompleteTask(u16 task);
i16 GetRewardTaskVersion();         // version of the player's tables
int GetRTQuickFinishCost(int use);  // use: the n-th use of the day
int GetRTCleanCDCost(int use);
int GetRItemShopCost(int use);
int GetRTQuickFinishNum();     // uses a day
int GetRTOpenPower(u8 tasks);  // the battle power for one more task than `tasks`; -1: there is none

}  // namespace StaticDB
