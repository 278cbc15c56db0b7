// The mini-games: what they have in common, and the rules of three games.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

enum E_ACTIVITY_TYPEID : int {
    Activity_ArmsRace = 1,
    Activity_Carnival = 2,
    Activity_InfinityRealm = 3,
    Activity_DreamLand = 4,
    Activity_Bat = 5,
    Activity_Fishing = 6,
    Activity_HeroCards = 7,
};

// ---- tasks, ranks, gifts and the pass of each game

enum E_GiftBuyType : int {
    BuyFor_Nothing = 1,
    BuyFor_Film = 2,
    BuyFor_Credits = 3,
    BuyFor_Diamonds = 4,
    BuyFor_Confirmed = 5,
};

// A row of any of the lists. Fields that only tasks or only gifts use are 0 in other rows.
struct T_MiniGame_CommonFunctionsData {
    u8 ID = xml("ID");                          // in a row of the pass: the level
    std::array<i16, 2> Target = xml("Target");  // for ranks from and to; to 0: all further ranks
    i32 Text = xml("Text");
    i32 Accumulate = xml("Accumulate");  // a task's goal, how often a gift can be claimed, or the points for a level
    std::vector<TypeResInfoBig> rewards = rewardsOf(xml);

    i32 Data = xml("Data");  // the number in the task's text
    i32 TaskType = xml("TaskType"), TaskTypeName = xml("TaskTypeName"), Group = xml("Group");

    E_GiftBuyType BuyType = xml("BuyType");
    i32 Price = xml("Crystal");
    i32 AdsScene = xml("AdsScene");
    i32 Discount = xml("Discount"), Icon = xml("Icon");

    static std::vector<TypeResInfoBig> rewardsOf(XmlRow row);
};

struct T_MiniGame_CommonFunctions {
    using Rows = std::vector<T_MiniGame_CommonFunctionsData>;
    Rows tasks, ranks, allianceRanks, gifts, levels;
    T_MiniGame_CommonFunctionsData purchase;   // what the paid track brings at once
    T_MiniGame_CommonFunctionsData nextLevel;  // for each level after the last of `levels`

    void add(XmlRow activity);  // a game's parts may stand apart

  private:
    void _addPass(XmlRow group);
};

// ---- the arms race

struct T_MiniGame_ArmsRaceStage {
    u8 span = 0, moreSpan = 0;  // numbers of cards; the first stage's span is also the combo that begins its bonus time
    u8 cards = 0;               // cards that open at once
    u16 interval = 0, open = 0;  // milliseconds

    static T_MiniGame_ArmsRaceStage Of(XmlValue text);
};

struct T_MiniGame_ArmsRaceData {
    u8 ID = xml("ID"), TargetNum = xml("TargetNum"), BonusNum = xml("BonusNum");
    i16 BasicNum = xml("BasicNum"), GuaranteeNum = xml("GuaranteeNum"), RewardNum = xml("RewardNum");
    T_MiniGame_ArmsRaceStage BonusStage = T_MiniGame_ArmsRaceStage::Of(xml("BonusStage"));
    std::vector<T_MiniGame_ArmsRaceStage> stages = stagesOf(xml);

    static std::vector<T_MiniGame_ArmsRaceStage> stagesOf(XmlRow row);
};

struct T_MiniGame_ArmsRace {
    u8 PowerMax = xml("PowerMax"), BPPower = xml("BPPower");  // plays a day, and further plays with the pass
    u8 UseNum = xml("UseNum"), ProtectNum = xml("ProtectNum");
    i16 ItemID = xml("ItemID"), HpRecover = xml("HpRecover");
    std::map<u8, std::string> icons = {};
    std::map<u8, T_MiniGame_ArmsRaceData> races = {};
    std::map<u8, u16> upgrades = {};  // chips for the upgrade, by level
};

// ---- the bats' perch

struct T_MiniGame_Bat_Story {
    i16 ID = xml("ID"), Level = xml("Level");  // Level: the game's level that opens the page
    i32 ChapterNo = xml("ChapterNo"), StoryId = xml("StoryId");
    std::vector<TypeResInfoBig> Data = xml("Data").from(3);
};

struct T_MiniGame_Bat {
    u8 PowerMax = xml("PowerMax"), BPPower = xml("BPPower");
    u8 StackMaxLevel = xml("StackMaxLevel");  // the most cards in a column beside the board
    i16 ItemID = xml("ItemID"), UseNum = xml("UseNum"), ResMaxNum = xml("ResMaxNum");
    i16 UnlockSweep = xml("UnlockSweep");
    std::vector<T_MiniGame_Bat_Story> stories = {};
    std::map<u8, i32> points = {};  // by level
};

// ---- the lantern feast

struct T_MiniGame_Carnival {
    i16 Max_Energy = xml("Max_Energy"), Max_Energy_BP = xml("Max_Energy_BP");
    i16 Recovery_Time = xml("Recovery_Time");
};

struct T_MiniGame_CarnivalDish {
    u8 Dish_ID = xml("Dish_ID"), Category = xml("Category"), Dish_Type = xml("Dish_Type");
    u8 Dish_Level = xml("Dish_Level"), Dish_Unlock = xml("Dish_Unlock");
    i32 Dish_Value = xml("Dish_Value");

    u16 Kind() const { return u16(Category * 10 + Dish_Type); }
};

namespace StaticDB {

const T_MiniGame_CommonFunctions* GetMiniGameCommonFunctions(E_ACTIVITY_TYPEID activity);  // null: no such file

const T_MiniGame_ArmsRace& GetMiniGameArmsRaceInfo();
std::string GetMiniGameArmsRaceIcon(u8 chip);
const T_MiniGame_ArmsRaceData* GetMiniGameArmsRaceData(u8 race);
const T_MiniGame_ArmsRaceStage* GetMiniGameArmsRaceStage(u8 race, u8 card);  // null beyond the last stage
u16 GetMiniGameArmsRaceUpgradeData(u8 level);

const T_MiniGame_Bat& GetMiniGameBatInfo();
const T_MiniGame_Bat_Story* GetMiniGameBatStroyInfo(int page);  // page: from 1

const T_MiniGame_Carnival& GetMiniGameCarnivalInfo();
const std::map<u8, T_MiniGame_CarnivalDish>& GetMiniGameCarnivalDishes();
const T_MiniGame_CarnivalDish* GetMiniGameCarnivalDish(u8 dish);
u8 GetMiniGameCarnivalMaxLvl(const T_MiniGame_CarnivalDish* dish);  // the highest level of the dish's kind

}  // namespace StaticDB
