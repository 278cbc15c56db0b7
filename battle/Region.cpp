#include "battle/Region.h"

#include "engine/Log.h"

SceneStage* Region::InitRegionInfo(u8) { return Unbuilt("Region::InitRegionInfo"); }
void Region::ClearRegionInfo() { Unbuilt("Region::ClearRegionInfo"); }
void Region::Walk() { Unbuilt("Region::Walk"); }
CBaseBuilding* Region::CreateBaseBuilding(u16) { return Unbuilt("Region::CreateBaseBuilding"); }
CBaseSoldier* Region::CreateBaseSoldier() { return Unbuilt("Region::CreateBaseSoldier"); }
CBaseSoldier* Region::CreateBaseHero(u16, u8) { return Unbuilt("Region::CreateBaseHero"); }
CBaseSoldier* Region::CreateBaseProtector(i64, u8) { return Unbuilt("Region::CreateBaseProtector"); }
CBaseBuilding* Region::PushDefenderBuilding(CBaseBuilding*, const EctypeBuilding*, GameObject*) {
    return Unbuilt("Region::PushDefenderBuilding");
}
CBaseSoldier* Region::PushSoldier(u16, u16, u8, GameObject*) { return Unbuilt("Region::PushSoldier"); }
CBaseSoldier* Region::CreateHero(const Kq_Hero_Data&, GameObject*, u8, u8) { return Unbuilt("Region::CreateHero"); }
CBaseSoldier* Region::PushAttackerHero(const Kq_Hero_Data&, GameObject*) { return Unbuilt("Region::PushAttackerHero"); }
CBaseSoldier* Region::PushDefenderHero(const Kq_Hero_Data&, GameObject*) { return Unbuilt("Region::PushDefenderHero"); }
CBaseSoldier* Region::PushHeroBindBuild(const Kq_Hero_Data&, GameObject*) {
    return Unbuilt("Region::PushHeroBindBuild");
}
CBaseSoldier* Region::CreatePet(Kq_Hero_Data, GameObject*, u8) { return Unbuilt("Region::CreatePet"); }
CBaseSoldier* Region::PushProtector(const Kq_Hero_Data&, GameObject*, u8) { return Unbuilt("Region::PushProtector"); }
CBaseSoldier* Region::CreateTowerHero(const Kq_TowerHero_Data&, GameObject*, u8, u8) {
    return Unbuilt("Region::CreateTowerHero");
}
CBaseSoldier* Region::CreateTowerMonster(const Kq_TowerHero_Data&, GameObject*, u8, u8) {
    return Unbuilt("Region::CreateTowerMonster");
}
void Region::AddBuildingInfo(CBaseBuilding*) { Unbuilt("Region::AddBuildingInfo"); }
void Region::AddSoldierInfo(CBaseSoldier*) { Unbuilt("Region::AddSoldierInfo"); }
void Region::AddHeroInfo(CBaseSoldier*, const Kq_Hero_Data&, u8) { Unbuilt("Region::AddHeroInfo"); }
void Region::AddPetInfo(CBaseSoldier*, const Kq_Hero_Data&) { Unbuilt("Region::AddPetInfo"); }
void Region::AddProtectorInfo(CBaseSoldier*, const Kq_Hero_Data&) { Unbuilt("Region::AddProtectorInfo"); }
void Region::ObjectInfo(CBaseSoldier*, const Kq_Hero_Data&) { Unbuilt("Region::ObjectInfo"); }
void Region::Posy(CBaseSoldier*, const Kq_Hero_Data&) { Unbuilt("Region::Posy"); }
void Region::AddTalentSkill(u16, CBaseSoldier*) { Unbuilt("Region::AddTalentSkill"); }
int Region::TalentCheck(u16, const CBaseSoldier*) { return Unbuilt("Region::TalentCheck"); }
int Region::TalentCheck(u16, u16) { return Unbuilt("Region::TalentCheck"); }
CBaseSoldier* Region::GetBaseObject(u16) { return Unbuilt("Region::GetBaseObject"); }
CBaseBuilding* Region::GetBaseBuilding(int) { return Unbuilt("Region::GetBaseBuilding"); }
CBaseBuilding* Region::GetBuilding(u16) { return Unbuilt("Region::GetBuilding"); }
CBaseSoldier* Region::GetBaseHero(u16, u8) { return Unbuilt("Region::GetBaseHero"); }
u16 Region::GetHeroPrimaryID(u16, u8) const { return Unbuilt("Region::GetHeroPrimaryID"); }
CBaseSoldier* Region::GetBaseProtector(i64) { return Unbuilt("Region::GetBaseProtector"); }
u16 Region::GetFreeGuid() const { return Unbuilt("Region::GetFreeGuid"); }
Kq_Hero_Data* Region::GetObjectData(u16) { return Unbuilt("Region::GetObjectData"); }
int Region::GetObstacleInfo(int, int) const { return Unbuilt("Region::GetObstacleInfo"); }
void Region::SetObstacleInfo(const CBaseObject*, bool) { Unbuilt("Region::SetObstacleInfo"); }
CBaseObject* Region::GetNodeByCell(int, int) const { return Unbuilt("Region::GetNodeByCell"); }
void Region::DeleteObject(CBaseObject*) { Unbuilt("Region::DeleteObject"); }
void Region::DeleteManagerObject(CBaseObject*) { Unbuilt("Region::DeleteManagerObject"); }
void Region::ResetMemoryPtr(const CBaseObject*) { Unbuilt("Region::ResetMemoryPtr"); }
void Region::Server_RespBuildingBindHero(const MSG_RESP_BUILDINGBINDHERO*) {
    Unbuilt("Region::Server_RespBuildingBindHero");
}
void Region::AddBuildingBindHeroLevel(const MSG_RESP_ECTYPE_BUILDING_PLUS*) {
    Unbuilt("Region::AddBuildingBindHeroLevel");
}
void Region::AddBuildingBindHeroLevel(const CBaseObject*) { Unbuilt("Region::AddBuildingBindHeroLevel"); }
const std::vector<BuildingBindHeroExpLevel>* Region::GetBuildingBindHeroLevelInfo(int) const {
    return Unbuilt("Region::GetBuildingBindHeroLevelInfo");
}
int Region::GetBuildingBindType(int) { return Unbuilt("Region::GetBuildingBindType"); }
Kq_Point_ Region::GetRandPos() { return Unbuilt("Region::GetRandPos"); }
Kq_Point_ Region::GetRandPos2(Kq_Point_) { return Unbuilt("Region::GetRandPos2"); }
