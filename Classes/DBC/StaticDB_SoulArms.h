// Soul arms: what their levels, refined attributes, skills and souls give and cost.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

// The order in which all rows below list their values: that of a hero's bonus.
using SoulArmsValues = std::array<i32, 7>;

struct SoulArmsRules {
    i32 Default = xml("Default");
    i32 MAX = xml("MAX");  // the most experience that a player can hold
    u16 Exp = xml("Exp");
    u16 Book = xml("Book");  // an item's exp that makes one point
    u16 Daygive = xml("Daygive");
    i32 Explimit = xml("Explimit");
};

struct SoulArmsLVInfo {
    u8 Lv = xml("Lv");
    i32 Attack = xml("Attack");
    i32 Hp = xml("Hp");
    i32 Cost = xml("Cost");  // experience for the next level
    u16 GS = xml("GS");
};

// The price of a breakthrough from a level.
struct SoulArmsBreach {
    u8 level;
    TypeResInfoBig cost;
};

struct SoulArmsBaseInfo {
    u16 ID = xml("ID");
    u16 Order = xml("Order");
    std::vector<u16> OpenNeed = marks(xml("OpenNeed"));  // the marks of heroes who can carry it
    u8 AdvanceLV = xml("AdvanceLV");
    u8 Num = xml("Num");  // number of heroes for the advance
    std::vector<ItemInfo> BaseItem = xml("BaseItem").of(2);
    ItemInfo ItemNeed = xml("ItemNeed").of(2);  // the item that can replace one of the heroes
    std::vector<u16> Heroneed = marks(xml("Heroneed"));
    u8 AttributeNum = xml("AttributeNum");
    i32 NameId = xml("NameId");
    i32 Storytext = xml("Storytext");
    std::string Image = xml("Image");

  private:
    static std::vector<u16> marks(std::vector<i32> numbers) { return {numbers.begin(), numbers.end()}; }
};

struct SoulArmsRefineRules {
    std::vector<i32> lock = xml("lock");  // prices of one, two, ... locks, in starlight
    u16 FeatsRefresh = xml("FeatsRefresh");
    u16 CashRefresh = xml("CashRefresh");
    i32 HighRankingRefresh = xml("HighRankingRefresh");
    u16 Max = xml("Max");  // number of top attributes
    u16 Single = xml("Single");
    i32 OpenPrice = xml("OpenPrice");
};

struct SoulArmsRefineAttrbute {
    u16 ID = xml("ID");
    u8 Quality = xml("Quality");
    u16 Attack = xml("Attack");
    u16 HP = xml("HP");
    u16 Tenacity = xml("Tenacity");
    u16 Hit_DMG = xml("Hit_DMG");
    u16 Dodge = xml("Dodge");
    u16 Roquet = xml("Roquet");
    u16 Crit = xml("Crit");
    std::string Image = xml("Image");
    SoulArmsValues Values() const { return {HP, Attack, Tenacity, Hit_DMG, Dodge, Roquet, Crit}; }
};

// A tier's bonus for refined attributes.
struct SoulArmsAttributeAddInfo {
    u8 Quality = u8(int(xml("Quality")) + 1);
    u8 NeedNum = xml("NeedNum");
    u8 NeedQuality = xml("NeedQuality");
    u8 SkillAdd = xml("SkillAdd");
    i32 Attack = xml("Attack");
    i32 HP = xml("HP");
    i32 Tenacity = xml("Tenacity");
    i32 Hit_DMG = xml("Hit_DMG");
    i32 Dodge = xml("Dodge");
    i32 Roquet = xml("Roquet");
    i32 Crit = xml("Crit");
    SoulArmsValues Values() const { return {HP, Attack, Tenacity, Hit_DMG, Dodge, Roquet, Crit}; }
};

struct SoulArmsSkillRules {
    u16 Cash = xml("Cash");  // price of a refresh, in starlight
    u16 GiveType = xml("GiveType");
    u16 Num = xml("Num");
    u8 RefreshMaxLv = xml("RefreshMaxLv");
};

// A skill of soul arms, which replaces some of the skills that heroes cast.
struct SoulArmsSkillInfo {
    u16 Id = xml("Id");
    u8 Lvl = xml("Lvl");
    u8 levels = 0;  // number of levels of the skill's type
    u8 Order = xml("Order");
    i32 NameId = xml("NameId");
    i32 TextId = xml("TextId");
    i32 Tips = xml("Tips");
    std::vector<u16> SkillID = withoutZeros(xml("SkillID"));
    std::string Image = xml("Image");
    std::string ImageNew = inNewStyle(Image);
    i32 Type = xml("Type");
    u16 ItemID = xml("ItemID");  // the item that brings the skill; 0: none

  private:
    static std::vector<u16> withoutZeros(std::vector<i32> numbers);
    static std::string inNewStyle(std::string image);
};

struct SoulArmsSoulInfo {
    u16 Lv = 0, SkillLv = 0;
    i32 Attack = 0, HP = 0, Tenacity = 0, Hit = 0, Dodge = 0, Roquet = 0, Crit = 0;
    std::vector<TypeResInfoBig> Upgrade{};  // price of the next level
    SoulArmsValues Values() const { return {HP, Attack, Tenacity, Hit, Dodge, Roquet, Crit}; }
};

namespace StaticDB {

// ---- the arms
const SoulArmsRules& GetSoulArmsRules();
const std::map<u16, SoulArmsBaseInfo>& GetSoulArmsBaseInfos();
const SoulArmsBaseInfo* GetSoulArmsBaseInfo(u16 id);  // does not load the table
const SoulArmsLVInfo* GetSoulArmsLVInfo(u8 level);
int GetSoulArmsMaxLvl();
const SoulArmsBreach* GetSoulArmsBreach(u16 level);
inline int GetSoulArmsBook() { return GetSoulArmsRules().Book; }
inline i64 GetSoulArmsResourceMax() { return GetSoulArmsRules().MAX; }

// ---- refined attributes. A tier also gives the bonuses of all lower tiers.
const SoulArmsRefineRules& GetSoulArmsRefineRules();
int GetSoulArmsLockCash(u8 locks);
const SoulArmsRefineAttrbute* GetSoulArmsRefrineAttributeByID(u16 id);
const std::vector<SoulArmsAttributeAddInfo>& GetSoulArmsAttributeAdds();
void GetSoulArmsAttributeAdd(SoulArmsAttributeAddInfo& sum, i32 tier);
u8 GetSoulArmsAttrbuteAddSkillLv(i32 tier);

// ---- skills
const SoulArmsSkillRules& GetSoulArmsSkillRules();
std::vector<const SoulArmsSkillInfo*> GetSoulArmsSkillInfos();  // by type, then by id
const SoulArmsSkillInfo* GetSoulArmsSkillInfo(u16 id);
const SoulArmsSkillInfo* GetSoulArmsSkillInfoByLvl(i32 type, i32 level);

// ---- souls; row: the place in the table, from 1
const SoulArmsSoulInfo* GetSoulArmsSoulLVInfo(u16 row);
// The next row that raises the skill; if there is none, the row itself.
const SoulArmsSoulInfo* GetSoulArmsSoulLVInfoByNextSkillLv(u16 row);
void GetSoulAttrAdd(u8 row, u32* values);  // values: seven
u8 GetSoulArmsSoulAddSkillLv(u8 row);
int GetSoulMaxLvl();
bool CheckOpenSoul(u16 level);

}  // namespace StaticDB
