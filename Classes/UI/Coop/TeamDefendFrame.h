#pragma once
#include "Classes/Logic/Battle/MonsterRush.h"
#include "Classes/Logic/Battle/TeamPlayer.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

class Building;
class BuildingBindHeroExpLevel;
class FormBase;
class Hero;

// Defending a base as a team.
class TeamDefendFrame : public BaseFrame {
  public:
    static inline Single<TeamDefendFrame> m_pThis;
    std::vector<TeamPlayer>& GetTeam() { return m_team; }
    const TeamLayout* GetBuildingPlus(i64) { return Unbuilt("TeamDefendFrame::GetBuildingPlus"); }  // null: none
    u8 GetNobilityLevel() { return Unbuilt("TeamDefendFrame::GetNobilityLevel"); }  // of the best of them
    const std::vector<MonsterRush>& GetMonsterRushes() const { return m_rushes; }
    void SetMonsterRushes(std::vector<MonsterRush> rushes) { m_rushes = std::move(rushes); }
    void RespInitdailyData() { Unbuilt("TeamDefendFrame::RespInitdailyData"); }
    using BaseFrame::Show;
    int GetInstanceId() { return Unbuilt("TeamDefendFrame::GetInstanceId"); }
    void ShowFrame() { UnbuiltScreen("TeamDefendFrame::ShowFrame"); }
    void SetBattleAuto(bool, int) { Unbuilt("TeamDefendFrame::SetBattleAuto"); }
    i64 GetRoomMasterId() { return Unbuilt("TeamDefendFrame::GetRoomMasterId"); }
    bool CheckCreatJion(int) { return Unbuilt("TeamDefendFrame::CheckCreatJion"); }
    void CreatOldRoom(int) { Unbuilt("TeamDefendFrame::CreatOldRoom"); }
    void SetTeamDefendLevel(u8, u8) { Unbuilt("TeamDefendFrame::SetTeamDefendLevel"); }
    void SetTeamDefendLevelUp(int, int) { Unbuilt("TeamDefendFrame::SetTeamDefendLevelUp"); }
    void ReflashHeroMarkInfo() { Unbuilt("TeamDefendFrame::ReflashHeroMarkInfo"); }
    void Show(BaseFrame*) { UnbuiltScreen("TeamDefendFrame::Show"); }
    void ChangeTab(int) { Unbuilt("TeamDefendFrame::ChangeTab"); }
    Building* GetUpgradeBuilding() { return Unbuilt("TeamDefendFrame::GetUpgradeBuilding"); }

    // ---- the user's part of the base
    std::vector<Hero*> GetHeroes() { return Unbuilt("TeamDefendFrame::GetHeroes"); }
    std::vector<Building*> GetBuildings() { return Unbuilt("TeamDefendFrame::GetBuildings"); }
    bool IsCanFightHero(Hero*, int, int) { return Unbuilt("TeamDefendFrame::IsCanFightHero"); }
    std::vector<int> GetBuildingBindHero(int) { return Unbuilt("TeamDefendFrame::GetBuildingBindHero"); }
    const std::vector<BuildingBindHeroExpLevel>* GetBuildingBindHeroLevelInfo(int) {
        return Unbuilt("TeamDefendFrame::GetBuildingBindHeroLevelInfo");
    }
    void BuildingBindHero(int, const std::vector<u32>&) { Unbuilt("TeamDefendFrame::BuildingBindHero"); }
    void SetHeroBase(int, int) { Unbuilt("TeamDefendFrame::SetHeroBase"); }  // 0: nobody
    void ChangeSaveBtnState(bool) { Unbuilt("TeamDefendFrame::ChangeSaveBtnState"); }

    void SaveFormation() { Unbuilt("TeamDefendFrame::SaveFormation"); }
    void BackFrame() { Unbuilt("TeamDefendFrame::BackFrame"); }

  private:
    std::vector<TeamPlayer> m_team;
    std::vector<MonsterRush> m_rushes;  // of the battle, as they come
};
