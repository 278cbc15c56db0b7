// Alliances: their levels, what they research, titles for members who donate much, banners, and what a check-in gives.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct T_CorpsSettings {
    i32 CreateMoney = xml("CreateMoney");        // price of a new alliance
    i32 InviteMoney = xml("InviteMoney");        // paid by the alliance to invite everybody
    i32 AdvConsumption = xml("AdvConsumption");  // price of the cheapest recruitment notice
    i32 Shard = xml("Shard");
    i32 BattleNUM = xml("BattleNUM");
};

struct T_ConsortiaLevelInfo {
    i32 LeaguerNum = xml("LeaguerNum");  // the most members
    i32 UpgradeMoney = xml("UpgradeMoney");
    i32 Level = xml("Level");
    i32 NameID = xml("NameID");
    i32 TextId = xml("TextId");
    std::string ImageIcon = xml("ImageIcon");
};

// One level of what an alliance researches for its members.
struct T_BuffInfo {
    u8 ID = xml("ID");
    u8 Level = xml("Level");
    u8 GroupID = xml("GroupID");
    i32 FrontID = xml("FrontID");
    i32 MagicID = xml("MagicID");
    i32 ResourcesAddition = xml("ResourcesAddition");
    i32 LowerHurt = xml("LowerHurt");
    i32 UpgradeMoney = xml("UpgradeMoney");
    i32 CostMoney = xml("CostMoney");
    i32 Num = xml("Num");
    i32 NameID = xml("NameID");
    i32 TextId = xml("TextId");
    std::string ImageIcon = xml("ImageIcon");
};

// A member's title.
struct T_ConsortiaJob {
    u8 ID = xml("ID");
    i32 DonateMoney = xml("DonateMoney");  // donations that earn the title
    i32 NameID = xml("NameID");
    std::string JobImage = xml("JobImage");
};

struct T_CorpsBannerInfo {
    i32 ID = xml("ID");
    i32 Cash = xml("Cash");  // price in starlight
    std::string ImageIcon = xml("ImageIcon");
};

struct T_ConsortiaCheckInReward {
    u8 kind;  // 1: for the alliance, 2: for the member
    i32 amount;
};

// Alliances that may enter the War of Nations.
struct T_CorpsWarInfo {
    u16 SignRank = xml("SignRank");
    u8 GuildMan = xml("GuildMan");
    u16 Fight = xml("Fight");
    u16 TeamLimit = xml("TeamLimit");
    u16 LegionTeam = xml("LegionTeam");
};

namespace StaticDB {

const T_CorpsSettings& GetCorpsSettings();
const T_ConsortiaLevelInfo* GetConsortiaLvlInfo(u8 level);  // level: from 1, though alliances count theirs from 0
const T_BuffInfo* GetBuffInfo(int id);
const T_BuffInfo* GetBuffInfoNextLvl(int id);
const T_ConsortiaJob* GetConsortiaJob(int donation);  // null: the member has no title yet
const T_CorpsBannerInfo* GetCorpsBannerInfo(int id);
const std::vector<T_CorpsBannerInfo>& GetCorpsBanners();  // in the order of the file
const std::vector<i32>& GetConsortiaMagics();
const std::vector<T_ConsortiaCheckInReward>& GetConsortiaCheckInRewards();
const T_CorpsWarInfo& GetCorpsWarInfo();

}  // namespace StaticDB
