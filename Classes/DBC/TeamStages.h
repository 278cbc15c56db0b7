// The stages of teams: the dungeons of Team Dungeon and the bases of Night Watch, in groups of four.
#pragma once
#include "xml/XmlRow.h"

struct T_TeamStage {
    struct Item {
        u16 id, count;
    };
    struct First {  // the reward for the first victory
        i32 isSoul, id, count;
    };
    struct Need {
        i32 kind, first, second;
    };
    u16 Id = xml("Id").orWhenZero(xml("ID"));
    u16 GroupId = xml.parent()("GroupId").orWhenZero(xml.parent()("KindID"));
    u8 Mark = xml("Mark");  // the bit that marks the stage's first victory
    i32 NameID = xml("NameID"), Reward1 = xml("Reward1");
    u32 BattlePower = xml("BattlePower");
    i32 EffectId = xml("EffectId");  // the stage's own light on the ring, whose parts are changed by number
    i32 ShadeIndex = xml("ShadeIndex"), MonsterEffectId = xml("MonsterEffectId");
    i32 ShadeIndex2 = xml("ShadeIndex2"), MonsterEffectId2 = xml("MonsterEffectId2");
    i32 MapEffecId = xml("MapEffecId"), MapID = xml("MapID");
    std::string SmallMapRes = xml("SmallMapRes");
    std::vector<i32> BossHeroBaseId = xml("BossHeroBaseId");
    std::vector<i32> places = xml(xml.has("AttackPos") ? "AttackPos" : "DefendPos");  // places on the room's map
    First FirstReward = xml("FirstReward").from(2);
    std::vector<Item> Reward = xml("Reward").from(2);
    std::vector<Need> Need = xml("Need").from(2);
    i32 DoubleCash = xml("DoubleCash");
    bool IsClose = i32(xml("IsClose")) == 1;
};

struct T_TeamStageGroup {
    u16 GroupId = xml("GroupId").orWhenZero(xml("KindID"));
    bool Elite = i32(xml("Elite")) == 1;
    u8 SceneId = xml("MapListID");
    std::vector<T_TeamStage> stages = kids();
};

class TeamStages {
  public:
    // entries: the names of the numbers of usual and elite entries a day.
    void read(XmlRow root, const std::array<const char*, 2>& entries);
    void add(XmlRow group);

    const T_TeamStage* Find(int id) const;  // here and below null: there is no such stage
    const T_TeamStageGroup* FindGroup(int id) const;
    const T_TeamStageGroup* FirstGroup(bool elite) const;
    int CountGroups(bool elite) const;
    bool IsElite(int stage) const;

    int GetMostEntries(bool elite) const { return m_entries[elite]; }
    bool IsOpen(int stage) const;
    bool IsDoubleTime(u32 secondOfDay) const;
    u32 GetFirstRewardFlag(int stage) const;
    bool CanGetFirstReward(u32 claimed, int stage) const;

  private:
    struct Period {
        u32 begin, end;
    };
    std::array<i32, 2> m_entries{};
    i32 m_coolDown = 0;
    std::vector<Period> m_doubleTimes;
    std::map<u16, T_TeamStageGroup> m_groups;
    std::map<u16, T_TeamStage> m_stages;
};
