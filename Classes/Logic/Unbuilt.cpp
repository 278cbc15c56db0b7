// Bodies to come.
#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/Logic/Building.h"
#include "Classes/Logic/BuildingBindHeroExpLevel.h"
#include "Classes/Logic/CHeroTeamMgr.h"
#include "Classes/Logic/CItemMgr.h"
#include "Classes/Logic/GameObject.h"
#include "Classes/Logic/GameObjectManager.h"
#include "Classes/Logic/Goblin.h"
#include "Classes/Logic/Hero.h"
#include "Classes/Logic/Player.h"
#include "Classes/Logic/PlayerBase.h"
#include "Classes/Logic/Player_Building.h"
#include "Classes/Logic/Player_Hero.h"
#include "Classes/Logic/Player_LocalTeam.h"
#include "Classes/Logic/Player_Power.h"
#include "Classes/Logic/Player_Res.h"
#include "Classes/Logic/Player_Soldier.h"
#include "Classes/Logic/Player_Wealth.h"
#include "Classes/Logic/Soldier.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "engine/Log.h"

// Defines members of the building, hero, player, item and team classes, plus a few free resource
// functions, nearly all as a body that passes its own qualified name as a string literal to
// Unbuilt. Functions with a result mostly return the value of that call, which must therefore
// convert to types as different as bool, integers, pointers, std::string and a vector of strings;
// void ones drop it. Parameters are unnamed and no member is read, so the bodies share no state.
// The exceptions are two Hero getters that return references to function-local statics,
// GetMainPlayer, which holds the one Player object, and the constructors, which pass the player
// kind down to PlayerBase.
GameObject::~GameObject() {}
GameObject* GameObjectManager::CreateObject(E_GameObjectType, u16) {
    // A return statement copy-initialises the result, so the value of Unbuilt has to convert to
    // GameObject* implicitly. A conversion marked explicit would not be considered here, nor in
    // the other functions that return the call directly.
    return Unbuilt("GameObjectManager::CreateObject");
}
// The literal repeats the method's spelling by hand, DestoryObject included, and the compiler does
// not compare the two. Renaming a method means changing its string as well, or a search for the
// name will find only one of them.
bool GameObjectManager::DestoryObject(GameObject*) { return Unbuilt("GameObjectManager::DestoryObject"); }
void GameObjectManager::UnBindNode(GameObject*, INode*) { Unbuilt("GameObjectManager::UnBindNode"); }
// The trailing const is part of the signature and has to match the declaration in the class.
// Dropping it on one side only makes this a different function, which the compiler rejects as
// undeclared.
void GameObjectManager::PrintObjLog(int) const { Unbuilt("GameObjectManager::PrintObjLog"); }
void Building::SetBaseID(u16) { Unbuilt("Building::SetBaseID"); }
void Building::SetLvl(u8) { Unbuilt("Building::SetLvl"); }
void Building::SetBuildSkinLvlInfo(const T_BuildSkinLvlInfo*) { Unbuilt("Building::SetBuildSkinLvlInfo"); }
int Building::GetSkinId() const { return Unbuilt("Building::GetSkinId"); }
bool Building::Is(E_BuildingSubType) const { return Unbuilt("Building::Is"); }
bool Building::IsOf(u8, u8) const { return Unbuilt("Building::IsOf"); }
bool Building::IsHeroPost() const { return Unbuilt("Building::IsHeroPost"); }
void Building::StartJob(int) { Unbuilt("Building::StartJob"); }
int Building::GetSpareTotalTime() const { return Unbuilt("Building::GetSpareTotalTime"); }
void Building::Update(float) { Unbuilt("Building::Update"); }
void Building::_modifySpareTime(float) { Unbuilt("Building::_modifySpareTime"); }
void Building::_updateStorage(float) { Unbuilt("Building::_updateStorage"); }
void BuildingBindHeroExpLevel::SetExp(u8, u8, u32) { Unbuilt("BuildingBindHeroExpLevel::SetExp"); }
// All three parameters share the type u8, so swapped arguments compile without complaint. Wider
// integers are also cut to 8 bits on the way in: 300 arrives as 300 - 256 = 44.
void BuildingBindHeroExpLevel::SetLevel(u8, u8, u8) { Unbuilt("BuildingBindHeroExpLevel::SetLevel"); }
void Soldier::SetBaseID(u16) { Unbuilt("Soldier::SetBaseID"); }
void Goblin::SetBaseID(u16) { Unbuilt("Goblin::SetBaseID"); }
bool Goblin::SetEventData(const GoblinEventInfo&) { return Unbuilt("Goblin::SetEventData"); }
void Hero::SetBaseID(u16) { Unbuilt("Hero::SetBaseID"); }
void Hero::SetExp(int) { Unbuilt("Hero::SetExp"); }
void Hero::SetSkillExp(u32) { Unbuilt("Hero::SetSkillExp"); }
void Hero::SetSkillLvl(int) { Unbuilt("Hero::SetSkillLvl"); }
u16 Hero::GetSkillId() { return Unbuilt("Hero::GetSkillId"); }
int Hero::GetTalentBattlePower() const { return Unbuilt("Hero::GetTalentBattlePower"); }
bool Hero::IsCanPromotionOnly() const { return Unbuilt("Hero::IsCanPromotionOnly"); }
bool Hero::IsCanAwake() const { return Unbuilt("Hero::IsCanAwake"); }
bool Hero::IsCanPeakLevel() const { return Unbuilt("Hero::IsCanPeakLevel"); }
int Hero::GetAwakeStarLevel() const { return Unbuilt("Hero::GetAwakeStarLevel"); }
// Returned by value, so the caller holds its own string and need not worry about how long the Hero
// lives.
std::string Hero::GetAwakeStarIcon() const { return Unbuilt("Hero::GetAwakeStarIcon"); }
void Hero::SetHeroTeamId(int, int) { Unbuilt("Hero::SetHeroTeamId"); }
void Hero::SetSiteData(Hero_SiteType, int) { Unbuilt("Hero::SetSiteData"); }
void Hero::SetPosyInfo(u8, const u16*) { Unbuilt("Hero::SetPosyInfo"); }
void Hero::InlayPosyId(u8, u16) { Unbuilt("Hero::InlayPosyId"); }
// The return type is a reference, so it needs an array that outlives the call, which the local
// static provides. Every Hero gets the same array back, so its address tells nothing about which
// hero was asked. Callers see it as const and cannot change it for one another without a cast.
const std::array<u16, 4>& Hero::GetPosys() {
    // No initialiser is needed because objects with static storage are zero-filled first, so the
    // four u16 entries read 0, 0, 0, 0. Without the static keyword the entries would be
    // indeterminate and the returned reference would dangle.
    static std::array<u16, 4> none;
    // The value of this call is dropped instead of returned. Returning a converted value directly
    // would bind the reference to a temporary that ends with the return statement.
    Unbuilt("Hero::GetPosys");
    return none;
}
int Hero::HasPosys() const { return Unbuilt("Hero::HasPosys"); }
void Hero::SetEquipmentData(const EquipmentDataInfo*, int) { Unbuilt("Hero::SetEquipmentData"); }
// The result points to const data, so callers can read the equipment record through it but not
// edit it; SetEquipmentData is the entry point that takes a record in.
const EquipmentDataInfo* Hero::GetEquipmentData(int) const { return Unbuilt("Hero::GetEquipmentData"); }
int Hero::GetEquipLevel(int) const { return Unbuilt("Hero::GetEquipLevel"); }
bool Hero::HasEquipment() const { return Unbuilt("Hero::HasEquipment"); }
const T_EquipRefineSame* Hero::GetEquipRefineSame() { return Unbuilt("Hero::GetEquipRefineSame"); }
void Hero::SetSoulArms(const SoulArmsInfoNode*) { Unbuilt("Hero::SetSoulArms"); }
void Hero::SetSoulArmsInEctype(const EctypeSoulArms&) { Unbuilt("Hero::SetSoulArmsInEctype"); }
void Hero::SetSoulArmsWithRefineData(u16, u8, u8) { Unbuilt("Hero::SetSoulArmsWithRefineData"); }
void Hero::SetSoulArmsWithData(u16, const u32*) { Unbuilt("Hero::SetSoulArmsWithData"); }
bool Hero::IsEquipSoulArms() const { return Unbuilt("Hero::IsEquipSoulArms"); }
void Hero::SetFateLvl(u8) { Unbuilt("Hero::SetFateLvl"); }
void Hero::SetHeroSkinLvlInfo(const std::vector<HeroSkinLvlInfo>&) { Unbuilt("Hero::SetHeroSkinLvlInfo"); }
void Hero::SetHeroSkinAttrAdd(const u32*) { Unbuilt("Hero::SetHeroSkinAttrAdd"); }
void Hero::SetProtectorLv(u8) { Unbuilt("Hero::SetProtectorLv"); }
void Hero::SetCampStarLv(u8, const u8*) { Unbuilt("Hero::SetCampStarLv"); }
void Hero::SetTopLevel(u16) { Unbuilt("Hero::SetTopLevel"); }
void Hero::SetNobilityAttr(const u32*) { Unbuilt("Hero::SetNobilityAttr"); }
void Hero::SetArtifactData(const ArtifactData*) { Unbuilt("Hero::SetArtifactData"); }
void Hero::SetPetInfo(Hero*) { Unbuilt("Hero::SetPetInfo"); }
void Hero::SetSuperPetAttr(u8, const SUPER_PET_ATTR_INFO*) { Unbuilt("Hero::SetSuperPetAttr"); }
void Hero::SetPetAttrAdd(const u32*) { Unbuilt("Hero::SetPetAttrAdd"); }
// Works like GetPosys: the reference must refer to something that stays alive after the return, so
// a function-local static is used and shared by all callers, whichever Hero they ask.
const HeroBonus& Hero::GetPetAttrAdd() {
    // Constructed once, on the first call, and kept until the program exits. It is a separate
    // object from the static of the same name in GetPosys, since each is local to its own
    // function.
    static HeroBonus none;
    Unbuilt("Hero::GetPetAttrAdd");
    return none;
}
void Hero::ClearAttrAdd() { Unbuilt("Hero::ClearAttrAdd"); }
void Hero::ClearAll() { Unbuilt("Hero::ClearAll"); }
u32 Hero::GetAttack() const { return Unbuilt("Hero::GetAttack"); }
u32 Hero::GetMaxHP() const { return Unbuilt("Hero::GetMaxHP"); }
u32 Hero::GetDefend() const { return Unbuilt("Hero::GetDefend"); }
// Not const, unlike GetAttack, GetMaxHP and GetDefend, so it cannot be called through a const Hero
// pointer or reference. GetHpAdd, GetAttr and GetPower have the same limit, which matters when a
// helper takes its hero as const.
u32 Hero::GetAttackAdd(bool) { return Unbuilt("Hero::GetAttackAdd"); }
u32 Hero::GetHpAdd(bool) { return Unbuilt("Hero::GetHpAdd"); }
u32 Hero::GetAttr(Hero_Attr, bool) { return Unbuilt("Hero::GetAttr"); }
u32 Hero::GetEquipBaseAttr(int) { return Unbuilt("Hero::GetEquipBaseAttr"); }
// A bare u32 pointer carries no element count, so the compiler cannot check how much room the
// caller provides. GetRedHeroAttrAll and GetConsortiaTechInfo take their pointer the same way,
// whereas GetEquipBaseAttr hands a single value back directly.
bool Hero::GetEquipBaseAttrAll(u32*) { return Unbuilt("Hero::GetEquipBaseAttrAll"); }
u32 Hero::GetRedHeroAttr(Hero_Attr) { return Unbuilt("Hero::GetRedHeroAttr"); }
bool Hero::GetRedHeroAttrAll(u32*) { return Unbuilt("Hero::GetRedHeroAttrAll"); }
u32 Hero::GetConsortiaTechPersonSkillAdd(Hero_Attr) { return Unbuilt("Hero::GetConsortiaTechPersonSkillAdd"); }
bool Hero::GetConsortiaTechInfo(u32*) { return Unbuilt("Hero::GetConsortiaTechInfo"); }
double Hero::getAttStarAddtionPercentage() const { return Unbuilt("Hero::getAttStarAddtionPercentage"); }
const T_EquipmentLvlInfo* Hero::GetEquipmentLvlInfoAdd() { return Unbuilt("Hero::GetEquipmentLvlInfoAdd"); }
u32 Hero::GetPower() { return Unbuilt("Hero::GetPower"); }
Hero* Hero::Clone(bool) { return Unbuilt("Hero::Clone"); }
void Hero::ToBattleData(Kq_Hero_Data*, Hero*) { Unbuilt("Hero::ToBattleData"); }
// The keyword static may appear only on the declaration inside the class, not on a definition out
// here. Look at the declaration before using this or a member field in the body, because a static
// member function has no object to work on.
Hero_Attr Hero::ConvertToHeroAttr(u8) { return Unbuilt("Hero::ConvertToHeroAttr"); }
Hero_Attr Hero::ConvertToTDHeroAttr(u8) { return Unbuilt("Hero::ConvertToTDHeroAttr"); }
const char* Hero::GetHeroCampBg(u16) { return Unbuilt("Hero::GetHeroCampBg"); }
const char* Hero::GetAttrIcon(Hero_Attr) { return Unbuilt("Hero::GetAttrIcon"); }
int Hero::GetAttrNameId(Hero_Attr, bool) { return Unbuilt("Hero::GetAttrNameId"); }
u16 Hero::_talentSkill(u16) const { return Unbuilt("Hero::_talentSkill"); }
void Hero::_setSoulArms(const SoulArmsOfHero&) { Unbuilt("Hero::_setSoulArms"); }
void Hero::_checkEquipSuit() { Unbuilt("Hero::_checkEquipSuit"); }
// The empty body adds no clean-up of its own; members are still destroyed after it, in reverse
// order of declaration. It also runs for the Player held in GetMainPlayer, at normal program exit,
// so code added here must not depend on other static objects that may already be gone.
PlayerBase::~PlayerBase() {}
void PlayerBase::ResetAll() { Unbuilt("PlayerBase::ResetAll"); }
void PlayerBase::SetUserId(i64) { Unbuilt("PlayerBase::SetUserId"); }
void PlayerBase::SetName(const char*) { Unbuilt("PlayerBase::SetName"); }
void PlayerBase::SetBattlePower(u32) { Unbuilt("PlayerBase::SetBattlePower"); }
void PlayerBase::SetProtectEndTime(u32) { Unbuilt("PlayerBase::SetProtectEndTime"); }
void PlayerBase::SetShowHeroList(MSG_RESP_PLAYER_PROFILE_HERO*) { Unbuilt("PlayerBase::SetShowHeroList"); }
void PlayerBase::SetCredit(int) { Unbuilt("PlayerBase::SetCredit"); }
void PlayerBase::SetDiamond(int) { Unbuilt("PlayerBase::SetDiamond"); }
void PlayerBase::SetMoney(int) { Unbuilt("PlayerBase::SetMoney"); }
void PlayerBase::SetMaxMoney(int) { Unbuilt("PlayerBase::SetMaxMoney"); }
void PlayerBase::SetCrystal(int) { Unbuilt("PlayerBase::SetCrystal"); }
void PlayerBase::SetMaxCrystal(int) { Unbuilt("PlayerBase::SetMaxCrystal"); }
void PlayerBase::SetHonorPoint(int) { Unbuilt("PlayerBase::SetHonorPoint"); }
void PlayerBase::SetHeroClip(int) { Unbuilt("PlayerBase::SetHeroClip"); }
void PlayerBase::ModifyStorageMoney(int) { Unbuilt("PlayerBase::ModifyStorageMoney"); }
void PlayerBase::ModifyStorageCrystal(int) { Unbuilt("PlayerBase::ModifyStorageCrystal"); }
const T_NobilityInfo* PlayerBase::GetNobilibyInfo() const { return Unbuilt("PlayerBase::GetNobilibyInfo"); }
// The parameter is a u8, while Player_Wealth::SetReputationNobilityID takes a u32. A value from
// that wider range is cut to 8 bits if passed here, so 256 would arrive as 0.
void PlayerBase::SetNobilityLvId(u8) { Unbuilt("PlayerBase::SetNobilityLvId"); }
void PlayerBase::SetGVGNobilityLvId(u8) { Unbuilt("PlayerBase::SetGVGNobilityLvId"); }
std::string PlayerBase::GetDefensiveBattleName(int) const { return Unbuilt("PlayerBase::GetDefensiveBattleName"); }
bool PlayerBase::CheckCanEnterDefenviseBattle() const { return Unbuilt("PlayerBase::CheckCanEnterDefenviseBattle"); }
bool PlayerBase::CheckCanEnterHeroBattle() const { return Unbuilt("PlayerBase::CheckCanEnterHeroBattle"); }
void PlayerBase::SetConsortiaMySelf(MSG_RESP_CONSORTIAMYSELF*) { Unbuilt("PlayerBase::SetConsortiaMySelf"); }
void PlayerBase::UpdateConsortiaBuilding() { Unbuilt("PlayerBase::UpdateConsortiaBuilding"); }
Building* PlayerBase::GetBuilding(int) { return Unbuilt("PlayerBase::GetBuilding"); }
// The const covers the player, not the building: the result is a pointer to a non-const Building,
// so a caller with read-only access to the player can still change the building. GetBuilding and
// GetBuildingByBaseId are not const and cannot be called on a const player at all.
Building* PlayerBase::GetBuildingByType(E_BuildingSubType) const { return Unbuilt("PlayerBase::GetBuildingByType"); }
Building* PlayerBase::GetBuildingByBaseId(u16) { return Unbuilt("PlayerBase::GetBuildingByBaseId"); }
Building* PlayerBase::GetBuildingByBaseIdMaxLvl(u16) { return Unbuilt("PlayerBase::GetBuildingByBaseIdMaxLvl"); }
int PlayerBase::GetBuildingNumByID(u16) { return Unbuilt("PlayerBase::GetBuildingNumByID"); }
int PlayerBase::GetBuildingNumByIdLvl(u16, u8) { return Unbuilt("PlayerBase::GetBuildingNumByIdLvl"); }
int PlayerBase::GetBuildingMaxNumByID(u16) { return Unbuilt("PlayerBase::GetBuildingMaxNumByID"); }
int PlayerBase::GetBuildingLimitNumByID(u16) { return Unbuilt("PlayerBase::GetBuildingLimitNumByID"); }
int PlayerBase::GetBuildingNextLevelByID(u16, int) { return Unbuilt("PlayerBase::GetBuildingNextLevelByID"); }
int PlayerBase::GetBuildingQueueMax() const { return Unbuilt("PlayerBase::GetBuildingQueueMax"); }
int PlayerBase::GetBuildingStorage(int) { return Unbuilt("PlayerBase::GetBuildingStorage"); }
void PlayerBase::_initBuilding() { Unbuilt("PlayerBase::_initBuilding"); }
// Default arguments belong on the declaration in the class. Repeating one here for the bool would
// be a compile error, so calls with fewer arguments have to be checked against the header.
bool PlayerBase::_addBuilding(Building*, bool) { return Unbuilt("PlayerBase::_addBuilding"); }
void PlayerBase::_initSoldierBuilding() { Unbuilt("PlayerBase::_initSoldierBuilding"); }
void PlayerBase::ApplyBuildingAttri(int, bool) { Unbuilt("PlayerBase::ApplyBuildingAttri"); }
void PlayerBase::_reFlashBuildingBindHerosNode(Building*) { Unbuilt("PlayerBase::_reFlashBuildingBindHerosNode"); }
void PlayerBase::GetBuildingBindHerosValue(Building*, int*, int*, int*) {
    Unbuilt("PlayerBase::GetBuildingBindHerosValue");
}
std::vector<BuildingBindHeroExpLevel>* PlayerBase::GetBuildingBindHeroLevelInfo(int) {
    return Unbuilt("PlayerBase::GetBuildingBindHeroLevelInfo");
}
void PlayerBase::PickUpGameObject(GameObject*, bool) { Unbuilt("PlayerBase::PickUpGameObject"); }
bool PlayerBase::CheckBuildMove(Building*) { return Unbuilt("PlayerBase::CheckBuildMove"); }
void PlayerBase::Server_RespBuildSkinInfo(MSG_RESP_BUILD_SKIN_INFO*) {
    Unbuilt("PlayerBase::Server_RespBuildSkinInfo");
}
const T_BuildSkinLvlInfo* PlayerBase::GetBuildSkinInfoBySkinID(int) const {
    return Unbuilt("PlayerBase::GetBuildSkinInfoBySkinID");
}
const T_BuildSkinLvlInfo* PlayerBase::GetBuildSkinBindInfo(int) const {
    return Unbuilt("PlayerBase::GetBuildSkinBindInfo");
}
// Being const does not stop the method from filling the vector, which belongs to the caller and
// comes in by non-const reference. Its elements are pointers to const records, not copies, so they
// can be read but not edited, and are usable only while those records exist.
void PlayerBase::GetBuildSkinInfo(int, std::vector<const T_BuildSkinLvlInfo*>&) const {
    Unbuilt("PlayerBase::GetBuildSkinInfo");
}
int PlayerBase::GetPlayerBuildSkinAdd(Building*, E_BuildSkinAddType) const {
    return Unbuilt("PlayerBase::GetPlayerBuildSkinAdd");
}
int PlayerBase::GetBuildSkinSumLvl(int) const { return Unbuilt("PlayerBase::GetBuildSkinSumLvl"); }
const T_TalentInfo* PlayerBase::GetBuildSkinTalentInfo(Building*) const {
    return Unbuilt("PlayerBase::GetBuildSkinTalentInfo");
}
const T_SkillInfo* PlayerBase::GetBuildSkinSkillInfo(Building*) const {
    return Unbuilt("PlayerBase::GetBuildSkinSkillInfo");
}
bool PlayerBase::CanExchangeBuildSkin(int) const { return Unbuilt("PlayerBase::CanExchangeBuildSkin"); }
Hero* PlayerBase::GetHeroById(int) { return Unbuilt("PlayerBase::GetHeroById"); }
bool PlayerBase::GetHeroByIdIsDead(int) { return Unbuilt("PlayerBase::GetHeroByIdIsDead"); }
int PlayerBase::GetHeroNumByBaseID(u16) const { return Unbuilt("PlayerBase::GetHeroNumByBaseID"); }
bool PlayerBase::IsHaveEnoughtHeroNumByBaseID(u16, u8) const {
    return Unbuilt("PlayerBase::IsHaveEnoughtHeroNumByBaseID");
}
Hero* PlayerBase::GetHeroBySoulArmsID(u16) const { return Unbuilt("PlayerBase::GetHeroBySoulArmsID"); }
bool PlayerBase::IsHeroAwake() { return Unbuilt("PlayerBase::IsHeroAwake"); }
void PlayerBase::RemoveHeroByID(int) { Unbuilt("PlayerBase::RemoveHeroByID"); }
void PlayerBase::_initHero() { Unbuilt("PlayerBase::_initHero"); }
// Gives a pointer, whereas Hero::SetHeroSkinLvlInfo takes its vector by reference. Passing the
// result on means dereferencing it, so test it for null first.
std::vector<HeroSkinLvlInfo>* PlayerBase::GetHeroSkinLvlInfo(int) { return Unbuilt("PlayerBase::GetHeroSkinLvlInfo"); }
void PlayerBase::_setHeroSkinLvl(int, int) { Unbuilt("PlayerBase::_setHeroSkinLvl"); }
void PlayerBase::_reflashHeroSkinLvlByHero(int) { Unbuilt("PlayerBase::_reflashHeroSkinLvlByHero"); }
void PlayerBase::_bindHeroBase(Building*, Hero*) { Unbuilt("PlayerBase::_bindHeroBase"); }
void PlayerBase::GetSortedHeroes(std::vector<Hero*>&) const { Unbuilt("PlayerBase::GetSortedHeroes"); }
PreferData* PlayerBase::GetPreferDataByIndex(int) { return Unbuilt("PlayerBase::GetPreferDataByIndex"); }
bool PlayerBase::AddPreferenceHero(int) { return Unbuilt("PlayerBase::AddPreferenceHero"); }
bool PlayerBase::RemovePreferenceHero(int) { return Unbuilt("PlayerBase::RemovePreferenceHero"); }
std::vector<Hero*>* PlayerBase::GetPreferenceHero() { return Unbuilt("PlayerBase::GetPreferenceHero"); }
int PlayerBase::GetPreferHeroSizeByIndex(int) { return Unbuilt("PlayerBase::GetPreferHeroSizeByIndex"); }
std::string PlayerBase::GetPreferNameByIndex(int) { return Unbuilt("PlayerBase::GetPreferNameByIndex"); }
// The name is taken by value, so an lvalue argument is copied for the call and the caller's string
// is left alone. A temporary or a moved string avoids that copy.
void PlayerBase::SetPreferNameByIndex(int, std::string) { Unbuilt("PlayerBase::SetPreferNameByIndex"); }
void PlayerBase::RemovePreferHero(int) { Unbuilt("PlayerBase::RemovePreferHero"); }
bool PlayerBase::GetPreferIsChange() { return Unbuilt("PlayerBase::GetPreferIsChange"); }
const ArtifactData* PlayerBase::GetArtifateDataByMark(int) const {
    return Unbuilt("PlayerBase::GetArtifateDataByMark");
}
void PlayerBase::BindArtifactToHero(const ArtifactData*) { Unbuilt("PlayerBase::BindArtifactToHero"); }
void PlayerBase::InitIsNoGetSoulArms() { Unbuilt("PlayerBase::InitIsNoGetSoulArms"); }
u32 PlayerBase::GetSoulArmsPoints() const { return Unbuilt("PlayerBase::GetSoulArmsPoints"); }
int PlayerBase::GetDungensStarSum() const { return Unbuilt("PlayerBase::GetDungensStarSum"); }
void PlayerBase::Server_RespGoblinEventInfo(MSG_RESP_GOBLIN_EVENT_INFO*) {
    Unbuilt("PlayerBase::Server_RespGoblinEventInfo");
}
Goblin* PlayerBase::GetGoblin(u32) const { return Unbuilt("PlayerBase::GetGoblin"); }
// Takes a plain int, as GetGoblinFromIndex does, so passing an index where a building key is meant
// compiles silently. The same holds for RemoveGoblinFromBuilding and RemoveGoblinFromIndex; keep
// each getter paired with its matching remover.
Goblin* PlayerBase::GetGoblinFromBuilding(int) const { return Unbuilt("PlayerBase::GetGoblinFromBuilding"); }
Goblin* PlayerBase::GetGoblinFromIndex(int) const { return Unbuilt("PlayerBase::GetGoblinFromIndex"); }
void PlayerBase::RemoveGoblinFromBuilding(int) { Unbuilt("PlayerBase::RemoveGoblinFromBuilding"); }
void PlayerBase::RemoveGoblinFromIndex(int) { Unbuilt("PlayerBase::RemoveGoblinFromIndex"); }
void PlayerBase::DelGoblinBuilding(Building*) { Unbuilt("PlayerBase::DelGoblinBuilding"); }
int PlayerBase::GetGoblinBuildingQueueNum() const { return Unbuilt("PlayerBase::GetGoblinBuildingQueueNum"); }
u8 PlayerBase::GetGoblinBuildingQueueMax() const { return Unbuilt("PlayerBase::GetGoblinBuildingQueueMax"); }
int PlayerBase::GetNewGobinNum() const { return Unbuilt("PlayerBase::GetNewGobinNum"); }
Goblin* PlayerBase::GetUsableGoblinWithEventForNode() const {
    return Unbuilt("PlayerBase::GetUsableGoblinWithEventForNode");
}
bool PlayerBase::OwnReceiveGobinNum() const { return Unbuilt("PlayerBase::OwnReceiveGobinNum"); }
std::string PlayerBase::GetGoblinRewardResIcon() const { return Unbuilt("PlayerBase::GetGoblinRewardResIcon"); }
void PlayerBase::refreshNpcDailyData() { Unbuilt("PlayerBase::refreshNpcDailyData"); }
const MSG_RESP_PETINFO_TEMP* PlayerBase::GetPetInfoById(u16) const { return Unbuilt("PlayerBase::GetPetInfoById"); }
Hero* PlayerBase::GetPetDateById(u16) const { return Unbuilt("PlayerBase::GetPetDateById"); }
Hero* PlayerBase::GetPetDateByMarkId(u16) const { return Unbuilt("PlayerBase::GetPetDateByMarkId"); }
Hero* PlayerBase::GetPetDateByHeroId(u16) const { return Unbuilt("PlayerBase::GetPetDateByHeroId"); }
// The only one of the neighbouring lookups by pet or hero id that is not const, so code holding a
// const PlayerBase can call GetPetDateById, GetPetDateByMarkId and GetPetDateByHeroId but not this
// one.
Hero* PlayerBase::GetPossessionHeroByPetId(u16) { return Unbuilt("PlayerBase::GetPossessionHeroByPetId"); }
int PlayerBase::GetPetStarSum() const { return Unbuilt("PlayerBase::GetPetStarSum"); }
void PlayerBase::_bindHeroPet(int, int) { Unbuilt("PlayerBase::_bindHeroPet"); }
void PlayerBase::Server_RespPetInfo(MSG_RESP_PETINFO*) { Unbuilt("PlayerBase::Server_RespPetInfo"); }
void PlayerBase::Server_RespUpdatePetInfo(MSG_RESP_UPDATE_PETINFO*) { Unbuilt("PlayerBase::Server_RespUpdatePetInfo"); }
void PlayerBase::Server_RespPetUpGrade(MSG_RESP_PET_UPGRADE*) { Unbuilt("PlayerBase::Server_RespPetUpGrade"); }
void PlayerBase::Server_RespPetSkillUpGrade(MSG_RESP_PET_SKILL_UPGRADE*) {
    Unbuilt("PlayerBase::Server_RespPetSkillUpGrade");
}
void PlayerBase::Server_RespPetSkillUpGradeByCard(MSG_RESP_UPGRADE_PETSKILLEXP*) {
    Unbuilt("PlayerBase::Server_RespPetSkillUpGradeByCard");
}
void PlayerBase::Server_RespPetPossessionHero(MSG_RESP_PET_POSSESSION_HERO*) {
    Unbuilt("PlayerBase::Server_RespPetPossessionHero");
}
// The doubled RespResp is part of the real method name and of its string, so a search for the
// single form with the rest of the name will miss both.
void PlayerBase::Server_RespRespPetEggPublishSpeedHelp(MSG_RESP_PET_EGG_PUBLISH_SPEEDHELP*) {
    Unbuilt("PlayerBase::Server_RespRespPetEggPublishSpeedHelp");
}
// The u8 result cannot exceed 255 and cannot be negative, so a test such as level < 0 never
// succeeds. HasSoldierLevel takes plain int parameters, so the result can be passed on to it
// without loss.
u8 PlayerBase::GetSoldierLevel(int) const { return Unbuilt("PlayerBase::GetSoldierLevel"); }
bool PlayerBase::HasSoldierLevel(int, int) const { return Unbuilt("PlayerBase::HasSoldierLevel"); }
bool PlayerBase::IsSoldierNeedTraining() const { return Unbuilt("PlayerBase::IsSoldierNeedTraining"); }
void PlayerBase::BattleLosingSoldier(int, int) { Unbuilt("PlayerBase::BattleLosingSoldier"); }
void PlayerBase::BattleLosingHero(int) { Unbuilt("PlayerBase::BattleLosingHero"); }
void PlayerBase::BattleLosingBuilding(int, int, int) { Unbuilt("PlayerBase::BattleLosingBuilding"); }
// Four parameters of the same type give the compiler no way to notice swapped arguments. Player
// defines a BattleLosing with the same parameter list, so a change to the order or number has to
// be made in both.
void PlayerBase::BattleLosing(int, int, int, int) { Unbuilt("PlayerBase::BattleLosing"); }
void PlayerBase::_initSoldier() { Unbuilt("PlayerBase::_initSoldier"); }
void PlayerBase::_initPet() { Unbuilt("PlayerBase::_initPet"); }
void PlayerBase::_initGoblin() { Unbuilt("PlayerBase::_initGoblin"); }
void PlayerBase::_initDungens() { Unbuilt("PlayerBase::_initDungens"); }
void PlayerBase::_initSoulArms() { Unbuilt("PlayerBase::_initSoulArms"); }
void PlayerBase::_initArtifact() { Unbuilt("PlayerBase::_initArtifact"); }
void PlayerBase::_updatePetInfo(const MSG_RESP_PETINFO_TEMP&) { Unbuilt("PlayerBase::_updatePetInfo"); }
void PlayerBase::_addHeroPetNode(int) { Unbuilt("PlayerBase::_addHeroPetNode"); }
void PlayerBase::_removeHeroPetNode(int) { Unbuilt("PlayerBase::_removeHeroPetNode"); }
void PlayerBase::_resetBuildSkinTalenInfo() { Unbuilt("PlayerBase::_resetBuildSkinTalenInfo"); }
const T_TalentInfo* PlayerBase::_skinTalent(Building*) const { return Unbuilt("PlayerBase::_skinTalent"); }
void Player_Hero::Server_RespHeroInfo(MSG_RESP_HEROINFOEX*) { Unbuilt("Player_Hero::Server_RespHeroInfo"); }
void Player_Hero::Server_RespExtendHeroinfo(MSG_RESP_EXTENDHEROINFOEX*) {
    Unbuilt("Player_Hero::Server_RespExtendHeroinfo");
}
void Player_Hero::SetHeroListData(const MSG_RESP_HEROINFO_TEMPEX&) { Unbuilt("Player_Hero::SetHeroListData"); }
void Player_Hero::Server_RespTakeHero(MSG_RESP_TAKEHERO*) { Unbuilt("Player_Hero::Server_RespTakeHero"); }
void Player_Hero::Server_RefreshGainVipAward(MSG_RESP_GAINVIPAWARD*) {
    Unbuilt("Player_Hero::Server_RefreshGainVipAward");
}
bool Player_Hero::HasHeroByMark(int) { return Unbuilt("Player_Hero::HasHeroByMark"); }
Hero* Player_Hero::GetFirstHero() { return Unbuilt("Player_Hero::GetFirstHero"); }
bool Player_Hero::IsCanFightHero(Hero*, HeroPost, int) { return Unbuilt("Player_Hero::IsCanFightHero"); }
bool Player_Hero::IsCanDevour(Hero*) { return Unbuilt("Player_Hero::IsCanDevour"); }
u32 Player_Hero::GetHeroGridCount() { return Unbuilt("Player_Hero::GetHeroGridCount"); }
u32 Player_Hero::GetEmptyHeroGridNum() { return Unbuilt("Player_Hero::GetEmptyHeroGridNum"); }
// Returns int, while GetHeroGridCount and GetEmptyHeroGridNum return u32. Mixing them makes the
// arithmetic unsigned: a maximum of 10 minus a count of 12 gives 4294967294, not -2. Cast the
// count to int before subtracting or comparing with a negative number.
int Player_Hero::GetMaxHeroGridNum() { return Unbuilt("Player_Hero::GetMaxHeroGridNum"); }
void Player_Hero::SetMaxHeroNum(int) { Unbuilt("Player_Hero::SetMaxHeroNum"); }
void Player_Hero::ModifyMaxHeroNum(int) { Unbuilt("Player_Hero::ModifyMaxHeroNum"); }
int Player_Hero::GetUnlockedHeroGridNum() { return Unbuilt("Player_Hero::GetUnlockedHeroGridNum"); }
void Player_Hero::SetUnlockedHeroGridNum(int) { Unbuilt("Player_Hero::SetUnlockedHeroGridNum"); }
void Player_Hero::ModifyUnlockedHeroGridNum(int) { Unbuilt("Player_Hero::ModifyUnlockedHeroGridNum"); }
void Player_Hero::Server_RespAddHeroGrid(MSG_RESP_ADDHEROGRID*) { Unbuilt("Player_Hero::Server_RespAddHeroGrid"); }
void Player_Hero::Server_RespUpgradeHero(MSG_RESP_UPGRADEHERO*) { Unbuilt("Player_Hero::Server_RespUpgradeHero"); }
void Player_Hero::Server_RespUpgradeHeroStar(MSG_RESP_UPGRADEHEROSTAR*) {
    Unbuilt("Player_Hero::Server_RespUpgradeHeroStar");
}
void Player_Hero::Server_RespHeroAwake(MSG_RESP_HERO_AWAKE*) { Unbuilt("Player_Hero::Server_RespHeroAwake"); }
void Player_Hero::Server_RespAutoHeroUpgrade(MSG_RESP_AUTOHEROUPGRADE*) {
    Unbuilt("Player_Hero::Server_RespAutoHeroUpgrade");
}
void Player_Hero::Server_RespHeroTopLvUpgrade(MSG_RESP_HEROTOPLV_UPGRADE*) {
    Unbuilt("Player_Hero::Server_RespHeroTopLvUpgrade");
}
// Shares its message type with Server_RespHeroTopLvUpgrade, so the type alone does not tell the
// two replies apart. The code that dispatches the message has to pick the right handler, and a
// mix-up between them would still compile.
void Player_Hero::Server_RespHeroTopLvAutoUpgrade(MSG_RESP_HEROTOPLV_UPGRADE*) {
    Unbuilt("Player_Hero::Server_RespHeroTopLvAutoUpgrade");
}
void Player_Hero::UpgradeHeroExp(const MSG_RESP_UPGRADE_HEROEXP*) { Unbuilt("Player_Hero::UpgradeHeroExp"); }
void Player_Hero::UpgradeHeroSkillExp(const MSG_RESP_UPGRADE_HEROSKILLEXP*) {
    Unbuilt("Player_Hero::UpgradeHeroSkillExp");
}
void Player_Hero::Server_RespMosterAwardHeroExp(MSG_RESP_MOSTERAWARDHEROEXP*) {
    Unbuilt("Player_Hero::Server_RespMosterAwardHeroExp");
}
void Player_Hero::ClearDefensiveHeroAddExpMap() { Unbuilt("Player_Hero::ClearDefensiveHeroAddExpMap"); }
void Player_Hero::ReflashHeroTower() { Unbuilt("Player_Hero::ReflashHeroTower"); }
void Player_Hero::_reFlashCanPromotion() { Unbuilt("Player_Hero::_reFlashCanPromotion"); }
bool Player_Hero::IsHeroCanPeakLevel() { return Unbuilt("Player_Hero::IsHeroCanPeakLevel"); }
void Player_Hero::_heroUpdate(float) { Unbuilt("Player_Hero::_heroUpdate"); }
void Player_Hero::_doDeadHero(int) { Unbuilt("Player_Hero::_doDeadHero"); }
void Player_Hero::_recordBattleLostHero(u16) { Unbuilt("Player_Hero::_recordBattleLostHero"); }
void Player_Hero::DeadBattleRecordLostHero() { Unbuilt("Player_Hero::DeadBattleRecordLostHero"); }
u32 Player_Hero::GetHeroDeathNum() { return Unbuilt("Player_Hero::GetHeroDeathNum"); }
void Player_Hero::Server_RespReviveHero(MSG_RESP_RELIVEHERO*) { Unbuilt("Player_Hero::Server_RespReviveHero"); }
void Player_Hero::Server_RespHeroAutoRevive(MSG_RESP_HERO_AUTORELIVE*) {
    Unbuilt("Player_Hero::Server_RespHeroAutoRevive");
}
void Player_Hero::_resetHeroes() { Unbuilt("Player_Hero::_resetHeroes"); }
bool Player_Building::CreateBuilding(int) { return Unbuilt("Player_Building::CreateBuilding"); }
void Player_Building::CancleBuilding(int) { Unbuilt("Player_Building::CancleBuilding"); }
void Player_Building::SpeedBuilding(int) { Unbuilt("Player_Building::SpeedBuilding"); }
void Player_Building::SpeedBuildingItem(int, int, int) { Unbuilt("Player_Building::SpeedBuildingItem"); }
void Player_Building::ChangeBuilding(int, int) { Unbuilt("Player_Building::ChangeBuilding"); }
void Player_Building::FillStorageCredit(int, int) { Unbuilt("Player_Building::FillStorageCredit"); }
void Player_Building::DelBuilding(int, int) { Unbuilt("Player_Building::DelBuilding"); }
void Player_Building::_buildingMoveEnd(Building*, u16, u16) { Unbuilt("Player_Building::_buildingMoveEnd"); }
void Player_Building::Server_RespBuildingInfo(MSG_RESP_BUILDINFO*) {
    Unbuilt("Player_Building::Server_RespBuildingInfo");
}
void Player_Building::Server_RespCreateBuilding(MSG_RESP_CREATEBUILD*) {
    Unbuilt("Player_Building::Server_RespCreateBuilding");
}
void Player_Building::Server_RespBuildCompleted(MSG_RESP_BUILDCOMPLETE*) {
    Unbuilt("Player_Building::Server_RespBuildCompleted");
}
void Player_Building::Server_RespSpeedBuildItem(MSG_RESP_SPEEDBUILDING_ITEM*) {
    Unbuilt("Player_Building::Server_RespSpeedBuildItem");
}
void Player_Building::Server_RespUpgradeWall(MSG_RESP_UPGRADEWALL*) {
    Unbuilt("Player_Building::Server_RespUpgradeWall");
}
void Player_Building::RespCancelBuild(int) { Unbuilt("Player_Building::RespCancelBuild"); }
void Player_Building::Server_RespChangeBuilding(MSG_RESP_CHANGEBUILDING*) {
    Unbuilt("Player_Building::Server_RespChangeBuilding");
}
void Player_Building::Server_RespDelBuilding(MSG_RESP_DELETEBUILDING*) {
    Unbuilt("Player_Building::Server_RespDelBuilding");
}
void Player_Building::Server_RespDelBuildingCompleted(MSG_RESP_DELBUILDCOMPLETE*) {
    Unbuilt("Player_Building::Server_RespDelBuildingCompleted");
}
void Player_Building::Server_RespAddBuildingQueue(MSG_RESP_ADDBUILDINGQUEUE*) {
    Unbuilt("Player_Building::Server_RespAddBuildingQueue");
}
void Player_Building::Server_RespRepairBuildComplete(MSG_RESP_REPAIRBUILDCOMPLETE*) {
    Unbuilt("Player_Building::Server_RespRepairBuildComplete");
}
void Player_Building::Server_RespBuildingShoping(MSG_RESP_BUILDINGSHOPING*) {
    Unbuilt("Player_Building::Server_RespBuildingShoping");
}
// The int comes in by non-const reference, so the caller must pass a variable; a literal or the
// result of an expression will not compile. Player_Soldier::_load_Soldier has the same form.
bool Player_Building::LoadBuilding(int&) { return Unbuilt("Player_Building::LoadBuilding"); }
void Player_Building::UpdateBuildingInfo(Building*, bool) { Unbuilt("Player_Building::UpdateBuildingInfo"); }
void Player_Building::UpdateBarrackSpace() { Unbuilt("Player_Building::UpdateBarrackSpace"); }
void Player_Building::ReflashAllBuildingTip() { Unbuilt("Player_Building::ReflashAllBuildingTip"); }
void Player_Building::MoveNodeByBuilding(Building*) { Unbuilt("Player_Building::MoveNodeByBuilding"); }
void Player_Building::DestroyBuilding(int) { Unbuilt("Player_Building::DestroyBuilding"); }
void Player_Building::_buildingUpdate(float) { Unbuilt("Player_Building::_buildingUpdate"); }
void Player_Building::Server_RespGainresBuilding(MSG_RESP_GAINRESBUILDING*) {
    Unbuilt("Player_Building::Server_RespGainresBuilding");
}
void Player_Building::SetGatherBaseline(int, int) { Unbuilt("Player_Building::SetGatherBaseline"); }
void Player_Building::_checkAutoGainRes() { Unbuilt("Player_Building::_checkAutoGainRes"); }
void Player_Building::RestNotifiProduceStore(Building*) { Unbuilt("Player_Building::RestNotifiProduceStore"); }
// Returns a pointer where CheckUpgradeBuilding and CheckChangeBuilding return bool. Written inside
// an if it still compiles, but then it tests for a non-null BuildingLevel, so do not read it as a
// plain yes or no.
const BuildingLevel* Player_Building::CheckBuildingDepend(const T_BuildLvlInfo*) {
    return Unbuilt("Player_Building::CheckBuildingDepend");
}
bool Player_Building::CheckUpgradeBuilding(Building*) { return Unbuilt("Player_Building::CheckUpgradeBuilding"); }
bool Player_Building::CheckChangeBuilding(Building*) { return Unbuilt("Player_Building::CheckChangeBuilding"); }
int Player_Building::GetLimitLvl(u16) { return Unbuilt("Player_Building::GetLimitLvl"); }
int Player_Building::GetBuildingQueueNum() { return Unbuilt("Player_Building::GetBuildingQueueNum"); }
int Player_Building::GetUpgradeBuildingCount() { return Unbuilt("Player_Building::GetUpgradeBuildingCount"); }
Building* Player_Building::getConstructBuild() { return Unbuilt("Player_Building::getConstructBuild"); }
int Player_Building::GetMinSpeedTimeExchange() { return Unbuilt("Player_Building::GetMinSpeedTimeExchange"); }
int Player_Building::GetAddQueueCredit() { return Unbuilt("Player_Building::GetAddQueueCredit"); }
void Player_Soldier::CreatSoldier(int, int, int, int) { Unbuilt("Player_Soldier::CreatSoldier"); }
void Player_Soldier::CancelSoldier(int, int) { Unbuilt("Player_Soldier::CancelSoldier"); }
bool Player_Soldier::SpeedSoldier(int) { return Unbuilt("Player_Soldier::SpeedSoldier"); }
void Player_Soldier::UpgradeSoldier(int) { Unbuilt("Player_Soldier::UpgradeSoldier"); }
void Player_Soldier::SpeedUpgradeSoldier() { Unbuilt("Player_Soldier::SpeedUpgradeSoldier"); }
void Player_Soldier::Server_RespSoldierInfo(MSG_RESP_SOLDIERINFO*) {
    Unbuilt("Player_Soldier::Server_RespSoldierInfo");
}
void Player_Soldier::Server_RespBuildSoldierInfo(MSG_RESP_BUILDSOLDIERINFO*) {
    Unbuilt("Player_Soldier::Server_RespBuildSoldierInfo");
}
void Player_Soldier::Server_RespCreateSoldier(MSG_RESP_CREATESOLDIER*) {
    Unbuilt("Player_Soldier::Server_RespCreateSoldier");
}
// This handler, Server_RespCancelSoldier and Server_RespDeleteSoldier all take
// MSG_RESP_SOLDIER_OF_BARRACKS. Which of the three applies is decided by the caller, and a change
// to that struct touches all of them.
void Player_Soldier::Server_RespSoldierComplete(MSG_RESP_SOLDIER_OF_BARRACKS*) {
    Unbuilt("Player_Soldier::Server_RespSoldierComplete");
}
void Player_Soldier::Server_RespCancelSoldier(MSG_RESP_SOLDIER_OF_BARRACKS*) {
    Unbuilt("Player_Soldier::Server_RespCancelSoldier");
}
void Player_Soldier::Server_RespDeleteSoldier(MSG_RESP_SOLDIER_OF_BARRACKS*) {
    Unbuilt("Player_Soldier::Server_RespDeleteSoldier");
}
void Player_Soldier::Server_RespSoldierLevel(MSG_RESP_SOLDIERLEVEL*) {
    Unbuilt("Player_Soldier::Server_RespSoldierLevel");
}
void Player_Soldier::Server_RespUpgradeSoldier(MSG_RESP_UPGRADESOLDIER*) {
    Unbuilt("Player_Soldier::Server_RespUpgradeSoldier");
}
void Player_Soldier::Server_RespUpgradeSoldierComplete(MSG_RESP_UPGRADESOLDIERCOMPLETE*) {
    Unbuilt("Player_Soldier::Server_RespUpgradeSoldierComplete");
}
void Player_Soldier::Server_RespDonateSoldierTask(MSG_RESP_DONATESOLDIERTASK*) {
    Unbuilt("Player_Soldier::Server_RespDonateSoldierTask");
}
bool Player_Soldier::CheckSpeedSoldier(int) { return Unbuilt("Player_Soldier::CheckSpeedSoldier"); }
bool Player_Soldier::CheckSoldierSpace(int, int) { return Unbuilt("Player_Soldier::CheckSoldierSpace"); }
bool Player_Soldier::CheckCompletedSoldierNum(int) { return Unbuilt("Player_Soldier::CheckCompletedSoldierNum"); }
bool Player_Soldier::CheckCreateSoldierNum(int, int) { return Unbuilt("Player_Soldier::CheckCreateSoldierNum"); }
// Follows the same pattern as CheckBuildingDepend: the result is a pointer to a dependency record,
// not a bool like the other checks in this class.
const SoldierDepend* Player_Soldier::CheckSoldierDepend(const T_SoldierInfo*) {
    return Unbuilt("Player_Soldier::CheckSoldierDepend");
}
std::vector<BuildSoldier>* Player_Soldier::GetBuildSoldierList(int) {
    return Unbuilt("Player_Soldier::GetBuildSoldierList");
}
// The map is const, so operator[] is not available on it, since that could insert an entry. Use
// find and compare with end, which also handles an id that is not in the map. GetBuildSoldierList
// differs in giving out a vector that the caller can modify.
const std::map<i32, i32>* Player_Soldier::GetCompleteSoldier(int) {
    return Unbuilt("Player_Soldier::GetCompleteSoldier");
}
int Player_Soldier::GetUpgradeSoldierId() { return Unbuilt("Player_Soldier::GetUpgradeSoldierId"); }
// One of the few fractional results here. Storing it in an int drops the fraction, so 0.9 becomes
// 0 and would look like no time at all.
float Player_Soldier::GetUpgradeSoldierTime() { return Unbuilt("Player_Soldier::GetUpgradeSoldierTime"); }
void Player_Soldier::_soldierUpdate(float) { Unbuilt("Player_Soldier::_soldierUpdate"); }
bool Player_Soldier::_load_Soldier(int&) { return Unbuilt("Player_Soldier::_load_Soldier"); }
void Player_Soldier::_removeSoldierNode(int, int, int) { Unbuilt("Player_Soldier::_removeSoldierNode"); }
void Player_Soldier::_reflashSingleBuildTime(Building*) { Unbuilt("Player_Soldier::_reflashSingleBuildTime"); }
void Player_Soldier::RestNotifiBarracks(int) { Unbuilt("Player_Soldier::RestNotifiBarracks"); }
void Player_Soldier::_resetSoldiers() { Unbuilt("Player_Soldier::_resetSoldiers"); }
void Player_Wealth::SetConsortiaWealth(int) { Unbuilt("Player_Wealth::SetConsortiaWealth"); }
int Player_Wealth::GetConsortiaWealth() { return Unbuilt("Player_Wealth::GetConsortiaWealth"); }
void Player_Wealth::SetMeritWealth(int) { Unbuilt("Player_Wealth::SetMeritWealth"); }
int Player_Wealth::GetMeritWealth() { return Unbuilt("Player_Wealth::GetMeritWealth"); }
void Player_Wealth::SetBlueEssence(u32) { Unbuilt("Player_Wealth::SetBlueEssence"); }
u32 Player_Wealth::GetBlueEssence() { return Unbuilt("Player_Wealth::GetBlueEssence"); }
void Player_Wealth::SetRedEssence(u32) { Unbuilt("Player_Wealth::SetRedEssence"); }
u32 Player_Wealth::GetRedEssence() { return Unbuilt("Player_Wealth::GetRedEssence"); }
// Takes an unsigned amount, while UpdateRunesMoney and ModifyRunesMoney take a signed int. A
// negative number belongs only with those two: -1 passed here would arrive as 4294967295.
void Player_Wealth::SetRunesMoney(u32) { Unbuilt("Player_Wealth::SetRunesMoney"); }
void Player_Wealth::UpdateRunesMoney(int) { Unbuilt("Player_Wealth::UpdateRunesMoney"); }
void Player_Wealth::ModifyRunesMoney(int) { Unbuilt("Player_Wealth::ModifyRunesMoney"); }
u32 Player_Wealth::GetRunesMoney() { return Unbuilt("Player_Wealth::GetRunesMoney"); }
void Player_Wealth::SetReputation(u32) { Unbuilt("Player_Wealth::SetReputation"); }
u32 Player_Wealth::GetReputation() { return Unbuilt("Player_Wealth::GetReputation"); }
void Player_Wealth::SetReputationDay(u32) { Unbuilt("Player_Wealth::SetReputationDay"); }
u32 Player_Wealth::GetReputationDay() { return Unbuilt("Player_Wealth::GetReputationDay"); }
void Player_Wealth::SetReputationNobilityID(u32) { Unbuilt("Player_Wealth::SetReputationNobilityID"); }
// Has the same result type as PlayerBase::GetNobilibyInfo, so one can be used in place of the
// other without a compile error. Check which of the two a caller means before changing either.
const T_NobilityInfo* Player_Wealth::GetReputationNobilibyInfo() {
    return Unbuilt("Player_Wealth::GetReputationNobilibyInfo");
}
void Player_Wealth::SetConsumptiveScore(u32) { Unbuilt("Player_Wealth::SetConsumptiveScore"); }
u32 Player_Wealth::GetConsumptiveScore() { return Unbuilt("Player_Wealth::GetConsumptiveScore"); }
void Player_Wealth::SetGuildIntegral(int) { Unbuilt("Player_Wealth::SetGuildIntegral"); }
int Player_Wealth::GetGuildIntegral() { return Unbuilt("Player_Wealth::GetGuildIntegral"); }
void Player_Wealth::SetVictoryBadge(u32) { Unbuilt("Player_Wealth::SetVictoryBadge"); }
u32 Player_Wealth::GetVictoryBadge() { return Unbuilt("Player_Wealth::GetVictoryBadge"); }
void Player_Wealth::SetBPShopIntegral(int) { Unbuilt("Player_Wealth::SetBPShopIntegral"); }
int Player_Wealth::GetBPShopIntegral() { return Unbuilt("Player_Wealth::GetBPShopIntegral"); }
void Player_Wealth::SetSnatchGiftChip(u32) { Unbuilt("Player_Wealth::SetSnatchGiftChip"); }
u32 Player_Wealth::GetSnatchGiftChip() { return Unbuilt("Player_Wealth::GetSnatchGiftChip"); }
void Player_Wealth::SetShopStauts(u8) { Unbuilt("Player_Wealth::SetShopStauts"); }
u8 Player_Wealth::GetShopStauts() { return Unbuilt("Player_Wealth::GetShopStauts"); }
int Player_Wealth::GetOtherResNum(u16) { return Unbuilt("Player_Wealth::GetOtherResNum"); }
void Player_Wealth::SetOtherResNum(u16, int) { Unbuilt("Player_Wealth::SetOtherResNum"); }
bool Player_Wealth::HasOtherRes(u16) { return Unbuilt("Player_Wealth::HasOtherRes"); }
void Player_Wealth::UpdateMoney(int) { Unbuilt("Player_Wealth::UpdateMoney"); }
void Player_Wealth::UpdateCrystal(int) { Unbuilt("Player_Wealth::UpdateCrystal"); }
void Player_Wealth::_ModifyBuildingProduceStore(E_BuildingSubType, int, bool) {
    Unbuilt("Player_Wealth::_ModifyBuildingProduceStore");
}
int Player_Wealth::ProduceExchange(int, E_PayInfoType) { return Unbuilt("Player_Wealth::ProduceExchange"); }
int Player_Wealth::TimeExchange(int) { return Unbuilt("Player_Wealth::TimeExchange"); }
int Player_Wealth::SoldierTimeExchange(int) { return Unbuilt("Player_Wealth::SoldierTimeExchange"); }
int Player_Wealth::BuildingTimeExchange(Building*) { return Unbuilt("Player_Wealth::BuildingTimeExchange"); }
bool Player_Wealth::ChkPrivilegeOpen(u16) { return Unbuilt("Player_Wealth::ChkPrivilegeOpen"); }
bool Player_Wealth::CheckName() { return Unbuilt("Player_Wealth::CheckName"); }
bool Player_Wealth::CheckBattlePower(int) { return Unbuilt("Player_Wealth::CheckBattlePower"); }
void Player_LocalTeam::Server_RespLocalTeam(MSG_REQUEST_UPDATE_LOCAL_TEAM*) {
    Unbuilt("Player_LocalTeam::Server_RespLocalTeam");
}
const std::string* Player_LocalTeam::GetStrTeamData(int) { return Unbuilt("Player_LocalTeam::GetStrTeamData"); }
// Every call produces a separate vector owned by the caller. Keep the result in a variable before
// looping, because begin and end taken from two calls belong to different vectors. GetStrTeamData
// returns a pointer instead, so its string is not the caller's own.
std::vector<std::string> Player_LocalTeam::GetVecTeamData(int) { return Unbuilt("Player_LocalTeam::GetVecTeamData"); }
void Player_LocalTeam::UpdateLockHeroFromServer(i64) { Unbuilt("Player_LocalTeam::UpdateLockHeroFromServer"); }
void Player_LocalTeam::SaveLockHeroToServer() { Unbuilt("Player_LocalTeam::SaveLockHeroToServer"); }
void Player_LocalTeam::_clearLocalTeams() { Unbuilt("Player_LocalTeam::_clearLocalTeams"); }
void Player::Init() { Unbuilt("Player::Init"); }
void Player::Update(float) { Unbuilt("Player::Update"); }
void Player::UpdateUI(float) { Unbuilt("Player::UpdateUI"); }
// PlayerBase has a ResetAll too, and this one does not call it, so a call on a Player runs just
// this body. Through a PlayerBase pointer this version is reached only if the base declares the
// method virtual. The same applies to PickUpGameObject, ApplyBuildingAttri, RemoveHeroByID,
// BattleLosing and SetConsortiaMySelf.
void Player::ResetAll() { Unbuilt("Player::ResetAll"); }
void Player::UpdatePlayerData(E_UpdatePlayerType) { Unbuilt("Player::UpdatePlayerData"); }
void Player::ModifyMoney(int) { Unbuilt("Player::ModifyMoney"); }
void Player::ModifyCrystal(int) { Unbuilt("Player::ModifyCrystal"); }
void Player::SetSceneSkinId(int) { Unbuilt("Player::SetSceneSkinId"); }
void Player::PickUpGameObject(GameObject*, bool) { Unbuilt("Player::PickUpGameObject"); }
bool Player::GainresBuilding(Building*, bool) { return Unbuilt("Player::GainresBuilding"); }
void Player::MoveEndGameObject(GameObject*, u16, u16) { Unbuilt("Player::MoveEndGameObject"); }
void Player::ApplyBuildingAttri(int, bool) { Unbuilt("Player::ApplyBuildingAttri"); }
void Player::RemoveHeroByID(int) { Unbuilt("Player::RemoveHeroByID"); }
void Player::BattleLosing(int, int, int, int) { Unbuilt("Player::BattleLosing"); }
void Player::SetConsortiaMySelf(MSG_RESP_CONSORTIAMYSELF*) { Unbuilt("Player::SetConsortiaMySelf"); }
// Gives access to one shared Player that is created on demand. The function keeps ownership:
// callers may hold on to the pointer for as long as the program runs but must not delete it.
Player* GetMainPlayer() {
    // Built on the first call, through the Player constructor and then PlayerBase with
    // Player_User. Since C++11 simultaneous first calls wait for one construction, but the Player
    // constructor must not call GetMainPlayer itself, as re-entering the initialisation is
    // undefined. Static storage is zero-filled beforehand, so plain members that no constructor
    // sets start at 0 here, which is not so for a Player on the stack.
    static Player player;
    // The address of a static object is never null and is the same on each call, so callers can
    // skip a null check and can compare pointers to find out whether a Player is the main one.
    return &player;
}
// A 64-bit id, the same width as PlayerBase::SetUserId takes. Keep it in an i64: an int would lose
// the upper half of any id above 2147483647.
i64 GetUserId() { return Unbuilt("GetUserId"); }
void CItemMgr::Clear() { Unbuilt("CItemMgr::Clear"); }
void CItemMgr::Update(float) { Unbuilt("CItemMgr::Update"); }
void CItemMgr::InitAllItem(const MSG_RESP_ITEMINFO*) { Unbuilt("CItemMgr::InitAllItem"); }
void CItemMgr::UpdateOneItem(const MSG_RESP_UPDATE_ITEM*, bool) { Unbuilt("CItemMgr::UpdateOneItem"); }
void CItemMgr::InitRunes(const MSG_RESP_RUNES_INFO*) { Unbuilt("CItemMgr::InitRunes"); }
void CItemMgr::InitTDItem(const MSG_RESP_GCS_ITEM_DATA*) { Unbuilt("CItemMgr::InitTDItem"); }
void CItemMgr::RespSyncExpireItem(const MSG_SYNC_EXPIRE_ITEM_CFG*) { Unbuilt("CItemMgr::RespSyncExpireItem"); }
void CItemMgr::RespAddItemGrid(const MSG_RESP_ADDITEMGRID*) { Unbuilt("CItemMgr::RespAddItemGrid"); }
int CItemMgr::GetItemNumByID(u16) const { return Unbuilt("CItemMgr::GetItemNumByID"); }
const ItemInfo* CItemMgr::GetItemByID(u16) const { return Unbuilt("CItemMgr::GetItemByID"); }
int CItemMgr::GetRunesNumByID(u16) const { return Unbuilt("CItemMgr::GetRunesNumByID"); }
int CItemMgr::GetSkinNumByID(u16) const { return Unbuilt("CItemMgr::GetSkinNumByID"); }
int CItemMgr::GetTDItemNumByID(u16) const { return Unbuilt("CItemMgr::GetTDItemNumByID"); }
const ItemInfo* CItemMgr::GetRunesByID(u16) const { return Unbuilt("CItemMgr::GetRunesByID"); }
const ItemInfo* CItemMgr::GetSkinByID(u16) const { return Unbuilt("CItemMgr::GetSkinByID"); }
const ItemInfo* CItemMgr::GetTDItemByID(u16) const { return Unbuilt("CItemMgr::GetTDItemByID"); }
const ItemInfo* CItemMgr::GetConsortiaItemByID(u16) const { return Unbuilt("CItemMgr::GetConsortiaItemByID"); }
void CItemMgr::RemoveNewItemFlag(u16) { Unbuilt("CItemMgr::RemoveNewItemFlag"); }
u32 CItemMgr::GetExpiryDate(u16) const { return Unbuilt("CItemMgr::GetExpiryDate"); }
// The vector holds ItemInfo objects by value, so its entries are copies and editing them does not
// alter what the manager keeps. The const pointers from GetItemByID and its siblings avoid the
// copy but depend on the record they point to staying alive.
void CItemMgr::GetItems(const ItemFilter&, std::vector<ItemInfo>&) const { Unbuilt("CItemMgr::GetItems"); }
void CItemMgr::GetItemByTypeID(enumITEM_TYPEID, std::vector<ItemInfo>&) const { Unbuilt("CItemMgr::GetItemByTypeID"); }
void CItemMgr::GetItemByItemType(enumITEM_TYPE, std::vector<ItemInfo>&) const {
    Unbuilt("CItemMgr::GetItemByItemType");
}
void CItemMgr::GetRunesFilter(const RuneFilter&, std::vector<ItemInfo>&) const { Unbuilt("CItemMgr::GetRunesFilter"); }
// Here the vector is the first parameter, while GetItems and GetRunesFilter take it last. The two
// u8 values after it have the same type, so swapping them goes unnoticed by the compiler.
void CItemMgr::GetRunes(std::vector<ItemInfo>&, u8, u8) const { Unbuilt("CItemMgr::GetRunes"); }
const T_ItemInfo* CItemMgr::GetItemDBInfo(u16) { return Unbuilt("CItemMgr::GetItemDBInfo"); }
enumITEM_LOGICTYPE CItemMgr::GetItemLogicType(u16) { return Unbuilt("CItemMgr::GetItemLogicType"); }
// Collects pointers to const T_ItemInfo, not copies as GetItems does. The entries are valid only
// as long as the records behind them, so do not keep the vector past a point where those could be
// reloaded.
void CItemMgr::GetDBItemsByType(enumITEM_LOGICTYPE, std::vector<const T_ItemInfo*>&) {
    Unbuilt("CItemMgr::GetDBItemsByType");
}
std::string CItemMgr::GetItemDesc(u16, int) { return Unbuilt("CItemMgr::GetItemDesc"); }
void CItemMgr::AddItemGridInfo(const T_BagGridInfo*) { Unbuilt("CItemMgr::AddItemGridInfo"); }
int CItemMgr::GetUnlockedItemGridCost() const { return Unbuilt("CItemMgr::GetUnlockedItemGridCost"); }
int CItemMgr::GetUnlockedItemGridByNeedGrid(int) const { return Unbuilt("CItemMgr::GetUnlockedItemGridByNeedGrid"); }
int CItemMgr::GetOpenBoxByCredit() const { return Unbuilt("CItemMgr::GetOpenBoxByCredit"); }
int CItemMgr::GetEmptyItemGridNum() const { return Unbuilt("CItemMgr::GetEmptyItemGridNum"); }
bool CItemMgr::IsBagItemOverFlow() const { return Unbuilt("CItemMgr::IsBagItemOverFlow"); }
bool CItemMgr::IsPropsHouseBuilt() const { return Unbuilt("CItemMgr::IsPropsHouseBuilt"); }
bool CItemMgr::CheckBagGridIsFull(int, BaseFrame*) const { return Unbuilt("CItemMgr::CheckBagGridIsFull"); }
bool CItemMgr::CheckItemIsFull(u16, int, BaseFrame*) const { return Unbuilt("CItemMgr::CheckItemIsFull"); }
bool CItemMgr::CheckBagLatticeIsSatisfy(u16, int, BaseFrame*) const {
    return Unbuilt("CItemMgr::CheckBagLatticeIsSatisfy");
}
// Overload for a whole list of items; the one above takes a single id and count. Both pass the
// same string to Unbuilt, so that text alone does not show which of them was called.
bool CItemMgr::CheckBagLatticeIsSatisfy(const std::vector<ItemInfo>&, BaseFrame*) const {
    return Unbuilt("CItemMgr::CheckBagLatticeIsSatisfy");
}
bool CItemMgr::CheckBunchItemsIsFull(const std::vector<ItemInfo>&, BaseFrame*) const {
    return Unbuilt("CItemMgr::CheckBunchItemsIsFull");
}
// The outcome is an ADDITEM_ERROR, not a bool as in the CheckBag functions. Compare it with a
// named value, or pass it to ShowAddItemErrorTip, which takes the same type, instead of testing it
// as true or false.
ADDITEM_ERROR CItemMgr::CheckAddItemToBagValid(u16, int, bool) const {
    return Unbuilt("CItemMgr::CheckAddItemToBagValid");
}
ADDITEM_ERROR CItemMgr::CheckAddRuneToRuneBagValid(u16, int) const {
    return Unbuilt("CItemMgr::CheckAddRuneToRuneBagValid");
}
ADDITEM_ERROR CItemMgr::CheckAddBunchItemToBagValid(const std::vector<ItemInfo>&) const {
    return Unbuilt("CItemMgr::CheckAddBunchItemToBagValid");
}
ADDITEM_ERROR CItemMgr::CheckAddBunchRuneToRuneBagValid(const std::vector<ItemInfo>&) const {
    return Unbuilt("CItemMgr::CheckAddBunchRuneToRuneBagValid");
}
ADDITEM_ERROR CItemMgr::CheckAddItemToBagIsSatisfy(const std::vector<ItemInfo>&) const {
    return Unbuilt("CItemMgr::CheckAddItemToBagIsSatisfy");
}
// Takes TypeResInfoBig entries, while the bunch checks above take ItemInfo. The two vector types
// do not convert into each other, so a reward list has to be translated before it can go to those
// checks.
bool CItemMgr::CheckAddRewardValidTip(const std::vector<TypeResInfoBig>&) const {
    return Unbuilt("CItemMgr::CheckAddRewardValidTip");
}
void CItemMgr::ShowAddItemErrorTip(ADDITEM_ERROR, BaseFrame*, bool) const { Unbuilt("CItemMgr::ShowAddItemErrorTip"); }
bool CItemMgr::CheckHeroPropsIsFull(int, int, BaseFrame*) { return Unbuilt("CItemMgr::CheckHeroPropsIsFull"); }
bool CItemMgr::CheckLimitHeroPropsIsFull(int, const std::vector<std::pair<int, int>>&, BaseFrame*) {
    return Unbuilt("CItemMgr::CheckLimitHeroPropsIsFull");
}
void CItemMgr::ReqUnLockItemGrid(BaseFrame*) const { Unbuilt("CItemMgr::ReqUnLockItemGrid"); }
void CHeroTeamMgr::Clear() { Unbuilt("CHeroTeamMgr::Clear"); }
void CHeroTeamMgr::InitHeroTeam() { Unbuilt("CHeroTeamMgr::InitHeroTeam"); }
// Team is nested in CHeroTeamMgr and the return type comes before the class name of the method, so
// it needs the full qualification. After that name the class scope applies, which is why
// IsTeamEmpty can write plain Team in its parameter list.
const CHeroTeamMgr::Team* CHeroTeamMgr::GetHeroTeamInfo(int) const { return Unbuilt("CHeroTeamMgr::GetHeroTeamInfo"); }
int CHeroTeamMgr::GetEnableHeroTeamId() const { return Unbuilt("CHeroTeamMgr::GetEnableHeroTeamId"); }
int CHeroTeamMgr::GetEnableTeamId(EType_Team) { return Unbuilt("CHeroTeamMgr::GetEnableTeamId"); }
const CHeroTeamMgr::Team* CHeroTeamMgr::GetSandTableHomeTeam(int) {
    return Unbuilt("CHeroTeamMgr::GetSandTableHomeTeam");
}
const CHeroTeamMgr::Team* CHeroTeamMgr::GetTeamDungeonTeam(int) { return Unbuilt("CHeroTeamMgr::GetTeamDungeonTeam"); }
const CHeroTeamMgr::Team* CHeroTeamMgr::GetUnchartedHeroTeam(int) {
    return Unbuilt("CHeroTeamMgr::GetUnchartedHeroTeam");
}
bool CHeroTeamMgr::IsHeroInTeam(EType_Team, Hero*) { return Unbuilt("CHeroTeamMgr::IsHeroInTeam"); }
// Takes a reference, whereas GetHeroTeamInfo and the other team getters return pointers. Check the
// pointer before dereferencing it for this call; IsHeroTeamInfoEqual accepts pointers, so getter
// results fit there as they are.
bool CHeroTeamMgr::IsTeamEmpty(const Team&) const { return Unbuilt("CHeroTeamMgr::IsTeamEmpty"); }
bool CHeroTeamMgr::IsUNCHomeTeamEmpty() { return Unbuilt("CHeroTeamMgr::IsUNCHomeTeamEmpty"); }
bool CHeroTeamMgr::IsHeroTeamInfoEqual(const Team*, const Team*) {
    return Unbuilt("CHeroTeamMgr::IsHeroTeamInfoEqual");
}
// The team is passed as a pointer to const, so a result of GetHeroTeamInfo can be handed straight
// in. To change a team, copy it, edit the copy and pass its address, since the getters give no
// writable access.
void CHeroTeamMgr::UpdateTeam(EType_Team, const Team*, bool) { Unbuilt("CHeroTeamMgr::UpdateTeam"); }
void CHeroTeamMgr::SetTeamDungeonTeam(int) { Unbuilt("CHeroTeamMgr::SetTeamDungeonTeam"); }
void CHeroTeamMgr::SetUNCHomeTeamActive(int) { Unbuilt("CHeroTeamMgr::SetUNCHomeTeamActive"); }
void CHeroTeamMgr::RequestUpdateHeroTeam(int, MSG_REQUEST_SETHEROLINEUP*, EReqWay_UpdateTeam) {
    Unbuilt("CHeroTeamMgr::RequestUpdateHeroTeam");
}
void CHeroTeamMgr::RequestActiveHeroTeam(int, EReqWay_UpdateTeam) { Unbuilt("CHeroTeamMgr::RequestActiveHeroTeam"); }
void CHeroTeamMgr::RequestActiveUNCTeam(int) { Unbuilt("CHeroTeamMgr::RequestActiveUNCTeam"); }
void CHeroTeamMgr::Server_RespSetHeroLineup(MSG_RESP_SETHEROLINEUP*) {
    Unbuilt("CHeroTeamMgr::Server_RespSetHeroLineup");
}
void CHeroTeamMgr::Server_RespUnchartedSycnLineup(MSG_RESP_UNCHARTED_SYNC_LINEUP*) {
    Unbuilt("CHeroTeamMgr::Server_RespUnchartedSycnLineup");
}
void CHeroTeamMgr::ClearReqUpdateTeamWays() { Unbuilt("CHeroTeamMgr::ClearReqUpdateTeamWays"); }
void CHeroTeamMgr::GotoTeamSetting(EType_Team, FormBase*) { Unbuilt("CHeroTeamMgr::GotoTeamSetting"); }
void CHeroTeamMgr::GotoTeamSettingWithHero(EType_Team, u16, FormBase*) {
    Unbuilt("CHeroTeamMgr::GotoTeamSettingWithHero");
}
void CHeroTeamMgr::GotoHeroChampionshipEdit() { Unbuilt("CHeroTeamMgr::GotoHeroChampionshipEdit"); }
// Sets nothing itself. Members with a default initialiser in the class or a constructor of their
// own are still set up; a plain number without either gets its value only if the object has static
// storage.
Player_Power::Player_Power() {}
bool Player_Power::IsFeatureOpen(GameFeatureType) { return Unbuilt("Player_Power::IsFeatureOpen"); }
bool Player_Power::CheckFeatureOpen(GameFeatureType) { return Unbuilt("Player_Power::CheckFeatureOpen"); }
int Player_Power::GetFeatureOpenBattlePower(GameFeatureType) {
    return Unbuilt("Player_Power::GetFeatureOpenBattlePower");
}
void Player_Power::SetFeatureOpenBattlePower(GameFeatureType, int) {
    Unbuilt("Player_Power::SetFeatureOpenBattlePower");
}
void Player_Power::initFeatureOpenConfig() { Unbuilt("Player_Power::initFeatureOpenConfig"); }
bool Player_Power::CheckFeatureUIOpen(GameFeatureUIType, bool) { return Unbuilt("Player_Power::CheckFeatureUIOpen"); }
// UILimit is qualified for the same reason as Team in CHeroTeamMgr: as a return type it stands
// before the point where the class scope begins.
const Player_Power::UILimit* Player_Power::GetFeatureUILimit(GameFeatureUIType) const {
    return Unbuilt("Player_Power::GetFeatureUILimit");
}
void Player_Power::SetFeatureUILimit(GameFeatureUIType, int, u16) { Unbuilt("Player_Power::SetFeatureUILimit"); }
void Player_Power::AddGameFeatureFromDB(int, const T_GameFeature&) { Unbuilt("Player_Power::AddGameFeatureFromDB"); }
void Player_Power::AddNobilityGiftPackageFromDB(int, const T_NobilityGiftPackage&) {
    Unbuilt("Player_Power::AddNobilityGiftPackageFromDB");
}
// The vector is reached through a pointer, so a range-based for loop needs it dereferenced, and a
// null result has to be ruled out first. An empty list and a null pointer are two different
// results for a caller to handle.
const std::vector<T_GameFeature>* Player_Power::GetGameFeatures(int) const {
    return Unbuilt("Player_Power::GetGameFeatures");
}
const T_NobilityGiftPackage* Player_Power::GetNobilityGift(int) const {
    return Unbuilt("Player_Power::GetNobilityGift");
}
void Player_Power::SetNobilityGiftFlag(i64, i64) { Unbuilt("Player_Power::SetNobilityGiftFlag"); }
bool Player_Power::IsNobilityGiftPurchased(int) const { return Unbuilt("Player_Power::IsNobilityGiftPurchased"); }
bool Player_Power::NobilityGiftPurchased(int*, int*) const { return Unbuilt("Player_Power::NobilityGiftPurchased"); }
void Player_Power::Server_RespBuyNobilityGift(MSG_RESP_BUYNOBILITYGIFT*) {
    Unbuilt("Player_Power::Server_RespBuyNobilityGift");
}
void Player_Power::UpdatePlayerPower() { Unbuilt("Player_Power::UpdatePlayerPower"); }
std::string GetResIco(u16) { return Unbuilt("GetResIco"); }
// Amounts come back as i64, but IsPlayerResFull and IsPlayerResEnough take u32. Passing a larger
// total on to them wraps it: 4294967296 becomes 0. Compare such totals as i64 instead.
i64 GetResNumByResType(u16, bool) { return Unbuilt("GetResNumByResType"); }
i64 GetResNumByRewardType(const TypeResInfoBig&) { return Unbuilt("GetResNumByRewardType"); }
i64 GetResNum(int, int) { return Unbuilt("GetResNum"); }
bool IsPlayerResFull(u16, u32) { return Unbuilt("IsPlayerResFull"); }
u32 GetPlayerResFullNum(u16) { return Unbuilt("GetPlayerResFullNum"); }
bool IsPlayerResEnough(u16, u32) { return Unbuilt("IsPlayerResEnough"); }
// Overloaded on two unrelated pointer types, TypeResInfoBig and TypeResInfo. A literal nullptr
// fits both equally and is rejected as ambiguous, so a caller needs a typed pointer. Both versions
// pass the same string to Unbuilt.
bool IsPlayerTypeResEnough(const TypeResInfoBig*) { return Unbuilt("IsPlayerTypeResEnough"); }
bool IsPlayerTypeResEnough(const TypeResInfo*) { return Unbuilt("IsPlayerTypeResEnough"); }
// The type is a u8 here but a u16 in IsPlayerResFull, so the two kinds of type value are not
// interchangeable: 260 passed here is cut to 4. The vector overload below shares the name and the
// string.
bool IsPlayerRewardTypeResFull(u8, u32) { return Unbuilt("IsPlayerRewardTypeResFull"); }
bool IsPlayerRewardTypeResFull(const std::vector<TypeResInfoBig>&) { return Unbuilt("IsPlayerRewardTypeResFull"); }
bool IsPlayerRewardTypeResAndItemFull(const std::vector<TypeResInfoBig>&) {
    return Unbuilt("IsPlayerRewardTypeResAndItemFull");
}
u16 RewardTypeChangeResType(int) { return Unbuilt("RewardTypeChangeResType"); }
u16 ItemGiftTypeChangeResType(int) { return Unbuilt("ItemGiftTypeChangeResType"); }
u16 GetChangeResType(int) { return Unbuilt("GetChangeResType"); }
u16 Player_Res::ConvertResourcesItem2PlayerResType(int) {
    return Unbuilt("Player_Res::ConvertResourcesItem2PlayerResType");
}
u16 Player_Res::ConvertPopFrameType2PlayerResType(int) {
    return Unbuilt("Player_Res::ConvertPopFrameType2PlayerResType");
}
enumITEM_TYPE Player_Res::GetItemTypeFromResType(u16) { return Unbuilt("Player_Res::GetItemTypeFromResType"); }

// PlayerBase has no default use here: the kind must be named in the initialiser list, because the
// base is constructed before the body of this constructor runs. Each Player therefore carries
// Player_User, including the one in GetMainPlayer.
Player::Player() : PlayerBase(Player_User) {}
// Stores the kind in the initialiser list, so m_kind is already set when the constructor body of a
// derived class begins. No other definition here assigns it, so the value chosen by the derived
// class is the one that stays.
PlayerBase::PlayerBase(PlayerKind kind) : m_kind(kind) {}
