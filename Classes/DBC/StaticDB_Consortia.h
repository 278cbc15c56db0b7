// The Domain, the city of an alliance: its buildings (above id 220, from StaticDB::GetBuildInfo), its heroes and its
// defence.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct T_HeroInfo;

struct GuildDonateSingleConfig {
    u16 ID = xml("ID");
    u16 SkillExp = xml.parent()("SkillExp");
    u16 LvExp = xml.parent()("LvExp");
    u16 Integral = xml.parent()("Integral");
    u32 quality = 0;  // green, blue, purple
    TypeResInfo Demand = xml("Demand").all();
};

struct GuildDonateHeroStarConfig {
    u16 NeedLvl = xml("NeedLvl");
    u32 NeedExp = xml("NeedExp");
    TypeResInfo Demand = xml("Demand").all();
};

struct T_GuildHeroManualInfo {
    u16 HeroID = xml("HeroID");
    u32 Text = xml("Text");
};

struct ConsortiaDefend {
    u16 Id = xml("Id");
    std::vector<TypeResInfo> Reward = xml("Reward").from(1);
    TypeResInfo Everyday1 = xml("Everyday1").all();
};

namespace StaticDB_Consortia {

inline constexpr int m_nRegistCount = 3;
bool InitData(int& step);  // like StaticDB::InitData
void InitBuildInfo();

// Levels of alliance heroes; StaticDB's getters of the same names call these for a hero of race 12.
u32 GetHeroUpgradeExp(u16 hero, u8 level);
u8 GetHeroLevel(u16 hero, u32 exp);
u32 GetHeroSkillUpgradeExp(u16 hero, u8 level);
u8 GetHeroSkillLevel(u16 hero, u32 exp);
u32 GetHeroMaxSkillExp(u16 hero);
int GetSkillLevels();

const std::map<u16, const T_HeroInfo*>& GetGuideHeroInfos();
const T_HeroInfo* GetGuideHeroInfo(u16 hero);
void AddGuideHeroInfo(const T_HeroInfo* hero);

const GuildDonateSingleConfig* GetGuildDonateSingleConfig(u16 id);
const GuildDonateHeroStarConfig* GetGuildDonateHeroStarConfig(u16 level);
const T_GuildHeroManualInfo* GetHeroManualInfo(u16 hero);  // the text of the hero, or of a hero with the same mark
const std::map<u16, ConsortiaDefend>& GetConsortiaDefends();
const ConsortiaDefend* GetConsortiaDefend(u16 id);  // loads the table

struct Donation {
    u8 Num = xml("Num");
    i32 CD = xml("CD");
};
struct Advance {
    i32 LvExp = xml("LvExp");
    TypeResInfo Reward = xml("Reward").all();
};
const Donation& GetDonation();
const Advance& GetAdvance();

}  // namespace StaticDB_Consortia
