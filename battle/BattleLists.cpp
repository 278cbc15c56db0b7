#include "battle/BattleLists.h"

#include "engine/Log.h"

void BattleLists::SetCurrRegion(Region*) { Unbuilt("BattleLists::SetCurrRegion"); }
void BattleLists::BattleBegin(u8) { Unbuilt("BattleLists::BattleBegin"); }
void BattleLists::AddBattleSoldier(u8, CBaseSoldier*) { Unbuilt("BattleLists::AddBattleSoldier"); }
void BattleLists::AddBattleHero(u8, CBaseObject*) { Unbuilt("BattleLists::AddBattleHero"); }
void BattleLists::AddAlertBarrack(CBaseBuilding*, u8) { Unbuilt("BattleLists::AddAlertBarrack"); }
void BattleLists::DelTrapObject(CBaseObject*) { Unbuilt("BattleLists::DelTrapObject"); }
CBaseObject* BattleLists::GetBuilding(u8) const { return Unbuilt("BattleLists::GetBuilding"); }
int BattleLists::GetBuildingNum(u8, bool) const { return Unbuilt("BattleLists::GetBuildingNum"); }
bool BattleLists::GetObjectNum(u8) const { return Unbuilt("BattleLists::GetObjectNum"); }
bool BattleLists::GetHeroNum(u8) const { return Unbuilt("BattleLists::GetHeroNum"); }
CBaseObject* BattleLists::GetBattleBossHero(u16) const { return Unbuilt("BattleLists::GetBattleBossHero"); }
CBaseObject* BattleLists::GetBattleHero(u8, u16) const { return Unbuilt("BattleLists::GetBattleHero"); }
CBaseObject* BattleLists::GetObjectFromRegion(u16) const { return Unbuilt("BattleLists::GetObjectFromRegion"); }
void BattleLists::deleteINode(CBaseObject*) { Unbuilt("BattleLists::deleteINode"); }
void BattleLists::FreeBattleSort(CBaseObject*) { Unbuilt("BattleLists::FreeBattleSort"); }
bool BattleLists::DealDeletedObject(int) { return Unbuilt("BattleLists::DealDeletedObject"); }
bool BattleLists::delBattleSort(CBaseObject*) { return Unbuilt("BattleLists::delBattleSort"); }
void BattleLists::TransferSummon() { Unbuilt("BattleLists::TransferSummon"); }
void BattleLists::TruncateBattleVar(CBaseObject*) { Unbuilt("BattleLists::TruncateBattleVar"); }
void BattleLists::ClearTargetObject(u8, const CBaseObject*) { Unbuilt("BattleLists::ClearTargetObject"); }
void BattleLists::ClearBattleVar(u8) { Unbuilt("BattleLists::ClearBattleVar"); }
void BattleLists::BarrackAlert(i16, u8) { Unbuilt("BattleLists::BarrackAlert"); }
void BattleLists::ClearAlertFoeman() { Unbuilt("BattleLists::ClearAlertFoeman"); }
bool BattleLists::OnBarrackArea(i16, int, int) const { return Unbuilt("BattleLists::OnBarrackArea"); }
bool BattleLists::OnBarrackFightArea(i16, const CBaseObject*) const {
    return Unbuilt("BattleLists::OnBarrackFightArea");
}
void BattleLists::BuildingBindHero(CBaseObject*, int) { Unbuilt("BattleLists::BuildingBindHero"); }
const T_BuildingBindHeroLevelInfo& BattleLists::GetBuildingBindHero(const CBaseObject*) {
    static T_BuildingBindHeroLevelInfo none{};
    Unbuilt("BattleLists::GetBuildingBindHero");
    return none;
}
void BattleLists::BuildingCastBuffer(CBaseObject*, bool) { Unbuilt("BattleLists::BuildingCastBuffer"); }
int BattleLists::distance(Kq_Point_, Kq_Point_) { return Unbuilt("BattleLists::distance"); }
