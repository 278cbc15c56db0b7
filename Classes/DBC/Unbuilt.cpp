/*
 * Defines members of StaticDB, StaticDB_Consortia and StaticDB_ST, and the free function
 * GetTextInfo, with bodies that look nothing up. Each body hands its own name to Unbuilt, and the
 * parameters have no names because none is read. Functions that return a value or a pointer mostly
 * pass on what Unbuilt gives, converted to their return type. Those that return a reference give a
 * constant, default-built object of their own instead. No call stores anything for a later one, so
 * the order of calls doesn't matter.
 */
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/ResInfo.h"
#include "Classes/DBC/StaticDB.h"
#include "Classes/DBC/StaticDB_Battle.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Consortia.h"
#include "Classes/DBC/StaticDB_Equipment.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_Language.h"
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/DBC/StaticDB_Plunder.h"
#include "Classes/DBC/StaticDB_Privilege.h"
#include "Classes/DBC/StaticDB_Resource.h"
#include "Classes/DBC/StaticDB_ST.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/DBC/StaticDB_SystemConfig.h"
#include "Classes/DBC/StaticDB_Talent.h"
#include "Classes/DBC/StaticDB_TopLevel.h"
#include "engine/Log.h"

// The value stands here and not in the class, so files that include the header can read the number
// but can't use it in a constant expression such as an array size. A new value only needs this
// file compiled again.
const int StaticDB::m_nRegistCount = 162;
// Unbuilt is called as a statement and the text is returned separately. The literal lives as long
// as the program, so a caller may keep the pointer and must not free it. Every id gets the same
// text.
const char* GetTextInfo(unsigned int) {
    Unbuilt("GetTextInfo");
    return "";
}
void StaticDB::Init() { Unbuilt("StaticDB::Init"); }
// The counter comes by reference but is left as it was. A caller that waits for it to move makes
// no progress through this call; the returned bool is all it learns.
bool StaticDB::InitData(int&) { return Unbuilt("StaticDB::InitData"); }
bool StaticDB::_initData(int) { return Unbuilt("StaticDB::_initData"); }
// The return type alone picks the conversion: the same expression gives a pointer here, a float in
// GetPlunderSacle and an i32 in GetHeroRevivCash. A changed return type in the header therefore
// has to be one that the result of Unbuilt converts to.
const T_Positon* StaticDB::GetBattlePosition(u8) { return Unbuilt("StaticDB::GetBattlePosition"); }
float StaticDB::GetPlunderSacle(i32, i32) { return Unbuilt("StaticDB::GetPlunderSacle"); }
i32 StaticDB::GetHeroRevivCash() { return Unbuilt("StaticDB::GetHeroRevivCash"); }
u32 StaticDB::GetHeroPosyMeltingBlueEssence(i32) { return Unbuilt("StaticDB::GetHeroPosyMeltingBlueEssence"); }
const T_BuildInfo* StaticDB::GetBuildInfo(u16) { return Unbuilt("StaticDB::GetBuildInfo"); }
const T_BuildLvlInfo* StaticDB::GetBuildLvlInfo(u16, u8) { return Unbuilt("StaticDB::GetBuildLvlInfo"); }
const T_BuildInfo* StaticDB::GetCityCentreInfo() { return Unbuilt("StaticDB::GetCityCentreInfo"); }
// The record is passed by value and ends with the call. Nothing is kept, so a later GetBuildInfo
// with its id doesn't depend on it.
void StaticDB::AddBuildInfo(T_BuildInfo) { Unbuilt("StaticDB::AddBuildInfo"); }
i32 StaticDB::GetAddQueueCredit(u16) { return Unbuilt("StaticDB::GetAddQueueCredit"); }
bool StaticDB::GetBuildingSellTip(i32) { return Unbuilt("StaticDB::GetBuildingSellTip"); }
i32 StaticDB::GetHeroBindBuildingExp(i32, i32) { return Unbuilt("StaticDB::GetHeroBindBuildingExp"); }
const T_BuildingBindHeroLevelInfo* StaticDB::GetBuildingBindHeroLevelInfo(u8, u8, u32) {
    return Unbuilt("StaticDB::GetBuildingBindHeroLevelInfo");
}
// The three lookups for bound heroes take their integers in different widths: u8, u8, u32 above,
// u16, u8, u8 here and u8, u8, u8 below. Integers convert silently, so a call with swapped
// arguments still compiles; check the order against the header.
const T_BuildingBindHeroLevelInfo* StaticDB::GetBuildingBindHeroLevelInfoNext(u16, u8, u8) {
    return Unbuilt("StaticDB::GetBuildingBindHeroLevelInfoNext");
}
const T_BuildingBindHeroLevelInfo* StaticDB::GetBuildingBindHeroLevelInfoByLevel(u8, u8, u8) {
    return Unbuilt("StaticDB::GetBuildingBindHeroLevelInfoByLevel");
}
void StaticDB::InitBuildingTotem() { Unbuilt("StaticDB::InitBuildingTotem"); }
// Both numbers are dropped. After SetBuildingTotem(1, 5), GetBuildingTotem(1) answers just as it
// did before.
void StaticDB::SetBuildingTotem(i32, i32) { Unbuilt("StaticDB::SetBuildingTotem"); }
i32 StaticDB::GetBuildingTotem(i32) { return Unbuilt("StaticDB::GetBuildingTotem"); }
bool StaticDB_Consortia::InitData(int&) { return Unbuilt("StaticDB_Consortia::InitData"); }
void StaticDB_Consortia::InitBuildInfo() { Unbuilt("StaticDB_Consortia::InitBuildInfo"); }
// StaticDB has members with the same names, such as GetHeroUpgradeExp and GetHeroLevel. The class
// name in the string is what tells the two apart, so keep it when copying a body.
u32 StaticDB_Consortia::GetHeroUpgradeExp(u16, u8) { return Unbuilt("StaticDB_Consortia::GetHeroUpgradeExp"); }
u8 StaticDB_Consortia::GetHeroLevel(u16, u32) { return Unbuilt("StaticDB_Consortia::GetHeroLevel"); }
u32 StaticDB_Consortia::GetHeroSkillUpgradeExp(u16, u8) {
    return Unbuilt("StaticDB_Consortia::GetHeroSkillUpgradeExp");
}
u8 StaticDB_Consortia::GetHeroSkillLevel(u16, u32) { return Unbuilt("StaticDB_Consortia::GetHeroSkillLevel"); }
u32 StaticDB_Consortia::GetHeroMaxSkillExp(u16) { return Unbuilt("StaticDB_Consortia::GetHeroMaxSkillExp"); }
// A reference needs an object that outlives the call; a temporary converted from Unbuilt would be
// gone on return. The static map is built on the first call and is the same empty one afterwards.
const std::map<u16, const T_HeroInfo*>& StaticDB_Consortia::GetGuideHeroInfos() {
    // The return type is repeated whole and stripped of its const and reference here. With the
    // reference left in, the line would declare a reference without an initializer, which doesn't
    // compile.
    static const std::remove_cvref_t<const std::map<u16, const T_HeroInfo*>&> none;
    Unbuilt("StaticDB_Consortia::GetGuideHeroInfos");
    return none;
}
const T_HeroInfo* StaticDB_Consortia::GetGuideHeroInfo(u16) { return Unbuilt("StaticDB_Consortia::GetGuideHeroInfo"); }
// The pointer is not stored, so the caller's ownership is unchanged and the map from
// GetGuideHeroInfos stays empty.
void StaticDB_Consortia::AddGuideHeroInfo(const T_HeroInfo*) { Unbuilt("StaticDB_Consortia::AddGuideHeroInfo"); }
const GuildDonateSingleConfig* StaticDB_Consortia::GetGuildDonateSingleConfig(u16) {
    return Unbuilt("StaticDB_Consortia::GetGuildDonateSingleConfig");
}
const GuildDonateHeroStarConfig* StaticDB_Consortia::GetGuildDonateHeroStarConfig(u16) {
    return Unbuilt("StaticDB_Consortia::GetGuildDonateHeroStarConfig");
}
const T_GuildHeroManualInfo* StaticDB_Consortia::GetHeroManualInfo(u16) {
    return Unbuilt("StaticDB_Consortia::GetHeroManualInfo");
}
// The static belongs to this function alone. Each function that returns a reference has its own
// object, even where two return the same type.
const std::map<u16, ConsortiaDefend>& StaticDB_Consortia::GetConsortiaDefends() {
    static const std::remove_cvref_t<const std::map<u16, ConsortiaDefend>&> none;
    Unbuilt("StaticDB_Consortia::GetConsortiaDefends");
    return none;
}
const ConsortiaDefend* StaticDB_Consortia::GetConsortiaDefend(u16) {
    return Unbuilt("StaticDB_Consortia::GetConsortiaDefend");
}
const StaticDB_Consortia::Donation& StaticDB_Consortia::GetDonation() {
    // A constant without an initializer must get all its values from its type. Unless the struct
    // has a default constructor of its own, a new plain number in it needs a default value, or
    // this line stops compiling. The same holds for Advance, HeroSettings, HeroAwakeSettings and
    // ItemSettings.
    static const std::remove_cvref_t<const StaticDB_Consortia::Donation&> none;
    Unbuilt("StaticDB_Consortia::GetDonation");
    return none;
}
const StaticDB_Consortia::Advance& StaticDB_Consortia::GetAdvance() {
    static const std::remove_cvref_t<const StaticDB_Consortia::Advance&> none;
    Unbuilt("StaticDB_Consortia::GetAdvance");
    return none;
}
const T_EquipmentLvlInfo* StaticDB::GetEquipmentLvlInfo(u16) { return Unbuilt("StaticDB::GetEquipmentLvlInfo"); }
const T_EquipmentLvlInfo* StaticDB::GetConsumeItemInfo(u16) { return Unbuilt("StaticDB::GetConsumeItemInfo"); }
const T_EquipmentLvlInfo* StaticDB::GetRunesLvlInfoById(u16) { return Unbuilt("StaticDB::GetRunesLvlInfoById"); }
const T_EquipmentInfo* StaticDB::GetRunesInfoById(u16) { return Unbuilt("StaticDB::GetRunesInfoById"); }
const T_EquipmentInfo* StaticDB::GetRunesInfoByIconId(u16) { return Unbuilt("StaticDB::GetRunesInfoByIconId"); }
u32 StaticDB::GetRunesChangeCurrency(i32, i32) { return Unbuilt("StaticDB::GetRunesChangeCurrency"); }
const T_InscriptionLvlInfo* StaticDB::GetInscriptionLvlInfo(u8) { return Unbuilt("StaticDB::GetInscriptionLvlInfo"); }
const T_InscriptionLvlInfo* StaticDB::GetPosyLevelInfo(u8) { return Unbuilt("StaticDB::GetPosyLevelInfo"); }
const T_InscriptionLvlInfo* StaticDB::GetInscriptionLvlInfoByLvlMax(u8) {
    return Unbuilt("StaticDB::GetInscriptionLvlInfoByLvlMax");
}
const T_InscriptionLvlInfo* StaticDB::GetInscriptionLvlInfoByLvlMax1(u8) {
    return Unbuilt("StaticDB::GetInscriptionLvlInfoByLvlMax1");
}
i32 StaticDB::GetInscriptionBreachLvl() { return Unbuilt("StaticDB::GetInscriptionBreachLvl"); }
const StaticDB::HeroSettings& StaticDB::GetHeroSettings() {
    static const std::remove_cvref_t<const StaticDB::HeroSettings&> none;
    Unbuilt("StaticDB::GetHeroSettings");
    return none;
}
const T_HeroInfo* StaticDB::GetHeroInfo(u16) { return Unbuilt("StaticDB::GetHeroInfo"); }
const T_HeroInfo* StaticDB::GetHeroInfoByMark(u16) { return Unbuilt("StaticDB::GetHeroInfoByMark"); }
const T_HeroInfo* StaticDB::GetAwakeHeroInfo(u16) { return Unbuilt("StaticDB::GetAwakeHeroInfo"); }
// The icon name is only borrowed for the call, so a temporary string can be passed.
u16 StaticDB::GetHeroIDByIcon(const std::string&) { return Unbuilt("StaticDB::GetHeroIDByIcon"); }
u32 StaticDB::GetHeroUpgradeExp(u16, u8) { return Unbuilt("StaticDB::GetHeroUpgradeExp"); }
u8 StaticDB::GetHeroLevel(u16, u32) { return Unbuilt("StaticDB::GetHeroLevel"); }
u32 StaticDB::GetHeroSkillUpgradeExp(u16, u8) { return Unbuilt("StaticDB::GetHeroSkillUpgradeExp"); }
u8 StaticDB::GetHeroSkillLevel(u16, u32) { return Unbuilt("StaticDB::GetHeroSkillLevel"); }
u32 StaticDB::GetHeroMaxSkillExp(u16) { return Unbuilt("StaticDB::GetHeroMaxSkillExp"); }
u8 StaticDB::GetHeroRevive(u8) { return Unbuilt("StaticDB::GetHeroRevive"); }
const T_HeroAwakeInfo* StaticDB::GetHeroAwarkInfo(u16) { return Unbuilt("StaticDB::GetHeroAwarkInfo"); }
const StaticDB::HeroAwakeSettings& StaticDB::GetHeroAwakeSettings() {
    static const std::remove_cvref_t<const StaticDB::HeroAwakeSettings&> none;
    Unbuilt("StaticDB::GetHeroAwakeSettings");
    return none;
}
const T_ItemInfo* StaticDB::GetItemDBInfo(u16) { return Unbuilt("StaticDB::GetItemDBInfo"); }
// The list is returned by pointer, which can be null, so this function needs no static object,
// unlike those that return a vector by reference.
const std::vector<T_ItemExChange>* StaticDB::GetItemExChangeList(u16) {
    return Unbuilt("StaticDB::GetItemExChangeList");
}
const StaticDB::ItemSettings& StaticDB::GetItemSettings() {
    static const std::remove_cvref_t<const StaticDB::ItemSettings&> none;
    Unbuilt("StaticDB::GetItemSettings");
    return none;
}
const T_LangInfo* StaticDB::GetLangInfo(u8) { return Unbuilt("StaticDB::GetLangInfo"); }
// The map has no entries, so a loop over it runs zero times, while at() throws for every key.
const std::map<u8, T_LangInfo>& StaticDB::GetLangInfos() {
    static const std::remove_cvref_t<const std::map<u8, T_LangInfo>&> none;
    Unbuilt("StaticDB::GetLangInfos");
    return none;
}
bool StaticDB::LoadTextInfo() { return Unbuilt("StaticDB::LoadTextInfo"); }
bool StaticDB::_initLang() { return Unbuilt("StaticDB::_initLang"); }
const T_MagicInfo* StaticDB::GetMagicInfo(u16) { return Unbuilt("StaticDB::GetMagicInfo"); }
const T_MagicLvlInfo* StaticDB::GetMagicLvlInfo(u16, u8) { return Unbuilt("StaticDB::GetMagicLvlInfo"); }
const T_NobilityInfo* StaticDB::GetNobilityInfo(i32) { return Unbuilt("StaticDB::GetNobilityInfo"); }
const T_NobilityInfo* StaticDB::GetNobilityInfoByBattlePower(i32) {
    return Unbuilt("StaticDB::GetNobilityInfoByBattlePower");
}
const T_NobilityTalentAdd* StaticDB::GetNobilityTalentAdd(i32, E_NobilityType) {
    return Unbuilt("StaticDB::GetNobilityTalentAdd");
}
const T_NobilityTalentAdd* StaticDB::GetFirstNobilityTalentAdd(T_NobilityTalentType, E_NobilityType) {
    return Unbuilt("StaticDB::GetFirstNobilityTalentAdd");
}
// Shares its name with the lookup above, and both give Unbuilt the same string, so the name alone
// doesn't show which overload was called.
void StaticDB::GetNobilityTalentAdd(NobilityTalents&, u32, E_NobilityType) {
    Unbuilt("StaticDB::GetNobilityTalentAdd");
}
// The result parameter is not written, nor is it cleared. The caller reads back whatever it held
// before, so it has to be initialized first; the same goes for the function above and the one
// below.
void StaticDB::GetNextNobilityTalentAdd(NobilityTalents&, u32, u32, E_NobilityType) {
    Unbuilt("StaticDB::GetNextNobilityTalentAdd");
}
void StaticDB::GetNobilityTalentAddValue(std::map<T_NobilityTalentType, T_NobilityTalent>&, u32, E_NobilityType) {
    Unbuilt("StaticDB::GetNobilityTalentAddValue");
}
// An array parameter is really a pointer, so the compiler doesn't check the 7. No element is
// written: the caller's numbers stay as they were, whatever the returned bool says.
bool StaticDB::GetNobilityLvAttrValue(u32[7], u32, E_NobilityType) {
    return Unbuilt("StaticDB::GetNobilityLvAttrValue");
}
i32 StaticDB::GetNobilityLvPer(u32, E_Nobility_LvPerType) { return Unbuilt("StaticDB::GetNobilityLvPer"); }
i32 StaticDB::GetPlunderItemID() { return Unbuilt("StaticDB::GetPlunderItemID"); }
const std::vector<i32>& StaticDB::GetPlunderShowHeroID() {
    static const std::remove_cvref_t<const std::vector<i32>&> none;
    Unbuilt("StaticDB::GetPlunderShowHeroID");
    return none;
}
const T_PlunderCenterLevelGoldCoin* StaticDB::GetPlunderCostCoinByCityLevel(i32) {
    return Unbuilt("StaticDB::GetPlunderCostCoinByCityLevel");
}
// The vector is empty, so front() and [0] have nothing to refer to. Callers have to look at
// empty() or size() first.
const std::vector<T_PlunderAcivityGift>& StaticDB::GetPlunderAcicityGift() {
    static const std::remove_cvref_t<const std::vector<T_PlunderAcivityGift>&> none;
    Unbuilt("StaticDB::GetPlunderAcicityGift");
    return none;
}
const T_Privilege* StaticDB::GetPrivilegeByID(E_PrivilegeType, E_PrivilegeCorrelation) {
    return Unbuilt("StaticDB::GetPrivilegeByID");
}
// The argument plays no part: every value gets the same empty vector. GetPrivilegeCount gets its
// number separately, from Unbuilt, so a loop over this list should be bounded by the list's own
// size().
const std::vector<T_Privilege>& StaticDB::GetPrivilegeList(i32) {
    static const std::remove_cvref_t<const std::vector<T_Privilege>&> none;
    Unbuilt("StaticDB::GetPrivilegeList");
    return none;
}
i32 StaticDB::GetPrivilegeCount(i32) { return Unbuilt("StaticDB::GetPrivilegeCount"); }
u32 StaticDB::GetPrivilegeValue(E_PrivilegeType, E_PrivilegeCorrelation, u32) {
    return Unbuilt("StaticDB::GetPrivilegeValue");
}
bool StaticDB::IsConsortiaHomes(i32, i32) { return Unbuilt("StaticDB::IsConsortiaHomes"); }
const PlayerResInfo* StaticDB::GetPlayerResInfo(u16) { return Unbuilt("StaticDB::GetPlayerResInfo"); }
const T_STL_Event* StaticDB::GetSTLEvent(u16) { return Unbuilt("StaticDB::GetSTLEvent"); }
bool StaticDB_ST::InitData(int&) { return Unbuilt("StaticDB_ST::InitData"); }
const T_STL_PLOT* StaticDB_ST::GetSTLPlotInfo(i32) { return Unbuilt("StaticDB_ST::GetSTLPlotInfo"); }
// Adds no entries and removes none, so a map that the caller has already filled keeps its content.
void StaticDB_ST::GetAdditionPlots(std::map<u16, T_STL_PLOT>&, u16, u16) { Unbuilt("StaticDB_ST::GetAdditionPlots"); }
u16 StaticDB_ST::GetSandTableLvl(u32) { return Unbuilt("StaticDB_ST::GetSandTableLvl"); }
i32 StaticDB_ST::GetSTLExpByLvl(u8) { return Unbuilt("StaticDB_ST::GetSTLExpByLvl"); }
const T_STL_LevelExp* StaticDB_ST::GetSTLvlInfo(u8) { return Unbuilt("StaticDB_ST::GetSTLvlInfo"); }
u8 StaticDB_ST::GetBuySp(u8) { return Unbuilt("StaticDB_ST::GetBuySp"); }
u8 StaticDB_ST::GetTopLevel() { return Unbuilt("StaticDB_ST::GetTopLevel"); }
i32 StaticDB_ST::GetSTPowerLimit() { return Unbuilt("StaticDB_ST::GetSTPowerLimit"); }
// The team is left as the caller built it, and with no return value there is nothing to tell that
// apart from a filled one.
void StaticDB_ST::GetSTMonsterTeam(i32, MonsterTeam&) { Unbuilt("StaticDB_ST::GetSTMonsterTeam"); }
i32 StaticDB_ST::GetSTMonsterTeamHead(i32) { return Unbuilt("StaticDB_ST::GetSTMonsterTeamHead"); }
i32 StaticDB_ST::GetGodKillSTMosterCost(i32) { return Unbuilt("StaticDB_ST::GetGodKillSTMosterCost"); }
i32 StaticDB_ST::GetKillSTMosterSPCost(i32) { return Unbuilt("StaticDB_ST::GetKillSTMosterSPCost"); }
i32 StaticDB_ST::GetBuySPNeedCredit(i32) { return Unbuilt("StaticDB_ST::GetBuySPNeedCredit"); }
i32 StaticDB_ST::GetRestoreSP() { return Unbuilt("StaticDB_ST::GetRestoreSP"); }
const T_ST_Boss* StaticDB_ST::GetSTBossInfo(u32) { return Unbuilt("StaticDB_ST::GetSTBossInfo"); }
const T_ST_BossSkill* StaticDB_ST::GetSTBossSkill(i32) { return Unbuilt("StaticDB_ST::GetSTBossSkill"); }
const T_ST_BattleBuff* StaticDB_ST::GetSTBattleBuffInfo(u32) { return Unbuilt("StaticDB_ST::GetSTBattleBuffInfo"); }
const T_SkillInfo* StaticDB::GetSkillInfo(u16) { return Unbuilt("StaticDB::GetSkillInfo"); }
// The overload with a level is chosen by the number of arguments, yet it hands Unbuilt the same
// name as the one without.
const T_SkillInfo* StaticDB::GetSkillInfo(u16, u8) { return Unbuilt("StaticDB::GetSkillInfo"); }
const T_BufferInfo* StaticDB::GetBufferInfo(u16) { return Unbuilt("StaticDB::GetBufferInfo"); }
const T_SummonInfo* StaticDB::GetSummonInfo(u16) { return Unbuilt("StaticDB::GetSummonInfo"); }
u8 StaticDB::GetBufferAppend(u8) { return Unbuilt("StaticDB::GetBufferAppend"); }
const T_SoldierInfo* StaticDB::GetSoldierInfo(u16) { return Unbuilt("StaticDB::GetSoldierInfo"); }
const T_SoldierLvlInfo* StaticDB::GetSoldierLvlInfo(u8, u8) { return Unbuilt("StaticDB::GetSoldierLvlInfo"); }
const T_SystemConfig* StaticDB::GetSystemConfig() { return Unbuilt("StaticDB::GetSystemConfig"); }
const T_TalentInfo* StaticDB::GetTalentInfo(u16) { return Unbuilt("StaticDB::GetTalentInfo"); }
u8 StaticDB::GetTalentMaxLvl(u8) { return Unbuilt("StaticDB::GetTalentMaxLvl"); }
const T_TalentUpgradeInfo* StaticDB::GetTalentUpgradeInfo(u16) { return Unbuilt("StaticDB::GetTalentUpgradeInfo"); }
i32 StaticDB::GetTalentCash() { return Unbuilt("StaticDB::GetTalentCash"); }
const TalentManualInfo* StaticDB::GetTalentManualSkillInfoByLvl(i32, i32) {
    return Unbuilt("StaticDB::GetTalentManualSkillInfoByLvl");
}
const std::vector<const TalentManualInfo*>& StaticDB::GetTalentManualInfos() {
    // Only the outer const is stripped. The one inside the angle brackets belongs to the element
    // type and stays, so the records remain read-only through these pointers.
    static const std::remove_cvref_t<const std::vector<const TalentManualInfo*>&> none;
    Unbuilt("StaticDB::GetTalentManualInfos");
    return none;
}
// As with GetNobilityLvAttrValue, the array keeps the caller's values.
bool StaticDB::GetHeroTopLevelAttr(u32[7], u16) { return Unbuilt("StaticDB::GetHeroTopLevelAttr"); }
const std::vector<TopLevelInfo>& StaticDB::GetTopLevelInfos() {
    static const std::remove_cvref_t<const std::vector<TopLevelInfo>&> none;
    Unbuilt("StaticDB::GetTopLevelInfos");
    return none;
}
const TopLevelInfo* StaticDB::GetTopLevelInfoByLvl(i32) { return Unbuilt("StaticDB::GetTopLevelInfoByLvl"); }
// Returns by value, so each call gives the caller a vector of its own and no static object is
// needed. The elements are plain pointers: destroying the vector doesn't free what they point to.
std::vector<const TopLevelInfo*> StaticDB::GetVecTopLevelByLvl(i32) { return Unbuilt("StaticDB::GetVecTopLevelByLvl"); }
i32 StaticDB::GetAddBattlePowerByTopLevel(i32) { return Unbuilt("StaticDB::GetAddBattlePowerByTopLevel"); }
