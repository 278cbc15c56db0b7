// The Campaign: its chapters, the stages of each, and their rewards.
#pragma once
#include "xml/XmlRow.h"

struct T_DungenSettings {
    i32 CD = xml("CD");
    i32 Cash = xml("Cash");                // starlight to end the wait for attempts
    i32 DungenNum = xml("DungenNum");      // the most attempts that a player can hold
    i32 AddCount = xml("AddCount");        // attempts that an item gives; -1: all missing ones
    i32 accelerate1 = xml("accelerate1");  // levels of the city centre that let battles run faster
    i32 accelerate2 = xml("accelerate2");
    i32 MaxKind = xml("MaxKind");  // a chapter that is closed to all players
    i32 Sweep = xml("Sweep");      // sweeps in one order
};

// A stage.
struct T_DungenInfo {
    u16 ID = xml("ID");
    u16 KindID = xml.parent()("KindID");  // the stage's chapter
    u8 Type = xml("Type");
    u32 TextID = xml("TextID");
    u32 Crystal = xml("Crystal");
    u32 Gold = xml("Gold");
    u32 Honor = xml("Honor");
    u32 HeroChip = xml("HeroChip");
    u32 CleanExp = xml("CleanExp");  // experience from a sweep
    std::vector<i32> Skill = _skills(xml("Skill"));
    // A stage opens with all stars of `LimitID`, or with those of any one entry of `LimitID1`.
    std::map<u16, u8> LimitID = _limits(xml("LimitID"));
    std::map<u16, u8> LimitID1 = _limits(xml("LimitID1"));

    std::string GetName() const;

  private:
    static std::vector<i32> _skills(std::vector<i32> all);
    static std::map<u16, u8> _limits(XmlValue text);
};

// A chest that a chapter's stars open.
struct T_EctypeStarReward {
    struct Reward {
        u16 kind, amount;
    };
    u8 star = 0;
    std::vector<Reward> rewards;
};

// A chapter.
struct T_DungenGroup {
    u8 Group = xml("Group");  // difficulty: 1 to 3 are shown in the chapter's name
    u16 KindID = xml("KindID");
    u32 NameID = xml("NameID");
    std::string Icon = xml("Icon");
    std::vector<T_DungenInfo> dungens = _dungens(kids());
    std::vector<T_EctypeStarReward> starRewards = _starRewards(xml("StageItems"));

    std::string GetName() const;

  private:
    static std::vector<T_DungenInfo> _dungens(std::vector<T_DungenInfo> all);
    static std::vector<T_EctypeStarReward> _starRewards(XmlValue text);
};

namespace StaticDB {

const T_DungenSettings& GetDungenSettings();
const std::map<u16, T_DungenGroup>& GetDungenGroups();
const std::map<u16, T_DungenInfo>& GetDungens();
const T_DungenInfo* GetDungenInfo(u16 id);
const T_DungenGroup* GetDungenGroup(u16 kind);
int GetDungensSum(int group);  // the number of stages of this difficulty that are loaded
i32 GetDungenNum();
i32 GetDungenAddCount();

}  // namespace StaticDB
